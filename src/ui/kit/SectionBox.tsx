import type { ReactNode } from 'react';
import { Icon, type IconProps } from './Icon';
import { classNames } from './styles';

interface SectionBoxProps {
  title: ReactNode;
  icon?: IconProps['name'];
  /** Stands at the right end of the heading. */
  aside?: ReactNode;
  children?: ReactNode;
  className?: string;
}

/** A dark box with a heading, for rows of figures. */
export function SectionBox({ title, icon, aside, children, className }: SectionBoxProps) {
  return (
    <section className={classNames('rounded-lg border border-white/10 bg-ink/45 p-3', className)}>
      <h3 className="mb-2 flex items-center gap-1.5 font-display text-sm font-semibold text-parchment">
        {icon && <Icon name={icon} size={16} className="shrink-0 text-gold" />}
        {title}
        {aside && <span className="ml-auto font-sans text-xs font-normal text-caption">{aside}</span>}
      </h3>
      <div className="flex flex-col gap-1 text-xs">{children}</div>
    </section>
  );
}
