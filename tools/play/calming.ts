import type { GameActions } from '../../src/actions/game-actions';
import { getStrategicActionContext } from '../../src/actions/strategic-actions';
import { STRATUM_IDS } from '../../src/content/strata';
import type { EventOption, GameEvent } from '../../src/events/records';
import { getRivalStratum, MIN_REBELLION_INFLUENCE_SHARE } from '../../src/government/strata/organization';
import { canExecuteStrategicAction, getStrategicActionCost } from '../../src/government/strata/strategic-actions';
import type { GameStore } from '../../src/state/game-store';

// What a sensible ruler does about people who organise, besides lighter taxes.

/** Organised so far, a stratum won't calm down by itself. */
const ALARMING = 50;
/** Nobody sets people against those who are about to rise themselves. */
const QUIET = 30;
/** Of the treasury. */
const LARGEST_BRIBE = 0.1;
/** Organised so far, it rises before anything else has helped. */
const LAST_MOMENT = 90;

/** Turns whoever is about to rise against his rival, buys him off or, when nothing else is left, sends the soldiers. */
export function calmStrata(store: GameStore, { handleStrategicAction }: GameActions): void {
  for (const id of STRATUM_IDS) {
    const game = store.getState();
    const { rebellionStates, classInfluence, totalInfluence, resources } = game;
    const { organization = 0, organizationPaused = 0 } = rebellionStates[id] ?? {};
    const isHeard = (classInfluence[id] ?? 0) >= totalInfluence * MIN_REBELLION_INFLUENCE_SHARE;
    if (organization < ALARMING || organizationPaused > 0 || !isHeard) continue;
    const context = getStrategicActionContext(game);
    const can = (action: string): boolean => canExecuteStrategicAction(action, id, context).available;
    const { silver: bribe = 0 } = getStrategicActionCost('bribe', id, context);
    if (can('divide') && (rebellionStates[getRivalStratum(id)]?.organization ?? 0) < QUIET) {
      handleStrategicAction('divide', id);
    } else if (can('bribe') && bribe < (resources.silver ?? 0) * LARGEST_BRIBE) {
      handleStrategicAction('bribe', id);
    } else if (organization > LAST_MOMENT && can('crackdown')) {
      handleStrategicAction('crackdown', id);
    }
  }
}

/** The answers to unrest that help, the surest first. */
const ANSWERS = ['major_concession', 'negotiate', 'subsidize', 'public_statement', 'suppress'];

/** Whoever grumbles is heard and paid; whoever has risen is put down while he is weak. */
export function chooseCalm(
  { isRebellionEvent }: GameEvent,
  bearable: readonly EventOption[],
): EventOption[] | undefined {
  if (!isRebellionEvent) return undefined;
  const best = ANSWERS.flatMap((answer) => bearable.filter(({ id }) => id === answer));
  return best.length > 0 ? best.slice(0, 1) : undefined;
}
