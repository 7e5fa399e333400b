/*
 * Decides when a nation may become the player's vassal, on which terms it is ruled and what can be
 * asked of it. The functions return an altered copy or an answer with a reason; storing the copy,
 * charging silver and moving manpower are left to the caller. canEstablishVassal is to be asked
 * before establishVassalRelation, which repeats only the checks of type and era. A stored policy
 * may be incomplete, so the checks read it through getVassalPolicy, which fills the gaps.
 */
import { EPOCHS } from '../../content/epochs';
import { clampFinite, toFiniteNumber } from '../../platform/numbers';
import { getSocialStructureTemplate } from '../civil-war';
import * as config from '../diplomacy/config';
import type {
  Nation,
  VassalActionPayload,
  VassalActionType,
  VassalDiplomacyRequest,
  VassalPolicy,
  VassalType,
} from '../records';

/** How a vassal is ruled where its policy doesn't say. */
const DEFAULT_VASSAL_POLICY = {
  labor: 'standard',
  tradePolicy: 'preferential',
  governance: 'autonomous',
  military: 'call_to_arms',
  investmentPolicy: 'autonomous',
  diplomaticControl: 'guided',
} as const satisfies VassalPolicy;

/** What each policy may be. */
const POLICY_VALUES: Readonly<Record<keyof typeof DEFAULT_VASSAL_POLICY, readonly string[]>> = {
  labor: ['standard', 'exploitation', 'slavery'],
  tradePolicy: ['free', 'preferential', 'monopoly', 'exclusive', 'dumping', 'looting'],
  governance: ['autonomous', 'puppet_govt', 'direct_rule'],
  military: ['autonomous', 'call_to_arms', 'auto_join'],
  investmentPolicy: ['autonomous', 'guided', 'forced'],
  diplomaticControl: ['autonomous', 'guided', 'puppet'],
};

/**
 * Holds for vassals taken in peace; a war has no such ceiling, just a rising price.
 */
const MAX_PEACEFUL_VASSALS = 5;

/**
 * There is no default for controlMeasures, so readers must still expect it to be missing.
 */
export type CompleteVassalPolicy = Required<Omit<VassalPolicy, 'controlMeasures'>> &
  Pick<VassalPolicy, 'controlMeasures'>;

/**
 * The stored policy wins over the defaults key by key. A key that is present but undefined would
 * win as well, so unset policies have to be left out. Values aren't checked against POLICY_VALUES
 * here, so table lookups must expect unknown ids.
 */
export const getVassalPolicy = ({ vassalPolicy }: Pick<Nation, 'vassalPolicy'>): CompleteVassalPolicy => ({
  ...DEFAULT_VASSAL_POLICY,
  ...vassalPolicy,
});

/**
 * Looks only at the table's own keys: a plain index with 'constructor' would find an inherited
 * function and take it for a type.
 */
const findType = (type: string): config.VassalTypeConfig | undefined =>
  Object.hasOwn(config.VASSAL_TYPE_CONFIGS, type) ? config.VASSAL_TYPE_CONFIGS[type as VassalType] : undefined;

/**
 * Ends the war and starts the vassalage afresh. Relation, strength, war score and an existing
 * overlord aren't looked at: canEstablishVassal judges those.
 */
export function establishVassalRelation(nation: Nation, vassalType: VassalType, era: number): Nation {
  const type = findType(vassalType);
  if (!type) throw new Error(`无效的附庸类型: ${vassalType}`);
  if (!config.isDiplomacyUnlocked('sovereignty', vassalType, era)) {
    throw new Error(`${type.name}尚未解锁（需要时代 ${type.minEra} ${EPOCHS[type.minEra]?.name}）`);
  }
  // Military service and diplomatic control aren't stored below, so getVassalPolicy supplies
  // call_to_arms and guided when they are read.
  const { labor, trade: tradePolicy, governance } = config.VASSAL_POLICY_PRESETS[vassalType];
  return {
    ...nation,
    vassalOf: 'player',
    vassalType,
    tributeRate: type.tributeRate ?? 0,
    independencePressure: 0,
    independenceCap: 100,
    socialStructure: nation.socialStructure ?? getSocialStructureTemplate(nation.governmentType ?? 'monarchy'),
    vassalPolicy: { labor, tradePolicy, governance, investmentPolicy: 'autonomous', controlMeasures: {} },
    isAtWar: false,
    warTarget: null,
    warScore: 0,
  };
}

