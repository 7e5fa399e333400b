import { getResourceName } from '../../content/resources';
import type { NeedsShortage } from '../contract';

const REASONS: Readonly<Record<NeedsShortage['reason'], string>> = {
  unaffordable: '(买不起)',
  outOfStock: '(缺货)',
  both: '(缺货且买不起)',
};

/** Whoever goes without food or cloth works badly and dies of it in the end. */
export const isVitalShortage = ({ resource }: NeedsShortage): boolean => resource === 'food' || resource === 'cloth';

/** What people go without, and whether it is sold out or too dear for them. */
export function listShortages(shortages: readonly NeedsShortage[] = []): string {
  return shortages.map(({ resource, reason }) => `${getResourceName(resource)}${REASONS[reason] ?? ''}`).join(', ');
}
