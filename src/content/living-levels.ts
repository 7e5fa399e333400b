/** How well a stratum lives, poorest first. Players read these words, and saves hold them. */
export const LIVING_LEVELS = ['赤贫', '贫困', '温饱', '小康', '富裕', '奢华'] as const;
export type LivingLevel = (typeof LIVING_LEVELS)[number];
