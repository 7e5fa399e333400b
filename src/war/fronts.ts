/*
 * Builds the record of a front, mends stored ones and makes small changes to them. A new front has
 * its frontier zones filled and then flattened into its lists; a stored one runs through
 * normalizeWarFront, which gives fields a usable value without changing the record it was handed.
 * The remaining functions assign corps and add up the war score, and the same adding also serves
 * the mending, so a stored score is read in one way everywhere here.
 */
import type { PerBuilding, PerResource } from '../content/records';
import { drawWhole } from '../platform/dice';
import { clampFinite, toFiniteNumber } from '../platform/numbers';
import { getAmmunitionResource } from './ai/doctrines';
import { FRONT_ZONES, forBothSides, getPhaseFromLine, getPlayerFrontSide } from './front-line';
import { normalizePosture } from './front-postures';
import { createZoneStates, flattenFrontZones, generateInfrastructure, generateResourceNodes } from './front-zones';
import { createId } from './ids';
import type {
  Army,
  FrontBattleReport,
  FrontPhase,
  FrontSide,
  FrontSideState,
  FrontSupplySummary,
  FrontZoneState,
  WarFront,
  WarScoreBreakdown,
} from './records';
import { sumUnitCounts } from './units';

// The record of a war between the player and one nation: how it begins and how a stored one is mended.

/** How many entries a front's lists keep, the newest ones. */
export const CONTROL_LOG_LENGTH = 16;
export const DAILY_SUMMARIES_KEPT = 30;

export const FRONT_PHASE_LABELS: Readonly<Record<FrontPhase, string>> = {
  contact: '僵持',
  pressure: '拉锯',
  breakthrough: '压制',
  collapse: '崩溃',
};

/**
 * The contested zone of a new front, and of a stored one that names none.
 */
const CALM = '边境接触';

/** A side without troops. */
export function createFrontSideState(epoch = 0): FrontSideState {
  // Need and availability begin with the same figures. Availability gets a `resources` object of
  // its own further down, or writing to one would change the other.
  const stock = { resources: {}, food: 0, silver: 0, materiel: 0, materielResource: getAmmunitionResource(epoch) };
  return {
    deployedUnits: 0,
    corpsCount: 0,
    supplyNeed: { ...stock, logisticsMultiplier: 1 },
    supplyAvailable: { ...stock, resources: {} },
    supplyRatio: 1,
    supplyState: '未接战',
    entrenchment: 25,
    raidPower: 0,
    reservePower: 0,
    advancePower: 0,
    defensePower: 0,
    economicPressure: 0,
    civilianPressure: 0,
  };
}

function createSupplySummary(): FrontSupplySummary {
  // Taken from an empty side, so that the summary and the side states agree at the start: a ratio
  // of 1 and no need.
  const { supplyNeed, supplyRatio } = createFrontSideState();
  return { attacker: '稳定', defender: '稳定', player: '稳定', playerRatio: supplyRatio, playerNeed: supplyNeed };
}

/** What the front takes from the country behind it. */
interface FrontCountry {
  resources?: PerResource;
  buildings?: PerBuilding;
}

