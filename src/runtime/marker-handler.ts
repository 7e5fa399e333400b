import type { GameEdit } from './game-edit';

/** A mark's payload comes out of a line of text: each handler looks ids up and takes only finite numbers. */
export type MarkerPayload = Readonly<Record<string, unknown>>;
export type MarkerHandler = (edit: GameEdit, payload: MarkerPayload) => void;
