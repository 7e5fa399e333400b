/*
 * Adds up what a list of officials is paid a day; a missing list gives 0.
 */
import { toFiniteNumber } from '../../platform/numbers';
import type { Official } from '../records';

/** Silver a day. */
export function getTotalOfficialSalary(officials: readonly Official[] | null | undefined): number {
  return (officials ?? []).reduce((sum, official) => sum + toFiniteNumber(official?.salary), 0);
}
