/*
 * Checks how enemy corps choose, open and wait for battles, how the player's answer to his
 * general's request takes effect, and how a nation pays for its army at war. The battle tests
 * build a small store with one front between the player and Rome, then run the real steps on an
 * edit of it. The dice are seeded before those steps, because they may draw random numbers.
 * Assertions read the edit's game, which shows what the steps have left behind.
 */
import { afterEach, describe, expect, it, vi } from 'vitest';
import { seedDice } from '../testing/dice';
import { game } from '../testing/game';
import { nation } from '../testing/nation';
import { createCorps } from '../war/corps';
import { calculateSupplyRatio } from '../war/front-analysis';
import { createWarFront } from '../war/fronts';
import type { BattleProposal, Corps, General } from '../war/records';
import { chooseEngagementType, runAIMilitaryStep } from './ai-corps';
import { openBattle } from './battle-orders';
import { handleBattleProposalChoice } from './battle-requests';
import { editGame } from './game-edit';
import { createStopwatch } from './stopwatch';
import { openWarDay } from './war-day';
import { settleAIWarUpkeep } from './war-upkeep';

// Spies set up during one test must not reach into the next.
afterEach(() => vi.restoreAllMocks());

// The rows walk through the branches in turn. At 85 the 250 units are enough for a siege, while
// 100 and 80 make exactly 180, which is not above the limit, and so only the depth of the line
// counts. 90 against 80 is a ratio of 1.125 with 170 units, too little for an assault; 100 against
// 100 reaches it through the total of 200.
it.each([
  [150, 100, 50, 'assault'],
  [150, 100, 85, 'siege'],
  [100, 80, 90, 'assault'],
  [90, 80, 50, 'probe'],
  [100, 100, 50, 'assault'],
])('sends %d against %d with the line at %d into a battle: %s', (ownUnits, enemyUnits, line, type) => {
  expect(chooseEngagementType({ ownUnits, enemyUnits }, line)).toBe(type);
});

describe("a general's request", () => {
  // The three ids must match those of the records that `ask` builds, since the answer carries
  // nothing else to find them by.
  const proposal: BattleProposal = {
    shouldPropose: true,
    engagementType: 'assault',
    confidence: 1,
    reason: '',
    riskLevel: 'low',
    generalId: 'general',
    corpsId: 'corps',
    frontId: 'front',
  };
  const standing = { assignedFrontId: 'front', status: 'deployed', morale: 90 } as const;

  function ask() {
    seedDice();
    const own: Corps = { ...createCorps('甲'), ...standing, id: 'corps', units: { militia: 100 } };
    // Spread from `own`, so both corps start with the same front, status, morale and units, and
    // any difference after the battle opens comes from the code under test.
    const enemy: Corps = { ...own, id: 'enemy', isAI: true, nationId: 'rome' };
    const front = { ...createWarFront('player', 'rome', 0), id: 'front' };
    front.assignedCorps = { attacker: ['corps'], defender: ['enemy'] };
    const general = { id: 'general', name: '岳飞', level: 1, experience: 0, traits: [], assignedCorpsId: 'corps' };
    const store = game({ militaryCorps: [own, enemy], activeFronts: [front], generals: [general] });
    return { store, edit: editGame(store) };
  }

  it('opens a battle with the troops of the day of the answer, and only one', () => {
    const { store, edit } = ask();
    // Changes the troops after the edit was opened and the proposal made. The battle must then
    // count 30 militia, not the 100 of the day of the request.
    store.setMilitaryCorps((list) => list.map((one) => ({ ...one, units: { militia: 30 } })));
    handleBattleProposalChoice(edit, proposal, 'approve');
    const [battle] = edit.game.activeBattles;
    expect(battle).toMatchObject({ attacker: { generalId: 'general', currentUnits: { militia: 30 } } });
    expect(battle?.attacker.plan).not.toBe('withdraw');
    // Both started at 90: approval lifts the morale of the corps whose general asked by 5 and
    // leaves the enemy's alone.
    expect(edit.game.militaryCorps.map(({ status, morale }) => [status, morale])).toEqual([
      ['in_combat', 95],
      ['in_combat', 90],
    ]);
    handleBattleProposalChoice(edit, proposal, 'approve');
    expect(edit.game.activeBattles).toHaveLength(1);
  });

  // Morale starts at 90, so a rejection costs 8 points and a delay none, but the delay keeps the
  // general quiet for longer, 48 days instead of 30.
  it.each([
    ['reject', 82, 30],
    ['delay', 90, 48],
  ])('%s: the corps and its general remember it', (choice, morale, days) => {
    const { edit } = ask();
    handleBattleProposalChoice(edit, proposal, choice);
    expect(edit.game.militaryCorps[0]?.morale).toBe(morale);
    expect(edit.game.generals[0]?.proposalCooldownDays).toBe(days);
    expect(edit.game.activeBattles).toEqual([]);
  });
});

