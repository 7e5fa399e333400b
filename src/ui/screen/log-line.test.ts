/*
 * Checks how log lines are worded for the player, first by single examples and then for the whole
 * list of marks, so that a mark without a wording is noticed.
 */
import { expect, it } from 'vitest';
import { DIPLOMATIC_MARKERS } from '../../runtime/diplomatic-markers';
import { WAR_MARKERS } from '../../runtime/war-markers';
import { formatLogLine } from './log-line';

// In the last row, text before the token keeps the record from being parsed, so the fallback
// appears. `constructor` is no resource, though every plain object inherits that key: it is only
// capitalised.
it.each([
  ['建造了 1 个 农田', '建造了 1 个 农田'],
  [
    '❗RAID_EVENT❗{"nationName":"甲","victory":false,"foodLoss":120,"popLoss":3}',
    '🔥 遭到 甲 的突袭！（粮食 -120，人口 -3）',
  ],
  ['❗RAID_EVENT❗{"nationName":"甲","victory":true,"actionName":"夜袭"}', '⚔️ 成功击退了 甲 的夜袭！'],
  [
    'AI_TRADE_EVENT:{"nationName":"甲","type":"sell","resource":"spice","amount":50,"totalValue":812.6}',
    '⚖️ 贸易报告：甲 向市场出售了 50 香料（总价 813 银币）。',
  ],
  [
    'AI_TRADE_EVENT:{"nationName":"甲","type":"buy","resource":"constructor","amount":1,"totalValue":2}',
    '⚖️ 贸易报告：甲 从市场购买了 1 Constructor（总价 2 银币）。',
  ],
  [
    '失业者 阶层对政局失望，3 人离开了国家，带走0.0 银币，短缺资源：粮食(买不起)。',
    '3 名失业者离开了国家：没有岗位就没有收入，买不起食物与布料。',
  ],
  ['矿工 阶层对政局失望，1 人离开了国家，带走0.0 银币。', '矿工 阶层对政局失望，1 人离开了国家。'],
  ['Treaty with 甲 expired (贸易协定).', '与甲的条约已到期（贸易协定）。'],
  ['第3天 AI_MERCY_PEACE_OFFER:{"nationName":"甲"}', '🕊️ 敌国提出了和平提议。'],
])('shows %s', (line, shown) => expect(formatLogLine(line)).toBe(shown));

it('puts every mark that the loop leaves in the log into words', () => {
  // These the loop has replaced by a sentence.
  const written = ['AI_GIFT_EVENT', 'AI_REQUEST_EVENT'];
  const tokens = [...Object.keys({ ...WAR_MARKERS, ...DIPLOMATIC_MARKERS }), 'AUTO_REPLENISH_LOSSES'];
  const lines = tokens.filter((token) => !written.includes(token)).map((token) => `${token}:{"nationId":"a"}`);
  // Three capitals in a row, or a brace, would mean that a token or a raw record has reached the
  // player.
  expect(lines.map(formatLogLine).filter((line) => /[A-Z]{3}|[{}]/.test(line))).toEqual([]);
  // The counts of all unit types are added up: 3 + 2 = 5.
  expect(formatLogLine('AUTO_REPLENISH_LOSSES:{"militia":3,"archer":2}')).toBe('⚔️ 守军阵亡 5 人。');
});
