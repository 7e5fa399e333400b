/*
 * Runs war damage against a store and reads the state back afterwards, checking that upgrades,
 * owners and salvage stay in step with what is really lost. A new edit is opened for each use, as
 * the game does from day to day.
 */
import { expect, it } from 'vitest';
import { game } from '../testing/game';
import { nation } from '../testing/nation';
import { official } from '../testing/official';
import type { WarEconomyDamage } from '../war/records';
import type { ForeignInvestment } from '../world/records';
import { editGame } from './game-edit';
import { applyWarDamage, destroyBuildings } from './war-damage';

it('takes the upgrades of destroyed buildings along, the lowest first', () => {
  const store = game({
    buildings: { farm: 10, quarry: 4 },
    buildingUpgrades: { farm: { 1: 6, 2: 3 }, quarry: { 1: 1 } },
  });
  // Ten farms are one plain, six of level 1 and three of level 2. Losing five takes the plain one
  // and four of level 1. Nine quarries are asked for where four stand: the count stops at 0 and
  // their upgrade entry disappears.
  destroyBuildings(editGame(store), 'player', { farm: 5, quarry: 9 });
  const { buildings, buildingUpgrades } = store.getState();
  expect(buildings).toMatchObject({ farm: 5, quarry: 0 });
  expect(buildingUpgrades).toEqual({ farm: { 1: 2, 2: 3 } });
});

it('takes destroyed buildings from their owners too, who would else go on upgrading them', () => {
  const property = { byBuilding: { farm: 2 }, byBuildingLevel: { farm: { 0: 1, 1: 1 } }, totalCount: 2 };
  const abroad = { id: 'fi', buildingId: 'farm', ownerNationId: 'rome', status: 'operating', count: 3 };
  const store = game({
    buildings: { farm: 5 },
    buildingUpgrades: { farm: { 1: 1 } },
    officials: [official({ _propertySummary: property })],
    foreignInvestments: [abroad as ForeignInvestment],
  });
  // One farm of five is left. The official keeps the upgraded one of his two, and the investor's
  // count drops from 3 to 1.
  destroyBuildings(editGame(store), 'player', { farm: 4 });
  const { officials, foreignInvestments } = store.getState();
  expect(officials[0]?._propertySummary).toEqual({
    byBuilding: { farm: 1 },
    byBuildingLevel: { farm: { 1: 1 } },
    totalCount: 1,
  });
  expect(foreignInvestments).toMatchObject([{ id: 'fi', count: 1 }]);
});

it('salvages from a ravaged land only what was still there', () => {
  const store = game({ nations: [nation({ id: 'rome', wealth: 150 })], resources: { silver: 0 } });
  const damage = { victimId: 'rome', destroyedBuildings: {}, wealthLoss: 90, milStrLoss: 0 } as WarEconomyDamage;
  // The first day takes 50, down to the floor of 100, and brings 60% of it, 30 silver. The other
  // four days find nothing above the floor and bring nothing.
  for (let day = 0; day < 5; day += 1) applyWarDamage(editGame(store), damage);
  const { nations, resources } = store.getState();
  expect([nations[0]?.wealth, resources.silver]).toEqual([100, 30]);
});
