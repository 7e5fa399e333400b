/*
 * Lays out a finished report as lines of plain text between two ruled frames. The frame is the
 * same for every year; the body comes from one of two builders, chosen by whether there was a year
 * to compare with. Both return arrays of lines in which an empty string is a blank line and an
 * optional line is spread in from an array, so that leaving it out leaves no gap. Figures come
 * from the current snapshot, their movements from the changes.
 */
import { EPOCHS } from '../content/epochs';
import type { BuildingCategory } from '../content/records';
import { getResourceName } from '../content/resources';
import { getStratumName } from '../content/strata';
import { toFiniteNumber } from '../platform/numbers';
import { formatReportDelta, formatReportValue } from './format';
import type { AnnualReport, AnnualReportSection, AnnualSnapshot, LaterYearChanges, MetricChange } from './records';

/** The building categories as the report names them, in its order. */
export const ANNUAL_CATEGORY_LABELS: Readonly<Record<BuildingCategory, string>> = {
  gather: '采集',
  industry: '工业',
  civic: '民政',
  military: '军事',
};
/** The name under which the screens know it. */
export const REPORT_CATEGORY_NAMES = ANNUAL_CATEGORY_LABELS;

export const REPORT_ARMY_CATEGORY_LABELS: Readonly<Record<string, string>> = {
  infantry: '步兵',
  archer: '弓兵',
  cavalry: '骑兵',
  siege: '攻城',
  gunpowder: '火器',
  other: '其他',
};

const HEADINGS: Readonly<Record<AnnualReportSection, string>> = {
  economy: '📊 【经济概况】',
  population: '👥 【人口与民生】',
  industry: '🏗️ 【产业发展】',
  military: '⚔️ 【军事力量】',
  resources: '📦 【资源储备】',
  tech: '🔬 【科技文化】',
  social: '⚖️ 【社会稳定】',
};

const DOUBLE_LINE = '═'.repeat(40);
const SINGLE_LINE = '─'.repeat(40);

/**
 * Object.entries follows the order in which the labels are written, so reordering that table
 * reorders the lines of both bodies.
 */
const categories = Object.entries(ANNUAL_CATEGORY_LABELS) as [BuildingCategory, string][];
const value = formatReportValue;
const change = ({ delta, percent }: MetricChange): string => `  ${formatReportDelta(delta, percent)}`;
/**
 * Leaves out the percentage even where the change has one; it suits small counts such as corps and
 * technologies.
 */
const difference = ({ delta }: { delta: number }): string => `  ${formatReportDelta(delta)}`;

/** The whole report as plain text, for the clipboard. */
export function formatAnnualReportText(report: AnnualReport, empireName: string, year: number, epoch: number): string {
  const { changes, scoring } = report;
  // The epoch counts from 0. An index without an entry gets a number counted from 1, so 7 would
  // read 时代 8.
  const era = EPOCHS[epoch]?.name ?? `时代 ${epoch + 1}`;
  return [
    DOUBLE_LINE,
    `📜 ${empireName || '我的文明'} · 第 ${year} 年年度政府工作报告`,
    `🏛️ ${era}`,
    DOUBLE_LINE,
    '',
    `🏆 综合评定: ${scoring.grade}级 (${scoring.score}分)`,
    `📝 ${scoring.summary}`,
    SINGLE_LINE,
    ...(changes.isFirstYear ? firstYear(report.current, era) : laterYear(report, changes, era)),
    '',
    DOUBLE_LINE,
    `📅 报告生成于第 ${year} 年年末`,
    DOUBLE_LINE,
  ].join('\n');
}

/**
 * Gives standing figures without movements or commentary, and lists a building category only if
 * something of it stands.
 */
function firstYear(current: AnnualSnapshot, era: string): string[] {
  // The five largest stocks, with empty ones removed first, so a poor country may show fewer or
  // none.
  const stocks = Object.entries(current.resources)
    .filter(([, amount]) => toFiniteNumber(amount) > 0)
    .sort(([, a], [, b]) => b - a)
    .slice(0, 5);
  return [
    '',
    HEADINGS.economy,
    `  💰 国库: ${value(current.silver)} 银币`,
    `  📈 年累计GDP: ${value(current.gdp)}`,
    `  📊 年均CPI: ${value(current.cpi)}`,
    `  🏭 年均PPI: ${value(current.ppi)}`,
    `  💵 日均税收: ${value(current.totalTax)}`,
    `  👛 日均财政净收入: ${value(current.fiscalNetIncome)}`,
    '',
    HEADINGS.population,
    `  人口总量: ${value(current.population)}`,
    ...livingStrata(current).map(([id, count]) => `    ${getStratumName(id)}: ${value(count)}`),
    '',
    HEADINGS.industry,
    `  建筑总数: ${current.totalBuildings} 座`,
    ...categories
      .filter(([id]) => current.buildingsByCategory[id] > 0)
      .map(([id, label]) => `    ${label}: ${current.buildingsByCategory[id]}`),
    '',
    HEADINGS.military,
    `  军力: ${value(current.armyPopulation)} 人 | ${current.corpsCount} 军团`,
    ...(current.dailyMilitaryExpense > 0 ? [`  日均军费: ${value(current.dailyMilitaryExpense)} 银币`] : []),
    ...armyLines(current),
    '',
    HEADINGS.resources,
    ...stocks.map(([id, amount]) => `    ${getResourceName(id)}: ${value(amount)}`),
    '',
    HEADINGS.tech,
    `  已解锁科技: ${current.techsUnlocked} 项`,
    `  当前时代: ${era}`,
    ...(current.recentTechs.length > 0
      ? [`  最近研发: ${current.recentTechs.map(({ name }) => name).join('、')}`]
      : []),
    '',
    HEADINGS.social,
    `  稳定度: ${current.stability.toFixed(1)}`,
    ...Object.entries(current.classApproval).map(
      ([id, approval]) => `    ${getStratumName(id)} 满意度: ${toFiniteNumber(approval).toFixed(1)}`,
    ),
  ];
}

