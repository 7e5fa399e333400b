import type { ComponentProps } from 'react';
import { Icon, type IconProps } from './Icon';
import { classNames, MODAL_STYLES } from './styles';

interface IconButtonProps extends Omit<ComponentProps<'button'>, 'children'> {
  icon: IconProps['name'];
  /** What it does: what a screen reader says, and the tooltip unless `title` gives another. */
  label: string;
  size?: number;
  /** For the corner of a small card. */
  compact?: boolean;
}

/** A square button without a text. */
export function IconButton({ icon, label, size = 20, compact = false, className, ...attributes }: IconButtonProps) {
  return (
    <button
      type="button"
      title={label}
      aria-label={label}
      className={classNames(
        MODAL_STYLES.closeButton,
        'disabled:pointer-events-none disabled:opacity-50',
        compact && 'size-8!',
        className,
      )}
      {...attributes}
    >
      <Icon name={icon} size={size} />
    </button>
  );
}
