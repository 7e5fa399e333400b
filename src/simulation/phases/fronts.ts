import { sumDestroyedBuildings } from '../../war/damage';
import { calculateFrontPenalties } from '../../war/front-effects';
import type { Day } from '../day';
import { isFightingOn } from '../rules/world-day';

/** Some of the country works and pays its taxes whatever happens at the fronts. */
const MAX_PENALTY = 0.8;

/** What the wars on its own soil cost the country today. */
export function sufferFronts(day: Day): void {
  const fronts = (day.params.activeFronts ?? []).filter((front) => isFightingOn(front, 'player'));
  day.playerFrontCount = fronts.length;
  if (fronts.length === 0) return;
  let production = 0;
  let taxes = 0;
  for (const front of fronts) {
    const penalties = calculateFrontPenalties(front, 'player');
    production += penalties.production;
    taxes += penalties.taxes;
  }
  day.frontlineProductionPenalty = Math.min(MAX_PENALTY, production);
  day.frontlineTaxPenalty = Math.min(MAX_PENALTY, taxes);
  if (day.fullBreakdowns) day.warDamagedBuildings = sumDestroyedBuildings(fronts);
}
