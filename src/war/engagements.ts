/*
 * Builds, repairs and steers the records of battles that run for days. createEngagement picks a
 * type, draws a phase schedule and sums up both sides' troops in one Engagement, or gives null
 * when a side is empty. The functions that set a stance, add reinforcements, work out supplies or
 * describe the status first pass their record through normalizeEngagement, which fills gaps and
 * returns a copy, so callers must keep what they get back. chooseEngagementStance and
 * finalizeEngagementResult read the record as it stands. Nothing is remembered between calls.
 */
import type { PerResource } from '../content/records';
import { clampFinite, toFiniteNumber } from '../platform/numbers';
import { getCorpsMorale, mergeCorpsUnits } from './corps';
import { getZoneAt } from './front-line';
import { createId } from './ids';
import type {
  Army,
  BattleStance,
  BattleStanceId,
  Corps,
  Engagement,
  EngagementLogEntry,
  EngagementPhase,
  EngagementResult,
  EngagementSide,
  EngagementType,
  EngagementTypeId,
  FrontSide,
  General,
  PerSide,
  WarFront,
} from './records';
import { addUnitMaps, forEachUnit, sumUnitCounts } from './units';

// Battles between corps that last for days: what they are, how they begin, and what may be ordered in them.

export const ENGAGEMENT_TYPES: Readonly<Record<EngagementTypeId, EngagementType>> = {
  probe: {
    name: '试探接敌',
    duration: { min: 5, max: 15 },
    phaseTemplate: ['接敌试探', '局部拉扯', '脱离判定'],
    baseCasualtyRate: 0.012,
    dailyCasualtyRate: 0.003,
    lineImpact: 1.1,
    warScoreImpact: 0.8,
    moraleSwing: 5,
    targetPhaseDays: 3,
  },
  assault: {
    name: '主力决战',
    duration: { min: 15, max: 120 },
    phaseTemplate: ['前锋接敌', '主力相持', '优势扩张', '决胜压迫'],
    baseCasualtyRate: 0.028,
    dailyCasualtyRate: 0.006,
    lineImpact: 1.8,
    warScoreImpact: 1.4,
    moraleSwing: 10,
    targetPhaseDays: 6,
  },
  siege: {
    name: '攻坚围城',
    duration: { min: 50, max: 300 },
    phaseTemplate: ['合围布势', '炮击消耗', '突破攻坚', '守军崩溃'],
    baseCasualtyRate: 0.008,
    dailyCasualtyRate: 0.002,
    lineImpact: 1.2,
    warScoreImpact: 1.7,
    moraleSwing: 6,
    targetPhaseDays: 14,
  },
};

/** What old saves call the types. */
const LEGACY_ENGAGEMENT_TYPES: Readonly<Record<string, EngagementTypeId>> = {
  skirmish: 'probe',
  pitched_battle: 'assault',
  siege: 'siege',
};

/**
 * Factors around 1 that scale how a side does. The supply factor of 0.82 for a withdrawal, for
 * instance, takes 18 percent off the battle upkeep in getEngagementSupplyNeed, before rounding.
 * Each key must equal the id inside its entry, because createEngagement stores that id as the plan
 * and getBattleStance later looks it up as a key.
 */
export const BATTLE_STANCES: Readonly<Record<BattleStanceId, BattleStance>> = {
  steady: {
    id: 'steady',
    name: '稳步推进',
    desc: '压低伤亡和补给压力，缓慢积累优势。',
    attack: 1.02,
    defense: 1.05,
    casualtyTaken: 0.88,
    casualtyInflict: 0.96,
    line: 0.9,
    morale: 1.06,
    supply: 0.94,
  },
  shock: {
    id: 'shock',
    name: '集中突击',
    desc: '追求突破和战分，但更吃补给也更容易失血。',
    attack: 1.18,
    defense: 0.92,
    casualtyTaken: 1.18,
    casualtyInflict: 1.16,
    line: 1.28,
    morale: 0.96,
    supply: 1.18,
  },
  hold: {
    id: 'hold',
    name: '固守消耗',
    desc: '用阵地和时间换取稳态，适合拖住敌军。',
    attack: 0.88,
    defense: 1.2,
    casualtyTaken: 0.82,
    casualtyInflict: 0.9,
    line: 0.68,
    morale: 1.14,
    supply: 0.9,
  },
  withdraw: {
    id: 'withdraw',
    name: '有序脱离',
    desc: '优先保存兵力并尽快脱离会战。',
    attack: 0.6,
    defense: 0.84,
    casualtyTaken: 0.76,
    casualtyInflict: 0.64,
    line: 0.32,
    morale: 1.02,
    supply: 0.82,
  },
};

