import { LOG_LINES, type LogLine } from '../content/log-lines';
import { STRATA } from '../content/strata';

// Hunger, war at home, an unpaid army, recruits who are ready one by one: said day after day, they would drive everything else out of the log.
// The first day speaks at once; what follows is said once a month, sums until then included.

const PERIOD_DAYS = 30;
/** Days of silence after which it is over. */
const PAUSE_DAYS = 5;

type Merge = (before: string, more: string) => string;

const add: Merge = (sum, more) => String(Number(sum) + Number(more));
const addTenths: Merge = (sum, more) => (Number(sum) + Number(more)).toFixed(1);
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

/** A single fight is told, several are counted. */
const countFights: Merge = (sum, more) => {
  const countOf = (event: string): number => Number(/^交火 (\d+) 次$/.exec(event)?.[1] ?? 1);
  return `交火 ${countOf(sum) + countOf(more)} 次`;
};

type Values = Readonly<Record<string, string>>;

/** What happens to the slots of a line that comes again. Of a slot that isn't named the newest value counts. */
interface Summing<Slot extends string> {
  sums?: { readonly [Name in Slot]?: Merge };
  /** Another value is another state, with a line of its own. */
  apart?: readonly Slot[];
  /** Each value is told with its newest line, all of them in one. */
  each?: Slot;
  /** What comes now and then, not every day, is over only after a longer pause. */
  pauseDays?: number | ((values: Values) => number);
}

interface Kind extends Summing<string> {
  line: LogLine;
}

const kind = <Slot extends string>(line: LogLine<Slot>, summing: Summing<NoInfer<Slot>> = {}): Kind => ({
  line,
  ...summing,
});

const WAR_KINDS: readonly Kind[] = [
  kind(LOG_LINES.missingFront, { sums: { enemies: joinNames }, pauseDays: PERIOD_DAYS }),
  kind(LOG_LINES.deadInCore, { sums: { people: add } }),
  kind(LOG_LINES.deadInAdvance, { sums: { people: add } }),
  kind(LOG_LINES.silverPlundered, { sums: { silver: add } }),
  kind(LOG_LINES.silverSalvaged, { sums: { silver: add } }),
  kind(LOG_LINES.goodsPlundered, { sums: { goods: addGoods } }),
  // Before the goods, for which silver could be taken.
  kind(LOG_LINES.silverLost, { sums: { silver: add } }),
  kind(LOG_LINES.goodsLost, { sums: { goods: addGoods } }),
  kind(LOG_LINES.goodsRaided, { sums: { goods: addGoods } }),
  kind(LOG_LINES.buildingsLost, { sums: { buildings: joinNames } }),
  kind(LOG_LINES.skirmish, { sums: { event: countFights, ours: add, theirs: add }, pauseDays: PERIOD_DAYS }),
];

const KINDS: readonly Kind[] = [
  ...WAR_KINDS,
  kind(LOG_LINES.hungryBattle, { pauseDays: PERIOD_DAYS }),
  kind(LOG_LINES.unitsReplaced, { sums: { units: add, silver: add } }),
  kind(LOG_LINES.trainingBegun, { sums: { units: add } }),
  kind(LOG_LINES.unitsTrained, { sums: { units: addUnits } }),
  kind(LOG_LINES.manyTrained, { sums: { count: add } }),
  kind(LOG_LINES.unitsDisbanded, { sums: { units: addAmounts(' x') }, pauseDays: PERIOD_DAYS }),
  kind(LOG_LINES.armyUnpaid, { pauseDays: PERIOD_DAYS }),
  kind(LOG_LINES.armyUnsupplied, { apart: ['good'], pauseDays: PERIOD_DAYS }),
  kind(LOG_LINES.promotion, { each: 'official', pauseDays: PERIOD_DAYS }),
  kind(LOG_LINES.builtByMinisters, { sums: { buildings: addGoods }, pauseDays: 2 * PERIOD_DAYS }),
  kind(LOG_LINES.builtByOfficials, { sums: { buildings: addGoods }, pauseDays: 2 * PERIOD_DAYS }),
  kind(LOG_LINES.noBusinessSubsidy, { sums: { buildings: joinNames } }),
  kind(LOG_LINES.noConsumptionSubsidy, { apart: ['stratum'], sums: { goods: joinNames } }),
  kind(LOG_LINES.noExportSubsidy, { apart: ['good'] }),
  kind(LOG_LINES.noExportTariffSubsidy, { apart: ['good'] }),
  kind(LOG_LINES.noImportSubsidy, { apart: ['good'] }),
  kind(LOG_LINES.subsidyEmbezzled, { apart: ['share'], sums: { buildings: joinNames } }),
  kind(LOG_LINES.starvation, {
    apart: ['stratum', 'goods', 'cure'],
    sums: { people: add },
    // Whoever finds no work starves alone, some days after the last.
    pauseDays: ({ stratum }) => (stratum === STRATA.unemployed.name ? PERIOD_DAYS : PAUSE_DAYS),
  }),
  kind(LOG_LINES.needsUnmet, { pauseDays: PERIOD_DAYS }),
  kind(LOG_LINES.exodus, { apart: ['stratum'], sums: { people: add, silver: addTenths }, pauseDays: PERIOD_DAYS }),
  kind(LOG_LINES.anger, { apart: ['stratum'], pauseDays: PERIOD_DAYS }),
  kind(LOG_LINES.newEra, { apart: ['era'], sums: { nations: joinNames }, pauseDays: PERIOD_DAYS }),
  kind(LOG_LINES.memberFee, { each: 'organization', pauseDays: 2 * PERIOD_DAYS }),
  kind(LOG_LINES.noGovernor, { sums: { nations: joinNames } }),
  kind(LOG_LINES.weakGarrison, { apart: ['nation'] }),
];

