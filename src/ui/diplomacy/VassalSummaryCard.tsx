/*
 * Shows the condition of one vassal: its risk of independence, tribute, the mood of its classes
 * and its obligations, with buttons to call it to arms or release it. Figures are derived from the
 * nation and the game on each render, and no state is kept here. The main card settles the vassal
 * type and whether the risk limit is passed, then leaves pressure and moods to smaller components.
 * A single breakdown of the daily change supplies the trend and both lists of causes, so these
 * agree with each other.
 */
import { useGameActions } from '../../actions/use-game-actions';
import { formatNumberShortCN, formatSigned } from '../../content/format-number';
import type { GameState } from '../../state/game-state';
import { MILITARY_POLICY_DEFINITIONS, VASSAL_TYPE_CONFIGS, VASSAL_TYPE_LABELS } from '../../world/diplomacy/config';
import type { Nation } from '../../world/records';
import { calculateEnhancedTribute } from '../../world/vassals/daily';
import {
  getIndependenceChangeBreakdown,
  type IndependenceBreakdown,
  type IndependenceFactor,
} from '../../world/vassals/independence';
import { getVassalPolicy } from '../../world/vassals/policies';
import { SOCIAL_CLASSES } from '../../world/vassals/social-classes';
import { Badge } from '../kit/Badge';
import { Button } from '../kit/Button';
import { formatRate } from '../kit/format';
import { LabelValueRow } from '../kit/LabelValueRow';
import { Meter } from '../kit/Meter';
import { Notice } from '../kit/Notice';
import { SectionBox } from '../kit/SectionBox';
import { AT_RISK, describeIndependence } from './vassal-figures';

/**
 * onClose is called only after a release; the other actions leave the view open.
 */
interface VassalSummaryCardProps {
  nation: Nation;
  game: GameState;
  onClose(): void;
}

/**
 * Indexed with the ids from SOCIAL_CLASSES, so a class added there needs a name here as well.
 */
const CLASS_NAMES = { elites: '精英阶层', commoners: '平民阶层', underclass: '下层阶层' } as const;

/**
 * Keyed by plain strings, because the obligation comes from the type's configuration. A value
 * without an entry, including the empty default, is shown as no obligation.
 */
const OBLIGATIONS: Readonly<Record<string, string>> = {
  auto_join: '自动参战',
  expeditionary: '派遣远征军',
  pay_to_call: '付费征召',
};

/** What a vassal pays, how close it is to leaving, and how its people feel. */
export function VassalSummaryCard({ nation, game, onClose }: VassalSummaryCardProps) {
  const { handleDiplomaticAction } = useGameActions();
  // A vassal without a recorded type is treated as a protectorate, both for its label and for its
  // configuration.
  const type = nation.vassalType ?? 'protectorate';
  // The limit itself does not count as risk; pressure has to exceed it. A missing pressure counts
  // as 0. The result controls both the badge at the top and the notice at the bottom.
  const isAtRisk = (nation.independencePressure ?? 0) > AT_RISK;
  // Destructured without a fallback, so each military policy that getVassalPolicy can return needs
  // an entry in the definitions. The call button appears only if the policy permits a call and the
  // vassal does not already join wars by itself.
  const { canCallToArms, autoJoinWar } = MILITARY_POLICY_DEFINITIONS[getVassalPolicy(nation).military];
  // The empty object keeps the destructuring from throwing for a type without configuration; such
  // a vassal shows no obligation and no discount.
  const { militaryObligation = '', economicPrivileges } = VASSAL_TYPE_CONFIGS[type] ?? {};
  const discount = economicPrivileges?.investmentCostDiscount ?? 0;
  return (
    <>
      <p className="flex items-center gap-2 font-display text-sm font-semibold text-parchment">
        {VASSAL_TYPE_LABELS[type] ?? '保护国'}
        {isAtRisk && (
          <Badge variant="danger" className="animate-pulse">
            ⚠️ 独立风险
          </Badge>
        )}
      </p>
      <Independence nation={nation} game={game} />
      <SectionBox title="朝贡收入" icon="Coins">
        <LabelValueRow
          label="日朝贡"
          value={`+${formatNumberShortCN(calculateEnhancedTribute(nation).silver)} 银`}
          valueClass="text-gain"
        />
        <LabelValueRow label="朝贡率" value={formatRate(nation.tributeRate ?? 0)} />
      </SectionBox>
      <Moods nation={nation} />
      <SectionBox title="附庸详情" icon="Info">
        <div className="grid gap-x-6 gap-y-1 sm:grid-cols-2">
          <LabelValueRow label="人口:" value={formatNumberShortCN(Math.round(nation.population), { decimals: 0 })} />
          <LabelValueRow label="财富:" value={formatNumberShortCN(nation.wealth)} />
          <LabelValueRow label="军事义务:" value={OBLIGATIONS[militaryObligation] ?? '无'} />
          <LabelValueRow label="投资特权:" value={discount > 0 ? `折扣${formatRate(discount)}` : '无折扣'} />
        </div>
      </SectionBox>
      {canCallToArms && !autoJoinWar && (
        <Button onClick={() => handleDiplomaticAction(nation.id, 'call_to_arms')}>战争征召</Button>
      )}
      <Button
        variant="danger"
        onClick={() => {
          // The action is sent first and the view closes in the same click, without waiting for an
          // outcome.
          handleDiplomaticAction(nation.id, 'release_vassal');
          onClose();
        }}
      >
        释放附庸
      </Button>
      {isAtRisk && (
        <Notice tone="loss" title="⚠️ 该附庸国独立倾向过高，可能随时发动独立战争！">
          建议：降低朝贡率或加强控制手段
        </Notice>
      )}
    </>
  );
}