const SIDE_LABELS: Readonly<PerSide<string>> = { attacker: '攻方', defender: '守方' };
/**
 * Stands in where a schedule or a record gives no phase label. The text is the probe's first
 * phase; assaults and sieges open with labels of their own.
 */
const FIRST_PHASE = '接敌试探';
const LOG_LENGTH = 20;

/**
 * Object.hasOwn keeps inherited names such as 'toString' from passing as stances. The guard also
 * narrows the type, so an id that passes can index the table without a cast.
 */
const isStance = (id: unknown): id is BattleStanceId => typeof id === 'string' && Object.hasOwn(BATTLE_STANCES, id);

export function getBattleStance(id: string | undefined): BattleStance {
  return isStance(id) ? BATTLE_STANCES[id] : BATTLE_STANCES.steady;
}

/**
 * Current names win, then the old ones, then 'assault'. A record without engagementType but with
 * battleType 'skirmish' becomes a probe, and a pair of unknown names becomes an assault, so the
 * result can always index ENGAGEMENT_TYPES.
 */
export function resolveEngagementType(engagementType?: string, battleType?: string): EngagementTypeId {
  if (engagementType && Object.hasOwn(ENGAGEMENT_TYPES, engagementType)) return engagementType as EngagementTypeId;
  const legacy = battleType && Object.hasOwn(LEGACY_ENGAGEMENT_TYPES, battleType);
  return (legacy && LEGACY_ENGAGEMENT_TYPES[battleType]) || 'assault';
}

/**
 * Both ends can come up: for -1 and 2 the span is 4, which gives -1, 0, 1 or 2. A reversed range
 * yields min.
 */
export function randomIntInclusive(min: number, max: number): number {
  return max < min ? min : min + Math.floor(Math.random() * (max - min + 1));
}

/** The phases last as many days as the whole battle; each has at least two as long as there are enough. */
export function buildPhaseSchedule(type: EngagementTypeId): { totalDays: number; schedule: EngagementPhase[] } {
  const { duration, phaseTemplate, targetPhaseDays } = ENGAGEMENT_TYPES[type];
  const totalDays = randomIntInclusive(duration.min, duration.max);
  // Long battles get more phases than the template names, short ones never fewer. A siege of 100
  // days has round(100 / 14) = 7 phases of usually 14 days, while a probe of 5 days would round to
  // 2 and is raised to the 3 of its template.
  const count = Math.max(phaseTemplate.length, Math.round(totalDays / targetPhaseDays));
  const usual = Math.max(2, Math.floor(totalDays / count));
  const schedule: EngagementPhase[] = [];
  let left = totalDays;
  for (let index = 0; index < count; index += 1) {
    const later = count - index - 1;
    // The last phase takes whatever is left, which makes the durations add up to totalDays.
    // Earlier ones run from one day under to two days over the usual length, capped so that two
    // days remain for each later phase. The floor of 2 outranks that cap: 5 days over 3 phases
    // come out as 2, 2 and 1.
    const days = later === 0 ? left : Math.max(2, Math.min(left - 2 * later, usual + randomIntInclusive(-1, 2)));
    // Past the end of the template its last label repeats, so a siege of 7 phases shows 守军崩溃 from
    // the fourth to the seventh.
    schedule.push({ index, label: phaseTemplate[index] ?? phaseTemplate.at(-1)!, duration: days });
    left -= days;
  }
  return { totalDays, schedule };
}

