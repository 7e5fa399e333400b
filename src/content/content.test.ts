/*
 * Checks the content tables against one another and against the rules of balance they must keep.
 * Most tests collect the names of the offenders in a list and compare it with the exact list
 * expected, so a failure shows which entry is wrong. Where that list isn't empty, it holds
 * accepted exceptions, and the test also fails once one of them no longer applies. Values are
 * compared in silver at base prices, without any market or difficulty.
 */
import { describe, expect, it } from 'vitest';
import { BUILDING_UPGRADES } from './building-upgrades';
import { BUILDINGS, BUILDINGS_BY_ID } from './buildings';
import { applyEffectsToBonuses, createBonusRecord } from './effects';
import { EPOCHS } from './epochs';
import type { BuildingId, ResourceId, StratumId, TechId } from './records';
import { getResource, RESOURCES } from './resources';
import { getLuxuryTiers, getStratum, STRATA, STRATUM_IDS } from './strata';
import { getTech, TECHS } from './techs';
import { isResourceUnlocked } from './unlocks';

/**
 * Assumes that a country has learnt everything its era offers, the most it can know by then.
 */
const techsUpTo = (epoch: number): TechId[] => TECHS.filter((tech) => tech.epoch <= epoch).map(({ id }) => id);
/**
 * Goods named in several maps come back several times, and absent maps add nothing.
 */
const goodsOf = (...maps: (object | undefined)[]): ResourceId[] =>
  maps.flatMap((map) => Object.keys(map ?? {})) as ResourceId[];

/** In silver, at base prices. */
const worth = (goods: object = {}): number =>
  Object.entries(goods).reduce((sum, [id, amount]) => sum + amount * (RESOURCES[id as ResourceId].basePrice ?? 0), 0);
/**
 * Without jobs this is 0, so a share per head divided by it is no usable number.
 */
const countJobs = (jobs: object = {}): number => Object.values(jobs).reduce((sum, count) => sum + count, 0);

