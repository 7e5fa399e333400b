import { createLookup } from '../platform/records';
import type { BuildingCategory, BuildingId, Effects, PerBuilding, PerResource, PerStratum } from './records';
import { getTech } from './techs';

/** Everything that changes a day's figures, added up from all sources. Fractions unless said otherwise. */
export interface BonusRecord {
  buildingBonuses: PerBuilding;
  categoryBonuses: Record<BuildingCategory, number> & { all?: number };
  /** Units a day. */
  passiveGains: PerResource;
  passivePercentGains: PerResource;
  perPopPassiveGains: PerResource;
  decreeResourceDemandMod: PerResource;
  decreeStratumDemandMod: PerStratum;
  decreeResourceSupplyMod: PerResource;
  /** Silver a day, both positive. */
  decreeSilverIncome: number;
  decreeSilverExpense: number;
  /** Places. */
  extraMaxPop: number;
  maxPopPercent: number;
  productionBonus: number;
  industryBonus: number;
  /** Share of the gap between the legitimacy's tax modifier and 1 that is closed. */
  taxBonus: number;
  needsReduction: number;
  /** Points. */
  approvalEffects: PerStratum;
  organizationGrowthMod: number;
  stabilityBonus: number;
  /** Points. */
  stabilityFlat: number;
  scienceBonus: number;
  cultureBonus: number;
  militaryBonus: number;
  /** Income from ideologies as a fraction of the day's taxes. */
  virtualTaxIncome: number;

  taxEfficiencyBonus: number;
  corruption: number;
  populationGrowthBonus: number;
  militaryUpkeepMod: number;
  tradeBonusMod: number;
  buildingCostMod: number;
  wartimeProduction: number;
  resourceWaste: PerResource;
  coalitionApproval: number;
  legitimacyBonus: number;
  factionConflict: number;
  diplomaticCooldown: number;
  diplomaticIncident: number;
  diplomaticBonus: number;
  officialProductionInputCost: PerBuilding;
  stanceProductionInputCost: PerBuilding;
  /** Points. */
  stanceApprovalEffects: PerStratum;
  militaryTrainingSpeed: number;

  // Rule changes of the equipped ideologies; maps are keyed by what they apply to, "_global" for everything.
  ideoOfficialBonusMod: number;
  ideoOfficialCapacityBonus: number;
  ideoTaxModifier: number;
  ideoCooldownMod: number;
  ideoTechCostMod: number;
  ideoPriceVolatilityMod: number;
  ideoDiplomaticInfluence: number;
  ideoBuildingCostMod: Record<string, number>;
  ideoRecruitCostMod: Record<string, number>;
  ideoMaintenanceCostMod: Record<string, number>;
  ideoResourcePriceMod: Record<string, number>;
  ideoWagesMod: Record<string, number>;
  ideoStratumOutputMod: Record<string, number>;
  ideoBuildingInputMod: Record<string, number>;
  ideoUnitAttackMod: Record<string, number>;
  ideoUnitDefenseMod: Record<string, number>;
}

