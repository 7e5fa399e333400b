/*
 * Shows the sidebar from which the player picks a nation, or the world as a whole. Search text and
 * filter are kept here, pins come from usePins, and the selection belongs to the parent. These
 * inputs go through listNations, which returns the entries to draw, and each entry becomes a
 * memoised row. Requests from vassals are counted once per queue and alliance partners gathered
 * once per list of organizations, so typing in the search field repeats neither.
 */
import { memo, useDeferredValue, useMemo, useState } from 'react';
import type { Nation, Organization, VassalDiplomacyOrder } from '../../world/records';
import { Badge } from '../kit/Badge';
import { EmptyState } from '../kit/EmptyState';
import { Icon } from '../kit/Icon';
import { usePins } from '../kit/pins';
import { Segments } from '../kit/Segments';
import { classNames } from '../kit/styles';
import { TextInput } from '../kit/TextInput';
import { paintNation } from './NationFlag';
import {
  countRequests,
  findPartners,
  listNations,
  NATION_FILTERS,
  type NationEntry,
  type NationFilter,
} from './nation-list';

/**
 * Names the set of pins that usePins works on; isText tells it which values count as ids.
 */
const PIN_KEY = 'qel_pinned_nations';
const isText = (id: unknown): id is string => typeof id === 'string';

interface NationListProps {
  /** Those that the player sees. */
  nations: readonly Nation[];
  /**
   * Used only to find who shares a military alliance or an economic bloc, for the small icons in
   * each row.
   */
  organizations: readonly Organization[];
  /** What vassals ask of the player. */
  queue: readonly VassalDiplomacyOrder[];
  /**
   * The parent owns the selection. null presses the world overview button and leaves the rows
   * unselected.
   */
  selectedId: string | null;
  /** null: the world as a whole. */
  onSelect(id: string | null): void;
}

/**
 * memo compares props by identity, so a parent that passes a new array or a new onSelect on each
 * render makes the whole list render again.
 */
export const NationList = memo(({ nations, organizations, queue, selectedId, onSelect }: NationListProps) => {
  const [search, setSearch] = useState('');
  const [filter, setFilter] = useState<NationFilter>('all');
  const { pinned, togglePin } = usePins(PIN_KEY, isText);
  // The text field follows search at once, while the list follows this deferred copy. During the
  // urgent render wanted still holds the old text, so the memoised entries below are reused and
  // typing stays responsive even with a long list.
  const wanted = useDeferredValue(search);
  // Has to come before entries, which takes the counts as input. Without useMemo each render would
  // pass a new value, and the memo on entries would never hit.
  const requests = useMemo(() => countRequests(queue), [queue]);
  const allies = useMemo(() => findPartners(organizations, 'military_alliance'), [organizations]);
  const blocs = useMemo(() => findPartners(organizations, 'economic_bloc'), [organizations]);
  // Every input of listNations is in the dependency list; one left out would keep showing stale
  // rows after it changed.
  const entries = useMemo(
    () => listNations({ nations, search: wanted, filter, pinned, requests }),
    [nations, wanted, filter, pinned, requests],
  );
  // The world overview button sits outside the scrolling list, so it stays within reach even when
  // no nation matches the search. onSelect and togglePin are handed to the rows as they are,
  // because an inline arrow per row would defeat the row's memo.
  return (
    <div className="flex min-h-0 flex-col gap-2">
      <div className="relative">
        <Icon name="Search" size={16} className="pointer-events-none absolute top-3 left-3 text-caption" />
        <TextInput
          type="search"
          size="sm"
          placeholder="搜索国家..."
          aria-label="搜索国家"
          value={search}
          onChange={({ target }) => setSearch(target.value)}
          className="pl-9!"
        />
      </div>
      <Segments
        label="筛选国家"
        options={NATION_FILTERS}
        value={filter}
        onChange={(next) => setFilter(next)}
        className="*:flex-1"
      />
      <button
        type="button"
        aria-pressed={selectedId === null}
        onClick={() => onSelect(null)}
        className={classNames(
          'flex min-h-12 shrink-0 cursor-pointer items-center gap-2.5 rounded-lg border-l-3 py-1.5 pl-2 text-left transition hover:bg-gold/10',
          selectedId === null ? 'border-gold bg-gold/15' : 'border-transparent',
        )}
      >
        <span className="flex size-9 shrink-0 items-center justify-center rounded-full border border-gold/30 bg-ink/60">
          <Icon name="Globe" size={18} className="text-gold-bright" />
        </span>
        <span>
          <span className="block text-sm font-semibold text-parchment">外交概览</span>
          <span className="block text-xs text-caption">查看全球局势</span>
        </span>
      </button>
      <ul className="-mx-1 min-h-0 overflow-y-auto overscroll-contain px-1 [scrollbar-width:thin]">
        {entries.map((entry) => (
          <NationRow
            key={entry.id}
            {...entry}
            isMilitaryAlly={allies.has(entry.id)}
            isBlocMember={blocs.has(entry.id)}
            isSelected={entry.id === selectedId}
            onSelect={onSelect}
            onTogglePin={togglePin}
          />
        ))}
      </ul>
      {entries.length === 0 && <EmptyState icon="Search" title="未找到符合条件的国家" />}
    </div>
  );
});

