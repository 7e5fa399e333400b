/*
 * Draws an input in the shared field styles and passes the other attributes on to it.
 */
import type { ComponentProps } from 'react';
import { classNames, INPUT_STYLES } from './styles';

/**
 * The native `size` is a number; it gives way to the names of the style sizes.
 */
interface TextInputProps extends Omit<ComponentProps<'input'>, 'size'> {
  size?: keyof typeof INPUT_STYLES.sizes;
}

export function TextInput({ type = 'text', size = 'md', disabled = false, className, ...attributes }: TextInputProps) {
  const { base, sizes, disabled: greyed } = INPUT_STYLES;
  return (
    <input
      type={type}
      disabled={disabled}
      className={classNames(base, sizes[size], disabled && greyed, className)}
      {...attributes}
    />
  );
}
