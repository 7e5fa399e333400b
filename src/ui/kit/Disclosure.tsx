import type { ReactNode } from 'react';
import { Icon, type IconProps } from './Icon';
import { classNames } from './styles';

interface DisclosureProps {
  title: ReactNode;
  icon?: IconProps['name'];
  /** Open at first. */
  open?: boolean;
  children: ReactNode;
  className?: string;
}

/** A part of a screen that its title line folds and unfolds. */
export function Disclosure({ title, icon, open = false, children, className }: DisclosureProps) {
  return (
    <details open={open} className={classNames('group rounded-lg border border-white/10 bg-ink/45', className)}>
      <summary className="flex min-h-11 cursor-pointer list-none items-center gap-1.5 rounded-lg px-3 font-display text-sm font-semibold text-parchment hover:text-gold-bright">
        {icon && <Icon name={icon} size={16} className="shrink-0 text-gold" />}
        {title}
        <Icon name="ChevronDown" size={16} className="ml-auto shrink-0 transition group-open:rotate-180" />
      </summary>
      <div className="px-3 pb-3">{children}</div>
    </details>
  );
}
