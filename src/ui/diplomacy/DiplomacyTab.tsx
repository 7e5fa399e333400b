/*
 * Lays out the list of visible nations beside a pane that shows either the chosen nation or an
 * overview of the world, and opens the dialogs for dealing with a nation. One `dialog` value says
 * which dialog is open, so two can't be open together. Selection goes through `useOnePane`, which
 * also handles scrolling on narrow layouts, where list and pane replace each other. Actions go to
 * the game through `handleDiplomaticAction`, while nations and dialogs are read from one throttled
 * snapshot of the game.
 */
import { useCallback, useLayoutEffect, useMemo, useRef, useState } from 'react';
import { getSilver } from '../../actions/diplomatic-verb';
import { useGameActions } from '../../actions/use-game-actions';
import { useThrottledSelector } from '../../app/use-throttled-selector';
import type { GameState } from '../../state/game-state';
import { useGameStore } from '../../state/use-game-state';
import { isNationVisible } from '../../world/visibility';
import { Button } from '../kit/Button';
import { Icon } from '../kit/Icon';
import { classNames } from '../kit/styles';
import { WarDeclarationDialog } from '../military/WarDeclarationDialog';
import { useScreen } from '../screen/screen-state';
import { GlobalAffairs } from './GlobalAffairs';
import { NationDetail } from './NationDetail';
import { NationList } from './NationList';
import { NegotiationTalks } from './NegotiationTalks';
import type { NationDialogId } from './nation-view';
import { OverseasInvestmentModal } from './OverseasInvestmentModal';
import { ProvokeModal } from './ProvokeModal';
import { VassalManagementSheet } from './VassalManagementSheet';
import { WorldOverviewPanel } from './WorldOverviewPanel';
import { listAllianceThreats, listIdleCorps } from './war-choices';

/**
 * Kept outside the component so that the selector is the same function on every render.
 */
const readGame = (game: GameState): GameState => game;

