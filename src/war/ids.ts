import { now } from '../platform/clock';

let made = 0;

/**
 * An id for a record made while the game runs. The counter starts anew with the page while such records are saved:
 * the time keeps them apart.
 */
export function createId(kind: string): string {
  made += 1;
  return `${kind}_${now()}_${made}`;
}
