import { formatNumberShortCN } from '../../content/format-number';
import type { StratumId } from '../../content/records';
import { STRATA, STRATUM_IDS } from '../../content/strata';
import { getDaysToUprising } from '../../government/strata/organization';
import type { NeedsShortage } from '../../simulation/contract';
import { getLivingLevelByIncomeRatio } from '../../simulation/rules/consumption';
import type { GameState } from '../../state/game-state';
import { readApproval, readBooks } from './stratum-figures';

/** A stratum as the list of strata shows it: figures as they are read, so that one that looks the same is the same. */
export interface StratumView {
  id: StratumId;
  people: string;
  /** 0 to 100; for officials it is their loyalty. */
  approval: number;
  /** 0 to 100. */
  organization: number;
  daysToUprising: number | null;
  /** Share of all influence. */
  influence: string;
  wealthPerHead: string;
  wealth: string;
  /** Silver a head and day, to a tenth. */
  income: number;
  expense: number;
  net: number;
  living: { icon: string; color: string; ratio: string };
  shortages: readonly Pick<NeedsShortage, 'resource' | 'reason'>[];
}

type StrataFigures = Pick<
  GameState,
  | 'popStructure'
  | 'classApproval'
  | 'classInfluence'
  | 'classWealth'
  | 'classFinancialData'
  | 'classShortages'
  | 'classLivingStandard'
  | 'rebellionStates'
  | 'officials'
  | 'activeEventEffects'
>;

// Without the sign of a zero.
const toTenth = (value: number): number => Math.round(value * 10) / 10 || 0;
const short = (value: number): string => formatNumberShortCN(value, { decimals: 1 });

/** Everyone who lives in the country, in the order of the strata. */
export function listStrata(game: StrataFigures): StratumView[] {
  const { popStructure, classInfluence } = game;
  const allInfluence = STRATUM_IDS.reduce((sum, id) => sum + (classInfluence[id] ?? 0), 0);
  return STRATUM_IDS.filter((id) => (popStructure[id] ?? 0) > 0).map((id) => {
    const count = popStructure[id] ?? 0;
    const heads = Math.max(1, count);
    const { totalIncome, totalExpense } = readBooks(id, game);
    const wealth = game.classWealth[id] ?? 0;
    const influence = classInfluence[id] ?? 0;
    const { organization = 0, growthRate = 0 } = game.rebellionStates[id] ?? {};
    const wealthRatio = wealth / count / STRATA[id].startingWealth;
    const living = game.classLivingStandard[id] ?? { ...getLivingLevelByIncomeRatio(wealthRatio), wealthRatio };
    return {
      id,
      people: formatNumberShortCN(Math.round(count), { decimals: 0 }),
      approval: Math.round(readApproval(id, game)),
      organization: toTenth(organization),
      daysToUprising: getDaysToUprising(organization, growthRate),
      influence: `${(allInfluence > 0 ? (influence / allInfluence) * 100 : 0).toFixed(1)}%`,
      wealthPerHead: short(wealth / heads),
      wealth: short(wealth),
      income: toTenth(totalIncome),
      expense: toTenth(totalExpense),
      net: toTenth(totalIncome - totalExpense),
      living: { icon: living.icon, color: living.color, ratio: living.wealthRatio.toFixed(2) },
      shortages: (game.classShortages[id] ?? []).map(({ resource, reason }) => ({ resource, reason })),
    };
  });
}

/** Each day makes new views; a row is drawn again only when something on it has changed. */
export const isSameStratum = (one: StratumView, other: StratumView): boolean =>
  JSON.stringify(one) === JSON.stringify(other);

interface ShortageSummary {
  heading: string;
  icon: string;
}

/** What keeps people from what they need, in a word. */
export function summarizeShortages(shortages: StratumView['shortages']): ShortageSummary {
  const has = (reason: NeedsShortage['reason']) => shortages.some((entry) => entry.reason === reason);
  const isOutOfStock = has('outOfStock') || has('both');
  const isTooDear = has('unaffordable') || has('both');
  if (isOutOfStock && isTooDear) return { heading: '缺货&买不起', icon: 'XCircle' };
  if (isTooDear) return { heading: '买不起', icon: 'DollarSign' };
  return isOutOfStock ? { heading: '缺货', icon: 'Package' } : { heading: '短缺', icon: 'AlertTriangle' };
}
