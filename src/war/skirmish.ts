/*
 * Decides whether a small border fight breaks out on a front on a given day, and reckons its
 * losses, score, ground, plunder and economic damage. resolveFrontSkirmish first rules out quiet
 * days, then measures both forces, sets how many of them engage, and draws a story whose intensity
 * and bias shape the losses. Score and advance follow from those losses, while raid damage comes
 * from the corps' raid power and plunder from where the line stands. The front and the corps are
 * only read, so applying the result is left to the caller. Random draws mean that the same input
 * can give different results.
 */
import { drawBetween, drawWhole, pickOne } from '../platform/dice';
import { clampFinite, sanitizeAmount } from '../platform/numbers';
import { roundTo } from '../world/economy/rounding';
import { mergeCorpsUnits } from './corps';
import { sumCorpsUnits, sumTaskWeightedPower } from './front-analysis';
import { getPlayerFrontSide, getZoneAt } from './front-line';
import { type FrontPosture, getPostureModifiers } from './front-postures';
import type { Corps, FrontEconomicDamage, FrontFactor, FrontPostureId, WarFront, WarScoreBreakdown } from './records';
import { forEachUnit, stochasticRound } from './units';

// Small fights along the border on some of the days without a battle. All figures are the player's view.

export interface SkirmishResult {
  events: { text: string; day: number }[];
  casualties: { player: number; enemy: number };
  warScoreDelta: number;
  /** Ground that the player's side gains. */
  advanceDelta: number;
  /** A store of the enemy that the player's troops empty. */
  autoPlunderNodeId: string | null;
  /** A store of the player that the enemy's troops empty. */
  reverseAutoPlunderNodeId: string | null;
  factors: FrontFactor[];
  economicDamage: FrontEconomicDamage;
  warScoreBreakdown: WarScoreBreakdown;
}

interface SkirmishNarrative {
  text: string;
  /** Above 0 the enemy loses more, below 0 the player. */
  playerBias: number;
  intensity: number;
}

const SKIRMISH_NARRATIVES: readonly SkirmishNarrative[] = [
  { text: '边境巡逻队遭遇敌方斥候，发生小规模交火', playerBias: 0, intensity: 1 },
  { text: '小股敌军试图渗透我方防线…被哨兵击退', playerBias: 0.3, intensity: 1 },
  { text: '我方骑兵对敌方补给线发起骚扰', playerBias: 0.5, intensity: 1.2 },
  { text: '敌方游击队袭击我方前沿哨所', playerBias: -0.3, intensity: 1.1 },
  { text: '双方前哨阵地争夺，各有伤亡', playerBias: 0, intensity: 1.3 },
  { text: '我方侦察兵探查到敌军调动，趁机伏击', playerBias: 0.4, intensity: 1.2 },
  { text: '敌方炮火零星轰击我方阵地', playerBias: -0.2, intensity: 0.8 },
  { text: '夜间交火，双方互有斥候伤亡', playerBias: 0, intensity: 0.9 },
  { text: '我方工兵破坏了敌方一处前沿工事', playerBias: 0.6, intensity: 1.4 },
  { text: '敌方派遣使者试探停战意向…被我方拒绝', playerBias: 0.1, intensity: 0.3 },
];

interface SkirmishRule {
  /** Days from one skirmish to the next. */
  interval: number;
  /**
   * Multiplies the size of the fight before countEngaged puts its bounds on it, so in small fights
   * it may change nothing.
   */
  scale: number;
  /**
   * Factors on the fallen of either side, applied before the narrative's bias.
   */
  playerLosses: number;
  enemyLosses: number;
}

/** What the player's posture makes of the border. */
const SKIRMISH_RULES: Readonly<Record<FrontPostureId, SkirmishRule>> = {
  offensive: { interval: 2, scale: 1.15, playerLosses: 1.2, enemyLosses: 1.5 },
  balanced: { interval: 4, scale: 1, playerLosses: 1, enemyLosses: 1 },
  attrition: { interval: 5, scale: 0.75, playerLosses: 0.5, enemyLosses: 0.5 },
  raid: { interval: 3, scale: 0.9, playerLosses: 1, enemyLosses: 1.1 },
};

/** Days of quiet after a front has opened. */
const QUIET_DAYS = 3;
const PLUNDER_CHANCE = 0.3;

interface BorderForce {
  units: number;
  attack: number;
  defense: number;
}

