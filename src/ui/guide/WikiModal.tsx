/*
 * Shows the encyclopedia as a dialog: categories, a search field and a list of entries on one
 * side, the chosen entry on the other. Category, search text, chosen id and reading mode form one
 * Place, kept under the key 'wiki', and the controls inside change it through go. Each render
 * works out the found entries and the shown one afresh from that place and passes the entry's body
 * to WikiEntryDetail. From the lg width on both sides stand next to each other; below it isReading
 * decides which one is visible.
 */
import { Button } from '../kit/Button';
import { EmptyState } from '../kit/EmptyState';
import { Icon } from '../kit/Icon';
import { IconButton } from '../kit/IconButton';
import { ModalShell } from '../kit/ModalShell';
import { classNames } from '../kit/styles';
import { TextInput } from '../kit/TextInput';
import { useKeptState } from '../kit/use-kept-state';
import { useScreen } from '../screen/screen-state';
import { WikiEntryDetail } from './WikiEntryDetail';
import { ENCYCLOPEDIA_CATEGORIES, searchEntries, type WikiCategory, type WikiEntry } from './wiki-entries';

interface Place {
  /**
   * The very object out of ENCYCLOPEDIA_CATEGORIES, not a copy or an id: the category buttons mark
   * the pressed one by comparing with ===.
   */
  category: WikiCategory;
  /**
   * Kept as typed; searchEntries trims it at each use, so the field goes on showing what the
   * player wrote.
   */
  search: string;
  /**
   * The entry last clicked, or null before the first click. It may name an entry that the current
   * category or search doesn't contain.
   */
  id: string | null;
  /** On narrow screens list and text take turns. */
  isReading: boolean;
}

/**
 * The cast promises that there is at least one category. With an empty list category would be
 * undefined, and reading its entries would throw on the first render.
 */
const START: Place = { category: ENCYCLOPEDIA_CATEGORIES[0] as WikiCategory, search: '', id: null, isReading: false };

/** Everything that can be looked up about the game. */
export function WikiModal() {
  const { close } = useScreen();
  const [place, setPlace] = useKeptState('wiki', START);
  // Merges changes into the place as this render saw it. Two calls in one handler would both start
  // from that same place and the second would undo the first, so changes that belong together go
  // in one call, as a click on an entry does with id and isReading.
  const go = (changes: Partial<Place>) => setPlace({ ...place, ...changes });
  const { category, search, isReading } = place;
  // Searches the chosen category only. The text stays when the category changes, so the next
  // category opens already filtered by it.
  const found = searchEntries(category.entries, search);
  // The kept id wins while it is among the found entries; otherwise the first one stands in,
  // without being stored. If A is chosen and a search finds only B and C, B is shown, and clearing
  // the search brings A back. When nothing is found entry is undefined and the empty state
  // appears.
  const entry = found.find(({ id }) => id === place.id) ?? found[0];
  return (
    <ModalShell
      isOpen
      onClose={() => close('wiki')}
      size="xl"
      mobileMode="fullscreen"
      panelClassName="sm:h-[90dvh]"
      ariaLabel="文明百科"
    >
      <header className="flex items-center justify-between gap-3 border-b border-gold/25 px-4 py-3">
        <div>
          <p className="text-2xs tracking-widest text-caption">CIVILIZATION KNOWLEDGE BASE</p>
          <h2 className="flex items-center gap-2 font-display text-lg font-bold text-gold-bright">
            <Icon name="BookOpen" size={20} />
            文明百科全书
          </h2>
        </div>
        <IconButton icon="X" label="关闭百科" onClick={() => close('wiki')} />
      </header>
      <div className="grid min-h-0 flex-1 grid-cols-1 lg:grid-cols-[20rem_minmax(0,1fr)]">
        <nav
          className={classNames(
            'flex min-h-0 flex-col gap-2 border-white/10 p-3 lg:border-r',
            isReading && 'max-lg:hidden',
          )}
        >
          <div className="grid grid-cols-3 gap-1">
            {ENCYCLOPEDIA_CATEGORIES.map((one) => (
              <button
                key={one.id}
                type="button"
                aria-pressed={one === category}
                onClick={() => go({ category: one })}
                className={classNames(
                  'flex min-h-9 cursor-pointer items-center justify-center gap-1 rounded-md border text-xs',
                  one === category ? 'border-gold/60 bg-gold/15 text-gold-bright' : 'border-white/10 text-parchment',
                )}
              >
                <Icon name={one.icon} size={12} />
                {one.label}
              </button>
            ))}
          </div>
          <div className="relative">
            <Icon name="Search" size={14} className="pointer-events-none absolute top-3.5 left-3 text-caption" />
            <TextInput
              size="sm"
              type="search"
              aria-label="搜索百科"
              placeholder={`搜索${category.label}...`}
              value={search}
              onChange={({ target }) => go({ search: target.value })}
              className="pl-8!"
            />
          </div>
          <div className="min-h-0 flex-1 overflow-y-auto">
            {found.length === 0 && <p className="p-2 text-xs text-caption">暂无符合条件的条目</p>}
            {found.map(({ id, icon, color, name, summary }) => (
              <button
                key={id}
                type="button"
                aria-current={id === entry?.id}
                onClick={() => go({ id, isReading: true })}
                className={classNames(
                  'flex w-full cursor-pointer items-center gap-2 rounded-md px-2 py-1.5 text-left [contain-intrinsic-height:2.75rem] [content-visibility:auto]',
                  id === entry?.id ? 'bg-gold/15 text-gold-bright' : 'text-white hover:bg-white/5',
                )}
              >
                <Icon name={icon} size={16} className={classNames('shrink-0', id !== entry?.id && color)} />
                <span className="min-w-0">
                  <span className="block truncate text-sm">{name}</span>
                  <span className="block truncate text-2xs text-caption">{summary}</span>
                </span>
              </button>
            ))}
          </div>
        </nav>
        <article className={classNames('min-h-0 overflow-y-auto p-4', !isReading && 'max-lg:hidden')}>
          <Button
            size="sm"
            variant="ghost"
            icon={<Icon name="ChevronLeft" size={16} />}
            onClick={() => go({ isReading: false })}
            className="mb-3 lg:hidden"
          >
            返回目录
          </Button>
          {entry ? (
            <Entry key={entry.id} entry={entry} label={category.label} />
          ) : (
            <EmptyState icon="BookOpen" title="请从左侧选择一个条目查看详情" />
          )}
        </article>
      </div>
    </ModalShell>
  );
}

/**
 * The modal gives this the entry's id as its key, so React builds it anew when another id is
 * shown, and no state or scroll position inside the details carries over.
 */
function Entry({ entry, label }: { entry: WikiEntry; label: string }) {
  // The body is spread into WikiEntryDetail as a whole, which keeps type and data matched for the
  // switch there.
  const { name, icon, color, summary, body } = entry;
  return (
    <div className="flex max-w-3xl flex-col gap-4">
      <header className="flex items-center gap-3">
        <span className="flex size-12 shrink-0 items-center justify-center rounded-lg border border-gold/30 bg-ink/50">
          <Icon name={icon} size={24} className={color} />
        </span>
        <div className="min-w-0">
          <p className="text-2xs text-caption">{label}</p>
          <h3 className="truncate font-display text-xl font-bold text-white">{name}</h3>
          {/* The other entries begin with it. */}
          {body.type === 'article' && <p className="line-clamp-2 text-xs text-caption">{summary}</p>}
        </div>
      </header>
      <WikiEntryDetail {...body} />
    </div>
  );
}
