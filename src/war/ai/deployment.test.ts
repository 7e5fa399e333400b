/*
 * Pins what computer nations and generals decide about fronts: the posture on a front, which corps
 * go where, and when a general asks for a battle. The allocation tests first let
 * `allocateAICorpsToFronts` choose, then hand its result to `applyAICorpsAllocations`, which turns
 * it into corps records. Several checks use `toBe`, because a corps that nothing changes must come
 * back as the very same object.
 */
import { describe, expect, it } from 'vitest';
import { nation } from '../../testing/nation';
import { createCorps } from '../corps';
import { createWarFront } from '../fronts';
import type { Corps, General, WarFront } from '../records';
import { evaluateBattleProposal } from './battle-proposals';
import { allocateAICorpsToFronts, applyAICorpsAllocations, planAIFrontPosture } from './deployment';

const rome = nation({ id: 'rome', aggression: 0.4 });
const corps = (id: string, militia: number, fields: Partial<Corps> = {}): Corps => ({
  ...createCorps(id),
  id,
  isAI: true,
  nationId: 'rome',
  units: { militia },
  ...fields,
});
/**
 * Rome is the attacker here, so its own end of the line is at 0 and a position of 14 lies inside
 * the core border of 15.
 */
function front(id: string, linePosition: number, supplyRatio = 1): WarFront {
  const made = createWarFront('rome', 'player', 2);
  made.sideState.attacker.supplyRatio = supplyRatio;
  return { ...made, id, linePosition };
}

describe('the posture on a front', () => {
  it.each([
    { own: 200, line: 50, supply: 1, posture: 'offensive', shouldAttack: true },
    { own: 200, line: 14, supply: 1, posture: 'attrition', shouldAttack: true },
    { own: 200, line: 50, supply: 0.69, posture: 'attrition', shouldAttack: false },
    { own: 80, line: 50, supply: 1, posture: 'raid', shouldAttack: true },
    { own: 90, line: 50, supply: 1, posture: 'balanced', shouldAttack: false },
  ])('is $posture with $own men at $line', ({ own, line, supply, posture, shouldAttack }) => {
    const plan = planAIFrontPosture({
      nation: rome,
      front: front('f', line, supply),
      ownCorps: [corps('small', 10), corps('large', own - 10)],
      enemyCorps: [corps('enemy', 100)],
    });
    // The small corps is passed in first, so this order can only come from sorting by size.
    expect(plan).toMatchObject({ posture, shouldAttack, frontlineCorpsOrder: ['large', 'small'] });
  });
});

describe('spreading corps over fronts', () => {
  const spread = (allCorps: Corps[], activeFronts: WarFront[]) =>
    allocateAICorpsToFronts({ nation: rome, allCorps, activeFronts, epoch: 2 }).allocations;

  it('serves the most pressed fronts first', () => {
    const fronts = [front('calm', 60), front('core', 10), front('fields', 30)];
    // The priorities are 3.8 for `core` (0.8 + 3), 2.4 for `fields` (0.4 + 2) and 0 for `calm`.
    // The larger corps is placed first, and a front that gets nobody has no key.
    expect(spread([corps('a', 10), corps('b', 20)], fronts)).toEqual({ core: ['b'], fields: ['a'] });
    expect(spread([corps('a', 30), corps('b', 20), corps('c', 10)], fronts.slice(0, 1))).toEqual({
      calm: ['a', 'b', 'c'],
    });
  });

  it('moves no corps out of its battle', () => {
    const fighting = corps('a', 50, { status: 'in_combat', assignedFrontId: 'calm', frontTask: 'guard' });
    const own = { ...corps('own', 5), isAI: false, nationId: undefined };
    const allCorps = [
      fighting,
      corps('b', 20),
      corps('empty', 0, { assignedFrontId: 'core', status: 'deployed' }),
      own,
    ];
    const allocations = spread(allCorps, [front('calm', 60), front('core', 10)]);
    expect(allocations).toEqual({ core: ['b'] });
    const [first, second, third, last] = applyAICorpsAllocations({ allocations, allCorps, nation: rome });
    expect(first).toBe(fighting);
    expect(second).toMatchObject({ assignedFrontId: 'core', status: 'deployed' });
    // An empty corps is skipped when corps are shared out but still counts as movable, so without
    // a post it is withdrawn from its front.
    expect(third).toMatchObject({ assignedFrontId: null, status: 'idle' });
    expect(last).toBe(own);
  });

  it('leaves a corps that stays at its front to the task it has there', () => {
    const guard = corps('a', 50, { status: 'deployed', assignedFrontId: 'core', frontTask: 'guard' });
    const order = { allocations: { core: ['a'] }, allCorps: [guard], nation: rome };
    expect(applyAICorpsAllocations(order)[0]).toBe(guard);
  });
});

describe("a general's request to open a battle", () => {
  const general = (fields: Partial<General> = {}): General => ({
    id: 'gen_1',
    name: '韩信',
    level: 1,
    experience: 0,
    traits: ['aggressive'],
    assignedCorpsId: 'own',
    ...fields,
  });
  const ask = (of: Partial<General> = {}, currentDay = 300, at: Partial<WarFront> = {}) => {
    const place = { ...createWarFront('player', 'rome', 2), ...at };
    place.sideState.defender.deployedUnits = 100;
    return evaluateBattleProposal({
      general: general(of),
      corps: corps('own', 100, { morale: 60 }),
      front: place,
      currentDay,
    });
  };

  it('tells what he thinks of it', () => {
    // The unchanged request must succeed, or the refusals below would prove nothing: each of them
    // departs from it in one circumstance.
    const proposal = ask();
    expect(proposal).toMatchObject({
      shouldPropose: true,
      engagementType: 'assault',
      riskLevel: 'low',
      reason: '韩信将军认为可以尝试进攻，但局面仍有不确定性。',
    });
    expect(proposal.confidence).toBeCloseTo(0.4);
  });

  // The requests are evaluated while the table is built, so an exception in `ask` breaks the
  // collection of the tests, not a single case.
  it.each([
    ['too soon after his last one', ask({ lastBattleProposalDay: 247 })],
    ['sooner after a refusal', ask({ lastBattleProposalDay: 220, proposalCooldownDays: 30 })],
    ['right after a battle', ask({}, 300, { lastBattleEndDay: 241 })],
    ['while one is fought', ask({}, 300, { activeBattleId: 'battle_1' })],
    ['when he is cautious', ask({ traits: ['defensive'] })],
  ])('does not come %s', (_, { shouldPropose }) => expect(shouldPropose).toBe(false));
});
