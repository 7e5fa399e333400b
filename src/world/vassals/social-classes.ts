import type { SocialClass } from '../records';

/** From the top down. */
export const SOCIAL_CLASSES = ['elites', 'commoners', 'underclass'] as const satisfies readonly SocialClass[];
