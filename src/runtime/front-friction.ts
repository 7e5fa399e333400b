/*
 * Settles a quiet day on one front: a skirmish costs both sides soldiers, nudges the line and lets
 * either side plunder the other. A front with a battle, or one where no skirmish arises, comes
 * back as the same object and nothing else happens. Otherwise the front is copied and returned
 * with its new records, while corps, casualties, line push, loot and plundered wealth go into the
 * shared WarDay. Losses are booked before wealth is plundered, so the plunder is reckoned with the
 * soldiers who are left.
 */
import { WAR_DAMAGE_CONFIG } from '../content/balance';
import { LOG_LINES } from '../content/log-lines';
import { getCorpsUnitCount } from '../war/corps';
import { calculateWealthPlunder } from '../war/damage';
import { distributeCasualties } from '../war/engagement-day';
import { sumCorpsUnits } from '../war/front-analysis';
import { plunderResourceNode } from '../war/front-zones';
import { addWarScoreBreakdowns, DAILY_SUMMARIES_KEPT } from '../war/fronts';
import type { Corps, FrontSide, WarFront } from '../war/records';
import { resolveFrontSkirmish, type SkirmishResult } from '../war/skirmish';
import { addUnitMaps } from '../war/units';
import { roundTo } from '../world/economy/rounding';
import { findNation } from './payload';
import { destroyBuildings, getBuildingDisplayName } from './war-damage';
import { addCorpsLosses, addTo, getFrontSides, listFrontCorps, type WarDay } from './war-day';

const FRICTION_LOG_LENGTH = 10;
const FACTORS_SHOWN = 4;

/** Patrols clash where no battle is fought, and whoever stands in the other's land plunders it. */
export function applyFrontFriction(war: WarDay, front: WarFront): WarFront {
  if (war.battles.some(({ frontId }) => frontId === front.id)) return front;
  const { own, enemy, enemyId } = getFrontSides(front);
  // Both lists hold the corps as they stood before the clash; spreadCasualties puts reduced copies
  // into war.corps and leaves these lists alone.
  const [ownCorps, enemyCorps] = [listFrontCorps(war.corps, front, own), listFrontCorps(war.corps, front, enemy)];
  const skirmish = resolveFrontSkirmish(front, ownCorps, enemyCorps, war.today, front.posture);
  if (!skirmish) return front;
  const { casualties, advanceDelta, events } = skirmish;
  spreadCasualties(war, ownCorps, casualties.player);
  spreadCasualties(war, enemyCorps, casualties.enemy);
  addTo(war.casualties, enemyId, casualties.enemy);
  // The skirmish measures its advance from the player's side, linePush from the attacker's. With
  // the player defending, an advance of 0.5 is added as -0.5.
  addTo(war.linePush, front.id, own === 'attacker' ? advanceDelta : -advanceDelta);
  if (events[0]) {
    const { player: ours, enemy: theirs } = casualties;
    war.edit.log(LOG_LINES.skirmish.write({ event: events[0].text, ours, theirs }));
  }
  // Must follow the two spreadCasualties calls: it lists the corps afresh from war.corps and
  // compares the survivors.
  plunderWealth(war, front);
  const after = recordSkirmish(front, skirmish, war.today);
  return plunderStores(war, after, skirmish);
}

/** Larger corps lose more; the last one bears the rest. */
function spreadCasualties(war: WarDay, corpsList: readonly Corps[], total: number): void {
  const units = sumCorpsUnits(corpsList);
  let left = total;
  for (const [index, corps] of corpsList.entries()) {
    const isLast = index === corpsList.length - 1;
    // Shares are rounded down and the last corps takes what is left, so the sum is exact: 5 dead
    // among three corps of 10 units make 1, 1 and 3. With an empty list the loop never reaches
    // this division.
    const fallen = isLast ? left : Math.floor((total * getCorpsUnitCount(corps)) / units);
    if (fallen <= 0) continue;
    left -= fallen;
    const { nextUnits, losses } = distributeCasualties(corps.units, fallen);
    war.corps.set(corps.id, { ...corps, units: nextUnits });
    if (!corps.isAI) war.corpsLosses = addCorpsLosses(war.corpsLosses, corps.id, losses);
  }
}