/** The nations that the player knows, and all that he can do toward one of them. */
export function DiplomacyTab() {
  const game = useThrottledSelector(useGameStore(), readGame);
  const { handleDiplomaticAction } = useGameActions();
  const { afterDeclaringWar } = useScreen();
  const [selectedId, setSelectedId] = useState<string | null>(null);
  const [dialog, setDialog] = useState<NationDialogId | null>(null);
  // Apart from `selectedId`, because a vassal can also be managed from the global affairs without
  // being selected. The sheet looks him up among all nations, not just the visible ones.
  const [vassalId, setVassalId] = useState<string | null>(null);

  const { epoch, diplomacyOrganizations, militaryCorps, vassalDiplomacyQueue } = game;
  const { organizations } = diplomacyOrganizations;
  const nations = useMemo(() => game.nations.filter((one) => isNationVisible(one, epoch)), [game.nations, epoch]);
  // Null when nothing is chosen or the chosen nation is no longer visible. The check below then
  // clears the id during render; once it is null the condition is false, so this doesn't loop. The
  // pane stays open and shows the overview of the world.
  const nation = nations.find(({ id }) => id === selectedId) ?? null;
  // Whoever has vanished must not open again by itself when he comes back.
  if (selectedId !== null && !nation) setSelectedId(null);

  const { list, isPaneOpen, select, goBack } = useOnePane(setSelectedId);
  const close = () => setDialog(null);
  // Copies the selection for the vassal sheet alone; the other dialogs read `nation` directly.
  const open = (next: NationDialogId) => {
    setDialog(next);
    if (next === 'vassal') setVassalId(selectedId);
  };
  // Computed just while the war dialog is open. The first entry also serves as the recommended
  // corps, so the order that `listIdleCorps` returns matters.
  const corps = useMemo(() => (dialog === 'war' ? listIdleCorps(militaryCorps) : []), [dialog, militaryCorps]);
  const declareWar = (targetId: string, corpsId: string | null) => {
    // First the corps: the front opens at once, and would be reported as undefended.
    afterDeclaringWar(targetId, corpsId);
    handleDiplomaticAction(targetId, 'declare_war');
    close();
  };
  return (
    <div className="@container">
      <div className="grid items-start gap-3 @min-[40rem]:grid-cols-[15rem_minmax(0,1fr)] @5xl:grid-cols-[18rem_minmax(0,1fr)]">
        <div
          ref={list}
          className={classNames(
            'flex flex-col @min-[40rem]:sticky @min-[40rem]:top-17 @min-[40rem]:max-h-[calc(100dvh-8.75rem)]',
            isPaneOpen && '@max-[40rem]:hidden',
          )}
        >
          <NationList
            nations={nations}
            organizations={organizations}
            queue={vassalDiplomacyQueue}
            selectedId={selectedId}
            onSelect={select}
          />
        </div>
        <div className={classNames('min-w-0', !isPaneOpen && '@max-[40rem]:hidden')}>
          <Button
            variant="ghost"
            size="sm"
            icon={<Icon name="ArrowLeft" size={16} />}
            onClick={goBack}
            className="mb-2 @min-[40rem]:hidden"
          >
            返回列表
          </Button>
          <div className="@container">
            <GlobalAffairs
              game={game}
              nations={nations}
              onManageVassal={(id) => {
                // Both are set here because `open` would take the vassal from the selection, which
                // may be another nation or none.
                setVassalId(id);
                setDialog('vassal');
              }}
            />
            {nation ? (
              <NationDetail nation={nation} game={game} onOpen={open} />
            ) : (
              <WorldOverviewPanel game={game} nations={nations} onOpenNation={select} />
            )}
          </div>
        </div>
      </div>
      {dialog === 'negotiation' && <NegotiationTalks game={game} nation={nation} nations={nations} onClose={close} />}
      {dialog === 'provoke' && nation && (
        <ProvokeModal
          nation={nation}
          targets={nations.filter(({ id }) => id !== nation.id)}
          playerWealth={getSilver(game)}
          onConfirm={(targetNationId) => {
            // The selected nation is the subject of the action and the one picked in the dialog is
            // its target. The list of targets leaves the selected nation out.
            handleDiplomaticAction(nation.id, 'provoke', { targetNationId });
            close();
          }}
          onClose={close}
        />
      )}
      <OverseasInvestmentModal isOpen={dialog === 'investments'} nation={nation} game={game} onClose={close} />
      <VassalManagementSheet
        isOpen={dialog === 'vassal'}
        nation={game.nations.find(({ id }) => id === vassalId)}
        game={game}
        onClose={close}
      />
      {dialog === 'war' && nation && (
        <WarDeclarationDialog
          targetNation={nation}
          militaryOrgs={listAllianceThreats(nation, game)}
          availableCorps={corps}
          recommendedCorps={corps[0] ?? null}
          onConfirm={({ autoDeployCorpsId }) => declareWar(nation.id, autoDeployCorpsId)}
          onCancel={close}
        />
      )}
    </div>
  );
}

/**
 * Where only one pane has room, the list and what was chosen from it take turns: what was chosen begins at its top, and
 * the list comes back where it was left.
 */
function useOnePane(onSelect: (id: string | null) => void) {
  const [isPaneOpen, setIsPaneOpen] = useState(false);
  // Its `offsetParent` is null while the list is hidden by CSS. That tells which layout is in use
  // without repeating the breakpoint in code.
  const list = useRef<HTMLDivElement>(null);
  // The scroll position of the list, in a ref because changing it must not cause a render.
  const place = useRef(0);
  // Runs after the classes have changed but before the browser paints, so no frame shows the new
  // pane at the old position. Going back restores the stored place. On opening, a hidden list
  // means that the pane stands alone and starts at its top; if both are visible the page doesn't
  // move and the stored place is dropped.
  useLayoutEffect(() => {
    if (!isPaneOpen) window.scrollTo(0, place.current);
    else if (list.current?.offsetParent === null) window.scrollTo(0, 0);
    else place.current = 0;
  }, [isPaneOpen]);
  // Has to read the scroll position before the pane opens, since hiding the list changes the
  // height of the page. For example, a list left at 600 stores 600, and `goBack` returns there.
  // When the pane is already open the effect doesn't run again, so the scroll to the top happens
  // here.
  const select = useCallback(
    (id: string | null) => {
      // The list may be out of sight already: a nation can also be chosen from the overview of the world.
      if (list.current?.offsetParent) place.current = window.scrollY;
      else window.scrollTo(0, 0);
      setIsPaneOpen(true);
      onSelect(id);
    },
    [onSelect],
  );
  // Clears the selection too, so no row stays marked in the list and the pane falls back to the
  // overview.
  const goBack = () => {
    setIsPaneOpen(false);
    onSelect(null);
  };
  return { list, isPaneOpen, select, goBack };
}
