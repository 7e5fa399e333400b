import { parseArgs } from 'node:util';
import { getScenarioById, getScenarios } from '../../src/state/scenarios';

interface PlayOptions {
  difficulty: string;
  /** A start scenario in place of the first hut. */
  scenarioId?: string;
  /** A ready country of this era in place of a new one. */
  era?: number;
  years: number;
  player: string;
  seed: number;
  /** Days between two lines of the table. */
  every: number;
  untilNextEra: boolean;
  /** Looks each day for what no country may come to. */
  check: boolean;
  /** Where to read or write a stored game. */
  from?: string;
  save?: string;
}

export function readOptions(args: readonly string[]): PlayOptions {
  const { values } = parseArgs({
    args: [...args],
    options: {
      difficulty: { type: 'string', default: 'easy' },
      scenario: { type: 'string' },
      era: { type: 'string' },
      years: { type: 'string', default: '5' },
      player: { type: 'string', default: 'steady' },
      seed: { type: 'string', default: '1' },
      every: { type: 'string' },
      'until-next-era': { type: 'boolean', default: false },
      check: { type: 'boolean', default: false },
      from: { type: 'string' },
      save: { type: 'string' },
    },
  });
  if (values.scenario !== undefined && !getScenarioById(values.scenario)) {
    const known = getScenarios().map(({ id }) => id);
    throw new Error(`Unknown scenario: ${values.scenario} (${known.join(', ')})`);
  }
  const years = Number(values.years);
  return {
    difficulty: values.difficulty,
    scenarioId: values.scenario,
    era: values.era === undefined ? undefined : Number(values.era),
    years,
    player: values.player,
    seed: Number(values.seed),
    every: Number(values.every ?? (years > 5 ? 360 : 30)),
    untilNextEra: values['until-next-era'],
    check: values.check,
    from: values.from,
    save: values.save,
  };
}
