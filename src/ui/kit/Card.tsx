/*
 * Draws a styled box whose content arrives among the attributes handed on to the div.
 */
import type { ComponentProps } from 'react';
import { CARD_STYLES, classNames } from './styles';

interface CardProps extends ComponentProps<'div'> {
  variant?: keyof typeof CARD_STYLES.variants;
  padding?: keyof typeof CARD_STYLES.padding;
  /** Lights up under the pointer: for cards that can be pressed. */
  hover?: boolean;
}

export function Card({ variant = 'default', padding = 'md', hover = false, className, ...attributes }: CardProps) {
  // Two style groups are renamed, as the props padding and hover already use their names.
  const { base, variants, padding: spaces, hover: lit } = CARD_STYLES;
  return (
    <div className={classNames(base, variants[variant], spaces[padding], hover && lit, className)} {...attributes} />
  );
}
