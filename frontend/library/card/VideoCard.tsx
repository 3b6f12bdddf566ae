import { type MouseEvent, useId, useState } from "react";
import type { LibraryItem } from "../../../common/library.ts";
import { ContextMenu } from "../../shell/controls/ContextMenu.tsx";
import { classes } from "../../shell/controls/classes.ts";
import { Icon } from "../../shell/controls/Icon.tsx";
import { useI18n } from "../../shell/i18n.ts";
import { applyFactoryTo, facAccepts, useStampFac } from "../factoryStamp.ts";
import { isUnavailable } from "../itemKind.ts";
import { CardMeta } from "./CardMeta.tsx";
import { CardPicture } from "./CardPicture.tsx";
import { type CardGen, CardJob, type CardNotice, CardNotices } from "./CardStatus.tsx";
import { type CardActions, cardMenu } from "./cardMenu.tsx";
import { useCardDrag } from "./useCardDrag.ts";
import styles from "./VideoCard.module.css";

interface VideoCardProps extends CardActions {
  item: LibraryItem;
  /** A picture was found for an item that had none: a data address. */
  onThumbnail?: (id: string, picture: string) => void;
  /** A length was measured for an item that had none. */
  onDuration?: (id: string, label: string) => void;
  /** Many items are being selected: the card is a checkbox. */
  selecting?: boolean;
  selected?: boolean;
  /** The button went down on the card, or a key chose it. */
  onSelectDown?: (item: LibraryItem) => void;
  /** The pointer came over the card with its button down. */
  onSelectEnter?: (item: LibraryItem) => void;
  gen?: CardGen | null;
  /** Shown while no job is. */
  notices?: CardNotice[];
  /** Another card was dropped on this one. */
  onReorderDrop?: (draggedId: string, targetId: string) => void;
}

/** One item of the library. */
export function VideoCard({
  item,
  onThumbnail,
  onDuration,
  selecting = false,
  selected = false,
  onSelectDown,
  onSelectEnter,
  gen,
  notices = [],
  onReorderDrop,
  ...actions
}: VideoCardProps) {
  const { t } = useI18n();
  const id = useId();
  const [menu, setMenu] = useState<{ x: number; y: number } | null>(null);
  const drag = useCardDrag(item, onReorderDrop);
  const armed = useStampFac();
  const stamp = selecting ? null : armed;
  const unavailable = isUnavailable(item);
  const refused = stamp !== null && !unavailable && facAccepts(stamp.kind, item) !== true;

  const open = () => {
    if (unavailable) return;
    if (stamp) applyFactoryTo(stamp.kind, item);
    else actions.onTraining(item);
  };
  const openMenu = (event: MouseEvent) => {
    event.preventDefault();
    if (!selecting && !stamp) setMenu({ x: event.clientX, y: event.clientY });
  };
  const selection = {
    role: "checkbox",
    "aria-checked": selected,
    onMouseDown: ({ button }: MouseEvent) => button === 0 && onSelectDown?.(item),
    onMouseEnter: ({ buttons }: MouseEvent) => buttons === 1 && onSelectEnter?.(item),
    // A click without a press comes from the keyboard.
    onClick: ({ detail }: MouseEvent) => detail === 0 && onSelectDown?.(item),
  };

  return (
    <article
      className={classes(
        styles.card,
        selecting && styles.selecting,
        selecting && selected && styles.selected,
        stamp && styles.stamping,
        unavailable && styles.unavailable,
        (refused || drag.dragging) && styles.dim,
        drag.over && styles.over,
      )}
      draggable={!selecting && !unavailable}
      onContextMenu={openMenu}
      {...drag.source}
      {...drag.target}
    >
      <div className={styles.content}>
        <button
          type="button"
          className={styles.open}
          aria-labelledby={`${id}-title`}
          aria-describedby={`${id}-meta`}
          aria-disabled={(unavailable && !selecting) || undefined}
          {...(selecting ? selection : { onClick: open })}
        >
          <CardPicture item={item} onThumbnail={onThumbnail} onDuration={onDuration} />
          {selecting && (
            <span className={classes(styles.check, selected && styles.checked)}>
              {selected && <Icon name="check" size={14} />}
            </span>
          )}
          <span className={styles.title} id={`${id}-title`} title={item.title}>
            {item.title}
          </span>
        </button>
        <CardMeta item={item} id={`${id}-meta`} />
        {gen ? <CardJob gen={gen} /> : <CardNotices notices={notices} />}
      </div>
      {menu && <ContextMenu {...menu} items={cardMenu(item, actions, t)} onClose={() => setMenu(null)} />}
    </article>
  );
}
