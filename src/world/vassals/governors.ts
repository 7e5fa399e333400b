/*
 * Turns an official's skills, loyalty and origin, with the mandate stored on the vassal, into one
 * day's figures. calculateGovernorEffects reads the mandate, weights the skills by its focus,
 * works out corruption and then the tribute that depends on it, and rolls for a chance event.
 * Nothing is written to the nation or the official; callers apply the figures. Because of the
 * roll, two calls with equal input may differ in governorEvent.
 */
import type { Official } from '../../government/records';
import { clampFinite } from '../../platform/numbers';
import { INDEPENDENCE_CONFIG } from '../diplomacy/config';
import { getNationGdp } from '../economy/metrics';
import type { GovernorMandate, Nation } from '../records';

// One of the player's officials, sent to a vassal with a mandate.

interface MandateDefinition {
  id: GovernorMandate;
  name: string;
  desc: string;
  /** The skill that counts half as much again. */
  statFocus: 'prestige' | 'administrative' | 'military';
  independenceMod?: number;
  tributeMod?: number;
  /** Points a day. */
  unrestIncrease?: number;
  vassalGrowth?: number;
  independenceCapReduction?: number;
}

/**
 * rollGovernorEvent tells mandates apart by name, so the names must stay distinct. An omitted
 * independenceMod or tributeMod counts as 1.
 */
export const GOVERNOR_MANDATES: Readonly<Record<GovernorMandate, MandateDefinition>> = {
  pacify: {
    id: 'pacify',
    name: '安抚',
    desc: '专注降低动荡和独立倾向，但会减少朝贡',
    statFocus: 'military',
    independenceMod: 1.5,
    tributeMod: 0.8,
  },
  exploit: {
    id: 'exploit',
    name: '压榨',
    desc: '最大化朝贡收入，但大幅增加动荡',
    statFocus: 'administrative',
    independenceMod: 0.5,
    tributeMod: 1.5,
    unrestIncrease: 0.1,
  },
  develop: {
    id: 'develop',
    name: '开发',
    desc: '促进附庸经济增长与社会稳定',
    statFocus: 'administrative',
    tributeMod: 0.5,
    vassalGrowth: 1.5,
  },
  integrate: {
    id: 'integrate',
    name: '同化',
    desc: '加强文化同化，降低独立倾向',
    statFocus: 'prestige',
    independenceCapReduction: 0.1,
  },
};

/**
 * Multipliers: a missing tribute, stability or satisfaction entry counts as 1.
 */
interface OriginBonus {
  eliteSatisfaction?: number;
  commonerSatisfaction?: number;
  tributeBonus?: number;
  stability?: number;
  corruption?: number;
}

/** What each point of a governor's skills brings; rates are a day's. */
export const GOVERNOR_CONFIG = {
  base: { independenceReduction: 0, tributeModifier: 1, stabilityBonus: 0, corruptionRate: 0.05 },
  prestige: { independencePerPoint: 0.002, eliteSatisfactionPerPoint: 0.005 },
  administrative: { tributePerPoint: 0.02, corruptionReducePerPoint: 0.002, maxTributeBonus: 2 },
  military: { stabilityPerPoint: 0.05, unrestSuppressionPerPoint: 0.05 },
  loyalty: {
    corruptionThreshold: 40,
    corruptionPerLoyaltyDeficit: 0.002,
    severeLoyaltyThreshold: 20,
    independenceRiskPerDeficit: 0.005,
  },
  /** By the stratum that the official comes from. */
  stratumBonus: {
    nobles: { eliteSatisfaction: 1.3, commonerSatisfaction: 0.8 },
    capitalist: { tributeBonus: 1.3, eliteSatisfaction: 1 },
    commoner: { commonerSatisfaction: 1.5, eliteSatisfaction: 0.6 },
    clergy: { stability: 1.5, corruption: 0.8 },
  },
  dailyCost: { base: 30, perPrestige: 10 },
} as const;

