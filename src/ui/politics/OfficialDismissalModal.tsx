/*
 * Makes the player choose officials to dismiss when there are more of them than posts. The ids
 * picked are local state and nothing happens to the game while choosing; the excess is worked out
 * from the live state at each drawing. Confirming fires those picked, closes the screen and pauses
 * the game, in that order. The sheet offers no other way out.
 */
import { useState } from 'react';
import { useGameActions } from '../../actions/use-game-actions';
import { formatNumberShortCN } from '../../content/format-number';
import { getStratum } from '../../content/strata';
import { getOfficialSpectrum } from '../../government/cabinet';
import { getPoliticalStance } from '../../government/officials/stances';
import type { Official } from '../../government/records';
import { useGameStore, useGameValue } from '../../state/use-game-state';
import { Badge } from '../kit/Badge';
import { BottomSheet } from '../kit/BottomSheet';
import { Button } from '../kit/Button';
import { ChoiceCard } from '../kit/ChoiceCard';
import { Icon } from '../kit/Icon';
import { Notice } from '../kit/Notice';
import { useScreen } from '../screen/screen-state';
import { describeDismissalEffect } from './dismissal-effects';
import { FACTIONS } from './factions';
import { listEffects } from './official-cards';

/** There are fewer posts than officials: the player says who goes. */
export function OfficialDismissalModal() {
  const { fireExistingOfficial } = useGameActions();
  const store = useGameStore();
  const screen = useScreen();
  const officials = useGameValue((game) => game.officials);
  const capacity = useGameValue((game) => game.officialCapacity);
  // Ids in the order of picking, which is also the order in which they are fired. Keeping ids and
  // not officials means the rows can follow the live state without making the choice stale.
  const [picked, setPicked] = useState<readonly string[]>([]);
  // With 8 officials and 5 posts the excess is 3.
  const excess = officials.length - capacity;
  // With an excess of 3 and 1 picked, 2 are missing. Picking 4 gives -1: the button stays enabled
  // from 0 downward, so the player may dismiss more than he must.
  const missing = excess - picked.length;

  // Builds a new array each time, as React wouldn't notice a change made inside the old one.
  // Picking an id twice removes it, so there are no duplicates to be fired twice.
  const toggle = (id: string) =>
    setPicked(picked.includes(id) ? picked.filter((other) => other !== id) : [...picked, id]);
  // Reached through the footer button, which is disabled while somebody is still missing; there is
  // no check of its own here.
  const dismiss = () => {
    for (const id of picked) fireExistingOfficial(id);
    screen.close('dismissal');
    // The new administration deserves a look before time runs on.
    store.setIsPaused(true);
  };

  // The choice is compulsory, so the backdrop, the Escape key and the close button are all
  // switched off, and onClose does nothing.
  return (
    <BottomSheet
      isOpen
      onClose={() => {}}
      preventBackdropClose
      preventEscapeClose
      showCloseButton={false}
      wrapperClassName="layer-top"
      title="官员编制超额"
      footer={
        <Button variant="danger" disabled={missing > 0} onClick={dismiss} className="flex-1">
          {missing > 0 ? '请选择要解雇的官员' : `确认解雇 ${picked.length} 名官员`}
        </Button>
      }
    >
      <p className="mb-3 text-sm text-parchment">必须解雇部分官员以符合新的编制限制</p>
      <Notice tone="warn">
        {`由于政体变更或其他原因，官员编制从 ${officials.length} 人 降低至 ${capacity} 人。`}
        <br />
        <b className="text-loss">{`您需要解雇 ${excess} 名官员。`}</b>{' '}
        {missing > 0 ? `还需选择 ${missing} 人` : <span className="text-gain">已选择足够官员</span>}
      </Notice>
      <div className="mt-3 grid gap-2">
        {officials.map((official) => (
          <OfficialChoice
            key={official.id}
            official={official}
            isPicked={picked.includes(official.id)}
            onToggle={() => toggle(official.id)}
          />
        ))}
      </div>
    </BottomSheet>
  );
}

/**
 * Keeps the rows short. An official with 5 effects shows 3 badges and then "另有 2 项"; with exactly
 * 3 there is no such remainder.
 */
const SHOWN_EFFECTS = 3;

interface OfficialChoiceProps {
  official: Official;
  isPicked: boolean;
  onToggle(): void;
}

/**
 * One selectable row. It holds no state: whether it is picked comes from the sheet, and a click is
 * reported back through onToggle.
 */
function OfficialChoice({ official, isPicked, onToggle }: OfficialChoiceProps) {
  // An unknown stratum leaves an empty object, so the defaults apply: the User icon, and the raw
  // stratum id as the origin. They also fill in a single field that a known stratum leaves
  // undefined.
  const { icon = 'User', name: origin = official.sourceStratum } = getStratum(official.sourceStratum) ?? {};
  // A spectrum without an entry of its own is shown as the center, so that the badge has a label
  // and a color.
  const faction = FACTIONS[getOfficialSpectrum(official)] ?? FACTIONS.center;
  // The full list is kept because its length is needed as well: for the number not shown, and for
  // the badge that says there are none.
  const effects = listEffects(official);
  return (
    <ChoiceCard tone="loss" isChosen={isPicked} onToggle={onToggle} className="flex gap-2.5">
      <span className="inline-flex size-9 shrink-0 items-center justify-center rounded-full border border-white/15 bg-ink/60">
        <Icon name={icon} size={18} className="text-gold" />
      </span>
      <span className="min-w-0 flex-1">
        <span className="flex items-baseline justify-between gap-2 pr-6">
          <b className="truncate font-display text-base text-white">{official.name}</b>
          <span className={`shrink-0 text-xs ${isPicked ? 'text-loss' : 'text-caption'}`}>
            {isPicked ? '将被解雇' : '点击选择'}
          </span>
        </span>
        <span className="block text-xs text-parchment-dim">
          {`${origin} · 俸禄 ${formatNumberShortCN(official.salary)}/日`}
        </span>
        <span className="mt-1.5 flex flex-wrap gap-1">
          <Badge className={faction.chip}>{faction.label}</Badge>
          <Badge>{getPoliticalStance(official.politicalStance)?.name ?? '未知立场'}</Badge>
          {effects.slice(0, SHOWN_EFFECTS).map((effect) => (
            <Badge key={`${effect.type} ${effect.target}`} variant={effect.value >= 0 ? 'success' : 'danger'}>
              {describeDismissalEffect(effect)}
            </Badge>
          ))}
          {effects.length === 0 && <Badge>无明显加成</Badge>}
          {effects.length > SHOWN_EFFECTS && <Badge>{`另有 ${effects.length - SHOWN_EFFECTS} 项`}</Badge>}
        </span>
      </span>
    </ChoiceCard>
  );
}
