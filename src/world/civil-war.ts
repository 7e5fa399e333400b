import { DAYS_PER_YEAR } from '../content/calendar';
import { pickOne } from '../platform/dice';
import { clampFinite, toFiniteNumber } from '../platform/numbers';
import { spansMultipleOf } from './day-span';
import type {
  CivilWarData,
  GovernmentType,
  Nation,
  SocialClass,
  SocialStructure,
  StabilityFactor,
  StabilityLevel,
} from './records';

// How firmly a foreign government sits, who conspires against it, and the civil war that may follow.
// One call of `updateNationStability` is one pass; growth, casualties and damage are meant for a pass.

export const NATION_STABILITY_CONFIG = {
  BASE_STABILITY: 50,
  MAX_STABILITY: 100,
  MIN_STABILITY: 0,
  THRESHOLDS: { VERY_STABLE: 80, STABLE: 60, UNSTABLE: 40, VERY_UNSTABLE: 20 },
  FACTORS: {
    war: -15,
    warLosing: -10,
    economicDecline: -8,
    lowEliteSatisfaction: -5,
    lowCommonersSatisfaction: -8,
    lowUnderclassSatisfaction: -3,
    recentDefeat: -20,
    strongEconomy: 5,
    peacetime: 3,
    vassalStatus: -10,
  },
} as const;

export const NATION_REBELLION_CONFIG = {
  BASE_DAILY_GROWTH: 0.2,
  STABILITY_COEFFICIENT: 0.02,
  REBELLION_THRESHOLD: 100,
  RESET_VALUE: 20,
  PLAYER_SUPPORT_BONUS: 2,
} as const;

export const CIVIL_WAR_CONFIG = {
  MIN_DURATION: 60,
  MAX_DURATION: 365,
  /** Of the government's strength. */
  REBEL_INITIAL_STRENGTH: 0.4,
  DAILY_CASUALTY_RATE: 0.02,
  FOREIGN_AID_MULTIPLIER: 1.3,
  /** A side that has sunk below this share of its strength has lost. */
  VICTORY_THRESHOLD: 0.2,
  ECONOMIC_DAMAGE_RATE: 0.01,
} as const;

interface GovernmentDefinition {
  name: string;
  baseStability: number;
  rebellionRisk: number;
  possibleSuccessors: readonly GovernmentType[];
}

export const GOVERNMENT_TYPES: Readonly<Record<GovernmentType, GovernmentDefinition>> = {
  monarchy: {
    name: '君主制',
    baseStability: 55,
    rebellionRisk: 0.8,
    possibleSuccessors: ['republic', 'constitutional_monarchy', 'military_junta'],
  },
  republic: {
    name: '共和制',
    baseStability: 50,
    rebellionRisk: 0.7,
    possibleSuccessors: ['monarchy', 'military_junta', 'theocracy'],
  },
  constitutional_monarchy: {
    name: '君主立宪制',
    baseStability: 60,
    rebellionRisk: 0.6,
    possibleSuccessors: ['republic', 'monarchy'],
  },
  military_junta: {
    name: '军政府',
    baseStability: 45,
    rebellionRisk: 1,
    possibleSuccessors: ['republic', 'monarchy', 'dictatorship'],
  },
  theocracy: { name: '神权政治', baseStability: 55, rebellionRisk: 0.9, possibleSuccessors: ['republic', 'monarchy'] },
  dictatorship: {
    name: '独裁政权',
    baseStability: 40,
    rebellionRisk: 1.2,
    possibleSuccessors: ['republic', 'military_junta'],
  },
};

// --- Stability ---

export interface NationStability {
  value: number;
  level: StabilityLevel;
  factors: StabilityFactor[];
}

const { FACTORS } = NATION_STABILITY_CONFIG;
/** Days for which a lost war is held against a government. */
const DEFEAT_MEMORY = 180;
/** War score from which the player clearly beats a nation. */
const LOSING_WAR_SCORE = 30;

const DISCONTENT: readonly { id: SocialClass; below: number; name: string; value: number }[] = [
  { id: 'elites', below: 40, name: '精英不满', value: FACTORS.lowEliteSatisfaction },
  { id: 'commoners', below: 30, name: '平民不满', value: FACTORS.lowCommonersSatisfaction },
  { id: 'underclass', below: 20, name: '下层不满', value: FACTORS.lowUnderclassSatisfaction },
];

