/*
 * Checks how loosely written ideology data is brought into one form and how problems are reported.
 * Older or broken entries are renamed, converted or dropped, and each such step leaves a message
 * in a list of issues instead of throwing. The last test follows those messages to the console and
 * to a global list on the page.
 */
import { afterEach, describe, expect, it, vi } from 'vitest';
import {
  IDEOLOGY_ISSUE_LIMIT,
  normalizeIdeologies,
  normalizeIdeologyLevel,
  normalizeSynergyList,
  reportDslIssues,
} from './definition';

// The last test silences console.error and sets globals; left in place, they would hide errors and
// carry collected issues into other tests.
afterEach(() => {
  vi.restoreAllMocks();
  vi.unstubAllGlobals();
});

const hook = (effect: object, rest: object = {}) => ({ onEvents: [{ event: 'on_build', effect, ...rest }] });

describe('older forms of an entry', () => {
  // Each case gives the raw level, the part of the result that matters and the number of issues. A
  // bonus of 0.04 for every 2 chains becomes 0.02 per chain. A cooldown of 0 must survive its
  // renaming, so it may not be treated as absent. An unknown rule type is kept but reported,
  // whereas a rule without a type is dropped.
  it.each([
    {
      form: 'a number with a target',
      level: { triggerEffects: [{ type: 'building_count_bonus', bonus: 0.05, target: 'cultureBonus' }] },
      becomes: { triggerEffects: [{ bonus: { cultureBonus: 0.05 } }] },
      issues: 1,
    },
    {
      form: 'a bonus for so many chains',
      level: {
        triggerEffects: [
          { type: 'chain_count_bonus', per: 2, bonus: { production: 0.04, categories: { industry: 1 } } },
        ],
      },
      becomes: { triggerEffects: [{ perCount: { production: 0.02 } }] },
      issues: 1,
    },
    {
      form: 'an older rule',
      level: { ruleMods: [{ type: 'tax_mod', value: 1 }, { type: 'unheard_of', value: 1 }, { value: 1 }] },
      becomes: { ruleMods: [{ type: 'tax_modifier' }, { type: 'unheard_of' }] },
      issues: 3,
    },
    {
      form: 'an older hook',
      level: {
        onEvents: [{ event: 'on_vassal_acquired', cooldown: 0, effect: { action: 'addBuff', durationDays: 90 } }],
      },
      becomes: {
        onEvents: [{ event: 'on_vassal_gain', cooldownDays: 0, effect: { action: 'addBuff', duration: 90 } }],
      },
      issues: 3,
    },
    {
      form: 'a changed bonus under its older names',
      level: hook({ action: 'modifyBonus', target: 'scienceBonus', value: 0.1, bonus: 0.2 }),
      becomes: hook({ action: 'modifyBonus', bonusKey: 'scienceBonus', amount: 0.1 }),
      issues: 2,
    },
    {
      form: 'entries that say nothing',
      level: {
        triggerEffects: [{ bonus: {} }, 7, { type: 'epoch_scaling' }],
        onEvents: [{ event: 'on_build' }],
        converters: [null],
      },
      becomes: { triggerEffects: [{ type: 'epoch_scaling' }], onEvents: [], converters: [] },
      issues: 3,
    },
  ])('reads $form', ({ level, becomes, issues: count }) => {
    const issues: string[] = [];
    // The text taken before the call is compared at the end to prove that normalizing works on a
    // copy and leaves the raw data alone.
    const written = JSON.stringify(level);
    const normalized = normalizeIdeologyLevel(level, 'idea', 1, issues);
    expect(normalized).toMatchObject(becomes);
    for (const [key, list] of Object.entries(becomes)) {
      // A useless entry has to leave its list without a gap: of the three trigger effects in the
      // last case, one remains.
      expect(normalized[key as keyof typeof normalized]).toHaveLength(list.length);
    }
    expect(issues).toHaveLength(count);
    expect(JSON.stringify(level)).toBe(written);
  });
});

it('moves conditional bonuses of the whole ideology to the end of level 1', () => {
  const shared = { type: 'epoch_scaling', perEpoch: {} };
  // The 5 in place of a level becomes an empty level instead of being removed, because removal
  // would turn the third level into the second. An ideology without levels gains a first one to
  // hold the shared bonus. The shared list ends up empty, so the bonus cannot count twice.
  const { ideologies, issues } = normalizeIdeologies([
    {
      id: 'one',
      effects: {
        levels: [{ triggerEffects: [{ type: 'resource_drain' }] }, 5, { stability: 3 }],
        triggerEffects: [shared],
      },
    },
    { id: 'bare', effects: { triggerEffects: [shared] } },
    { name: '无名' },
  ]);
  expect(ideologies[0]?.effects).toEqual({
    levels: [{ triggerEffects: [{ type: 'resource_drain' }, shared] }, {}, { stability: 3 }],
    triggerEffects: [],
  });
  expect(ideologies[1]?.effects).toEqual({ levels: [{ triggerEffects: [shared] }], triggerEffects: [] });
  // The messages use positions from 0, so levels[1] is level 2, and an entry without an id is
  // named by its index.
  expect(issues).toEqual(['[one] levels[1] 不是对象', '[index:2] 理念缺少 id']);
});

it('keeps pairs with the same id apart and drops a special rule that is none', () => {
  // The special rule is a bare string where an object is expected, so it is dropped while the
  // plain effects stay.
  const pair = {
    id: 'dawn',
    name: '曙光',
    required: [],
    desc: '',
    effects: { stability: 1 },
    mechanicEffect: 'auto_build',
  };
  const { entries, issues } = normalizeSynergyList([pair, pair, pair]);
  expect(entries.map(({ id }) => id)).toEqual(['dawn', 'dawn_2', 'dawn_3']);
  expect(entries[2]).toMatchObject({ effects: { stability: 1 } });
  expect(entries[2]).not.toHaveProperty('mechanicEffect');
  // Three dropped special rules and two renamed ids make five.
  expect(issues).toHaveLength(5);
});

it('reports the first issues on the console and a hundred on the page', () => {
  const log = vi.spyOn(console, 'error').mockImplementation(() => {});
  vi.stubGlobal('document', {});
  // Starts the page's list from nothing, whatever ran before.
  vi.stubGlobal('__IDEOLOGY_DSL_ISSUES', undefined);
  const issues = Array.from({ length: 150 }, (_, index) => `${index}`);
  reportDslIssues('ideologies', issues);
  // One heading, the first five issues and one line for the other 145 make seven calls.
  expect(log).toHaveBeenCalledTimes(7);
  expect(log).toHaveBeenLastCalledWith('[Ideology DSL] ideologies 其余 145 条已省略');
  reportDslIssues('synergies', ['late']);
  // A single issue adds a heading and its own line, with no line about omissions.
  expect(log).toHaveBeenCalledTimes(9);
  const known = (globalThis as { __IDEOLOGY_DSL_ISSUES?: string[] }).__IDEOLOGY_DSL_ISSUES;
  // The list was already full after the first report, so "late" reaches the console but not the
  // page, and the last entry is still the hundredth issue, numbered 99.
  expect(known).toHaveLength(IDEOLOGY_ISSUE_LIMIT);
  expect(known?.at(-1)).toBe('ideologies: 99');
  reportDslIssues('anti_synergies', []);
  // An empty list of issues prints nothing, not even a heading.
  expect(log).toHaveBeenCalledTimes(9);
});
