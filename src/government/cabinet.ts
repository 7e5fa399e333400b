/*
 * Turns the political stances of the officials into what the cabinet does for the country.
 * Officials are counted by spectrum, and the counts give a synergy figure with its level and, in a
 * well-filled cabinet of a late enough era, a dominant faction. calculateCabinetEffects joins the
 * bonuses of both, and getCabinetStatus adds those of the temporary decrees. The number of policy
 * slots is reckoned apart, from head counts and not from stances. Nothing is stored: each call
 * works from its arguments.
 */
import { clampFinite, sanitizeAmount, toFiniteNumber } from '../platform/numbers';
import { getPoliticalStance } from './officials/stances';
import type {
  ActiveTemporaryDecree,
  CabinetEffects,
  CabinetStatus,
  CabinetSynergy,
  CabinetSynergyLevel,
  FactionDominance,
  FactionDominanceType,
  Official,
  PolityEffects,
  Spectrum,
  SynergyLevelId,
} from './records';
import { sumTemporaryDecreeEffects } from './reform-decrees';

/**
 * Each maxSynergy is the highest figure that still belongs to its level, and the levels must stay
 * in rising order, since getSynergyLevelId tries them one after another. Efficiency grows with
 * unity, but only a united cabinet adds stability; an extreme one brings ideological drift
 * instead.
 */
export const CABINET_SYNERGY_LEVELS: Readonly<Record<SynergyLevelId, CabinetSynergyLevel>> = {
  diverse: {
    maxSynergy: 50,
    adminEfficiency: 0,
    stability: 0,
    organizationGrowth: 0,
    label: '多元共存',
    color: 'text-gray-300',
  },
  coordinated: {
    maxSynergy: 70,
    adminEfficiency: 0.05,
    stability: 0,
    organizationGrowth: 0,
    label: '协调运作',
    color: 'text-blue-300',
  },
  united: {
    maxSynergy: 85,
    adminEfficiency: 0.1,
    stability: 0.02,
    organizationGrowth: 0,
    label: '团结一致',
    color: 'text-green-300',
  },
  extreme: {
    maxSynergy: 100,
    adminEfficiency: 0.15,
    stability: 0,
    organizationGrowth: 0,
    label: '一党独大',
    color: 'text-purple-300',
    ideologicalDrift: true,
  },
};

/**
 * What each spectrum brings when it dominates. The members of effects carry other names than those
 * in CabinetEffects, so a new one has no result until calculateCabinetEffects copies it over.
 */
export const FACTION_DOMINANCE_TYPES: Readonly<Record<Spectrum, FactionDominanceType>> = {
  left: {
    id: 'left',
    name: '左派主导',
    icon: 'Users',
    color: 'text-red-300',
    panelType: 'plannedEconomy',
    effects: { socialMobility: 0.2, lowerClassApproval: 5 },
    description: '可进行阶层人口配额规划',
  },
  center: {
    id: 'center',
    name: '建制派主导',
    icon: 'Scale',
    color: 'text-blue-300',
    panelType: 'reformDecree',
    effects: { diplomaticRelations: 0.5, stability: 0.03 },
    description: '可颁布临时法令',
  },
  right: {
    id: 'right',
    name: '右派主导',
    icon: 'TrendingUp',
    color: 'text-amber-300',
    panelType: 'freeMarket',
    effects: { tradeBonus: 0.1, upperClassApproval: 5 },
    description: '可允许业主自主扩张建筑',
  },
};

export const DOMINANCE_MIN_EPOCH = 5;
/** Of the official posts, rounded up, that must be filled. */
export const DOMINANCE_MIN_CAPACITY_RATIO = 0.5;
/**
 * A share of the seated officials, not of the posts. Being above one half, it can be reached by
 * one spectrum at most.
 */
export const DOMINANCE_SHARE_THRESHOLD = 0.6;
const DEFAULT_CAPACITY = 3;
/**
 * On equal counts the earlier spectrum stays ahead in the search for the largest, but a tie can't
 * pass the 60% share anyway.
 */
const SPECTRA: readonly Spectrum[] = ['left', 'center', 'right'];
/**
 * Strata in neither this list nor the next gain no approval from a dominant faction.
 */
const LOWER_CLASSES = ['peasant', 'worker', 'serf', 'miner'] as const;
const UPPER_CLASSES = ['landowner', 'merchant', 'capitalist'] as const;

/**
 * A missing official or an unknown stance counts as center. So each member lands in exactly one
 * spectrum, and the counts add up to the size of the cabinet.
 */
export function getOfficialSpectrum(official: Pick<Official, 'politicalStance'> | null | undefined): Spectrum {
  return getPoliticalStance(official?.politicalStance)?.spectrum ?? 'center';
}

function getSynergyLevelId(synergy: number): SynergyLevelId {
  const levels = CABINET_SYNERGY_LEVELS;
  if (synergy <= levels.diverse.maxSynergy) return 'diverse';
  if (synergy <= levels.coordinated.maxSynergy) return 'coordinated';
  return synergy <= levels.united.maxSynergy ? 'united' : 'extreme';
}

