/*
 * Draws a row of page buttons between two arrows and reports the page asked for, while the caller
 * holds the current one. Pages count from 0 outside but from 1 in `buildPages` and on the buttons:
 * page 2 is passed on as 3, and a click on "3" reports 2.
 */
import { Icon } from "./Icon.tsx";
import styles from "./Pager.module.css";
import { buildPages } from "./pages.ts";

interface PagerProps {
  /** Counted from 0, like the page that `onChange` reports. */
  page: number;
  /**
   * With 0 pages and page 0 both arrows are disabled, since 0 >= -1.
   */
  pageCount: number;
  onChange: (page: number) => void;
  prevLabel: string;
  nextLabel: string;
}

export function Pager({ page, pageCount, onChange, prevLabel, nextLabel }: PagerProps) {
  return (
    <nav className={styles.pager} aria-label="pagination">
      <button
        type="button"
        aria-label={prevLabel}
        title={prevLabel}
        disabled={page <= 0}
        onClick={() => onChange(page - 1)}
      >
        <Icon name="chevronLeft" />
      </button>
      {buildPages(page + 1, pageCount).map((entry) =>
        typeof entry === "number" ? (
          <button
            key={entry}
            type="button"
            aria-current={entry === page + 1 ? "page" : undefined}
            onClick={() => onChange(entry - 1)}
          >
            {entry}
          </button>
        ) : (
          <span key={entry}>…</span>
        ),
      )}
      <button
        type="button"
        aria-label={nextLabel}
        title={nextLabel}
        disabled={page >= pageCount - 1}
        onClick={() => onChange(page + 1)}
      >
        <Icon name="chevronRight" />
      </button>
    </nav>
  );
}
