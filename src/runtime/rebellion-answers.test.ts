/*
 * Checks what the player's answers to a rebellion, and the end of a war against rebels, do to
 * strata, nations, army and the event on screen. Each test builds a store with a rebel nation or
 * an organised stratum, calls a handler and reads the state back. Dice are fixed to decide how a
 * suppression ends, and timers are faked because the news of a war's end comes up later than the
 * change itself.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { withOrganization } from '../government/strata/organization';
import { fixDice } from '../testing/dice';
import { game } from '../testing/game';
import { nation } from '../testing/nation';
import { createCorps } from '../war/corps';
import type { Army, Corps } from '../war/records';
import { editGame } from './game-edit';
import { handleRebellionAction, handleRebellionWarEnd } from './rebellion-answers';
import { foundRebelGovernment } from './uprisings';
import { openFrontAgainstPlayer } from './war-runtime';

/**
 * The odd population shows the rounding: half of 301 is 150.5, and 150 people return.
 */
const rebels = nation({
  id: 'rebels',
  isRebelNation: true,
  rebellionStratum: 'peasant',
  population: 301,
  isAtWar: true,
});

/** Organised to 60, and held there for another 90 days. */
const paused = { peasant: { ...withOrganization(undefined, 60), organizationPaused: 90 } };

// Dice at 0 let a suppression succeed; the test of a failed one sets its own value.
beforeEach(() => {
  vi.useFakeTimers();
  fixDice(0);
});
afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
});

// Both outcomes remove the rebel nation and lift the pause. From 60, organisation falls to 15
// after a victory and 40 after a defeat; only the victory adds 150 peasants to the 100.
it.each([
  ['a victory brings half of them back', true, 250, 15],
  ['a defeat nobody', false, 100, 40],
])('after a war against rebels %s', (_, victory, peasants, organization) => {
  const store = game({
    nations: [rebels],
    popStructure: { peasant: 100 },
    population: 100,
    rebellionStates: paused,
  });
  handleRebellionWarEnd(store, 'rebels', victory);
  expect(store.getState()).toMatchObject({ nations: [], population: peasants, popStructure: { peasant: peasants } });
  expect(store.getState().rebellionStates.peasant).toMatchObject({
    organization,
    dissatisfactionDays: 0,
    organizationPaused: 0,
  });
  // The state has changed already, but the event waits for its timer.
  expect(store.getState().currentEvent).toBeNull();
  vi.runAllTimers();
  expect(store.getState().currentEvent).toBeTruthy();
});

// All rows start from 60 with a pause of 90 days. Appeasing and bribing replace that long pause
// with 0 and 10 days, and accepting war leaves both figures alone.
it.each([
  ['appease', 52, 0],
  ['bribe', 48, 10],
  ['accept_war', 60, 90],
] as const)(
  'after %s a stratum stands at %i, and its pause is %i days, whatever it was',
  (action, organization, days) => {
    const store = game({ rebellionStates: paused });
    handleRebellionAction(store, action, 'peasant');
    expect(store.getState().rebellionStates.peasant).toMatchObject({ organization, organizationPaused: days });
  },
);

it('does not tell another country how the rebellion ended', () => {
  const store = game({ nations: [rebels] });
  handleRebellionWarEnd(store, 'rebels', true);
  // The game is replaced while the event is still waiting, so the timer has to notice that its
  // country is gone.
  store.replaceGame({});
  vi.runAllTimers();
  expect(store.getState().currentEvent).toBeNull();
});

it('takes half of the suppressed rebels back, and their war ends', () => {
  const store = game({ nations: [rebels], army: { militia: 5000 }, popStructure: { peasant: 100 }, population: 100 });
  // The front is opened first, so that there is one to collapse when the rebels are beaten.
  openFrontAgainstPlayer(editGame(store), rebels);
  handleRebellionAction(store, 'suppress', 'peasant', rebels);
  expect(store.getState()).toMatchObject({ nations: [], popStructure: { peasant: 250 }, population: 250 });
  expect(store.getState().activeFronts).toMatchObject([{ status: 'collapsed' }]);
  expect(store.getState().currentEvent).toBeTruthy();
});

const corps = (units: Army): Corps => ({ ...createCorps(), id: 'first', units });

// One man in the reserve is enough for the offer, while fifty in a corps do not count.
it.each<[string, boolean, Army, Corps[]]>([
  ['a reserve', true, { militia: 1 }, []],
  ['nothing but a corps', false, {}, [corps({ militia: 50 })]],
])('offers to put a rising down with %s: %s', (_, isOffered, army, militaryCorps) => {
  const store = game({ army, militaryCorps, popStructure: { peasant: 100 } });
  foundRebelGovernment(editGame(store), 'peasant', 0.5, {});
  expect(store.getState().currentEvent?.options.some(({ id }) => id === 'suppress')).toBe(isOffered);
});

// The high roll makes the attempt fail, so the rebels stay. A fifth of each kind falls: 8 of 40
// militia and 3 of 15 archers. The corps of 2000 neither helps nor suffers.
it('sends the reserve alone against rebels, and each kind of unit loses its share', () => {
  fixDice(0.99);
  const militaryCorps = [corps({ militia: 2000 })];
  const army = { militia: 40, archer: 15 };
  const store = game({ nations: [rebels], army, militaryCorps, popStructure: { peasant: 100 } });
  handleRebellionAction(store, 'suppress', 'peasant', rebels);
  const after = store.getState();
  expect(after.nations).toEqual([rebels]);
  expect(after.army).toEqual({ militia: 32, archer: 12 });
  expect(after.militaryCorps).toEqual(militaryCorps);
});

it('tells how many rebels fell', () => {
  const influence = { classInfluence: { peasant: 40 }, totalInfluence: 100 };
  const store = game({ nations: [rebels], army: { militia: 5000 }, popStructure: { peasant: 100 }, ...influence });
  handleRebellionAction(store, 'suppress', 'peasant', rebels);
  // Only the part with the 20 fallen is looked for, so the rest of the wording is free to change.
  expect(store.getState().currentEvent?.description).toContain('叛军损失：20人');
});

// The 150 who return divide as the strata stand, 20 to 80: 30 merchants and 120 peasants. Only the
// leading stratum drops to 15; the peasants keep their 50.
it('brings those who rose together back to their own strata, and calms the one that led them', () => {
  const coalition = { ...rebels, rebellionStratum: 'merchant', coalitionStrata: ['merchant', 'peasant'] } as const;
  const store = game({
    nations: [{ ...coalition, coalitionStrata: [...coalition.coalitionStrata] }],
    popStructure: { merchant: 20, peasant: 80 },
    population: 100,
    rebellionStates: { peasant: withOrganization(undefined, 50) },
  });
  handleRebellionWarEnd(store, 'rebels', true);
  const { popStructure, population, rebellionStates } = store.getState();
  expect([popStructure.merchant, popStructure.peasant, population]).toEqual([50, 200, 250]);
  expect([rebellionStates.merchant?.organization, rebellionStates.peasant?.organization]).toEqual([15, 50]);
});
