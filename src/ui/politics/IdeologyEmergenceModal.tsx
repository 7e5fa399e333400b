/*
 * Puts a pending offer of ideologies before the player, in one step or two. The pending candidates
 * in the game state open the modal, so accepting or skipping closes it only by changing that
 * state. ChoiceStep marks a candidate and reports whether a place must first be freed; if so,
 * DiscardStep lets the player name an unequipped ideology to give up, and both ids go to
 * acceptIdeologyOffer together. Until then the choices live in local state, and the collection is
 * untouched. Both steps share the frame drawn by Step and the staggered entry of Arriving.
 */
import { type ReactNode, useState } from 'react';
import { MAX_RARITY_BONUS } from '../../actions/ideology-offers';
import { useGameActions } from '../../actions/use-game-actions';
import { getIdeology } from '../../ideology/catalogue';
import type { EmergenceCandidate } from '../../ideology/records';
import { isLowPerformanceActive } from '../../platform/performance-mode';
import { useGameValue } from '../../state/use-game-state';
import { Badge } from '../kit/Badge';
import { Button } from '../kit/Button';
import { Icon, type IconProps } from '../kit/Icon';
import { ModalShell } from '../kit/ModalShell';
import { Notice } from '../kit/Notice';
import { classNames } from '../kit/styles';
import { IdeologyCard } from './IdeologyCard';
import { IdeologyDetailModal } from './IdeologyDetailModal';
import { findLibraryEntries, lacksRoomForIdeology, listUnequipped } from './ideology-library';

/** New ideas stir the country: the player takes up one of them, or waits for something rarer. */
export function IdeologyEmergenceModal() {
  // The fallback stands outside the selector, so the selector returns the stored list or undefined
  // and not a new array on each call.
  const candidates = useGameValue((game) => game.pendingIdeologyEmergence?.candidates) ?? [];
  const isFull = useGameValue(lacksRoomForIdeology);
  const { acceptIdeologyOffer, skipIdeologyOffer } = useGameActions();
  // Only the id is kept, and the candidate is looked up again on each render. An id that is not in
  // the current offer finds nothing, which leaves the confirm button disabled.
  const [chosenId, setChosenId] = useState<string | null>(null);
  // Going back clears only this flag: chosenId survives, so the choice step shows the same card
  // still chosen.
  const [isDiscarding, setIsDiscarding] = useState(false);
  const chosen = candidates.find(({ id }) => id === chosenId);
  // Whatever closes the shell counts as a skip, which uses up the offer. That is why backdrop and
  // Escape are turned off: a stray click or key would otherwise throw the offer away.
  return (
    <ModalShell
      isOpen={candidates.length > 0}
      onClose={skipIdeologyOffer}
      closeOnBackdrop={false}
      closeOnEscape={false}
      size="full"
      mobileMode="fullscreen"
      ariaLabel="理念涌现"
      zIndexClass="layer-gallery"
      callsFor="等你选择：新的理念"
      className="bg-black/50"
      panelClassName="sm:max-w-[87.5rem]"
    >
      {isDiscarding && chosen ? (
        <DiscardStep
          chosen={chosen}
          onBack={() => setIsDiscarding(false)}
          onConfirm={(discardId) => acceptIdeologyOffer(chosen.id, discardId)}
        />
      ) : (
        <ChoiceStep
          candidates={candidates}
          chosen={chosen}
          isFull={isFull}
          onChoose={setChosenId}
          onSkip={skipIdeologyOffer}
          onConfirm={(id, needsRoom) => (needsRoom ? setIsDiscarding(true) : acceptIdeologyOffer(id))}
        />
      )}
    </ModalShell>
  );
}

interface StepProps {
  /**
   * Sparkles is drawn on both sides of the title, any other icon only before it.
   */
  icon: IconProps['name'];
  title: string;
  intro: ReactNode;
  footer: ReactNode;
  children: ReactNode;
}

/** Else the first card would have it, and look as if it were chosen. */
const takeFocus = (title: HTMLElement | null): void => title?.focus({ preventScroll: true });

