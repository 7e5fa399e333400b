/*
 * Changes the number of people for one day. It reckons how well they are fed, adds births within
 * the room that maxPop leaves, then takes away famine, starvation and raid losses, each step
 * working on popStructure as the one before left it. The population figure is adjusted on the way,
 * because the famine check and the starvation cap read it, and is finally set anew from the sum of
 * the strata.
 */
import { getPopulationGrowthMultiplier } from '../../content/difficulty';
import { LOG_LINES } from '../../content/log-lines';
import type { StratumId } from '../../content/records';
import { getResourceName } from '../../content/resources';
import { STRATA, STRATUM_IDS } from '../../content/strata';
import { sanitizeAmount, toFiniteNumber } from '../../platform/numbers';
import type { NeedsShortage } from '../contract';
import { addCountedLog, type Day } from '../day';
import { isVitalShortage } from '../rules/shortages';
import { SMALL_POPULATION_THRESHOLD, STRATUM_PRIORITY_ORDER, sumPeople } from '../rules/strata-order';

/** Births a head and day. */
const BIRTH_RATE_PER_CAPITA = 0.001;
/**
 * Children a day for an empty country, before the difficulty's multiplier; it shrinks evenly to 0
 * as the population nears SMALL_POPULATION_THRESHOLD.
 */
const SMALL_POPULATION_BIRTH_BOOST = 0.4;
const STRATUM_GROWTH_RATE = 0.003;
/**
 * Silver a head at which comfort is 1.
 */
const GROWTH_WEALTH_REFERENCE = 200;

/** Births, hunger and what raiders carried off. Every child is born into the unemployed. */
export function growPopulation(day: Day): void {
  const fed = getNeedsFactor(day);
  const births = countBirths(day, fed);
  day.popStructure.unemployed += births;
  // A country already above maxPop keeps its people; the limit merely holds back growth.
  day.population = Math.min(Math.max(day.maxPop, day.population), day.population + births);
  sufferFamine(day);
  sufferStarvation(day);
  if (day.raidPopulationLoss > 0) loseToRaids(day, day.raidPopulationLoss);
  day.population = Math.max(0, Math.floor(sumPeople(day.popStructure)));
}

function getNeedsFactor(day: Day): number {
  let people = 0;
  let satisfied = 0;
  for (const id of STRATUM_IDS) {
    const members = day.popStructure[id];
    if (id === 'official' || !(members > 0)) continue;
    people += members;
    satisfied += members * (day.needsReport[id]?.satisfactionRatio ?? 1);
  }
  const mean = people > 0 ? satisfied / people : 1;
  // Below 0.7 growth falls with the mean: 0.35 gives 0.5, and 0.07 or less gives 0.1.
  return mean >= 0.7 ? 1 : Math.max(0.1, mean / 0.7);
}

function countBirths(day: Day, fed: number): number {
  let room = Math.max(0, day.maxPop - day.population);
  const start = day.params.population;
  let births = 0;
  let accumulator = sanitizeAmount(day.params.birthAccumulator);
  if (room > 0) {
    const multiplier = getPopulationGrowthMultiplier(day.params.difficulty);
    accumulator += start * BIRTH_RATE_PER_CAPITA * multiplier * fed;
    if (start < SMALL_POPULATION_THRESHOLD) {
      accumulator +=
        ((SMALL_POPULATION_BIRTH_BOOST * (SMALL_POPULATION_THRESHOLD - start)) / SMALL_POPULATION_THRESHOLD) *
        multiplier;
    }
    // Whole children are born and the fraction waits in the accumulator; so do those for whom
    // there is no room.
    births = Math.min(room, Math.floor(accumulator));
    accumulator -= births;
    room -= births;
  }
  day.birthAccumulator = accumulator;
  for (const id of STRATUM_IDS) {
    if (room <= 0) break;
    const members = day.popStructure[id];
    // Approval of 25 or less gives no children, 62.5 gives half and 100 gives the full rate.
    const mood = Math.max(0, (day.approval[id] - 25) / 75);
    if (!(members > 0) || mood === 0) continue;
    const comfort = Math.min(2, Math.max(0.3, day.wealth[id] / members / GROWTH_WEALTH_REFERENCE));
    const expected = members * STRATUM_GROWTH_RATE * mood * comfort * (1 + day.bonuses.populationGrowthBonus) * fed;
    // Rounds by chance, so that small strata grow too: 2.4 means 2, and in 40 % of cases 3.
    const born = Math.min(room, Math.max(0, Math.floor(expected) + (Math.random() < expected % 1 ? 1 : 0)));
    births += born;
    room -= born;
  }
  return births;
}

