/*
 * Lays out the yearly report as seven sections built from the rows in ReportRows. ReportSections
 * turns the changes of a first year into null, and the sections then read them with optional
 * chaining, so figures appear without a comparison instead of failing. Technology is given the
 * whole report, because its list of news is drawn from it. The figures come from the report's
 * snapshot, except for the wars, which are read from the running game. Population and Resources
 * each keep their own state for whether a long list is unfolded.
 */
import { type ReactNode, useState } from 'react';
import type { BuildingCategory, StratumId } from '../../content/records';
import { getResourceName } from '../../content/resources';
import { countUpgraded } from '../../report/changes';
import { formatReportValue } from '../../report/format';
import type { AnnualReport, AnnualSnapshot, LaterYearChanges } from '../../report/records';
import { REPORT_ARMY_CATEGORY_LABELS, REPORT_CATEGORY_NAMES } from '../../report/report-text';
import { useGameValue } from '../../state/use-game-state';
import { Badge } from '../kit/Badge';
import { Button } from '../kit/Button';
import { Icon } from '../kit/Icon';
import { LabelValueRow } from '../kit/LabelValueRow';
import { listMovedStocks, listPeople, listTechNews, listTopStocks } from './annual-report-lists';
import {
  DeltaIndicator,
  ReportFigureRow,
  ReportHeading,
  ReportLine,
  ReportSection,
  SatisfactionRow,
  StratumShareRow,
} from './ReportRows';

interface SectionsProps {
  report: AnnualReport;
  epochName: string;
}

interface SectionProps {
  current: AnnualSnapshot;
  /** A first report has nothing to compare with. */
  changes: LaterYearChanges | null;
  commentary: string;
}

/** The sections: one under the other, on wide screens in two columns. */
export function ReportSections({ report, epochName }: SectionsProps) {
  const { current, commentaries } = report;
  // The isFirstYear flag tells the two shapes of changes apart. Turning the first one into null
  // here spares the sections that check.
  const changes = report.changes.isFirstYear ? null : report.changes;
  // One key picks the commentary, and the rest is the same for each section that takes
  // SectionProps.
  const section = (id: keyof typeof commentaries): SectionProps => ({ current, changes, commentary: commentaries[id] });
  // The places that the sections give to ReportSection run from 0 to 6, down the left column and
  // then down the right. Whoever moves a section here must renumber the places too, or the entry
  // animation will no longer follow the layout.
  return (
    <div className="grid items-start gap-3 md:grid-cols-2">
      <div className="grid gap-3">
        <Economy {...section('economy')} />
        <Population {...section('population')} />
      </div>
      <div className="grid gap-3">
        <Industry {...section('industry')} />
        <Military {...section('military')} />
        <Resources {...section('resources')} />
        <Technology report={report} epochName={epochName} />
        <Society {...section('social')} />
      </div>
    </div>
  );
}

function Economy({ current, changes, commentary }: SectionProps) {
  // The third item is a key of both the snapshot and the economy changes, so one entry supplies
  // the value and its movement. The const assertion keeps these keys as literal types, without
  // which neither lookup would type-check.
  const figures = [
    ['Coins', '国库余额', 'silver'],
    ['TrendingUp', '年累计 GDP', 'gdp'],
    ['BarChart', '年均消费价格（CPI）', 'cpi'],
    ['Factory', '年均生产价格（PPI）', 'ppi'],
    ['Banknote', '日均税收', 'totalTax'],
    ['Wallet', '日均财政净收入', 'fiscalNetIncome'],
  ] as const;
  return (
    <ReportSection id="economy" title="经济概况" commentary={commentary} place={0}>
      {figures.map(([icon, label, id]) => (
        <ReportFigureRow key={id} icon={icon} label={label} value={current[id]} change={changes?.economy[id]} />
      ))}
    </ReportSection>
  );
}

/**
 * The number of strata shown while the list is folded. With 9 strata the first 8 appear and the
 * button offers all 9; with 8 there is no button.
 */
const SHOWN_STRATA = 8;

/**
 * Takes the strata in the order listPeople gives them. Folding cuts that list with slice, where an
 * undefined end means the whole list. The approvals below are not folded.
 */
