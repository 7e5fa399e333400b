/*
 * Turns a front and the corps on both sides into pressure, raid, entrenchment and supply figures
 * and a phase. measureForce adds up each side's power by task, computeFrontAnalysis sets the two
 * sums against each other, and describeSide compares a day's needs with the side's stocks. The
 * phase depends on the player's supply ratio and contested zone, so these are worked out before
 * it. analyzeFront keeps results in a cache shared by the whole module, which setFrontAnalysisTick
 * empties when the tick changes.
 */
import type { PerResource, ResourceId } from '../content/records';
import { clampFinite, sanitizeAmount } from '../platform/numbers';
import { roundTo } from '../world/economy/rounding';
import { getCorpsFrontTask, getCorpsMorale, getCorpsUnitCount, mergeCorpsUnits } from './corps';
import { forBothSides, getAdvanceDepth, getOppositeSide, getPlayerFrontSide } from './front-line';
import { type FrontPosture, getSidePosture } from './front-postures';
import type {
  Corps,
  EngagementTypeId,
  FrontPhase,
  FrontSide,
  FrontSideState,
  FrontSupplySummary,
  PerSide,
  SupplyNeed,
  SupplyStock,
  SupplyWord,
  WarFront,
} from './records';
import { calculateArmyMaintenance } from './units';

// How a front stands today: who presses, who raids, who is dug in, and how far the goods reach.

export interface FrontAnalysis {
  /** 0 to 100; above 50 the attacker presses. */
  pressure: number;
  /** 0 to 100; above 50 the player raids more than he is raided. */
  raidIntensity: number;
  entrenchment: PerSide<number>;
  /** As the player sees it. */
  contestedZone: string;
  phase: FrontPhase;
  supplyState: FrontSupplySummary;
  sideState: PerSide<FrontSideState>;
  playerView: { side: FrontSide | null; own: FrontSideState; enemy: FrontSideState };
  summary: { playerUnits: number; enemyUnits: number; playerReserve: number; enemyReserve: number };
}

/**
 * Entries are keyed by front id alone, so they hold only for the tick stored beside them.
 */
const cache = { tick: -1, analyses: new Map<string, FrontAnalysis>() };

/**
 * Has to run before the day's first analyzeFront, which would otherwise return the result of the
 * day before. A repeated call with the same tick keeps the cache.
 */
export function setFrontAnalysisTick(tick: number): void {
  if (tick === cache.tick) return;
  cache.tick = tick;
  cache.analyses.clear();
}

/**
 * The day's analysis for the war step, made once a day and front: later calls get the first result, whatever corps
 * they pass. Screens, where corps come and go within a day, ask `computeFrontAnalysis`.
 */
export function analyzeFront(
  front: WarFront,
  attackerCorps: readonly Corps[] = [],
  defenderCorps: readonly Corps[] = [],
): FrontAnalysis {
  const known = cache.analyses.get(front.id);
  if (known) return known;
  const analysis = computeFrontAnalysis(front, attackerCorps, defenderCorps);
  cache.analyses.set(front.id, analysis);
  return analysis;
}

/**
 * One side's sums. The four powers are still without posture factors, which computeFrontAnalysis
 * multiplies in later; entrenchment already contains its own, so it must not be applied again.
 */
interface SideForce {
  corps: readonly Corps[];
  units: number;
  posture: FrontPosture;
  advance: number;
  defense: number;
  raid: number;
  reserve: number;
  entrenchment: number;
}

export function computeFrontAnalysis(
  front: WarFront,
  attackerCorps: readonly Corps[] = [],
  defenderCorps: readonly Corps[] = [],
): FrontAnalysis {
  const attacker = measureForce(attackerCorps, getSidePosture(front, 'attacker'));
  const defender = measureForce(defenderCorps, getSidePosture(front, 'defender'));
  // At least 1, so an empty front divides by 1 and comes out at 50 for both pressure and raid
  // intensity.
  const total = Math.max(1, attacker.units + defender.units);
  // How far one side's advance exceeds the other's defence, per 100 troops on the front. With
  // 1,000 men each, posture factors of 1, advance 800 against defence 600 gives 10, and 200
  // against 200 the other way gives 0, so the pressure is 50 + 0.6 * 10 = 56.
  const push = (own: SideForce, enemy: SideForce): number =>
    (100 * (own.advance * own.posture.advanceMod - enemy.defense * enemy.posture.entrenchmentMod)) / total;
  const pressure = clampFinite(50 + 0.6 * (push(attacker, defender) - push(defender, attacker)), 0, 100);

  const side = getPlayerFrontSide(front);
  // A front without the player is described from the attacker's side, so own and enemy are always
  // filled; playerView.side stays null to mark the case.
  const ownSide = side ?? 'attacker';
  const enemySide = getOppositeSide(ownSide);
  const forces = { attacker, defender };
  const own = forces[ownSide];
  const enemy = forces[enemySide];
  const raids = own.raid * own.posture.raidMod - enemy.raid * enemy.posture.raidMod;

  const sideState = forBothSides((one) => describeSide(front, one, forces[one]));
  const { supplyState: player, supplyRatio: playerRatio, supplyNeed: playerNeed } = sideState[ownSide];
  const contestedZone = getContestedZoneLabel(front.linePosition, ownSide);
  // The phase gets the unrounded pressure: 79.6 is reported as 80 but doesn't reach the threshold
  // for collapse. For raids, 300 against 100 after posture among 2,000 troops gives 120 * 200 /
  // 2,000 + 50 = 62.
  return {
    pressure: Math.round(pressure),
    raidIntensity: Math.round(clampFinite((120 * raids) / total + 50, 0, 100)),
    entrenchment: forBothSides((one) => forces[one].entrenchment),
    contestedZone,
    phase: getFrontPhase(front.linePosition, pressure, playerRatio, contestedZone),
    supplyState: {
      attacker: sideState.attacker.supplyState,
      defender: sideState.defender.supplyState,
      player,
      playerRatio,
      playerNeed,
    },
    sideState,
    playerView: { side, own: sideState[ownSide], enemy: sideState[enemySide] },
    summary: {
      playerUnits: own.units,
      enemyUnits: enemy.units,
      playerReserve: Math.round(own.reserve),
      enemyReserve: Math.round(enemy.reserve),
    },
  };
}

