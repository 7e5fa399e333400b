/*
 * Lays out rows under columns that the caller describes. The table knows nothing about the rows:
 * each column's cell function draws its part of a row, and rowKey tells rows apart.
 */
import type { ReactNode } from 'react';
import { EmptyState } from './EmptyState';
import { classNames } from './styles';

export interface Column<Row> {
  /**
   * React key of the header and of the column's cell in each row, so it must be unique among the
   * columns.
   */
  id: string;
  title: ReactNode;
  /** Figures stand at the right, under each other. */
  figures?: boolean;
  cell(row: Row): ReactNode;
  className?: string;
}

interface DataTableProps<Row> {
  /** What the table lists, for screen readers. */
  label: string;
  columns: readonly Column<Row>[];
  rows: readonly Row[];
  /**
   * Must be unique and stay with its row, or React mixes rows up when their order changes.
   */
  rowKey(row: Row): string;
  empty?: ReactNode;
}

/** A table of figures; on narrow screens it scrolls sideways in its own box. */
export function DataTable<Row>({ label, columns, rows, rowKey, empty = '暂无数据' }: DataTableProps<Row>) {
  // Without rows the header goes too, and only the notice is left.
  if (rows.length === 0) return <EmptyState title={empty} />;
  // Header and cells share these classes, so that a title stands on the same side as its figures.
  const place = ({ figures, className }: Column<Row>) =>
    classNames('px-2 py-1.5 first:pl-0 last:pr-0', figures ? 'text-right' : 'text-left', className);
  return (
    <div className="overflow-x-auto">
      <table aria-label={label} className="w-full text-xs whitespace-nowrap">
        <thead className="text-2xs text-caption">
          <tr>
            {columns.map((column) => (
              <th key={column.id} scope="col" className={classNames(place(column), 'font-normal')}>
                {column.title}
              </th>
            ))}
          </tr>
        </thead>
        <tbody>
          {rows.map((row) => (
            <tr key={rowKey(row)} className="border-t border-white/8 hover:bg-white/5">
              {columns.map((column) => (
                <td key={column.id} className={place(column)}>
                  {column.cell(row)}
                </td>
              ))}
            </tr>
          ))}
        </tbody>
      </table>
    </div>
  );
}
