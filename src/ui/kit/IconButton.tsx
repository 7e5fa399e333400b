import type { ComponentProps } from 'react';
import { Icon, type IconProps } from './Icon';
import { classNames, MODAL_STYLES } from './styles';

interface IconButtonProps extends Omit<ComponentProps<'button'>, 'children' | 'title'> {
  icon: IconProps['name'];
  /** What it does: the tooltip, and what a screen reader says. */
  label: string;
  size?: number;
}

/** A square button without a text. */
export function IconButton({ icon, label, size = 20, className, ...attributes }: IconButtonProps) {
  return (
    <button
      type="button"
      title={label}
      aria-label={label}
      className={classNames(MODAL_STYLES.closeButton, 'disabled:pointer-events-none disabled:opacity-50', className)}
      {...attributes}
    >
      <Icon name={icon} size={size} />
    </button>
  );
}
