/*
 * Feeds days of raw lines to writeGameLog and checks what the player reads, newest first. A writer
 * made by keepLog carries the log and the memory of lasting matters from call to call, so a test
 * plays out a month by passing rising day numbers. Many tests follow one pattern: the first line
 * is told at once, later ones of its kind are held back and summed, and the sum comes out thirty
 * days after the last telling. The log starts out with one old line, so a length of 2 means that a
 * single line has been told.
 */
import { expect, it } from 'vitest';
import type { DayApplication } from './application';
import { writeGameLog } from './game-log';
import type { LastingStates } from './lasting-states';

/** Writes the log of one day after another; the newest line comes first. */
function keepLog(showMerchantTradeLogs = false) {
  let game = { logs: ['旧事'], eventEffectSettings: { logVisibility: { showMerchantTradeLogs } } };
  const memory = { lastingStates: new Map() as LastingStates };
  // The lines are raw output whose marks still get translated; the logs are finished sentences
  // that go above them, the last one first.
  return (day: number, lines: string[], logs: string[] = []): string[] => {
    const next = { ...game };
    writeGameLog({ day, game, next, memory, logs, result: { logs: lines } } as unknown as DayApplication);
    game = next;
    return game.logs;
  };
}

const raid = (fields: object): string => `❗RAID_EVENT❗${JSON.stringify(fields)}`;

// A mark with broken JSON still yields a general sentence. The second line about 罗马 falls away
// because a raider is named once a day, and the last line stays untouched because its token
// doesn't open the line.
it('tells in words what the day has marked, and each raider once', () => {
  const log = keepLog()(1, [
    raid({ nationName: '罗马', actionName: '围城', foodLoss: 30, popLoss: 2, silverLoss: 0 }),
    raid({ nationName: '罗马', victory: true }),
    raid({ nationName: '高卢', victory: true }),
    '❗RAID_EVENT❗{',
    'WAR_DECLARATION_EVENT:{"nationId":"rome","nationName":"罗马"}',
    'WAR_DECLARATION_EVENT:{',
    'AI_GIFT_EVENT:{"amount":5}',
    'AI_TRADE_EVENT:{"tariff":5}',
    '📦 商人贸易完成：罗马',
    '⚠️ WAR_DECLARATION_EVENT: 是个好名字',
  ]);
  expect(log).toEqual([
    '[遭袭] 罗马 发动了围城（粮食 -30，人口 -2）',
    '[防御成功] 击退了 高卢 的突袭。',
    '⚔️ 发生了一场敌方军事行动！',
    '[宣战] 罗马 对你宣战。',
    '[宣战] 有国家对你宣战。',
    '🎁 收到一份来自外国的外交礼物通知',
    '⚠️ WAR_DECLARATION_EVENT: 是个好名字',
    '旧事',
  ]);
  expect(keepLog(true)(1, ['📦 商人贸易完成：罗马'])).toHaveLength(2);
});

it('keeps the newest lines', () => {
  const write = keepLog();
  const log = write(
    1,
    Array.from({ length: 70 }, (_, at) => `第${at}行`),
  );
  // 70 new lines and the old one make 71; the cut at 64 takes the old line and the last six new
  // ones.
  expect([log.length, log[0], log.at(-1)]).toEqual([64, '第0行', '第63行']);
  expect(write(2, [], ['甲', '乙']).slice(0, 3)).toEqual(['乙', '甲', '第0行']);
});

it('says what lasts once a month, with all that has happened since', () => {
  const write = keepLog();
  const dead = (count: number): string => `💀 战火蔓延至我方核心区，平民伤亡 ${count} 人`;
  const unpaid = (paid: number): string => `⚠️ 军饷不足！应付90银币，仅能支付${paid}银币，军心不稳。`;
  const lost = (names: string): string => `🔥 战线推进破坏了我方建筑：${names}`;
  const starved = '工人 因长期缺少粮食导致2人死亡。';
  const booty = (goods: string): string => `📦 从敌方掠夺实物资源：${goods}`;
  // The later line is read first, so its goods lead: 粮食 1 + 20, then 布料, then 木材.
  expect(keepLog()(50, [], [booty('粮食 ×20、木材 ×5'), booty('粮食 ×1、布料 ×2')])[0]).toBe(
    booty('粮食 ×21、布料 ×2、木材 ×5'),
  );
  const replaced = (units: number, silver: number) => `[自动补兵] 补充 ${units} 个单位，花费 ${silver} 银币`;
  expect(keepLog()(50, [], [replaced(3, 120), replaced(4, 1000)])[0]).toBe(replaced(7, 1120));
  expect(write(100, [unpaid(1), starved], [dead(1), dead(4)])).toEqual([dead(5), unpaid(1), starved, '旧事']);
  let log: string[] = [];
  for (let day = 101; day < 140; day += 1) {
    const war = day % 2 ? [dead(1), lost(day < 120 ? '农田' : '木屋')] : [];
    log = write(day, day < 135 ? [unpaid(day), starved] : [], war);
  }
  // Day 130 closes the month begun on day 100: 15 odd days bring 15 dead, 30 days of hunger at 2
  // each bring 60, and the pay line shows that day's amount. Lost buildings were first told on day
  // 101, so their month ends on day 131. The 8 on top are the hunger of days 131 to 134, told once
  // it has ended. The slice leaves out the four lines that stood there after day 100.
  expect(log.slice(0, -4)).toEqual([
    // The hunger is over, and so is the trouble with the pay.
    '工人 因长期缺少粮食导致8人死亡。',
    lost('农田、木屋'),
    dead(15),
    unpaid(130),
    '工人 因长期缺少粮食导致60人死亡。',
    lost('农田'),
  ]);
});