export interface EngagementOrder {
  attackerCorps?: Corps | null;
  defenderCorps?: Corps | null;
  /** These count before the single corps; the first one leads. */
  attackerCorpsList?: readonly Corps[] | null;
  defenderCorpsList?: readonly Corps[] | null;
  attackerGeneral?: General | null;
  defenderGeneral?: General | null;
  front?: WarFront | null;
  battleType?: string;
  engagementType?: string;
  battlePlan?: Partial<PerSide<string>>;
  epoch?: number;
  currentDay?: number;
}

/** null: a side has no troops. */
export function createEngagement(order: EngagementOrder): Engagement | null {
  const { front = null, battlePlan = {}, epoch = 0, currentDay = 0 } = order;
  const attackers = listCorps(order.attackerCorpsList, order.attackerCorps);
  const defenders = listCorps(order.defenderCorpsList, order.defenderCorps);
  // A missing or unknown plan becomes 'steady' here, so the battle plan and both sides hold ids
  // that exist in BATTLE_STANCES.
  const plan = { attacker: getBattleStance(battlePlan.attacker).id, defender: getBattleStance(battlePlan.defender).id };
  const attacker = createSide('attacker', attackers, order.attackerGeneral, plan.attacker);
  const defender = createSide('defender', defenders, order.defenderGeneral, plan.defender);
  // Tested on the merged units, since a side may have corps and still no soldiers in them. The id
  // and the random schedule are drawn only after this point.
  if (sumUnitCounts(attacker.initialUnits) <= 0 || sumUnitCounts(defender.initialUnits) <= 0) return null;

  const engagementType = resolveEngagementType(order.engagementType, order.battleType);
  const { name, duration } = ENGAGEMENT_TYPES[engagementType];
  const { totalDays, schedule } = buildPhaseSchedule(engagementType);
  const phase = schedule[0]?.label ?? FIRST_PHASE;
  // A round is a day, so maxRounds repeats totalDays, just as battleType and typeName repeat the
  // type and its name. expectedDuration is copied so that a change to the record can't reach the
  // shared type table.
  return {
    id: createId('battle'),
    frontId: front?.id ?? null,
    engagementType,
    engagementName: name,
    battleType: engagementType,
    typeName: name,
    battlePlan: plan,
    currentRound: 0,
    totalDays,
    maxRounds: totalDays,
    phaseSchedule: schedule,
    phaseIndex: 0,
    phase,
    phaseDayProgress: 0,
    phaseDaysRemaining: schedule[0]?.duration ?? 0,
    startDay: currentDay,
    epoch,
    status: 'active',
    attacker,
    defender,
    momentum: 50,
    phaseReports: [],
    roundLog: [],
    totalLineShift: 0,
    totalWarScoreDelta: 0,
    lastResolvedPhaseDay: 0,
    latestPhaseOutcome: null,
    frontSnapshot: snapshotFrontForEngagement(front),
    expectedDuration: { ...duration },
    analysis: createEngagementAnalysis({ phase, expectedDuration: duration, engagementName: name }),
    supplyConsumed: { attacker: {}, defender: {} },
    result: null,
  };
}

/**
 * A filled list wins and the single corps is then ignored, not added to it. With neither, the side
 * ends up without troops and createEngagement gives null.
 */
function listCorps(list: readonly Corps[] | null | undefined, single: Corps | null | undefined): readonly Corps[] {
  if (list?.length) return list;
  return single ? [single] : [];
}

function createSide(
  side: FrontSide,
  corpsList: readonly Corps[],
  general: General | null | undefined,
  plan: BattleStanceId,
): EngagementSide {
  const leading = corpsList[0];
  const units = mergeCorpsUnits(corpsList);
  // A plain mean over the corps, not weighted by size: a large corps at 40 and a small one at 80
  // give 60. Without corps this is 0 / 0, and the NaN is replaced by 100 below.
  const morale = corpsList.reduce((sum, corps) => sum + getCorpsMorale(corps), 0) / corpsList.length;
  // The first corps lends its id and, where no general is passed, its generalId. currentUnits is a
  // separate copy, so that losses can be taken from it while initialUnits keeps the strength that
  // chooseEngagementStance measures against.
  return {
    corpsId: leading?.id ?? null,
    corpsName: corpsList.map(({ name }) => name).join('、') || SIDE_LABELS[side],
    corpsIds: corpsList.map(({ id }) => id),
    initialUnits: units,
    currentUnits: { ...units },
    generalId: general?.id ?? leading?.generalId ?? null,
    generalName: general?.name ?? null,
    morale: Math.round(toFiniteNumber(morale, 100)),
    totalCasualties: {},
    plan,
    withdrawRequested: false,
    withdrawRequestedDay: null,
  };
}