export function calculateNationStability(nation: Nation, { daysElapsed }: { daysElapsed?: number }): NationStability {
  const { THRESHOLDS, BASE_STABILITY, MIN_STABILITY, MAX_STABILITY } = NATION_STABILITY_CONFIG;
  const factors: StabilityFactor[] = [];
  let sum = nation.baseStability || BASE_STABILITY;
  const add = (name: string, value: number): void => {
    factors.push({ name, value });
    sum += value;
  };

  if (nation.isAtWar) {
    add('战争中', FACTORS.war);
    if (toFiniteNumber(nation.warScore) > LOSING_WAR_SCORE) add('战争失利', FACTORS.warLosing);
  } else {
    add('和平时期', FACTORS.peacetime);
  }
  if (nation.recentDefeatDay !== undefined && daysElapsed !== undefined) {
    const passed = daysElapsed - nation.recentDefeatDay;
    if (passed < DEFEAT_MEMORY) {
      const shock = FACTORS.recentDefeat * (1 - passed / DEFEAT_MEMORY);
      factors.push({ name: '近期战败', value: Math.round(shock) });
      sum += shock;
    }
  }
  for (const { id, below, name, value } of DISCONTENT) {
    if ((nation.socialStructure?.[id]?.satisfaction ?? below) < below) add(name, value);
  }
  const growth = toFiniteNumber(nation.economicGrowth);
  if (growth < -5) add('经济衰退', FACTORS.economicDecline);
  if (growth > 5) add('经济繁荣', FACTORS.strongEconomy);
  if (nation.isVassal || nation.overlordId) add('附庸状态', FACTORS.vassalStatus);
  const subversion = toFiniteNumber(nation.foreignDestabilization);
  if (subversion > 0) add('外国颠覆', -Math.min(subversion, 30));
  const support = toFiniteNumber(nation.foreignSupport);
  if (support > 0) add('外国支持', Math.min(support, 20));

  const stability = clampFinite(sum, MIN_STABILITY, MAX_STABILITY);
  let level: StabilityLevel = 'crisis';
  if (stability >= THRESHOLDS.VERY_STABLE) level = 'very_stable';
  else if (stability >= THRESHOLDS.STABLE) level = 'stable';
  else if (stability >= THRESHOLDS.UNSTABLE) level = 'unstable';
  else if (stability >= THRESHOLDS.VERY_UNSTABLE) level = 'very_unstable';
  return { value: Math.round(stability), level, factors };
}

// --- Dissidents ---

const MAX_ORGANIZATION = 150;

interface DissidentChange {
  value: number;
  dailyChange: number;
  /** 0 to 100. */
  rebellionProgress: number;
}

export function updateDissidentOrganization(nation: Nation, stability: number): DissidentChange {
  const { BASE_DAILY_GROWTH, STABILITY_COEFFICIENT, PLAYER_SUPPORT_BONUS, REBELLION_THRESHOLD } =
    NATION_REBELLION_CONFIG;
  let organization = toFiniteNumber(nation.dissidentOrganization);
  let dailyChange = 0;
  if (stability < 50) {
    const support = nation.playerSupportingRebels ? PLAYER_SUPPORT_BONUS : 1;
    dailyChange = BASE_DAILY_GROWTH * (1 + (50 - stability) * STABILITY_COEFFICIENT) * support;
    organization += dailyChange;
  } else if (stability > 60) {
    dailyChange = -0.3;
    organization = Math.max(0, organization + dailyChange);
  }
  return {
    value: Math.min(organization, MAX_ORGANIZATION),
    dailyChange,
    rebellionProgress: Math.min(100, (organization / REBELLION_THRESHOLD) * 100),
  };
}

export function rollRebellion(nation: Pick<Nation, 'dissidentOrganization' | 'playerSupportingRebels'>): boolean {
  const surplus = toFiniteNumber(nation.dissidentOrganization) - NATION_REBELLION_CONFIG.REBELLION_THRESHOLD;
  if (surplus < 0) return false;
  return Math.random() < (0.1 + 0.02 * surplus) * (nation.playerSupportingRebels ? 1.5 : 1);
}

/** Dissidents that a peace would leave behind if it cost the whole country. */
const BLAME = 300;

/** A lost war weakens a government, and its opponents gain by what the peace has cost: a share of people and silver. */
export function blameForDefeat(nation: Nation, day: number, cost: number): void {
  nation.recentDefeatDay = day;
  nation.dissidentOrganization = Math.min(
    toFiniteNumber(nation.dissidentOrganization) + BLAME * cost,
    MAX_ORGANIZATION,
  );
}

