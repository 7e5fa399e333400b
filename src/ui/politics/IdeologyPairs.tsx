/*
 * Shows which synergies and clashes the equipped ideologies touch, and whether each is in force.
 * Both catalogues go through listTouchedPairs with the same equipped ids, and both results are
 * drawn by PairList. The two kinds differ only in the caption and in the look passed along, which
 * holds their icon, wording and colours.
 */
import { IDEOLOGY_ANTI_SYNERGIES, IDEOLOGY_SYNERGIES } from '../../ideology/catalogue';
import type { IdeologyAntiSynergy, IdeologySynergy } from '../../ideology/records';
import { Icon } from '../kit/Icon';
import { classNames } from '../kit/styles';
import { IdeologyLines } from './IdeologyMarks';
import {
  describePairMechanic,
  describeSynergyEffects,
  joinIdeologyNames,
  listTouchedPairs,
  type PairState,
} from './ideology-pairs';

/** What the equipped ideologies do together, and what one more would add. */
export function IdeologyPairs({ equippedIds }: { equippedIds: readonly string[] }) {
  const synergies = listTouchedPairs(IDEOLOGY_SYNERGIES, equippedIds);
  const clashes = listTouchedPairs(IDEOLOGY_ANTI_SYNERGIES, equippedIds);
  // SYNERGY and CLASH are declared further down. That works because they are read when the
  // component renders, after the module has run to its end.
  return (
    <>
      <PairList caption="联动效果" pairs={synergies} look={SYNERGY} />
      <PairList caption="⚠ 理念矛盾" pairs={clashes} look={CLASH} />
    </>
  );
}

/**
 * Icon and colours apply only to an active pair; an inactive one is grey with a link icon. The
 * text under missing is a prefix, followed by the names from the pair's whole required list, not
 * just those still to be equipped.
 */
const SYNERGY = {
  icon: 'Zap',
  active: '✓ 已激活',
  missing: '需要: ',
  colors: 'border-yellow-400/50 bg-yellow-500/10 text-yellow-300',
} as const;
/**
 * Must keep the same keys as SYNERGY, since PairList reads either through one prop.
 */
const CLASH = {
  icon: 'AlertTriangle',
  active: '⚠ 矛盾激活',
  missing: '冲突: ',
  colors: 'border-loss/50 bg-loss/10 text-loss',
} as const;

interface PairListProps {
  caption: string;
  /**
   * The two record types don't both have mechanicEffect, so the list tests for it with in before
   * reading it.
   */
  pairs: readonly PairState<IdeologySynergy | IdeologyAntiSynergy>[];
  look: typeof SYNERGY | typeof CLASH;
}

function PairList({ caption, pairs, look }: PairListProps) {
  // Without this an empty list would leave its caption standing alone.
  if (pairs.length === 0) return null;
  // An inactive pair still shows its effects, so the player sees what completing it would bring;
  // its mechanic line is then toned down to a note. The inner min in the grid keeps a column from
  // growing wider than a narrow container.
  return (
    <>
      <h4 className="mt-2 font-semibold text-caption">{caption}</h4>
      <div className="grid grid-cols-[repeat(auto-fill,minmax(min(100%,17rem),1fr))] gap-2">
        {pairs.map(({ pair, isActive }) => (
          <article
            key={pair.id}
            className={classNames(
              'flex flex-col gap-0.5 rounded-lg border p-2 text-2xs',
              isActive ? look.colors : 'border-white/10 text-caption',
            )}
          >
            <h5 className="flex flex-wrap items-center gap-x-1.5 text-xs">
              <Icon name={isActive ? look.icon : 'Link'} size={13} className="shrink-0" />
              <b className="font-semibold">{pair.name}</b>
              <span className="text-2xs">
                {isActive ? look.active : look.missing + joinIdeologyNames(pair.required)}
              </span>
            </h5>
            {pair.desc && <p className="opacity-80">{pair.desc}</p>}
            <p>{describeSynergyEffects(pair.effects)}</p>
            {'mechanicEffect' in pair && pair.mechanicEffect && (
              <IdeologyLines
                kind={isActive ? 'mechanic' : 'note'}
                lines={[`⚙ ${describePairMechanic(pair.mechanicEffect)}`]}
              />
            )}
          </article>
        ))}
      </div>
    </>
  );
}