function recordSkirmish(front: WarFront, skirmish: SkirmishResult, day: number): WarFront {
  const { events, economicDamage, warScoreBreakdown, advanceDelta, factors } = skirmish;
  const damage = front.economicDamageBreakdown;
  const { phase, contestedZone, supplyState, pressure } = front;
  const summary = {
    day,
    lineVelocity: roundTo(advanceDelta, 2),
    phase,
    contestedZone,
    supplyState: supplyState.player,
    pressure,
    factors: factors.slice(0, FACTORS_SHOWN),
  };
  return {
    ...front,
    frictionLog: addFriction(front, ...events),
    economicDamageBreakdown: {
      supplyLineDamage: damage.supplyLineDamage + economicDamage.supplyLineDamage,
      productionLoss: damage.productionLoss + economicDamage.productionLoss,
      infrastructureLoss: damage.infrastructureLoss + economicDamage.infrastructureLoss,
      civilianPressure: damage.civilianPressure + economicDamage.civilianPressure,
    },
    warScoreBreakdown: addWarScoreBreakdowns(front.warScoreBreakdown, warScoreBreakdown),
    frontDailySummary: [...front.frontDailySummary, summary].slice(-DAILY_SUMMARIES_KEPT),
  };
}

/**
 * A front without a log starts from an empty one. With 9 old entries and 2 new ones, the oldest
 * drops out to keep 10.
 */
function addFriction({ frictionLog = [] }: WarFront, ...events: SkirmishResult['events']): SkirmishResult['events'] {
  return [...frictionLog, ...events].slice(-FRICTION_LOG_LENGTH);
}

/** The player's troops destroy what they find; the enemy's also carry it home. */
function plunderStores(war: WarDay, front: WarFront, skirmish: SkirmishResult): WarFront {
  const { autoPlunderNodeId, reverseAutoPlunderNodeId } = skirmish;
  const { own, enemy } = getFrontSides(front);
  let after = front;
  // Reads and replaces the outer variable instead of the front passed in, so the second raid
  // starts from what the first has left and neither undoes the other's changes.
  const plunder = (nodeId: string, side: FrontSide, story: string) => {
    const { front: plundered, loot, destruction } = plunderResourceNode(after, nodeId, side, 1);
    after = plundered;
    if (destruction) {
      const { buildingId, ownerId } = destruction;
      destroyBuildings(war.edit, ownerId, { [buildingId]: 1 });
      const text = story + getBuildingDisplayName(buildingId);
      after = { ...after, frictionLog: addFriction(after, { text, day: war.today }) };
    }
    return loot;
  };
  // The loot of the player's raid is dropped here; only the enemy's is added to war.loot.
  if (autoPlunderNodeId) plunder(autoPlunderNodeId, own, '前线破袭摧毁了一处');
  if (reverseAutoPlunderNodeId) {
    war.loot = addUnitMaps(war.loot, plunder(reverseAutoPlunderNodeId, enemy, '敌军破袭摧毁了我方一处'));
  }
  return after;
}

/**
 * Only collects the amounts in taken and lost; neither the nation's wealth nor the treasury
 * changes here. Each calculation names as side the one whose wealth is at stake, so the unit ratio
 * is turned round for the second.
 */
function plunderWealth({ edit, corps, taken, lost }: WarDay, front: WarFront): void {
  const { own, enemy, enemyId } = getFrontSides(front);
  const nation = findNation(edit, enemyId);
  if (!nation) return;
  const { linePosition } = front;
  const ownUnits = sumCorpsUnits(listFrontCorps(corps, front, own));
  const enemyUnits = sumCorpsUnits(listFrontCorps(corps, front, enemy));
  const gain = calculateWealthPlunder({
    targetWealth: nation.wealth,
    linePosition,
    side: enemy,
    unitRatio: compareUnits(ownUnits, enemyUnits),
  });
  if (gain.wealthPlundered > 0) taken.push({ ...gain, enemyId });
  const loss = calculateWealthPlunder({
    targetWealth: edit.game.resources.silver,
    linePosition,
    side: own,
    unitRatio: compareUnits(enemyUnits, ownUnits),
    efficiencyOverride: WAR_DAMAGE_CONFIG.REVERSE_PLUNDER_EFFICIENCY,
  });
  if (loss.wealthPlundered > 0) lost.push({ ...loss, enemyId });
}

/** Plunderers for each defender. */
function compareUnits(plunderers: number, defenders: number): number {
  // 30 plunderers against 20 defenders give 1.5. With nobody to defend, a fixed 5 or 0.2 stands in
  // for a division by zero.
  if (defenders > 0) return plunderers / defenders;
  return plunderers > 0 ? 5 : 0.2;
}