/** Of what is over, or rests, only a sum is still news. */
const isSum = ({ sums, each }: Kind): boolean => sums !== undefined || each !== undefined;

/** What is to be said of one state: a single line, or one for each value that is told beside the others. */
type News = Map<string, Values>;

function addNews(news: News, { sums = {}, each }: Kind, values: Values): void {
  const id = each ? (values[each] ?? '') : '';
  const before = news.get(id);
  const merged = { ...values };
  for (const [slot, merge] of Object.entries(sums)) {
    if (before && merge) merged[slot] = merge(before[slot] ?? '', values[slot] ?? '');
  }
  news.set(id, merged);
}

function wordNews(news: News, { line }: Kind): string {
  const beginning = line.text.indexOf('{');
  return Array.from(news.values(), (values, at) => line.write(values).slice(at === 0 ? 0 : beginning)).join('；');
}

interface LastingState {
  kind: Kind;
  pauseDays: number;
  saidOn: number;
  seenOn: number;
  /** What has not been said yet. */
  rest: News;
}

/** By the line and what tells its states apart. */
export type LastingStates = Map<string, LastingState>;

function recognize(text: string): { kind: Kind; values: Values; key: string } | undefined {
  for (const kind of KINDS) {
    const { line, apart = [] } = kind;
    const values = line.read(text);
    if (values) return { kind, values, key: [line.text, ...apart.map((slot) => values[slot])].join('\n') };
  }
  return undefined;
}

/** A day's lines: without those that can wait, and with those that have waited long enough. */
export function sumUpLastingStates(states: LastingStates, lines: readonly string[], day: number): string[] {
  const said: string[] = [];
  /** What is said for the first time, and where: several places may speak of it on one day. */
  const firsts = new Map<string, { at: number; news: News }>();
  for (const line of lines) {
    const found = recognize(line);
    if (!found) {
      said.push(line);
      continue;
    }
    const { kind, values, key } = found;
    const state = states.get(key);
    const first = firsts.get(key);
    if (!state) {
      const { pauseDays = PAUSE_DAYS } = kind;
      const pause = typeof pauseDays === 'number' ? pauseDays : pauseDays(values);
      states.set(key, { kind, pauseDays: pause, saidOn: day, seenOn: day, rest: new Map() });
      const news: News = new Map();
      addNews(news, kind, values);
      firsts.set(key, { at: said.length, news });
      said.push(line);
    } else if (first) {
      addNews(first.news, kind, values);
      said[first.at] = wordNews(first.news, kind);
    } else {
      addNews(state.rest, kind, values);
      state.seenOn = day;
    }
  }
  for (const [key, state] of states) {
    const isOver = day - state.seenOn >= state.pauseDays;
    if (isOver) states.delete(key);
    if (state.rest.size === 0 || !(isOver || day - state.saidOn >= PERIOD_DAYS)) continue;
    if (isSum(state.kind) || state.seenOn === day) {
      said.push(wordNews(state.rest, state.kind));
      state.saidOn = day;
    }
    state.rest.clear();
  }
  return said;
}

/** A war is over: what it has cost since the last report, lest it be read after the peace. Other wars speak anew. */
export function closeWarReports(states: LastingStates): string[] {
  const said: string[] = [];
  for (const [key, { kind, rest }] of states) {
    if (!WAR_KINDS.includes(kind)) continue;
    states.delete(key);
    if (isSum(kind) && rest.size > 0) said.push(wordNews(rest, kind));
  }
  return said;
}
