/*
 * Checks battles from their creation to their result, mostly by playing whole days through
 * advanceEngagementDay. The helpers at the top build corps and battles from plain unit maps and
 * play them to the end without generals. Tests that need an exact course fix Math.random; the
 * others run on real chance and check only what must hold for every draw, such as sums and order.
 */
import { afterEach, describe, expect, it, vi } from 'vitest';
import { createCorps } from './corps';
import { advanceEngagementDay, resolveEngagementPhase } from './engagement-day';
import type { EngagementDayInput } from './engagement-strength';
import {
  buildPhaseSchedule,
  chooseEngagementStance,
  createEngagement,
  type EngagementOrder,
  getEngagementStatusText,
  getEngagementSupplyNeed,
  normalizeEngagement,
  reinforceEngagement,
  setEngagementStance,
} from './engagements';
import type { Army, Engagement, EngagementTypeId, WarFront } from './records';
import { sumUnitCounts } from './units';

// A fixed Math.random must not leak into the tests that rely on real chance.
afterEach(() => vi.restoreAllMocks());

const corps = (units: Army, name = '第一军团', morale = 100) => ({ ...createCorps(name), units, morale });

/**
 * The order is spread last, so a test can replace either corps through it. The non-null assertion
 * holds only while both sides have troops, since createEngagement returns null otherwise.
 */
function engagement(attackers: Army, defenders: Army, order: EngagementOrder = {}): Engagement {
  return createEngagement({ attackerCorps: corps(attackers), defenderCorps: corps(defenders), ...order })!;
}

function fightToTheEnd(battle: Engagement, input?: EngagementDayInput): Engagement {
  let day = battle;
  for (let i = 0; day.status === 'active'; i += 1) {
    // Makes a battle that never ends fail after totalDays instead of looping forever.
    expect(i).toBeLessThan(day.totalDays);
    day = advanceEngagementDay(day, null, null, input);
  }
  return day;
}

describe('a schedule', () => {
  it('shares out all days of the battle', () => {
    for (const type of ['probe', 'assault', 'siege'] as const) {
      // The lengths are drawn at random, so one pass would prove little.
      for (let i = 0; i < 100; i += 1) {
        const { totalDays, schedule } = buildPhaseSchedule(type);
        expect(schedule.reduce((sum, { duration }) => sum + duration, 0)).toBe(totalDays);
        expect(Math.min(...schedule.map(({ duration }) => duration))).toBeGreaterThan(0);
      }
    }
  });

  it('fits the shortest probe', () => {
    // The lowest draw gives a probe of 5 days, which must still leave a day for each of the three
    // phases.
    vi.spyOn(Math, 'random').mockReturnValue(0);
    expect(buildPhaseSchedule('probe').schedule.map(({ duration }) => duration)).toEqual([2, 2, 1]);
  });
});