export function snapshotFrontForEngagement(
  front: Pick<WarFront, 'linePosition'> | null | undefined,
): Engagement['frontSnapshot'] {
  // Without a front the line counts as 50, the midpoint, and the zone is looked up there. The
  // snapshot keeps this number even when the front's own line moves on.
  const linePosition = toFiniteNumber(front?.linePosition, 50);
  const { name, category } = getZoneAt(linePosition);
  return { linePosition, zoneName: name, zoneCategory: category };
}

export function describeDuration({ min, max }: Engagement['expectedDuration']): string {
  return `${min}-${max}天`;
}

export function createEngagementAnalysis({
  phase,
  expectedDuration,
  engagementName,
}: Pick<Engagement, 'phase' | 'expectedDuration' | 'engagementName'>): Engagement['analysis'] {
  return {
    currentStage: phase || FIRST_PHASE,
    durationBand: describeDuration(expectedDuration),
    counterSummary: '双方正在重新编组，尚未形成明确压制。',
    outcomeSummary: `${engagementName}刚开始，双方正在试探阵形和火力。`,
  };
}

export function isEngagementActive(engagement: Pick<Engagement, 'status'> | null | undefined): boolean {
  return engagement?.status === 'active';
}

/** A copy of a stored engagement with everything that today's rules need; what is no record stays as it is. */
export function normalizeEngagement<T extends Engagement | null | undefined>(engagement: T): T {
  if (typeof engagement !== 'object' || engagement === null) return engagement;
  const stored: Partial<Engagement> = engagement;
  const engagementType = resolveEngagementType(stored.engagementType, stored.battleType);
  const { name, duration } = ENGAGEMENT_TYPES[engagementType];
  // Either name for the length is accepted, totalDays first. A record with neither gets the
  // longest duration of its type, such as 120 days for an assault.
  const totalDays = toFiniteNumber(stored.totalDays, toFiniteNumber(stored.maxRounds, duration.max));
  const phaseSchedule = stored.phaseSchedule?.length
    ? stored.phaseSchedule
    : buildPhaseSchedule(engagementType).schedule;
  // An index past the end is pulled back to the last phase: 9 in a schedule of 4 becomes 3. The
  // upper bound can't be negative, because an empty schedule has just been replaced.
  const phaseIndex = clampFinite(stored.phaseIndex, 0, phaseSchedule.length - 1, 0);
  const current = phaseSchedule[phaseIndex];
  const phaseDayProgress = toFiniteNumber(stored.phaseDayProgress);
  // Fallback for a record without phaseDaysRemaining: 2 days into a phase of 6 leave 4, and
  // progress beyond the phase's length leaves 0.
  const remaining = Math.max(0, (current?.duration ?? 0) - phaseDayProgress);
  // The battle plan outranks the side's own plan, and a value that is no known stance is passed
  // over: 'retreat' in the plan and 'hold' on the side give 'hold'.
  const planOf = (side: FrontSide): BattleStanceId =>
    [stored.battlePlan?.[side], stored[side]?.plan].find(isStance) ?? 'steady';
  const battlePlan = { attacker: planOf('attacker'), defender: planOf('defender') };
  // The stored fields go in first, so that those without a default here, such as id, status and
  // result, survive while the repaired ones overwrite theirs. The copy is shallow: phaseSchedule,
  // phaseReports and roundLog may still be the input's own arrays, so replace them instead of
  // pushing to them.
  const normalized = {
    ...stored,
    engagementType,
    engagementName: stored.engagementName ?? name,
    battleType: stored.battleType ?? engagementType,
    typeName: stored.typeName ?? name,
    battlePlan,
    currentRound: toFiniteNumber(stored.currentRound),
    totalDays,
    maxRounds: totalDays,
    phaseSchedule,
    phaseIndex,
    phase: stored.phase ?? current?.label ?? FIRST_PHASE,
    phaseDayProgress,
    phaseDaysRemaining: toFiniteNumber(stored.phaseDaysRemaining, remaining),
    attacker: normalizeSide('attacker', stored.attacker, battlePlan.attacker),
    defender: normalizeSide('defender', stored.defender, battlePlan.defender),
    momentum: toFiniteNumber(stored.momentum, 50),
    phaseReports: stored.phaseReports ?? [],
    roundLog: stored.roundLog ?? [],
    totalLineShift: toFiniteNumber(stored.totalLineShift),
    totalWarScoreDelta: toFiniteNumber(stored.totalWarScoreDelta),
    lastResolvedPhaseDay: toFiniteNumber(stored.lastResolvedPhaseDay),
    latestPhaseOutcome: stored.latestPhaseOutcome ?? null,
    frontSnapshot: stored.frontSnapshot ?? snapshotFrontForEngagement(null),
    expectedDuration: stored.expectedDuration ?? { ...duration },
  };
  // The analysis comes last because its default text is built from the phase, duration and name
  // filled in just before.
  return { ...normalized, analysis: stored.analysis ?? createEngagementAnalysis(normalized) } as T;
}