function Population({ current, changes, commentary }: SectionProps) {
  const [showsAll, setShowsAll] = useState(false);
  const people = listPeople(current);
  // Built from the same list as the rows above, before it is cut, so a stratum hidden by folding
  // still shows its approval.
  const living = new Set(people.map(([id]) => id));
  // A stratum without people keeps a mood, which says nothing.
  const approvals = (Object.entries(current.classApproval) as [StratumId, number][]).filter(([id]) => living.has(id));
  return (
    <ReportSection id="population" title="人口与民生" commentary={commentary} place={1}>
      <ReportFigureRow icon="Users" label="人口总量" value={current.population} change={changes?.population.total} />
      {people.slice(0, showsAll ? undefined : SHOWN_STRATA).map(([id, count]) => (
        <StratumShareRow
          key={id}
          id={id}
          count={count}
          total={current.population || 1}
          change={changes?.population.structure[id]}
        />
      ))}
      {people.length > SHOWN_STRATA && (
        <Toggle isOpen={showsAll} onToggle={setShowsAll}>{`展开全部 ${people.length} 个阶层`}</Toggle>
      )}
      {approvals.length > 0 && (
        <>
          <ReportHeading>阶层满意度</ReportHeading>
          <div className="grid grid-cols-2 gap-x-4 gap-y-0.5">
            {approvals.map(([id, value]) => (
              <SatisfactionRow key={id} id={id} value={value} delta={changes?.social.approval[id]?.delta} />
            ))}
          </div>
        </>
      )}
    </ReportSection>
  );
}

function Industry({ current, changes, commentary }: SectionProps) {
  // The rows follow the table of names, not the snapshot. A category without buildings therefore
  // still appears, with 0, and one that is absent from the table does not appear.
  const categories = Object.entries(REPORT_CATEGORY_NAMES) as [BuildingCategory, string][];
  // At 0 the whole row about upgrades is left out, along with its movement.
  const upgraded = countUpgraded(current.buildingUpgrades);
  // Only a rise is shown. A fall, no movement and a first year, which counts as 0 here, all leave
  // the mark out.
  const growth = changes?.industry.upgrades.delta ?? 0;
  return (
    <ReportSection id="industry" title="产业发展" commentary={commentary} place={2}>
      <ReportFigureRow
        icon="Building2"
        label="建筑总数"
        value={current.totalBuildings}
        suffix=" 座"
        change={changes?.industry.total}
      />
      <div className="grid grid-cols-2 gap-x-4 gap-y-0.5">
        {categories.map(([id, name]) => (
          <div key={id} className="flex items-baseline gap-1.5">
            <span className="mr-auto text-caption">{name}</span>
            <DeltaIndicator delta={changes?.industry.categories[id]?.delta} />
            <b className="text-white">{current.buildingsByCategory[id] ?? 0}</b>
          </div>
        ))}
      </div>
      {upgraded > 0 && (
        <div className="flex items-baseline gap-2">
          <span className="mr-auto">
            <ReportLine icon="Star">已升级建筑</ReportLine>
          </span>
          {growth > 0 && <DeltaIndicator delta={growth} />}
          <b className="text-white">{`${upgraded} 座`}</b>
        </div>
      )}
    </ReportSection>
  );
}

/**
 * The daily expense has a row only when it is above 0, while the army's size and the number of
 * corps are shown even at 0. Whether changes exist also decides if Wars may speak of peace.
 */
function Military({ current, changes, commentary }: SectionProps) {
  // Entries with no soldiers are dropped, and when none remain the heading goes too. An id without
  // a label of its own is shown as it stands; Object.hasOwn keeps names inherited from the
  // prototype from passing as labels.
  const corps = Object.entries(current.armyComposition).filter(([, { population }]) => population > 0);
  return (
    <ReportSection id="military" title="军事力量" commentary={commentary} place={3}>
      <ReportFigureRow
        icon="Users"
        label="总兵力"
        value={current.armyPopulation}
        change={changes?.military.armyPopulation}
      />
      <ReportFigureRow icon="Flag" label="军团数" value={current.corpsCount} change={changes?.military.corpsCount} />
      {current.dailyMilitaryExpense > 0 && (
        <ReportFigureRow
          icon="Coins"
          label="日均军费"
          value={current.dailyMilitaryExpense}
          change={changes?.military.dailyMilitaryExpense}
        />
      )}
      <Wars hasPeace={changes !== null} />
      {corps.length > 0 && (
        <>
          <ReportHeading>兵种构成</ReportHeading>
          <div className="grid grid-cols-2 gap-x-4 gap-y-0.5">
            {corps.map(([id, { population }]) => (
              <LabelValueRow
                key={id}
                label={Object.hasOwn(REPORT_ARMY_CATEGORY_LABELS, id) ? REPORT_ARMY_CATEGORY_LABELS[id] : id}
                value={formatReportValue(population)}
              />
            ))}
          </div>
        </>
      )}
    </ReportSection>
  );
}

