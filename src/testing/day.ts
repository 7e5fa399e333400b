import type { SimulationParams } from '../simulation/contract';
import type { Day } from '../simulation/day';
import { createDay } from '../simulation/rules/day-setup';
import { game } from './game';

/** The morning of a new country alone in the world, with only the named differences. */
export function startDay(fields: Partial<SimulationParams> = {}): Day {
  return createDay({ ...game().getState(), equippedIdeologies: [], nations: [], tick: 1, ...fields });
}