// --- Civil war ---

export function calculateGovernmentStrength(nation: Nation): number {
  return Math.round((nation.wealth || 1000) * 0.5 + (nation.militaryTradition || 50) * 10);
}

export function startCivilWar(nation: Nation, day: number): Partial<Nation> {
  const { MIN_DURATION, MAX_DURATION, REBEL_INITIAL_STRENGTH } = CIVIL_WAR_CONFIG;
  const governmentStrength = calculateGovernmentStrength(nation);
  return {
    isInCivilWar: true,
    civilWarStartDay: day,
    dissidentOrganization: NATION_REBELLION_CONFIG.RESET_VALUE,
    civilWarData: {
      governmentStrength,
      rebelStrength: REBEL_INITIAL_STRENGTH * governmentStrength,
      governmentSupport: [],
      rebelSupport: [],
      casualties: { government: 0, rebels: 0, civilian: 0 },
      economicDamage: 0,
      estimatedDuration: Math.round(MIN_DURATION + Math.random() * (MAX_DURATION - MIN_DURATION)),
    },
  };
}

type CivilWarWinner = 'rebels' | 'government';

interface CivilWarResult extends Pick<CivilWarData, 'casualties' | 'economicDamage'> {
  winner: CivilWarWinner;
  warDuration: number;
}

interface CivilWarPass {
  civilWarData: CivilWarData;
  result: CivilWarResult | null;
  /** Silver. */
  wealthLoss: number;
}

/** One pass of the fighting; nothing for a nation without a civil war. Changes no input. */
export function progressCivilWar(nation: Nation, day: number): CivilWarPass | null {
  const war = nation.civilWarData;
  if (!nation.isInCivilWar || !war) return null;
  const { DAILY_CASUALTY_RATE, FOREIGN_AID_MULTIPLIER, VICTORY_THRESHOLD, REBEL_INITIAL_STRENGTH } = CIVIL_WAR_CONFIG;
  const withAid = (strength: number, supporters: readonly string[]): number =>
    strength * (supporters.length > 0 ? FOREIGN_AID_MULTIPLIER : 1);
  const government = withAid(war.governmentStrength, war.governmentSupport);
  const rebels = withAid(war.rebelStrength, war.rebelSupport);
  const total = Math.max(1, government + rebels);
  const governmentLoss = war.governmentStrength * DAILY_CASUALTY_RATE * (rebels / total);
  const rebelLoss = war.rebelStrength * DAILY_CASUALTY_RATE * (government / total);
  const wealthLoss = (nation.wealth || 1000) * CIVIL_WAR_CONFIG.ECONOMIC_DAMAGE_RATE;

  const civilWarData: CivilWarData = {
    ...war,
    governmentStrength: Math.max(0, war.governmentStrength - governmentLoss),
    rebelStrength: Math.max(0, war.rebelStrength - rebelLoss),
    casualties: {
      government: war.casualties.government + governmentLoss,
      rebels: war.casualties.rebels + rebelLoss,
      civilian: war.casualties.civilian + (governmentLoss + rebelLoss) / 2,
    },
    economicDamage: war.economicDamage + wealthLoss,
  };

  const defeat = VICTORY_THRESHOLD * calculateGovernmentStrength(nation);
  let winner: CivilWarWinner | null = null;
  if (civilWarData.governmentStrength < defeat) winner = 'rebels';
  else if (civilWarData.rebelStrength < defeat * REBEL_INITIAL_STRENGTH) winner = 'government';
  const result = winner && {
    winner,
    warDuration: day - (nation.civilWarStartDay ?? day),
    casualties: civilWarData.casualties,
    economicDamage: civilWarData.economicDamage,
  };
  return { civilWarData, result, wealthLoss };
}

function findGovernment(type: string | undefined): GovernmentDefinition {
  return type !== undefined && Object.hasOwn(GOVERNMENT_TYPES, type)
    ? GOVERNMENT_TYPES[type as GovernmentType]
    : GOVERNMENT_TYPES.monarchy;
}