export function createBonusRecord(): BonusRecord {
  return {
    buildingBonuses: createLookup(),
    categoryBonuses: { gather: 0, industry: 0, civic: 0, military: 0 },
    passiveGains: {},
    passivePercentGains: {},
    perPopPassiveGains: {},
    decreeResourceDemandMod: {},
    decreeStratumDemandMod: {},
    decreeResourceSupplyMod: {},
    decreeSilverIncome: 0,
    decreeSilverExpense: 0,
    extraMaxPop: 0,
    maxPopPercent: 0,
    productionBonus: 0,
    industryBonus: 0,
    taxBonus: 0,
    needsReduction: 0,
    approvalEffects: {},
    organizationGrowthMod: 0,
    stabilityBonus: 0,
    stabilityFlat: 0,
    scienceBonus: 0,
    cultureBonus: 0,
    militaryBonus: 0,
    virtualTaxIncome: 0,
    taxEfficiencyBonus: 0,
    corruption: 0,
    populationGrowthBonus: 0,
    militaryUpkeepMod: 0,
    tradeBonusMod: 0,
    buildingCostMod: 0,
    wartimeProduction: 0,
    resourceWaste: {},
    coalitionApproval: 0,
    legitimacyBonus: 0,
    factionConflict: 0,
    diplomaticCooldown: 0,
    diplomaticIncident: 0,
    diplomaticBonus: 0,
    officialProductionInputCost: {},
    stanceProductionInputCost: {},
    stanceApprovalEffects: {},
    militaryTrainingSpeed: 0,
    ideoOfficialBonusMod: 0,
    ideoOfficialCapacityBonus: 0,
    ideoTaxModifier: 0,
    ideoCooldownMod: 0,
    ideoTechCostMod: 0,
    ideoPriceVolatilityMod: 0,
    ideoDiplomaticInfluence: 0,
    ideoBuildingCostMod: {},
    ideoRecruitCostMod: {},
    ideoMaintenanceCostMod: {},
    ideoResourcePriceMod: {},
    ideoWagesMod: {},
    ideoStratumOutputMod: {},
    ideoBuildingInputMod: {},
    ideoUnitAttackMod: {},
    ideoUnitDefenseMod: {},
  };
}

/** Adds a map of figures to another in place. What is no figure is passed over: effects also come from saves. */
export function addFigures(target: Record<string, number | undefined>, source: object | undefined): void {
  for (const key in source) {
    const value = (source as Record<string, unknown>)[key];
    if (key && typeof value === 'number' && Number.isFinite(value)) target[key] = (target[key] ?? 0) + value;
  }
}

const isFigure = (value: unknown): value is number =>
  typeof value === 'number' && Number.isFinite(value) && value !== 0;

const isCategory = (key: string): key is BuildingCategory | 'all' =>
  key === 'gather' || key === 'industry' || key === 'civic' || key === 'military' || key === 'all';

/** The field to which a map or a single figure of an effects object is added. */
const TARGETS = new Map<string, keyof BonusRecord>(
  Object.entries({
    buildings: 'buildingBonuses',
    categories: 'categoryBonuses',
    passive: 'passiveGains',
    passivePercent: 'passivePercentGains',
    perPopPassive: 'perPopPassiveGains',
    approval: 'approvalEffects',
    resourceDemandMod: 'decreeResourceDemandMod',
    stratumDemandMod: 'decreeStratumDemandMod',
    resourceSupplyMod: 'decreeResourceSupplyMod',
    production: 'productionBonus',
    industry: 'industryBonus',
    industryBonus: 'industryBonus',
    needsReduction: 'needsReduction',
    organizationGrowthMod: 'organizationGrowthMod',
    organizationDecay: 'organizationGrowthMod',
    stability: 'stabilityFlat',
    scienceBonus: 'scienceBonus',
    knowledgeBonus: 'scienceBonus',
    cultureBonus: 'cultureBonus',
    militaryBonus: 'militaryBonus',
    militaryPower: 'militaryBonus',
  } as const satisfies Partial<Record<keyof Effects, keyof BonusRecord>>),
);

/** The bonuses for code that a table tells which field to change. */
type BonusFields = Record<string, number | Record<string, number>>;

function addBuildingMods(mods: Effects['buildingProductionMod'], { buildingBonuses, categoryBonuses }: BonusRecord) {
  for (const key in mods) {
    const value = mods[key as BuildingId];
    if (!isFigure(value)) continue;
    if (isCategory(key)) categoryBonuses[key] = (categoryBonuses[key] ?? 0) + value;
    else buildingBonuses[key as BuildingId] = (buildingBonuses[key as BuildingId] ?? 0) + value;
  }
}