/**
 * Each bar takes the loss tone below 40. The test uses the unrounded value, so 39.6 is printed as
 * 40% and still has that tone.
 */
function Moods({ nation: { socialStructure } }: Pick<VassalSummaryCardProps, 'nation'>) {
  // A class without data counts as 50, both in its own row and in the average.
  const moods = SOCIAL_CLASSES.map((id) => ({ id, value: socialStructure?.[id]?.satisfaction ?? 50 }));
  // Classes weigh the same whatever their size. With 60, 30 and one missing, the mean is (60 + 30
  // + 50) / 3, shown as 47%.
  const average = moods.reduce((sum, { value }) => sum + value, 0) / moods.length;
  return (
    <SectionBox title="阶层满意度" icon="Heart" aside={`平均: ${Math.round(average)}%`}>
      {moods.map(({ id, value }) => (
        <div key={id} className="py-0.5">
          <LabelValueRow label={CLASS_NAMES[id]} value={`${Math.round(value)}%`} />
          <Meter label={CLASS_NAMES[id]} value={value / 100} tone={value < 40 ? 'loss' : 'gain'} />
        </div>
      ))}
    </SectionBox>
  );
}

/**
 * Changes within 0.01 a day in either direction read as stable, so a tiny drift does not produce a
 * forecast of very many days. A change of 0.5 with daysToMax at 80 reads as about 80 days to the
 * limit, while 0.005 reads as stable.
 */
function describeTrend({ dailyChange, daysToMax, daysToZero }: IndependenceBreakdown): string {
  // Without a usable number of days the test fails, and a rising value then falls through to the
  // stable text, because the next line accepts only falling ones.
  if (dailyChange > 0.01 && daysToMax) return `约${daysToMax}天达上限`;
  return dailyChange < -0.01 && daysToZero ? `约${daysToZero}天归零` : '当前稳定';
}

function Independence({ nation, game }: Omit<VassalSummaryCardProps, 'onClose'>) {
  const { epoch, officials, resources, population, difficulty } = game;
  const silver = resources.silver || 10_000;
  // Computed once and shared by the daily figure, the trend and both factor lists.
  const breakdown = getIndependenceChangeBreakdown(nation, epoch, officials, silver, population, difficulty);
  const { dailyChange, totalIncrease, adjustedIncrease, increaseFactors, decreaseFactors } = breakdown;
  const pressure = nation.independencePressure ?? 0;
  // Uses the same limit as the risk badge of the card, so the meter turns at the same pressure as
  // the warning.
  const tone = pressure > AT_RISK ? 'loss' : 'gain';
  // Rising pressure is bad for the player and gets the loss colour, falling pressure the gain
  // colour, and exactly 0 a neutral one.
  const look = dailyChange > 0 ? 'text-loss' : dailyChange < 0 ? 'text-gain' : 'text-caption';
  return (
    <SectionBox
      title="独立倾向"
      icon="Flag"
      aside={<Badge variant={tone === 'loss' ? 'danger' : 'success'}>{describeIndependence(pressure)}</Badge>}
    >
      <LabelValueRow
        label={<span className={look}>{`每日: ${formatSigned(dailyChange, 2)}%`}</span>}
        value={`${Math.round(pressure)}%`}
        valueClass={tone === 'loss' ? 'text-lg text-loss' : 'text-lg text-gain'}
      />
      <Meter label="独立倾向" value={pressure / 100} tone={tone} />
      <p className="text-caption">{describeTrend(breakdown)}</p>
      <h4 className="mt-2 font-semibold text-parchment">独立倾向变化原因</h4>
      <Factors
        title={`增长因素 (+${adjustedIncrease.toFixed(3)}%/天)`}
        factors={increaseFactors}
        sign="+"
        // The rows add up to their heading.
        scale={totalIncrease > 0 ? adjustedIncrease / totalIncrease : 1}
      />
      <Factors
        title={`抑制因素 (-${breakdown.totalDecrease.toFixed(3)}%/天)`}
        factors={decreaseFactors}
        sign="-"
        scale={1}
      />
      {decreaseFactors.length === 0 && dailyChange > 0 && (
        <p className="text-warn">未启用任何控制措施，独立倾向持续上升中！</p>
      )}
    </SectionBox>
  );
}

/**
 * The sign is only text put in front of each number and the choice of colour, so the values are
 * expected as magnitudes. The scale multiplies each row but not the title, which arrives already
 * formatted.
 */
interface FactorsProps {
  title: string;
  factors: readonly IndependenceFactor[];
  sign: '+' | '-';
  scale: number;
}

/**
 * Scaling makes raw increases match the adjusted total. If the factors sum to 0.4 and the adjusted
 * increase is 0.3, the scale is 0.75 and a factor of 0.2 is shown as +0.150.
 */
function Factors({ title, factors, sign, scale }: FactorsProps) {
  const look = sign === '+' ? 'text-loss' : 'text-gain';
  // Without factors the heading goes too, so no title stands over an empty list.
  if (factors.length === 0) return null;
  return (
    <>
      <p className={look}>{title}</p>
      {factors.map(({ name, description, value }) => (
        <LabelValueRow
          key={name}
          label={`${name}${description ? ` (${description})` : ''}`}
          value={`${sign}${(value * scale).toFixed(3)}`}
          valueClass={look}
        />
      ))}
    </>
  );
}