function sufferFamine(day: Day): void {
  if ((day.resources.food ?? 0) > 0) return;
  day.resources.food = 0;
  // Strikes about one foodless day in ten, and spares a country of two people or fewer.
  if (!(Math.random() > 0.9) || day.population <= 2) return;
  const employed = STRATUM_PRIORITY_ORDER.filter((id) => day.popStructure[id] > 0);
  const victim: StratumId | undefined =
    day.popStructure.unemployed > 0 ? 'unemployed' : employed[Math.floor(Math.random() * employed.length)];
  if (!victim) return;
  day.popStructure[victim] = Math.max(0, day.popStructure[victim] - 1);
  day.population -= 1;
  day.logs.push(LOG_LINES.famine.write({}));
}

function sufferStarvation(day: Day): void {
  let deaths = 0;
  for (const id of STRATUM_IDS) {
    const members = day.popStructure[id];
    const history = day.params.classNeedsHistory?.[id] ?? [];
    // Hunger counts only once five days are on record, and officials are exempt.
    if (id === 'official' || !(members > 0) || history.length < 5) continue;
    const shortages = day.needsShortages[id]?.filter(isVitalShortage) ?? [];
    const met = history.slice(-5).reduce((sum, ratio) => sum + toFiniteNumber(ratio, 1), 0) / 5;
    if (shortages.length === 0 || met >= 0.85) continue;
    // Two slopes that meet at 0.5: from 0.5 % just below 0.85 up to 2 %, then on to 10 % at 0. A
    // thousand people at 0.675 lose 12.
    const rate = met < 0.5 ? 0.02 + ((0.5 - met) / 0.5) * 0.08 : 0.005 + ((0.85 - met) / 0.35) * 0.015;
    const dead = Math.min(members, Math.max(1, Math.floor(members * rate)));
    day.popStructure[id] = members - dead;
    deaths += dead;
    addCountedLog(day, describeStarvation(id, shortages, dead));
  }
  // A country doesn't die in a day.
  const cap = Math.max(1, Math.floor(day.population * 0.03));
  // The deaths are already taken off, so those beyond the cap are returned: 10 dead of 100 with a
  // cap of 3 gives back 7.
  if (deaths > cap) giveBack(day, deaths - cap);
  day.starvationDeaths = Math.min(deaths, cap);
}

/** Beside full stores more food helps nobody: what those people lack is the silver for it. */
function describeStarvation(id: StratumId, shortages: readonly NeedsShortage[], dead: number): string {
  const goods = shortages.map(({ resource }) => getResourceName(resource)).join('和');
  const isOnlyTooDear = shortages.every(({ reason }) => reason === 'unaffordable');
  const cure = isOnlyTooDear ? '：市场有货却买不起，可增建就业岗位，或设负人头税发放补贴' : '';
  return LOG_LINES.starvation.write({ stratum: STRATA[id].name, goods, people: dead, cure });
}

function giveBack(day: Day, count: number): void {
  // A stratum that died out gets nobody back; if none is left, the unemployed take all. Seven
  // spared for two strata is three each, and the odd one goes to the first.
  const alive = STRATUM_IDS.filter((id) => id !== 'official' && day.popStructure[id] > 0);
  const first = alive[0] ?? 'unemployed';
  const each = alive.length > 0 ? Math.floor(count / alive.length) : 0;
  for (const id of alive) day.popStructure[id] += each;
  day.popStructure[first] += count - each * alive.length;
}

function loseToRaids(day: Day, losses: number): void {
  const { popStructure } = day;
  const idle = Math.min(popStructure.unemployed, losses);
  popStructure.unemployed -= idle;
  let remaining = losses - idle;
  const total = sumPeople(popStructure) - popStructure.unemployed;
  for (const id of STRATUM_PRIORITY_ORDER) {
    if (remaining <= 0) break;
    const members = popStructure[id];
    if (members <= 0) continue;
    // The share is of what still remains, not of the whole loss, and at least one is taken, so
    // that rounding down doesn't spare small strata. With 20 of 30 people and 3 to lose it is 2.
    const loss = Math.min(members, Math.max(1, Math.floor((members / total) * remaining)));
    popStructure[id] -= loss;
    remaining -= loss;
  }
}
