/*
 * Checks how a war between two computer nations ends, by building a war between rome and gaul on
 * day 1000 and passing it to checkWarEnd with the dice fixed. Most tests go through `end`, whose
 * roll of 0 makes peace certain unless a vassal's duty to the player holds it back. Results are
 * read from the nations, since settling replaces their war records; the `war` returned still holds
 * the old ones.
 */
import { expect, it } from 'vitest';
import { fixDice } from '../../testing/dice';
import { nation } from '../../testing/nation';
import type { Nation, VassalDiplomacyRequest } from '../../world/records';
import type { ForeignWarRecord } from '../records';
import type { ForeignWar } from './belligerents';
import { checkWarEnd } from './foreign-war-settlement';

interface Setup {
  record?: Partial<ForeignWarRecord>;
  near?: Partial<Nation>;
  far?: Partial<Nation>;
  age?: number;
}

function createWar({ record = {}, near = {}, far = {}, age = 100 }: Setup): ForeignWar {
  const day = 1000;
  // Both names equal the ids, so the expected news can be written out. Settlement does not read
  // the strength; the type requires it.
  const side = (id: string, fields: Partial<Nation>, war: Partial<ForeignWarRecord>) => ({
    nation: nation({ id, name: id, budget: 5000, ...fields }),
    record: { isAtWar: true, ...war },
    strength: 100,
  });
  // A last check on day 0 makes the ten-day question due at once. It stands before the spread, so
  // a test can override it.
  return { near: side('rome', near, { _lastEndCheckDay: 0, ...record }), far: side('gaul', far, {}), day, age };
}

/** The dice end the war, whatever its score. */
function end(setup: Setup, requests: VassalDiplomacyRequest[] = []) {
  fixDice(0);
  const war = createWar(setup);
  const logs: string[] = [];
  checkWarEnd(war, logs, requests);
  const [rome, gaul] = [war.near.nation, war.far.nation];
  return { war, rome, gaul, logs, peace: rome.foreignWars?.gaul?.peaceTreatyUntil };
}

// Score and line both count. At score 0 a line at 15 puts gaul at 85, which lifts a draw to a
// minor victory, and a line at 10 puts him at 90, a major one. In the fifth row 30 points alone
// would earn only the costly victory.
it.each([
  [0, 50, 365, '📢 国际新闻：rome 与 gaul 经过100天的战争后握手言和。'],
  [0, 15, 730, '📢 国际新闻：gaul 在与 rome 历时100天的战争中取得小胜！'],
  [0, 10, 912, '📢 国际新闻：gaul 在与 rome 历时100天的战争中取得大胜！'],
  [25, 50, 547, '📢 国际新闻：rome 在与 gaul 历时100天的战争中取得惨胜！'],
  [30, 85, 730, '📢 国际新闻：rome 在与 gaul 历时100天的战争中取得小胜！'],
  [-100, 50, 912, '📢 国际新闻：gaul 在与 rome 历时100天的战争中取得大胜！'],
  [200, 50, 1095, '📢 国际新闻：rome 在与 gaul 历时100天的战争中取得压倒性胜利！'],
])('score %d with the line at %d: %d days of peace', (warScore, linePosition, days, line) => {
  const { peace, logs, gaul } = end({ record: { warScore, linePosition } });
  expect([peace, logs]).toEqual([1000 + days, [line]]);
  expect(gaul.foreignWars?.rome).toEqual({ isAtWar: false, peaceTreatyUntil: peace });
});

it('sours both sides; sworn enemies stay sworn enemies', () => {
  // 145 points cost 10 + 14 = 24, and 26 is 50 less 24. Rome is at 0 already and sinks no lower.
  const { rome, gaul } = end({ record: { warScore: 145 }, near: { foreignRelations: { gaul: 0 } } });
  expect([rome.foreignRelations?.gaul, gaul.foreignRelations?.rome]).toEqual([0, 26]);
});

it('leaves the loser with a shaken government, and with more who want another one the more the peace has cost', () => {
  // 100 points take shares of 0.15 and 0.25; their sum, 0.4, is the cost handed on as blame and
  // here adds 120 to the 10.
  const { rome, gaul } = end({ record: { warScore: 100 }, far: { dissidentOrganization: 10 } });
  expect(gaul).toMatchObject({ recentDefeatDay: 1000, dissidentOrganization: 130 });
  expect(rome.recentDefeatDay).toBeUndefined();
  expect(end({}).gaul.recentDefeatDay).toBeUndefined();
});

