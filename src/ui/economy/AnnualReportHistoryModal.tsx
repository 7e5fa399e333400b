/*
 * Shows the stored annual reports in one dialog with three faces: a list of years, charts over all
 * the years, and a single report. The kept year decides first: if an entry has it, that report is
 * open, with a button for exporting its text. Otherwise the kept view chooses between list and
 * charts. Pressing a year in the list sets the year and the back button sets it to null.
 * Everything shown of a report comes from its entry; only the name of the empire is read from the
 * present game.
 */
import { EPOCHS } from '../../content/epochs';
import { formatReportValue } from '../../report/format';
import type { AnnualReportHistoryEntry, AnnualSnapshot } from '../../report/records';
import { formatAnnualReportText } from '../../report/report-text';
import { useGameValue } from '../../state/use-game-state';
import { Button } from '../kit/Button';
import { ChoiceCard } from '../kit/ChoiceCard';
import { TrendChart } from '../kit/charts/TrendChart';
import { EmptyState } from '../kit/EmptyState';
import { Icon, type IconProps } from '../kit/Icon';
import { Modal } from '../kit/Modal';
import { SectionBox } from '../kit/SectionBox';
import { classNames } from '../kit/styles';
import { Tabs } from '../kit/Tabs';
import { useKeptState } from '../kit/use-kept-state';
import { useScreen } from '../screen/screen-state';
import { ReportExportButton } from './ReportExportButton';
import { ReportHistoryDetail } from './ReportHistoryDetail';
import { GRADE_STYLES } from './report-styles';

/**
 * Epochs count from 0, but the substitute name counts from 1: an index of 12 without an entry
 * would read 时代 13.
 */
const nameEpoch = (epoch: number): string => EPOCHS[epoch]?.name ?? `时代 ${epoch + 1}`;

/** The accounts of the past years. */
export function AnnualReportHistoryModal() {
  const { close } = useScreen();
  const history = useGameValue((game) => game.annualReportHistory);
  const empireName = useGameValue((game) => game.empireName) || '我的文明';
  const [view, setView] = useKeptState<'list' | 'trends'>('reportHistoryView', 'list');
  const [year, setYear] = useKeptState<number | null>('reportHistoryYear', null);
  // The year is kept rather than the entry, which is looked up at each drawing. With null, or a
  // year that the history doesn't have, nothing is found and the dialog shows the list or the
  // charts.
  const open = history.find((entry) => entry.year === year);
  // Charts need two years or more. With fewer, the tabs are hidden and the list is shown even if
  // the kept view is `trends`, so nobody gets stuck there. The list is copied before it is
  // reversed, because `reverse` works in place and the history belongs to the store. The year
  // serves as the key and so has to be unique in the history.
  return (
    <Modal
      isOpen
      onClose={() => close('reportHistory')}
      size="lg"
      title={open ? `第 ${open.year} 年 · 年度政府工作报告` : '历年政府工作报告'}
      footer={
        open && (
          <ReportExportButton
            getText={() => formatAnnualReportText(open.reportData, empireName, open.year, open.epoch)}
          />
        )
      }
    >
      {open ? (
        <div className="flex flex-col gap-3">
          <div className="flex items-center gap-3 text-xs text-caption">
            <Button
              size="sm"
              variant="ghost"
              icon={<Icon name="ChevronLeft" size={16} />}
              onClick={() => setYear(null)}
            >
              返回
            </Button>
            {`${empireName} · ${nameEpoch(open.epoch)}`}
            <Grade entry={open} />
          </div>
          <p className="text-sm text-parchment">{open.reportData.scoring.summary}</p>
          <ReportHistoryDetail report={open.reportData} />
        </div>
      ) : (
        <div className="flex flex-col gap-3">
          <p className="text-xs text-caption">{`${empireName} · 共 ${history.length} 份报告`}</p>
          {history.length > 1 && (
            <Tabs
              activeTab={view}
              onChange={setView}
              tabs={[
                { id: 'list', label: '报告列表' },
                { id: 'trends', label: '趋势图表' },
              ]}
            />
          )}
          {history.length === 0 && (
            <EmptyState icon="Scroll" title="暂无历史报告">
              年度报告将在每年年末自动生成
            </EmptyState>
          )}
          {view === 'trends' && history.length > 1 ? (
            <ReportTrendCharts history={history} />
          ) : (
            [...history]
              .reverse()
              .map((entry) => <ReportHistoryItem key={entry.year} entry={entry} onOpen={() => setYear(entry.year)} />)
          )}
        </div>
      )}
    </Modal>
  );
}

