import type { StratumId } from '../../content/records';
import { CLASS_GROUPS } from '../../government/polities';

interface StratumGroup {
  id: string;
  name: string;
  strata: readonly StratumId[];
}

/** The classes by which the screens sort the strata. Who has no work belongs to one here, though to no government. */
export const STRATUM_CLASS_GROUPS: readonly StratumGroup[] = Object.entries(CLASS_GROUPS).map(
  ([id, { name, keys }]) => ({ id, name, strata: id === 'lower' ? [...keys, 'unemployed'] : keys }),
);
