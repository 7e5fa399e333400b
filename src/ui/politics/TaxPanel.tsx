/*
 * Shows the taxes in three views, for strata, resources and buildings, with one row for each item
 * that can be taxed. The parent holds both the chosen view and the entries with half-typed text,
 * so neither is lost when the rows of a view go away. Rates are read from the game directly, while
 * the figures that decide which rows exist come through a throttled selector. Each view passes its
 * groups to one shared layout and gives a function that draws a single row. The batch sheet stands
 * outside the views and covers all kinds, whichever view is open.
 */
import { type ReactNode, useState } from 'react';
import { useThrottledSelector } from '../../app/use-throttled-selector';
import type { BuildingId } from '../../content/records';
import { trackSubTab } from '../../platform/analytics';
import type { GameState } from '../../state/game-state';
import { useGameStore, useGameValue } from '../../state/use-game-state';
import { Button } from '../kit/Button';
import { Disclosure } from '../kit/Disclosure';
import { Icon } from '../kit/Icon';
import { IconLabel } from '../kit/IconLabel';
import { Segments } from '../kit/Segments';
import { THROTTLE_DELAYS } from '../screen/throttle-delays';
import { BusinessTaxRow } from './BusinessTaxRow';
import { HeadTaxRow } from './HeadTaxRow';
import { ResourceTaxRow } from './ResourceTaxRow';
import { TaxBatchSheet } from './TaxBatchSheet';
import type { TaxEntries } from './tax-entries';
import {
  groupTaxedBuildings,
  groupTaxedResources,
  groupTaxedStrata,
  listTaxedStrata,
  type TaxGroup,
} from './tax-lists';
import { getRate } from './tax-rates';

/**
 * The resource view covers three kinds of tax at once: the trade tax and the two tariffs.
 */
export type TaxView = 'head' | 'resource' | 'business';

/**
 * Picks out just what the lists and rows need. It stands outside the component so that the
 * selector stays the same function from one render to the next.
 */
const readFigures = ({ epoch, techsUnlocked, jobsAvailable, popStructure, buildings, market }: GameState) => ({
  epoch,
  techsUnlocked,
  jobsAvailable,
  popStructure,
  buildings,
  supply: market.supply,
});

/**
 * The ids have to match the members of TaxView, since a chosen id is passed on as the next view.
 */
const VIEWS = [
  { id: 'head', label: <IconLabel icon="Users">人头税</IconLabel> },
  { id: 'resource', label: <IconLabel icon="Package">交易税</IconLabel> },
  { id: 'business', label: <IconLabel icon="Building">营业税</IconLabel> },
] as const;

interface TaxPanelProps {
  view: TaxView;
  onChangeView(view: TaxView): void;
  entries: TaxEntries;
}

