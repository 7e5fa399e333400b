import { type Knowledge, quoteEpoch } from '../../actions/research';
import { EPOCHS } from '../../content/epochs';
import type { PerResource } from '../../content/records';
import { RESOURCES } from '../../content/resources';
import { getEpochTechRequirement } from '../../content/tech-unlocks';
import { formatModifierValue } from '../kit/modifier-text';

type BonusKind = 'percent' | 'flat';

const EPOCH_BONUS_LABELS: Readonly<Record<string, { label: string; type: BonusKind }>> = {
  gatherBonus: { label: '采集产出', type: 'percent' },
  industryBonus: { label: '工业产出', type: 'percent' },
  cultureBonus: { label: '文化产出', type: 'percent' },
  scienceBonus: { label: '科研产出', type: 'percent' },
  militaryBonus: { label: '军事力量', type: 'percent' },
  taxIncome: { label: '税收加成', type: 'percent' },
  stability: { label: '稳定度', type: 'flat' },
  maxPop: { label: RESOURCES.maxPop.name, type: 'percent' },
};

interface EpochBonus {
  label: string;
  text: string;
}

/** What an era gives as long as it lasts. */
export function listEpochBonuses(epoch: number): EpochBonus[] {
  return Object.entries(EPOCHS[epoch]?.bonuses ?? {}).flatMap(([key, value]) => {
    if (typeof value !== 'number') return [];
    const { label, type } = EPOCH_BONUS_LABELS[key] ?? { label: key, type: 'percent' };
    return [{ label, text: formatModifierValue(value, type) }];
  });
}

interface EpochRequirement {
  text: string;
  isMet: boolean;
}

/** What the country must be before its next era begins; the price comes on top. */
export function listEpochRequirements(game: Knowledge): EpochRequirement[] {
  const { epoch, techsUnlocked, population, resources } = game;
  const needs = EPOCHS[epoch + 1]?.req ?? {};
  // The price mostly takes more science than is asked for.
  const isScienceSpent = (quoteEpoch(game)?.cost.science ?? 0) >= (needs.science ?? 0);
  const requirements = [
    { name: '人口', stock: population, need: needs.population },
    { name: RESOURCES.culture.name, stock: resources.culture, need: needs.culture },
    { name: RESOURCES.science.name, stock: resources.science, need: isScienceSpent ? 0 : needs.science },
  ].flatMap(({ name, stock = 0, need }) =>
    need
      ? [{ text: `${name}: ${Math.floor(stock).toLocaleString()} / ${need.toLocaleString()}`, isMet: stock >= need }]
      : [],
  );
  const { currentEpochResearched, currentEpochTechTotal, requiredTechCount, isTechRequirementMet } =
    getEpochTechRequirement(epoch, techsUnlocked);
  return [
    ...requirements,
    {
      text: `本时代科技：已研发 ${currentEpochResearched} / ${currentEpochTechTotal}（需至少 ${requiredTechCount} 项）`,
      isMet: isTechRequirementMet,
    },
  ];
}

const LEAN_DAYS = 30;

/** What people live on and the price leaves hardly any of: the new age would begin with a famine. */
export function listEpochShortages({ resources, market }: Knowledge, price: PerResource): EpochShortage[] {
  return (['food', 'cloth'] as const).flatMap((id) => {
    const taken = price[id] ?? 0;
    const stock = resources[id] ?? 0;
    const use = market.demand[id] ?? 0;
    if (!(taken > 0) || !(use > 0) || stock < taken) return [];
    const days = Math.floor((stock - taken) / use);
    return days < LEAN_DAYS ? [{ name: RESOURCES[id].name, days }] : [];
  });
}

interface EpochShortage {
  name: string;
  /** How long the rest lasts if nobody makes more. */
  days: number;
}
