/*
 * Compares the places that buildings offer with the hands that have taken them. listEmployment
 * adds up the hands over all kinds of building and gives a row for each stratum concerned;
 * sumEmployment then draws these rows together into one shortage and one rate.
 */
import type { PerStratum, StratumId } from '../../content/records';
import { STRATUM_IDS } from '../../content/strata';

interface Employment {
  id: StratumId;
  places: number;
  filled: number;
  missing: number;
  /** 0 to 1. */
  rate: number;
}

/**
 * Where there are no places nothing is lacking, so the rate is 1; surplus hands don't lift it
 * above that.
 */
const getRate = (filled: number, places: number): number => (places > 0 ? Math.min(1, filled / places) : 1);

/** Whether a kind of building has the hands it needs, at a glance. */
export const toneOfStaffing = (rate: number): 'calm' | 'warn' | 'loss' =>
  rate >= 0.8 ? 'calm' : rate >= 0.5 ? 'warn' : 'loss';

/** How many of the places for each stratum are taken; the most places first. */
export function listEmployment(places: PerStratum, jobFill: Readonly<Record<string, PerStratum>>): Employment[] {
  const filled: PerStratum = {};
  for (const building of Object.values(jobFill)) {
    for (const id of STRATUM_IDS) filled[id] = (filled[id] ?? 0) + (building[id] ?? 0);
  }
  return STRATUM_IDS.flatMap((id) => {
    // Both figures are rounded before they are compared, so that the shortage agrees with the
    // whole numbers beside it.
    const open = Math.round(places[id] ?? 0);
    const taken = Math.round(filled[id] ?? 0);
    // A stratum with hands but no places keeps its row, as sumEmployment needs its hands.
    if (id === 'unemployed' || (open === 0 && taken === 0)) return [];
    return { id, places: open, filled: taken, missing: Math.max(0, open - taken), rate: getRate(taken, open) };
  }).sort((one, other) => other.places - one.places);
}

/**
 * The shortage comes from the totals, not from adding up `missing`: surplus hands of one stratum
 * offset the gaps of another.
 */
export function sumEmployment(list: readonly Employment[]): Pick<Employment, 'missing' | 'rate'> {
  const places = list.reduce((sum, one) => sum + one.places, 0);
  const filled = list.reduce((sum, one) => sum + one.filled, 0);
  return { missing: Math.max(0, places - filled), rate: getRate(filled, places) };
}
