/*
 * Runs the same three checks on every scenario in the table. The first compares the ids in its
 * overrides with the content tables, without starting a game. The other two each start a new game
 * in a fresh store, so nothing carries over between them, and the last also plays a day.
 */
import { describe, expect, it } from 'vitest';
import { BUILDINGS } from '../content/buildings';
import { RESOURCES } from '../content/resources';
import { STRATA } from '../content/strata';
import { TECHS_BY_ID } from '../content/techs';
import { playDay } from '../runtime/play-day';
import { UNIT_TYPES } from '../war/units';
import { NATION_TEMPLATES } from '../world/templates';
import { createGameStore } from './game-store';
import { getScenarios } from './scenarios';
import { startNewGame } from './start-up';

describe.each(getScenarios())('$id', ({ id, overrides }) => {
  it('names only what the game has', () => {
    const known = {
      buildings: BUILDINGS.map((building) => building.id),
      resources: Object.keys(RESOURCES),
      marketPrices: Object.keys(RESOURCES),
      popStructure: Object.keys(STRATA),
      classWealth: Object.keys(STRATA),
      classApproval: Object.keys(STRATA),
      army: Object.keys(UNIT_TYPES),
      nationRelations: NATION_TEMPLATES.map((nation) => nation.id),
    };
    for (const [member, ids] of Object.entries(known)) {
      // An unknown nation would otherwise go unnoticed, as the start only looks up relations for
      // nations the game has.
      const named = Object.keys(overrides[member as keyof typeof known]);
      expect(
        named.filter((name) => !ids.includes(name as never)),
        member,
      ).toEqual([]);
    }
    expect(overrides.techsUnlocked.filter((tech) => !Object.hasOwn(TECHS_BY_ID, tech))).toEqual([]);
  });

  it('begins with what it promises', () => {
    const store = createGameStore();
    startNewGame(store, { scenarioId: id });
    const { resources, buildings, nations, decrees, ...game } = store.getState();
    // `maxPop` also fails if the people outnumber the places: with 12 people and 10 places the
    // start stores 12.
    expect(game).toMatchObject({
      epoch: overrides.epoch,
      population: overrides.population,
      maxPop: overrides.maxPop,
      army: overrides.army,
    });
    expect(resources).toMatchObject(overrides.resources);
    expect(buildings).toMatchObject({ lumber_camp: 1, loom_house: 1, ...overrides.buildings });
    for (const [nation, relation] of Object.entries(overrides.nationRelations)) {
      expect(nations.find((one) => one.id === nation)?.relation, nation).toBe(relation);
    }
    // `every` passes on an empty list, so this must be checked too. Policy slots may cut the list
    // short, hence no comparison with all of `activeDecrees`.
    expect(decrees.length).toBeGreaterThan(0);
    expect(decrees.every((decree) => decree.active && overrides.activeDecrees.includes(decree.id))).toBe(true);
  });

  it('still has its places after the first day, which counts them anew', () => {
    const store = createGameStore();
    startNewGame(store, { scenarioId: id });
    playDay(store);
    // With 20 places promised, housing for 12 and no other effects, the bonus is 20.5 - 5 - 12 =
    // 3.5; the day's 20.5 rounds down to 20.
    expect(store.getState().maxPop).toBe(overrides.maxPop);
  });
});
