/*
 * Holds the tables that say which effects and drawbacks an official can have, how strong they may
 * be and which of them suit his stats and his stratum. The two template tables come first, and
 * their keys become the types EffectKey and DrawbackKey. The pools by stat and the preferences by
 * stratum refer to templates through those keys, so a renamed or removed template shows up as a
 * type error there. The code has no logic of its own; the ranges and weights are plain data for
 * whoever rolls an official.
 */
import type { BuildingCategory, BuildingId, PerStratum, ResourceId, StratumId } from '../../content/records';
import { STRATUM_IDS } from '../../content/strata';
import type { OfficialEffectType, OfficialStat } from '../records';

/**
 * The kind of id depends on the effect type: 'buildings' takes building ids, 'categories' building
 * categories, 'approval' strata and 'passive' resources. The union does not tie the two together,
 * so a table entry with the wrong kind of target still compiles.
 */
export type EffectTarget = BuildingId | BuildingCategory | ResourceId | StratumId;

/**
 * The part that boons and drawbacks share. A template without targets describes an effect on the
 * whole country, which is a single figure and not one per target.
 */
interface EffectTemplate {
  type: OfficialEffectType;
  /** A rolled effect names one of them. */
  targets?: readonly EffectTarget[];
  /**
   * Ordered by number, not by strength. In [-0.15, -0.05] the low end is the strongest cut, while
   * in [0.06, 0.22] the low end is the weakest bonus.
   */
  valueRange: readonly [low: number, high: number];
}

/**
 * Boons carry a price factor and no weight; with drawbacks it is the other way round.
 */
export interface OfficialEffectTemplate extends EffectTemplate {
  /** What a unit of strength adds to the salary that a candidate asks. */
  costMultiplier: number;
}

interface OfficialDrawbackTemplate extends EffectTemplate {
  /**
   * A relative figure, not a percentage: the weights in DRAWBACKS add up to 160, so 20 stands for
   * a share of one eighth among all of them. Adding a drawback lowers the share of the others.
   */
  weight: number;
}

/**
 * Shared by category_boost and category_penalty, so a category added here can be both helped and
 * harmed.
 */
const CATEGORIES: readonly BuildingCategory[] = ['gather', 'industry', 'civic', 'military'];
/**
 * Shared by production_input_cost and production_input_cost_increase. A building added here
 * becomes a possible target of the saving and of the extra cost alike.
 */
const WORKSHOPS: readonly BuildingId[] = [
  'sawmill',
  'brickworks',
  'reed_works',
  'brewery',
  'furniture_workshop',
  'culinary_kitchen',
  'loom_house',
  'dye_works',
  'tailor_workshop',
  'bronze_foundry',
  'iron_tool_workshop',
  'steel_foundry',
  'wool_workshop',
  'factory',
  'printing_house',
];

/**
 * The sign follows the meaning of the type. For costs, upkeep and demand a gain is negative, while
 * needsReduction is a gain when positive. Most ranges are fractions, but passive_gain,
 * approval_boost, coalition_approval and diplomatic_bonus are in absolute units, so 50 there is
 * not 50 times the whole. The check with satisfies tests the entries and still keeps their exact
 * keys; a plain Record<string, ...> annotation would widen EffectKey to string.
 */
