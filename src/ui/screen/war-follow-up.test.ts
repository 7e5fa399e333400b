/*
 * Plays one war through with followWars listening: the declaration, its first front, a second
 * front without troops, and an enemy advance on that one. Each step changes the store and at once
 * reads what the listeners made of it. The steps build on each other, so their order matters.
 */
import { expect, it } from 'vitest';
import { game } from '../../testing/game';
import { createCorps } from '../../war/corps';
import { createWarFront } from '../../war/fronts';
import { findInvadedFronts, findUnmannedFronts } from './player-fronts';
import { createScreen } from './screen-state';
import { followWars } from './war-follow-up';

it('sends the chosen corps as soon as the front exists, and otherwise tells the player', () => {
  const store = game();
  const nation = store.getState().nations[0];
  if (!nation) throw new Error('No nations');
  const corps = { ...createCorps('先锋'), units: { militia: 5 } };
  store.setMilitaryCorps([corps]);
  const screen = createScreen(store);
  const stop = followWars(store, screen);

  // The declaration alone moves nobody: until there is a front against this nation, the chosen
  // corps waits.
  screen.afterDeclaringWar(nation.id, corps.id);
  expect(store.getState().militaryCorps[0]?.status).toBe('idle');
  const front = createWarFront('player', nation.id, 0);
  store.setActiveFronts([front]);
  expect(store.getState().militaryCorps[0]).toMatchObject({ status: 'deployed', assignedFrontId: front.id });
  expect(store.getState().logs[0]).toContain('先锋 已自动派往');
  expect(store.getState().activeTab).toBe('military');
  expect(findUnmannedFronts(store.getState()).count).toBe(0);

  store.setActiveFronts((fronts) => [
    ...fronts,
    { ...front, id: 'second', assignedCorps: { attacker: [], defender: [] } },
  ]);
  // The deployment was used up by the first front, so this one brings the warning.
  expect(store.getState().logs[0]).toContain('还没有部署军团');
  expect(findUnmannedFronts(store.getState())).toMatchObject({ count: 1, frontId: 'second' });

  // Moving the line to 14 takes the front out of one count and into the other.
  store.setActiveFronts((fronts) => fronts.map((one) => (one.id === 'second' ? { ...one, linePosition: 14 } : one)));
  expect(findInvadedFronts(store.getState())).toMatchObject({ count: 1, frontId: 'second' });
  expect(findUnmannedFronts(store.getState()).count).toBe(0);
  stop();
});
