/*
 * Lists the player's corps and lets him form new ones, by name or from all free units at once.
 * CorpsPanel reads the game through one throttled selector and passes the result to each
 * CorpsCard, and it holds the state the cards share: which one is open and what transfer is being
 * prepared. New corps come from formCorps or formCorpsOfAll, and the id they return opens the new
 * card. The generals are handled in a box below the list.
 */
import { useState } from 'react';
import { canFormCorps, getNextCorpsName } from '../../actions/corps';
import { useGameActions } from '../../actions/use-game-actions';
import { useThrottledSelector } from '../../app/use-throttled-selector';
import type { GameState } from '../../state/game-state';
import { useGameStore } from '../../state/use-game-state';
import { MAX_PLAYER_CORPS } from '../../war/corps';
import { sumUnitCounts } from '../../war/units';
import { Button } from '../kit/Button';
import { Card } from '../kit/Card';
import { EmptyState } from '../kit/EmptyState';
import { Icon } from '../kit/Icon';
import { Modal } from '../kit/Modal';
import { TextInput } from '../kit/TextInput';
import { CorpsCard, type CorpsGame, type Transfer } from './CorpsCard';
import { GeneralsBox } from './GeneralsBox';

/**
 * Copies exactly the fields that the cards and GeneralsBox use. A component below that needs
 * another field gets it only if it is added here and to the type. Defined outside the component,
 * the function stays the same from one render to the next.
 */
const readGame = (game: GameState): CorpsGame & Pick<GameState, 'officials'> => ({
  army: game.army,
  militaryCorps: game.militaryCorps,
  generals: game.generals,
  officials: game.officials,
  activeFronts: game.activeFronts,
  corpsReplenishQueue: game.corpsReplenishQueue,
  autoRecruitEnabled: game.autoRecruitEnabled,
  epoch: game.epoch,
  modifiers: game.modifiers,
});

/** How the army is grouped, and who leads it. */
export function CorpsPanel() {
  const game = useThrottledSelector(useGameStore(), readGame);
  const { formCorps, formCorpsOfAll } = useGameActions();
  // Holding one id means that at most one card is open. An id that no longer matches a corps does
  // no harm: no card is open then.
  const [selectedId, setSelectedId] = useState<string | null>(null);
  // One transfer for all cards, not one for each; the open card is the one that shows it and
  // applies it.
  const [transfer, setTransfer] = useState<Transfer | null>(null);
  const [isNaming, setIsNaming] = useState(false);
  // Cleared only after a corps has been formed, so a name typed before cancelling is there again
  // when the dialog is reopened.
  const [name, setName] = useState('');

  // Corps marked as AI are left out of the list and of the count against the limit. GeneralsBox
  // below still gets the full list.
  const corps = game.militaryCorps.filter(({ isAI }) => !isAI);
  const free = sumUnitCounts(game.army);
  // Governs both ways of forming a corps: without room the quick button vanishes and the other one
  // is disabled.
  const hasRoom = canFormCorps(game);
  const create = () => {
    const id = formCorps(name);
    // Without an id no corps was formed; the dialog then stays open with the name still in it, so
    // the player can try again.
    if (!id) return;
    // Opens the card of the new corps, ready to be given units.
    setSelectedId(id);
    setIsNaming(false);
    setName('');
  };
  return (
    <div className="flex flex-col gap-3">
      <Card variant="epic" padding="sm" className="flex flex-wrap items-center justify-between gap-x-4 gap-y-2">
        <div>
          <h2 className="flex items-center gap-2 font-display text-base font-bold text-gold-bright">
            <Icon name="Shield" size={18} />
            军团管理
            <span className="font-sans text-xs font-normal text-caption">{`${corps.length}/${MAX_PLAYER_CORPS} 军团`}</span>
          </h2>
          <p className="text-xs text-parchment-dim">{`未编入军团: ${free} 单位`}</p>
        </div>
        <div className="flex flex-wrap gap-2">
          {free > 0 && hasRoom && (
            <Button size="sm" variant="secondary" onClick={() => setSelectedId(formCorpsOfAll())}>
              {`一键编组 (${free})`}
            </Button>
          )}
          <Button size="sm" disabled={!hasRoom} onClick={() => setIsNaming(true)}>
            + 创建军团
          </Button>
        </div>
      </Card>
      {corps.length === 0 && (
        <EmptyState icon="Shield" title="尚未创建任何军团">
          军团用于编组部队并部署到战线
        </EmptyState>
      )}
      {corps.map((one) => (
        <CorpsCard
          key={one.id}
          corps={one}
          game={game}
          isOpen={one.id === selectedId}
          onToggle={() => setSelectedId(one.id === selectedId ? null : one.id)}
          // What has been chosen stays when another corps is opened.
          transfer={transfer}
          onTransfer={setTransfer}
        />
      ))}
      <GeneralsBox officials={game.officials} generals={game.generals} corps={game.militaryCorps} />
      <Modal
        isOpen={isNaming}
        onClose={() => setIsNaming(false)}
        title="创建军团"
        size="sm"
        footer={
          <>
            <Button variant="secondary" onClick={() => setIsNaming(false)}>
              取消
            </Button>
            <Button onClick={create}>创建</Button>
          </>
        }
      >
        <TextInput
          autoFocus
          aria-label="军团名称"
          placeholder={getNextCorpsName(game)}
          value={name}
          onChange={({ target }) => setName(target.value)}
          // An input method's own Enter only ends the word.
          onKeyDown={({ key, nativeEvent }) => key === 'Enter' && !nativeEvent.isComposing && create()}
        />
      </Modal>
    </div>
  );
}
