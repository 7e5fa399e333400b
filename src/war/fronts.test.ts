/*
 * Checks fronts from creation through mending, plunder, supply, analysis and the cost to the
 * country behind them. Nearly everything starts from one sample front, on which Rome attacks a
 * player who owns farms and barracks. Expected figures are written out, so a change to a balance
 * number shows up here as a failure.
 */
import { afterEach, describe, expect, it, vi } from 'vitest';
import { fixDice, seedDice } from '../testing/dice';
import { calculateSupplyRatio, computeFrontAnalysis, getFrontPhase } from './front-analysis';
import { calculateFrontSupplyEffects, calculateZonePenalties } from './front-effects';
import { getSidePosture } from './front-postures';
import { plunderResourceNode, regrowResourceNodes } from './front-zones';
import { createWarFront, getFrontWarScore, normalizeWarFront } from './fronts';
import type { Corps, WarFront } from './records';

// A spy left in place by one test would otherwise change the results of the next.
afterEach(() => vi.restoreAllMocks());

const corps = (count: number, fields: Partial<Corps> = {}): Corps => ({
  id: 'corps_1',
  name: '第一军团',
  units: { militia: count },
  generalId: null,
  assignedFrontId: null,
  frontTask: 'assault',
  status: 'deployed',
  morale: 100,
  ...fields,
});
/**
 * The player defends and Rome has no buildings. Given fields are laid over the finished front
 * without being mended, so a test that moves linePosition keeps the phase 'contact' unless it sets
 * that too.
 */
const front = (fields: Partial<WarFront> = {}): WarFront => ({
  ...createWarFront('rome', 'player', 0, {}, { buildings: { farm: 10, barracks: 2 }, resources: { food: 5 } }),
  ...fields,
});

describe('a new front', () => {
  it('shows on both sides what can be plundered', () => {
    seedDice();
    const { zones, resourceNodes, infrastructure, sideResources } = front();
    // Zone 2 is Rome's. Without buildings it gets three usual stores and one general work. Zone 3
    // is the player's: the barracks yield nothing that could be carried off, so only the farm
    // becomes a store, but both become works.
    expect(zones[2]?.resourceNodes).toHaveLength(3);
    expect(zones[2]?.infrastructure).toHaveLength(1);
    expect(zones[3]?.resourceNodes.map(({ type, owner }) => [type, owner])).toEqual([['farm', 'player']]);
    expect(zones[3]?.infrastructure.map(({ type }) => type)).toEqual(['farm', 'barracks']);
    expect(resourceNodes).toHaveLength(4);
    // Four stores and three works, each with an id of its own.
    expect(new Set([...resourceNodes, ...infrastructure].map(({ id }) => id)).size).toBe(7);
    expect(resourceNodes.every(({ amount }) => amount >= 50 && amount <= 2000)).toBe(true);
    expect(sideResources).toEqual({ attacker: {}, defender: { food: 5 } });
  });
});