/** Whom the country fights today. */
function Wars({ hasPeace }: { hasPeace: boolean }) {
  // A nation with an empty name is listed by its id.
  const enemies = useGameValue(({ nations }) =>
    nations.filter(({ isAtWar }) => isAtWar).map(({ name, id }) => name || id),
  );
  // Peace is announced only when the caller allows it, which it does from the second report on.
  // Otherwise hasPeace is false, and React renders nothing for it.
  if (enemies.length === 0) return hasPeace && <p className="text-gain">和平时期</p>;
  // At most three names are written out. With five enemies the first three are followed by the
  // full count, 5; with three the names stand alone.
  return (
    <p className="text-loss">
      <b>交战中</b>
      {` — 与${enemies.slice(0, 3).join('、')}${enemies.length > 3 ? `等 ${enemies.length} 国` : ''}开战`}
    </p>
  );
}

/**
 * The number of moved stocks shown while the list is folded. The top stocks of a first report are
 * not cut here.
 */
const SHOWN_STOCKS = 3;

/**
 * A first report lists the largest stocks, a later one the stocks that moved. One of the two lists
 * is always empty, so both can be rendered one after the other, and the sum of their lengths tells
 * whether anything was listed.
 */
function Resources({ current, changes, commentary }: SectionProps) {
  const [showsAll, setShowsAll] = useState(false);
  const moved = changes ? listMovedStocks(changes) : [];
  const stocks = changes ? [] : listTopStocks(current);
  return (
    <ReportSection id="resources" title="资源储备" commentary={commentary} place={4}>
      {stocks.map(([id, amount]) => (
        <ReportFigureRow key={id} label={getResourceName(id)} value={amount} />
      ))}
      {moved.slice(0, showsAll ? undefined : SHOWN_STOCKS).map(([id, change]) => (
        <ReportFigureRow key={id} label={getResourceName(id)} value={change.current} change={change} />
      ))}
      {moved.length + stocks.length === 0 && <p className="text-caption">{changes ? '无显著变动' : '尚无资源储备'}</p>}
      {moved.length > SHOWN_STOCKS && (
        <Toggle isOpen={showsAll} onToggle={setShowsAll}>{`查看全部 ${moved.length} 项`}</Toggle>
      )}
    </ReportSection>
  );
}

/**
 * Works from the report itself, not from SectionProps, so it has to check for a first year on its
 * own before it reads the changes. Without news the heading and the badges are left out. The names
 * serve as React keys and so must differ from one another.
 */
function Technology({ report, epochName }: SectionsProps) {
  const { current, changes, commentaries } = report;
  const news = listTechNews(report);
  return (
    <ReportSection id="tech" title="科技文化" commentary={commentaries.tech} place={5}>
      <ReportFigureRow
        icon="Lightbulb"
        label="已解锁科技"
        value={current.techsUnlocked}
        suffix=" 项"
        change={changes.isFirstYear ? undefined : changes.tech.techsUnlocked}
      />
      <LabelValueRow label={<ReportLine icon="Globe">当前时代</ReportLine>} value={epochName} />
      {news && (
        <>
          <ReportHeading>{news.heading}</ReportHeading>
          <div className="flex flex-wrap items-center gap-1">
            {news.names.map((name) => (
              <Badge key={name} variant="info">
                {name}
              </Badge>
            ))}
            {news.total && <span className="text-caption">{`等共 ${news.total} 项`}</span>}
          </div>
        </>
      )}
    </ReportSection>
  );
}

/**
 * The stability is rounded for display, while its change is handed on unrounded.
 */
function Society({ current, changes, commentary }: SectionProps) {
  return (
    <ReportSection id="social" title="社会稳定" commentary={commentary} place={6}>
      <ReportFigureRow
        icon="Scale"
        label="稳定度"
        value={Math.round(current.stability)}
        change={changes?.social.stability}
      />
    </ReportSection>
  );
}

interface ToggleProps {
  isOpen: boolean;
  /**
   * Receives the state that is wanted next, not the present one, so a state setter can be passed
   * in directly.
   */
  onToggle(isOpen: boolean): void;
  /**
   * The label while folded; once unfolded, the button shows a fixed word instead.
   */
  children: ReactNode;
}

function Toggle({ isOpen, onToggle, children }: ToggleProps) {
  return (
    <Button
      variant="ghost"
      size="xs"
      aria-expanded={isOpen}
      icon={<Icon name={isOpen ? 'ChevronUp' : 'ChevronDown'} size={14} />}
      onClick={() => onToggle(!isOpen)}
      className="mt-1"
    >
      {isOpen ? '收起' : children}
    </Button>
  );
}