/** What the end of a civil war leaves behind. */
export function resolveCivilWar(nation: Nation, winner: CivilWarWinner): Partial<Nation> {
  const wealth = nation.wealth || 1000;
  const peace: Partial<Nation> = { isInCivilWar: false, civilWarData: null };
  if (winner === 'government') {
    return {
      ...peace,
      stability: Math.min(60, (nation.stability || 40) + 10),
      dissidentOrganization: 10,
      wealth: Math.max(100, wealth * 0.7),
    };
  }
  const governmentType = pickOne(findGovernment(nation.governmentType).possibleSuccessors);
  const { baseStability } = GOVERNMENT_TYPES[governmentType];
  const isLegacyVassal = Boolean(nation.isVassal || nation.overlordId);
  return {
    ...peace,
    governmentType,
    baseStability,
    stability: baseStability - 10,
    treaties: [],
    wealth: Math.max(100, wealth * 0.5),
    socialStructure: getSocialStructureTemplate(governmentType),
    ...(isLegacyVassal && { isVassal: false, overlordId: null, vassalType: null, independenceWar: false }),
  };
}

/** The classes of a nation whose government is new. */
export function getSocialStructureTemplate(governmentType?: string): SocialStructure {
  const structure: SocialStructure = {
    elites: { ratio: 0.1, satisfaction: 40, influence: 0.4 },
    commoners: { ratio: 0.8, satisfaction: 35, influence: 0.4 },
    underclass: { ratio: 0.1, satisfaction: 30, influence: 0.2 },
  };
  if (governmentType === 'republic') {
    structure.commoners.satisfaction += 10;
    structure.elites.satisfaction -= 5;
  } else if (governmentType === 'military_junta') {
    structure.elites.satisfaction += 5;
    structure.commoners.satisfaction -= 10;
  }
  return structure;
}

// --- The pass over all nations ---

type NationUpdate = Partial<Nation> & Pick<Nation, 'id'>;

export interface CivilWarEvent {
  type: 'civil_war_started' | 'civil_war_ended';
  nationId: string;
  nationName: string;
  winner?: CivilWarWinner;
  /** Only after a victory of the rebels. */
  newGovernment?: GovernmentType;
  day: number;
}

export interface StabilityUpdate {
  updates: NationUpdate[];
  events: CivilWarEvent[];
}

/** Once a year a nation sees how it has done since the last one; the first time it only takes note. */
function reviewYear({ wealth, wealthLastYear }: Nation): Partial<Nation> {
  const economicGrowth = wealthLastYear ? Math.round(100 * (wealth / wealthLastYear - 1)) : 0;
  return { economicGrowth, wealthLastYear: wealth };
}

/** Returns what changes in each nation; the records themselves stay as they are. */
export function updateNationStability(
  nations: readonly Nation[],
  { daysElapsed: day = 0, previousDay = day - 1 }: { daysElapsed?: number; previousDay?: number },
): StabilityUpdate {
  const isNewYear = spansMultipleOf(DAYS_PER_YEAR, previousDay, day);
  const updates: NationUpdate[] = [];
  const events: CivilWarEvent[] = [];
  for (const nation of nations) {
    if (!nation || nation.isPlayer) continue;
    const { value, level, factors } = calculateNationStability(nation, { daysElapsed: day });
    const update: NationUpdate = { id: nation.id, stability: value, stabilityLevel: level, stabilityFactors: factors };
    if (isNewYear) Object.assign(update, reviewYear(nation));
    const event = { nationId: nation.id, nationName: nation.name, day };

    const pass = progressCivilWar(nation, day);
    if (pass) {
      update.civilWarData = pass.civilWarData;
      update.wealth = Math.max(0, toFiniteNumber(nation.wealth) - pass.wealthLoss);
      if (pass.result) {
        const { winner } = pass.result;
        Object.assign(update, resolveCivilWar(nation, winner));
        const newGovernment = winner === 'rebels' ? update.governmentType : undefined;
        events.push({ type: 'civil_war_ended', ...event, winner, newGovernment });
      }
    } else {
      const dissidents = updateDissidentOrganization(nation, value);
      update.dissidentOrganization = dissidents.value;
      update.dissidentDailyChange = dissidents.dailyChange;
      update.rebellionProgress = dissidents.rebellionProgress;
      if (
        rollRebellion({
          dissidentOrganization: dissidents.value,
          playerSupportingRebels: nation.playerSupportingRebels,
        })
      ) {
        Object.assign(update, startCivilWar(nation, day));
        events.push({ type: 'civil_war_started', ...event });
      }
    }

    const support = toFiniteNumber(nation.foreignSupport);
    if (support > 0) update.foreignSupport = Math.max(0, support - 0.5);
    const subversion = toFiniteNumber(nation.foreignDestabilization);
    if (subversion > 0) update.foreignDestabilization = Math.max(0, subversion - 0.3);
    updates.push(update);
  }
  return { updates, events };
}