describe('a stored front', () => {
  it('is mended, and a sound one stays as it is', () => {
    // warScore has to be given, because createWarFront leaves it out while mending writes it;
    // without it the two records would differ.
    const sound = front({ frictionLog: [], warScore: 0, _lastAdvanceDay: 3 });
    expect(normalizeWarFront(sound)).toEqual(sound);

    const { id, attackerId, defenderId, resourceNodes } = sound;
    const losses = { playerLosses: { militia: 3, archer: 2 }, enemyLosses: 4 };
    const reports = Array.from({ length: 9 }, (_, index) => ({ id: `${index}`, ...losses }));
    // An old record without zones, with its line out of range, a posture under its former name and
    // losses listed by unit. The cast is needed as the type no longer allows such a record.
    const old = {
      id,
      attackerId,
      defenderId,
      resourceNodes,
      startDay: 7,
      linePosition: 130,
      posture: 'passive',
      warScore: 12,
      recentBattleReports: reports,
    } as unknown as WarFront;
    const mended = normalizeWarFront(old);
    // The line is held at 100 before the phase is taken from it, hence 'collapse'. 'passive'
    // becomes 'attrition' for the player's side, the defender, and the missing day of economic
    // damage falls back on startDay, 7.
    expect(mended).toMatchObject({
      linePosition: 100,
      phase: 'collapse',
      postures: { attacker: 'balanced', defender: 'attrition' },
      warScore: 12,
      lastWarEconomyDamageDay: 7,
      assignedCorps: { attacker: [], defender: [] },
      infrastructure: [],
      totalPlundered: { attacker: {}, defender: {} },
    });
    // Nine reports go in and the first six stay, since the newest stand in front. The fallen of
    // the first, 3 and 2, are added up to 5.
    expect(mended.recentBattleReports.map((report) => report.id).join('')).toBe('012345');
    expect(mended.recentBattleReports[0]).toMatchObject({ playerLosses: 5, enemyLosses: 4 });
    expect(mended.zones[3]?.resourceNodes.map(({ owner }) => owner)).toEqual(['player']);
    expect(mended.zones[2]?.resourceNodes).toHaveLength(3);
    // Mending twice must give the same as mending once, as a front may be stored and loaded many
    // times.
    expect(normalizeWarFront(mended)).toEqual(mended);
  });

  it('counts the parts of its war score, or the score of old', () => {
    const none = { battle: 0, advance: 0, economic: 0, homeland: 0 };
    expect(getFrontWarScore({ warScore: 12, warScoreBreakdown: none })).toBe(12);
    // 5 and -5 cancel out, yet they are parts, so the score is a true 0 and not the old 12.
    expect(getFrontWarScore({ warScore: 12, warScoreBreakdown: { ...none, battle: 5, homeland: -5 } })).toBe(0);
  });
});

describe('a store on the front', () => {
  it('falls with its building when emptied, and never grows again', () => {
    const start = front();
    const { id, amount, resource } = start.zones[3]!.resourceNodes[0]!;
    // A share of 1 takes the whole stock, which is what brings the building down.
    const { front: after, loot, destruction } = plunderResourceNode(start, id, 'attacker', 1);
    expect(loot).toEqual({ [resource]: amount });
    expect(destruction).toEqual({ buildingId: 'farm', ownerId: 'player', destroyedCount: 1 });
    expect(after.totalPlundered.attacker).toEqual(loot);
    expect(regrowResourceNodes(after).zones[3]?.resourceNodes[0]).toMatchObject({ amount: 0, plundered: true });
    // Nothing comes of a second raid on the emptied store, nor of the owner raiding his own. The
    // front given at the start must also still show it full.
    expect(plunderResourceNode(after, id, 'attacker', 1).loot).toEqual({});
    expect(plunderResourceNode(start, id, 'defender', 1).loot).toEqual({});
    expect(start.resourceNodes.find((node) => node.id === id)?.plundered).toBe(false);

    // The usual share leaves a remainder, which then grows by a two-hundredth of the maximum, here
    // the amount at the start. The farm's store is the last in the flat list because its zone
    // comes after Rome's.
    const rest = plunderResourceNode(start, id, 'attacker').front;
    const left = rest.zones[3]!.resourceNodes[0]!.amount;
    expect(regrowResourceNodes(rest).resourceNodes.at(-1)?.amount).toBe(left + Math.ceil(amount / 200));
  });
});

describe('supplies', () => {
  // Food weighs most: without any wood the ratio is still 0.7, without any food it is 0.15.
  // Needing nothing counts as fully covered.
  it.each([
    [{ food: 10 }, { food: 10 }, 1],
    [{ food: 10 }, { food: 5 }, 0.65],
    [{ food: 10, wood: 4 }, { food: 10 }, 0.7],
    [{ food: 10, wood: 4 }, { wood: 4 }, 0.15],
    [{}, {}, 1],
  ])('needed %o and had %o cover %f', (need, had, ratio) => {
    expect(calculateSupplyRatio(need, had)).toBeCloseTo(ratio);
  });

  it('are used up faster in battle and deep in enemy land', () => {
    const need = (fields: Partial<WarFront>) =>
      computeFrontAnalysis(front(fields), [corps(100)], []).sideState.attacker.supplyNeed;
    // The figures fit 1.3 at the middle line plus 0.03 for each point beyond 50, times 1.8 in
    // battle. At 95 that is 1.3 + 1.35 = 2.65, and 4.77 with a battle on.
    const inBattle = { activeBattleId: 'battle_1', activeBattleType: 'assault' } as const;
    expect(need({}).logisticsMultiplier).toBe(1.3);
    expect(need({ linePosition: 100 }).logisticsMultiplier).toBe(2.8);
    expect(need(inBattle).logisticsMultiplier).toBe(2.34);
    expect(need({ ...inBattle, linePosition: 95 }).logisticsMultiplier).toBeCloseTo(4.77);
    expect(need(inBattle).food).toBeGreaterThan(need({}).food);
  });
});

