import { type ComponentProps, useState } from 'react';
import { classNames } from './styles';
import { TextInput } from './TextInput';

interface NumberInputProps extends Omit<ComponentProps<typeof TextInput>, 'type' | 'value' | 'onChange' | 'onBlur'> {
  /** Empty: the placeholder shows. */
  value: number | '';
  /** With the text as it was typed: it may be no number. */
  onType(text: string): void;
}

/** A number that follows every key. What is typed stays as it is until the field is left, such as an emptied field. */
export function NumberInput({ value, onType, className, ...attributes }: NumberInputProps) {
  const [typed, setTyped] = useState<string | null>(null);
  return (
    <TextInput
      type="number"
      size="sm"
      value={typed ?? value}
      onChange={({ target }) => {
        setTyped(target.value);
        onType(target.value);
      }}
      onBlur={() => setTyped(null)}
      className={classNames('px-2! text-right', className)}
      {...attributes}
    />
  );
}
