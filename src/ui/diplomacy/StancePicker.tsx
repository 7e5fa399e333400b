/*
 * Offers the negotiation stances as a row of cards, each with a delayed tooltip that spells out
 * its effects. The chosen stance belongs to the parent: a press reports an id through onChange,
 * and the card lights up once value comes back changed. Names and descriptions are read from
 * NEGOTIATION_STANCES, while icons, colours and the effect texts are kept here.
 */
import { NEGOTIATION_STANCES, type NegotiationStanceId } from '../../world/diplomacy/negotiation-stances';
import { ChoiceCard } from '../kit/ChoiceCard';
import { Icon, type IconProps } from '../kit/Icon';
import { classNames, TONES, type Tone } from '../kit/styles';
import { Tooltip } from '../kit/Tooltip';

interface StanceLook {
  id: NegotiationStanceId;
  icon: IconProps['name'];
  /**
   * Narrowed to tones that both the card's frame and the TONES lookup for the icon and tooltip
   * heading can use.
   */
  tone: Extract<Tone, 'gain' | 'gold' | 'loss'>;
  /** What comes in any case. */
  consequence?: string;
  risk?: string;
}

/**
 * The figures are plain text and nothing here calculates with them, so they have to be kept in
 * step by hand with the rules they describe. The array order is the order on screen, and the grid
 * has three columns, so a fourth entry would wrap.
 */
const STANCES: readonly StanceLook[] = [
  {
    id: 'friendly',
    icon: 'Smile',
    tone: 'gain',
    consequence: '✓ 关系 +2, 声望 +1',
    risk: '⚠️ 对方会要求更多补偿 (+30%)',
  },
  { id: 'normal', icon: 'Info', tone: 'gold' },
  {
    id: 'aggressive',
    icon: 'AlertCircle',
    tone: 'loss',
    consequence: '✗ 关系 -5, 声望 -2',
    risk: '⚠️ 需要实力或财力优势，否则反效果',
  },
];

interface StancePickerProps {
  value: NegotiationStanceId;
  disabled: boolean;
  onChange(stance: NegotiationStanceId): void;
}

/** In what tone the player talks. */
export function StancePicker({ value, disabled, onChange }: StancePickerProps) {
  return (
    <fieldset>
      <legend className="mb-2 font-display text-sm font-semibold text-parchment">谈判姿态</legend>
      <div className="grid grid-cols-3 gap-2">
        {STANCES.map((stance) => (
          <Tooltip key={stance.id} className="flex" delayMs={400} content={<StanceNote {...stance} />}>
            <ChoiceCard
              isChosen={value === stance.id}
              tone={stance.tone}
              disabled={disabled}
              onToggle={() => onChange(stance.id)}
              className="flex min-h-11 flex-1 items-center gap-1.5 text-sm text-parchment"
            >
              <Icon name={stance.icon} size={16} className={TONES[stance.tone]} />
              {NEGOTIATION_STANCES[stance.id].name}
            </ChoiceCard>
          </Tooltip>
        ))}
      </div>
    </fieldset>
  );
}

function StanceNote({ id, tone, consequence, risk }: StanceLook) {
  const { name, description } = NEGOTIATION_STANCES[id];
  // The cost line has fixed text and shows for every stance. The other two drop out when their
  // text is unset, so the normal stance shows the cost line alone.
  const lines = [
    { label: '💰 预先成本:', text: '无成本', look: 'text-gain' },
    { label: '📋 确定后果:', text: consequence, look: 'text-info' },
    { label: '⚡ 危险后果:', text: risk, look: 'text-loss' },
  ];
  return (
    <div className="flex flex-col gap-1">
      <p className={classNames('font-semibold', TONES[tone])}>{name}</p>
      <p>{description}</p>
      {lines.map(
        ({ label, text, look }) =>
          text && (
            <p key={label}>
              {label} <span className={look}>{text}</span>
            </p>
          ),
      )}
    </div>
  );
}