/** The caller sets the day on which it opens. */
export function createWarFront(
  attackerId: string,
  defenderId: string,
  epoch: number,
  attacker: FrontCountry = {},
  defender: FrontCountry = {},
): WarFront {
  const zones = createZoneStates();
  for (const zone of FRONT_ZONES) {
    // Zones deeper in either country stay empty until the line gets there and reachZone fills
    // them.
    if (zone.category !== 'frontier') continue;
    // The zone's side decides whose id and whose buildings go into it. A country given without
    // buildings still gets stores and works, of the usual kinds.
    const [ownerId, owner] = zone.ownerSide === 'attacker' ? [attackerId, attacker] : [defenderId, defender];
    const buildings = owner.buildings ?? {};
    Object.assign(zones[zone.id]!, {
      resourceNodes: generateResourceNodes(zone, buildings, epoch, ownerId),
      infrastructure: generateInfrastructure(zone, buildings, epoch, ownerId),
    });
  }
  // The two flat lists in this record are empty placeholders: flattenFrontZones replaces them with
  // what the zones hold. `sideResources` copies the stock of the player alone; a nation starts
  // with an empty one, whatever was passed for it.
  return flattenFrontZones({
    id: createId('front'),
    warId: `${attackerId}_vs_${defenderId}`,
    attackerId,
    defenderId,
    status: 'active',
    createdDay: 0,
    startDay: 0,
    linePosition: 50,
    lineVelocity: 0,
    phase: 'contact',
    controlLog: [],
    frictionLog: [],
    _lastAdvanceDay: 0,
    posture: 'balanced',
    aiPosture: 'balanced',
    postures: { attacker: 'balanced', defender: 'balanced' },
    pressure: 50,
    supplyState: createSupplySummary(),
    sideState: forBothSides(() => createFrontSideState(epoch)),
    raidIntensity: 0,
    entrenchment: { attacker: 25, defender: 25 },
    contestedZone: CALM,
    lastResolvedFactors: [],
    frontDailySummary: [],
    warScoreBreakdown: { battle: 0, advance: 0, economic: 0, homeland: 0 },
    lastOccupationScoreDay: 0,
    lastWarEconomyDamageDay: 0,
    activeBattleId: null,
    activeBattleType: null,
    lastBattleEndDay: 0,
    _lastBattleDay: 0,
    _battleCooldown: drawBattleCooldown(),
    recentBattleReports: [],
    economicDamageBreakdown: { supplyLineDamage: 0, productionLoss: 0, infrastructureLoss: 0, civilianPressure: 0 },
    zones,
    resourceNodes: [],
    infrastructure: [],
    destroyedBuildings: {},
    assignedCorps: { attacker: [], defender: [] },
    frontlineCorpsOrder: { attacker: [], defender: [] },
    frontPlans: {},
    sideResources: {
      attacker: attackerId === 'player' ? { ...attacker.resources } : {},
      defender: defenderId === 'player' ? { ...defender.resources } : {},
    },
    frontPower: { attacker: 0, defender: 0 },
    totalDamage: { attacker: 0, defender: 0 },
    totalPlundered: { attacker: {}, defender: {} },
  });
}

/** Days until the computer opens the next battle on a front. */
export function drawBattleCooldown(): number {
  return drawWhole(45, 104);
}

/** Old saves list the fallen by unit. */
function readBattleReport(report: FrontBattleReport): FrontBattleReport {
  // The wider type is needed because the record's own type knows only numbers here.
  const { playerLosses, enemyLosses }: { playerLosses?: number | Army; enemyLosses?: number | Army } = report;
  // A report that has no unit lists is returned as the same object.
  if (typeof playerLosses !== 'object' && typeof enemyLosses !== 'object') return report;
  // Once either side has a list both are read: {militia: 3, archer: 2} becomes 5, a plain 4 stays
  // 4 and a missing figure becomes 0.
  const count = (losses: number | Army = 0): number => (typeof losses === 'object' ? sumUnitCounts(losses) : losses);
  return { ...report, playerLosses: count(playerLosses), enemyLosses: count(enemyLosses) };
}

