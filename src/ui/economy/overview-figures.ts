/*
 * Prepares two lists for the overview: what the next era still asks of the country, and which
 * event effects are at work. The first sets the era's demands and its quoted price against what
 * the country has. The second brings effects of different shapes into one kind of row, with a
 * label, a raw value and a text in points or percent. Both only read what they are given.
 */
import { type Knowledge, quoteEpoch } from '../../actions/research';
import { getBuilding } from '../../content/buildings';
import { EPOCHS } from '../../content/epochs';
import { formatSigned } from '../../content/format-number';
import { getResourceName } from '../../content/resources';
import { getStratumName } from '../../content/strata';
import { getEpochTechRequirement } from '../../content/tech-unlocks';
import type { ActiveEventEffects } from '../../events/records';
import { formatRate } from '../kit/format';
import { BUILD_FILTER_TABS } from './build-list';

interface Requirement {
  label: string;
  current: number;
  required: number;
}

/** How far the country is from its next era; nothing after the last one. */
export function getNextEpochProgress(game: Knowledge): { name: string; requirements: Requirement[] } | null {
  // Eras are indexed by number, so the step past the last one finds nothing and ends in null.
  const next = EPOCHS[game.epoch + 1];
  if (!next) return null;
  const techs = getEpochTechRequirement(game.epoch, game.techsUnlocked);
  const { population = 0 } = next.req;
  // It has to be there, and it is spent: a large country pays more than is asked of it.
  const science = Math.max(next.req.science ?? 0, quoteEpoch(game)?.cost.science ?? 0);
  // Science is rounded down, so that 391.9 doesn't look like the 392 that are asked for. Demands
  // of 0 are left out.
  const requirements = [
    { label: '人口', current: game.population, required: population },
    { label: '科研', current: Math.floor(game.resources.science ?? 0), required: science },
  ].filter(({ required }) => required > 0);
  // Added after the filter, so the technologies are listed even if none are required.
  const known = { label: '科技', current: techs.currentEpochResearched, required: techs.requiredTechCount };
  return { name: next.name, requirements: [...requirements, known] };
}

export interface EventEffectRow {
  label: string;
  value: number;
  text: string;
  /** Days; unknown until the effect has faded for the first time. */
  remaining?: number;
}

/**
 * Turns a fraction into a signed percentage: -0.1 becomes -10%.
 */
const formatShare = (value: number): string => formatRate(value, { sign: true });

/**
 * A target may be a building, a category or everything. Buildings are looked up first, then the
 * filter tabs; an unknown target is shown as it is, and an absent one means all buildings.
 */
function nameProduction(target = 'all'): string {
  if (target === 'all') return '全部建筑';
  return getBuilding(target)?.name ?? BUILD_FILTER_TABS.find(({ id }) => id === target)?.label ?? target;
}

/** What events have left behind, in the order in which the player reads it. */
export function listEventEffects(effects: ActiveEventEffects): EventEffectRow[] {
  const { approval, stability, resourceDemand, buildingProduction, forcedSubsidy } = effects;
  const row = (label: string, value: number, format: typeof formatSigned, remaining?: number): EventEffectRow => ({
    label,
    value,
    text: format(value),
    remaining,
  });
  // Demand and production rows are dropped at exactly 0; the other kinds are listed whatever their
  // value.
  return [
    ...approval.map(({ stratum, currentValue, remainingDays }) =>
      row(`${stratum ? getStratumName(stratum) : '全体'}满意度`, currentValue, formatSigned, remainingDays),
    ),
    ...stability.map((entry) => row('稳定度', entry.currentValue, formatSigned, entry.remainingDays)),
    ...resourceDemand
      .filter((entry) => entry.currentValue !== 0)
      .map(({ target = '', currentValue, remainingDays }) =>
        row(`${getResourceName(target)}需求`, currentValue, formatShare, remainingDays),
      ),
    ...buildingProduction
      .filter((entry) => entry.currentValue !== 0)
      .map((entry) => row(`${nameProduction(entry.target)}产出`, entry.currentValue, formatShare, entry.remainingDays)),
    ...forcedSubsidy.map((subsidy) => row('强制补贴', subsidy.dailyAmount, formatSigned, subsidy.remainingDays)),
  ];
}