describe('the analysis', () => {
  it("weighs the player's chosen posture", () => {
    const attacking = front({ posture: 'offensive' });
    // `postures.defender` still says 'balanced' on this front, so the answer shows that `posture`
    // wins for the player's side.
    expect(getSidePosture(attacking, 'defender').id).toBe('offensive');
    expect(getSidePosture(attacking, 'attacker').id).toBe('balanced');
    const even = computeFrontAnalysis(front(), [corps(100)], [corps(100)]);
    expect(even).toMatchObject({ pressure: 50, raidIntensity: 50 });
    // Equal armies stand at 50. The player defends, so his bolder posture pushes the figure down,
    // not up.
    expect(computeFrontAnalysis(attacking, [corps(100)], [corps(100)]).pressure).toBeLessThan(50);
  });

  // The line stays at 50 throughout, so the other inputs make the difference: at pressure 70,
  // supplies of 0.8 leave 'contact' where 0.9 give 'breakthrough', and the name of the contested
  // zone alone can turn an even front into 'pressure'.
  it.each([
    [50, 85, 1, '边境接触', 'collapse'],
    [50, 70, 0.8, '边境接触', 'contact'],
    [50, 70, 0.9, '边境接触', 'breakthrough'],
    [50, 50, 1, '经济区承压', 'pressure'],
  ])('calls line %i with pressure %i, supplies %f and %s %s', (line, pressure, supplies, zone, phase) => {
    expect(getFrontPhase(line, pressure, supplies, zone)).toBe(phase);
  });
});

describe('the country behind a front', () => {
  it('pays the more the deeper the enemy stands in it', () => {
    const { zoneProductionPenalty, totalTaxEfficiencyPenalty, incomePenaltyFromTax } = calculateZonePenalties(5);
    // Rounded to three places and turned back into numbers, as the penalties carry floating-point
    // noise.
    expect([zoneProductionPenalty, totalTaxEfficiencyPenalty, incomePenaltyFromTax].map((n) => +n.toFixed(3))).toEqual([
      0.58, 0.84, 84,
    ]);
    // For the defender a line at 90 is a relative position of 10. Rome, on the winning side, pays
    // nothing and gains just the share that the player loses.
    const invaded = front({ linePosition: 90 });
    const own = calculateFrontSupplyEffects(invaded, 'player', 100);
    expect(own.productionPenalty).toBeCloseTo(0.36);
    expect(own.incomePenalty).toBeCloseTo(52);
    expect(own.plunder?.playerDailyPlunderLoss).toBeCloseTo(0.015);
    expect(own.territory).toMatchObject({ relativePosition: 10, territorialPressure: true, homelandPressure: 78 });
    const enemy = calculateFrontSupplyEffects(invaded, 'rome', 100);
    expect(enemy).toMatchObject({ productionPenalty: 0, incomePenalty: 0, taxEfficiencyPenalty: 0 });
    expect(enemy.plunder?.playerDailyPlunderGain).toBeCloseTo(0.015);
  });

  it('loses output with its stores', () => {
    fixDice(0);
    const start = front();
    const { front: after } = plunderResourceNode(start, start.zones[3]!.resourceNodes[0]!.id, 'attacker', 1);
    const { productionPenalty, cumulative } = calculateFrontSupplyEffects(after, 'player');
    expect(productionPenalty).toBe(0.15);
    // The emptied store counts as a building lost, not as one destroyed: the two are separate
    // tallies. The line is still at 50 here.
    expect(cumulative).toMatchObject({ buildingsLost: 1, buildingsDestroyed: 0 });
  });
});
