import type { ReactNode } from 'react';
import { Icon, type IconProps } from './Icon';
import { classNames } from './styles';

interface IconLabelProps {
  icon: IconProps['name'];
  /** A text colour class, such as the one a content table gives. */
  color?: string;
  size?: number;
  children: ReactNode;
  className?: string;
}

/** A name with its icon, on one line with the text and the figures around it. */
export function IconLabel({ icon, color, size = 14, children, className }: IconLabelProps) {
  return (
    <span className={classNames('inline-flex items-center gap-1.5 align-middle', className)}>
      <Icon name={icon} size={size} className={classNames('shrink-0', color)} />
      {children}
    </span>
  );
}
