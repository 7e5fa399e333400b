import type { Knowledge } from '../../actions/research';
import { getBuildingName } from '../../content/buildings';
import { EPOCHS } from '../../content/epochs';
import type { PerResource, ResourceId } from '../../content/records';
import { RESOURCES } from '../../content/resources';
import { getStratumName } from '../../content/strata';
import { getEpochTechRequirement } from '../../content/tech-unlocks';
import type { GameState } from '../../state/game-state';
import { getShippedPerDay } from '../economy/resource-flows';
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

export interface EpochBonus {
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

export interface EpochRequirement {
  text: string;
  isMet: boolean;
}

/** What the country must be before its next era begins; the price comes on top. */
export function listEpochRequirements({ epoch, techsUnlocked, population, resources }: Knowledge): EpochRequirement[] {
  const needs = EPOCHS[epoch + 1]?.req ?? {};
  const requirements = [
    { name: '人口', stock: population, need: needs.population },
    { name: RESOURCES.culture.name, stock: resources.culture, need: needs.culture },
    { name: RESOURCES.science.name, stock: resources.science, need: needs.science },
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

export interface EpochShortage {
  name: string;
  /** How long the rest lasts if nobody makes more. */
  days: number;
}

export interface MissingGood {
  id: ResourceId;
  lacking: number;
  isMade: boolean;
  /** Who uses most of it, by name. */
  users: string[];
}

const NAMED_USERS = 3;

/**
 * The goods that the stocks don't cover, and who uses up what the country makes of them. Until the age is known they
 * have time to grow.
 */
export function listMissingGoods(
  game: Knowledge & Pick<GameState, 'dailyMilitaryExpense' | 'merchantState'>,
  price: PerResource,
): MissingGood[] {
  const { resources, market } = game;
  if (!getEpochTechRequirement(game.epoch, game.techsUnlocked).isTechRequirementMet) return [];
  return (Object.entries(price) as [ResourceId, number][]).flatMap(([id, amount]) => {
    const lacking = amount - (resources[id] ?? 0);
    if (id === 'silver' || !(lacking > 0)) return [];
    const people = Object.entries(market.stratumConsumption ?? {}).map(
      ([stratum, bought]) => [getStratumName(stratum), bought[id] ?? 0] as const,
    );
    const workshops = Object.entries(market.demandBreakdown?.[id]?.buildings ?? {}).map(
      ([building, used]) => [getBuildingName(building), used] as const,
    );
    const army = ['军队', game.dailyMilitaryExpense?.resourceConsumption[id] ?? 0] as const;
    const merchants = ['出口商人', getShippedPerDay(id, 'export', game)] as const;
    const users = [...people, ...workshops, army, merchants]
      .filter(([, used]) => used > 0)
      .sort(([, one], [, other]) => other - one)
      .slice(0, NAMED_USERS)
      .map(([name]) => name);
    const makers = market.supplyBreakdown?.[id]?.buildings ?? {};
    return [{ id, lacking, isMade: Object.values(makers).some((made) => made > 0), users }];
  });
}
