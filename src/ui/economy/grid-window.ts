import { type RefObject, useEffect, useRef, useState } from 'react';

/** The part of a long grid that is drawn. The rest is room above and below it. */
export interface GridWindow {
  startIndex: number;
  /** Excluded. */
  endIndex: number;
  /** In px. */
  topSpacerHeight: number;
  bottomSpacerHeight: number;
}

/** What the player sees of a grid, in px from its upper edge, and how tall its rows are with the gap below them. */
export interface GridView {
  top: number;
  bottom: number;
  /** Rows that were never drawn have none. */
  rowHeights: readonly (number | undefined)[];
}

/** Rows drawn on each side of those in sight: they are there before the player has scrolled to them. */
const SPARE_ROWS = 1;
/** A card without figures. */
const UNMEASURED_ROW_PX = 140;

/** At least one row is always drawn: the keyboard's focus comes to it, and the page scrolls after the focus. */
export function getGridWindow(count: number, columns: number, { top, bottom, rowHeights }: GridView): GridWindow {
  const known = rowHeights.filter((height) => height !== undefined);
  const usual = known.length > 0 ? known.reduce((sum, height) => sum + height, 0) / known.length : UNMEASURED_ROW_PX;
  const rows = Math.ceil(count / columns);
  // The upper edge of each row, and the lower edge of the last.
  const edges = [0];
  for (let row = 0; row < rows; row += 1) edges.push((edges[row] ?? 0) + (rowHeights[row] ?? usual));
  const countEdges = (isBefore: (edge: number) => boolean): number => edges.filter(isBefore).length;

  const lastRow = Math.max(0, rows - 1);
  const first = Math.min(Math.max(0, countEdges((edge) => edge <= top) - 1 - SPARE_ROWS), lastRow);
  const last = Math.min(Math.max(first, countEdges((edge) => edge < bottom) - 1 + SPARE_ROWS), lastRow);
  return {
    startIndex: first * columns,
    endIndex: Math.min(count, (last + 1) * columns),
    topSpacerHeight: edges[first] ?? 0,
    bottomSpacerHeight: (edges[rows] ?? 0) - (edges[last + 1] ?? 0),
  };
}

/** Follows what the player sees of a grid in a panel that scrolls with the page. */
export function useGridWindow(
  panel: RefObject<HTMLElement | null>,
  count: number,
  columns: number,
): [GridWindow, RefObject<HTMLDivElement | null>] {
  const grid = useRef<HTMLDivElement>(null);
  const [view, setView] = useState<GridView>({ top: 0, bottom: 0, rowHeights: [] });
  const shown = getGridWindow(count, columns, view);
  const { startIndex } = shown;

  useEffect(() => {
    const look = () => {
      // A hidden panel has no height, and nothing to learn from.
      if (!grid.current?.offsetHeight) return;
      const { top } = grid.current.getBoundingClientRect();
      const drawn = measureRows(grid.current, columns);
      setView((before) => {
        const rowHeights = [...before.rowHeights];
        drawn.forEach((height, row) => {
          rowHeights[startIndex / columns + row] = height;
        });
        const next = { top: -top, bottom: window.innerHeight - top, rowHeights };
        const [one, other] = [getGridWindow(count, columns, before), getGridWindow(count, columns, next)];
        return one.startIndex === other.startIndex && one.endIndex === other.endIndex ? before : next;
      });
    };
    // The page has been laid out when these report: measuring costs nothing. A grid is also moved by those above it,
    // which changes the panel, and grows when the panel is shown again.
    const observer = new ResizeObserver(look);
    for (const box of [grid.current, panel.current]) if (box) observer.observe(box);
    window.addEventListener('scroll', look, { passive: true });
    window.addEventListener('resize', look);
    return () => {
      observer.disconnect();
      window.removeEventListener('scroll', look);
      window.removeEventListener('resize', look);
    };
  }, [panel, count, columns, startIndex]);
  return [shown, grid];
}

/** Cards of one row are equally tall. */
function measureRows(grid: HTMLElement, columns: number): number[] {
  const gap = Number.parseFloat(getComputedStyle(grid).rowGap) || 0;
  const heights: number[] = [];
  for (let at = 0; at < grid.children.length; at += columns) {
    heights.push((grid.children[at]?.getBoundingClientRect().height ?? 0) + gap);
  }
  return heights;
}
