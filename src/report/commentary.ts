/*
 * Picks one sentence for a section of the report by testing figures against fixed thresholds. Two
 * tables hold a writer for each section: the first-year ones see only the current snapshot, the
 * later ones also the changes. The thresholds are tested from the best case downwards, so the
 * order of the returns decides which sentence wins. The writers only read their arguments.
 */
import { formatSigned } from '../content/format-number';
import type { StratumId } from '../content/records';
import { getResourceName } from '../content/resources';
import { getStratumName } from '../content/strata';
import { toFiniteNumber } from '../platform/numbers';
import { formatReportValue } from './format';
import type { AnnualChanges, AnnualReportSection, AnnualSnapshot, LaterYearChanges } from './records';

/** One sentence of judgement for a section of the report. */
export function buildAnnualCommentary(
  section: AnnualReportSection,
  changes: AnnualChanges | undefined,
  current: AnnualSnapshot,
): string {
  // The looser type admits that a name may have no writer; at run time such a section gets an
  // empty text instead of a failing call.
  const writers: Partial<Record<string, (changes: LaterYearChanges, current: AnnualSnapshot) => string>> = LATER_YEARS;
  if (!changes || changes.isFirstYear) return FIRST_YEAR[section]?.(current) ?? '';
  return writers[section]?.(changes, current) ?? '';
}

const whole = (value: number): string => value.toFixed(0);
const tenths = (value: number): string => value.toFixed(1);

/**
 * The borders for silver, people and buildings are exclusive: a treasury of exactly 1000 still
 * gets the poorest sentence, and 50 buildings count as a beginning.
 */
const FIRST_YEAR: Record<AnnualReportSection, (current: AnnualSnapshot) => string> = {
  economy({ silver }) {
    if (silver > 10_000) return `国库储银 ${formatReportValue(silver)}，财力雄厚。`;
    if (silver > 1000) return `国库存银 ${formatReportValue(silver)}，尚可维持。`;
    return `国库仅有 ${formatReportValue(silver)} 银币，财政紧张。`;
  },
  population({ population }) {
    const people = `治下人口 ${formatReportValue(population)}`;
    if (population > 100_000) return `${people}，人丁兴旺。`;
    return population > 10_000 ? `${people}，规模适中。` : `${people}，尚待发展。`;
  },
  industry: ({ totalBuildings }) =>
    totalBuildings > 50
      ? `已建成 ${totalBuildings} 座建筑，产业体系初具规模。`
      : `拥有 ${totalBuildings} 座建筑，基础设施建设方兴未艾。`,
  military: ({ armyPopulation, corpsCount }) =>
    armyPopulation > 0
      ? `拥兵 ${formatReportValue(armyPopulation)} 人、${corpsCount} 个军团，保境安民。`
      : '尚无常备军力，亟需整军备武。',
  resources: () => '首年国情概览，资源储备初步建立。',
  tech: ({ techsUnlocked }) =>
    techsUnlocked > 0 ? `已掌握 ${techsUnlocked} 项科技，文明根基初现。` : '科技发展蓄势待发。',
  social(current) {
    // Only a missing figure becomes 50. A real 0 stays 0 and must end in the unrest sentence.
    const stability = toFiniteNumber(current.stability, 50);
    if (stability >= 70) return `稳定度 ${whole(stability)}，社会安定祥和。`;
    if (stability >= 40) return `稳定度 ${whole(stability)}，社会基本稳定。`;
    return `稳定度仅 ${whole(stability)}，民心动荡不安。`;
  },
};

