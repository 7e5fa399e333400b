/*
 * Draws a caption, one large value and an optional note in a tinted box. The caller hands over the
 * value as it should be read; nothing is formatted or kept here.
 */
import type { ReactNode } from 'react';
import { Icon, type IconProps } from './Icon';
import { classNames } from './styles';

interface StatTileProps {
  label: ReactNode;
  icon?: IconProps['name'];
  value: ReactNode;
  /**
   * Replaces the default white instead of adding to it, so it should bring a text colour of its
   * own.
   */
  valueClass?: string;
  /** What puts the figure into proportion: two lines at most. */
  note?: ReactNode;
}

/** One large figure under its caption. */
export function StatTile({ label, icon, value, valueClass = 'text-white', note }: StatTileProps) {
  return (
    <div className="min-w-0 rounded-lg bg-parchment/6 px-3 py-2">
      <div className="flex items-center gap-1 text-2xs text-caption uppercase">
        {icon && <Icon name={icon} size={11} className="shrink-0" />}
        <span className="truncate">{label}</span>
      </div>
      <div className={classNames('truncate text-xl leading-7 font-bold', valueClass)}>{value}</div>
      {note && <div className="line-clamp-2 text-2xs text-caption">{note}</div>}
    </div>
  );
}