/** Adds one source's effects to the day's bonuses, in place. */
export function applyEffectsToBonuses(effects: Effects | null | undefined, bonuses: BonusRecord): void {
  const fields = bonuses as unknown as BonusFields;
  // A source has few of the many effects there are: only those are looked at.
  for (const name in effects) {
    const value = effects[name as keyof Effects];
    if (!value) continue;
    const target = TARGETS.get(name);
    if (target) {
      const field = fields[target];
      if (typeof field === 'object') addFigures(field, value as object);
      else if (isFigure(value)) fields[target] = (field as number) + value;
    } else if (name === 'buildingProductionMod') addBuildingMods(effects.buildingProductionMod, bonuses);
    else if (!isFigure(value)) continue;
    else if (name === 'maxPop') bonuses[Math.abs(value) < 1 ? 'maxPopPercent' : 'extraMaxPop'] += value;
    // Tax income counts twice: as easier collection and as richer taxpayers.
    else if (name === 'taxIncome') bonuses.taxBonus += 2 * value;
    else if (name === 'gatherBonus') bonuses.categoryBonuses.gather += value;
  }
}

/** One addition to a day's bonuses: to a single figure, or to a key of a map. */
type BonusStep = readonly [field: keyof BonusRecord, key: string | undefined, amount: number];

/** What a technology adds never changes, and a day adds hundreds of them up. */
const techSteps = new Map<string, readonly BonusStep[]>();

function listTechSteps(id: string): readonly BonusStep[] {
  const bonuses = createBonusRecord();
  applyEffectsToBonuses(getTech(id)?.effects, bonuses);
  return (Object.entries(bonuses) as [keyof BonusRecord, number | Record<string, number>][])
    .flatMap(([field, value]): BonusStep[] =>
      typeof value === 'number'
        ? [[field, undefined, value]]
        : Object.entries(value).map(([key, amount]) => [field, key, amount]),
    )
    .filter(([, , amount]) => amount !== 0);
}

export function applyTechEffects(techIds: readonly string[], bonuses: BonusRecord): void {
  const fields = bonuses as unknown as BonusFields;
  for (const id of techIds) {
    let steps = techSteps.get(id);
    if (!steps) {
      steps = listTechSteps(id);
      techSteps.set(id, steps);
    }
    for (const [field, key, amount] of steps) {
      if (key === undefined) (fields[field] as number) += amount;
      else
        (fields[field] as Record<string, number>)[key] = ((fields[field] as Record<string, number>)[key] ?? 0) + amount;
    }
  }
}

/** A decree as this fold reads it. */
interface DecreeEffects {
  active?: boolean;
  modifiers?: Effects;
}

export function applyDecreeEffects(decrees: readonly DecreeEffects[], bonuses: BonusRecord): void {
  for (const { active, modifiers } of decrees) {
    if (!active || !modifiers) continue;
    const silver = modifiers.passive?.silver ?? 0;
    if (silver > 0) bonuses.decreeSilverIncome += silver;
    else if (silver < 0) bonuses.decreeSilverExpense -= silver;
    applyEffectsToBonuses(modifiers, bonuses);
  }
}

export function applyPolityEffects(effects: Effects | null | undefined, bonuses: BonusRecord): void {
  applyEffectsToBonuses(effects, bonuses);
}

/** Approval points that the active decrees give each stratum. */
export function sumDecreeApprovalModifiers(decrees: readonly DecreeEffects[]): PerStratum {
  const sum: PerStratum = {};
  for (const { active, modifiers } of decrees) if (active) addFigures(sum, modifiers?.approval);
  return sum;
}

/** The same effects, every figure stronger or weaker by a fraction. */
export function scaleEffectValues<T extends object>(effects: T, bonus = 0): T {
  if (!bonus) return effects;
  const factor = Math.max(0, 1 + bonus);
  const scale = (value: unknown, isInner: boolean): unknown => {
    if (typeof value === 'number') return value * factor;
    if (isInner || typeof value !== 'object' || value === null || Array.isArray(value)) return value;
    return Object.fromEntries(Object.entries(value).map(([key, inner]) => [key, scale(inner, true)]));
  };
  return Object.fromEntries(Object.entries(effects).map(([key, value]) => [key, scale(value, false)])) as T;
}
