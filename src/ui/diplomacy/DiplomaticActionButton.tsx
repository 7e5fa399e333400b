/*
 * A card-shaped button for one diplomatic action, with icon, title, description and an optional
 * cost.
 */
import { Icon, type IconProps } from '../kit/Icon';
import { CARD_STYLES, classNames, TONES, type Tone } from '../kit/styles';

export interface DiplomaticActionButtonProps {
  icon: IconProps['name'];
  title: string;
  /** What it does, or why it can't be done now. */
  desc: string;
  /**
   * Ready-made text, put after 消耗; without it, or with an empty string, the cost label is left
   * out.
   */
  cost?: string;
  /**
   * Blocks the click and also greys the icon, so `tone` has no effect while it is set. The caller
   * then passes the reason as `desc`, which stays readable on the disabled card.
   */
  disabled: boolean;
  tone: Tone;
  onClick(): void;
}

export function DiplomaticActionButton({
  icon,
  title,
  desc,
  cost,
  disabled,
  tone,
  onClick,
}: DiplomaticActionButtonProps) {
  return (
    <button
      type="button"
      disabled={disabled}
      onClick={onClick}
      className={classNames(
        CARD_STYLES.base,
        CARD_STYLES.variants.default,
        'flex flex-col items-start gap-1.5 p-3 text-left',
        disabled ? 'cursor-not-allowed opacity-60' : `cursor-pointer active:scale-98 ${CARD_STYLES.hover}`,
      )}
    >
      <span className="flex items-center gap-2 font-display text-sm font-semibold text-parchment">
        <Icon name={icon} size={20} className={disabled ? 'text-caption' : TONES[tone]} />
        {title}
      </span>
      <span className="text-xs text-caption">{desc}</span>
      {cost && (
        <span className="mt-auto rounded-md bg-ink/45 px-2 py-0.5 text-xs text-parchment-dim">{`消耗 ${cost}`}</span>
      )}
    </button>
  );
}
