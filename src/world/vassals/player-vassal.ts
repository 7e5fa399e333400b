import type { Nation } from '../records';

/** Whether a nation obeys the player. An annexed one is a part of his country. */
export const isPlayerVassal = (nation: Partial<Nation> | null | undefined): boolean =>
  nation?.vassalOf === 'player' && !nation.isAnnexed;