function normalizeSide(
  side: FrontSide,
  stored: Partial<EngagementSide> | undefined,
  plan: BattleStanceId,
): EngagementSide {
  const corpsId = stored?.corpsId ?? null;
  // Values before the spread give way to the record, values after it have the last word. The plan
  // is the caller's, which keeps side and battle plan in agreement. The unit maps are new objects,
  // and a record without currentUnits starts from its initial strength.
  return {
    generalId: null,
    generalName: null,
    ...stored,
    corpsId,
    corpsName: stored?.corpsName ?? SIDE_LABELS[side],
    // Once a side was a single corps.
    corpsIds: stored?.corpsIds ?? (corpsId ? [corpsId] : []),
    initialUnits: { ...stored?.initialUnits },
    currentUnits: { ...(stored?.currentUnits ?? stored?.initialUnits) },
    totalCasualties: { ...stored?.totalCasualties },
    morale: toFiniteNumber(stored?.morale, 100),
    plan,
    withdrawRequested: stored?.withdrawRequested === true,
    withdrawRequestedDay: stored?.withdrawRequestedDay ?? null,
  };
}

/** What a commander does next. Computer nations choose so, and the player's generals too after each phase. */
export function chooseEngagementStance(
  engagement: Engagement | null | undefined,
  side: FrontSide,
  general: Pick<General, 'traits'> | null | undefined,
): BattleStanceId {
  const own = engagement?.[side];
  const enemy = engagement?.[side === 'attacker' ? 'defender' : 'attacker'];
  const troops = sumUnitCounts(own?.currentUnits);
  const morale = toFiniteNumber(own?.morale, 50);
  // Decided before any look at the general, so even an aggressive one pulls out below a fifth of
  // the starting strength or below morale 25. Of 10,000 men at the start, 1,999 withdraw while
  // 2,000 may stay.
  if (troops < 0.2 * Math.max(1, sumUnitCounts(own?.initialUnits)) || morale < 25) return 'withdraw';

  const enemyMorale = toFiniteNumber(enemy?.morale, 50);
  const ratio = troops / Math.max(1, sumUnitCounts(enemy?.currentUnits));
  const momentum = toFiniteNumber(engagement?.momentum, 50);
  // Momentum is kept from the attacker's point of view and mirrored for the defender: 65 is an
  // edge of 65 for one and 35 for the other, who then counts as disfavoured.
  const edge = side === 'attacker' ? momentum : 100 - momentum;
  const isFavoured = edge > 60 || ratio > 1.3 || (morale > 70 && enemyMorale < 40);
  // Both flags can hold at once: an attacker with momentum 65 and 6,000 men against 10,000 is
  // favoured by the edge and disfavoured by the ratio of 0.6. The order of the tests below
  // decides, so he withdraws without a general but goes on steadily under a defensive one.
  const isDisfavoured = edge < 40 || ratio < 0.7;

  if (!general) return isDisfavoured ? 'withdraw' : isFavoured ? 'steady' : 'hold';
  const { traits } = general;
  // Traits are tried in this order and the first that applies decides. A cunning general whose
  // enemy has morale 35 or more falls through to the default, which holds where a side without a
  // general would withdraw.
  if (traits.includes('aggressive')) return isDisfavoured ? 'steady' : 'shock';
  if (traits.includes('defensive')) return isFavoured ? 'steady' : 'hold';
  if (traits.includes('swift')) return isDisfavoured ? 'withdraw' : isFavoured ? 'shock' : 'steady';
  if (traits.includes('cunning') && enemyMorale < 35) return 'shock';
  return isDisfavoured ? 'hold' : 'steady';
}