it('swallows a broken loser with all that it has', () => {
  const near = { virtualBuildings: { farm: 5 }, virtualBuildingsForeign: { farm: 1 } };
  // The usual share goes first: 9 of 38 people and 140 of 400 wealth. That leaves 29 and 260,
  // under the limits of 30 and 300, so the rest follows.
  const far = {
    population: 38,
    wealth: 400,
    virtualBuildings: { farm: 3, mine: 2 },
    virtualBuildingsForeign: { mine: 1 },
  };
  const { rome, gaul, logs } = end({ record: { warScore: 200 }, near, far });
  expect(rome).toMatchObject({
    population: 1038,
    wealth: 1400,
    virtualBuildings: { farm: 8, mine: 2 },
    virtualBuildingsForeign: { farm: 1, mine: 1 },
    virtualBuildingsBaseline: { farm: 8, mine: 2 },
    economyDirtyFlags: { warDirty: true, investmentDirty: true },
  });
  expect(gaul).toMatchObject({ isAnnexed: true, annexedBy: 'rome', annexedAt: 1000, population: 0, wealth: 0 });
  expect(logs).toEqual(['📢 国际新闻：rome 在历时100天的战争中彻底击败 gaul，将其吞并！']);
  // Two more people are enough to survive: 40 less 10 leaves 30, which is not below the limit.
  expect(end({ record: { warScore: 200 }, far: { ...far, population: 40 } }).gaul.isAnnexed).toBeUndefined();
});

it('tells the player which of his buildings were lost', () => {
  const { logs } = end({ record: { foreignBuildingsDamaged: { gaul: { farm: 3 } } } });
  // The news of the peace is logs[0]; losses come after it.
  expect(logs[1]).toBe('💼 你在 gaul 的 农田 ×3 在战争中被摧毁');
});

it('draws the score that ends a war from the band of its goal', () => {
  // A roll this high draws the top of each band and keeps the war going, so only the threshold is
  // seen.
  fixDice(0.999);
  const draw = (record: Partial<ForeignWarRecord>, age = 100) => {
    const war = createWar({ record, age });
    checkWarEnd(war, []);
    return war.near.record.endScoreThreshold;
  };
  expect([draw({ warGoal: 'vassal' }), draw({}), draw({ endScoreThreshold: 77 })]).toEqual([250, 120, 77]);
  // Past two years a score under half the threshold lowers it to score + 10, but not below 15: 2
  // gives 15 and 9 gives 19. 60 is exactly half of 120, so nothing changes.
  expect([draw({ warScore: 2 }, 731), draw({ warScore: 9 }, 731), draw({ warScore: 60 }, 731)]).toEqual([15, 19, 120]);
});

it('a guided vassal asks the player once and fights on; nobody fights longer than three years', () => {
  const far = { vassalOf: 'player' };
  const requests: VassalDiplomacyRequest[] = [];
  const { war, peace } = end({ far, record: { warScore: 80 } }, requests);
  expect(peace).toBeUndefined();
  // The score is sent as rome's record has it, although gaul is the vassal.
  expect(requests).toMatchObject([{ vassalId: 'gaul', targetId: 'rome', payload: { warScore: 80 } }]);
  expect([war.near.record.pendingPeaceApproval, war.far.record.pendingPeaceApproval]).toEqual([true, true]);
  // The flag set beforehand stands for a question already asked, so the list must not grow.
  end({ far, record: { pendingPeaceApproval: true } }, requests);
  expect(requests).toHaveLength(1);
  expect(end({ far, age: 1096 }).peace).toBeDefined();
});

it('a puppet makes no peace in the first two years', () => {
  const near = { vassalOf: 'player', vassalPolicy: { diplomaticControl: 'puppet' } as Nation['vassalPolicy'] };
  // Day 730 is the last on which silence holds the war open; one day later the same roll ends it.
  expect(end({ near, age: 730 }).peace).toBeUndefined();
  expect(end({ near, age: 731 }).peace).toBeDefined();
});
