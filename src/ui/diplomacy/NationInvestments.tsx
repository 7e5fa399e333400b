/*
 * Shows the investments between the player and one nation, one section for each direction. Both
 * sections filter a list in game down to the operating entries of this nation, add up the totals
 * for a summary and draw one shared row per investment. Nothing is stored here; the totals are
 * worked out anew on each render. The incoming direction can also change the tax policy for this
 * one nation, which goes out as a diplomatic action.
 */
import type { ReactNode } from 'react';
import { useGameActions } from '../../actions/use-game-actions';
import { getBuilding } from '../../content/buildings';
import { formatNumberShortCN } from '../../content/format-number';
import { toFiniteNumber } from '../../platform/numbers';
import type { InvestmentStrategy, OverseasInvestment } from '../../world/records';
import { Button } from '../kit/Button';
import { Icon } from '../kit/Icon';
import { SectionBox } from '../kit/SectionBox';
import { getUpgradeName } from './capital-groups';
import { InvestmentTaxOverrideSelect } from './InvestmentTaxOverrideSelect';
import type { NationViewProps } from './nation-view';

/**
 * Typed over the whole InvestmentStrategy union, so a strategy added there will not compile until
 * it is named here. A value outside the union at run time is caught by the fallback where the row
 * is built.
 */
const STRATEGY_NAMES: Readonly<Record<InvestmentStrategy, string>> = {
  PROFIT_MAX: '利润最大化',
  MARKET_DUMPING: '倾销',
  RESOURCE_EXTRACTION: '回购',
};

/** A decimal while it is small. */
const formatDaily = (silver: number): string =>
  Math.abs(silver) < 1000 ? silver.toFixed(1) : formatNumberShortCN(silver);

/** Some businesses lose money. */
const formatProfit = (silver: number): string => `${silver >= 0 ? '+' : ''}${formatDaily(silver)}`;

/**
 * Adds up one figure per row, starting from 0, so an empty list gives 0. Readers may return
 * undefined, which is why each value passes through toFiniteNumber first; a bare undefined would
 * turn the whole total into NaN. The comma in <Row,> keeps the type parameter from being parsed as
 * a JSX tag.
 */
const sum = <Row,>(rows: readonly Row[], read: (row: Row) => number | undefined): number =>
  rows.reduce((total, row) => total + toFiniteNumber(read(row)), 0);

/** A business that has seen no day yet has only what its owners expect of it. */
const getDailyProfit = ({ operatingData, dailyProfit }: OverseasInvestment): number =>
  toFiniteNumber(operatingData?.profit, toFiniteNumber(dailyProfit));

type SectionProps = Pick<NationViewProps, 'nation' | 'game'>;

/** What the player's people own in the nation. */
export function NationOverseasInvestments({ nation, game, onManage }: SectionProps & { onManage(): void }) {
  // Investments in any other status are left out of the count, the profit and the rows alike.
  const investments = game.overseasInvestments.filter(
    ({ targetNationId, status }) => targetNationId === nation.id && status === 'operating',
  );
  // An entry can stand for several buildings, and one without a count stands for a single
  // building. Entries with counts 2, undefined and 3 give 6 sites, though only three rows appear.
  const sites = sum(investments, ({ count = 1 }) => count);
  const profit = sum(investments, getDailyProfit);
  return (
    <SectionBox
      title="我国在该国的投资"
      icon="Factory"
      aside={
        <Button size="xs" variant="secondary" icon={<Icon name="Settings" size={14} />} onClick={onManage}>
          管理投资
        </Button>
      }
    >
      {sites > 0 && <p>{`${sites} 处 · 日利润: ${formatProfit(profit)}`}</p>}
      {investments.length === 0 && <p className="text-caption">{`暂无在 ${nation.name} 的投资`}</p>}
      <div className="flex max-h-64 flex-col gap-1 overflow-y-auto">
        {investments.map((investment) => {
          // The count goes to the row without a default, since the row prints a multiplier only
          // above 1 and a missing count then looks like a single building.
          const { id, buildingId, count, strategy } = investment;
          const daily = getDailyProfit(investment);
          // The upgrade name may be empty, so the join below first filters out falsy notes and no
          // separator is left dangling.
          const notes = [`策略: ${STRATEGY_NAMES[strategy] ?? '回购'}`, getUpgradeName(investment)];
          return (
            <InvestmentRow key={id} buildingId={buildingId} count={count} note={notes.filter(Boolean).join(' · ')}>
              <span className={daily >= 0 ? 'text-gain' : 'text-loss'}>{`${formatProfit(daily)}/日`}</span>
            </InvestmentRow>
          );
        })}
      </div>
    </SectionBox>
  );
}

