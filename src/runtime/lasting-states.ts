// Hunger, war at home, an unpaid army, recruits who are ready one by one: said day after day, they would drive everything else out of the log.
// The first day speaks at once; what follows is said once a month, sums until then included.

const PERIOD_DAYS = 30;
/** What the start of each month brings anew would still fill the log: it is said twice a year. */
const HALF_YEAR_DAYS = 180;
/** Days of silence after which it is over. */
const PAUSE_DAYS = 5;

type Merge = (before: string, more: string) => string;

const add: Merge = (sum, more) => String(Number(sum) + Number(more));
const joinNames: Merge = (names, more) => [...new Set([...names.split('、'), ...more.split('、')])].join('、');

/** 粮食 ×21、木材 ×15 and so on, each kind once; `mark` stands before the amounts. */
const addAmounts =
  (mark: string): Merge =>
  (sum, more) => {
    const amounts = new Map<string, number>();
    for (const item of [...sum.split('、'), ...more.split('、')]) {
      const [name = '', amount] = item.split(mark);
      amounts.set(name, (amounts.get(name) ?? 0) + Number(amount));
    }
    return Array.from(amounts, ([name, amount]) => `${name}${mark}${amount}`).join('、');
  };
const addGoods = addAmounts(' ×');

/** 弓箭手、2 个 长矛兵 and so on, each kind of unit once. */
const addUnits: Merge = (sum, more) => {
  const counts = new Map<string, number>();
  for (const item of [...sum.split('、'), ...more.split('、')]) {
    const [, count = '1', name = ''] = /^(?:(\d+) 个 )?(.+)$/.exec(item) ?? [];
    counts.set(name, (counts.get(name) ?? 0) + Number(count));
  }
  return Array.from(counts, ([name, count]) => (count === 1 ? name : `${count} 个 ${name}`)).join('、');
};

/** 25 个单位训练完成（例如：弓箭手...）。 and so on: the examples are those of the newest day. */
const addTrained: Merge = (before, more) =>
  more.replace(/^\d+/, (count) => add(count, String(Number.parseInt(before, 10))));

/** 3 人离开了国家，带走12.5 银币 and so on: people and silver add up, of what they lacked the newest counts. */
const addLeavers: Merge = (before, more) => {
  const read = (text: string) => /^(\d+)(\D+)([\d.]+)(.*)$/.exec(text) ?? [];
  const [, people = '0', , silver = '0'] = read(before);
  const [, newPeople = '0', words = '', newSilver = '0', rest = ''] = read(more);
  return `${add(people, newPeople)}${words}${(Number(silver) + Number(newSilver)).toFixed(1)}${rest}`;
};

/** Each official once with his newest level, each organization with its newest fee; `mark` stands behind the name. */
const joinNewest =
  (mark: string): Merge =>
  (before, more) => {
    const newest = new Map([...before.split('；'), ...more.split('；')].map((text) => [text.split(mark)[0], text]));
    return [...newest.values()].join('；');
  };

/**
 * A line with what changes from day to day in the middle. Where nothing is summed up only the newest day counts.
 * What comes now and then, not every day, is over only after a longer pause.
 */
type Kind = readonly [line: RegExp, merge?: Merge, pauseDays?: number, periodDays?: number];

const WAR_KINDS: readonly Kind[] = [
  [/^(\[战线修复\] 已为 )(.+)( 自动补建战线。)$/, joinNames, PERIOD_DAYS],
  [/^(💀 战火蔓延至我方核心区，平民伤亡 )(\d+)( 人)$/, add],
  [/^(💀 战线推进造成平民伤亡，人口损失)(\d+)()$/, add],
  [/^(💰 从敌方(?:经济区持续|战区)掠夺)(\d+)(银币)$/, add],
  [/^(💸 敌军掠夺了我方 )(\d+)( 银币)$/, add],
  [/^(📦 从敌方掠夺实物资源：|(?:💸|🏚️) 敌军掠夺了我方 )(.+ ×\d+)()$/u, addGoods],
  [/^(战线摩擦：)(.+)()$/],
  [/^(🔥 战线推进破坏了我方建筑：)(.+)()$/, joinNames],
];

