import { useState } from 'react';
import type { ResourceId } from '../../content/records';
import { RESOURCES } from '../../content/resources';
import { Badge } from '../kit/Badge';
import { Button } from '../kit/Button';
import { EmptyState } from '../kit/EmptyState';
import { Icon } from '../kit/Icon';
import { IconButton } from '../kit/IconButton';
import { IconLabel } from '../kit/IconLabel';
import { ModalShell } from '../kit/ModalShell';
import { classNames } from '../kit/styles';
import { TextInput } from '../kit/TextInput';
import { IdeologyGrowth } from '../politics/IdeologyGrowth';
import { useScreen } from '../screen/screen-state';
import { searchEntries, WIKI, type WikiCategory, type WikiEntry } from './wiki-entries';

interface Place {
  category: WikiCategory;
  search: string;
  id: string | null;
  /** On narrow screens list and text take turns. */
  isReading: boolean;
}

const START: Place = { category: WIKI[0] as WikiCategory, search: '', id: null, isReading: false };
/** Whoever looks something up again begins where he stopped. */
let bookmark = START;

/** Everything that can be looked up about the game. */
export function WikiModal() {
  const { close } = useScreen();
  const [place, setPlace] = useState(bookmark);
  const go = (changes: Partial<Place>) => {
    bookmark = { ...place, ...changes };
    setPlace(bookmark);
  };
  const { category, search, isReading } = place;
  const found = searchEntries(category.entries, search);
  const entry = found.find(({ id }) => id === place.id) ?? found[0];
  return (
    <ModalShell isOpen onClose={() => close('wiki')} size="xl" mobileMode="fullscreen" ariaLabel="文明百科">
      <header className="flex items-center justify-between gap-3 border-b border-gold/25 px-4 py-3">
        <h2 className="flex items-center gap-2 font-display text-lg font-bold text-gold-bright">
          <Icon name="BookOpen" size={20} />
          文明百科全书
        </h2>
        <IconButton icon="X" label="关闭百科" onClick={() => close('wiki')} />
      </header>
      <div className="grid min-h-0 flex-1 lg:h-[75dvh] lg:grid-cols-[20rem_minmax(0,1fr)]">
        <nav
          className={classNames(
            'flex min-h-0 flex-col gap-2 border-white/10 p-3 lg:border-r',
            isReading && 'max-lg:hidden',
          )}
        >
          <div className="grid grid-cols-3 gap-1">
            {WIKI.map((one) => (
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
          <TextInput
            size="sm"
            type="search"
            aria-label="搜索百科"
            placeholder={`搜索${category.label}...`}
            value={search}
            onChange={({ target }) => go({ search: target.value })}
          />
          <div className="min-h-0 flex-1 overflow-y-auto">
            {found.length === 0 && <p className="p-2 text-xs text-caption">暂无符合条件的条目</p>}
            {found.map(({ id, icon, name, summary }) => (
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
                <Icon name={icon} size={16} className="shrink-0 text-accent" />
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

function Entry({ entry, label }: { entry: WikiEntry; label: string }) {
  const { name, icon, summary, facts = [], goods = [], sections = [], ideology } = entry;
  return (
    <div className="flex max-w-2xl flex-col gap-4">
      <header className="flex items-center gap-3">
        <span className="flex size-12 shrink-0 items-center justify-center rounded-lg border border-gold/30 bg-ink/50">
          <Icon name={icon} size={24} className="text-accent" />
        </span>
        <div>
          <p className="text-2xs text-caption">{label}</p>
          <h3 className="font-display text-xl font-bold text-white">{name}</h3>
        </div>
      </header>
      <p className="text-sm leading-relaxed text-parchment">{summary}</p>
      {facts.length > 0 && (
        <dl className="grid grid-cols-[repeat(auto-fill,minmax(9rem,1fr))] gap-2 text-sm">
          {facts.map(({ label: title, value }) => (
            <div key={title} className="rounded-md border border-white/10 bg-ink/45 px-2.5 py-1.5">
              <dt className="text-2xs text-caption">{title}</dt>
              <dd className="text-white">{value}</dd>
            </div>
          ))}
        </dl>
      )}
      {goods.map(({ title, amounts }) => (
        <section key={title}>
          <h4 className="mb-1 text-xs text-caption">{title}</h4>
          <p className="flex flex-wrap gap-1.5">
            {(Object.entries(amounts) as [ResourceId, number][]).map(([id, amount]) => (
              <Badge key={id}>
                <IconLabel icon={RESOURCES[id].icon} color={RESOURCES[id].color}>
                  {RESOURCES[id].name}
                </IconLabel>
                {` ${Number(amount.toFixed(2))}`}
              </Badge>
            ))}
          </p>
        </section>
      ))}
      {sections.map(({ title, text = [], points = [] }) => (
        <section key={title} className="text-sm leading-relaxed">
          <h4 className="mb-1.5 border-b border-gold/20 pb-1 font-display font-semibold text-gold-bright">{title}</h4>
          {text.map((paragraph) => (
            <p key={paragraph} className="text-parchment">
              {paragraph}
            </p>
          ))}
          {points.length > 0 && (
            <ul className="list-disc pl-5 text-parchment">
              {points.map((point) => (
                <li key={point}>{point}</li>
              ))}
            </ul>
          )}
        </section>
      ))}
      {ideology && (
        <>
          <p className="text-sm text-parchment-dim italic">{ideology.lore}</p>
          <IdeologyGrowth ideology={ideology} />
        </>
      )}
    </div>
  );
}
