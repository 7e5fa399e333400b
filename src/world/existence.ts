import type { Nation } from './records';

/** Annexed nations and those without people stay in the list; they act no more. */
export function isAlive({ isAnnexed, population }: Pick<Nation, 'isAnnexed' | 'population'>): boolean {
  return !isAnnexed && population > 0;
}

/** Whether an era knows a nation: they come and go with the ages. */
export function existsIn({ appearEpoch, expireEpoch }: Partial<Nation>, epoch: number): boolean {
  return (appearEpoch ?? 0) <= epoch && epoch <= (expireEpoch ?? Number.POSITIVE_INFINITY);
}
