import { BUILDINGS } from '../content/buildings';
import { applyDecreeEffects, applyEffectsToBonuses, applyTechEffects, createBonusRecord } from '../content/effects';
import { EPOCHS } from '../content/epochs';
import type { LevelCounts, PerBuilding, PerResource, PerStratum, StratumId, TechId } from '../content/records';
import { getPolicySlotCount } from '../government/cabinet';
import { getDecreeCatalog } from '../government/decrees';
import type { DecreeListEntry } from '../government/records';
import type { TaxPolicies } from '../simulation/contract';
import type { Army } from '../war/records';
import { createInitialClassWealth, DEFAULT_RESOURCES } from './defaults';
import type { GameStore } from './game-store';
import type { GameSaves } from './saves';
import { SCENARIOS } from './scenario-table';

/** What a scenario sets; everything else begins as in any new game. */
export interface ScenarioOverrides {
  epoch: number;
  techsUnlocked: readonly TechId[];
  population: number;
  maxPop: number;
  legitimacy: number;
  stability: number;
  rulingCoalition: readonly StratumId[];
  /** Laid over the stocks of any new game. */
  resources: PerResource;
  /** Laid over one farm, one lumber camp and one loom house. */
  buildings: PerBuilding;
  popStructure: PerStratum;
  /** Laid over the strata's usual starting wealth. */
  classWealth: PerStratum;
  classApproval: PerStratum;
  /** By nation. */
  nationRelations: Readonly<Record<string, number>>;
  army: Army;
  marketPrices: PerResource;
  /** The first ones stand, as many as there are policy slots. */
  activeDecrees: readonly string[];
  /** How many buildings stand at a higher level. */
  buildingUpgrades?: PerBuilding<LevelCounts>;
  classInfluence?: PerStratum;
  /** In place of the bonus that fills up `maxPop`. */
  maxPopBonus?: number;
  /** Each list of rates replaces the usual one. */
  taxPolicies?: Partial<TaxPolicies>;
}

export interface StartScenario {
  id: string;
  name: string;
  icon: string;
  description: string;
  tags: readonly string[];
  highlights: readonly string[];
  overrides: ScenarioOverrides;
}

const BASE_BUILDINGS: PerBuilding = { farm: 1, lumber_camp: 1, loom_house: 1 };
/** Places that a country has without any housing. */
const BASE_CAPACITY = 5;

export function getScenarios(): readonly StartScenario[] {
  return SCENARIOS;
}

export function getScenarioById(id: string | undefined): StartScenario | undefined {
  return SCENARIOS.find((scenario) => scenario.id === id);
}

/** Lays a scenario over a game that has just begun. */
export function applyStartScenario(store: Omit<GameStore, keyof GameSaves>, id: string | undefined): void {
  const scenario = getScenarioById(id);
  if (!scenario) return;
  const { overrides } = scenario;
  const buildings = { ...BASE_BUILDINGS, ...overrides.buildings };
  const decrees = standingDecrees(overrides, store.getState().officialCapacity);

  store.setResources(
    { ...DEFAULT_RESOURCES, ...overrides.resources },
    // The player's choice, like all that he does himself: the first day has not earned it.
    { reason: 'scenario_override', meta: { source: 'action', scenarioId: id } },
  );
  store.update(({ buildingUpgrades, classInfluence, market, nations, taxPolicies }) => ({
    buildings,
    buildingUpgrades: overrides.buildingUpgrades ?? buildingUpgrades,
    decrees,
    techsUnlocked: [...overrides.techsUnlocked],
    epoch: overrides.epoch,
    classApproval: { ...overrides.classApproval },
    classInfluence: overrides.classInfluence ?? classInfluence,
    classWealth: { ...createInitialClassWealth(), ...overrides.classWealth },
    stability: overrides.stability,
    legitimacy: overrides.legitimacy,
    rulingCoalition: [...overrides.rulingCoalition],
    popStructure: { ...overrides.popStructure },
    population: overrides.population,
    maxPop: Math.max(overrides.maxPop, overrides.population),
    maxPopBonus: overrides.maxPopBonus ?? missingCapacity(overrides, buildings, decrees),
    nations: nations.map((nation) => {
      const relation = overrides.nationRelations[nation.id];
      return relation === undefined ? nation : { ...nation, relation };
    }),
    army: { ...overrides.army },
    taxPolicies: { ...taxPolicies, ...overrides.taxPolicies },
    market: { ...market, prices: { ...market.prices, ...overrides.marketPrices } },
  }));
}

function standingDecrees({ activeDecrees, epoch }: ScenarioOverrides, officialCapacity: number): DecreeListEntry[] {
  const catalog = getDecreeCatalog();
  const known = activeDecrees.flatMap((id) => {
    const decree = catalog[id];
    return decree ? [{ id, active: true, modifiers: decree.effects }] : [];
  });
  return known.slice(0, getPolicySlotCount({ officials: [], officialCapacity, epoch, polityEffects: {} }));
}

/**
 * Every day counts the places anew: what housing offers, plus the lasting bonus, times what technologies, decrees and
 * the era add. The bonus fills up what the scenario promises beyond its housing, or its people would have no children.
 */
function missingCapacity(
  { epoch, techsUnlocked, maxPop }: ScenarioOverrides,
  buildings: PerBuilding,
  decrees: readonly DecreeListEntry[],
): number {
  const bonuses = createBonusRecord();
  applyTechEffects(techsUnlocked, bonuses);
  applyDecreeEffects(decrees, bonuses);
  applyEffectsToBonuses(EPOCHS[epoch]?.bonuses, bonuses);

  const housing = BUILDINGS.reduce((sum, { id, output }) => sum + (output.maxPop ?? 0) * (buildings[id] ?? 0), 0);
  // The day rounds down: half a place more keeps the sum from ending just below.
  const needed = (maxPop + 0.5) / Math.max(0.01, 1 + bonuses.maxPopPercent);
  return Math.max(0, needed - BASE_CAPACITY - bonuses.extraMaxPop - housing);
}