const EFFECTS = {
  building_boost: {
    type: 'buildings',
    targets: [
      'farm',
      'large_estate',
      'lumber_camp',
      'quarry',
      'mine',
      'copper_mine',
      'coal_mine',
      'sawmill',
      'brickworks',
      'factory',
      'steel_foundry',
      'loom_house',
      'furniture_workshop',
      'tailor_workshop',
      'brewery',
      'market',
      'trade_port',
      'trading_post',
      'dockyard',
      'library',
      'church',
      'barracks',
      'training_ground',
      'fortress',
    ],
    valueRange: [0.08, 0.35],
    costMultiplier: 1,
  },
  category_boost: {
    type: 'categories',
    targets: CATEGORIES,
    valueRange: [0.06, 0.3],
    costMultiplier: 1.2,
  },
  wartime_production: {
    type: 'wartimeProduction',
    valueRange: [0.12, 0.4],
    costMultiplier: 1.3,
  },
  trade_bonus: {
    type: 'tradeBonus',
    valueRange: [0.12, 0.4],
    costMultiplier: 1.4,
  },
  tax_efficiency: {
    type: 'taxEfficiency',
    valueRange: [0.06, 0.25],
    costMultiplier: 1.5,
  },
  building_cost_reduction: {
    type: 'buildingCostMod',
    valueRange: [-0.15, -0.05],
    costMultiplier: 1.2,
  },
  production_input_cost: {
    type: 'productionInputCost',
    targets: WORKSHOPS,
    valueRange: [-0.3, -0.08],
    costMultiplier: 1.1,
  },
  income_percent: {
    type: 'taxIncome',
    valueRange: [0.06, 0.22],
    costMultiplier: 1.5,
  },
  passive_gain: {
    type: 'passive',
    targets: ['food', 'silver', 'culture', 'science'],
    valueRange: [50, 2500],
    costMultiplier: 1.5,
  },
  passive_percent: {
    type: 'passivePercent',
    targets: ['silver', 'food'],
    valueRange: [0.06, 0.28],
    costMultiplier: 1.3,
  },
  stratum_demand: {
    type: 'stratumDemandMod',
    targets: STRATUM_IDS,
    valueRange: [-0.35, -0.1],
    costMultiplier: 0.8,
  },
  resource_demand: {
    type: 'resourceDemandMod',
    targets: [
      'food',
      'wood',
      'stone',
      'cloth',
      'tools',
      'iron',
      'copper',
      'plank',
      'brick',
      'ale',
      'spice',
      'coffee',
      'papyrus',
      'delicacies',
      'fine_clothes',
      'furniture',
      'culture',
    ],
    valueRange: [-0.28, -0.06],
    costMultiplier: 0.7,
  },
  resource_supply: {
    type: 'resourceSupplyMod',
    targets: [
      'food',
      'wood',
      'stone',
      'cloth',
      'tools',
      'iron',
      'copper',
      'plank',
      'brick',
      'ale',
      'spice',
      'coffee',
      'papyrus',
      'delicacies',
      'fine_clothes',
      'furniture',
      'steel',
    ],
    valueRange: [0.12, 0.4],
    costMultiplier: 1,
  },
  needs_reduction: {
    type: 'needsReduction',
    valueRange: [0.08, 0.28],
    costMultiplier: 1.2,
  },
  max_pop: {
    type: 'maxPop',
    valueRange: [0.06, 0.25],
    costMultiplier: 1,
  },
  population_growth: {
    type: 'populationGrowth',
    valueRange: [0.12, 0.4],
    costMultiplier: 1.1,
  },
  research_speed: {
    type: 'researchSpeed',
    valueRange: [0.12, 0.4],
    costMultiplier: 1.4,
  },
  approval_boost: {
    type: 'approval',
    targets: STRATUM_IDS,
    valueRange: [8, 25],
    costMultiplier: 0.8,
  },
  coalition_approval: {
    type: 'coalitionApproval',
    valueRange: [6, 18],
    costMultiplier: 1,
  },
  legitimacy_bonus: {
    type: 'legitimacyBonus',
    valueRange: [0.06, 0.22],
    costMultiplier: 1.2,
  },
  organization_decay: {
    type: 'organizationDecay',
    valueRange: [-0.35, -0.1],
    costMultiplier: 1.1,
  },
  stability_bonus: {
    type: 'stability',
    valueRange: [0.04, 0.15],
    costMultiplier: 1.2,
  },
  military_bonus: {
    type: 'militaryBonus',
    valueRange: [0.1, 0.35],
    costMultiplier: 1,
  },
  military_upkeep: {
    type: 'militaryUpkeep',
    valueRange: [-0.35, -0.1],
    costMultiplier: 1.1,
  },
  diplomatic_bonus: {
    type: 'diplomaticBonus',
    valueRange: [1, 4],
    costMultiplier: 1,
  },
  diplomatic_cooldown: {
    type: 'diplomaticCooldown',
    valueRange: [-0.35, -0.12],
    costMultiplier: 0.9,
  },
} satisfies Record<string, OfficialEffectTemplate>;

/**
 * Many types appear in EFFECTS too, with the opposite sign and a smaller reach: buildingCostMod
 * runs from -0.15 to -0.05 as a boon and from 0.04 to 0.1 here. The types corruption,
 * factionConflict, resourceWaste and diplomaticIncident occur as drawbacks alone, and their
 * positive figures do the harm.
 */
const DRAWBACKS = {
  category_penalty: {
    type: 'categories',
    targets: CATEGORIES,
    valueRange: [-0.06, -0.02],
    weight: 20,
  },
  passive_cost: {
    type: 'passivePercent',
    targets: ['silver', 'food'],
    valueRange: [-0.04, -0.01],
    weight: 20,
  },
  needs_increase: {
    type: 'needsReduction',
    valueRange: [-0.06, -0.02],
    weight: 15,
  },
  approval_penalty: {
    type: 'approval',
    targets: ['peasant', 'worker', 'merchant', 'artisan', 'landowner', 'serf', 'miner'],
    valueRange: [-8, -2],
    weight: 20,
  },
  corruption: {
    type: 'corruption',
    valueRange: [0.02, 0.08],
    weight: 15,
  },
  faction_conflict: {
    type: 'factionConflict',
    valueRange: [0.01, 0.04],
    weight: 10,
  },
  resource_waste: {
    type: 'resourceWaste',
    targets: ['food', 'wood', 'stone', 'iron'],
    valueRange: [0.02, 0.06],
    weight: 12,
  },
  diplomatic_incident: {
    type: 'diplomaticIncident',
    valueRange: [0.1, 0.4],
    weight: 8,
  },
  building_cost_increase: {
    type: 'buildingCostMod',
    valueRange: [0.04, 0.1],
    weight: 12,
  },
  military_upkeep_increase: {
    type: 'militaryUpkeep',
    valueRange: [0.04, 0.1],
    weight: 10,
  },
  research_slowdown: {
    type: 'researchSpeed',
    valueRange: [-0.08, -0.02],
    weight: 8,
  },
  production_input_cost_increase: {
    type: 'productionInputCost',
    targets: WORKSHOPS,
    valueRange: [0.05, 0.15],
    weight: 10,
  },
} satisfies Record<string, OfficialDrawbackTemplate>;

