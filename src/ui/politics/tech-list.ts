import type { TechDefinition } from '../../content/records';
import { TECHS } from '../../content/techs';

/**
 * The technologies of every era that the country has reached. Without the researched ones those stay that lead straight
 * to something new.
 */
export function listShownTechs(
  epoch: number,
  techsUnlocked: readonly string[],
  showUnresearchedOnly: boolean,
): readonly TechDefinition[] {
  const reached = TECHS.filter((tech) => tech.epoch <= epoch);
  if (!showUnresearchedOnly) return reached;
  const fresh = reached.filter(({ id }) => !techsUnlocked.includes(id));
  const shown = new Set(fresh.flatMap(({ id, prerequisites = [] }) => [id, ...prerequisites]));
  return reached.filter(({ id }) => shown.has(id));
}
