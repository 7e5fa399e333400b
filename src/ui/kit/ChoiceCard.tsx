import type { ReactNode } from 'react';
import { Icon } from './Icon';
import { CARD_STYLES, classNames } from './styles';

interface ChoiceCardProps {
  isChosen: boolean;
  onToggle(): void;
  disabled?: boolean;
  children: ReactNode;
  className?: string;
}

/** One of several cards of which any number may be chosen. */
export function ChoiceCard({ isChosen, onToggle, disabled = false, children, className }: ChoiceCardProps) {
  return (
    <button
      type="button"
      aria-pressed={isChosen}
      disabled={disabled}
      onClick={onToggle}
      className={classNames(
        CARD_STYLES.base,
        'relative min-w-0 p-2.5 text-left',
        isChosen ? 'glass-epic border-gold/60' : CARD_STYLES.variants.flat,
        disabled ? 'cursor-default' : `cursor-pointer active:scale-98 ${CARD_STYLES.hover}`,
        className,
      )}
    >
      {isChosen && <Icon name="CheckCircle" size={16} className="absolute top-2 right-2 text-gold-bright" />}
      {children}
    </button>
  );
}