describe('a battle of corps', () => {
  it.each<EngagementTypeId>(['probe', 'assault', 'siege'])('fought as a %s loses no soldier from the books', (type) => {
    const army = { militia: 3000, archer: 800, trebuchet: 20 };
    const battle = fightToTheEnd(engagement(army, { spearman: 2500, chariot: 300 }, { engagementType: type }));
    const { result } = battle;
    expect(result).toMatchObject({ finalized: true, totalDays: battle.currentRound });
    for (const side of [battle.attacker, battle.defender]) {
      const fallen = sumUnitCounts(side.totalCasualties);
      expect(fallen).toBeGreaterThan(0);
      // Survivors and fallen must add up to the initial troops, pursuit included. This works
      // because nobody is reinforced here: reinforcements don't raise initialUnits.
      expect(sumUnitCounts(side.currentUnits) + fallen).toBe(sumUnitCounts(side.initialUnits));
    }
    // Fails if the result is drawn up before the pursuit losses are taken.
    expect(result?.attackerSurvivors).toEqual(battle.attacker.currentUnits);
  });

  it('needs troops on both sides', () => {
    expect(createEngagement({ attackerCorps: corps({}), defenderCorps: corps({ militia: 1 }) })).toBeNull();
  });

  it('gathers several corps', () => {
    const list = [corps({ militia: 5 }, '甲', 90), corps({ militia: 5, archer: 1 }, '乙', 81)];
    const { attacker } = engagement({}, { militia: 1 }, { attackerCorpsList: list });
    // Morale is the plain mean of the corps: (90 + 81) / 2 = 85.5, rounded to 86. Weighted by
    // their 5 and 6 soldiers it would be about 85.1 and give 85.
    expect(attacker).toMatchObject({ corpsName: '甲、乙', morale: 86, currentUnits: { militia: 10, archer: 1 } });
  });

  it('resolves a phase on its last day only, and costs both sides soldiers every day', () => {
    let day = engagement({ militia: 1000 }, { militia: 1000 }, { engagementType: 'assault' });
    const first = day.phaseSchedule[0]!.duration;
    // Stops one day short of the end of the phase; the day after the loop is the one that settles
    // it.
    for (let i = 1; i < first; i += 1) {
      day = advanceEngagementDay(day, null, null);
      expect(day).toMatchObject({ lastResolvedPhaseDay: 0, latestPhaseOutcome: null });
      for (const { totalCasualties } of [day.attacker, day.defender])
        expect(totalCasualties.militia).toBeGreaterThan(0);
    }
    day = advanceEngagementDay(day, null, null);
    // The battle already stands at the start of the second phase, while the report below still
    // names the first.
    expect(day).toMatchObject({ lastResolvedPhaseDay: first, phaseIndex: 1, phase: '主力相持', phaseDayProgress: 0 });
    expect(day.latestPhaseOutcome?.phase).toBe('前锋接敌');
  });

  it('leaves the given record alone', () => {
    const battle = engagement({ militia: 1000 }, { militia: 1000 });
    // A deep copy, so that a write into a nested side or unit map shows up too. The second day
    // starts from the result of the first.
    const before = structuredClone(battle);
    advanceEngagementDay(advanceEngagementDay(battle, null, null), null, null);
    expect(battle).toEqual(before);
  });

  it('is worth more to the larger of two huge armies', () => {
    // A draw of 0.5 makes luck exactly 1, so strength alone decides.
    vi.spyOn(Math, 'random').mockReturnValue(0.5);
    // The larger army has a scaleFactor of 9, the smaller 1, so their profiles hold the same
    // attack and defence. The attacker comes out ahead only if the factor is multiplied back.
    const day = advanceEngagementDay(engagement({ militia: 900_000 }, { militia: 100_000 }), null, null);
    const outcome = resolveEngagementPhase(day, day._cachedAttackerState!, day._cachedDefenderState!);
    expect(outcome.momentumShift).toBeGreaterThan(5);
    expect(outcome.defenderLosses).toBeGreaterThan(outcome.attackerLosses);
  });

  it('tells the player about himself, whichever side he fights on', () => {
    vi.spyOn(Math, 'random').mockReturnValue(0.5);
    const summaryFor = (attackerId: string, defenderId: string) => {
      const front = { attackerId, defenderId, linePosition: 50 } as WarFront;
      let day = engagement({ spearman: 5000 }, { chariot: 500 }, { engagementType: 'assault' });
      // Usual days set latestPhaseOutcome to null, so the loop runs up to the day on which the
      // first phase is settled.
      while (!day.latestPhaseOutcome) day = advanceEngagementDay(day, null, null, { front });
      return day.latestPhaseOutcome.outcomeSummary;
    };
    // Both calls fight the same battle with the same draws; only the player's side differs. The
    // attacker gains ground each time, which is good news in the first text and bad news in the
    // second.
    expect(summaryFor('player', 'rome')).toMatch(/我方步兵更能压制敌方骑兵。这会把战线继续往敌方方向推。$/);
    expect(summaryFor('rome', 'player')).toMatch(/敌方步兵更能压制我方骑兵。这会让敌军继续把战线压回我方。$/);
  });
});