/** What the nation's people own in the player's country, and what they pay for it. */
export function NationForeignInvestments({ nation, game }: SectionProps) {
  // The hook has to run before the early return for an empty list, because React needs the same
  // hooks in the same order on every render.
  const { handleDiplomaticAction } = useGameActions();
  const { foreignInvestments, foreignInvestmentPolicy, foreignInvestmentPolicyOverrides: overrides } = game;
  const investments = foreignInvestments.filter(
    ({ ownerNationId, status }) => ownerNationId === nation.id && status === 'operating',
  );
  // Without an operating investment there is neither a summary nor a tax selector, only the
  // notice.
  if (investments.length === 0) {
    return (
      <SectionBox title="该国在我国的投资" icon="Landmark">
        <p className="text-caption">{`${nation.name} 目前在我国没有投资。`}</p>
      </SectionBox>
    );
  }
  // Reads dailyProfit directly, unlike getDailyProfit above, which prefers operatingData.profit.
  // The rows below read the same field, so they agree with this total.
  const profit = sum(investments, ({ dailyProfit }) => dailyProfit);
  // The tax is taken off the profit to get what leaves the country: a profit of 120 with 30 in tax
  // shows +30.0 as revenue and -90.0 as outflow.
  const tax = sum(investments, ({ operatingData }) => operatingData?.taxPaid);
  const jobs = sum(investments, ({ jobsProvided }) => jobsProvided);
  // Object.hasOwn accepts only an entry stored for this nation, never something inherited from the
  // prototype; undefined tells the selector that there is no override. The action is addressed to
  // 'player', because the policy is the player's own, and the nation travels in the payload.
  return (
    <SectionBox title="该国在我国的投资" icon="Landmark" aside={`${sum(investments, ({ count = 1 }) => count)} 处`}>
      <p className="flex flex-wrap gap-x-3">
        <span className="text-gain">{`税收: +${formatDaily(tax)}/日`}</span>
        <span className="text-loss">{`利润流出: -${formatDaily(profit - tax)}/日`}</span>
        <span className="text-caption">{`提供就业: ${formatNumberShortCN(jobs)} 人`}</span>
      </p>
      <InvestmentTaxOverrideSelect
        currentOverride={Object.hasOwn(overrides, nation.id) ? overrides[nation.id] : undefined}
        globalPolicy={foreignInvestmentPolicy}
        onChange={(policy) =>
          handleDiplomaticAction('player', 'set_foreign_investment_policy_override', { nationId: nation.id, policy })
        }
      />
      <div className="flex max-h-64 flex-col gap-1 overflow-y-auto">
        {investments.map(({ id, buildingId, count, jobsProvided, dailyProfit, operatingData }) => {
          // The same split as in the summary, for one row: 50 earned and 12 paid shows 12.0 in tax
          // and 38.0 flowing out.
          const paid = toFiniteNumber(operatingData?.taxPaid);
          const earned = toFiniteNumber(dailyProfit);
          return (
            <InvestmentRow
              key={id}
              buildingId={buildingId}
              count={count}
              note={`岗位: ${formatNumberShortCN(jobsProvided)} · 日利润: ${formatDaily(earned)}`}
            >
              <span className="text-gain">{`税: +${formatDaily(paid)}`}</span>
              <span className="block text-loss">{`流出: -${formatDaily(earned - paid)}`}</span>
            </InvestmentRow>
          );
        })}
      </div>
    </SectionBox>
  );
}

/**
 * The note is the small line under the building's name; children fill the right-hand column, where
 * the two sections show different figures.
 */
interface InvestmentRowProps {
  buildingId: string;
  count: number;
  note: string;
  children: ReactNode;
}

function InvestmentRow({ buildingId, count, note, children }: InvestmentRowProps) {
  // An id that getBuilding does not find still gets a row, with a generic icon and the name for an
  // unknown building.
  const building = getBuilding(buildingId);
  return (
    <div className="flex items-center gap-2 rounded-md bg-white/3 px-2 py-1.5">
      <Icon name={building?.visual.icon ?? 'Building'} size={18} className="shrink-0 text-gold" />
      <span className="min-w-0 flex-1">
        <span className="block truncate text-sm text-parchment">
          {building?.name ?? '未知建筑'}
          {count > 1 && ` ×${count}`}
        </span>
        <span className="text-caption">{note}</span>
      </span>
      <span className="shrink-0 text-right font-semibold">{children}</span>
    </div>
  );
}
