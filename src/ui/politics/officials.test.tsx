// @vitest-environment happy-dom
import { describe, expect, it } from 'vitest';
import type { Official } from '../../government/records';
import { GameStoreContext } from '../../state/use-game-state';
import { game } from '../../testing/game';
import { official } from '../../testing/official';
import { change, draw, findButton } from '../../testing/page';
import { DialogHost } from '../kit/dialogs';
import { getFactionStanding } from './faction-standing';
import { describeMinisterBonus } from './minister-posts';
import { OfficialsPanel } from './OfficialsPanel';
import { describeCandidate, describeOfficial, isSameOfficial } from './official-cards';
import { getPolicyPause, listLoyaltyFactors, readOfficialBudget } from './official-details';
import { ALL_OFFICIALS, findOfficials, type OfficialQuery } from './official-list';

describe('the list of officials', () => {
  // The ids follow the order of hiring. Official c has no loyalty, yet is expected right behind b
  // with 75 and among those from 75 on, so a missing loyalty has to count as 75 here.
  const officials = [
    official({ id: 'a', name: 'Anna 10', loyalty: 50, salary: 5, politicalStance: 'utopian_socialism' }),
    official({ id: 'b', name: 'anna 9', loyalty: 75, salary: 5, sourceStratum: 'merchant', politicalStance: 'gone' }),
    official({ id: 'c', name: '王安', loyalty: undefined, salary: 9 }),
    official({ id: 'd', name: '李四', loyalty: 24.9, salary: 1 }),
  ];

  // Each row names only what differs from ALL_OFFICIALS. Salaries 5, 5, 9 and 1 rise as d a b c: a
  // stays ahead of b because the tie keeps the order of hiring in both directions. The search
  // ignores case and outer blanks, and 9 sorts before 10 although it is the later character.
  it.each<[string, Partial<OfficialQuery>, string]>([
    ['the most loyal first, equals as they were hired', {}, 'b c a d'],
    ['equals as they were hired the other way round, too', { sortKey: 'salary', isAscending: true }, 'd a b c'],
    ['numbers in names as numbers', { search: ' ANNA ', sortKey: 'name', isAscending: true }, 'b a'],
    ['from 75 on', { loyalty: 'high' }, 'b c'],
    ['below 50', { loyalty: 'low' }, 'd'],
    ['one faction', { faction: 'left' }, 'a'],
    ['who has no known stance', { faction: 'none' }, 'b'],
    ['one stratum', { origin: 'merchant' }, 'b'],
  ])('shows %s', (_, query, ids) => {
    const found = findOfficials(officials, { ...ALL_OFFICIALS, ...query });
    expect(found.map(({ id }) => id).join(' ')).toBe(ids);
  });
});

describe('a card', () => {
  const service = { day: 10, isStanceSatisfied: true, generals: [], corps: [] };

  // Each building counts as an effect of its own, so there are 2 + 3 = 5: three are shown and two
  // are left for the counter. The loss of stability is the third in order and the one that isn't
  // good.
  it('shows three effects and counts the others', () => {
    const effects = { buildings: { farm: 0.1, mine: 0.1 }, stability: -0.1, taxIncome: 0.1, researchSpeed: 0.1 };
    const view = describeCandidate(official({ effects }));
    expect(view.effects.map(({ isGood }) => isGood)).toEqual([true, true, false]);
    expect(view.furtherEffects).toBe(2);
  });

  // Without worked-out effects the card reads the raw rolls. Both rolls have the same type and
  // target, so the 12 replaces the 3; adding them up would give 15.
  it('falls back on what was rolled, the last roll for a place', () => {
    const roll = {
      effectKey: 'x',
      type: 'approval',
      target: 'peasant',
      sourcestat: 'prestige',
      strengthFactor: 1,
    } as const;
    const view = describeCandidate(
      official({
        rawEffects: [
          { ...roll, value: 3 },
          { ...roll, value: 12 },
        ],
      }),
    );
    expect(view.effects).toEqual([{ description: '自耕农满意度 +12', isGood: true }]);
  });

  // The clone shares no object with the person and the day moves from 10 to 11, so the comparison
  // has to go by content and not by reference. The last case changes a value inside the nested
  // effects, which a look at the top level alone could miss.
  it('is the same while nothing on it has changed, whatever the day made anew', () => {
    const person = official({ effects: { stability: 0.1 } });
    const view = describeOfficial(person, service);
    expect(isSameOfficial(view, describeOfficial(structuredClone(person), { ...service, day: 11 }))).toBe(true);
    expect(isSameOfficial(view, describeOfficial({ ...person, loyalty: 20 }, service))).toBe(false);
    expect(isSameOfficial(view, describeOfficial({ ...person, effects: { stability: 0.2 } }, service))).toBe(false);
  });
});

