import type { SimulationParams, SimulationResult } from '../simulation/contract';

/** A result without the fields that are the same as in the last one. */
export type ResultDelta = Partial<SimulationResult>;

export interface ToSimulationWorker {
  id: number;
  payload: SimulationParams;
}

export type FromSimulationWorker =
  | { type: 'READY' }
  | { type: 'RESULT'; id: number; payload: ResultDelta }
  /** `error` is what the exception itself said, `report` tells the day and the step, too. */
  | { type: 'ERROR'; id: number; error: string; report: string };
