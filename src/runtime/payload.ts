import { toFiniteNumber } from '../platform/numbers';
import type { Nation } from '../world/records';
import type { GameEdit } from './game-edit';

// Readers for what a marked line carries.

export const readText = (value: unknown): string => (typeof value === 'string' ? value : '');
export const readAmount = (value: unknown): number => Math.max(0, toFiniteNumber(value));

export function findNation({ game }: GameEdit, id: unknown): Nation | undefined {
  return typeof id === 'string' ? game.nations.find((nation) => nation.id === id) : undefined;
}

export function changeNation(edit: GameEdit, id: string, change: (nation: Nation) => Partial<Nation>): void {
  const { nations } = edit.game;
  if (edit.ownsNations) {
    const nation = findNation(edit, id);
    if (nation) Object.assign(nation, change(nation));
  } else {
    edit.set({ nations: nations.map((nation) => (nation.id === id ? { ...nation, ...change(nation) } : nation)) });
  }
}

/** All nations, to be written into and then set. */
export function openNations({ game, ownsNations }: GameEdit): Nation[] {
  return ownsNations ? game.nations : game.nations.map((nation) => ({ ...nation }));
}

/** Moves the relation with the player; `unset` is what a nation without one begins from. */
export function changeRelation(edit: GameEdit, id: string, points: number, unset = 0): void {
  changeNation(edit, id, ({ relation }) => ({
    relation: Math.min(100, Math.max(0, toFiniteNumber(relation, unset) + points)),
  }));
}
