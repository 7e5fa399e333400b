import type { Nation } from '../world/records';

/** A living, discovered nation at peace, of which a test names only what matters to it. */
export function nation(fields: Partial<Nation> = {}): Nation {
  return {
    id: 'dawn_tribe',
    name: '曙光部落',
    population: 1000,
    wealth: 1000,
    relation: 50,
    appearEpoch: 0,
    expireEpoch: 9,
    epoch: 0,
    discovered: true,
    ...fields,
  };
}
