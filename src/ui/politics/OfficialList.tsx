/*
 * Shows the officials in office as a searchable, sortable, filterable grid of cards with paging.
 * One query object holds the search text, sort and filters; findOfficials turns it and the full
 * list into the matches, usePages cuts those into the current page, and describeOfficial prepares
 * a card for each row shown. Changes to the query or page size also go back to page one, because
 * the old page number belongs to the previous cut. Opening a card only reports the official's id
 * to the parent, which owns the selection.
 */
import { useMemo, useState } from 'react';
import { STRATA, STRATUM_IDS } from '../../content/strata';
import { isStanceSatisfied } from '../../government/officials/influence';
import type { Official } from '../../government/records';
import type { Corps, General } from '../../war/records';
import { Button } from '../kit/Button';
import { EmptyState } from '../kit/EmptyState';
import { Icon } from '../kit/Icon';
import { IconButton } from '../kit/IconButton';
import { usePages } from '../kit/Pager';
import { Select } from '../kit/Select';
import { TextInput } from '../kit/TextInput';
import { FACTIONS } from './factions';
import { OfficialCard } from './OfficialCard';
import { describeOfficial } from './official-cards';
import {
  ALL_OFFICIALS,
  findOfficials,
  type LoyaltyFilter,
  type OfficialQuery,
  type OfficialSortKey,
} from './official-list';
import { createStanceContext, type StanceFigures } from './stance-context';

/**
 * The id is what lands in the query's sortKey. Direction is kept apart in isAscending, so
 * switching the key leaves the arrow as the player set it.
 */
const SORT_KEYS: readonly { id: OfficialSortKey; label: string }[] = [
  { id: 'loyalty', label: '忠诚' },
  { id: 'prestige', label: '威望' },
  { id: 'salary', label: '薪俸' },
  { id: 'admin', label: '行政' },
  { id: 'military', label: '军事' },
  { id: 'diplomacy', label: '外交' },
  { id: 'name', label: '姓名' },
];

/**
 * 'all' and 'none' are different choices: the first is the unfiltered entry, the second picks
 * officials without a stance. The three real factions take their labels from FACTIONS so the
 * wording matches the rest of the politics screens.
 */
const FACTION_FILTERS: readonly { id: OfficialQuery['faction']; label: string }[] = [
  { id: 'all', label: '全部派系' },
  { id: 'left', label: FACTIONS.left.label },
  { id: 'center', label: FACTIONS.center.label },
  { id: 'right', label: FACTIONS.right.label },
  { id: 'none', label: '无立场' },
];

/**
 * Built from STRATUM_IDS, so a stratum added to the content shows up here without an edit.
 */
const ORIGIN_FILTERS: readonly { id: OfficialQuery['origin']; label: string }[] = [
  { id: 'all', label: '全部出身' },
  ...STRATUM_IDS.map((id) => ({ id, label: STRATA[id].name })),
];

/**
 * The numbers here are label text only. The filtering itself happens in findOfficials by id, so a
 * bound changed there needs its label changed here too.
 */
const LOYALTY_FILTERS: readonly { id: LoyaltyFilter; label: string }[] = [
  { id: 'all', label: '全部忠诚' },
  { id: 'high', label: '高于 75' },
  { id: 'low', label: '低于 50' },
  { id: 'risk', label: '低于 25' },
];

/**
 * Ids are strings because Select works with string ids; the component turns the choice back into a
 * number. The starting value '12' has to stay among them.
 */
const PAGE_SIZES = ['8', '12', '16', '24'].map((id) => ({ id, label: `每页 ${id}` }));

/**
 * Shared with the candidate list so both grids line up. Columns are at least 18rem, but min(100%,
 * …) lets a narrower container shrink the single column instead of overflowing: 40rem fits two
 * columns, 15rem gives one of 15rem. Tailwind finds classes by scanning the source text, so this
 * must stay one literal string.
 */
export const CARD_GRID = 'grid grid-cols-[repeat(auto-fill,minmax(min(100%,18rem),1fr))] gap-2';

interface OfficialListProps {
  officials: readonly Official[];
  country: StanceFigures;
  day: number;
  generals: readonly General[];
  corps: readonly Corps[];
  onOpen(id: string): void;
}