/** An order to withdraw stands, whatever is ordered later. */
export function setEngagementStance(engagement: Engagement, side: FrontSide, stanceId: string): Engagement {
  // A missing side gives back the input itself; later exits return a copy, even when the stance id
  // is unknown and nothing changes.
  if (!engagement?.[side]) return engagement;
  const copy = normalizeEngagement(engagement);
  const isWithdrawal = stanceId === 'withdraw' || stanceId === 'retreat';
  const plan = isWithdrawal ? 'withdraw' : stanceId;
  if (!isStance(plan)) return copy;
  // Both places have to be written. normalizeEngagement reads battlePlan first and puts it over
  // the side's plan, so a stance set on the side alone would be lost at the next call.
  copy.battlePlan = { ...copy.battlePlan, [side]: plan };
  copy[side] = { ...copy[side], plan };
  if (!isWithdrawal) return copy;
  // Later orders don't clear this flag: a 'hold' given afterwards changes the plan, but
  // withdrawRequested stays true. The day recorded is the current round.
  copy[side] = { ...copy[side], withdrawRequested: true, withdrawRequestedDay: copy.currentRound };
  const outcomeSummary = `${SIDE_LABELS[side]}已下令有序脱离，将在数日后尝试退出会战。`;
  copy.analysis = { ...copy.analysis, outcomeSummary };
  return copy;
}

export function reinforceEngagement(
  engagement: Engagement,
  side: FrontSide,
  units: Army,
  corps?: Pick<Corps, 'id' | 'name'> | null,
): Engagement {
  if (!engagement?.[side]) return engagement;
  const copy = normalizeEngagement(engagement);
  const before = copy[side];
  // A corps may send men more than once, yet its id and name are listed once. Without a corps the
  // lists stay as they are, though the troops still join.
  const isNew = corps && !before.corpsIds.includes(corps.id);
  // Morale rises by 8 whatever the number of men, up to 100, so 95 becomes 100. initialUnits stays
  // at the opening strength, which lets reinforcements lift a side back over the withdrawal
  // threshold.
  copy[side] = {
    ...before,
    currentUnits: addUnitMaps(before.currentUnits, units),
    morale: Math.min(100, before.morale + 8),
    corpsIds: isNew ? [...before.corpsIds, corps.id] : before.corpsIds,
    corpsName: isNew ? `${before.corpsName}、${corps.name || corps.id}` : before.corpsName,
  };
  const name = corps ? corps.name || corps.id : '增援';
  const text = `${SIDE_LABELS[side]}援军抵达（${name}，${sumUnitCounts(units)}人）。`;
  copy.roundLog = appendLog(copy, { events: [text], isReinforcement: true });
  return copy;
}

/** The engagement's log with one more entry of the current round. */
export function appendLog(
  { roundLog, currentRound, phase }: Engagement,
  entry: Omit<EngagementLogEntry, 'round' | 'phase'>,
): EngagementLogEntry[] {
  // Keeps the newest LOG_LENGTH entries, so the 21st pushes out the first. The result is a new
  // array that the caller must store.
  return [...roundLog, { round: currentRound, phase, ...entry }].slice(-LOG_LENGTH);
}

