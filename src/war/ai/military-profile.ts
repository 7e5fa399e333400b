/*
 * Completes a nation's military record so that code working with it finds the fields of the
 * profile filled in. ensureAIMilitaryProfile puts the result into a copy of the nation;
 * completeMilitaryProfile builds it from the stored values and, where these are missing, from
 * epoch, population, strength and doctrine. Force pool and stockpile are completed by helpers in
 * the same way.
 */
import type { PerResource, ResourceId } from '../../content/records';
import { clampFinite, toFiniteNumber } from '../../platform/numbers';
import { getNationAnnualOutput, getNationTreasury } from '../../world/economy/metrics';
import type { Nation, NationMilitary } from '../../world/records';
import type { AIMilitaryProfile } from '../records';
import { AI_CORPS_TARGET_MAX, AI_MILITARY_DOCTRINES, getNationDoctrine } from './doctrines';

type ProfiledNation = Nation & { military: NationMilitary & AIMilitaryProfile };

/** War materials that a nation begins with: for each head, and for each era from the first one that uses them. */
const FIRST_STOCKS: readonly (readonly [ResourceId, perHead: number, perEpoch: number, fromEpoch: number])[] = [
  ['food', 0.9, 0, 0],
  ['wood', 0.2, 5, 0],
  ['stone', 0.1, 2, 0],
  ['copper', 0.06, 3, 1],
  ['iron', 0.08, 4, 2],
  ['cloth', 0.04, 2, 3],
  ['plank', 0.05, 3, 3],
  ['gunpowder', 0.03, 4, 4],
  ['ammunition', 0.04, 5, 5],
  ['steel', 0.03, 3, 5],
  ['coal', 0.02, 2, 5],
];

/** Gives a nation what its military profile still lacks. What it has stays, within bounds. */
export function ensureAIMilitaryProfile(nation: Nation, epoch?: number): ProfiledNation;
export function ensureAIMilitaryProfile<T extends Nation | null | undefined>(nation: T, epoch?: number): T;
export function ensureAIMilitaryProfile(nation: Nation | null | undefined, epoch = 0) {
  // Null and undefined come back unchanged, as the second overload promises.
  if (!nation) return nation;
  // The nation passed in isn't changed, so a caller must keep the returned copy. Nested values
  // such as stored frontPlans are shared with the original.
  return { ...nation, military: completeMilitaryProfile(nation, epoch) };
}

export function completeMilitaryProfile(nation: Nation, epoch: number): ProfiledNation['military'] {
  const stored: NationMilitary = nation.military ?? {};
  const { logistics } = stored;
  const doctrine = getNationDoctrine(nation, epoch);
  // A strength of 0 also becomes 0.8.
  const strength = nation.militaryStrength || 0.8;
  // At epoch 2 and a strength of 0.8 this is 40 + 12 + 14 = 66. Supply discipline is derived from
  // this figure even when another organization is stored: 0.8 + 0.66 * 0.4 = 1.064.
  const organization = 40 + epoch * 6 + Math.round(strength * 18);
  // Written field by field, in one order: copying what was stored takes the engine several times as long.
  return {
    organization: clampFinite(stored.organization, 20, 100, organization),
    doctrine: doctrine.id,
    techLevel: Math.max(
      1,
      toFiniteNumber(stored.techLevel, epoch + Math.round(getNationAnnualOutput(nation, 0) / 6000)),
    ),
    techTags: stored.techTags?.length ? stored.techTags : [...AI_MILITARY_DOCTRINES[doctrine.id].techTags],
    forcePool: completeForcePool(nation, stored.forcePool),
    corpsTemplates: stored.corpsTemplates ?? [],
    logistics: {
      throughput: logistics?.throughput ?? clampFinite(0.8 + epoch * 0.08, 0.6, 2.5),
      flexibility: logistics?.flexibility ?? clampFinite(0.9 + toFiniteNumber(nation.aggression, 0.3) * 0.4, 0.7, 1.6),
      supplyDiscipline: logistics?.supplyDiscipline ?? clampFinite(0.8 + (organization / 100) * 0.4, 0.7, 1.5),
    },
    frontPlans: stored.frontPlans ?? {},
    budgetShare: clampFinite(stored.budgetShare, 0.08, 0.35, nation.isAtWar ? 0.22 : 0.14),
    stockpile: completeStockpile(nation, epoch, stored.stockpile),
    fieldedPower: stored.fieldedPower,
    _lastCorpsCreatedDay: stored._lastCorpsCreatedDay,
    procurement: stored.procurement,
  };
}

function completeForcePool(
  { population, isAtWar }: Nation,
  stored?: Partial<AIMilitaryProfile['forcePool']>,
): AIMilitaryProfile['forcePool'] {
  // One corps for about 180 people, plus one in war, between 1 and 5. For example, 540 people give
  // 3 in peace and 4 in war, while 900 in war would give 6 and are held at 5.
  const fitting = Math.max(1, Math.min(5, Math.round(toFiniteNumber(population, 80) / 180) + (isAtWar ? 1 : 0)));
  return {
    readyUnits: stored?.readyUnits ?? 0,
    activeCorps: stored?.activeCorps ?? 0,
    targetCorps: Math.round(clampFinite(stored?.targetCorps, 1, AI_CORPS_TARGET_MAX, fitting)),
    reserveRatio: clampFinite(stored?.reserveRatio, 0.1, 0.9, isAtWar ? 0.35 : 0.55),
  };
}

function completeStockpile(nation: Nation, epoch: number, stored?: PerResource): PerResource {
  // Copied first, so that filling the gaps doesn't touch the stored stockpile.
  const stockpile = { ...stored };
  const population = toFiniteNumber(nation.population, 100);
  stockpile.silver ??= Math.round(getNationTreasury(nation, 300) * 0.75);
  for (const [id, perHead, perEpoch, fromEpoch] of FIRST_STOCKS) {
    // A stock of 0 counts as present, so what has been used up isn't given again.
    if (stockpile[id] !== undefined) continue;
    // The era share uses the whole epoch number, not the eras since first use: 1000 people at
    // epoch 2 get 80 + 8 = 88 iron. Before its era a material is entered as 0, and if that is
    // stored, later calls keep it.
    stockpile[id] = epoch < fromEpoch ? 0 : Math.max(0, Math.round(population * perHead + epoch * perEpoch));
  }
  return stockpile;
}
