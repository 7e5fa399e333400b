import type { LucideIcon } from 'lucide-react';
import { type CSSProperties, memo } from 'react';
import { ICON_MAP, type IconName } from './icon-map';

export interface IconProps {
  /** Content tables name icons as plain text; a name without a glyph draws nothing. */
  name: IconName | (string & {}) | null | undefined;
  size?: number;
  className?: string;
  style?: CSSProperties;
  title?: string;
}

export function getIconComponent(name: IconProps['name']): LucideIcon | undefined {
  return name && Object.hasOwn(ICON_MAP, name) ? ICON_MAP[name as IconName] : undefined;
}

/** Figures change around it every day; the drawing stays. */
export const Icon = memo(({ name, size = 16, className, style, title }: IconProps) => {
  const Glyph = getIconComponent(name);
  if (!Glyph) return null;
  // A vector drawing takes its tooltip from an element inside it.
  return (
    <Glyph size={size} className={className} style={style}>
      {title && <title>{title}</title>}
    </Glyph>
  );
});