const KINDS: readonly Kind[] = [
  ...WAR_KINDS,
  [/^(\[官员升级\] )(.+)()$/, joinNewest(' 升至 '), PERIOD_DAYS],
  [/^(🏛️ )(.+成员费: -.+)()$/u, joinNewest('成员费'), 2 * PERIOD_DAYS, HALF_YEAR_DAYS],
  [/^(💰 海外投资本月利润汇回: |🏭 外资月报: |📦 .+ 朝贡资源: )(.+)()$/u, undefined, 2 * PERIOD_DAYS, HALF_YEAR_DAYS],
  [/^(📜 .+）本月朝贡约 )(\d+)( 银币)$/u, undefined, 2 * PERIOD_DAYS, HALF_YEAR_DAYS],
  [/^(\[训练开始\] )(\d+)( 个单位开始训练。)$/, add],
  [/^(\[训练完成\] )([^（]+)( 训练完成。)$/, addUnits],
  [/^(\[训练完成\] )(\d+ 个单位训练完成.+)()$/, addTrained],
  [/^(\[军队人口不足\] 以下部队被迫解散: )(.+)()$/, addAmounts(' x'), PERIOD_DAYS],
  [/^(🏗️ 大臣动用国库扩建：)(.+ ×\d+)()$/u, addGoods, PERIOD_DAYS],
  [/^(🚀 )(.+)( 迈入了新的时代：.+)$/u, joinNames, PERIOD_DAYS],
  // Whoever finds no work starves alone, some days after the last.
  [/^(失业者 因长期缺少.+导致)(\d+)(人死亡。)$/, add, PERIOD_DAYS],
  [/^(.+ 因长期缺少.+导致)(\d+)(人死亡。)$/, add],
  [/^(🚧 人口已达上限，边境暂时关闭)()()$/u, undefined, 2 * PERIOD_DAYS, HALF_YEAR_DAYS],
  [/^(📤 政治流亡：)(\d+)(名.+人口移居海外)$/u, add, 2 * PERIOD_DAYS, HALF_YEAR_DAYS],
  [/^(\S+ 阶层对政局失望，)(\d+ 人离开了国家，带走[\d.]+ 银币.*)()$/, addLeavers, PERIOD_DAYS],
  [/^(💸 )(\S+)( 补贴因腐败损失.+)$/, joinNames],
  [/^(⚠️ 军饷不足！)(.+)()$/, undefined, PERIOD_DAYS],
  [/^(⚠️ )(.+)(：我军补给不足，战斗力下降。)$/, undefined, PERIOD_DAYS],
  [/^(⚠️ 军队维护资源不足：缺少\S+ )(.+)()$/, undefined, PERIOD_DAYS],
  [/^(基础需求（食物\/布料）严重短缺)(.+)()$/, undefined, PERIOD_DAYS],
  [/^(.+ 阶层的愤怒正在削弱社会稳定)(.*)(。)$/, undefined, PERIOD_DAYS],
  [/^(⚠️ )(\S+)(的总督职位空缺，控制效果失效)$/, joinNames],
  [/^(⚠️ 驻军\S+需要军力)(.+)()$/],
  [/^(⚠️ 国库空虚，无法为 )(.+)( 支付营业补贴！)$/, joinNames],
  [/^(国库空虚，无法为 \S+ 支付 )(.+)( 消费补贴！)$/, joinNames],
  [/^(国库空虚，无法为 .+补贴！|Treasury empty, cannot pay .+!)(.*)()$/],
];

export interface LastingState {
  saidOn: number;
  seenOn: number;
  /** What has not been said yet. */
  rest?: string;
  merge?: Merge;
  pauseDays: number;
  periodDays: number;
  isWar: boolean;
}

/** By the line without its middle. */
export type LastingStates = Map<string, LastingState>;

/** No line holds one. */
const GAP = '\n';
const fill = (key: string, text: string): string => key.replace(GAP, () => text);

/** A day's lines: without those that can wait, and with those that have waited long enough. */
export function sumUpLastingStates(states: LastingStates, lines: readonly string[], day: number): string[] {
  const said: string[] = [];
  /** What is said for the first time, and where: several places may speak of it on one day. */
  const news = new Map<string, { at: number; text: string }>();
  for (const line of lines) {
    const kind = KINDS.find(([pattern]) => pattern.test(line));
    if (!kind) {
      said.push(line);
      continue;
    }
    const [pattern, merge, pauseDays = PAUSE_DAYS, periodDays = PERIOD_DAYS] = kind;
    const [, head, text = '', tail] = pattern.exec(line) ?? [];
    const key = head + GAP + tail;
    const state = states.get(key);
    const first = news.get(key);
    if (!state) {
      states.set(key, { saidOn: day, seenOn: day, merge, pauseDays, periodDays, isWar: WAR_KINDS.includes(kind) });
      news.set(key, { at: said.length, text });
      said.push(line);
    } else if (first) {
      first.text = merge ? merge(first.text, text) : text;
      said[first.at] = fill(key, first.text);
    } else {
      state.rest = state.rest !== undefined && merge ? merge(state.rest, text) : text;
      state.seenOn = day;
    }
  }
  for (const [key, state] of states) {
    const isOver = day - state.seenOn >= state.pauseDays;
    if (isOver) states.delete(key);
    if (state.rest === undefined || !(isOver || day - state.saidOn >= state.periodDays)) continue;
    // Of what is over, or rests, only the sum is still news.
    if (state.merge || state.seenOn === day) {
      said.push(fill(key, state.rest));
      state.saidOn = day;
    }
    state.rest = undefined;
  }
  return said;
}

/** A war is over: what it has cost since the last report, lest it be read after the peace. Other wars speak anew. */
export function closeWarReports(states: LastingStates): string[] {
  const said: string[] = [];
  for (const [key, { isWar, merge, rest }] of states) {
    if (!isWar) continue;
    states.delete(key);
    if (merge && rest !== undefined) said.push(fill(key, rest));
  }
  return said;
}
