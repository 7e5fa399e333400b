/*
 * Draws a coloured box with an icon beside an optional title and text. The tone picks both the
 * default icon and the colours, and falls back to info.
 */
import type { ReactNode } from 'react';
import { Icon, type IconProps } from './Icon';
import { classNames } from './styles';

/**
 * The text colour sits on the box, so icon and title inherit it, while the children are set back
 * to parchment.
 */
const LOOKS = {
  gain: { icon: 'CheckCircle', look: 'border-gain/35 bg-gain/10 text-gain' },
  loss: { icon: 'AlertOctagon', look: 'border-loss/40 bg-loss/10 text-loss' },
  warn: { icon: 'AlertTriangle', look: 'border-warn/40 bg-warn/10 text-warn' },
  info: { icon: 'Info', look: 'border-info/30 bg-info/10 text-info' },
} as const;

interface NoticeProps {
  tone?: keyof typeof LOOKS;
  /**
   * Replaces the tone's icon; a name without a glyph draws nothing instead of falling back.
   */
  icon?: IconProps['name'];
  title?: ReactNode;
  children?: ReactNode;
  className?: string;
}

/** A remark that the player should not overlook. */
export function Notice({ tone = 'info', icon, title, children, className }: NoticeProps) {
  const { icon: own, look } = LOOKS[tone];
  return (
    <div className={classNames('flex gap-2.5 rounded-lg border px-3 py-2.5 text-sm', look, className)}>
      <Icon name={icon ?? own} size={18} className="mt-px shrink-0" />
      <div className="min-w-0">
        {title && <p className="font-semibold">{title}</p>}
        {children && <div className="text-xs leading-relaxed text-parchment">{children}</div>}
      </div>
    </div>
  );
}
