/*
 * Lays out the visible library items as cards, one page at a time, and adds a pager when there is
 * more than one page. The page size comes from a hook that is given the grid element, so the
 * number of pages can change with the layout as well as with the filter. The view owns the page
 * number, and the selection and the actions are passed through to the cards.
 */
import { useRef } from "react";
import { classes } from "../shell/controls/classes.ts";
import { Pager } from "../shell/controls/Pager.tsx";
import { useGridPageSize } from "../shell/controls/useGridPageSize.ts";
import { useI18n } from "../shell/i18n.ts";
import { useStore } from "../shell/store.tsx";
import styles from "./CardGrid.module.css";
import { VideoCard } from "./card/VideoCard.tsx";
import type { useCardActions } from "./useCardActions.ts";
import type { LibraryView } from "./useLibraryView.ts";
import type { Selection } from "./useSelection.ts";

interface CardGridProps {
  view: LibraryView;
  selection: Selection;
  /**
   * Spread last onto each card, so an action that shares its name with a prop set before it would
   * replace that prop.
   */
  actions: ReturnType<typeof useCardActions>;
}

/** One page of cards: as many as the window has room for. */
export function CardGrid({ view, selection, actions }: CardGridProps) {
  const { t } = useI18n();
  const spotlit = useStore((state) => state.onboardSpotlight === "library");
  const grid = useRef<HTMLDivElement>(null);
  const size = useGridPageSize(grid);
  // At least one page even with nothing visible; otherwise the last page below would be -1.
  const pageCount = Math.max(1, Math.ceil(view.visible.length / size));
  // The view's page can lie past the end once the list shrinks or more cards fit. With 25 items,
  // going from 10 to 20 a page leaves 2 pages, so a stored page 2 is shown as page 1. The stored
  // number itself isn't changed.
  const page = Math.min(view.page, pageCount - 1);
  return (
    <>
      <div ref={grid} className={classes(styles.grid, spotlit && styles.spotlit)}>
        {view.visible.slice(page * size, (page + 1) * size).map((item) => (
          <VideoCard
            key={item.id}
            item={item}
            selecting={selection.selecting}
            selected={selection.has(item)}
            onSelectDown={selection.paintFrom}
            onSelectEnter={selection.paintOver}
            onReorderDrop={view.moveCard}
            {...actions}
          />
        ))}
      </div>
      {pageCount > 1 && (
        <Pager
          page={page}
          pageCount={pageCount}
          onChange={view.setPage}
          prevLabel={t("materials.prevPage")}
          nextLabel={t("materials.nextPage")}
        />
      )}
    </>
  );
}
