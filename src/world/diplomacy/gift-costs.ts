import { toFiniteNumber } from '../../platform/numbers';

// What it costs to win a nation over, or to set it against another.

function shareWithin(base: number, rate: number, min: number, max: number): number {
  return Math.max(min, Math.min(max, Math.floor(base * rate)));
}

function poorer(a: number | undefined, b: number | undefined): number {
  return Math.min(toFiniteNumber(a), toFiniteNumber(b));
}

/** Silver that the player's gift to a nation costs unless it names an amount. */
export function calculateGiftCost(playerWealth?: number, nationWealth?: number): number {
  return shareWithin(poorer(playerWealth, nationWealth), 0.05, 100, 500_000);
}

/** Silver that a computer nation gives; a receiver without wealth doesn't lower it. */
export function calculateAIGiftAmount(giverWealth?: number, receiverWealth?: number): number {
  const base = receiverWealth ? poorer(giverWealth, receiverWealth) : toFiniteNumber(giverWealth);
  return shareWithin(base, 0.02, 30, 10_000);
}

/** Price of the gift that mends a cooled alliance. */
export function calculateAllyGiftCost(wealth?: number, otherWealth = wealth): number {
  return shareWithin(poorer(wealth, otherWealth), 0.03, 80, 300_000);
}

/** Silver that setting a nation against a third one costs. */
export function calculateProvokeCost(playerWealth?: number, nationWealth?: number): number {
  return shareWithin(poorer(playerWealth, nationWealth), 0.03, 150, 300_000);
}