function measureForce(corps: readonly Corps[], posture: FrontPosture): SideForce {
  let units = 0;
  let advance = 0;
  let defense = 0;
  let raid = 0;
  let reserve = 0;
  for (const one of corps) {
    const task = getCorpsFrontTask(one);
    const power = getCorpsPower(one);
    units += getCorpsUnitCount(one);
    advance += power * task.advanceWeight;
    defense += power * task.defenseWeight;
    raid += power * task.raidWeight;
    reserve += power * task.reserveWeight;
  }
  // Every side has 25 to start with, even without corps. Defence is taken per soldier, so numbers
  // alone add nothing: 750 over 1,000 men at a posture factor of 1 adds 15 and makes 40.
  const works = ((20 * defense) / Math.max(1, units)) * posture.entrenchmentMod + 25;
  return {
    corps,
    units,
    posture,
    advance,
    defense,
    raid,
    reserve,
    entrenchment: clampFinite(Math.round(works), 0, 100),
  };
}

export function sumCorpsUnits(corpsList: readonly Corps[]): number {
  return corpsList.reduce((sum, corps) => sum + getCorpsUnitCount(corps), 0);
}

/** Troops, counted by how well their task on the front serves a purpose. */
export function sumTaskWeightedPower(
  corpsList: readonly Corps[],
  kind: 'advance' | 'defense' | 'raid' | 'reserve',
): number {
  // The const assertion keeps the type to the four weight names; as a plain string it couldn't
  // index the task.
  const weight = `${kind}Weight` as const;
  return corpsList.reduce((sum, corps) => sum + getCorpsPower(corps) * getCorpsFrontTask(corps)[weight], 0);
}

/** Troops, counted by their spirits. */
function getCorpsPower(corps: Corps): number {
  // Morale 100 counts a soldier in full, 60 as 0.8 and 0 still as half.
  return getCorpsUnitCount(corps) * (0.5 + getCorpsMorale(corps) / 200);
}

function describeSide(front: WarFront, side: FrontSide, force: SideForce): FrontSideState {
  const { corps, units } = force;
  const supplyNeed = calculateSupplyNeed(front, side, force);
  const stocks = front.sideResources[side];
  const covered: PerResource = {};
  // Only goods that are needed are taken over, in the same key order. summarizeSupplies picks the
  // first materiel key it meets, so need and stock are reported for the same good.
  for (const key in supplyNeed.resources) covered[key as ResourceId] = stocks[key as ResourceId] ?? 0;
  // Rounded before the label is chosen, so 0.846 becomes 0.85 and reads 稳定. A side without troops
  // gets 1 and a word of its own.
  const supplyRatio = units > 0 ? roundTo(calculateSupplyRatio(supplyNeed.resources, covered), 2) : 1;
  return {
    deployedUnits: units,
    corpsCount: corps.length,
    supplyNeed,
    supplyAvailable: summarizeSupplies(covered),
    supplyRatio,
    supplyState: units > 0 ? getSupplyStateLabel(supplyRatio) : '未接战',
    entrenchment: force.entrenchment,
    raidPower: roundTo(force.raid, 1),
    reservePower: roundTo(force.reserve, 1),
    advancePower: roundTo(force.advance, 1),
    defensePower: roundTo(force.defense, 1),
    economicPressure: 0,
    civilianPressure: front.economicDamageBreakdown.civilianPressure,
  };
}

/** Battles use up more than watches do. */
const BATTLE_SUPPLY_MODS: Readonly<Record<EngagementTypeId, number>> = { probe: 1.3, assault: 1.8, siege: 1.6 };

