import { expect, it } from 'vitest';
import { game } from '../testing/game';
import { nation } from '../testing/nation';
import type { WarEconomyDamage } from '../war/records';
import { editGame } from './game-edit';
import { applyWarDamage, destroyBuildings } from './war-damage';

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

it('salvages from a ravaged land only what was still there', () => {
  const store = game({ nations: [nation({ id: 'rome', wealth: 150 })], resources: { silver: 0 } });
  const damage = { victimId: 'rome', destroyedBuildings: {}, wealthLoss: 90, milStrLoss: 0 } as WarEconomyDamage;
  for (let day = 0; day < 5; day += 1) applyWarDamage(editGame(store), damage);
  const { nations, resources } = store.getState();
  expect([nations[0]?.wealth, resources.silver]).toEqual([100, 30]);
});
