import { play } from '../../actions/sounds';
import { useGameActions } from '../../actions/use-game-actions';
import type { EventOption } from '../../events/records';
import { useGameState, useGameStore } from '../../state/use-game-state';
import { BottomSheet } from '../kit/BottomSheet';
import { EventDetail } from './EventDetail';

/** The event that waits for the player's decision. One with options can't be closed without choosing. */
export function EventDialog() {
  const store = useGameStore();
  const { handleEventOption, closeCurrentEvent } = useGameActions();
  const game = useGameState();
  const event = game.currentEvent;
  if (!event) return null;
  const hasOptions = event.options.length > 0;

  const choose = (eventId: string, option: EventOption) => {
    // Choosing brings up the next event, so what is said about this one is read first.
    const choice = option.text ? `「${option.text}」` : '所选方案';
    handleEventOption(eventId, option);
    play('CLICK');
    store.addLog(`📜 事件「${event.name}」已执行${choice}`);
  };
  const close = () => {
    if (store.getState().currentEvent === event) closeCurrentEvent();
  };

  return (
    <BottomSheet
      isOpen
      onClose={close}
      title="事件"
      preventBackdropClose
      showCloseButton={!hasOptions}
      preventEscapeClose={hasOptions}
      wrapperClassName="layer-event"
      callsFor={`等你决定：${event.name}`}
    >
      <EventDetail
        event={event}
        nations={game.nations}
        organizations={game.diplomacyOrganizations.organizations}
        epoch={game.epoch}
        techsUnlocked={game.techsUnlocked}
        confirmationEnabled={game.eventConfirmationEnabled}
        onSelectOption={choose}
        onClose={close}
      />
    </BottomSheet>
  );
}
