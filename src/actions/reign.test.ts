/*
 * Plays the game through its public actions, with a real store and fixed dice. The long test leads
 * one country from its first farms to an annexation; its steps build on one another, so moving one
 * shifts the numbers after it. The shorter tests look at log order, a pay limit, refusals that
 * must leave the state alone, and the population an era asks for. `reign` supplies the store,
 * readers and actions to them.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import type { ResourceId } from '../content/records';
import { RESOURCE_IDS } from '../content/resources';
import { TECHS } from '../content/techs';
import type { GameState } from '../state/game-state';
import { fixDice } from '../testing/dice';
import { game } from '../testing/game';
import { nation } from '../testing/nation';
import type { Nation } from '../world/records';
import { createGameActions } from './game-actions';
import type { NegotiationPayload, NegotiationResult } from './negotiation';

const PLENTY = Object.fromEntries(RESOURCE_IDS.map((id) => [id, 1e6]));

/**
 * By default the country is rich, has 5000 people and knows one nation, `dawn_tribe`. Fields
 * passed in replace these defaults. The treasury log can't be passed in.
 */
function reign(fields: Partial<Omit<GameState, 'treasuryChangeLog'>> = {}) {
  const store = game({ daysElapsed: 100, population: 5000, resources: PLENTY, nations: [nation()], ...fields });
  return {
    store,
    read: store.getState,
    find: () => store.getState().nations.find(({ id }) => id === 'dawn_tribe') as Nation,
    ...createGameActions(store),
  };
}

// Battles and negotiations may roll dice. A fixed roll keeps their results exact, and restoring
// the mocks afterwards keeps it from leaking into other tests.
beforeEach(() => fixDice(0));
afterEach(() => vi.restoreAllMocks());

it('logs each purchase', () => {
  const { read, buyBuilding } = reign();
  buyBuilding('hut');
  buyBuilding('hut', 2);
  // The newest entry comes first, so the second purchase leads.
  expect(read().logs.slice(0, 2)).toEqual(['建造了 2 个 简陋小屋', '建造了 1 个 简陋小屋']);
});

it('pays soldiers no endless sum', () => {
  const { read, setSoldiersPay } = reign();
  // A finite number, so a check for infinity alone would let it through; the cap of 100 has to
  // catch it.
  setSoldiersPay(1e308);
  expect(read().militaryWageRatio).toBe(100);
});