/** Goods a soldier and day. */
const ENGAGEMENT_UPKEEP_PER_TROOP = { food: 0.5, silver: 0.3 } as const;
const GUNPOWDER_PER_TROOP = 0.3;
const AMMUNITION_PER_TROOP = 0.4;
/** Beyond this many soldiers a larger army needs less a head. */
const FULL_UPKEEP_TROOPS = 100_000;

/** What the battle uses up today for one side, on top of the army's usual upkeep. */
export function getEngagementSupplyNeed(engagement: Engagement, side: FrontSide, epoch = 0): PerResource {
  const { currentUnits, plan } = normalizeEngagement(engagement)[side];
  const { supply } = getBattleStance(plan);
  // Each good is rounded up on its own, after the stance factor. 1,001 men on 'steady' need 1,001
  // * 0.5 * 0.94 = 470.47, so 471 food, and 283 silver.
  const need = (troops: number, perTroop: number): number => Math.ceil(countForUpkeep(troops) * perTroop * supply);
  const troops = sumUnitCounts(currentUnits);
  const needs: PerResource = {
    food: need(troops, ENGAGEMENT_UPKEEP_PER_TROOP.food),
    silver: need(troops, ENGAGEMENT_UPKEEP_PER_TROOP.silver),
  };
  let gunners = 0;
  forEachUnit(currentUnits, ({ category }, count) => {
    if (category === 'gunpowder') gunners += count;
  });
  // Gunners are already in the food and silver counts, and these goods come on top. Epoch 4 asks
  // for gunpowder, epoch 5 and later for ammunition too; with the default epoch of 0 neither key
  // appears.
  if (gunners > 0 && epoch >= 4) needs.gunpowder = need(gunners, GUNPOWDER_PER_TROOP);
  if (gunners > 0 && epoch >= 5) needs.ammunition = need(gunners, AMMUNITION_PER_TROOP);
  return needs;
}

function countForUpkeep(troops: number): number {
  if (troops <= FULL_UPKEEP_TROOPS) return troops;
  return FULL_UPKEEP_TROOPS + Math.floor(Math.sqrt(troops - FULL_UPKEEP_TROOPS) * Math.sqrt(FULL_UPKEEP_TROOPS));
}

const REASON_LABELS: Readonly<Record<string, string>> = {
  annihilation: '全歼',
  morale_collapse: '士气崩溃',
  withdrawal: '有序脱离',
  timeout: '阶段结束',
};

export function getEngagementStatusText(engagement: Engagement | null | undefined): string {
  const current = normalizeEngagement(engagement);
  if (!current) return '未知';
  if (isEngagementActive(current)) return `${current.phase} · 距下次结算 ${current.phaseDaysRemaining} 天`;
  const reason = current.result?.reason ?? '';
  // An ended battle without a result, or with a reason that has no label, reads 已结束.
  return (Object.hasOwn(REASON_LABELS, reason) && REASON_LABELS[reason]) || '已结束';
}

/**
 * Only builds the result; putting it on the engagement and ending the battle is left to the
 * caller. The record isn't normalized here, so both sides must be present. totalDays is the days
 * fought, not those planned. The unit maps are copied, the line shift keeps one decimal (3.14
 * becomes 3.1) and the war score none.
 */
export function finalizeEngagementResult(engagement: Engagement, winner: FrontSide, reason: string): EngagementResult {
  const { attacker, defender, currentRound } = engagement;
  return {
    winner,
    reason,
    finalized: true,
    totalRounds: currentRound,
    totalDays: currentRound,
    finalMomentum: engagement.momentum,
    attackerSurvivors: { ...attacker.currentUnits },
    defenderSurvivors: { ...defender.currentUnits },
    attackerCasualties: { ...attacker.totalCasualties },
    defenderCasualties: { ...defender.totalCasualties },
    totalLineShift: Math.round(engagement.totalLineShift * 10) / 10,
    totalWarScoreDelta: Math.round(engagement.totalWarScoreDelta),
  };
}