it('tells the fees of all organizations in one line', () => {
  const write = keepLog();
  expect(write(30, ['🏛️ 北盟成员费: -1,010银', '🏛️ 商盟成员费: -20银'])[0]).toBe(
    '🏛️ 北盟成员费: -1,010银；商盟成员费: -20银',
  );
  // The second month shows its own fees in the order they came in; nothing is added from the
  // first.
  expect(write(60, ['🏛️ 商盟成员费: -30银', '🏛️ 北盟成员费: -9银'])[0]).toBe('🏛️ 商盟成员费: -30银；北盟成员费: -9银');
});

it.each([
  ['pay', (day: number) => `⚠️ 军饷不足！应付90银币，仅能支付${day}银币，军心不稳。`],
  ['supplies', (day: number) => `⚠️ 围城战（第${day}军团 对阵 罗马军团）：我军补给不足，战斗力下降。`],
])('speaks of %s that fail now and then once a month, and only on a day on which they fail', (_, complain) => {
  const write = keepLog();
  for (const day of [1, 9, 20]) expect(write(day, [complain(day)])).toEqual([complain(1), '旧事']);
  // Thirty days have passed since day 1, but nothing fails on day 31, so the log stays as it is
  // until the complaint of day 35.
  expect(write(31, [])).toHaveLength(2);
  expect(write(35, [complain(35)])[0]).toBe(complain(35));
});

it('counts the recruits of many days once a month', () => {
  const write = keepLog();
  const trained = (count: number, unit: string): string => `[训练完成] ${count} 个单位训练完成（例如：${unit}...）。`;
  for (const day of [1, 2, 3]) write(day, [trained(day * 10, '弓箭手')]);
  expect(write(4, [trained(15, '骑士')])).toHaveLength(2);
  // Day 1 was told at once. The 20, 30 and 15 that followed come out as 65 after five days without
  // recruits, before a month is over, with the newest unit as the example.
  expect(write(9, [])[0]).toBe(trained(65, '骑士'));
});

it('counts the dead of all skirmishes of a month', () => {
  const write = keepLog();
  const clash = (event: string, ours: number, theirs: number): string =>
    `战线摩擦：${event}（我方损失${ours}，敌方损失${theirs}）`;
  for (const day of [4, 8, 16, 24]) write(day, [], [clash('夜间交火，双方互有斥候伤亡', day, 1)]);
  // Told 30 days after day 4: 8 + 16 + 24 = 48 of ours and three times 1 of theirs. Several
  // clashes are reduced to a count, while a single one, as on day 36, keeps its own wording.
  expect(write(34, []).slice(0, 2)).toEqual([clash('交火 3 次', 48, 3), clash('夜间交火，双方互有斥候伤亡', 4, 1)]);
  write(36, [], [clash('双方前哨阵地争夺，各有伤亡', 5, 6)]);
  expect(write(64, [])[0]).toBe(clash('双方前哨阵地争夺，各有伤亡', 5, 6));
});

it('counts the unemployed who starve one by one, weeks apart, once a month', () => {
  const write = keepLog();
  const dead = (count: number): string => `失业者 因长期缺少粮食和布料导致${count}人死亡。`;
  for (const day of [10, 18, 27, 36]) write(day, [dead(1)]);
  expect(write(40, []).slice(0, 2)).toEqual([dead(3), dead(1)]);
});

