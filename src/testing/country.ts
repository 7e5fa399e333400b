/*
 * Builds random but playable game stores, so that tests can run the rules over many different
 * countries. The epoch bounds the draw: it limits buildings, techs and trading partners and scales
 * the size of the population. A real new game is laid out first, then policies, government and
 * foreign relations are drawn onto the same store, each step reading what earlier ones left there.
 * The draws here come from Math.random, so a test that seeds it beforehand gets the same ones
 * again.
 */
import { getMaxUpgradeLevel } from '../content/building-upgrades';
import { BUILDINGS } from '../content/buildings';
import { EPOCHS } from '../content/epochs';
import type { BuildingId, LevelCounts, PerStratum, ResourceId } from '../content/records';
import { RESOURCE_IDS } from '../content/resources';
import { STRATUM_IDS } from '../content/strata';
import { TECHS } from '../content/techs';
import { generateOfficialCandidate } from '../government/officials/candidates';
import { hireOfficial } from '../government/officials/hiring';
import { getTemporaryDecrees } from '../government/reform-decrees';
import { IDEOLOGIES } from '../ideology/catalogue';
import { editGame } from '../runtime/game-edit';
import { startWarAgainstPlayer } from '../runtime/war-runtime';
import type { GameStore } from '../state/game-store';
import { createForeignInvestment, createOverseasInvestment } from '../world/investment/holdings';
import { game } from './game';

/**
 * A whole number from 0 to `most`, both included: `upTo(5)` gives 0 to 5.
 */
const upTo = (most: number): number => Math.floor(Math.random() * (most + 1));
/**
 * The list must not be empty: the cast would pass undefined off as an element.
 */
const pick = <T>(list: readonly T[]): T => list[upTo(list.length - 1)] as T;
/**
 * Each element is kept or dropped by its own throw, so `share` is a chance and not an exact
 * portion; the result may be empty.
 */
const someOf = <T>(list: readonly T[], share: number): T[] => list.filter(() => Math.random() < share);
/**
 * `value` is called anew for each key, so the keys get independent numbers.
 */
const draw = <K extends string>(keys: readonly K[], value: () => number): Record<K, number> =>
  Object.fromEntries(keys.map((key) => [key, value()])) as Record<K, number>;

/** Levels that a building can't have would make a save look like one from before levels were counted. */
function drawLevels(id: BuildingId): LevelCounts {
  // Cutting the list keeps the keys within the highest level: with a maximum of 1 only `{ 1: n }`
  // is left, with 0 an empty record.
  const levels = [upTo(5), upTo(5)].slice(0, getMaxUpgradeLevel(id));
  return Object.fromEntries(levels.map((count, index) => [index + 1, count]));
}

/** A country of an era as the dice will have it: rich or starving, taxed or subsidised, at war or at peace. */
export function drawCountry(epoch: number): GameStore {
  const buildings = BUILDINGS.filter((building) => building.epoch <= epoch).map(({ id }) => id);
  // About one stratum in five is emptied on purpose; the others reach up to 20 * (epoch + 1)²,
  // which is 180 in epoch 2.
  const popStructure: PerStratum = draw(STRATUM_IDS, () => (Math.random() < 0.2 ? 0 : upTo(20 * (epoch + 1) ** 2)));
  // Must come before the store is made, since the population below is the sum of this record.
  popStructure.official = 0;
  const store = game({
    epoch,
    techsUnlocked: TECHS.filter((tech) => tech.epoch <= epoch).map(({ id }) => id),
    buildings: draw(someOf(buildings, 0.7), () => upTo(10 * (epoch + 1))),
    buildingUpgrades: Object.fromEntries(someOf(buildings, 0.4).map((id) => [id, drawLevels(id)])),
    popStructure,
    population: Object.values(popStructure).reduce((sum, count) => sum + count, 0),
    classWealth: draw(STRATUM_IDS, () => (Math.random() < 0.2 ? 0 : upTo(10 ** upTo(6)))),
    classApproval: draw(STRATUM_IDS, () => upTo(100)),
    rulingCoalition: someOf(STRATUM_IDS, 0.3),
    stability: upTo(100),
    legitimacy: upTo(100),
    daysElapsed: upTo(2000),
  });
  // The exponent is drawn first, so small and huge stocks are equally likely: an exponent of 3
  // gives 0 to 1000, one of 5 gives 0 to 100000.
  store.setResources(draw(RESOURCE_IDS, () => (Math.random() < 0.3 ? 0 : upTo(10 ** upTo(5)))));
  drawPolicies(store);
  // Reads the population, market and day from the store, so these must have been set by now.
  drawGovernment(store, epoch);
  drawWorld(store, epoch);
  return store;
}

