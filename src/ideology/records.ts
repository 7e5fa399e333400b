import type { BuildingCategory, BuildingId, Effects, ResourceId, StratumId } from '../content/records';
import type { UnitCategory } from '../war/records';
import type { IdeologyEventName } from './event-names';

export type IdeologyCategoryId =
  'philosophy' | 'theology' | 'politics' | 'economy' | 'military' | 'aesthetics' | 'science' | 'social';

export interface IdeologyCategory {
  name: string;
  icon: string;
  color: string;
  bgClass: string;
}

export type IdeologyRarity = 'common' | 'uncommon' | 'rare' | 'legendary';

/** What makes an ideology likelier to emerge; each record holds one test. */
export interface WeightModifier {
  condition: {
    stratum?: StratumId;
    minPop?: number;
    minTechs?: number;
    minEpoch?: number;
    stabilityBelow?: number;
    recentWar?: boolean;
    noPeacefulYears?: number;
  };
  multiplier: number;
}

/** Bonuses of ideologies: the common effects, and the flat places that technologies give. */
export interface IdeologyBonus extends Effects {
  flatPop?: number;
}

/** A bound for every entry of a bonus, or one for each key with "_global" for the rest. */
export type BonusCap = number | Record<string, number>;

interface ThresholdBonus {
  threshold: number;
  bonus: IdeologyBonus;
}

export type FlipCondition =
  'isAtWar' | 'stability_below' | 'stability_above' | 'epoch_above' | 'population_above' | 'treasury_below';

/** A conditional or counted bonus. */
export type TriggerEffect =
  | { type: 'stratum_bonus'; stratum: StratumId; bonus: IdeologyBonus }
  | {
      type: 'pop_ratio_bonus';
      stratum: StratumId;
      /** Bonus a head. */
      ratio: number;
      target: 'militaryPower' | 'militaryBonus' | 'production' | 'scienceBonus' | 'cultureBonus';
    }
  | { type: 'chain_count_bonus'; countType?: 'complete'; perCount: IdeologyBonus; cap?: BonusCap }
  | { type: 'tech_count_bonus'; perTech: IdeologyBonus; cap?: BonusCap }
  | {
      type: 'resource_threshold';
      resource: ResourceId;
      threshold?: number;
      bonus?: IdeologyBonus;
      /** These two count only without a plain threshold. */
      above?: ThresholdBonus;
      below?: ThresholdBonus;
    }
  | { type: 'building_count_bonus'; category: BuildingCategory; per: number; bonus: IdeologyBonus; cap?: BonusCap }
  | { type: 'epoch_scaling'; perEpoch: IdeologyBonus; cap?: BonusCap }
  | {
      type: 'inverse_scaling';
      source: string;
      threshold: number;
      /** For each unit above, or below, the threshold. */
      aboveBonus?: IdeologyBonus;
      belowBonus?: IdeologyBonus;
      cap?: BonusCap;
    }
  | { type: 'mutual_exclusion'; conflictsWith: string[]; penalty?: IdeologyBonus; bonusIfPure?: IdeologyBonus }
  | {
      type: 'diminishing_returns';
      category?: IdeologyCategoryId;
      threshold?: number;
      perExtra: IdeologyBonus;
      cap?: BonusCap;
    }
  | {
      type: 'conditional_flip';
      condition: FlipCondition;
      threshold?: number;
      flippedBonus?: IdeologyBonus;
      normalBonus?: IdeologyBonus;
    }
  | {
      type: 'resource_drain';
      resource: ResourceId;
      drainPerTick: number;
      bonus?: IdeologyBonus;
      penaltyIfDrained?: IdeologyBonus;
    }
  | { type: 'approval_threshold_bonus'; stratum: StratumId; threshold: number; invert?: boolean; bonus: IdeologyBonus }
  | { type: 'building_specific_bonus'; buildingId: BuildingId; per?: number; bonus: IdeologyBonus; cap?: BonusCap }
  | { type: 'unit_count_bonus'; category: UnitCategory | 'all'; per?: number; bonus: IdeologyBonus; cap?: BonusCap }
  | { type: 'coalition_diversity_bonus'; perStratum: IdeologyBonus; cap?: BonusCap }
  | { type: 'official_faction_bonus'; faction: string; per?: number; bonus: IdeologyBonus; cap?: BonusCap };

export type TriggerEffectType = TriggerEffect['type'];

type ConverterSourceType =
  | 'resource'
  | 'buildingCount'
  | 'buildingCategoryCount'
  | 'specificBuilding'
  | 'officialCount'
  | 'population'
  | 'wealthyPop'
  | 'poorPop'
  | 'stability'
  | 'legitimacy'
  | 'avgApproval'
  | 'unemployment'
  | 'warCount'
  | 'friendlyCount'
  | 'vassalCount'
  | 'tradeVolume'
  | 'militarySize'
  | 'unitCategory'
  | 'techCount'
  | 'chainCount';

/** Turns a quantity of the country into a bonus. */
export type IdeologyConverter = {
  /** Bonus a unit of the source. */
  ratio: number;
  target: ConverterTarget;
  cap?: number;
  targetType?: string;
} & (
  | { sourceType: 'resource'; source: ResourceId }
  | { sourceType: 'buildingCount' | 'buildingCategoryCount'; source: BuildingCategory | 'all' }
  | { sourceType: 'specificBuilding'; source: BuildingId }
  | { sourceType: 'population'; source: StratumId | 'population' }
  | { sourceType: 'unitCategory'; source: UnitCategory | 'all' }
  | {
      sourceType: Exclude<
        ConverterSourceType,
        'resource' | 'buildingCount' | 'buildingCategoryCount' | 'specificBuilding' | 'population' | 'unitCategory'
      >;
      /** A name for the player; the quantity is the type's. */
      source: string;
    }
);

