/*
 * Handles the yearly report while `festivalModal` holds it: gives it out as text, or closes it.
 * Closing moves the report into the history, adds the ideology score for its grade and starts the
 * new year's account from the present state.
 */
import { createAnnualAccumulator } from '../report/annual-report';
import type { AnnualGrade } from '../report/records';
import { formatAnnualReportText } from '../report/report-text';
import { buildAnnualSnapshot } from '../report/snapshot';
import type { GameStore } from '../state/game-store';

/** Ideology score for the year's grade. */
export const ANNUAL_REPORT_GRADE_REWARDS: Readonly<Record<AnnualGrade, number>> = {
  S: 60,
  A: 40,
  B: 25,
  C: 10,
  D: 0,
  F: 0,
};

const REPORTS_KEPT = 10;

export function createAnnualReportActions(store: GameStore) {
  /** Files the open report, gives its reward, and begins the next year's account. */
  function closeAnnualReport(): void {
    const game = store.getState();
    // Once closed there is no open report, so a second call cannot give the reward again.
    if (!game.festivalModal) return;
    const { year, reportData } = game.festivalModal;
    const { grade } = reportData.scoring;
    const reward = ANNUAL_REPORT_GRADE_REWARDS[grade];
    // All five fields change in one `set`, computed from the same `game`. With ten reports kept,
    // an eleventh pushes out the oldest.
    store.set({
      festivalModal: null,
      annualReportHistory: [...game.annualReportHistory, { year, epoch: game.epoch, reportData }].slice(-REPORTS_KEPT),
      ideologyScore: game.ideologyScore + reward,
      annualReportBaseline: buildAnnualSnapshot(game),
      annualReportAccumulator: createAnnualAccumulator(),
    });
    // Grades D and F earn 0 and get no line about a reward.
    if (reward > 0) store.addLog(`⚡ 年度政府工作报告获评 ${grade} 级，获得 ${reward} 点理念分。`);
    store.addLog(`📋 第 ${year} 年年度报告已阅。`);
  }

  /** The open report as plain text. */
  function getAnnualReportText(): string {
    const { festivalModal, empireName, epoch } = store.getState();
    return festivalModal ? formatAnnualReportText(festivalModal.reportData, empireName, festivalModal.year, epoch) : '';
  }

  return { closeAnnualReport, getAnnualReportText };
}