describe('the tables', () => {
  it('name nothing that does not exist', () => {
    const unknown: string[] = [];
    for (const building of BUILDINGS) {
      const levels = BUILDING_UPGRADES[building.id] ?? [];
      const goods = goodsOf(building.baseCost, building.input, building.output);
      for (const level of levels) goods.push(...goodsOf(level.cost, level.input, level.output));
      const strata = [building, ...levels].flatMap(({ jobs }) => Object.keys(jobs ?? {}));
      unknown.push(...goods.filter((id) => !getResource(id)), ...strata.filter((id) => !getStratum(id)));
      // A technology that doesn't exist has no epoch and is caught by the same comparison as one
      // from the wrong era.
      if (building.requiresTech && getTech(building.requiresTech)?.epoch !== building.epoch) unknown.push(building.id);
    }
    for (const tech of TECHS) {
      // A missing prerequisite counts as era 99, so it is reported just like one from a later era.
      // One from the same era passes.
      unknown.push(...(tech.prerequisites ?? []).filter((id) => (getTech(id)?.epoch ?? 99) > tech.epoch));
      unknown.push(...Object.keys(tech.effects.buildings ?? {}).filter((id) => !(id in BUILDINGS_BY_ID)));
    }
    for (const id of STRATUM_IDS) {
      unknown.push(
        ...getLuxuryTiers(id)
          .flatMap(({ needs }) => needs.map(([good]) => good))
          .filter((good) => !getResource(good)),
      );
    }
    expect(unknown).toEqual([]);
  });

  it.each(EPOCHS.map(({ id }) => id))('let everything that era %d needs be made by then', (epoch) => {
    // Only what buildings make before any upgrade counts. A good that first appears on an upgraded
    // level would be reported as missing.
    const made = new Set(
      BUILDINGS.filter((building) => building.epoch <= epoch).flatMap(({ output }) => goodsOf(output)),
    );
    const missing = new Set<string>();
    const needed = (good: ResourceId, by: string): void => {
      if (!made.has(good) && good !== 'silver') missing.add(`${by}: ${good}`);
    };
    for (const building of BUILDINGS.filter((entry) => entry.epoch === epoch)) {
      for (const good of goodsOf(building.baseCost)) needed(good, building.id);
      // Inputs that nobody knows yet are simply not used.
      for (const good of goodsOf(building.input)) {
        if (isResourceUnlocked(good, epoch, techsUpTo(epoch))) needed(good, building.id);
      }
    }
    // The step into the next era is paid with goods of this one. After the last era there is no
    // next entry, and nothing is checked.
    for (const good of goodsOf(EPOCHS[epoch + 1]?.cost)) needed(good, `era ${epoch + 1}`);
    expect([...missing]).toEqual([]);
  });

  // Breaking even counts as a loss here. Buildings without an owner may cost more than they yield.
  it('give every building with an owner a profit at base prices', () => {
    const losing = BUILDINGS.filter(({ owner }) => owner)
      .filter(({ input, output }) => worth(output) <= worth(input))
      .map(({ id }) => id satisfies BuildingId);
    expect(losing).toEqual([]);
  });

  it('give no stratum a mood that changes nothing', () => {
    const usual = createBonusRecord();
    for (const id of STRATUM_IDS) {
      for (const { desc, ...effects } of Object.values(STRATA[id].buffs)) {
        for (const [key, value] of Object.entries(effects)) {
          // A fresh record for each effect, or one that works would hide another that doesn't. An
          // effect name that applyEffectsToBonuses doesn't know leaves the record untouched and so
          // fails.
          const bonuses = createBonusRecord();
          applyEffectsToBonuses({ [key]: value }, bonuses);
          expect(bonuses, `${desc}: ${key}`).not.toEqual(usual);
        }
      }
    }
  });

  it('let every upgrade yield more of all that the level below yields', () => {
    const worse: string[] = [];
    for (const { id, output } of BUILDINGS) {
      let below = output;
      for (const level of BUILDING_UPGRADES[id] ?? []) {
        // An equal yield is reported too, and a good that the upgrade drops counts as 0. Goods
        // that are new on this level aren't looked at, since there is nothing below to compare
        // them with.
        const falls = goodsOf(below).filter((good) => (level.output[good] ?? 0) <= (below[good] ?? 0));
        worse.push(...falls.map((good) => `${level.name}: ${good}`));
        below = level.output;
      }
    }
    // The cathedral trades some of its culture for silver.
    expect(worse).toEqual(['大教堂: culture']);
  });

  it('ask no less of a good for the second upgrade than for the first', () => {
    // Goods that the second upgrade doesn't ask for count as infinitely dear and pass, as does a
    // building with a single upgrade.
    const cheaper = Object.entries(BUILDING_UPGRADES).flatMap(([id, [one, two]]) =>
      goodsOf(one?.cost)
        .filter((good) => (two?.cost[good] ?? Number.POSITIVE_INFINITY) < (one?.cost[good] ?? 0))
        .map((good) => `${id}: ${good}`),
    );
    // Its quays stand already.
    expect(cheaper).toEqual(['trade_port: plank']);
  });

  it('let every worker earn more after an upgrade', () => {
    const worse: string[] = [];
    for (const { id, input, output, jobs } of BUILDINGS) {
      // What one worker adds: the worth of the output less that of the input, divided by all jobs.
      let below = (worth(output) - worth(input)) / countJobs(jobs);
      for (const level of BUILDING_UPGRADES[id] ?? []) {
        const share = (worth(level.output) - worth(level.input)) / countJobs(level.jobs);
        if (share < below) worse.push(level.name);
        // The next level is measured against this one even if it was worse, so a dip is reported
        // once and a recovery isn't.
        below = share;
      }
    }
    // They pay off only with the second level.
    expect(worse).toEqual(['灌溉田', '大伐木场', '大市场']);
  });

  it.each(['plank', 'brick', 'papyrus', 'steel', 'wiring', 'electronics', 'aluminum', 'plastics'] as const)(
    'let somebody go on making %s when nobody but the state buys it',
    (good) => {
      // The part of the income that the inputs eat up. With output at a fifth of its price, a
      // share of 0.15 still leaves 0.05 of the usual income. One level of one building is enough,
      // hence the minimum below.
      const shares = BUILDINGS.filter(({ output }) => output[good]).flatMap((building) =>
        [building, ...(BUILDING_UPGRADES[building.id] ?? [])].map(({ input, output }) => worth(input) / worth(output)),
      );
      // A glut sells for a fifth of the base price.
      expect(Math.min(...shares)).toBeLessThan(0.15);
    },
  );

  it('let a school teach no less a head than a library', () => {
    const teach = (id: BuildingId, level: number) => {
      // Level 0 is the building itself. A level that doesn't exist gives 0 / 0, which fails every
      // comparison, so all three buildings need two upgrades.
      const { output = {}, jobs } = level > 0 ? (BUILDING_UPGRADES[id]?.[level - 1] ?? {}) : BUILDINGS_BY_ID[id];
      return (output.science ?? 0) / countJobs(jobs);
    };
    for (const level of [0, 1, 2]) {
      expect(teach('navigator_school', level)).toBeGreaterThanOrEqual(teach('library', level));
      expect(teach('university', level)).toBeGreaterThanOrEqual(teach('library', level));
    }
  });

  it('let no early workshop be upgraded into needing what the country may never have had', () => {
    const stranded: string[] = [];
    for (const { id, cat, epoch, input = {} } of BUILDINGS) {
      // Whoever gathers goes on by hand.
      if (epoch > 0 || cat === 'gather') continue;
      // What the country must have had: the three basic goods and whatever the workshop used from
      // the start.
      let known = { food: 1, wood: 1, stone: 1, ...input };
      for (const level of BUILDING_UPGRADES[id] ?? []) {
        // The price joins before the inputs are checked, because whoever paid for the level has
        // had those goods. They stay known for later levels.
        known = { ...known, ...level.cost };
        stranded.push(
          ...goodsOf(level.input)
            .filter((good) => !(good in known))
            .map((good) => `${id}: ${good}`),
        );
      }
    }
    expect(stranded).toEqual([]);
  });
});

// The list is the peasants' own, so a tier added to or taken from their table has to be changed
// here too.
it('walks luxury tiers from the first need to the last', () => {
  const thresholds = getLuxuryTiers('peasant' satisfies StratumId).map(({ threshold }) => threshold);
  expect(thresholds).toEqual([1, 1.5, 2, 2.5, 3, 4.5, 5.5, 7, 8]);
});