/** A single occurrence in the vassal; each effect is added once. */
interface GovernorEvent {
  type: 'efficient_squeeze' | 'brutal_squeeze' | 'military_parade';
  desc: string;
  effect: { silver?: number; unrest?: number; independence?: number };
}

interface GovernorFigures {
  /** Points a day. */
  independenceReduction: number;
  /** Factor on the tribute, corruption already taken off. */
  tributeModifier: number;
  stabilityBonus: number;
  /** 0 to 0.5. */
  corruptionRate: number;
  warnings: string[];
}

/**
 * hasGovernor tells the two shapes apart, so the official's fields can be read only once it is
 * known to be true.
 */
interface NoGovernor extends GovernorFigures {
  hasGovernor: false;
  totalCost: 0;
}

interface ServingGovernor extends GovernorFigures {
  hasGovernor: true;
  officialId: string;
  officialName: string;
  sourceStratum: string;
  /**
   * As stored on the vassal, even when unknown; the figures then follow pacify.
   */
  mandateId: string;
  /**
   * Points a day, added to independenceReduction by those who use it.
   */
  independenceCapReduction: number;
  eliteSatisfactionBonus: number;
  /** A factor, unlike the elites' bonus. */
  commonerSatisfactionBonus: number;
  /** Points a day; an exploiting governor may stir up more than he calms. */
  unrestSuppression: number;
  /** Silver. */
  dailyCost: number;
  governorEvent: GovernorEvent | null;
}

export type GovernorEffects = NoGovernor | ServingGovernor;

/** Old saves name some skills shorter and may lack others. */
export type GovernorOfficial = Partial<Official> & { admin?: number; mil?: number };

/**
 * A measure that is plain true carries no mandate, so it falls back to pacify, as does an empty
 * one. The id isn't checked here; findMandate does that.
 */
function readMandate(nation: Nation | null): string {
  const measure = nation?.vassalPolicy?.controlMeasures?.governor;
  return (typeof measure === 'object' && measure?.mandate) || 'pacify';
}

function findMandate(id: string): MandateDefinition {
  return Object.hasOwn(GOVERNOR_MANDATES, id) ? GOVERNOR_MANDATES[id as GovernorMandate] : GOVERNOR_MANDATES.pacify;
}

/**
 * An unlisted stratum gets no bonus at all, which leaves its factors at 1.
 */
function findOriginBonus(stratum: string): OriginBonus {
  const bonuses: Readonly<Record<string, OriginBonus>> = GOVERNOR_CONFIG.stratumBonus;
  return (Object.hasOwn(bonuses, stratum) && bonuses[stratum]) || {};
}

