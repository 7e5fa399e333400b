import { useState } from 'react';
import { Button } from './Button';

export interface Page<Row> {
  rows: readonly Row[];
  /** From 1. */
  page: number;
  pages: number;
  /** Place of the first row on the page, from 1. */
  first: number;
  turn(to: number): void;
}

/** A long list, a page at a time. Whoever stood on a page that is gone stands on the last one. */
export function usePages<Row>(list: readonly Row[], size: number): Page<Row> {
  const [wanted, turn] = useState(1);
  const pages = Math.max(1, Math.ceil(list.length / size));
  const page = Math.min(wanted, pages);
  const start = (page - 1) * size;
  return { rows: list.slice(start, start + size), page, pages, first: start + 1, turn };
}

interface PagerProps {
  place: Omit<Page<unknown>, 'rows' | 'first'>;
  /** What the page holds. */
  note: string;
}

export function Pager({ place: { page, pages, turn }, note }: PagerProps) {
  if (pages <= 1) return null;
  return (
    <div className="flex items-center justify-between gap-2 text-xs text-caption">
      <Button size="sm" variant="secondary" disabled={page <= 1} onClick={() => turn(page - 1)}>
        上一页
      </Button>
      {`${page} / ${pages}（${note}）`}
      <Button size="sm" variant="secondary" disabled={page >= pages} onClick={() => turn(page + 1)}>
        下一页
      </Button>
    </div>
  );
}
