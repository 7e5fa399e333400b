import type { BuildingId, PerResource } from '../content/records';
import type { IdeologyCrisis, MechanicEffects } from './records';

// The special rules that some pairs of ideologies bring.

/** Buildings that the country gets for nothing today, among those it could build. */
export function getFreeBuildings(
  { autoBuilds }: MechanicEffects,
  day: number,
  isUnlocked: (id: BuildingId) => boolean,
): BuildingId[] {
  return autoBuilds
    .filter(({ buildingId, intervalDays }) => day > 0 && day % intervalDays === 0 && isUnlocked(buildingId))
    .map(({ buildingId }) => buildingId);
}

/** What comes on top of the day's gains; a loss has no echo. */
export function getResourceEchoes({ resourceEchoes }: MechanicEffects, dailyGains: PerResource): PerResource {
  const echoes: PerResource = {};
  for (const { sourceResource, echoResource, ratio } of resourceEchoes) {
    const gain = dailyGains[sourceResource] ?? 0;
    if (gain > 0) echoes[echoResource] = (echoes[echoResource] ?? 0) + gain * ratio;
  }
  return echoes;
}

const isImmune = ({ crisisImmunities }: MechanicEffects, crisis: IdeologyCrisis): boolean =>
  crisisImmunities.some(({ immuneTo }) => immuneTo === crisis);

/** One point above the crisis. */
const SAFE_STABILITY = 26;
const SAFE_LEGITIMACY = 40;
/** At 100 a stratum rises. */
const SAFE_ORGANIZATION = 99;

export function holdStability(mechanics: MechanicEffects, stability: number): number {
  return isImmune(mechanics, 'on_stability_crisis') ? Math.max(SAFE_STABILITY, stability) : stability;
}

export function holdLegitimacy(mechanics: MechanicEffects, legitimacy: number): number {
  return isImmune(mechanics, 'legitimacy_crisis') ? Math.max(SAFE_LEGITIMACY, legitimacy) : legitimacy;
}

export function holdOrganization(mechanics: MechanicEffects, organization: number): number {
  return isImmune(mechanics, 'class_rebellion') ? Math.min(SAFE_ORGANIZATION, organization) : organization;
}

const MAX_EPOCH_RUSH = 0.5;

/** Factor on the price of the next era. */
export function getEpochRushFactor(epochRush = 0): number {
  return 1 - Math.min(MAX_EPOCH_RUSH, Math.max(0, epochRush));
}