/**
 * Derived from the table, so a new template extends the type by itself.
 */
export type EffectKey = keyof typeof EFFECTS;
export type DrawbackKey = keyof typeof DRAWBACKS;
/**
 * The same object under a wider type. Here `targets` can be read from any entry and may be
 * undefined; on the narrow type of EFFECTS the entries without targets lack the property
 * altogether.
 */
export const OFFICIAL_EFFECT_TEMPLATES: Readonly<Record<EffectKey, OfficialEffectTemplate>> = EFFECTS;
/**
 * Widened in the same way. The keys stay exact, so a lookup by DrawbackKey needs no check for a
 * missing entry.
 */
export const OFFICIAL_DRAWBACK_TEMPLATES: Readonly<Record<DrawbackKey, OfficialDrawbackTemplate>> = DRAWBACKS;

/** What a strong stat is good for. */
export const STAT_EFFECT_POOLS: Readonly<
  Record<OfficialStat, { primary: readonly EffectKey[]; secondary: readonly EffectKey[] }>
> = {
  administrative: {
    primary: ['tax_efficiency', 'income_percent', 'building_cost_reduction', 'production_input_cost', 'trade_bonus'],
    secondary: ['category_boost', 'passive_percent', 'needs_reduction'],
  },
  military: {
    primary: ['military_bonus', 'military_upkeep', 'wartime_production', 'stability_bonus'],
    secondary: ['organization_decay', 'building_boost'],
  },
  diplomacy: {
    primary: ['diplomatic_bonus', 'diplomatic_cooldown', 'trade_bonus'],
    secondary: ['approval_boost', 'coalition_approval', 'passive_gain'],
  },
  prestige: {
    primary: ['approval_boost', 'coalition_approval', 'legitimacy_bonus', 'stability_bonus'],
    secondary: ['max_pop', 'population_growth', 'research_speed'],
  },
};

/** The faults of officials follow from where they come from. */
export const STRATUM_OFFICIAL_PREFERENCES: PerStratum<{
  /**
   * Keys of DRAWBACKS, not effect types: 'needs_increase' leads to the type needsReduction with a
   * negative figure.
   */
  preferredDrawbacks: readonly DrawbackKey[];
  /**
   * Buildings, categories, resources and strata are mixed in one list. A target can matter just
   * for templates that list it too: 'science' of the scribe fits passive_gain and no other
   * template, while 'plank' of the worker fits both resource_demand and resource_supply.
   */
  preferredTargets: readonly EffectTarget[];
}> = {
  peasant: {
    preferredDrawbacks: ['research_slowdown', 'military_upkeep_increase'],
    preferredTargets: ['farm', 'food', 'peasant', 'gather'],
  },
  worker: {
    preferredDrawbacks: ['production_input_cost_increase', 'diplomatic_incident'],
    preferredTargets: ['sawmill', 'brickworks', 'plank', 'brick', 'worker', 'industry'],
  },
  scribe: {
    preferredDrawbacks: ['corruption', 'approval_penalty'],
    preferredTargets: ['library', 'culture', 'science'],
  },
  merchant: {
    preferredDrawbacks: ['corruption', 'needs_increase'],
    preferredTargets: ['market', 'trade_port', 'trading_post', 'silver', 'merchant'],
  },
  cleric: {
    preferredDrawbacks: ['faction_conflict', 'needs_increase'],
    preferredTargets: ['church', 'cleric', 'culture'],
  },
  landowner: {
    preferredDrawbacks: ['approval_penalty', 'needs_increase'],
    preferredTargets: ['farm', 'large_estate', 'food', 'peasant', 'gather'],
  },
  engineer: {
    preferredDrawbacks: ['resource_waste', 'production_input_cost_increase'],
    preferredTargets: ['factory', 'steel_foundry', 'sawmill', 'brickworks', 'industry'],
  },
  artisan: {
    preferredDrawbacks: ['resource_waste', 'production_input_cost_increase'],
    preferredTargets: ['loom_house', 'furniture_workshop', 'tailor_workshop', 'brewery', 'tools', 'cloth'],
  },
  soldier: {
    preferredDrawbacks: ['diplomatic_incident', 'faction_conflict'],
    preferredTargets: ['barracks', 'training_ground', 'fortress', 'military', 'soldier'],
  },
  navigator: {
    preferredDrawbacks: ['diplomatic_incident', 'corruption'],
    preferredTargets: ['dockyard', 'trade_port', 'navigator'],
  },
  capitalist: {
    preferredDrawbacks: ['corruption', 'approval_penalty', 'faction_conflict'],
    preferredTargets: ['factory', 'market', 'silver', 'capitalist', 'industry'],
  },
};