/** War score that turns a beaten enemy into a vassal: the more there are already, the harder. */
function getVassalWarScore(vassalCount: number): number {
  // Below three vassals the logarithm is left out: for one it would be minus infinity, for none
  // NaN. Three give 800 + 400 * log2(2) = 1200, and the ceiling of 2500 is reached at 21.
  return vassalCount < 3 ? 800 : Math.min(2500, 800 + Math.floor(400 * Math.log2(vassalCount - 1)));
}

interface VassalageContext {
  epoch: number;
  /** The player's units, by the hundred. */
  playerMilitary: number;
  /** Positive while the player leads. */
  warScore: number;
  vassalCount?: number;
}

export function canEstablishVassal(
  nation: Nation,
  vassalType: string,
  { epoch, playerMilitary, warScore, vassalCount = 0 }: VassalageContext,
): { canEstablish: boolean; reason: string | null } {
  const refuse = (reason: string) => ({ canEstablish: false, reason });
  const type = findType(vassalType);
  if (!type) return refuse('无效的附庸类型');
  if (!config.isDiplomacyUnlocked('sovereignty', vassalType, epoch)) {
    return refuse(`需要时代 ${type.minEra}（${EPOCHS[type.minEra]?.name}）解锁`);
  }
  if (nation.vassalOf) return refuse('该国已是附庸国');
  // A war is settled by the score alone: relation, strength and the limit of five don't count, as
  // this branch returns before they are checked.
  if (nation.isAtWar) {
    const required = getVassalWarScore(vassalCount);
    return toFiniteNumber(warScore) < required
      ? refuse(`战争分数不足（需要 ${required}）`)
      : { canEstablish: true, reason: null };
  }
  if (vassalCount >= MAX_PEACEFUL_VASSALS) return refuse('附庸数量过多，无法和平附庸（上限5）');
  if (toFiniteNumber(nation.relation, 50) < type.minRelation) return refuse(`关系不足（需要 ${type.minRelation}）`);
  // A missing or zero strength counts as 0.5, and the player's army as 0.1 at least, which avoids
  // a division by zero. Strength 3 against an army of 6 gives 0.5 and passes; against 5 it gives
  // 0.6 and is refused.
  if ((nation.militaryStrength || 0.5) / Math.max(0.1, playerMilitary) > 0.5) return refuse('对方军事力量过强');
  return { canEstablish: true, reason: null };
}

/** Takes over what is allowed and leaves out the rest. */
export function adjustVassalPolicy(nation: Nation, changes: VassalPolicy & { tributeRate?: number }): Nation {
  // Copied first, since the loop below writes into it. Policies missing from the fallback are
  // filled in by getVassalPolicy when read.
  const policy: VassalPolicy = {
    ...(nation.vassalPolicy ?? { diplomaticControl: 'guided', tradePolicy: 'preferential', controlMeasures: {} }),
  };
  for (const field of Object.keys(POLICY_VALUES) as (keyof typeof POLICY_VALUES)[]) {
    const value = changes[field];
    // An unknown value is skipped without an error and the old one stays: 'serfdom' leaves
    // 'standard' in place.
    if (value && POLICY_VALUES[field].includes(value)) Object.assign(policy, { [field]: value });
  }
  // Merged measure by measure, so that adding a garrison keeps the governor.
  if (changes.controlMeasures) policy.controlMeasures = { ...policy.controlMeasures, ...changes.controlMeasures };
  const adjusted: Nation = { ...nation, vassalPolicy: policy };
  if (typeof changes.tributeRate === 'number') {
    const usual = findType(nation.vassalType ?? '')?.tributeRate ?? 0.1;
    // With a usual rate of 0.1 a wish for 0.5 becomes 0.15 and one for 0 becomes 0.05, so such a
    // tribute can't be waived.
    adjusted.tributeRate = clampFinite(changes.tributeRate, usual * 0.5, usual * 1.5, nation.tributeRate ?? usual);
  }
  return adjusted;
}

/**
 * Any reason but 'released' costs 30 points of relation instead of adding 20.
 */
export function releaseVassal(nation: Nation, reason = 'released'): Nation {
  return {
    ...nation,
    vassalOf: null,
    vassalType: null,
    tributeRate: 0,
    independencePressure: 0,
    independenceCap: 100,
    relation: clampFinite(toFiniteNumber(nation.relation, 50) + (reason === 'released' ? 20 : -30), 0, 100),
  };
}