/** null: all is quiet today. */
export function resolveFrontSkirmish(
  front: WarFront,
  playerCorps: readonly Corps[],
  enemyCorps: readonly Corps[],
  day: number,
  playerPosture?: string,
): SkirmishResult | null {
  if (playerCorps.length === 0 || enemyCorps.length === 0) return null;
  const openingDay = Math.max(front.startDay, front.createdDay);
  // The later of the two dates counts. A front opened on day 10 is quiet through day 12 and may
  // fight from day 13; an opening day of 0 skips the wait.
  if (openingDay > 0 && day - openingDay < QUIET_DAYS) return null;
  const posture = getPostureModifiers(playerPosture);
  // Looked up by the id of the resolved posture, since playerPosture may be absent or any string.
  const rule = SKIRMISH_RULES[posture.id];
  const player = measureBorderForce(playerCorps);
  const enemy = measureBorderForce(enemyCorps);
  // At least 1, because the force ratio below divides by it.
  const smaller = Math.max(1, Math.min(player.units, enemy.units));
  const larger = Math.max(player.units, enemy.units);
  if ((day + getFrontCode(front)) % getInterval(rule, larger / smaller) !== 0) return null;

  const narrative = pickOne(SKIRMISH_NARRATIVES);
  const corpsCount = playerCorps.length + enemyCorps.length;
  const engaged = countEngaged(calculateScale(front, corpsCount, player.units + enemy.units, rule), smaller, larger);
  // One rate serves both sides, so a fierce story or posture raises the losses of both alike.
  const rate = drawBetween(0.002, 0.006) * narrative.intensity * posture.attritionMod;
  // With equal forces both sides take the larger figure, so neither gains from the order of the
  // comparison.
  const playerEngaged = player.units >= enemy.units ? engaged.larger : engaged.smaller;
  const enemyEngaged = enemy.units >= player.units ? engaged.larger : engaged.smaller;
  // Each side's losses come from the other side's engaged troops. A bias of 0.5 multiplies enemy
  // losses by 1.5 and leaves the player's factor at 1; a bias of -0.3 gives the player 1.3 and the
  // enemy 1.
  const casualties = {
    player: countLosses(enemy, enemyEngaged, player, rate, [rule.playerLosses, 1 - Math.min(0, narrative.playerBias)]),
    enemy: countLosses(player, playerEngaged, enemy, rate, [rule.enemyLosses, 1 + Math.max(0, narrative.playerBias)]),
  };

  const warScoreDelta = scoreLosses(casualties);
  const raid = compareRaids(playerCorps, enemyCorps, player.units + enemy.units, posture);
  const lead = casualties.enemy - casualties.player;
  // The raid balance keeps its sign in the war score, but the damage figures use its size, so they
  // arise whichever side raids harder. Civilian pressure starts once the line is more than 10 from
  // the middle: at 75 it is 0.2 × 15 = 3.
  return {
    events: [{ text: narrative.text, day }],
    casualties,
    warScoreDelta,
    advanceDelta: calculateAdvance(casualties),
    ...findPlunderedNodes(front),
    factors: [
      {
        label: '边境摩擦',
        value: lead > 0 ? 0.6 : -0.6,
        kind: lead > 0 ? 'positive' : lead < 0 ? 'negative' : 'neutral',
      },
      { label: '袭扰强度', value: roundTo(Math.max(0, raid) / 40, 2), kind: raid > 0 ? 'positive' : 'neutral' },
    ],
    economicDamage: {
      supplyLineDamage: Math.round(0.08 * Math.abs(raid)),
      productionLoss: Math.round(0.05 * Math.abs(raid)),
      infrastructureLoss: Math.round(0.03 * Math.abs(raid)),
      civilianPressure: Math.round(0.2 * Math.max(0, Math.abs(front.linePosition - 50) - 10)),
    },
    warScoreBreakdown: { battle: 0, advance: warScoreDelta, economic: Math.round(raid / 25), homeland: 0 },
  };
}

function measureBorderForce(corps: readonly Corps[]): BorderForce {
  const force = { units: sumCorpsUnits(corps), attack: 0, defense: 0 };
  // Attack and defense are totals over all units, not averages, so countLosses divides them by the
  // unit count.
  forEachUnit(mergeCorpsUnits(corps), ({ attack, defense }, count) => {
    force.attack += attack * count;
    force.defense += defense * count;
  });
  return force;
}

/** Fronts have their skirmishes on different days. */
function getFrontCode({ id }: WarFront): number {
  // The sum of the character codes shifts the calendar. The id "f1" gives 102 + 49 = 151, so with
  // an interval of 4 it fights on days 1, 5 and 9.
  let code = 0;
  for (let index = 0; index < id.length; index += 1) code += id.charCodeAt(index);
  return code;
}

/** Unequal neighbours clash more often. */
function getInterval({ interval }: SkirmishRule, forceRatio: number): number {
  if (forceRatio < 2) return interval;
  // Never below 2, so no front fights daily. An interval of 5 becomes 4 at twice the force and 3
  // at three times; an interval of 2 stays as it is.
  return Math.max(2, Math.floor(interval * (forceRatio >= 3 ? 0.75 : 0.85)));
}