/** How much the officials pull in one direction: 50 when they are spread evenly, 100 when all agree. */
export function calculateCabinetSynergy(officials: readonly Official[] | undefined): CabinetSynergy {
  const distribution: Record<Spectrum, number> = { left: 0, center: 0, right: 0 };
  const members = officials ?? [];
  for (const official of members) distribution[getOfficialSpectrum(official)] += 1;
  const counts = Object.values(distribution);
  // The distance between the largest and the smallest group, with empty spectra counting as 0.
  // Groups of 2, 1 and 1 give 50 + 50 × 1/4 = 62.5, rounded to 63, which is coordinated. An empty
  // cabinet is set to 50 to avoid dividing by zero.
  const spread = Math.max(...counts) - Math.min(...counts);
  const synergy = members.length > 0 ? Math.round(50 + (50 * spread) / members.length) : 50;
  return { synergy, distribution, level: getSynergyLevelId(synergy) };
}

/** The spectrum that holds most of a well-filled cabinet; it opens a policy of its own. */
export function calculateFactionDominance(
  officials: readonly Official[] | undefined,
  capacity = DEFAULT_CAPACITY,
  epoch = 0,
): FactionDominance | null {
  const count = officials?.length ?? 0;
  if (count === 0 || epoch < DOMINANCE_MIN_EPOCH) return null;
  // With 9 posts at least 5 must be filled, as 4.5 is rounded up. Without this a lone official in
  // a large government would dominate with 100%.
  if (count < Math.ceil(capacity * DOMINANCE_MIN_CAPACITY_RATIO)) return null;
  const { distribution } = calculateCabinetSynergy(officials);
  const faction = SPECTRA.reduce((best, spectrum) => (distribution[spectrum] > distribution[best] ? spectrum : best));
  const share = distribution[faction] / count;
  if (share < DOMINANCE_SHARE_THRESHOLD) return null;
  // The exact share was tested above and is rounded only here, so 59.6% is refused although it
  // would show as 60.
  return { faction, percentage: Math.round(share * 100), ...FACTION_DOMINANCE_TYPES[faction] };
}

/**
 * Joins the bonuses of the synergy level with those of the dominant faction. Both come from the
 * same officials, so a cabinet can be extreme and yet have no dominant faction, for example in an
 * early era.
 */
export function calculateCabinetEffects(
  officials: readonly Official[] | undefined,
  capacity = DEFAULT_CAPACITY,
  epoch = 0,
): CabinetEffects {
  const { synergy, distribution, level } = calculateCabinetSynergy(officials);
  const dominance = calculateFactionDominance(officials, capacity, epoch);
  const { adminEfficiency, stability, organizationGrowth, ideologicalDrift = false } = CABINET_SYNERGY_LEVELS[level];
  const effects: CabinetEffects = {
    synergy,
    distribution,
    level,
    dominance,
    adminEfficiency,
    stabilityMod: stability + toFiniteNumber(dominance?.effects.stability),
    organizationGrowthMod: organizationGrowth,
    ideologicalDrift,
  };
  // Without a dominant faction the optional members stay absent rather than zero or empty. With
  // one, approvalBonus is present even for the center, which favors no stratum and leaves it
  // empty.
  if (!dominance) return effects;
  const { socialMobility, tradeBonus, diplomaticRelations, lowerClassApproval, upperClassApproval } = dominance.effects;
  if (socialMobility) effects.socialMobilityMod = socialMobility;
  if (tradeBonus) effects.tradeBonusMod = tradeBonus;
  if (diplomaticRelations) effects.diplomaticRelationsMod = diplomaticRelations;
  effects.approvalBonus = {};
  if (lowerClassApproval) for (const id of LOWER_CLASSES) effects.approvalBonus[id] = lowerClassApproval;
  if (upperClassApproval) for (const id of UPPER_CLASSES) effects.approvalBonus[id] = upperClassApproval;
  return effects;
}

/** Everything that the day and the screens ask of the cabinet. */
export function getCabinetStatus(
  officials: readonly Official[] | undefined,
  activeDecrees: Readonly<Record<string, ActiveTemporaryDecree>> = {},
  capacity = DEFAULT_CAPACITY,
  epoch = 0,
): CabinetStatus {
  const effects = calculateCabinetEffects(officials, capacity, epoch);
  const { synergy, level, distribution, dominance } = effects;
  // The main figures are repeated beside effects for callers that want only those, while decree
  // effects are kept apart and not added in.
  return { synergy, level, distribution, dominance, effects, decreeEffects: sumTemporaryDecreeEffects(activeDecrees) };
}

/**
 * Everything is optional; an empty question gives the 2 basic slots.
 */
interface PolicySlotQuestion {
  officials?: readonly Official[];
  officialCapacity?: number;
  epoch?: number;
  polityEffects?: PolityEffects;
}

/** How many standing decrees the government can uphold at once, 1 to 24. */
export function getPolicySlotCount(question: PolicySlotQuestion): number {
  const { officials = [], officialCapacity, epoch, polityEffects } = question;
  // Two basic slots, one for every two officials, one for every three posts beyond the second, one
  // for every two eras, and what the polity adds or takes. Each part is rounded down by itself, so
  // leftovers don't add up: 3 officials in era 3 bring 1 + 1, not 3.
  const slots =
    2 +
    Math.floor(officials.length / 2) +
    Math.floor(sanitizeAmount(toFiniteNumber(officialCapacity) - 2) / 3) +
    Math.floor(sanitizeAmount(epoch) / 2) +
    toFiniteNumber(polityEffects?.policySlots);
  // A polity may have negative slots; the lower bound still leaves one.
  return clampFinite(slots, 1, 24);
}
