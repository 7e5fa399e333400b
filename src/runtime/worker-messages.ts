import type { SimulationParams, SimulationResult } from '../simulation/contract';

/** A result without the fields that are the same as in the last one. */
export type ResultDelta = Partial<SimulationResult>;

export type ToSimulationWorker =
  | { type: 'SIMULATE'; id: number; payload: SimulationParams }
  | { type: 'SET_DEBUG'; payload: { enabled: boolean } }
  | { type: 'SET_UI_INTERVAL'; payload: { interval: number } }
  | { type: 'PING' };

export type FromSimulationWorker =
  | { type: 'READY' }
  | { type: 'RESULT'; id: number; payload: ResultDelta }
  | { type: 'ERROR'; id: number; error: string }
  | { type: 'PONG' };