const LATER_YEARS: Record<AnnualReportSection, (changes: LaterYearChanges, current: AnnualSnapshot) => string> = {
  economy({ economy }) {
    // Growth of exactly 20 is still called steady, exactly 5 is level, and exactly -5 is already a
    // recession. The change in silver only colours the sentence for the strongest growth.
    const growth = toFiniteNumber(economy.gdp.percent);
    if (growth > 20) {
      return `经济蓬勃发展，GDP 增长 ${tenths(growth)}%，国库${economy.silver.delta >= 0 ? '充盈' : '承压'}。`;
    }
    if (growth > 5) return `经济稳步增长，GDP 增长 ${tenths(growth)}%。`;
    if (growth > -5) return `经济基本持平，GDP 变化 ${tenths(growth)}%。`;
    return `经济出现衰退，GDP 下降 ${tenths(Math.abs(growth))}%，需引起重视。`;
  },
  population({ population }) {
    // As it is written: a lone emigrant is no decline of 0.0 %.
    const growth = Number(tenths(toFiniteNumber(population.total.percent)));
    // One person lost out of 10,000 is -0.01 %, which the rounding above turns into -0. That is
    // not greater than 0 but equals it, so the population is called stable.
    if (growth > 10) return `人口快速增长 ${tenths(growth)}%，劳动力充足。`;
    if (growth > 0) return `人口温和增长 ${tenths(growth)}%。`;
    return growth === 0 ? '人口总量保持稳定。' : `人口减少 ${tenths(Math.abs(growth))}%，需关注民生。`;
  },
  industry({ industry }) {
    const built = industry.total.delta;
    // Upgrades are mentioned only when there are more than last year; otherwise the empty text
    // leaves the sentence about the total unchanged.
    const upgraded = industry.upgrades.delta > 0 ? `升级建筑 ${industry.upgrades.delta} 座。` : '';
    if (built > 5) return `产业蓬勃发展，新增 ${built} 座建筑。${upgraded}`;
    if (built > 0) return `产业小幅扩张，新增 ${built} 座建筑。${upgraded}`;
    return `${built === 0 ? '产业规模维持不变。' : `产业萎缩，减少 ${-built} 座建筑。`}${upgraded}`;
  },
  military({ military }, { corpsCount, dailyMilitaryExpense }) {
    // The course follows the percentage since the last report, while corps and cost are today's
    // figures, so an army can shrink and still be described with its corps.
    const growth = toFiniteNumber(military.armyPopulation.percent);
    const corps = corpsCount > 0 ? `，编有 ${corpsCount} 个军团` : '';
    const cost = dailyMilitaryExpense > 0 ? `日均军费 ${formatReportValue(dailyMilitaryExpense)} 银币。` : '';
    const course =
      growth > 20
        ? `军力大幅扩充 ${tenths(growth)}%`
        : growth > 0
          ? '军力稳步增长'
          : growth === 0
            ? '军力保持稳定'
            : '军力有所削减';
    return `${course}${corps}。${cost}`;
  },
  resources({ resources }) {
    // The three largest movements are chosen by absolute amount, not by percentage, so a loss of
    // 400 ranks above a gain of 300. The filter returns a new array, which leaves the changes
    // unsorted.
    const moved = Object.entries(resources)
      .filter(([, stock]) => stock.delta !== 0)
      .sort(([, a], [, b]) => Math.abs(b.delta) - Math.abs(a.delta))
      .slice(0, 3)
      .map(([id, { delta }]) => `${getResourceName(id)} ${formatSigned(delta, 0)}`);
    return moved.length > 0 ? `主要资源变动：${moved.join('，')}。` : '资源储备基本稳定。';
  },
  tech({ tech }, { recentTechs }) {
    const found = tech.techsUnlocked.delta;
    // The newest names are taken from the end of the list. With 5 found among 8 names the slice
    // starts at index 3, and the first three of it are named, followed by 等. The test for more
    // than 0 is needed because slice(-0) would return the whole list.
    const names = found > 0 ? recentTechs.slice(-found, recentTechs.length).slice(0, 3) : [];
    const list =
      names.length > 0 ? `包括「${names.map(({ name }) => name).join('」「')}」${found > 3 ? '等' : ''}。` : '';
    if (tech.epoch.delta > 0) return `迈入新时代！本年度研发 ${found} 项新科技。${list}`;
    if (found > 3) return `科技蓬勃发展，研发 ${found} 项新科技。${list}`;
    return found > 0 ? `科技稳步推进，研发 ${found} 项新科技。${list}` : '本年度无新科技突破。';
  },
  social({ social }, current) {
    const stability = toFiniteNumber(current.stability, 50);
    // Finds the living stratum with the lowest approval; on a tie the earlier one stays. If no
    // stratum qualifies, the empty array leaves both names undefined and the sentence is left out.
    const [id, lowest] =
      Object.entries(social.approval)
        // A stratum without people keeps a mood, which says nothing.
        .filter(([stratum]) => (current.popStructure[stratum as StratumId] ?? 0) > 0)
        .reduce<[string, { current: number }] | undefined>(
          (least, entry) => (!least || entry[1].current < least[1].current ? entry : least),
          undefined,
        ) ?? [];
    const unhappiest = id && lowest ? `${getStratumName(id)}满意度最低（${whole(lowest.current)}）。` : '';
    const shown = whole(stability);
    // What rounds to nothing is no fall.
    if (stability >= 70 && Math.round(social.stability.delta) >= 0)
      return `社会安定繁荣，稳定度 ${shown}。${unhappiest}`;
    // A stability of 70 or more also lands here after a visible fall, such as 76 to 75. A fall of
    // exactly half a point does not count yet, because Math.round(-0.5) is -0.
    if (stability >= 50) return `社会基本稳定（${shown}），局部问题有待关注。${unhappiest}`;
    if (stability >= 30) return `社会矛盾加剧（${shown}），民怨上升。${unhappiest}`;
    return `社会动荡不安（${shown}），多阶层不满情绪高涨。${unhappiest}`;
  },
};