it('leads from three farms to an annexation, and books every coin', () => {
  const { store, read, find, ...act } = reign({ buildings: { farm: 0, barracks: 1 } });
  // Both are kept from the very start, because the last checks set the change in silver against
  // the entries booked since.
  const { resources: before, treasuryChangeLog: booked } = read();

  act.buyBuilding('farm', 3);
  expect(read().buildings.farm).toBe(3);
  expect(read().resources.wood).toBeLessThan(1e6 - 3 * 12 + 1);
  act.sellBuilding('farm');
  act.sellBuilding('farm');
  expect(read().buildings.farm).toBe(1);
  // Three bought and two sold leave a net change of one waiting.
  expect(store.pendingActions.buildingDeltas.farm).toBe(1);

  // `gain` measures against the last snapshot, so `stocks` must be taken anew before a step is
  // measured. It rounds, as payments may hold fractions.
  let stocks = read().resources;
  const gain = (good: ResourceId): number => Math.round((read().resources[good] ?? 0) - (stocks[good] ?? 0));
  act.researchTech('barter');
  // On easy everything here costs two fifths more than the tables say.
  expect(gain('science')).toBe(-1.4 * 150);
  // Each asks for others that may stand behind it in the list.
  const techs = TECHS.filter(({ epoch }) => epoch === 0);
  // One pass per technology is enough: as long as prerequisites form no circle, a pass unlocks at
  // least one more until none is left.
  for (const _ of techs) {
    for (const { id } of techs) if (!read().techsUnlocked.includes(id)) act.researchTech(id);
  }
  expect(read().techsUnlocked).toHaveLength(techs.length);
  expect(read().ideologyScore).toBeGreaterThan(0);
  // Taken after the research, so that the next figure holds the price of the era alone: 280 × 1.4
  // × 2.257 is about 884.7, rounded up to 885.
  stocks = read().resources;
  act.upgradeEpoch();
  expect(read().epoch).toBe(1);
  // 280 times 1.4, and 2.257 times as much for a people 333 times as large as the era asks for.
  expect(gain('science')).toBe(-885);

  // The price below adds up: 70 wood at 2, 28 stone at 3 and 7 tools at 16 make 336 silver, and
  // 420 more are the upgrade's own, 756 in all.
  stocks = read().resources;
  act.upgradeBuilding('farm', 0);
  expect(read().buildingUpgrades).toEqual({ farm: { 1: 1 } });
  // The goods are paid for too, at 2, 3 and 16 silver.
  expect((['wood', 'stone', 'tools', 'silver'] as const).map(gain)).toEqual([-70, -28, -7, -756]);
  act.downgradeBuilding('farm', 1);
  expect(read().buildingUpgrades).toEqual({});
  // Unchanged since the upgrade: going back a level neither costs nor returns silver.
  expect(gain('silver')).toBe(-756);
  // More than stand are neither upgraded nor paid for.
  act.batchUpgradeBuilding('farm', 0, 5);
  expect(read().buildingUpgrades).toEqual({ farm: { 1: 1 } });
  // Five were asked for but one farm stands, so a single further 756 is paid.
  expect(gain('silver')).toBe(-2 * 756);
  act.batchDowngradeBuilding('farm', 1, 5);
  expect(read().buildingUpgrades).toEqual({});

  const isInForce = (): boolean | undefined => read().decrees.find(({ id }) => id === 'hunting_party')?.active;
  act.toggleDecree('hunting_party');
  expect(isInForce()).toBe(true);
  act.toggleDecree('hunting_party');
  expect(isInForce()).toBe(false);

  act.recruitUnit('militia', { count: 3 });
  expect(read().militaryQueue).toMatchObject([{ unitId: 'militia', count: 3 }]);
  // Takes two out of the first entry in the queue; the third recruit keeps training.
  act.cancelTraining(0, 2);
  expect(read().militaryQueue).toMatchObject([{ count: 1 }]);

  act.handleDiplomaticAction('dawn_tribe', 'gift', { amount: 500 });
  expect(find()).toMatchObject({ relation: 60, wealth: 1500 });

  store.set({ epoch: 5 });
  // Collects the answer of each round through `onResult`, so the next round can take up what was
  // countered.
  const answers: NegotiationResult[] = [];
  const talk = (payload: NegotiationPayload): void =>
    act.handleDiplomaticAction('dawn_tribe', 'negotiate_treaty', {
      ignoreCooldown: true,
      onResult: (answer) => answers.push(answer),
      ...payload,
    });
  const proposal = { type: 'trade_agreement', demandSilver: 300 } as const;
  talk({ proposal, round: 1 });
  talk({ proposal, round: 2 });
  const [, answer] = answers;
  // Takes up the counterproposal of the second round. The empty proposal merely satisfies the
  // types when there was no counter, and the check on the statuses would catch that case.
  talk({ proposal: answer?.status === 'counter' ? answer.counterProposal : {}, round: 3, forceAccept: true });
  expect(answers.map(({ status }) => status)).toEqual(['counter', 'counter', 'accepted']);
  expect(find().treaties).toMatchObject([{ type: 'trade_agreement' }]);

  act.handleDiplomaticAction('dawn_tribe', 'declare_war');
  expect(find().isAtWar).toBe(true);
  // Sets the army and the nation's wealth by hand, so the loot doesn't depend on the steps before.
  store.set({ army: { militia: 500 }, nations: [{ ...find(), wealth: 1500 }] });
  stocks = read().resources;
  act.launchBattle('raid', 'dawn_tribe');
  expect(read().battleResult).toMatchObject({ victory: true, resourcesGained: { food: 94, silver: 132 } });
  // The battle report promises the loot; this checks that the stocks really received it.
  expect([gain('food'), gain('silver')]).toEqual([94, 132]);
  act.disbandUnit('militia', 3);
  expect(read().army).toEqual({ militia: 497 });
  act.disbandAllUnits('militia');
  expect(read().army).toEqual({ militia: 0 });
  // Read before the peace, since annexing moves the nation's 1000 people over and leaves it with
  // none.
  const { population } = read();
  store.set({ activeFronts: [], nations: [{ ...find(), warScore: 900 }] });
  act.handleDiplomaticAction('dawn_tribe', 'finalize_peace', { type: 'demand_annex' });
  expect(find()).toMatchObject({ isAnnexed: true, isAtWar: false, population: 0 });
  expect(read().population).toBe(population + 1000);

  // A payment that bypassed the treasury log would make the sum differ from the real change in
  // silver.
  const entries = read().treasuryChangeLog.slice(booked.length);
  const sum = entries.reduce((total, { amount }) => total + amount, 0);
  expect(sum).toBeCloseTo((read().resources.silver ?? 0) - (before.silver ?? 0), 3);
  // The newcomers must also be spread over the strata, not just added to the total. A fresh game
  // gives the starting sum, as `reign` doesn't touch the strata.
  const strata = Object.values(read().popStructure).reduce((total, people) => total + people, 0);
  expect(strata - Object.values(game().getState().popStructure).reduce((total, people) => total + people, 0)).toBe(
    1000,
  );
});