/**
 * Indexed by the mood of an entry. "as const" keeps the icon names literal, so they are checked
 * against what Icon accepts.
 */
const MOODS = {
  good: { icon: 'Smile', look: 'text-gain' },
  neutral: { icon: 'Meh', look: 'text-caption' },
  bad: { icon: 'Frown', look: 'text-loss' },
} as const;

/**
 * Adds to the entry what only the list knows: partnerships, selection and the two handlers.
 */
interface NationRowProps extends NationEntry {
  isMilitaryAlly: boolean;
  isBlocMember: boolean;
  isSelected: boolean;
  /**
   * Narrower than the list's own onSelect, since a row always names a nation and never passes
   * null.
   */
  onSelect(id: string): void;
  onTogglePin(id: string): void;
}

/**
 * Defined below the list that uses it, which works because the list reads it only while rendering,
 * after the module has loaded. With unchanged props a row is skipped, so choosing another nation
 * redraws mainly the rows whose isSelected flips.
 */
const NationRow = memo((row: NationRowProps) => {
  const { id, name, relation, requests, isPinned, isSelected } = row;
  // The mood comes ready-made with the entry; the row does not derive it from relation.
  const { icon, look } = MOODS[row.mood];
  // Selection wins over requests for the coloured edge, but the count and the approval badge
  // remain on a selected row. The star is a sibling of the main button, as HTML does not allow
  // nested buttons, and a click on it therefore does not select the nation. Spreading the name
  // takes its first whole code point, where name[0] could cut a surrogate pair in half. Only
  // positive relations need an added sign: 12 shows as +12, 0 as 0 and -5 as -5.
  return (
    <li className="group relative">
      <button
        type="button"
        aria-pressed={isSelected}
        onClick={() => row.onSelect(id)}
        className={classNames(
          'flex min-h-14 w-full cursor-pointer items-center gap-2.5 rounded-lg border-l-3 py-1.5 pr-7 pl-2 text-left transition hover:bg-gold/10 pointer-coarse:pr-9',
          isSelected ? 'border-gold bg-gold/15' : requests > 0 ? 'border-loss' : 'border-transparent',
        )}
      >
        <span
          {...paintNation(
            row.color,
            'relative flex size-9 shrink-0 items-center justify-center rounded-full border border-current/55 bg-current/18 font-display text-lg font-bold',
          )}
        >
          {[...name][0]}
          {requests > 0 && (
            <span className="absolute -top-1 -right-1 min-w-4 rounded-full bg-loss px-1 text-center font-sans text-2xs font-bold text-ink">
              {requests}
            </span>
          )}
        </span>
        <span className="min-w-0 flex-1">
          <span className="block truncate text-sm font-semibold text-parchment">{name}</span>
          <span className={classNames('flex items-center gap-1 text-xs whitespace-nowrap', look)}>
            <Icon name={icon} size={13} />
            {relation > 0 ? `+${relation}` : relation} {row.relationLabel}
          </span>
        </span>
        <span className="flex shrink-0 flex-col items-end gap-1">
          {requests > 0 && (
            <Badge variant="danger" icon={<Icon name="AlertCircle" size={12} />} className="animate-pulse">
              审批
            </Badge>
          )}
          {row.isAtWar && (
            <Badge variant="danger" className="animate-pulse">
              交战中
            </Badge>
          )}
          <span className="flex gap-1 text-parchment-dim">
            {row.isVassal && <Icon name="Anchor" size={14} title="附庸国" />}
            {row.isMilitaryAlly && <Icon name="Shield" size={14} title="同军事同盟" />}
            {row.isBlocMember && <Icon name="Landmark" size={14} title="同经济共同体" />}
          </span>
        </span>
      </button>
      <button
        type="button"
        title={isPinned ? '取消收藏' : '收藏置顶'}
        aria-pressed={isPinned}
        onClick={() => row.onTogglePin(id)}
        className={classNames(
          'absolute inset-y-0 right-0 flex w-7 cursor-pointer items-center justify-center transition focus-visible:opacity-100 pointer-coarse:w-9',
          isPinned
            ? 'text-gold'
            : 'text-caption opacity-0 group-hover:opacity-100 hover:text-gold pointer-coarse:opacity-45',
        )}
      >
        <Icon name="Star" size={15} className={isPinned ? 'fill-current' : undefined} />
      </button>
    </li>
  );
});