/**
 * takeFocus is one constant function, so React calls it when the heading mounts and not on each
 * render; an inline arrow would run again after every press and pull the focus back from the card.
 * The two steps are different components, so moving between them mounts a new heading, which takes
 * the focus again. tabIndex -1 lets code focus the heading without adding it to the tab order.
 */
function Step({ icon, title, intro, footer, children }: StepProps) {
  return (
    <>
      <header className="flex shrink-0 flex-col items-center gap-1 border-b border-gold/20 px-4 py-3 text-center">
        <h2
          ref={takeFocus}
          tabIndex={-1}
          className="flex items-center gap-2 font-display text-xl font-bold text-gold-bright outline-none"
        >
          <Icon name={icon} size={20} />
          {title}
          {icon === 'Sparkles' && <Icon name={icon} size={20} />}
        </h2>
        <div className="text-sm text-parchment-dim">{intro}</div>
      </header>
      <div className="flex min-h-0 flex-1 flex-col gap-3 overflow-y-auto overscroll-contain p-3 sm:p-4">{children}</div>
      <footer className="flex shrink-0 justify-center gap-3 border-t border-gold/20 p-3 max-sm:[&_svg]:hidden">
        {footer}
      </footer>
    </>
  );
}

/** Cards arrive one after the other; once one is chosen, the others step back. */
function Arriving({ at, isFaded, children }: { at: number; isFaded: boolean; children: ReactNode }) {
  // Each card waits 80 ms longer than the one before: the third, at 2, starts after 160 ms. In
  // low-performance mode the class is left out, and the delay then has nothing to hold back. The
  // fade sits on an inner div, so its opacity and transition stay apart from the animation of the
  // outer one.
  return (
    <div
      className={isLowPerformanceActive() ? undefined : 'animate-turn-in'}
      style={{ animationDelay: `${at * 80}ms` }}
    >
      <div className={classNames('grid h-full transition', isFaded && 'opacity-40 hover:opacity-80')}>{children}</div>
    </div>
  );
}

interface ChoiceStepProps {
  candidates: readonly EmergenceCandidate[];
  /**
   * Must be the very object from candidates, since the cards compare by identity. A copy with the
   * same id would fade every card and mark none.
   */
  chosen: EmergenceCandidate | undefined;
  isFull: boolean;
  onChoose(id: string): void;
  onSkip(): void;
  /**
   * needsRoom tells the parent to go on to the discard step instead of accepting at once.
   */
  onConfirm(id: string, needsRoom: boolean): void;
}

function ChoiceStep({ candidates, chosen, isFull, onChoose, onSkip, onConfirm }: ChoiceStepProps) {
  // One number serves both as the rarity bonus set against the cap and as the count of skips in
  // the badge.
  const skipped = useGameValue((game) => game.ideologyEmergenceRarityBonus);
  // The cap changes only the wording: skipping stays possible at the limit. With a cap of 3, a
  // bonus of 2 still promises one more, while 3 reads as full.
  const canRise = skipped < MAX_RARITY_BONUS;
  // An upgrade takes no new place, so it is accepted directly even when there is no room. Only a
  // full library together with a candidate that is not an upgrade leads to the discard step; with
  // nothing chosen this is false.
  const needsRoom = isFull && chosen !== undefined && !chosen.isUpgrade;
  return (
    <Step
      icon="Sparkles"
      title="理念涌现"
      intro="文明的思想之光闪耀，请选择一个理念加入你的收藏"
      footer={
        <>
          <Button
            variant="secondary"
            onClick={onSkip}
            icon={<Icon name="FastForward" size={16} />}
            title={
              canRise
                ? `跳过后下次更易出现高稀有理念，并提高保底档位（当前 ${skipped}/${MAX_RARITY_BONUS}）`
                : `已达稀有度加成上限（${MAX_RARITY_BONUS}/${MAX_RARITY_BONUS}）`
            }
          >
            {canRise ? '跳过（稀有度+1）' : '跳过（已满）'}
          </Button>
          <Button
            disabled={!chosen}
            onClick={() => chosen && onConfirm(chosen.id, needsRoom)}
            icon={<Icon name={needsRoom ? 'ArrowRight' : 'Check'} size={16} />}
          >
            {needsRoom ? '下一步：选择放弃' : '确认选择'}
          </Button>
        </>
      }
    >
      {skipped > 0 && (
        <Badge variant="primary" icon={<Icon name="TrendingUp" size={13} />} className="self-center">
          {`已跳过 ${skipped} 次，下一次更易出现高稀有理念`}
        </Badge>
      )}
      {isFull && <Notice tone="loss" icon="AlertTriangle" title="收藏已满：选择新理念需要放弃一个旧理念" />}
      <div className="grid gap-3 sm:grid-cols-2 md:grid-cols-3 lg:grid-cols-5">
        {candidates.map((candidate, at) => (
          <Arriving key={candidate.id} at={at} isFaded={chosen !== undefined && chosen !== candidate}>
            <IdeologyCard
              ideology={candidate}
              level={candidate.currentLevel}
              isCandidate
              isSelected={chosen === candidate}
              onPress={onChoose}
            />
          </Arriving>
        ))}
      </div>
    </Step>
  );
}

