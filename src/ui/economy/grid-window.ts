import { type RefObject, useEffect, useEffectEvent, useRef, useState } from 'react';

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
interface GridView {
  top: number;
  bottom: number;
  /** Rows that were never drawn have none. */
  rowHeights: readonly (number | undefined)[];
}

/** So far out of sight rows are drawn already: about one more on each side, there before the player has scrolled to it. */
const SPARE_PX = 300;
/** A card without figures. */
const UNMEASURED_ROW_PX = 140;

export function getGridWindow(count: number, columns: number, { top, bottom, rowHeights }: GridView): GridWindow {
  const known = rowHeights.filter((height) => height !== undefined);
  const usual = known.length > 0 ? known.reduce((sum, height) => sum + height, 0) / known.length : UNMEASURED_ROW_PX;
  const rows = Math.ceil(count / columns);
  // The upper edge of each row, and the lower edge of the last.
  const edges = [0];
  for (let row = 0; row < rows; row += 1) edges.push((edges[row] ?? 0) + (rowHeights[row] ?? usual));

  const first = edges.slice(1).filter((lowerEdge) => lowerEdge <= top - SPARE_PX).length;
  const end = edges.slice(0, rows).filter((upperEdge) => upperEdge < bottom + SPARE_PX).length;
  return {
    startIndex: Math.min(count, first * columns),
    endIndex: Math.min(count, end * columns),
    topSpacerHeight: edges[first] ?? 0,
    bottomSpacerHeight: (edges[rows] ?? 0) - (edges[end] ?? 0),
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

  const look = useEffectEvent(() => {
    // A hidden panel has no height, and there is nothing to learn from it.
    if (!grid.current?.offsetHeight) return;
    const { top } = grid.current.getBoundingClientRect();
    const rowHeights = [...view.rowHeights];
    for (const [at, height] of measureRows(grid.current, columns).entries()) {
      rowHeights[shown.startIndex / columns + at] = height;
    }
    const next = { top: -top, bottom: window.innerHeight - top, rowHeights };
    const { startIndex, endIndex } = getGridWindow(count, columns, next);
    if (startIndex !== shown.startIndex || endIndex !== shown.endIndex) setView(next);
  });
  useEffect(() => {
    // The page has been laid out when these report: measuring costs nothing. The panel changes with the grids above
    // this one, which move it, and when it is shown again.
    const onChange = () => look();
    const observer = new ResizeObserver(onChange);
    for (const box of [grid.current, panel.current]) if (box) observer.observe(box);
    window.addEventListener('scroll', onChange, { passive: true });
    window.addEventListener('resize', onChange);
    return () => {
      observer.disconnect();
      window.removeEventListener('scroll', onChange);
      window.removeEventListener('resize', onChange);
    };
  }, [panel]);
  return [shown, grid];
}

/** With the gap below each, which is as wide as that beside it. Cards of one row are equally tall. */
function measureRows(grid: HTMLElement, columns: number): number[] {
  const gap = Number.parseFloat(getComputedStyle(grid).columnGap) || 0;
  const firstCards = [...grid.children].filter((_, at) => at % columns === 0);
  return firstCards.map((card) => (card as HTMLElement).offsetHeight + gap);
}
