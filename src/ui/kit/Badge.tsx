/*
 * Draws a small label in a span, with an optional icon before its content.
 */
import type { ComponentProps, ReactNode } from 'react';
import { BADGE_STYLES, classNames } from './styles';

interface BadgeProps extends ComponentProps<'span'> {
  variant?: keyof typeof BADGE_STYLES.variants;
  icon?: ReactNode;
}

/**
 * The caller's className is joined after the variant's classes; other attributes go to the span.
 */
export function Badge({ children, variant = 'default', icon, className, ...attributes }: BadgeProps) {
  return (
    <span className={classNames(BADGE_STYLES.base, BADGE_STYLES.variants[variant], className)} {...attributes}>
      {icon}
      {children}
    </span>
  );
}