/** Old saves lack some fields, and imported ones may hold anything. */
export function normalizeWarFront(front: WarFront): WarFront {
  // The same object under a looser type, which makes the compiler ask for a fallback wherever a
  // field may be missing.
  const stored: Partial<WarFront> = front;
  const playerSide = getPlayerFrontSide(front);
  // Needed before the rest, because a missing phase is derived from the corrected line: a stored
  // 130 counts as 100.
  const linePosition = clampFinite(stored.linePosition, 0, 100, 50);
  // The two days stand in for each other: with only startDay 7 stored, createdDay becomes 7 as
  // well. Later fields use startDay as their own fallback, so a front opened on day 700 doesn't
  // look as if its damage was last counted on day 0.
  const startDay = toFiniteNumber(stored.startDay, toFiniteNumber(stored.createdDay));
  const aiPosture = normalizePosture(stored.aiPosture);
  const posture = normalizePosture(stored.posture);
  const sideState = (side: FrontSide): FrontSideState => {
    const empty = createFrontSideState(stored.epoch);
    const state = stored.sideState?.[side];
    // The supplies are merged one level deeper. A plain spread would let a stored supplyNeed with
    // a single field push out all the defaults, logisticsMultiplier among them.
    return {
      ...empty,
      ...state,
      supplyNeed: { ...empty.supplyNeed, ...state?.supplyNeed },
      supplyAvailable: { ...empty.supplyAvailable, ...state?.supplyAvailable },
    };
  };
  const damage = stored.economicDamageBreakdown;
  // The stored fields come first, so whatever isn't listed below, such as `status` or
  // `totalDamage`, passes through as it was. A new field that old saves lack needs a line of its
  // own here.
  return {
    ...front,
    createdDay: toFiniteNumber(stored.createdDay, startDay),
    startDay,
    linePosition,
    lineVelocity: toFiniteNumber(stored.lineVelocity),
    phase: stored.phase ?? getPhaseFromLine(linePosition),
    controlLog: readList(stored.controlLog).slice(-CONTROL_LOG_LENGTH),
    frictionLog: readList(stored.frictionLog).slice(-10),
    lastResolvedFactors: readList(stored.lastResolvedFactors).slice(-8),
    frontDailySummary: readList(stored.frontDailySummary).slice(-DAILY_SUMMARIES_KEPT),
    // The newest come first here.
    recentBattleReports: readList(stored.recentBattleReports).slice(0, 6).map(readBattleReport),
    posture,
    aiPosture,
    postures: forBothSides((side) =>
      normalizePosture(stored.postures?.[side] ?? (side === playerSide ? posture : aiPosture)),
    ),
    pressure: toFiniteNumber(stored.pressure, 50),
    raidIntensity: toFiniteNumber(stored.raidIntensity),
    supplyState: stored.supplyState ?? createSupplySummary(),
    sideState: forBothSides(sideState),
    entrenchment: forBothSides((side) => toFiniteNumber(stored.entrenchment?.[side], 25)),
    contestedZone: stored.contestedZone ?? CALM,
    warScoreBreakdown: addWarScoreBreakdowns(stored.warScoreBreakdown),
    warScore: getFrontWarScore(stored),
    lastOccupationScoreDay: toFiniteNumber(stored.lastOccupationScoreDay, startDay),
    lastWarEconomyDamageDay: toFiniteNumber(stored.lastWarEconomyDamageDay, startDay),
    activeBattleId: stored.activeBattleId ?? null,
    activeBattleType: stored.activeBattleType ?? null,
    lastBattleEndDay: toFiniteNumber(stored.lastBattleEndDay),
    _lastAdvanceDay: toFiniteNumber(stored._lastAdvanceDay),
    economicDamageBreakdown: {
      supplyLineDamage: toFiniteNumber(damage?.supplyLineDamage),
      productionLoss: toFiniteNumber(damage?.productionLoss),
      infrastructureLoss: toFiniteNumber(damage?.infrastructureLoss),
      civilianPressure: toFiniteNumber(damage?.civilianPressure),
    },
    zones: restoreZones(stored),
    resourceNodes: readList(stored.resourceNodes),
    infrastructure: readList(stored.infrastructure),
    destroyedBuildings: stored.destroyedBuildings ?? {},
    assignedCorps: forBothSides((side) => readList(stored.assignedCorps?.[side])),
    frontlineCorpsOrder: forBothSides((side) => readList(stored.frontlineCorpsOrder?.[side])),
    frontPlans: stored.frontPlans ?? {},
    sideResources: forBothSides((side) => stored.sideResources?.[side] ?? {}),
    totalPlundered: forBothSides((side) => stored.totalPlundered?.[side] ?? {}),
  };
}

/**
 * Anything that isn't an array counts as an empty list, so the slicing, filtering and mapping
 * above and below can't meet a string or a plain object.
 */
