/*
 * Keeps the rules for the player's reputation as tables and pure functions; nothing here stores
 * the number, so callers pass it in and keep what comes back. Deeds shift it by a looked-up
 * amount, vassal policies add up to a monthly drift with a breakdown, and recovery steps it toward
 * neutral. For display, the value is first sorted into a tier, and that tier then selects label,
 * colour and effects.
 */
import { clampFinite, toFiniteNumber } from '../../platform/numbers';
import type { Nation, VassalPolicy } from '../records';

// The country's name in the world: one number from 0 to 100, 50 at the start.

const NEUTRAL = 50;

type ReputationTier = 'notorious' | 'bad' | 'neutral' | 'good' | 'excellent';
export type ReputationClass = 'good' | 'neutral' | 'bad';

/**
 * The bounds are whole numbers and leave gaps between tiers, as from 20 to 21. The tier is
 * therefore chosen by the thresholds in getReputationTier, which must be changed together with
 * these.
 */
interface TierDefinition {
  min: number;
  max: number;
  label: string;
  color: string;
}

/** From the worst to the best. */
export const REPUTATION_TIERS: Readonly<Record<ReputationTier, TierDefinition>> = {
  notorious: { min: 0, max: 20, label: '臭名昭著', color: 'red' },
  bad: { min: 21, max: 40, label: '名声不佳', color: 'orange' },
  neutral: { min: 41, max: 60, label: '普通', color: 'gray' },
  good: { min: 61, max: 80, label: '受人尊敬', color: 'green' },
  excellent: { min: 81, max: 100, label: '德高望重', color: 'cyan' },
};

interface ReputationTierEffects {
  vassalSatisfactionCap: number;
  vassalIndependence: number;
  relationModifier: number;
  tradeDifficulty: number;
  warReparations: number;
}

/** What the player reads about each tier. */
export const REPUTATION_TIER_EFFECTS: Readonly<Record<ReputationTier, ReputationTierEffects>> = {
  notorious: {
    vassalSatisfactionCap: -15,
    vassalIndependence: 0.05,
    relationModifier: -20,
    tradeDifficulty: 1.5,
    warReparations: 0.8,
  },
  bad: {
    vassalSatisfactionCap: -10,
    vassalIndependence: 0.02,
    relationModifier: -10,
    tradeDifficulty: 1.2,
    warReparations: 0.9,
  },
  neutral: {
    vassalSatisfactionCap: 0,
    vassalIndependence: 0,
    relationModifier: 0,
    tradeDifficulty: 1,
    warReparations: 1,
  },
  good: {
    vassalSatisfactionCap: 5,
    vassalIndependence: -0.01,
    relationModifier: 5,
    tradeDifficulty: 0.9,
    warReparations: 1.1,
  },
  excellent: {
    vassalSatisfactionCap: 10,
    vassalIndependence: -0.02,
    relationModifier: 10,
    tradeDifficulty: 0.8,
    warReparations: 1.2,
  },
};

/**
 * The base is signed: negative deeds carry a minus here, and nothing flips it later.
 */
interface ReputationEvent {
  base: number;
  description: string;
  perTick?: boolean;
}

/**
 * The literal types survive because the shape is only checked with satisfies, so each key stays
 * known to the compiler.
 */
export const REPUTATION_EVENTS = {
  negative: {
    breakPeaceTreaty: { base: -15, description: '撕毁和平条约' },
    declareWar: { base: -5, description: '主动宣战' },
    refuseAllyDefense: { base: -20, description: '拒绝援助盟友' },
    annexVassal: { base: -10, description: '吞并附庸国' },
    suppressIndependence: { base: -5, description: '镇压独立运动' },
    slaveryPolicy: { base: -3, description: '实施奴隶制', perTick: true },
    lootingPolicy: { base: -2, description: '掠夺性贸易', perTick: true },
    breakTreaty: { base: -8, description: '违反条约' },
    warCrimes: { base: -25, description: '战争罪行' },
  },
  positive: {
    defendAlly: { base: 10, description: '援助盟友' },
    peacefulResolution: { base: 5, description: '和平解决争端' },
    releasePrisoners: { base: 3, description: '释放战俘' },
    fairTradePolicy: { base: 1, description: '公平贸易', perTick: true },
    grantAutonomy: { base: 5, description: '给予自治权' },
    peacefulIndependence: { base: 15, description: '和平独立' },
    honorPromise: { base: 3, description: '信守承诺' },
    joinOrganization: { base: 2, description: '加入国际组织' },
  },
  naturalRecovery: { rate: 0.05, targetNeutral: NEUTRAL, maxPerMonth: 1.5 },
} as const satisfies {
  negative: Record<string, ReputationEvent>;
  positive: Record<string, ReputationEvent>;
  naturalRecovery: Record<string, number>;
};

/**
 * The change is what the deed was worth, which can be more than the reputation really moved.
 */
interface ReputationChange {
  newReputation: number;
  change: number;
  description: string;
}

/** The player's name after a deed. */
export function applyReputationEvent(
  reputation: number,
  eventKey: string,
  isPositive: boolean,
  { multiplier = 1 }: { multiplier?: number } = {},
): ReputationChange {
  const events: Readonly<Record<string, ReputationEvent>> = REPUTATION_EVENTS[isPositive ? 'positive' : 'negative'];
  // Own keys only: a key such as "constructor" would otherwise return an inherited function
  // instead of an event.
  const event = Object.hasOwn(events, eventKey) ? events[eventKey] : undefined;
  if (!event) {
    console.warn(`Unknown reputation event type: ${eventKey}`);
    // An unknown deed hands the reputation back as it came, without clamping it.
    return { newReputation: reputation, change: 0, description: '未知事件' };
  }
  const change = event.base * multiplier;
  // Only the new value is held between 0 and 100. From 10, a deed of -15 gives 0 with a change of
  // -15; with a multiplier of 2 the change would read -30.
  return { newReputation: clampFinite(reputation + change, 0, 100), change, description: event.description };
}