/**
 * The changes are passed in beside the report because the caller's test has narrowed them to a
 * later year; the field of the report still has the wider type.
 */
function laterYear({ current, commentaries }: AnnualReport, changes: LaterYearChanges, era: string): string[] {
  const { economy, population, industry, military, tech, social } = changes;
  // The blank line belongs to the heading, and the commentary follows on the same line. An empty
  // commentary leaves the bare heading.
  const heading = (section: AnnualReportSection): string[] => ['', `${HEADINGS[section]}${commentaries[section]}`];
  // Adds only the plus: the text must bring its own minus. A delta of 3 gives (+3), one of -3
  // gives (-3), and 0 adds nothing.
  const signed = (delta: number, text: string): string => (delta === 0 ? '' : ` (${delta > 0 ? '+' : ''}${text})`);
  // Uses the same filter and order as the commentary on resources, which names the first three of
  // these five.
  const moved = Object.entries(changes.resources)
    .filter(([, stock]) => stock.delta !== 0)
    .sort(([, a], [, b]) => Math.abs(b.delta) - Math.abs(a.delta))
    .slice(0, 5);
  // As many names as the count rose by, from the end of the list, and all of them rather than
  // three. Without the test a delta of 0 would become slice(-0) and list every recent technology
  // as new.
  const newTechs = tech.techsUnlocked.delta > 0 ? current.recentTechs.slice(-tech.techsUnlocked.delta) : [];
  return [
    ...heading('economy'),
    `  💰 国库: ${value(current.silver)}${change(economy.silver)}`,
    `  📈 年累计GDP: ${value(current.gdp)}${change(economy.gdp)}`,
    `  📊 年均CPI: ${value(current.cpi)}${change(economy.cpi)}`,
    `  🏭 年均PPI: ${value(current.ppi)}${change(economy.ppi)}`,
    `  💵 日均税收: ${value(current.totalTax)}${change(economy.totalTax)}`,
    `  👛 日均财政净收入: ${value(current.fiscalNetIncome)}${change(economy.fiscalNetIncome)}`,
    ...heading('population'),
    `  人口总量: ${value(current.population)}${change(population.total)}`,
    ...livingStrata(current).map(([id, count]) => {
      const delta = population.structure[id]?.delta ?? 0;
      return `    ${getStratumName(id)}: ${value(count)}${signed(delta, value(delta))}`;
    }),
    ...heading('industry'),
    `  建筑总数: ${current.totalBuildings}${difference(industry.total)}`,
    ...categories.map(([id, label]) => {
      // Every category is listed here, even one at 0, so that a category which lost its last
      // building still shows the loss.
      const { delta } = industry.categories[id];
      return `    ${label}: ${current.buildingsByCategory[id]}${signed(delta, String(delta))}`;
    }),
    ...heading('military'),
    `  总兵力: ${value(current.armyPopulation)}${change(military.armyPopulation)}`,
    `  军团数: ${current.corpsCount}${difference(military.corpsCount)}`,
    ...(current.dailyMilitaryExpense > 0
      ? [`  日均军费: ${value(current.dailyMilitaryExpense)}${difference(military.dailyMilitaryExpense)}`]
      : []),
    ...armyLines(current),
    ...heading('resources'),
    ...(moved.length > 0
      ? moved.map(([id, stock]) => `    ${getResourceName(id)}: ${value(stock.current)}${change(stock)}`)
      : ['    (无显著变动)']),
    ...heading('tech'),
    `  已解锁科技: ${current.techsUnlocked}${difference(tech.techsUnlocked)}`,
    `  当前时代: ${era}`,
    ...(newTechs.length > 0 ? [`  本年新科技: ${newTechs.map(({ name }) => name).join('、')}`] : []),
    ...heading('social'),
    `  稳定度: ${current.stability.toFixed(1)}${difference(social.stability)}`,
    ...Object.entries(social.approval).map(
      ([id, approval]) => `    ${getStratumName(id)} 满意度: ${approval.current.toFixed(1)}${difference(approval)}`,
    ),
  ];
}

/**
 * Strata without people are left out of both bodies. The cast restores the key type that
 * Object.entries widens to string.
 */
function livingStrata({ popStructure }: AnnualSnapshot): [keyof typeof popStructure, number][] {
  return (Object.entries(popStructure) as [keyof typeof popStructure, number][]).filter(([, count]) => count > 0);
}

function armyLines({ armyComposition }: AnnualSnapshot): string[] {
  return Object.entries(armyComposition).map(([category, { population }]) => {
    // The own-property test keeps a category named like an inherited member, such as
    // 'constructor', from finding something that is no label. An unlisted category is shown under
    // its own key.
    const label = Object.hasOwn(REPORT_ARMY_CATEGORY_LABELS, category)
      ? REPORT_ARMY_CATEGORY_LABELS[category]
      : category;
    // Shows the people bound in the category, not the number of units, which the composition holds
    // separately as count.
    return `    ${label}: ${value(population)} 人`;
  });
}
