/*
 * Draws a card that is one whole button and reports a press through onToggle. It doesn't remember
 * the choice: the owner passes isChosen back, which brings the tone's colours and the check mark.
 */
import type { ComponentProps } from 'react';
import { Icon } from './Icon';
import { CARD_STYLES, classNames } from './styles';

/** How a chosen card looks. */
const CHOSEN = {
  gold: { card: 'glass-epic border-gold/60', mark: 'text-gold-bright' },
  gain: { card: 'border-gain/70 bg-gain/12 shadow-card', mark: 'text-gain' },
  warn: { card: 'border-warn/70 bg-warn/12 shadow-card', mark: 'text-warn' },
  loss: { card: 'border-loss/70 bg-loss/12 shadow-card', mark: 'text-loss' },
} as const;

interface ChoiceCardProps extends ComponentProps<'button'> {
  /** Without it the card does something at once and can't stay chosen. */
  isChosen?: boolean;
  /**
   * The attributes are spread after onClick, so an onClick among them would replace this.
   */
  onToggle(): void;
  /**
   * Shows only on a chosen card; the others look flat whatever their tone.
   */
  tone?: keyof typeof CHOSEN;
}

/** One of several cards to choose from. */
export function ChoiceCard({
  isChosen,
  onToggle,
  tone = 'gold',
  disabled = false,
  children,
  className,
  ...attributes
}: ChoiceCardProps) {
  // React leaves out aria-pressed when isChosen is undefined, so that such a card is announced as
  // a plain button and not as a toggle.
  return (
    <button
      type="button"
      aria-pressed={isChosen}
      disabled={disabled}
      onClick={onToggle}
      className={classNames(
        CARD_STYLES.base,
        'relative min-w-0 p-2.5 text-left',
        isChosen ? CHOSEN[tone].card : CARD_STYLES.variants.flat,
        disabled ? 'cursor-default' : `cursor-pointer active:scale-98 ${CARD_STYLES.hover}`,
        className,
      )}
      {...attributes}
    >
      {isChosen && <Icon name="CheckCircle" size={16} className={`absolute top-2 right-2 ${CHOSEN[tone].mark}`} />}
      {children}
    </button>
  );
}