export function canVassalPerformDiplomacy(
  nation: Nation,
  actionKind: 'alliance' | 'treaty' | 'trade' | (string & {}),
): { allowed: boolean; reason: string | null } {
  const refuse = (reason: string) => ({ allowed: false, reason });
  if (nation.vassalOf === 'player') {
    const { diplomaticControl, tradePolicy } = getVassalPolicy(nation);
    if (actionKind === 'alliance' && diplomaticControl !== 'autonomous') return refuse('当前外交政策禁止独立结盟');
    if (actionKind === 'treaty' && diplomaticControl === 'puppet') return refuse('傀儡外交政策禁止独立签署条约');
    if (actionKind === 'trade' && ['monopoly', 'exclusive', 'looting'].includes(tradePolicy)) {
      return refuse('当前贸易政策禁止独立贸易');
    }
  }
  return { allowed: true, reason: null };
}

/** Under guidance a vassal asks before it acts. */
export function requiresVassalDiplomacyApproval(nation: Nation | undefined): boolean {
  // No nation gives false. A vassal whose policy doesn't mention diplomatic control is under
  // 'guided' and has to ask.
  return (
    nation?.vassalOf === 'player' && !nation.isAnnexed && getVassalPolicy(nation).diplomaticControl !== 'autonomous'
  );
}

interface VassalRequestParts {
  vassal?: Pick<Nation, 'id' | 'name'> | null;
  target?: Pick<Nation, 'id' | 'name'> | null;
  actionType: VassalActionType;
  payload?: VassalActionPayload;
  tick?: number;
  source?: 'ai' | 'player';
}

export function buildVassalDiplomacyRequest({
  vassal,
  target,
  actionType,
  payload = {},
  tick = 0,
  source = 'ai',
}: VassalRequestParts): VassalDiplomacyRequest {
  return {
    vassalId: vassal?.id ?? null,
    vassalName: vassal?.name || '附庸国',
    targetId: target?.id ?? null,
    targetName: target?.name || '未知国家',
    actionType,
    payload,
    requestedDay: tick,
    source,
  };
}

type ForceAnswer = { success: true; manpower: number; message: string } | { success: false; message: string };

/** Volunteers for the player's wars. The caller takes them from the vassal. */
export function requestExpeditionaryForce(nation: Nation): ForceAnswer {
  const obligation = findType(nation.vassalType ?? '')?.militaryObligation;
  if (obligation !== 'expeditionary' && obligation !== 'auto_join') {
    return { success: false, message: '该附庸国没有派遣远征军的义务' };
  }
  const available = toFiniteNumber(nation.manpower);
  // The least that passes, 1000, still yields 100 volunteers.
  if (available < 1000) return { success: false, message: '附庸国人力不足' };
  const manpower = Math.floor(available * 0.1);
  return { success: true, manpower, message: `${nation.name} 派遣了 ${manpower} 名志愿军支援前线。` };
}

type CallToArmsAnswer = { success: true; cost: number; message: string } | { success: false; message: string };

/** `silver`: what the player can pay. */
export function requestWarParticipation(nation: Nation, _target: unknown, silver: number): CallToArmsAnswer {
  const refuse = (message: string): CallToArmsAnswer => ({ success: false, message });
  const id = getVassalPolicy(nation).military;
  const policy = Object.hasOwn(config.MILITARY_POLICY_DEFINITIONS, id)
    ? config.MILITARY_POLICY_DEFINITIONS[id]
    : undefined;
  // An id without a definition is refused like a policy that forbids the call, and the message
  // then shows the bare id.
  if (!policy?.canCallToArms) return refuse(`当前军事政策(${policy?.name ?? id})不允许战争征召`);
  if (policy.autoJoinWar) return refuse('该附庸国会自动参战，无需手动征召');
  // A flat 500 plus a tenth of the vassal's wealth, rounded down: 12,345 gives 1734. Nothing is
  // paid here; the caller gets the cost.
  const cost = 500 + Math.floor(toFiniteNumber(nation.wealth) * 0.1);
  if (toFiniteNumber(silver) < cost) return refuse(`资金不足，需要 ${cost} 银币`);
  if (toFiniteNumber(nation.relation, 50) < 40) return refuse('关系过低，拒绝参战');
  return { success: true, cost, message: `${nation.name} 同意参战，花费 ${cost} 银币。` };
}
