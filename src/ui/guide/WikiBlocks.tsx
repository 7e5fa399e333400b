/*
 * Supplies the building blocks of encyclopedia entries: framed text, headings, fact rows, bullet
 * lists and rows of chips. The resource and job variants only turn their records into chips and
 * leave the drawing to one shared component. The mood cards reuse the bullet list for their
 * effects.
 */
import type { ReactNode } from 'react';
import type { PerResource, PerStratum, StratumBuffEffects } from '../../content/records';
import { getResource } from '../../content/resources';
import { getStratum } from '../../content/strata';
import { Badge } from '../kit/Badge';
import { IconLabel } from '../kit/IconLabel';
import { formatModifierList } from '../kit/modifier-text';
import { formatWikiNumber } from './wiki-text';

// What the entries of the encyclopedia are made of. A piece without content draws nothing.

/** The opening words of an entry. */
export const WikiIntroduction = ({ children }: { children: ReactNode }) => (
  <div className="rounded-lg border border-gold/20 bg-ink/45 px-3.5 py-3 text-sm leading-relaxed text-parchment">
    {children}
  </div>
);

export const WikiHeading = ({ children }: { children: ReactNode }) => (
  <h4 className="border-b border-gold/20 pb-1 font-display text-sm font-semibold text-gold-bright">{children}</h4>
);

/** Facts side by side; those that a record doesn't have are left out. */
export function WikiInfoRows({ rows }: { rows: readonly (readonly [label: string, value: ReactNode])[] }) {
  // Only undefined and null count as unknown, so a value of 0 is still shown. Labels are the keys
  // below and must differ within one call.
  const known = rows.filter(([, value]) => value !== undefined && value !== null);
  if (known.length === 0) return null;
  return (
    <dl className="grid grid-cols-[repeat(auto-fill,minmax(9rem,1fr))] gap-2 text-sm">
      {known.map(([label, value]) => (
        <div key={label} className="rounded-md bg-parchment/6 px-2.5 py-1.5">
          <dt className="text-2xs text-caption">{label}</dt>
          <dd className="text-white">{value}</dd>
        </div>
      ))}
    </dl>
  );
}

const Caption = ({ children }: { children: ReactNode }) => <h4 className="mb-1.5 text-xs text-caption">{children}</h4>;

/**
 * Callers may pass undefined for a list that a record lacks; the default turns it into an empty
 * one. The texts are their own keys, so an item should not occur twice.
 */
export function TitledBulletList({ title, items = [] }: { title: string; items: readonly string[] | undefined }) {
  if (items.length === 0) return null;
  return (
    <section className="text-sm leading-relaxed text-parchment">
      <Caption>{title}</Caption>
      <ul className="list-disc pl-5">
        {items.map((item) => (
          <li key={item}>{item}</li>
        ))}
      </ul>
    </section>
  );
}

interface ChipsProps {
  title: string;
  /**
   * The amount arrives as finished text, which lets each caller choose its own format.
   */
  chips: readonly { id: string; icon: string | undefined; color?: string; name: string; amount: string }[];
}

function Chips({ title, chips }: ChipsProps) {
  // Leaves out the caption as well, so no title stands above an empty row.
  if (chips.length === 0) return null;
  return (
    <section>
      <Caption>{title}</Caption>
      <p className="flex flex-wrap gap-1.5">
        {chips.map(({ id, icon, color, name, amount }) => (
          <Badge key={id}>
            <IconLabel icon={icon} color={color}>
              {name}
            </IconLabel>
            {amount}
          </Badge>
        ))}
      </p>
    </section>
  );
}

export const ResourceAmountChips = ({ title, amounts = {} }: { title: string; amounts: PerResource | undefined }) => (
  <Chips
    title={title}
    chips={Object.entries(amounts).map(([id, amount]) => {
      // An id that has no resource record still gets a chip, with the id as its name and without
      // an icon. An amount of 0 is not filtered out either.
      const { name = id, icon, color } = getResource(id) ?? {};
      return { id, icon, color, name, amount: formatWikiNumber(amount) };
    })}
  />
);

export const JobSlotChips = ({ jobs = {} }: { jobs: PerStratum | undefined }) => (
  <Chips
    title="提供岗位"
    chips={Object.entries(jobs).map(([id, count]) => {
      // Strata fall back to their id in the same way. No colour is passed on here, and the count
      // gets an x in front, as in x5 for a formatted 5.
      const { name = id, icon } = getStratum(id) ?? {};
      return { id, icon, name, amount: `x${formatWikiNumber(count)}` };
    })}
  />
);

/**
 * The keys fix the order of the cards and also the type of the buffs, so a further mood has to be
 * supplied by every caller.
 */
const MOODS = { satisfied: '满意效果', dissatisfied: '不满后果' } as const;

/** What a stratum's mood does to the country. */
export const StratumBuffCards = ({ buffs }: { buffs: Readonly<Record<keyof typeof MOODS, StratumBuffEffects>> }) => (
  <div className="grid gap-2 sm:grid-cols-2">
    {(Object.keys(MOODS) as (keyof typeof MOODS)[]).map((mood) => {
      // The description is taken out because the rest goes to the modifier list, which should get
      // effects alone. If that yields no lines, the card keeps its caption and description without
      // a list.
      const { desc, ...effects } = buffs[mood];
      return (
        <section key={mood} className="rounded-lg border border-white/10 bg-ink/45 p-3">
          <Caption>{MOODS[mood]}</Caption>
          <p className={`mb-2 font-semibold ${mood === 'satisfied' ? 'text-gain' : 'text-loss'}`}>{desc}</p>
          <TitledBulletList title="数值影响" items={formatModifierList(effects)} />
        </section>
      );
    })}
  </div>
);
