/*
 * Draws a button from the shared styles, with an optional icon on either side of its content.
 */
import type { ComponentProps, ReactNode } from 'react';
import { BUTTON_STYLES, classNames } from './styles';

export interface ButtonProps extends ComponentProps<'button'> {
  variant?: keyof typeof BUTTON_STYLES.variants;
  size?: keyof typeof BUTTON_STYLES.sizes;
  /** An `Icon` of 14 to 20 px. */
  icon?: ReactNode;
  iconPosition?: 'left' | 'right';
}

export function Button({
  children,
  variant = 'primary',
  size = 'md',
  disabled = false,
  className,
  icon,
  iconPosition = 'left',
  ...attributes
}: ButtonProps) {
  // Renamed because the prop is called disabled too.
  const { base, sizes, variants, disabled: greyed } = BUTTON_STYLES;
  // The type "button" keeps it from submitting a form around it; attributes come later, so a
  // caller's own type wins.
  return (
    <button
      type="button"
      disabled={disabled}
      className={classNames(base, sizes[size], variants[variant], disabled && greyed, className)}
      {...attributes}
    >
      {iconPosition === 'left' && icon}
      {children}
      {iconPosition === 'right' && icon}
    </button>
  );
}
