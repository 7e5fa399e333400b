import { EPOCHS } from '../../content/epochs';
import type { BuildingCategory, BuildingDefinition, PerBuilding, PerResource, PerStratum } from '../../content/records';
import type { GameState } from '../../state/game-state';

/** Where the day's bonuses came from, as fractions; the day writes them only when it works out everything. */
interface BonusSources {
  productionBonus: number;
  industryBonus: number;
  /** Parts of the two above. */
  ideologyProductionBonus: number;
  ideologyIndustryBonus: number;
  techCategoryBonus: Partial<Record<BuildingCategory | 'all', number>>;
  /** A part of the one above. */
  ideologyCategoryBonus: Partial<Record<BuildingCategory, number>>;
  techBuildingBonus: PerBuilding;
  eventBuildingProduction: Partial<Record<string, number>>;
  productionInputCost: PerBuilding;
  frontlineProductionPenalty: number;
  decreeResourceDemand: PerResource;
  eventResourceDemand: PerResource;
  decreeResourceSupply: PerResource;
  decreeStratumDemand: PerStratum;
  eventStratumDemand: PerStratum;
  /** How much more or less than it needs a stratum buys with its means. */
  stratumWealthMultiplier: PerStratum;
}

export function getBonusSources({ market }: Pick<GameState, 'market'>): Partial<BonusSources> {
  return (market.modifiers?.sources ?? {}) as Partial<BonusSources>;
}

export interface ProductionBonusBreakdown {
  totalMultiplier: number;
  bonusSum: number;
  modList: { label: string; pct: number }[];
}

/** What raises or lowers the output of a kind of building, line by line. */
export function getProductionBonusBreakdown(
  { id, cat }: BuildingDefinition,
  game: Pick<GameState, 'market' | 'epoch' | 'activeBuffs' | 'activeDebuffs'>,
): ProductionBonusBreakdown {
  const { gatherBonus = 0, industryBonus: eraIndustryBonus = 0 } = EPOCHS[game.epoch]?.bonuses ?? {};
  const buffs = [...game.activeBuffs, ...game.activeDebuffs];
  const sumBuffs = (effect: 'production' | 'industryBonus'): number =>
    buffs.reduce((sum, buff) => sum + (buff[effect] ?? 0), 0);
  const eraCategoryBonus = cat === 'gather' ? gatherBonus : 0;

  // The day's sums hold what eras and buffs give. Before the first full day these two are all that is known.
  const {
    productionBonus = sumBuffs('production'),
    industryBonus = sumBuffs('industryBonus') + eraIndustryBonus,
    ideologyProductionBonus = 0,
    ideologyIndustryBonus = 0,
    techCategoryBonus = { [cat]: eraCategoryBonus },
    ideologyCategoryBonus = {},
    techBuildingBonus = {},
    eventBuildingProduction: events = {},
  } = getBonusSources(game);
  const categoryBonus = (techCategoryBonus[cat] ?? 0) + (techCategoryBonus.all ?? 0);
  const ideologyBonus = ideologyCategoryBonus[cat] ?? 0;

  const lines: [label: string, pct: number | undefined][] = [];
  if (cat === 'industry') {
    lines.push(['时代加成', eraIndustryBonus]);
    lines.push(['工业修正', industryBonus - ideologyIndustryBonus - eraIndustryBonus]);
    lines.push(['理念加成', ideologyBonus + ideologyIndustryBonus]);
  } else if (cat === 'military') {
    lines.push(['理念加成', ideologyBonus]);
  } else {
    lines.push(['时代加成', eraCategoryBonus]);
    lines.push(['生产修正', productionBonus - ideologyProductionBonus]);
    lines.push(['理念加成', ideologyBonus + ideologyProductionBonus]);
  }
  lines.push(['类别科技', categoryBonus - ideologyBonus - eraCategoryBonus]);
  lines.push(['事件(建筑)', events[id]], ['事件(类别)', events[cat]], ['事件(全局)', events.all]);
  lines.push(['科技(建筑)', techBuildingBonus[id]]);

  // Differences of fractions leave dust behind.
  const modList = lines.flatMap(([label, pct = 0]) => (Math.abs(pct) > 1e-9 ? [{ label, pct }] : []));
  const bonusSum = modList.reduce((sum, { pct }) => sum + pct, 0);
  return { totalMultiplier: Math.round((1 + bonusSum) * 10_000) / 10_000, bonusSum, modList };
}
