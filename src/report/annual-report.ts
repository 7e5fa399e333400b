import { computeAnnualChanges } from './changes';
import { buildAnnualCommentary } from './commentary';
import { scoreAnnualReport } from './grades';
import type { AnnualReport, AnnualReportAccumulator, AnnualReportSection, AnnualSnapshot } from './records';
import { buildAnnualSnapshot, type ReportedGame } from './snapshot';

/** The sections of the report, in its order. */
export const ANNUAL_REPORT_SECTIONS = [
  'economy',
  'population',
  'industry',
  'military',
  'resources',
  'tech',
  'social',
] as const satisfies readonly AnnualReportSection[];

export function createAnnualAccumulator(): AnnualReportAccumulator {
  return { daysCount: 0, gdpSum: 0, cpiSum: 0, ppiSum: 0, taxSum: 0, fiscalNetIncomeSum: 0 };
}

/** The country now, compared with the day on which the report before this one was closed. */
export function buildAnnualReport(game: ReportedGame, baseline: AnnualSnapshot | null): AnnualReport {
  const current = buildAnnualSnapshot(game);
  const changes = computeAnnualChanges(current, baseline);
  const commentaries = Object.fromEntries(
    ANNUAL_REPORT_SECTIONS.map((section) => [section, buildAnnualCommentary(section, changes, current)]),
  ) as Record<AnnualReportSection, string>;
  return { current, changes, scoring: scoreAnnualReport(changes, current), commentaries };
}
