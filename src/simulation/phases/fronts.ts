import type { ResourceId } from '../../content/records';
import { sumDestroyedBuildings } from '../../war/damage';
import { calculateFrontSupplyEffects } from '../../war/front-effects';
import type { Day } from '../day';
import { isFightingOn } from '../rules/world-day';

/** Some of the country works and pays its taxes whatever happens at the fronts. */
const MAX_PENALTY = 0.8;
/** A day's income, as a share of everything in store. */
const INCOME_SHARE = 0.1;

/** What the wars on its own soil cost the country today. */
export function sufferFronts(day: Day): void {
  const fronts = (day.params.activeFronts ?? []).filter((front) => isFightingOn(front, 'player'));
  day.playerFrontCount = fronts.length;
  if (fronts.length === 0) return;
  let income = 0;
  for (const id in day.resources) income += (day.resources[id as ResourceId] ?? 0) * INCOME_SHARE;
  let production = 0;
  let taxes = 0;
  for (const front of fronts) {
    const { productionPenalty, taxEfficiencyPenalty } = calculateFrontSupplyEffects(front, 'player', income);
    production += productionPenalty;
    taxes += taxEfficiencyPenalty;
  }
  day.frontlineProductionPenalty = Math.min(MAX_PENALTY, production);
  day.frontlineTaxPenalty = Math.min(MAX_PENALTY, taxes);
  day.warDamagedBuildings = sumDestroyedBuildings(fronts);
}
