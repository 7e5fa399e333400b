import type { BuildingCategory, BuildingId, PerBuilding, PerResource, PerStratum, StratumId } from '../content/records';
import type { RebellionEventFields } from '../government/records';
import type { Nation } from '../world/records';

/**
 * A nation's id, or a word that names one nation when the effects are applied; "all" stands for every nation.
 * Vassals are out of reach, but for the one word that means them: "poorestVassal".
 */
export type NationSelector = string;

/** Days and points as everywhere: a stratum's approval and stability run from 0 to 100. */
export interface EventEffects {
  resources?: PerResource;
  resourcePercent?: PerResource;
  population?: number;
  populationPercent?: number;
  maxPop?: number;
  approval?: PerStratum;
  classApproval?: PerStratum;
  stability?: number;
  resourceDemandMod?: PerResource;
  stratumDemandMod?: PerStratum;
  buildingProductionMod?: Partial<Record<BuildingId | BuildingCategory | 'all', number>>;
  nationRelation?: NationEffects;
  nationAggression?: NationEffects;
  nationWealth?: NationEffects;
  nationMarketVolatility?: NationEffects;
  triggerWar?: NationSelector;
  triggerPeace?: NationSelector;
  modifyCoalition?: { addToCoalition?: StratumId; removeFromCoalition?: StratumId };
  classWealth?: PerStratum;
  /** A stratum that forgives what its taxes have done to it. */
  forgiveTaxes?: StratumId;
  /** Marks of a drawn event that was bound to one nation. */
  _triggerWarFromRandom?: boolean;
  _triggerPeaceFromRandom?: boolean;
}

/** Nation selectors with their change; `exclude` lists nations that all nation effects leave alone. */
export interface NationEffects {
  exclude?: string[];
  _originalRandom?: string;
  [selector: NationSelector]: number | string | string[] | undefined;
}

export interface RandomEffect {
  /** 0 to 1. */
  chance: number;
  description?: string;
  effects: EventEffects;
}

export interface EventOption {
  id: string;
  text: string;
  description?: string;
  effects: EventEffects;
  randomEffects?: RandomEffect[];
  /** Runs after the effects have been applied; only events made while the game runs have one. */
  callback?: () => void;
  /** The treasury hasn't got the silver that it takes. */
  disabled?: boolean;
  style?: 'success' | 'danger';
}

/** Bounds that a stratum must meet; each is inclusive. */
export interface ClassCondition {
  minPop?: number;
  maxPop?: number;
  minApproval?: number;
  maxApproval?: number;
  minInfluenceShare?: number;
  maxInfluenceShare?: number;
  minWealth?: number;
  maxWealth?: number;
  minWealthShare?: number;
  maxWealthShare?: number;
  minWealthDelta?: number;
  maxWealthDelta?: number;
  minIncome?: number;
  maxIncome?: number;
}

export interface EventTriggerConditions {
  minPopulation?: number;
  minEpoch?: number;
  maxEpoch?: number;
  minScience?: number;
  minStability?: number;
  maxStability?: number;
  /** Stocks that may be at most this large. */
  resourcePercent?: PerResource<{ max: number }>;
  buildingConditions?: PerBuilding<{ min: number }>;
  hasVassal?: true;
  classConditions?: PerStratum<ClassCondition>;
}

/** The country as the drawing of an event sees it. */
export interface EventContext {
  population: number;
  epoch: number;
  stability: number;
  resources: PerResource;
  buildings: PerBuilding;
  popStructure: PerStratum;
  classApproval: PerStratum;
  classInfluence: PerStratum;
  classWealth: PerStratum;
  /** Change within the last day. */
  classWealthDelta: PerStratum;
  classIncome: PerStratum;
  totalInfluence?: number;
  totalWealth?: number;
  nations?: readonly Nation[];
}

export interface ResolvedRandomNation {
  id: string;
  name: string;
}

export interface GameEvent extends RebellionEventFields {
  id: string;
  name: string;
  icon: string;
  image?: string | null;
  description: string;
  triggerConditions?: EventTriggerConditions;
  options: EventOption[];
  /** Made for a foreign nation while the game runs. */
  isDiplomaticEvent?: boolean;
  _resolvedRandomNation?: ResolvedRandomNation | null;
  title?: string;
  nation?: Nation;
}

export type DiplomaticEvent = GameEvent & { isDiplomaticEvent: true };

export type EventEffectKind = 'approval' | 'stability' | 'resourceDemand' | 'stratumDemand' | 'buildingProduction';

/** A modifier that an event left behind; it fades by the player's settings unless it has its own. */
export interface ActiveEventEffectEntry {
  stratum?: StratumId;
  target?: string;
  currentValue: number;
  remainingDays?: number;
  decayRate?: number;
}

/** What rebels were promised when they laid down their arms. */
interface ForcedSubsidy {
  id: string;
  type: string;
  name: string;
  description: string;
  stratumKey: StratumId;
  /** Silver a day out of the treasury. */
  dailyAmount: number;
  remainingDays: number;
  /** Day. */
  createdAt: number;
}

export type ActiveEventEffects = Record<EventEffectKind, ActiveEventEffectEntry[]> & { forcedSubsidy: ForcedSubsidy[] };

interface EventDecay {
  /** Days. */
  duration: number;
  /** Share lost a day. */
  decayRate: number;
}

interface LogVisibility {
  showMerchantTradeLogs: boolean;
  showTradeLogs: boolean;
  showOfficialLogs: boolean;
  showMusicPlayer: boolean;
}

export type EventEffectSettings = Record<EventEffectKind, EventDecay> & { logVisibility: LogVisibility };