function drawPolicies(store: GameStore): void {
  // Ranges from -0.4 up to 0.6, so about two in five are negative. Each call draws a new set,
  // which keeps export and import tariffs apart.
  const tariffs = (): Record<ResourceId, number> => draw(RESOURCE_IDS, () => Math.random() - 0.4);
  store.set({
    taxPolicies: {
      headTaxRates: draw(STRATUM_IDS, () => 1.5 * Math.random() - 0.5),
      resourceTaxRates: draw(RESOURCE_IDS, () => Math.random() - 0.3),
      businessTaxRates: draw(
        BUILDINGS.map(({ id }) => id),
        () => Math.random() - 0.4,
      ),
      exportTariffMultipliers: tariffs(),
      importTariffMultipliers: tariffs(),
      resourceTariffMultipliers: {},
    },
    priceControls: {
      enabled: Math.random() < 0.5,
      governmentBuyPrices: { food: 2, cloth: 0 },
      governmentSellPrices: { food: 1, ale: 20 },
    },
    militaryWageRatio: 2 * Math.random(),
    army: { militia: upTo(50), archer: upTo(50) },
  });
}

function drawGovernment(store: GameStore, epoch: number): void {
  const { market, popStructure } = store.getState();
  let officials = store.getState().officials;
  // Each hire works on the list that the previous one returned; a refused candidate leaves it as
  // it was. The store sees the result only in the `set` below, so fewer officials than throws may
  // take office.
  for (let i = upTo(6); i > 0; i -= 1) {
    const candidate = generateOfficialCandidate(epoch, popStructure, {}, market, null, i);
    const hired = hireOfficial(candidate.id, [candidate], officials, 99, store.getState().daysElapsed);
    if (hired.success) officials = hired.newOfficials;
  }
  const ideologies = someOf(IDEOLOGIES, 0.05);
  // The decrees end on day 1e6, while the country is at most 2000 days old, so none has run out at
  // the start.
  const decrees = someOf(Object.values(getTemporaryDecrees()), 0.3);
  store.set({
    officials: officials.map((official) => ({
      ...official,
      wealth: upTo(10 ** upTo(6)),
      propertyPolicy: pick(['private', 'high_salary', 'state_managed'] as const),
      _propertySummary: { byBuilding: { farm: 2 }, byBuildingLevel: { farm: { 0: 1, 1: 1 } }, totalCount: 2 },
    })),
    officialCapacity: 10,
    ministerAssignments: {
      ...store.getState().ministerAssignments,
      industry: officials[0]?.id ?? null,
      agriculture: officials[1]?.id ?? null,
    },
    ministerAutoExpansion: { industry: true, agriculture: true },
    equippedIdeologies: ideologies.map(({ id }) => id),
    ideologyCollection: ideologies.map(({ id }) => ({ id, level: 1 + upTo(2), discoveredDay: 0 })) as never,
    activeDecrees: Object.fromEntries(decrees.map(({ id, effects }) => [id, { startDay: 0, endDay: 1e6, effects }])),
  });
}

function drawWorld(store: GameStore, epoch: number): void {
  // A nation without `appearEpoch` counts as present from epoch 0. Later steps use just the ids of
  // these partners, so the list stays valid after the nations are replaced.
  const partners = store
    .getState()
    .nations.filter(({ id, appearEpoch = 0 }) => id !== 'player' && appearEpoch <= epoch);
  store.set({
    nations: store.getState().nations.map((nation) => ({
      ...nation,
      discovered: true,
      relation: upTo(100),
      vassalOf: Math.random() < 0.1 ? 'player' : null,
      treaties: Math.random() < 0.3 ? [{ type: 'trade_agreement', direction: 'player_to_ai', endDay: 1e6 }] : [],
    })),
    overseasInvestments: Array.from({ length: upTo(12) }, () =>
      createOverseasInvestment({ buildingId: 'farm', targetNationId: pick(partners).id, ownerStratum: 'merchant' }),
    ).filter((investment) => investment !== null),
    foreignInvestments: Array.from({ length: upTo(12) }, () =>
      createForeignInvestment({ buildingId: pick(BUILDINGS).id, ownerNationId: pick(partners).id }),
    ).filter((investment) => investment !== null),
  });
  // Wars come last, so that they start from nations that already have their drawn relation and
  // treaties.
  for (const { id } of someOf(partners, 0.15)) startWarAgainstPlayer(editGame(store), id, { showEvent: false });
}

export const ERAS: readonly number[] = EPOCHS.map(({ id }) => id);