export type ConverterTarget =
  | 'militaryBonus'
  | 'scienceBonus'
  | 'cultureBonus'
  | 'production'
  | 'stability'
  | 'maxPop'
  | 'taxIncome'
  | 'organizationGrowthMod'
  | 'organizationDecay';

export type RuleModType =
  | 'building_cost_mod'
  | 'official_bonus'
  | 'official_capacity'
  | 'tax_modifier'
  | 'cooldown_mod'
  | 'price_volatility_mod'
  | 'tech_cost_mod'
  | 'stratum_output_mod'
  | 'building_input_mod'
  | 'unit_attack_mod'
  | 'unit_defense_mod'
  | 'recruit_cost_mod'
  | 'maintenance_cost_mod'
  | 'corruption_mod'
  | 'wages_mod'
  | 'trade_route_mod'
  | 'resource_price_mod'
  | 'diplomatic_influence';

export interface RuleMod {
  type: RuleModType;
  /** What it applies to; "_global": everything. */
  scope?: string;
  /** A fraction; officials for "official_capacity", points for "diplomatic_influence". */
  value: number;
}

/** Rule changes by type and scope. */
export type RuleModMap = Partial<Record<RuleModType, Record<string, number>>>;

export type IdeologyEffectAction =
  | { action: 'addResource'; resource: ResourceId; amount: number }
  | { action: 'addStability'; amount: number }
  | { action: 'addBuff'; buffId: string; name: string; duration?: number; effects: Effects }
  | { action: 'addIdeologyScore'; amount: number; category?: string }
  | {
      action: 'modifyBonus';
      bonusKey: string;
      amount: number;
      duration?: number;
      durationDays?: number;
      name?: string;
    };

export interface IdeologyOnEvent {
  event: IdeologyEventName;
  effect: IdeologyEffectAction;
  /** Least days between two triggers. */
  cooldownDays?: number;
  maxTriggers?: number;
  /** Payload fields with the value, or the values, that they must have. */
  condition?: Record<string, unknown>;
}

export interface IdeologyEffectResult {
  ideologyId: string;
  /** The event, or "direct_award". */
  eventId: string;
  result: IdeologyEffectAction;
  tick: number;
}

export interface IdeologyLevel extends Effects {
  triggerEffects?: TriggerEffect[];
  converters?: IdeologyConverter[];
  ruleMods?: RuleMod[];
  onEvents?: IdeologyOnEvent[];
}

export interface IdeologyDefinition {
  id: string;
  name: string;
  category: IdeologyCategoryId;
  icon: string;
  color: string;
  unlockEpoch: number;
  desc: string;
  lore: string;
  rarity: IdeologyRarity;
  weightModifiers: readonly WeightModifier[];
  effects: {
    /** Level 1 first. */
    levels: IdeologyLevel[];
    /** Moved into level 1 when the catalogue is loaded. */
    triggerEffects?: TriggerEffect[];
  };
}

/** A row of the catalogue: the file it stands in says the category. */
export interface IdeologyRow extends Omit<IdeologyDefinition, 'category' | 'weightModifiers'> {
  weightModifiers?: readonly WeightModifier[];
}

export interface IdeologyCollectionEntry {
  id: string;
  level: number;
}

export interface EquippedIdeology extends IdeologyDefinition {
  level: number;
}

/** Unrest that a pair of ideologies can rule out. */
export type IdeologyCrisis = 'on_stability_crisis' | 'legitimacy_crisis' | 'class_rebellion';

export type MechanicEffect =
  | { type: 'auto_build'; buildingId: BuildingId; intervalDays?: number }
  | { type: 'resource_echo'; sourceResource: ResourceId; echoResource: ResourceId; ratio?: number }
  | { type: 'crisis_immunity'; immuneTo: IdeologyCrisis }
  | { type: 'epoch_rush'; costReduction?: number }
  | { type: RuleModType; scope?: string; value?: number };

export interface IdeologySynergy {
  id: string;
  name: string;
  required: readonly string[];
  desc: string;
  effects: Effects;
  mechanicEffect?: MechanicEffect;
}

export type IdeologyAntiSynergy = Omit<IdeologySynergy, 'mechanicEffect'>;

/** What the special rules of the active synergies add up to. */
export interface MechanicEffects {
  autoBuilds: { buildingId: BuildingId; intervalDays: number }[];
  resourceEchoes: { sourceResource: ResourceId; echoResource: ResourceId; ratio: number }[];
  crisisImmunities: { immuneTo: IdeologyCrisis }[];
  /** Share taken off the price of the next era. */
  epochRush: number;
  ruleMods: { type: RuleModType; scope: string; value: number }[];
}

export type IdeologyMetric = 'tax' | 'trade' | 'science' | 'culture';

/** The country's recent income. */
export interface IdeologyMetrics {
  /** Daily figures, oldest first. */
  history: Record<IdeologyMetric, number[]>;
  /** Mean of the newest 15. */
  recent30dAvg: Record<IdeologyMetric, number>;
}

export interface EmergenceCandidate extends IdeologyDefinition {
  isUpgrade: boolean;
  /** 0: not owned. */
  currentLevel: number;
  nextLevel: number;
}

/** An offer that waits for the player's choice. */
export interface IdeologyEmergence {
  candidates: EmergenceCandidate[];
}