it('counts those who leave the country once a month, with all that they took along', () => {
  const write = keepLog();
  const left = (count: number, silver: string, lacking = ''): string =>
    `矿工 阶层对政局失望，${count} 人离开了国家，带走${silver} 银币${lacking}。`;
  write(10, [left(1, '2.5')]);
  write(18, [left(1, '2.5')]);
  // This line alone names a shortage, and the sum must keep it: 1 + 2 people and 2.5 + 4.0 silver.
  write(27, [left(2, '4.0', '，短缺资源：粮食(缺货)')]);
  expect(write(40, []).slice(0, 2)).toEqual([left(3, '6.5', '，短缺资源：粮食(缺货)'), left(1, '2.5')]);
});

it.each([
  (sum: number) => `🏭 外资月报: 税收+${sum}, 利润外流-9`,
  (sum: number) => `📜 罗马（附庸国）本月朝贡约 ${sum} 银币`,
  (sum: number) => `🏛️ 商盟成员费: -${sum}银`,
  (sum: number) => `📤 政治流亡：${sum}名工匠人口移居海外`,
])('tells each month what it has brought', (report) => {
  const write = keepLog();
  expect([30, 60, 90].map((day) => write(day, [report(day)])[0])).toEqual([30, 60, 90].map(report));
});

it('keeps reports, promotions and the news of eras to a line a month', () => {
  const write = keepLog();
  const promoted = (text: string): string => `[官员升级] ${text}`;
  expect(write(30, ['💰 海外投资本月利润汇回: 9.0 银币', '  • 商人阶层: +4.0', '  • 地主阶层: +5.0'])).toEqual([
    '💰 海外投资本月利润汇回: 9.0 银币；商人阶层: +4.0；地主阶层: +5.0',
    '旧事',
  ]);
  write(31, [promoted('李四 升至 Lv.2 (威望+1)'), '🚀 罗马 迈入了新的时代：古典时代！']);
  write(39, [promoted('王五 升至 Lv.3 (行政+1)'), '🚀 高卢 迈入了新的时代：古典时代！']);
  write(50, [promoted('王五 升至 Lv.4 (外交+2)'), promoted('赵六 升至 Lv.2 (军事+1)')]);
  expect(write(60, [])).toHaveLength(4);
  // 王五 rose twice while the news was held back, and only his latest level is told. The same goes
  // for the era: 高卢 waits from day 39 until 30 days after the news of 罗马.
  expect(write(61, []).slice(0, 2)).toEqual([
    promoted('王五 升至 Lv.4 (外交+2)；赵六 升至 Lv.2 (军事+1)'),
    '🚀 高卢 迈入了新的时代：古典时代！',
  ]);
});

it('tells once a month what officials and ministers have built', () => {
  const write = keepLog();
  const built = (...buildings: string[]): string[] => buildings.map((name) => `🏗️ 官员兴建产业：${name}`);
  expect(write(1, built('锯木厂 ×1'))).toHaveLength(2);
  for (const day of [5, 20, 25]) expect(write(day, built('锯木厂 ×1', '农田 ×1'))).toHaveLength(2);
  // Days 5, 20 and 25 add one of each building, which makes 3 and 3; the sawmill of day 1 has been
  // told and isn't counted again.
  expect(write(31, [])[0]).toBe('🏗️ 官员兴建产业：锯木厂 ×3、农田 ×3');
  expect(write(58, built('农田 ×1'))).toHaveLength(3);
  expect(write(61, [])[0]).toBe('🏗️ 官员兴建产业：农田 ×1');
});

it('sums up recruits who are ready one by one', () => {
  const write = keepLog();
  const ready = (...names: string[]): string[] => names.map((name) => `[训练完成] ${name} 训练完成。`);
  expect(write(1, ready('弓箭手', '长矛兵', '弓箭手'))[0]).toBe('[训练完成] 2 个 弓箭手、长矛兵 训练完成。');
  for (let day = 2; day <= 5; day += 1) expect(write(day, ready('3 个 弓箭手'))).toHaveLength(2);
  // Four days with 3 each make 12, told five days after the last of them.
  expect(write(10, [])[0]).toBe('[训练完成] 12 个 弓箭手 训练完成。');
});

it('tells once a month of soldiers who are sent home because the people are too few', () => {
  const write = keepLog();
  const dismissed = (units: string): string => `[军队人口不足] 以下部队被迫解散: ${units}`;
  for (let day = 1; day <= 29; day += 7) expect(write(day, [dismissed('弩兵 x2、投石兵 x1')])).toHaveLength(2);
  // Day 1 was told at once; days 8, 15, 22 and 29 add up to 4 × 2 and 4 × 1.
  expect(write(31, [])[0]).toBe(dismissed('弩兵 x8、投石兵 x4'));
});
