import type { ResourceId, StratumId } from '../../content/records';
import type { AnnualReport, AnnualSnapshot, LaterYearChanges, MetricChange } from '../../report/records';

// What the sections of the yearly report pick out of its figures.

/** The stocks that moved, the largest move first. */
export const listMovedStocks = ({ resources }: LaterYearChanges): [ResourceId, MetricChange][] =>
  (Object.entries(resources) as [ResourceId, MetricChange][])
    .filter(([, { delta }]) => delta !== 0)
    .sort(([, one], [, other]) => Math.abs(other.delta) - Math.abs(one.delta));

const listLargest = <Id extends string>(amounts: Partial<Record<Id, number>>): [Id, number][] =>
  (Object.entries(amounts) as [Id, number][]).filter(([, amount]) => amount > 0).sort(([, a], [, b]) => b - a);

/** The treasury has a section of its own. */
export const listTopStocks = ({ resources }: AnnualSnapshot): [ResourceId, number][] =>
  listLargest(resources)
    .filter(([id]) => id !== 'silver')
    .slice(0, 5);

export const listPeople = ({ popStructure }: AnnualSnapshot): [StratumId, number][] => listLargest(popStructure);

interface TechNews {
  heading: string;
  names: string[];
  /** How many there were, when not all are named. */
  total?: number;
}

/** The technologies that the report names; the snapshot remembers the last five. */
export function listTechNews({ current, changes }: AnnualReport): TechNews | null {
  const names = current.recentTechs.map(({ name }) => name);
  const found = changes.isFirstYear ? 3 : changes.tech.techsUnlocked.delta;
  if (names.length === 0 || found <= 0) return null;
  if (changes.isFirstYear) return { heading: '最近研发', names: names.slice(-found) };
  return { heading: '本年新科技', names: names.slice(-found), total: found > 5 ? found : undefined };
}
