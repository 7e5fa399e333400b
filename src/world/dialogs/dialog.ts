import { formatNumberShortCN } from '../../content/format-number';
import type { DiplomaticEvent, EventOption } from '../../events/records';
import { now } from '../../platform/clock';
import type { Nation } from '../records';

/** What every diplomatic dialog has in common. The time keeps two of a kind apart. */
export function createDialog(
  kind: string,
  nation: Nation | null,
  texts: { name: string; icon: string; description: string },
  options: readonly EventOption[],
): DiplomaticEvent {
  const id = nation ? `${kind}_${nation.id}_${now()}` : `${kind}_${now()}`;
  return { id, image: null, isDiplomaticEvent: true, ...texts, options: [...options] };
}

/**
 * An option whose whole consequence is the caller's business: the answer moves the silver itself and once,
 * because only then is it known whether there is enough.
 */
export function createOption(
  id: string,
  text: string,
  description: string,
  callback: () => void,
  extra: Partial<EventOption> = {},
): EventOption {
  return { id, text, description, effects: {}, callback, ...extra };
}

/** Paragraphs with a blank line between them. */
export const paragraphs = (...texts: readonly string[]): string => texts.filter(Boolean).join('\n\n');

export const bullets = (...lines: readonly string[]): string => lines.map((line) => `• ${line}`).join('\n');

/** Silver and people as the peace dialogs write them. A text is taken as already written. */
export function formatAmount<T>(value: T): T extends number ? string : T;
export function formatAmount(value: unknown): unknown {
  return typeof value === 'number' ? formatNumberShortCN(value, { decimals: 1 }) : value;
}