function calculateScale(front: WarFront, corpsCount: number, units: number, { scale }: SkirmishRule): number {
  const era = 1 + 0.15 * sanitizeAmount(front.epoch);
  const depth = Math.abs(front.linePosition - 50) >= 15 ? 1.15 : 1;
  // Grows more slowly than the number of corps or units. Four corps with 2500 units, all other
  // factors at 1, give 2.713 × 50, rounded to 136.
  return Math.round(corpsCount ** 0.72 * Math.sqrt(units) * era * depth * scale);
}

/** How many of each side fight. */
function countEngaged(scale: number, smaller: number, larger: number): { smaller: number; larger: number } {
  // The upper bound is itself at least 200, so the bounds cannot cross when the smaller side is
  // weak. With 1000 against 3000 and a scale of 500, 500 meet 675. With 50 against 3000, all 50
  // fight and 1.6 × 50 = 80 face them.
  const cap = clampFinite(scale, 200, Math.max(200, Math.round(0.6 * smaller)));
  const few = Math.max(1, Math.min(smaller, cap));
  const many = Math.round(Math.min(1.35 * cap, 1.6 * few));
  return { smaller: few, larger: Math.max(1, Math.min(larger, many)) };
}

/** Each factor rounds up, so that the few who fall in a small fight count too. */
function countLosses(
  attackers: BorderForce,
  engaged: number,
  victims: BorderForce,
  rate: number,
  factors: readonly number[],
): number {
  // The engaged troops bring their share of the total attack. If 500 of 1000 units fight and the
  // total is 10000, that is 5000; at a rate of 0.005 and an average defense of 5, 5 fall.
  const attack = (attackers.attack * engaged) / Math.max(1, attackers.units);
  const averageDefense = Math.max(1, victims.defense / Math.max(1, victims.units));
  const fallen = stochasticRound((attack * rate) / averageDefense);
  // Rounding up after each factor makes the order matter little but keeps a single loss from
  // vanishing: 1 × 0.5 is still 1, while 0 stays 0. Losses cannot exceed the side's units.
  return Math.min(
    victims.units,
    factors.reduce((losses, factor) => Math.ceil(losses * factor), fallen),
  );
}

function scoreLosses({ player, enemy }: SkirmishResult['casualties']): number {
  // A lead must top 30 percent to score: 13 against 10 gives 0, 14 against 10 scores.
  if (enemy > 1.3 * player) return drawWhole(1, 2);
  return player > 1.3 * enemy ? -drawWhole(1, 2) : 0;
}

function calculateAdvance({ player, enemy }: SkirmishResult['casualties']): number {
  const lead = enemy - player;
  if (lead === 0) return 0;
  // Any lead moves the line by more than 0.4 and at most 2.2. The floor of 20 damps tiny fights:
  // 10 against 5 gives 0.4 + 30 / 20 = 1.9.
  return Math.sign(lead) * (0.4 + Math.min(1.8, (6 * Math.abs(lead)) / Math.max(20, player + enemy)));
}

/** Above 0 the player raids more than he is raided. */
function compareRaids(
  playerCorps: readonly Corps[],
  enemyCorps: readonly Corps[],
  units: number,
  { raidMod }: FrontPosture,
): number {
  const lead = sumTaskWeightedPower(playerCorps, 'raid') - sumTaskWeightedPower(enemyCorps, 'raid');
  // Measured against the units of both sides, so big armies do not inflate it. A lead of 500 among
  // 1000 units with a raidMod of 1 gives 60, which the caller turns into 5 supply damage and 2
  // economic score.
  return ((120 * lead) / Math.max(1, units)) * raidMod;
}

/** Whoever stands in the other's land may come upon a store. */
function findPlunderedNodes(front: WarFront): Pick<SkirmishResult, 'autoPlunderNodeId' | 'reverseAutoPlunderNodeId'> {
  const { id, ownerSide } = getZoneAt(front.linePosition);
  const isPlayersLand = ownerSide === getPlayerFrontSide(front);
  const nodes = Math.random() < PLUNDER_CHANCE ? (front.zones[id]?.resourceNodes ?? []) : [];
  // On the player's land only stores owned by the player qualify; elsewhere any store not yet
  // plundered does. The first match is taken, and it is only named here, not marked as plundered.
  // A failed roll or a zone without stores leaves both ids null.
  const nodeId = nodes.find(({ plundered, owner }) => !plundered && (!isPlayersLand || owner === 'player'))?.id ?? null;
  return {
    autoPlunderNodeId: isPlayersLand ? null : nodeId,
    reverseAutoPlunderNodeId: isPlayersLand ? nodeId : null,
  };
}
