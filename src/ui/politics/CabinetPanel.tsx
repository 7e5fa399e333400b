/*
 * Shows how well the cabinet works together, from a status that was worked out elsewhere. The
 * panel splits that status among its parts: the synergy goes to a row and a meter, the
 * distribution to a list of camps, the dominance to a badge and the effects to coloured chips.
 * Nothing here changes the game or keeps state, so the panel follows its props alone.
 */
import { CABINET_SYNERGY_LEVELS, DOMINANCE_SHARE_THRESHOLD, FACTION_DOMINANCE_TYPES } from '../../government/cabinet';
import type { CabinetEffects, CabinetStatus, FactionDominance, Spectrum } from '../../government/records';
import { Badge } from '../kit/Badge';
import { formatRate } from '../kit/format';
import { Icon } from '../kit/Icon';
import { LabelValueRow } from '../kit/LabelValueRow';
import { Meter } from '../kit/Meter';
import { SectionBox } from '../kit/SectionBox';
import { classNames } from '../kit/styles';
import { FACTIONS } from './factions';

interface CabinetPanelProps {
  /**
   * Number of officials. It is the base for both the majority test and the shares of the camps, so
   * it has to count the same people as the distribution.
   */
  count: number;
  status: CabinetStatus;
}

/** How much the officials pull together, and what that brings. */
export function CabinetPanel({ count, status }: CabinetPanelProps) {
  // Synergy is on a scale of 0 to 100: 65 is printed as 65% but handed to the meter as 0.65.
  const { synergy, level, distribution, dominance, effects } = status;
  const { label, color } = CABINET_SYNERGY_LEVELS[level];
  // The share is turned into a head count before comparing. If the threshold were 0.5, 10
  // officials would need 5 in one camp, and exactly 5 would do. The result merely decides whether
  // the hint about the needed share appears; who dominates is read from the status.
  const hasMajority = Object.values(distribution).some((members) => members >= count * DOMINANCE_SHARE_THRESHOLD);
  return (
    <SectionBox
      title="内阁协同"
      icon="Scale"
      aside={
        effects.ideologicalDrift && (
          <span className="flex items-center gap-1 text-xs text-warn">
            <Icon name="AlertTriangle" size={14} />
            意识形态漂移中
          </span>
        )
      }
    >
      <LabelValueRow label="协同度" value={`${synergy}% (${label})`} valueClass={color} />
      <Meter label="协同度" value={synergy / 100} tone="current" className={color} />
      <FactionDistributionBar distribution={distribution} total={count} />
      {dominance ? (
        <FactionDominanceBadge dominance={dominance} />
      ) : (
        // A majority that doesn't rule yet lacks something else, which the faction's tool below names.
        !hasMajority && (
          <p className="mt-1 text-xs text-caption">{`一派占官员的 ${formatRate(DOMINANCE_SHARE_THRESHOLD)} 才能主导内阁`}</p>
        )
      )}
      <CabinetEffectsList effects={effects} />
    </SectionBox>
  );
}

/**
 * The order here is the order on screen. The const assertion keeps the ids as literals, so they
 * can index both the distribution and the faction styles, while satisfies rejects an id that is no
 * Spectrum.
 */
const SIDES = [
  { id: 'left', label: '左派' },
  { id: 'center', label: '中间' },
  { id: 'right', label: '右派' },
] as const satisfies { id: Spectrum; label: string }[];

function FactionDistributionBar({ distribution, total }: { distribution: Record<Spectrum, number>; total: number }) {
  // The divisor is at least 1, so a cabinet without officials shows a share of 0 instead of NaN.
  // With 3 of 8 officials on the left, that entry gets 0.375 to format.
  return (
    <ul className="mt-2 flex flex-wrap gap-x-4 gap-y-1 text-xs">
      {SIDES.map(({ id, label }) => (
        <li key={id} className={classNames('flex items-center gap-1.5', FACTIONS[id].text)}>
          <span aria-hidden className="size-2 rounded-full bg-current" />
          {`${label}: ${distribution[id]} (${formatRate(distribution[id] / Math.max(1, total))})`}
        </li>
      ))}
    </ul>
  );
}

function FactionDominanceBadge({ dominance: { faction, percentage } }: { dominance: FactionDominance }) {
  // The percentage below is printed as it comes, so it must already be in whole percent, unlike
  // the effects, which are fractions passed through formatRate.
  const { icon, color, name, description } = FACTION_DOMINANCE_TYPES[faction];
  return (
    <p className="mt-2 flex flex-wrap items-center gap-1.5 text-xs text-caption">
      <Icon name={icon} size={14} className={color} />
      <span className={classNames('font-semibold', color)}>{name}</span>
      {`(${percentage}%) - ${description}`}
    </p>
  );
}

function CabinetEffectsList({ effects }: { effects: CabinetEffects }) {
  // The last two effects may be absent. Defaulting them to 0 lets the filter below drop them;
  // undefined would pass its test and reach the formatter.
  const { adminEfficiency, stabilityMod, organizationGrowthMod, tradeBonusMod = 0, socialMobilityMod = 0 } = effects;
  // The first two chips take their colour from their sign: a stability of -0.05 becomes a red
  // chip, 0.05 a green one. The other three have a fixed colour.
  const chips = [
    { label: '行政效率', value: adminEfficiency, isGood: adminEfficiency > 0 },
    { label: '稳定度', value: stabilityMod, isGood: stabilityMod > 0 },
    // Strata that organise faster are a danger to the government.
    { label: '组织度增长', value: organizationGrowthMod, isGood: false },
    { label: '贸易收入', value: tradeBonusMod, isGood: true },
    { label: '社会流动', value: socialMobilityMod, isGood: true },
  ].filter(({ value }) => value !== 0);
  if (chips.length === 0) return null;
  return (
    <div className="mt-2 flex flex-wrap gap-1.5">
      {chips.map(({ label, value, isGood }) => (
        <Badge key={label} variant={isGood ? 'success' : 'danger'}>
          {`${label} ${formatRate(value, { sign: true })}`}
        </Badge>
      ))}
    </div>
  );
}