// A stat of 0 gets a sentence of its own instead of a list of +0%. Posts with two bonuses join
// them with a dot, and each bonus may have its own rate: a stat of 100 gives commerce 10% output
// but 6% trade.
it.each([
  ['agriculture', 50, '产出 +6%'],
  ['commerce', 100, '产出 +10% · 贸易收益 +6%'],
  ['military', 100, '战力 +15% · 训练速度 +15%'],
  ['diplomacy', 30, '外交关系 +0.60/月'],
  ['civic', 0, '暂无加成'],
] as const)('says what the post of %s brings with a stat of %i', (post, stat, text) => {
  // All four stats get the same number, so a row doesn't depend on which of them the post reads.
  const stats = { prestige: stat, administrative: stat, military: stat, diplomacy: stat };
  expect(describeMinisterBonus(post, official({ stats }))).toBe(text);
});

// Without recorded factors the list is worked out from the mood and the purse; a stability of 70
// adds nothing to it. Once a day has recorded its factors they are taken as they are, so the
// unpaid salary and the unmet stance of the same mood no longer appear.
it('foresees what moves the loyalty of somebody whose first day is not over', () => {
  const mood = { isSatisfied: false, stability: 70, isPaid: false };
  const sum = (person: Official) => listLoyaltyFactors(person, mood).map(({ factor }) => factor);
  expect(sum(official({ financialSatisfaction: 'desperate' }))).toEqual([
    'stanceUnsatisfied',
    'financialDesperate',
    'salaryUnpaid',
  ]);
  expect(sum(official({ loyaltyChangeFactors: [{ factor: 'stabilityHigh', value: 0.2 }] }))).toEqual(['stabilityHigh']);
});

// Income is 50 + 20 = 70. Corruption counts towards the net alone: 70 - 30 + 5 = 45.
it('adds up the purse of an official', () => {
  const person = official({ salary: 50, lastDayPropertyIncome: 20, lastDayExpense: 30, lastDayCorruptionIncome: 5 });
  expect(readOfficialBudget(person)).toMatchObject({ income: 70, net: 45 });
  // Of the days since the change on day 100, 50 are over and 40 are left, so the pause lasts 90
  // days. A policy that isn't known has to give the same pause rather than fail.
  expect(getPolicyPause(official({ lastPolicyChangeDay: 100 }), 150)).toBe(40);
  expect(getPolicyPause(official({ lastPolicyChangeDay: 100, propertyPolicy: 'gone' as never }), 150)).toBe(40);
});

describe('the strongest faction', () => {
  // Builds a cabinet by head count. The ids come from the place in the joined list, so they stay
  // unique across the three groups.
  const cabinet = (left: number, right: number, center = 0): Official[] =>
    [
      ...Array.from({ length: left }, () => 'utopian_socialism'),
      ...Array.from({ length: right }, () => 'tribal_elder'),
      ...Array.from({ length: center }, () => ''),
    ].map((politicalStance, at) => official({ id: `o${at}`, politicalStance }));

  // The numbers after the cabinet are the posts and the epoch. The percentage is a share of the
  // people in office, not of the posts: one official alone makes 100 even with 6 posts, and what
  // is short is then told as a number of officials, 2 more for 3 in all. One of three is too small
  // a share to be named at all.
  it.each<[string, Official[], number, number, [string, number, string] | null]>([
    ['dominates', cabinet(3, 1), 4, 5, ['左派主导', 75, '可进行阶层人口配额规划']],
    ['has no majority', cabinet(2, 2), 4, 5, ['计划经济 (未激活)', 50, '内阁协同度或占比不足']],
    [
      'comes too early and too few',
      cabinet(0, 1),
      6,
      4,
      ['自由市场 (未激活)', 100, '需达到启蒙时代后解锁主导效应，还需 2 名官员'],
    ],
    ['is too weak', cabinet(1, 1, 1), 3, 5, null],
  ])('%s', (_, officials, posts, epoch, expected) => {
    const standing = getFactionStanding(officials, posts, epoch);
    // A null standing passes through the && as it is, which lets the last row expect null.
    expect(standing && [standing.title, standing.percentage, standing.text]).toEqual(expected);
  });
});