/** What a governor does to his vassal in a day, and what he costs. */
export function calculateGovernorEffects(official: GovernorOfficial, nation: Nation | null): ServingGovernor;
export function calculateGovernorEffects(
  official: GovernorOfficial | null | undefined,
  nation: Nation | null,
): GovernorEffects;
export function calculateGovernorEffects(
  official: GovernorOfficial | null | undefined,
  nation: Nation | null,
): GovernorEffects {
  const { base, prestige, administrative, military, loyalty, dailyCost } = GOVERNOR_CONFIG;
  // Neutral figures from base, with a tribute factor of 1, so a caller can use the result without
  // an official.
  if (!official) return { hasGovernor: false, ...base, totalCost: 0, warnings: ['no_governor_assigned'] };

  const mandateId = readMandate(nation);
  const mandate = findMandate(mandateId);
  const focus = (skill: MandateDefinition['statFocus']) => (mandate.statFocus === skill ? 1.5 : 1);
  const { stats } = official;
  // The nested stats win over the flat fields, and ?? lets a skill of 0 stand instead of turning
  // it into the default. The unweighted prestige is kept because the daily cost is charged on it,
  // whatever the mandate's focus.
  const plainPrestige = stats?.prestige ?? official.prestige ?? 50;
  const charm = plainPrestige * focus('prestige');
  const skill = (stats?.administrative ?? official.administrative ?? official.admin ?? 50) * focus('administrative');
  const force = (stats?.military ?? official.military ?? official.mil ?? 30) * focus('military');

  const loyaltyDeficit = Math.max(0, loyalty.corruptionThreshold - (official.loyalty ?? 50));
  // Skill lowers corruption and loyalty under 40 raises it: weighted skill 10 and loyalty 20 give
  // 0.05 - 0.02 + 0.04 = 0.07.
  const corruptionRate = clampFinite(
    base.corruptionRate -
      skill * administrative.corruptionReducePerPoint +
      loyaltyDeficit * loyalty.corruptionPerLoyaltyDeficit,
    0,
    0.5,
  );
  const sourceStratum = official.sourceStratum ?? 'commoner';
  const origin = findOriginBonus(sourceStratum);
  // The skill bonus is full at a weighted 100, since 100 * 0.02 = 2, so the first factor runs from
  // 1 to 3 for skills of 0 or more.
  const tribute =
    (1 + Math.min(administrative.maxTributeBonus, skill * administrative.tributePerPoint)) *
    (mandate.tributeMod ?? 1) *
    (1 - corruptionRate) *
    (origin.tributeBonus ?? 1);
  const post = INDEPENDENCE_CONFIG.controlMeasures.governor;

  // dailyCost isn't rounded, and it charges prestige at 10 silver a point: 60 points cost 600 on
  // top of the post.
  return {
    hasGovernor: true,
    officialId: official.id ?? '',
    officialName: official.name ?? '',
    sourceStratum,
    mandateId,
    independenceReduction: Math.max(-0.5, charm * prestige.independencePerPoint * (mandate.independenceMod ?? 1)),
    tributeModifier: Math.max(0.1, tribute),
    stabilityBonus: Math.max(0, force * military.stabilityPerPoint * (origin.stability ?? 1)),
    corruptionRate,
    independenceCapReduction: mandate.independenceCapReduction ?? 0,
    eliteSatisfactionBonus: charm * prestige.eliteSatisfactionPerPoint * (origin.eliteSatisfaction ?? 1),
    commonerSatisfactionBonus: origin.commonerSatisfaction ?? 1,
    unrestSuppression: force * military.unrestSuppressionPerPoint - (mandate.unrestIncrease ?? 0),
    dailyCost: post.baseCost + getNationGdp(nation) * post.wealthScalingFactor + plainPrestige * dailyCost.perPrestige,
    governorEvent: rollGovernorEvent(official, mandate),
    warnings: [],
  };
}

/** Once in a while a governor makes himself felt. */
export function rollGovernorEvent(
  official: GovernorOfficial,
  mandate: Pick<MandateDefinition, 'name'>,
): GovernorEvent | null {
  // A draw of 0.02 or less passes, about one in fifty. Callers that only want the figures draw as
  // well.
  if (Math.random() > 0.02) return null;
  const { name = '' } = official;
  if (mandate.name === GOVERNOR_MANDATES.exploit.name) {
    // A skill of exactly 60 still makes the squeeze brutal.
    return (official.administrative ?? 0) > 60
      ? { type: 'efficient_squeeze', desc: `${name}高效地搜刮了额外资源`, effect: { silver: 50 } }
      : { type: 'brutal_squeeze', desc: `${name}的压榨导致民怨沸腾`, effect: { unrest: 5 } };
  }
  if (mandate.name === GOVERNOR_MANDATES.pacify.name && (official.military ?? 0) > 60) {
    return { type: 'military_parade', desc: `${name}阅兵展示军威，震慑了分离主义者`, effect: { independence: -5 } };
  }
  // The other mandates, and pacify without the military skill, bring no event even when the roll
  // passes.
  return null;
}