interface DiscardStepProps {
  chosen: EmergenceCandidate;
  onBack(): void;
  onConfirm(discardId: string): void;
}

function DiscardStep({ chosen, onBack, onConfirm }: DiscardStepProps) {
  // Only unequipped ideologies are offered, so one that is in a slot can't be given up here.
  const waiting = useGameValue(listUnequipped);
  // Local to this step, so going back and coming in again starts with no target.
  const [targetId, setTargetId] = useState<string | null>(null);
  // Kept apart from targetId: pressing a card only opens its details, and closing them leaves the
  // marked target as it was.
  const [detailId, setDetailId] = useState<string | null>(null);

  // Used in two places. On a card it gets no onDone and is small; in the detail sheet it gets
  // closeDetail, which makes it larger and closes the sheet after marking. Either way it only
  // marks the target, and nothing is given up before the confirm button in the footer. The marked
  // ideology has its button disabled, but marking another moves the target there.
  const chooseButton = (id: string, label: string, onDone?: () => void) => (
    <Button
      variant="danger"
      size={onDone ? 'md' : 'xs'}
      className="max-sm:[&_svg]:hidden"
      disabled={id === targetId}
      icon={<Icon name="Trash2" size={14} />}
      onClick={() => {
        setTargetId(id);
        onDone?.();
      }}
    >
      {id === targetId ? '已选中放弃目标' : label}
    </Button>
  );
  const closeDetail = () => setDetailId(null);
  // While no detail is open, the action passed to the sheet is false and not undefined. The sheet
  // falls back with ??, which lets false through, so its equip button doesn't appear in this step.
  return (
    <Step
      icon="Trash2"
      title="选择放弃的理念"
      intro={
        <>
          收藏已满，请选择一个未装备的理念放弃，以获得<b className="text-gold-bright">{chosen.name}</b>
        </>
      }
      footer={
        <>
          <Button variant="secondary" onClick={onBack} icon={<Icon name="ArrowLeft" size={16} />}>
            返回
          </Button>
          <Button
            disabled={!targetId}
            onClick={() => targetId && onConfirm(targetId)}
            icon={<Icon name="Check" size={16} />}
          >
            确认替换
          </Button>
        </>
      }
    >
      <div className="grid gap-3 sm:grid-cols-2 lg:grid-cols-3">
        {findLibraryEntries(waiting).map(({ ideology, level }, at) => (
          <Arriving key={ideology.id} at={at} isFaded={targetId !== null && targetId !== ideology.id}>
            <IdeologyCard ideology={ideology} level={level} isSelected={targetId === ideology.id} onPress={setDetailId}>
              {chooseButton(ideology.id, '放弃这个理念')}
            </IdeologyCard>
          </Arriving>
        ))}
      </div>
      <IdeologyDetailModal
        ideology={detailId === null ? undefined : getIdeology(detailId)}
        level={waiting.find(({ id }) => id === detailId)?.level}
        onClose={closeDetail}
        action={detailId !== null && chooseButton(detailId, '选择放弃这个理念', closeDetail)}
      />
    </Step>
  );
}