/** A corps of the player's faces one of Rome's, as large as his. */
function faceRome(generals: General[] = []) {
  seedDice();
  const front = { ...createWarFront('player', 'rome', 0), id: 'front' };
  front.assignedCorps = { attacker: ['own'], defender: ['enemy'] };
  // Set by hand to agree with the 100 militia of the enemy corps below.
  front.sideState.defender.deployedUnits = 100;
  const standing = { assignedFrontId: 'front', status: 'deployed', units: { militia: 100 } } as const;
  const store = game({
    nations: [nation({ id: 'rome', isAtWar: true, population: 50_000 })],
    activeFronts: [front],
    militaryCorps: [
      { ...createCorps('甲'), ...standing, id: 'own' },
      { ...createCorps('乙'), ...standing, id: 'enemy', isAI: true, nationId: 'rome', frontTask: 'raid' },
    ],
    generals,
  });
  return editGame(store);
}

// The last two columns count battles and requests. They exclude each other: a request by the
// general ends the enemy's turn at this front before he can attack.
it.each([
  ['attacks while the player’s general is in no hurry', 'defensive', 1, 0],
  ['waits when he asks for a battle himself', 'aggressive', 0, 1],
] as const)('the enemy %s', (_, trait, battles, requests) => {
  const general = { id: 'general', name: '岳飞', level: 1, experience: 0, traits: [trait], assignedCorpsId: 'own' };
  const edit = faceRome([general]);
  // The front dates from day 0, so by day 200 the rest between battles is over and cannot be what
  // holds the enemy back.
  runAIMilitaryStep(edit, 200, createStopwatch());
  expect([edit.game.activeBattles.length, edit.game.currentEvent ? 1 : 0]).toEqual([battles, requests]);
});

it('leaves the enemy corps of a battle to their task', () => {
  const edit = faceRome();
  openBattle(edit, { frontId: 'front', engagementType: 'assault', day: 1 });
  runAIMilitaryStep(edit, 2, createStopwatch());
  const enemy = edit.game.militaryCorps.find(({ id }) => id === 'enemy');
  // `raid` was set in the fixture. The step plans the front anew, yet a corps in combat must not
  // be given another task, nor lose units through the step itself.
  expect(enemy).toMatchObject({ status: 'in_combat', frontTask: 'raid', units: { militia: 100 } });
  // The step rebuilds the list of corps at the front; a fighting corps must still be in it.
  expect(edit.game.activeFronts[0]?.assignedCorps.defender).toContain('enemy');
});

it('feeds an army at the front from its stockpile and buys what is missing', () => {
  const front = createWarFront('rome', 'player', 0);
  front.sideState.attacker.supplyNeed.resources = { food: 100, wood: 50 };
  const rome = nation({
    id: 'rome',
    wealth: 10_000,
    nationInventories: { food: 80, wood: 500 },
    military: { organization: 50, stockpile: { food: 10, wood: 200 } },
  });
  settleAIWarUpkeep(rome, [front], { food: 1, wood: 1 }, 1);
  // Food: 10 from the stockpile and 80 from the inventories make the 90 consumed, and 10 of the
  // 100 needed are left as unmet demand. Wood: 50 of 200 are taken, which leaves 150.
  expect(rome.military?.stockpile).toEqual({ food: 0, wood: 150 });
  expect(rome.warEconomy).toMatchObject({ consumedResources: { food: 90, wood: 50 }, unmetDemand: { food: 10 } });
  expect(rome.wealth).toBeLessThan(10_000);

  // Its stores are empty in the evening, and yet nobody at the front went hungry.
  const store = game({ nations: [rome], activeFronts: [front] });
  const [nextDay] = openWarDay(editGame(store), 2).fronts.values();
  const { resources } = front.sideState.attacker.supplyNeed;
  expect(calculateSupplyRatio(resources, nextDay?.sideResources.attacker ?? {})).toBeGreaterThan(0.9);

  // A day settled without fronts leaves organization at 51, one above its starting 50.
  settleAIWarUpkeep(rome, [], {}, 2);
  expect(rome.military?.organization).toBe(51);
});
