/*
 * Shows the report of the year that has just been closed, for as long as the game state holds one
 * in `festivalModal`. The grade with its ring comes first, then the sections, then the buttons to
 * copy the text and to go on. Both the shell and the main button leave through
 * `closeAnnualReport`, so there is one way out, whichever part asks for it.
 */
import { useGameActions } from '../../actions/use-game-actions';
import { EPOCHS } from '../../content/epochs';
import type { AnnualScoring } from '../../report/records';
import { useGameStore, useGameValue } from '../../state/use-game-state';
import { Button } from '../kit/Button';
import { Icon } from '../kit/Icon';
import { ModalShell } from '../kit/ModalShell';
import { classNames, MODAL_STYLES } from '../kit/styles';
import { ReportExportButton } from './ReportExportButton';
import { ReportSections } from './ReportSections';
import { GRADE_STYLES } from './report-styles';

/** The year's account of the government. The next year begins when the player has read it. */
export function AnnualReportModal() {
  const report = useGameValue((game) => game.festivalModal);
  const { epoch, empireName } = useGameValue((game) => ({ epoch: game.epoch, empireName: game.empireName }));
  const { closeAnnualReport, getAnnualReportText } = useGameActions();
  const store = useGameStore();
  // This return has to stay below all the hooks, since React needs them called in the same order
  // at each drawing, with a report or without.
  if (!report) return null;
  const { year, reportData } = report;
  const title = `第 ${year} 年 · 年度政府工作报告`;
  // The name follows the present epoch of the game, not a field of the report.
  const epochName = EPOCHS[epoch]?.name ?? `时代 ${epoch + 1}`;
  // Neither a click on the backdrop nor Escape closes the report, so a stray key or click can't
  // skip it. The main button has the focus from the start, so the keyboard can still go on at
  // once.
  return (
    <ModalShell
      isOpen
      onClose={closeAnnualReport}
      closeOnBackdrop={false}
      closeOnEscape={false}
      zIndexClass="layer-top"
      ariaLabel={title}
    >
      <header className="shrink-0 border-b border-gold/20 px-4 py-3 text-center sm:px-6">
        <h2 className={MODAL_STYLES.title}>{title}</h2>
        <p className="text-xs text-era-muted">{`${empireName || '我的文明'} · ${epochName}`}</p>
      </header>
      <div className={MODAL_STYLES.body}>
        <Grade scoring={reportData.scoring} />
        <ReportSections report={reportData} epochName={epochName} />
      </div>
      <footer className="grid shrink-0 grid-cols-3 gap-2 border-t border-gold/20 px-4 py-3 sm:px-6">
        <ReportExportButton getText={getAnnualReportText} onCopied={() => store.addLog('📋 年度报告已复制到剪贴板')} />
        <Button
          autoFocus
          icon={<Icon name="ArrowRight" />}
          iconPosition="right"
          onClick={closeAnnualReport}
          className="col-span-2"
        >
          继续治理
        </Button>
      </footer>
    </ModalShell>
  );
}

function Grade({ scoring: { grade, score, summary } }: { scoring: AnnualScoring }) {
  const color = GRADE_STYLES[grade] ?? GRADE_STYLES.C;
  // A `pathLength` of 100 lets the score serve as the length of the dash: 72 draws 72 hundredths
  // of the ring, and the gap of 100 keeps a second dash from starting. At 0 the arc is left out,
  // because its round cap would still show as a dot. The quarter turn back makes it start at the
  // top, as a circle starts on the right. Radius 16 and half the stroke, 1.5, stay within the 18
  // to the edge.
  return (
    <div
      className={classNames(
        '-mx-4 -mt-4 flex items-center justify-center gap-5 bg-radial from-current/15 to-transparent to-70% px-4 py-5 sm:-mx-6',
        color,
      )}
    >
      <div className="relative size-24 shrink-0">
        <svg viewBox="0 0 36 36" aria-hidden="true" className="size-full -rotate-90 fill-none stroke-[3]">
          <circle cx="18" cy="18" r="16" className="stroke-white/10" />
          {score > 0 && (
            <circle
              cx="18"
              cy="18"
              r="16"
              pathLength={100}
              strokeDasharray={`${score} 100`}
              strokeLinecap="round"
              className="animate-fill-ring stroke-current"
            />
          )}
        </svg>
        <b className="absolute inset-0 flex items-center justify-center font-display text-5xl">{grade}</b>
      </div>
      <div>
        <p className="text-3xl font-bold">{`${score} 分`}</p>
        <p className="text-base text-parchment">{summary || '—'}</p>
      </div>
    </div>
  );
}