type PolicyDrift = Readonly<Record<string, number>>;

/** Points a month for each vassal under a policy. */
export const REPUTATION_POLICY_DRIFT: Readonly<Record<'labor' | 'tradePolicy' | 'governance', PolicyDrift>> = {
  labor: { standard: 0, exploitation: -0.5, slavery: -1.5 },
  tradePolicy: { free: 0.3, preferential: 0.1, exclusive: -0.2, dumping: -0.5, looting: -1 },
  governance: { autonomous: 0.2, puppet_govt: 0, direct_rule: -0.5 },
};

/**
 * The usual policy stands in when a vassal's record lacks the field. The prefix goes into the
 * breakdown, where tradePolicy is shortened to "trade".
 */
const POLICY_FAMILIES = [
  { field: 'labor', usual: 'standard', prefix: 'labor' },
  { field: 'tradePolicy', usual: 'preferential', prefix: 'trade' },
  { field: 'governance', usual: 'autonomous', prefix: 'governance' },
] as const satisfies readonly { field: keyof VassalPolicy; usual: string; prefix: string }[];

interface PolicyReputationDrift {
  /** Points a month. */
  change: number;
  /**
   * Holds one row per vassal and policy that has an effect, in the order of the vassals and then
   * of the policy families.
   */
  breakdown: { name: string; effect: number; policy: string }[];
}

/** How the world judges the way in which the player rules his vassals. */
export function calculatePolicyReputationDrift(
  vassals: readonly Pick<Nation, 'name' | 'vassalPolicy'>[] | null | undefined,
): PolicyReputationDrift {
  const drift: PolicyReputationDrift = { change: 0, breakdown: [] };
  for (const { name, vassalPolicy } of vassals ?? []) {
    // A vassal with no policy record counts for nothing, whereas an empty record takes the usual
    // policies and earns 0 + 0.1 + 0.2 = 0.3.
    if (!vassalPolicy) continue;
    for (const { field, usual, prefix } of POLICY_FAMILIES) {
      const policy = vassalPolicy[field] ?? usual;
      const rows = REPUTATION_POLICY_DRIFT[field];
      // A policy that is not in the table weighs 0, like a neutral one, and neither appears in the
      // breakdown.
      const effect = (Object.hasOwn(rows, policy) && rows[policy]) || 0;
      if (effect === 0) continue;
      drift.change += effect;
      drift.breakdown.push({ name: name || 'Unknown', effect, policy: `${prefix}:${policy}` });
    }
  }
  return drift;
}

/** People forget: a day's step back toward neutral. */
export function applyReputationRecovery(reputation: number): number {
  const { rate, targetNeutral } = REPUTATION_EVENTS.naturalRecovery;
  const distance = targetNeutral - reputation;
  // Close to neutral the value rests where it is, so 49.97 is never pulled to exactly 50.
  if (Math.abs(distance) <= 0.1) return reputation;
  // The sign picks the direction: 52 falls to 51.95 and 49.8 rises to 49.85. Since the distance is
  // over 0.1 here, a step of 0.05 cannot pass neutral.
  return reputation + Math.sign(distance) * Math.min(rate, Math.abs(distance));
}

export function getReputationTier(value?: number): ReputationTier {
  // A missing or non-finite value counts as 50; others are clamped first, so -5 falls into the
  // lowest tier.
  const reputation = clampFinite(value, 0, 100, NEUTRAL);
  // Upper bounds belong to the lower tier: 20 is still notorious, while 20.5 is already bad.
  if (reputation <= 20) return 'notorious';
  if (reputation <= 40) return 'bad';
  if (reputation <= 60) return 'neutral';
  return reputation <= 80 ? 'good' : 'excellent';
}

/**
 * Folds the five tiers into three: the two above neutral are good, the two below are bad.
 */
export function getReputationClass(value?: number): ReputationClass {
  const tier = getReputationTier(value);
  if (tier === 'neutral') return 'neutral';
  return tier === 'good' || tier === 'excellent' ? 'good' : 'bad';
}

export function getReputationInfo(value?: number): TierDefinition & { tier: ReputationTier; value: number } {
  const tier = getReputationTier(value);
  // The tier comes from the exact value and the number shown is rounded afterwards, so 20.4 is
  // shown as 20 in the tier above notorious. The value is not clamped here. The tier's fields are
  // spread into a new object, so callers can change the result without touching the table.
  return { tier, ...REPUTATION_TIERS[tier], value: Math.round(toFiniteNumber(value, NEUTRAL)) };
}

/**
 * Drops the bounds of the tier and adds its effects instead.
 */
export function getReputationEffects(value?: number): Pick<TierDefinition, 'label' | 'color'> & {
  tier: ReputationTier;
  value: number;
  effects: ReputationTierEffects;
} {
  const { tier, label, color, value: rounded } = getReputationInfo(value);
  // The effects are the table's own object, shared by all callers, and must not be written to.
  return { tier, label, color, value: rounded, effects: REPUTATION_TIER_EFFECTS[tier] };
}