const Grade = ({ entry }: { entry: AnnualReportHistoryEntry }) => {
  const { grade } = entry.reportData.scoring;
  // A grade without a style of its own borrows the color of C, but its own letter is still shown.
  return <b className={classNames('font-display text-2xl', GRADE_STYLES[grade] ?? GRADE_STYLES.C)}>{grade}</b>;
};

/**
 * One line of the list. The epoch is the one stored with the entry, so an old year keeps the name
 * of its own age when the country has moved on.
 */
function ReportHistoryItem({ entry, onOpen }: { entry: AnnualReportHistoryEntry; onOpen(): void }) {
  const { current, scoring } = entry.reportData;
  return (
    <ChoiceCard onToggle={onOpen}>
      <span className="flex items-center gap-3 text-left">
        <Grade entry={entry} />
        <span className="min-w-0 flex-1">
          <span className="block text-sm font-semibold text-white">{`第 ${entry.year} 年 ${nameEpoch(entry.epoch)}`}</span>
          <span className="block text-xs text-caption">
            {`评分 ${scoring.score} · 人口 ${formatReportValue(current.population)} · GDP ${formatReportValue(current.gdp)}`}
          </span>
        </span>
        <Icon name="ChevronRight" size={16} className="text-caption" />
      </span>
    </ChoiceCard>
  );
}

interface TrendGroup {
  title: string;
  icon: IconProps['name'];
  /**
   * One series is required and a second may follow, as a chart draws two lines at most. The keys
   * are tied to the snapshot, so a field that doesn't exist there fails to compile.
   */
  series: readonly [{ label: string; key: keyof AnnualSnapshot }, { label: string; key: keyof AnnualSnapshot }?];
}

/**
 * Each group becomes one chart, in this order. The titles double as React keys, so no two may be
 * the same. Series put together here are drawn in the same chart.
 */
const REPORT_TREND_SERIES: readonly TrendGroup[] = [
  {
    title: '经济指标',
    icon: 'TrendingUp',
    series: [
      { label: '年累计GDP', key: 'gdp' },
      { label: '国库', key: 'silver' },
    ],
  },
  {
    title: '财政收支',
    icon: 'Coins',
    series: [
      { label: '日均税收', key: 'totalTax' },
      { label: '财政净收入', key: 'fiscalNetIncome' },
    ],
  },
  {
    title: '物价指数',
    icon: 'BarChart',
    series: [
      { label: '年均CPI', key: 'cpi' },
      { label: '年均PPI', key: 'ppi' },
    ],
  },
  { title: '人口趋势', icon: 'Users', series: [{ label: '总人口', key: 'population' }] },
  { title: '军事力量', icon: 'Swords', series: [{ label: '军队人口', key: 'armyPopulation' }] },
  { title: '社会稳定', icon: 'Shield', series: [{ label: '稳定度', key: 'stability' }] },
];

function ReportTrendCharts({ history }: { history: readonly AnnualReportHistoryEntry[] }) {
  // Gives one number for each year, in the order of the history. What is missing or not finite
  // becomes 0 instead of being dropped: 120, NaN, 150 turns into 120, 0, 150. Dropping it would
  // shift the later years and make the two lines of a chart differ in length.
  const read = (key: keyof AnnualSnapshot): number[] =>
    history.map(({ reportData }) => {
      const value = reportData.current[key];
      return typeof value === 'number' && Number.isFinite(value) ? value : 0;
    });
  // The history runs from the oldest year to the newest, so its ends give the range. The parent
  // draws the charts only for two entries or more, so both ends exist.
  const range = `第${history[0]?.year}~${history.at(-1)?.year}年`;
  // For a group with a single series `second` is undefined, and the chart gets neither a second
  // line nor a label for it.
  return REPORT_TREND_SERIES.map(({ title, icon, series: [first, second] }) => (
    <SectionBox key={title} title={title} icon={icon} aside={<span className="text-xs text-caption">{range}</span>}>
      <TrendChart
        data={read(first.key)}
        label={first.label}
        data2={second && read(second.key)}
        label2={second?.label}
        height={100}
      />
    </SectionBox>
  ));
}
