import type { ComponentProps } from 'react';
import { classNames } from './styles';

/** A name within other content that leads to more about it. */
export function TextButton({ className, ...attributes }: ComponentProps<'button'>) {
  return (
    <button
      type="button"
      className={classNames(
        'cursor-pointer text-left underline decoration-gold/40 decoration-dotted underline-offset-4 hover:text-gold-bright *:[text-decoration:inherit]',
        className,
      )}
      {...attributes}
    />
  );
}
