/*
 * Fills the place of a list that has nothing to show with an icon, a title and an optional
 * explanation, all centred.
 */
import type { ReactNode } from 'react';
import { Icon, type IconProps } from './Icon';

interface EmptyStateProps {
  icon?: IconProps['name'];
  title: ReactNode;
  /** Why there is nothing, or what to do about it. */
  children?: ReactNode;
}

/**
 * The explanation's box is drawn only if there are children, so a bare title leaves no gap below.
 */
export function EmptyState({ icon = 'Inbox', title, children }: EmptyStateProps) {
  return (
    <div className="flex flex-col items-center gap-1 px-4 py-8 text-center">
      <Icon name={icon} size={28} className="mb-1 text-caption/60" />
      <p className="text-sm font-semibold text-parchment-dim">{title}</p>
      {children && <div className="max-w-xs text-xs text-caption">{children}</div>}
    </div>
  );
}
