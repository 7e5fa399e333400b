import type { GameActions } from '../../src/actions/game-actions';
import { RESOURCE_IDS, RESOURCES } from '../../src/content/resources';
import { isResourceUnlocked } from '../../src/content/unlocks';
import type { GameStore } from '../../src/state/game-store';

/** What a player decides about, and what it costs him. */
const DECISIONS = ['buyBuilding', 'batchUpgradeBuilding', 'researchTech', 'upgradeEpoch'] as const;
/** Of the usual price. */
const CHEAP = 0.25;
const DEAR = 8;

interface EraPace {
  firstDay: number;
  techs: number;
  /** Days between two things that the player wanted and could pay. */
  waits: number[];
}

/** Notes how long the player waits for his next decision, era by era. */
export function watchPace(store: GameStore, actions: GameActions) {
  const eras: EraPace[] = [{ firstDay: store.getState().daysElapsed, techs: 0, waits: [] }];
  let lastDay = store.getState().daysElapsed;

  function note(kind: (typeof DECISIONS)[number]): void {
    const { daysElapsed } = store.getState();
    const era = eras.at(-1);
    if (daysElapsed > lastDay) era?.waits.push(daysElapsed - lastDay);
    lastDay = daysElapsed;
    if (kind === 'researchTech' && era) era.techs += 1;
    if (kind === 'upgradeEpoch') eras.push({ firstDay: daysElapsed, techs: 0, waits: [] });
  }

  const watched: GameActions = { ...actions };
  for (const kind of DECISIONS) {
    const act = actions[kind] as (...args: unknown[]) => void;
    Object.assign(watched, {
      [kind]: (...args: unknown[]) => {
        const before = store.getState().resources;
        act(...args);
        if (store.getState().resources !== before) note(kind);
      },
    });
  }

  function describe(): string[] {
    const firstEra = store.getState().epoch - eras.length + 1;
    return eras.map(({ firstDay, techs, waits }, index) => {
      const sorted = waits.toSorted((one, other) => one - other);
      const median = sorted[Math.floor(sorted.length / 2)] ?? 0;
      return `era ${firstEra + index} from year ${(firstDay / 360).toFixed(1)}: ${techs} technologies, ${waits.length} days with decisions, between them ${median} days, ${sorted.at(-1) ?? 0} at most`;
    });
  }

  return { actions: watched, describe };
}

/** The goods that have become very cheap or very dear, with their price in usual ones. */
export function describePrices(store: GameStore): string {
  const { market, epoch, techsUnlocked } = store.getState();
  const odd = RESOURCE_IDS.filter((id) => RESOURCES[id].marketConfig && isResourceUnlocked(id, epoch, techsUnlocked))
    .map((id) => ({ id, dearness: (market.prices[id] ?? 0) / (RESOURCES[id].basePrice ?? 1) }))
    .filter(({ dearness }) => dearness < CHEAP || dearness > DEAR);
  return `odd prices: ${odd.map(({ id, dearness }) => `${id} ${dearness.toFixed(1)}`).join(', ') || 'none'}`;
}
