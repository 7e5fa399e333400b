// @vitest-environment happy-dom
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import type { GameEvent } from '../../events/records';
import { triggerDiplomaticEvent } from '../../runtime/event-queue';
import { GameStoreContext } from '../../state/use-game-state';
import { fixDice } from '../../testing/dice';
import { game } from '../../testing/game';
import { nation } from '../../testing/nation';
import { draw, findButton, press } from '../../testing/page';
import { EventDialog } from './EventDialog';

// The dice are fixed before each run and the mocks undone after it, so no run inherits what
// another has replaced.
beforeEach(() => fixDice(0));
afterEach(() => vi.restoreAllMocks());

const INSULT: GameEvent = {
  id: 'insult',
  name: '外交羞辱',
  icon: 'Flame',
  description: '使者把国书折成了纸鹤。',
  options: [
    { id: 'war', text: '开战', effects: { resources: { food: -100 }, triggerWar: 'hostile' } },
    { id: 'laugh', text: '一笑置之', effects: {} },
  ],
};

// With confirmation, pressing an option only selects it: the event stays open until the second
// button is pressed. Without it, the first press is the answer.
it.each([false, true])('answers an event and the war behind it, with confirmation: %s', async (isConfirmed) => {
  const store = game({
    isPaused: false,
    eventConfirmationEnabled: isConfirmed,
    resources: { food: 500 },
    nations: [nation({ id: 'rome', name: '罗马', relation: 10 })],
  });
  triggerDiplomaticEvent(store, INSULT);
  await draw(
    <GameStoreContext value={store}>
      <EventDialog />
    </GameStoreContext>,
  );
  // The dialog names the target of `triggerWar: 'hostile'` before anything is pressed. Here it is
  // the only nation, with a relation of 10.
  expect(document.body.textContent).toContain('与罗马宣战');
  await press('开战');
  if (isConfirmed) {
    expect(store.getState().currentEvent).toBe(INSULT);
    await press('确认选择：开战');
  }
  // Food starts at 500 and the option takes 100, which leaves 400.
  const { resources, nations, currentEvent, isPaused } = store.getState();
  expect(resources.food).toBe(400);
  expect(nations[0]?.isAtWar).toBe(true);
  // The declaration of war takes the place of the answered event, so the clock still stands.
  expect(currentEvent?.id).toMatch(/^war_declaration_/);
  expect(isPaused).toBe(true);
  // The choice made in the first event must not carry over: nothing is selected in the new one.
  if (isConfirmed) expect(findButton('请先选择一个选项').disabled).toBe(true);

  const answer = currentEvent?.options[0]?.text ?? '';
  await press(answer);
  if (isConfirmed) await press('确认选择');
  // With no event left, the game runs again, as it did at the start.
  expect(store.getState()).toMatchObject({ currentEvent: null, isPaused: false });
});