describe('orders', () => {
  it('to withdraw end the battle three days later, whatever is ordered next', () => {
    let day = engagement({ militia: 1000 }, { militia: 1000 }, { engagementType: 'siege' });
    day = advanceEngagementDay(day, null, null);
    // The second order changes the stance but doesn't take back the request to withdraw.
    day = setEngagementStance(setEngagementStance(day, 'attacker', 'retreat'), 'attacker', 'shock');
    expect(day.attacker.plan).toBe('shock');
    // An unknown stance is ignored and the old one stays.
    expect(setEngagementStance(day, 'attacker', 'dance').attacker.plan).toBe('shock');
    const { result } = fightToTheEnd(day);
    // The order was given after day 1, and 1 + 3 days makes day 4.
    expect(result).toMatchObject({ winner: 'defender', reason: 'withdrawal', totalDays: 4 });
  });

  it('to reinforce add troops and hope', () => {
    const battle = engagement({ militia: 10 }, { militia: 10 }, { defenderCorps: corps({ militia: 10 }, '守军', 95) });
    const { defender, roundLog } = reinforceEngagement(battle, 'defender', { archer: 500 }, { id: 'c2', name: '援军' });
    // initialUnits stays at 10, so the limit for annihilation is still measured against the troops
    // that opened the battle. Morale rises from 95 and ends at 100.
    expect(defender).toMatchObject({
      currentUnits: { militia: 10, archer: 500 },
      initialUnits: { militia: 10 },
      morale: 100,
      corpsName: '守军、援军',
    });
    expect(roundLog.at(-1)?.events).toEqual(['守方援军抵达（援军，500人）。']);
  });

  it('follow the lie of the battle and the temper of the general', () => {
    const even = engagement({ militia: 100 }, { militia: 100 });
    // Momentum is seen from the attacker, so 0 is his worst position and the defender's best. That
    // is why the same record makes the one withdraw and the other hold steady.
    const losing = { ...even, momentum: 0 };
    expect(chooseEngagementStance(even, 'attacker', { traits: ['aggressive'] })).toBe('shock');
    // The aggressive trait turns a withdrawal into a steady stance, but no longer into an attack.
    expect(chooseEngagementStance(losing, 'attacker', { traits: ['aggressive'] })).toBe('steady');
    expect(chooseEngagementStance(losing, 'attacker', null)).toBe('withdraw');
    expect(chooseEngagementStance(losing, 'defender', null)).toBe('steady');
    expect(chooseEngagementStance(null, 'attacker', null)).toBe('withdraw');
  });
});

it('a battle eats by its size and its weapons', () => {
  const battle = engagement({ militia: 500, arquebus: 100 }, { militia: 1 });
  // The same troops are asked for with a rising third argument: gunpowder joins the list at 4 and
  // ammunition at 5, while food and silver don't change between 3 and 4.
  expect(getEngagementSupplyNeed(battle, 'attacker', 3)).toEqual({ food: 282, silver: 170 });
  expect(getEngagementSupplyNeed(battle, 'attacker', 4)).toEqual({ food: 282, silver: 170, gunpowder: 29 });
  expect(getEngagementSupplyNeed(battle, 'attacker', 5)).toHaveProperty('ammunition', 38);
});

it('battles of old saves go on', () => {
  // The attacker has no currentUnits, which must be filled from initialUnits; the defender has
  // both, and the 10 he already lost must not come back to life. The length is given as maxRounds
  // alone.
  const old = {
    battleType: 'skirmish',
    status: 'active',
    maxRounds: 9,
    attacker: { corpsId: 'c1', initialUnits: { militia: 50 } },
    defender: { corpsId: 'c2', currentUnits: { militia: 40 }, initialUnits: { militia: 50 } },
  } as unknown as Engagement;
  const repaired = normalizeEngagement(old);
  expect(repaired).toMatchObject({
    engagementType: 'probe',
    battleType: 'skirmish',
    totalDays: 9,
    attacker: { corpsIds: ['c1'], currentUnits: { militia: 50 }, plan: 'steady' },
  });
  // Normalizing twice must change nothing, because advanceEngagementDay does it again every day.
  expect(normalizeEngagement(repaired)).toEqual(repaired);
  expect(fightToTheEnd(repaired).result?.finalized).toBe(true);
  // An ended battle with hardly any result, and no battle at all, must still give a text.
  const closed = { ...repaired, status: 'ended', result: { reason: 'peace_treaty' } } as Engagement;
  expect([getEngagementStatusText(closed), getEngagementStatusText(null)]).toEqual(['已结束', '未知']);
});