/** Everybody in office, page by page. */
export function OfficialList({ officials, country, day, generals, corps, onOpen }: OfficialListProps) {
  // ALL_OFFICIALS is a shared starting value; changes replace the query with a new object and
  // leave the constant untouched.
  const [query, setQuery] = useState(ALL_OFFICIALS);
  const [pageSize, setPageSize] = useState('12');
  // Only shows or hides the three filter selects. Filters already chosen stay in the query and
  // keep working while the row is folded away.
  const [showsFilters, setShowsFilters] = useState(false);
  // Recomputed when the list or the query gets a new identity, so paging or unfolding the filters
  // does not search and sort again.
  const found = useMemo(() => findOfficials(officials, query), [officials, query]);

  // Paging comes after filtering, so the page count follows the matches, not all officials: 30
  // matches at 12 a page need three pages, the last with 6.
  const { rows, page, pages, turn } = usePages(found, Number(pageSize));
  // Built once per render and shared by the stance check of each card on the page.
  const context = createStanceContext(country);
  // Single way to change the query: merges the given fields over the current ones. It spreads the
  // query of this render, so two calls within one event would lose the first change; pass fields
  // that belong together in one call.
  const ask = (change: Partial<OfficialQuery>) => {
    setQuery({ ...query, ...change });
    // A narrower search may have fewer pages than the one being looked at, so the view starts over
    // at the first.
    turn(1);
  };

  // Tests the full list, not the matches: when filters merely exclude everybody, the toolbar must
  // remain so the player can loosen them. It has to stay below the hooks, since React needs the
  // same hooks in the same order on each render.
  if (officials.length === 0) {
    return (
      <EmptyState icon="Users" title="当前没有在任官员。">
        雇佣候选人以获得加成。
      </EmptyState>
    );
  }
  return (
    <div className="flex flex-col gap-2">
      <div className="flex flex-wrap items-center gap-2">
        <TextInput
          type="search"
          size="sm"
          placeholder="搜索官员"
          aria-label="搜索官员"
          value={query.search}
          onChange={(event) => ask({ search: event.target.value })}
          className="min-w-32 flex-1 basis-32"
        />
        <div className="flex items-center">
          <Select label="排序" value={query.sortKey} options={SORT_KEYS} onChange={(sortKey) => ask({ sortKey })} />
          <IconButton
            icon={query.isAscending ? 'ArrowUp' : 'ArrowDown'}
            size={16}
            label={query.isAscending ? '从低到高' : '从高到低'}
            onClick={() => ask({ isAscending: !query.isAscending })}
          />
        </div>
        <Select
          label="每页人数"
          value={pageSize}
          options={PAGE_SIZES}
          onChange={(next) => {
            // Page size lives outside the query, so it does not pass through ask and needs its own
            // return to page one. On page 4 of 30 officials at 8 a page, switching to 24 leaves
            // just two pages.
            setPageSize(next);
            turn(1);
          }}
          className="w-auto!"
        />
        <Button
          size="sm"
          variant="secondary"
          icon={<Icon name="Filter" size={14} />}
          aria-expanded={showsFilters}
          onClick={() => setShowsFilters(!showsFilters)}
        >
          {showsFilters ? '收起筛选' : '筛选'}
        </Button>
        <span className="ml-auto text-xs text-caption">{`${found.length} / ${officials.length}`}</span>
      </div>
      {showsFilters && (
        <div className="grid gap-2 sm:grid-cols-3">
          <Select
            label="派系"
            value={query.faction}
            options={FACTION_FILTERS}
            onChange={(faction) => ask({ faction })}
          />
          <Select label="出身" value={query.origin} options={ORIGIN_FILTERS} onChange={(origin) => ask({ origin })} />
          <Select
            label="忠诚"
            value={query.loyalty}
            options={LOYALTY_FILTERS}
            onChange={(loyalty) => ask({ loyalty })}
          />
        </div>
      )}
      {found.length === 0 && (
        <EmptyState icon="Search" title="没有符合条件的官员">
          请调整搜索或筛选条件。
        </EmptyState>
      )}
      <div className={CARD_GRID}>
        {rows.map((official) => (
          <OfficialCard
            key={official.id}
            onOpen={onOpen}
            view={describeOfficial(official, {
              day,
              isStanceSatisfied: isStanceSatisfied(official, context),
              generals,
              corps,
            })}
          />
        ))}
      </div>
      {found.length > 0 && (
        <div className="flex items-center justify-center gap-3 text-xs text-caption">
          <Button size="sm" variant="ghost" disabled={page === 1} onClick={() => turn(page - 1)}>
            上一页
          </Button>
          {`第 ${page} / ${pages} 页`}
          <Button size="sm" variant="ghost" disabled={page === pages} onClick={() => turn(page + 1)}>
            下一页
          </Button>
        </div>
      )}
    </div>
  );
}