/** Who and what pays taxes, and how much. */
export function TaxPanel({ view, onChangeView, entries }: TaxPanelProps) {
  // Not throttled, so a rate that was just committed shows up without waiting for the next round
  // of figures.
  const policies = useGameValue((game) => game.taxPolicies);
  const figures = useThrottledSelector(useGameStore(), readFigures, THROTTLE_DELAYS.normal);
  const { epoch, techsUnlocked, jobsAvailable, popStructure, buildings, supply } = figures;
  const [isBatchOpen, setIsBatchOpen] = useState(false);
  // Worked out whichever view is open, because the batch sheet needs the strata as well. The same
  // holds for the resources, which are grouped for the view and flattened again for the sheet.
  const strata = listTaxedStrata(epoch, jobsAvailable, popStructure);
  const resources = groupTaxedResources(epoch, techsUnlocked);
  // Reports the choice to the analytics before the view changes, for example as tax_head.
  const choose = (next: TaxView) => {
    trackSubTab('politics', `tax_${next}`);
    onChangeView(next);
  };
  // Missing counts are read as 0 throughout: a resource without a supply entry has no supply, and
  // a stratum without an entry has no people. The sheet gets only buildings with a count above 0,
  // so a batch sets no rate for a type that is not standing.
  return (
    <section aria-label="税收政策调节" className="flex flex-col gap-3">
      <div className="flex flex-wrap items-center justify-between gap-2">
        <h2 className="font-display text-lg font-bold text-gold-bright">税收政策调节</h2>
        <Button
          size="sm"
          title="批量统一设置所有税率"
          icon={<Icon name="Zap" size={16} />}
          onClick={() => setIsBatchOpen(true)}
        >
          批量设置
        </Button>
      </div>
      <Segments label="税种" options={VIEWS} value={view} onChange={choose} className="[&>button]:flex-1" />
      {view === 'head' && (
        <>
          <Disclosure title="人头税说明" icon="Info">
            <Note>
              按阶层日均收入的比例征收。税额 = 日均收入 × 税率% × 税收修正。税率越高税收越多，但影响满意度。负值为补贴。
            </Note>
          </Disclosure>
          <Groups groups={groupTaxedStrata(strata)}>
            {(id) => (
              <HeadTaxRow
                key={id}
                id={id}
                rate={getRate(policies, 'head', id)}
                population={popStructure[id] ?? 0}
                entries={entries}
              />
            )}
          </Groups>
        </>
      )}
      {view === 'resource' && (
        <>
          <Disclosure title="交易税说明" icon="Info">
            <Note>正值征税，负值补贴。仅对有供应的资源生效。</Note>
          </Disclosure>
          <p className="text-xs text-caption">最终税率 = 交易税 + 关税（加法叠加）</p>
          <Groups groups={resources}>
            {(id) => (
              <ResourceTaxRow
                key={id}
                id={id}
                rate={getRate(policies, 'trade', id)}
                importTariff={getRate(policies, 'importTariff', id)}
                exportTariff={getRate(policies, 'exportTariff', id)}
                hasSupply={(supply[id] ?? 0) > 0}
                entries={entries}
              />
            )}
          </Groups>
        </>
      )}
      {view === 'business' && (
        <>
          <Disclosure title="营业税说明" icon="Info">
            <Note>
              <b>正数 = 税率(%)</b>：按建筑营业收入的比例征收。例如 50 = 收取产值的 50%。
              <br />
              <b>负数 = 补贴(🪙/栋)</b>：从国库直接给每栋建筑发放固定补贴。例如 -50 = 每栋每次产出补贴 50🪙。
            </Note>
          </Disclosure>
          <Groups groups={groupTaxedBuildings(buildings)}>
            {(building) => (
              <BusinessTaxRow
                key={building.id}
                building={building}
                rate={getRate(policies, 'business', building.id)}
                count={buildings[building.id] ?? 0}
                entries={entries}
              />
            )}
          </Groups>
        </>
      )}
      <TaxBatchSheet
        isOpen={isBatchOpen}
        onClose={() => setIsBatchOpen(false)}
        strata={strata}
        resources={resources.flatMap(({ items }) => items)}
        buildings={(Object.keys(buildings) as BuildingId[]).filter((id) => (buildings[id] ?? 0) > 0)}
      />
    </section>
  );
}

const Note = ({ children }: { children: ReactNode }) => (
  <p className="text-xs leading-relaxed text-parchment-dim">{children}</p>
);

/**
 * The child is a function from an item to its row, which lets one layout serve ids and whole
 * building records alike. That function must set the key itself, because the rows are made in a
 * plain map.
 */
interface GroupsProps<Item> {
  groups: readonly TaxGroup<Item>[];
  children(item: Item): ReactNode;
}

/**
 * The name of a group is its key as well as its heading, so names must differ within one list.
 * Columns are at least 19rem wide and share the rest evenly; the min with 100% lets a single
 * column shrink on a narrower screen instead of overflowing. An empty list of groups draws
 * nothing.
 */
function Groups<Item>({ groups, children }: GroupsProps<Item>) {
  return groups.map(({ name, items }) => (
    <section key={name} aria-label={name}>
      <h3 className="mb-2 font-display text-sm font-semibold text-parchment">{name}</h3>
      <div className="grid grid-cols-[repeat(auto-fill,minmax(min(100%,19rem),1fr))] gap-2">{items.map(children)}</div>
    </section>
  ));
}
