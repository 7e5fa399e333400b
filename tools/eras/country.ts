import type { PerResource } from '../../src/content/records';
import type { GameState } from '../../src/state/game-state';
import type { GameStore } from '../../src/state/game-store';
import lines from './countries.jsonl?raw';

/** What a country is made of. Its books, histories and the armies of the world follow from it within days. */
const PARTS = [
  'epoch',
  'daysElapsed',
  'techsUnlocked',
  'buildings',
  'buildingUpgrades',
  'population',
  'popStructure',
  'maxPop',
  'maxPopBonus',
  'resources',
  'classWealth',
  'classApproval',
  'rulingCoalition',
  'stability',
  'legitimacy',
  'taxPolicies',
  'army',
  'equippedIdeologies',
  'ideologyCollection',
  'ideologyScore',
  'ideologyScoreSpent',
  'ideologyMilestones',
  'turningPoints',
] as const satisfies readonly (keyof GameState)[];

type Parts = Pick<GameState, (typeof PARTS)[number]>;
type NationFigures = readonly [epoch: number, population: number, wealth: number, relation: number];

interface Country extends Parts {
  prices: PerResource;
  /** By id. */
  nations: Record<string, NationFigures>;
}

/** A line of the file: a country as it stands, its figures cut to what matters of them. */
export function recordCountry(game: GameState): string {
  const country: Country = {
    ...(Object.fromEntries(PARTS.map((part) => [part, game[part]])) as unknown as Parts),
    prices: game.market.prices,
    nations: Object.fromEntries(
      game.nations
        .filter(({ discovered, isRebelNation }) => discovered && !isRebelNation)
        .map(({ id, epoch = 0, population, wealth, relation }) => [id, [epoch, population, wealth, relation]]),
    ),
  };
  const shorten = (_: string, value: unknown): unknown =>
    typeof value === 'number' && !Number.isInteger(value) ? Number(value.toPrecision(4)) : value;
  return JSON.stringify(country, shorten);
}

/** Puts the country of an era into a game that has just begun. */
export function settleCountry(store: GameStore, epoch: number): void {
  const line = lines.split('\n')[epoch];
  if (!line) throw new Error(`No country of era ${epoch}`);
  const { resources, prices, nations, ...country } = JSON.parse(line) as Country;
  const { market, nations: known } = store.getState();
  store.set({
    ...country,
    market: { ...market, prices: { ...market.prices, ...prices } },
    nations: known.map((nation) => {
      const figures = nations[nation.id];
      if (!figures) return nation;
      const [era, population, wealth, relation] = figures;
      return {
        ...nation,
        discovered: true,
        epoch: era,
        population,
        wealth,
        relation,
        economyTraits: { ...nation.economyTraits, ownBasePopulation: population, ownBaseWealth: wealth },
        // Else the first day would give it a size drawn anew.
        foreignPower: { ...nation.foreignPower, initializedAtTick: country.daysElapsed },
      };
    }),
  });
  store.setResources(resources, { audit: false });
}