/** Goods a day, and why they are more than in barracks. */
function calculateSupplyNeed(front: WarFront, side: FrontSide, { corps, units, posture }: SideForce): SupplyNeed {
  const deployment = units > 0 ? 1.3 : 1;
  const advance = 1.5 * getAdvanceDepth(front.linePosition, side);
  const supplyLine = 0.0055 * sanitizeAmount(front.economicDamageBreakdown.supplyLineDamage);
  const { activeBattleId, activeBattleType } = front;
  // A battle of no known type counts 1.5. Without a battle id the type is ignored and the factor
  // is 1.
  const battle = activeBattleId ? ((activeBattleType && BATTLE_SUPPLY_MODS[activeBattleType]) ?? 1.5) : 1;
  const watch = clampFinite(deployment * posture.supplyMod + advance + supplyLine, 1, 4);
  // Penalties are added to the watch factor, then the battle multiplies the sum. Posture 1, depth
  // 0.2 and damage 40 give 1.3 + 0.3 + 0.22 = 1.82, and an assault makes it 3.276. A watch at its
  // limit of 4 would reach 7.2 in an assault and is held at 6.
  const multiplier = clampFinite(watch * battle, 1, 6);

  const baseResources = calculateArmyMaintenance(mergeCorpsUnits(corps));
  const resources: PerResource = {};
  for (const key in baseResources) {
    const good = key as ResourceId;
    // Uses the full multiplier, not the rounded one reported below: a base of 100 at 3.276 needs
    // 328.
    resources[good] = Math.ceil((baseResources[good] ?? 0) * multiplier);
  }
  const { food, silver, materiel, materielResource } = summarizeSupplies(resources);
  return {
    resources,
    food,
    silver,
    materiel,
    materielResource,
    baseResources,
    logisticsMultiplier: roundTo(multiplier, 2),
    modifierBreakdown: {
      frontDeploymentBase: deployment,
      postureSupplyMod: posture.supplyMod,
      advanceSupplyPenalty: roundTo(advance, 2),
      supplyLinePenalty: roundTo(supplyLine, 2),
      battleSupplyMod: battle,
    },
  };
}

const MATERIEL: readonly string[] = ['ammunition', 'gunpowder', 'wood'];

function summarizeSupplies(resources: PerResource): SupplyStock {
  // The order of the keys in the resources decides, not the order in MATERIEL. Without any of the
  // three it is wood, with an amount of 0.
  const materielResource = (Object.keys(resources).find((key) => MATERIEL.includes(key)) ?? 'wood') as ResourceId;
  const { food = 0, silver = 0 } = resources;
  return { resources, food, silver, materiel: resources[materielResource] ?? 0, materielResource };
}

/** 0 to 1. Nothing makes up for missing food and pay. */
export function calculateSupplyRatio(need: PerResource, available: PerResource): number {
  let essential = 1;
  let needed = 0;
  let covered = 0;
  for (const key in need) {
    const good = key as ResourceId;
    const amount = sanitizeAmount(need[good]);
    // Goods that aren't needed are left out, which also avoids a division by zero.
    if (amount === 0) continue;
    const cover = Math.min(1, sanitizeAmount(available[good]) / amount);
    if (good === 'food' || good === 'silver') {
      essential = Math.min(essential, cover);
    } else {
      needed += amount;
      covered += amount * cover;
    }
  }
  // Weighted by amount: 100 wood in full and 300 ammunition missing give 0.25.
  const others = needed > 0 ? covered / needed : 1;
  // The worse of food and silver sets a ceiling 0.15 above itself. At 0.6 with all else covered
  // the mix gives 0.72 and stands; at 0.2 it would give 0.44 and is cut to 0.35. Without any needs
  // the ratio is 1.
  return clampFinite(Math.min(0.7 * essential + 0.3 * others, essential + 0.15), 0, 1);
}

export function getSupplyStateLabel(ratio: number): SupplyWord {
  if (ratio >= 1.05) return '充足';
  if (ratio >= 0.85) return '稳定';
  return ratio >= 0.65 ? '吃紧' : '断裂';
}

export function getContestedZoneLabel(linePosition: number, side: FrontSide): string {
  // Mirrored for the defender, so a low number means the line stands deep on the viewer's own
  // side. Position 30 is 经济区承压 for the attacker and, as 70, 边境接触 for the defender.
  const line = side === 'attacker' ? linePosition : 100 - linePosition;
  if (line < 15) return '核心区承压';
  if (line < 35) return '经济区承压';
  return line < 50 ? '边境区承压' : '边境接触';
}

export function getFrontPhase(
  linePosition: number,
  pressure: number,
  supplyRatio: number,
  contestedZone: string,
): FrontPhase {
  const distance = Math.abs(linePosition - 50);
  // The gravest phase is tested first. Distance counts in both directions, so 8 and 92 are both
  // collapse, while only high pressure, the attacker's, does the same.
  if (distance >= 42 || pressure >= 80) return 'collapse';
  if (distance >= 28 || (pressure >= 62 && supplyRatio >= 0.9)) return 'breakthrough';
  return distance >= 10 || contestedZone.includes('经济') ? 'pressure' : 'contact';
}