const readList = <T>(list: T[] | undefined): T[] => (Array.isArray(list) ? list : []);

function restoreZones(stored: Partial<WarFront>): Record<number, FrontZoneState> {
  // An empty `zones` object counts as none, and the flat lists are then sorted into zones.
  const hasZones = Object.keys(stored.zones ?? {}).length > 0;
  const source: Record<number, Partial<FrontZoneState>> = (hasZones && stored.zones) || sortIntoFrontiers(stored);
  const zones = createZoneStates();
  // Going by FRONT_ZONES rather than by the stored keys gives every known zone a state and drops
  // keys that match none.
  for (const { id } of FRONT_ZONES) {
    const zone = source[id];
    // The order matters: defaults first, then what was stored, then the two lists once more, so
    // that a broken list in the store can't win. A zone without `reached` keeps the default of its
    // category.
    zones[id] = {
      ...zones[id]!,
      ...zone,
      resourceNodes: readList(zone?.resourceNodes),
      infrastructure: readList(zone?.infrastructure),
    };
  }
  return zones;
}

/** Fronts had no zones once, only lists of what stood on them. */
function sortIntoFrontiers(stored: Partial<WarFront>): Record<number, Partial<FrontZoneState>> {
  const sort = (side: FrontSide): Partial<FrontZoneState> => {
    // Two yes-or-no answers are compared, so each thing lands in exactly one zone. What the
    // defender owns goes to his; everything else, even with an unknown owner, goes to the
    // attacker's.
    const isHere = ({ owner }: { owner: string }): boolean => (owner === stored.defenderId) === (side === 'defender');
    return {
      resourceNodes: readList(stored.resourceNodes).filter(isHere),
      infrastructure: readList(stored.infrastructure).filter(isHere),
    };
  };
  // 2 is the attacker's frontier zone and 3 the defender's.
  return { 2: sort('attacker'), 3: sort('defender') };
}

export function assignCorpsToFront(front: WarFront, corpsId: string, side: FrontSide): WarFront {
  const assigned = front.assignedCorps[side];
  // A corps stands in the list once. Assigning it again returns the same front.
  if (assigned.includes(corpsId)) return front;
  return { ...front, assignedCorps: { ...front.assignedCorps, [side]: [...assigned, corpsId] } };
}

export function removeCorpsFromFront(front: WarFront, corpsId: string, side: FrontSide): WarFront {
  // A corps that isn't in the list is no error, but a new front comes back even then.
  const assigned = front.assignedCorps[side].filter((id) => id !== corpsId);
  return { ...front, assignedCorps: { ...front.assignedCorps, [side]: assigned } };
}

export function addWarScoreBreakdowns(
  a: Partial<WarScoreBreakdown> = {},
  b: Partial<WarScoreBreakdown> = {},
): WarScoreBreakdown {
  // A missing or non-finite part counts as 0. Called with a single breakdown, the function
  // therefore serves to complete it, which is how the mending uses it.
  const add = (part: keyof WarScoreBreakdown): number => toFiniteNumber(a[part]) + toFiniteNumber(b[part]);
  return { battle: add('battle'), advance: add('advance'), economic: add('economic'), homeland: add('homeland') };
}

export function sumWarScoreBreakdown(breakdown: Partial<WarScoreBreakdown> = {}): number {
  const { battle, advance, economic, homeland } = addWarScoreBreakdowns(breakdown);
  return battle + advance + economic + homeland;
}

/** Positive: the player is ahead. Old fronts have a score without parts. */
export function getFrontWarScore(front: Partial<Pick<WarFront, 'warScoreBreakdown' | 'warScore'>>): number {
  const parts = addWarScoreBreakdowns(front.warScoreBreakdown);
  // The parts are tested one by one and not by their sum, since 5 and -5 make a genuine 0. The old
  // score counts only while every part is 0.
  const hasParts = Object.values(parts).some((part) => part !== 0);
  return hasParts ? sumWarScoreBreakdown(parts) : toFiniteNumber(front.warScore);
}
