import type { ReactNode } from 'react';
import { Icon, type IconProps } from './Icon';
import { classNames } from './styles';

interface DisclosureProps {
  title: ReactNode;
  icon?: IconProps['name'];
  /** Open at first. */
  open?: boolean;
  /** Of those that share a name only one is open. */
  name?: string;
  /** A line among other lines instead of a box. */
  compact?: boolean;
  children: ReactNode;
  className?: string;
}

const LOOKS = {
  box: {
    frame: 'rounded-lg border border-white/10 bg-ink/45',
    title: 'min-h-11 rounded-lg px-3 font-display text-sm font-semibold text-parchment',
    content: 'px-3 pb-3',
  },
  line: { frame: '', title: 'min-h-8 text-xs text-caption', content: 'pb-1' },
} as const;

/** A part of a screen that its title line folds and unfolds. */
export function Disclosure({ title, icon, open = false, name, compact = false, children, className }: DisclosureProps) {
  const { frame, title: head, content } = LOOKS[compact ? 'line' : 'box'];
  return (
    <details open={open} name={name} className={classNames('group', frame, className)}>
      <summary
        className={classNames('flex cursor-pointer list-none items-center gap-1.5 hover:text-gold-bright', head)}
      >
        {icon && <Icon name={icon} size={16} className="shrink-0 text-gold" />}
        {title}
        <Icon name="ChevronDown" size={16} className="ml-auto shrink-0 transition group-open:rotate-180" />
      </summary>
      <div className={content}>{children}</div>
    </details>
  );
}
