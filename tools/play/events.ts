import type { GameActions } from '../../src/actions/game-actions';
import { STRATA } from '../../src/content/strata';
import type { GameStore } from '../../src/state/game-store';

/** Of the people or of the treasury: an answer that costs more is a blow. */
const HEAVY_LOSS = 0.25;
const SHOWN_KINDS = 12;

interface EventKind {
  count: number;
  /** Shares of what there was, with the worst answer. */
  people: number;
  silver: number;
  blows: number;
}

const getLoss = (before = 0, after = 0): number => (before > 0 ? Math.max(0, 1 - after / before) : 0);
const asPercent = (share: number): string => `${Math.round(share * 100)} %`;

/** Counts what the country was asked, and what the answers cost it at once. */
export function watchEvents(store: GameStore, actions: GameActions) {
  const firstDay = store.getState().daysElapsed;
  const kinds = new Map<string, EventKind>();

  /** A dialog about a nation or a stratum ends with its id and the time. */
  function getKind(eventId: string): string {
    const id = eventId.replace(/_\d{9,}.*$/, '');
    const subjects = [...store.getState().nations.map((nation) => nation.id), ...Object.keys(STRATA)];
    const subject = subjects.find((name) => id.endsWith(`_${name}`));
    return subject ? id.slice(0, -subject.length - 1) : id;
  }

  function handleEventOption(...[eventId, option]: Parameters<GameActions['handleEventOption']>): void {
    const id = getKind(eventId);
    const before = store.getState();
    actions.handleEventOption(eventId, option);
    const after = store.getState();
    const people = getLoss(before.population, after.population);
    const silver = getLoss(before.resources.silver, after.resources.silver);
    const kind = kinds.get(id) ?? { count: 0, people: 0, silver: 0, blows: 0 };
    kinds.set(id, {
      count: kind.count + 1,
      people: Math.max(kind.people, people),
      silver: Math.max(kind.silver, silver),
      blows: kind.blows + (Math.max(people, silver) > HEAVY_LOSS ? 1 : 0),
    });
  }

  function describe(): string[] {
    const years = (store.getState().daysElapsed - firstDay) / 360;
    const sorted = [...kinds].sort(([, one], [, other]) => other.count - one.count);
    const total = sorted.reduce((sum, [, { count }]) => sum + count, 0);
    const blows = sorted.filter(([, kind]) => kind.blows > 0);
    const often = sorted.slice(0, SHOWN_KINDS).map(([id, { count }]) => `${id} ${count}`);
    return [
      `${(total / Math.max(1, years)).toFixed(1)} events a year of ${kinds.size} kinds, most often ${often.join(', ')}`,
      ...blows.map(
        ([id, { count, blows: heavy, people, silver }]) =>
          `${id}: ${heavy} of ${count} were a blow, at worst ${asPercent(people)} of the people and ${asPercent(silver)} of the treasury`,
      ),
    ];
  }

  return { actions: { ...actions, handleEventOption }, describe };
}