// Each row names what is refused, gives the order, and quotes a piece of the reason expected in
// the log.
it.each<[string, (act: ReturnType<typeof reign>) => void, string]>([
  ['a building', ({ buyBuilding }) => buyBuilding('farm', 3), '资源不足'],
  [
    'knowledge of a later era',
    ({ researchTech }) => researchTech(TECHS.find(({ epoch }) => epoch === 3)!.id),
    '需要升级到',
  ],
  ['knowledge whose basis is missing', ({ researchTech }) => researchTech('pottery'), '需要先研究'],
  ['an era that was not prepared', ({ upgradeEpoch }) => upgradeEpoch(), '需要先完成本时代科技'],
  ['an upgrade that needs unknown tools', ({ upgradeBuilding }) => upgradeBuilding('farm', 0), '尚未解锁'],
  ['less than a plain farm', ({ downgradeBuilding }) => downgradeBuilding('farm', 1), '没有等级 1'],
  ['recruits', ({ recruitUnit }) => recruitUnit('militia'), '无法训练'],
  ['a gift', ({ handleDiplomaticAction: act }) => act('dawn_tribe', 'gift', { amount: 500 }), '银币不足'],
  ['a strike in peace', ({ launchBattle }) => launchBattle('raid', 'dawn_tribe'), '和平状态'],
])('a poor country is refused %s, and loses nothing', (_, order, reason) => {
  const country = reign({ resources: Object.fromEntries(RESOURCE_IDS.map((id) => [id, 0])) });
  // A refusal does write to the log, so the log is split off and the rest of the state compared
  // whole.
  const { logs: _before, ...before } = country.read();
  order(country);
  const { logs, ...after } = country.read();
  expect(logs[0]).toContain(reason);
  expect(after).toEqual(before);
});

// Knowledge and goods are plentiful, so the population alone decides, and 15 itself is enough.
it.each([14, 15])('leads %i people into the bronze age only if they are 15', (population) => {
  const { read, upgradeEpoch } = reign({ population, techsUnlocked: TECHS.map(({ id }) => id) });
  upgradeEpoch();
  expect(read().epoch).toBe(population < 15 ? 0 : 1);
});
