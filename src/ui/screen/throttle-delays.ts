/** How often panels with many figures follow the game, in milliseconds. */
export const THROTTLE_DELAYS = { fast: 250, normal: 500, slow: 1000 } as const;