describe('the panel', () => {
  // Draws the panel together with the host of the dialogs, since several tests answer a question
  // that the panel asks. The fields come last in the store, so a test can override a default, such
  // as a capacity of 0.
  const open = async (fields: Parameters<typeof game>[0]) => {
    const store = game({ epoch: 1, daysElapsed: 400, officialCapacity: 9, jobsAvailable: { official: 9 }, ...fields });
    await draw(
      <GameStoreContext value={store}>
        <OfficialsPanel />
        <DialogHost />
      </GameStoreContext>,
    );
    return store;
  };
  const two = [official({ id: 'a', name: '甲' }), official({ id: 'b', name: '乙' })];

  // Both buttons are found first and clicked within one change, so the second click may still run
  // with what the first drawing knew. Hiring has to work on the store's present state, or the
  // second candidate would overwrite the first.
  it('hires two candidates before it is drawn again', async () => {
    const store = await open({ officialCandidates: two, resources: { silver: 500 } });
    await change(() => {
      const [first, second] = [findButton('雇佣'), findButton('雇佣', 1)];
      first.click();
      second.click();
    });
    expect(store.getState().officials.map(({ id }) => id)).toEqual(['a', 'b']);
  });

  // The same details open for a candidate, but the finance tab must leave out the setting of a
  // salary.
  it('shows a candidate in full, but pays only those in office', async () => {
    await open({ officialCandidates: two });
    const card = document.querySelector<HTMLElement>('[role=group][aria-label=甲]');
    // A card that isn't found is skipped quietly here; the expected title below then fails the
    // test.
    await change(() => card?.click());
    await change(() => findButton('产业与财务').click());
    expect(document.body.textContent).toContain('甲 · 详细信息');
    expect(document.body.textContent).not.toContain('薪俸设置');
  });

  // Loyalties run from 90 down to 78, so 官0 starts at the top of 13. At loyalty 1 he becomes the
  // last and his card leaves the first page, while the details must hold on to the official and
  // not to the card.
  it('keeps the details of an official open while his card moves to another page', async () => {
    const staff = Array.from({ length: 13 }, (_, at) => official({ id: `o${at}`, name: `官${at}`, loyalty: 90 - at }));
    const store = await open({ officials: staff });
    await change(() => document.querySelector<HTMLElement>('[role=group][aria-label=官0]')?.click());
    await change(() => findButton('政治立场').click());
    await change(() => store.setOfficials((all) => all.map((one) => (one.id === 'o0' ? { ...one, loyalty: 1 } : one))));
    expect(document.querySelector('[role=group][aria-label=官0]')).toBeNull();
    expect(document.body.textContent).toContain('官0 · 详细信息');
    await change(() => document.querySelector<HTMLElement>('[aria-label=关闭]')?.click());
    // The selector compares the whole label, so 官1 doesn't match 官10. No tab is clicked for him:
    // the expected text has to be on the tab that his details open with.
    await change(() => document.querySelector<HTMLElement>('[role=group][aria-label=官1]')?.click());
    expect(document.body.textContent).toContain('未满足时惩罚');
  });

  it('says why a candidate can not be hired', async () => {
    await open({ officialCandidates: two, officialCapacity: 0 });
    expect(findButton('雇佣').disabled).toBe(true);
    expect(findButton('雇佣').textContent).toContain('编制已满');
  });

  // Picking a policy only asks a question. Cancelling must leave both officials at private, and
  // the same choice must be open to a second try.
  it('gives all officials one policy, once the player agrees', async () => {
    const store = await open({ officials: two });
    // Reads the store anew at each call, so the checks before and after the answer don't share an
    // old list.
    const policies = () => store.getState().officials.map(({ propertyPolicy }) => propertyPolicy);
    await change(() => findButton('全局官员设置').click());
    await change(() => findButton('高薪养廉').click());
    await change(() => findButton('取消').click());
    expect(policies()).toEqual(['private', 'private']);
    await change(() => findButton('高薪养廉').click());
    await change(() => findButton('确定').click());
    expect(policies()).toEqual(['high_salary', 'high_salary']);
  });

  it('banishes nobody before the player agrees', async () => {
    const store = await open({ officials: two });
    // Opens the first menu on the page each time, which is that of a. It returns who is left after
    // the answer.
    const banish = async (answer: string) => {
      await change(() => document.querySelector<HTMLElement>('[aria-label=更多处置选项]')?.click());
      await change(() => findButton('流放').click());
      expect(document.querySelector('[role=alertdialog]')?.textContent).toContain('没收其一半财产');
      // The button of the menu and the one that confirms share the word 流放, so the last match is
      // asked for to reach the dialog.
      await change(() => findButton(answer, answer === '流放' ? -1 : 0).click());
      return store.getState().officials.map(({ id }) => id);
    };
    expect(await banish('取消')).toEqual(['a', 'b']);
    expect(await banish('流放')).toEqual(['b']);
  });

  // Official a is tied to a corps through the general g, so the first dialog merely refuses and
  // its button dismisses nobody. Official b has no such tie and gets the usual question. That a
  // alone remains proves both halves.
  it('keeps a general who leads troops in office', async () => {
    const store = await open({
      officials: two,
      generals: [{ id: 'g', officialId: 'a', assignedCorpsId: 'c' }] as never,
      militaryCorps: [{ id: 'c' }] as never,
    });
    await change(() => findButton('解雇').click());
    expect(document.querySelector('[role=alertdialog]')?.textContent).toContain('请先在军团面板卸任将领后再解雇');
    await change(() => findButton('确定').click());
    await change(() => findButton('解雇', 1).click());
    expect(document.querySelector('[role=alertdialog]')?.textContent).toContain('名下产业将全部倒闭');
    await change(() => findButton('解雇', -1).click());
    expect(store.getState().officials.map(({ id }) => id)).toEqual(['a']);
  });
});
