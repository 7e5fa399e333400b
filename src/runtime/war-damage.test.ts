import { expect, it } from 'vitest';
import { game } from '../testing/game';
import { editGame } from './game-edit';
import { destroyBuildings } from './war-damage';

it('takes the upgrades of destroyed buildings along, the lowest first', () => {
  const store = game({
    buildings: { farm: 10, quarry: 4 },
    buildingUpgrades: { farm: { 1: 6, 2: 3 }, quarry: { 1: 1 } },
  });
  destroyBuildings(editGame(store), 'player', { farm: 5, quarry: 9 });
  const { buildings, buildingUpgrades } = store.getState();
  expect(buildings).toMatchObject({ farm: 5, quarry: 0 });
  expect(buildingUpgrades).toEqual({ farm: { 1: 2, 2: 3 }, quarry: {} });
});
