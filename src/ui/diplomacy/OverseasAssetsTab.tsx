/*
 * Sums up foreign holdings in three tiles and lists them below, page by page, as groups that
 * unfold into their flows. The investments and nations are first put together by groupAssets; its
 * groups feed both the list and the daily return, while total value and project count come
 * ready-made from the summary. Each card keeps its own open state, so several can stand open at
 * the same time.
 */
import { useMemo, useState } from 'react';
import { formatNumberShortCN } from '../../content/format-number';
import type { InvestmentSummary } from '../../world/investment/summary';
import type { Nation, OverseasInvestment } from '../../world/records';
import { Badge } from '../kit/Badge';
import { EmptyState } from '../kit/EmptyState';
import { formatRate } from '../kit/format';
import { Icon } from '../kit/Icon';
import { Pager, usePages } from '../kit/Pager';
import { SectionBox } from '../kit/SectionBox';
import { StatTile } from '../kit/StatTile';
import { classNames } from '../kit/styles';
import { type AssetGroup, groupAssets, UNKNOWN_NATION } from './capital-groups';
import { InvestmentBuildingFlows } from './InvestmentBuildingFlows';

/**
 * Counts groups, not single investments: a card marked ×5 takes up one place.
 */
const OVERSEAS_ASSETS_PAGE_SIZE = 20;

interface OverseasAssetsTabProps {
  investments: readonly OverseasInvestment[];
  nations: readonly Nation[];
  summary: InvestmentSummary;
}

/** What the own people run abroad, and what reaches them of it. */
export function OverseasAssetsTab({ investments, nations, summary }: OverseasAssetsTabProps) {
  // Grouping is repeated only when one of the two arrays is replaced, so opening a card or turning
  // a page doesn't redo it.
  const groups = useMemo(() => groupAssets(investments, nations), [investments, nations]);
  // The pager's note is built from the first position and the rows on the page: with 25 groups and
  // a first position of 21, five rows remain and the note reads 21–25 / 25.
  const place = usePages(groups, OVERSEAS_ASSETS_PAGE_SIZE);
  const { totalValue, count } = summary;
  // Adds up all groups, not just those on the current page, so the tile stays the same while
  // paging. A negative group lowers the sum: 120 and -50 give 70. With no groups the sum is 0,
  // which is shown with a plus and in the gain colour.
  const daily = groups.reduce((sum, { repatriated }) => sum + repatriated, 0);
  return (
    <>
      <div className="grid grid-cols-3 gap-2">
        <StatTile icon="Coins" label="总资产价值" value={formatNumberShortCN(totalValue)} />
        <StatTile
          icon="TrendingUp"
          label="日净汇回"
          value={`${daily >= 0 ? '+' : ''}${formatNumberShortCN(daily)}`}
          valueClass={daily >= 0 ? 'text-gain' : 'text-loss'}
        />
        <StatTile icon="Factory" label="运营项目" value={count} />
      </div>
      <SectionBox title="资产列表" icon="List" aside={`共 ${groups.length} 类 · 点击条目展开流程`}>
        {groups.length === 0 && <EmptyState icon="Globe" title="暂无海外投资项目。请在外交界面选择国家进行投资。" />}
        {place.rows.map((group) => (
          <Asset key={group.key} group={group} />
        ))}
        <Pager place={place} note={`${place.first}–${place.first + place.rows.length - 1} / ${groups.length}`} />
      </SectionBox>
    </>
  );
}

function Asset({ group }: { group: AssetGroup }) {
  // Lives in the card itself. A card that leaves the page is unmounted, so it is closed again when
  // the player pages back.
  const [isOpen, setIsOpen] = useState(false);
  // Both building and nation can be missing, in which case a general icon and UNKNOWN_NATION fill
  // in. The tax rate is worked out from the group's totals: a tax of 30 on a profit of 200 gives
  // 0.15. Without a positive profit the rate is set to 0, which avoids a division by zero or a
  // negative rate.
  const { building, buildingName, owner, marks, nation, count, repatriated, tax, profit, decisions } = group;
  return (
    <div className="rounded-md bg-white/3 px-2 py-1.5">
      <button
        type="button"
        aria-expanded={isOpen}
        onClick={() => setIsOpen(!isOpen)}
        className="flex w-full cursor-pointer items-center gap-2 text-left"
      >
        <Icon name={building?.visual.icon ?? 'Building'} size={20} className="shrink-0 text-gold" />
        <span className="min-w-0 flex-1">
          <span className="flex flex-wrap items-center gap-1.5 text-sm font-semibold text-white">
            {buildingName}
            <Badge>{owner}</Badge>
            {marks.map((mark) => (
              <Badge key={mark}>{mark}</Badge>
            ))}
            {count > 1 && <Badge variant="info">{`×${count}`}</Badge>}
          </span>
          <span className="flex items-center gap-1 text-caption">
            <Icon name="MapPin" size={12} />
            <span className={nation?.color}>{nation?.name ?? UNKNOWN_NATION}</span>
          </span>
        </span>
        <span className="shrink-0 text-right">
          <b className={repatriated >= 0 ? 'text-gain' : 'text-loss'}>
            {`${repatriated >= 0 ? '+' : ''}${formatNumberShortCN(Math.round(repatriated))}/日`}
          </b>
          <span className="block text-2xs text-caption">净汇回</span>
        </span>
        <Icon name="ChevronDown" size={16} className={classNames('transition', isOpen && 'rotate-180')} />
      </button>
      <p className="mt-1 flex justify-between gap-2 text-caption">
        外资利润税/汇回税
        <span>
          {`税率 ${formatRate(profit > 0 ? tax / profit : 0, { decimals: 1 })} | 日税额 `}
          <span className="text-loss">{`-${formatNumberShortCN(Math.round(tax))}`}</span>
        </span>
      </p>
      {isOpen && <InvestmentBuildingFlows building={building} decisions={decisions} />}
    </div>
  );
}
