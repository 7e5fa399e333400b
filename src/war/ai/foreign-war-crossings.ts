/*
 * Settles a single crossing of a checkpoint in a war between two computer nations.
 * `crossCheckpoint` finds winner, loser and zone, books the score, then takes people, silver and
 * buildings from the loser. It changes both nations in place, but score, events and losses go into
 * the record of the `near` side, from whose view positions and signs are counted. Repeated
 * crossings of one border are worth less through a counter kept in that same record.
 */
import { AI_WAR_CONFIG } from '../../content/balance';
import type { BuildingId, PerBuilding } from '../../content/records';
import { clampFinite, toFiniteNumber } from '../../platform/numbers';
import { markEconomyDirty, planVirtualBuildings } from '../../world/economy/building-plan';
import type { Nation } from '../../world/records';
import { calculateWarCivilianLoss, selectDestroyedBuildings } from '../damage';
import type { CheckpointCrossing, FrontCheckpoint } from '../front-line';
import type { ZoneCategory } from '../records';
import { type Belligerent, type ForeignWar, takePeople, takeWealth } from './belligerents';

// What it costs a computer nation when the line of a war with another one passes a border between two zones.

interface Crossing {
  zone: ZoneCategory;
  points: number;
}

/** By where the border lies for the loser: near 0 is its own capital, near 100 the enemy's, from which it is driven. */
const CROSSINGS: Readonly<Record<FrontCheckpoint, Crossing>> = {
  15: { zone: 'capital', points: 15 },
  35: { zone: 'economic', points: 10 },
  50: { zone: 'frontier', points: AI_WAR_CONFIG.CHECKPOINT_50_BASE_SCORE },
  65: { zone: 'frontier', points: 5 },
  85: { zone: 'frontier', points: 5 },
};

const ZONES: Readonly<Record<ZoneCategory, { name: string; wealthShare: number }>> = {
  capital: { name: '核心区', wealthShare: 0.08 },
  economic: { name: '经济区', wealthShare: 0.04 },
  frontier: { name: '边境', wealthShare: 0.02 },
};

/** Of the silver taken: the rest is destroyed. */
const WINNERS_SHARE = 0.4;
const MAX_EVENTS = 15;
/** Fighting over the same border again and again counts less and less. */
const REPEAT_FACTORS = [1, 0.5, 0.25, 0.1] as const;

/** `epoch` is the player's, for nations that don't know their own. */
export function crossCheckpoint(
  war: ForeignWar,
  { checkpoint, direction }: CheckpointCrossing,
  epoch: number | undefined,
  logs: string[],
): void {
  const { near, far, day } = war;
  const { record } = near;
  const isForward = direction === 'forward';
  const [winner, loser] = isForward ? [near, far] : [far, near];
  // Checkpoints are counted from the near side. When it advances, the loser is the far side, so
  // the position is mirrored: forward over 85 is 15 for the loser, its capital. The cast holds
  // because the five checkpoints lie symmetrically around 50.
  const { zone, points } = CROSSINGS[isForward ? ((100 - checkpoint) as FrontCheckpoint) : checkpoint];
  const { name, wealthShare } = ZONES[zone];

  // This also advances the counter of crossings, so it must run once per crossing.
  const base = wearOff(war, checkpoint, points);
  const lead = Math.abs(near.strength - far.strength) / Math.max(1, near.strength + far.strength);
  // Between 1 and 3, by the gap in strength alone: 300 against 100 is a lead of 0.5, which makes 4
  // and is cut to 3. A weaker winner gets the same bonus.
  const bonus = Math.round(clampFinite(lead * 8, 1, 3));
  const sign = isForward ? 1 : -1;
  const score = (base + bonus) * sign;
  record.warScore = toFiniteNumber(record.warScore) + score;
  const { checkpoint: fromCheckpoints = 0, bonus: fromLeads = 0, occupation = 0 } = record.warScoreBreakdown ?? {};
  // The parts move by the same amounts as `warScore`, so that they keep adding up to it.
  record.warScoreBreakdown = {
    checkpoint: fromCheckpoints + base * sign,
    bonus: fromLeads + bonus * sign,
    occupation,
  };
  const text = isForward
    ? `${near.nation.name}推进至${far.nation.name}的${name}（+${score}分）`
    : `${far.nation.name}反推至${near.nation.name}的${name}（${score}分）`;
  record.warEvents = [...(record.warEvents ?? []), { day, text, score }].slice(-MAX_EVENTS);
  record.lastCheckpointDay = day;

  // Read before anything is taken, so both losses are reckoned from the state before the crossing.
  const { population, wealth } = loser.nation;
  takePeople(loser.nation, calculateWarCivilianLoss({ population, zoneCategory: zone }).populationLoss);
  const taken = takeWealth(loser.nation, Math.floor(wealth * wealthShare));
  // Reckoned from what was really taken, not from what was asked. If a capital's 8% of 20,000 is
  // taken in full, that is 1,600: the winner gets 640 and 960 vanish.
  winner.nation.wealth += Math.floor(taken * WINNERS_SHARE);
  // Comes after the silver is taken, so the building losses are weighed against the wealth that is
  // left.
  razeBuildings(near, winner, loser, zone, epoch);
  logs.push(
    `⚔️ ${winner.nation.name} 战线推进至 ${loser.nation.name} 的${name}（战线位置: ${Math.round(record.linePosition ?? 50)}）`,
  );
}

/**
 * Both directions share one counter per border, and each crossing starts the window anew; after a
 * longer pause the count begins again. A border of 10 points gives 10, 5, 3 and then 1, which is
 * also the least it can give.
 */
function wearOff({ near: { record }, day }: ForeignWar, checkpoint: FrontCheckpoint, points: number): number {
  const { count = 0, lastDay = 0 } = record._checkpointCrossCount?.[checkpoint] ?? {};
  const repeats = day - lastDay <= AI_WAR_CONFIG.CHECKPOINT_REPEAT_DECAY_WINDOW ? count : 0;
  record._checkpointCrossCount = {
    ...record._checkpointCrossCount,
    [checkpoint]: { count: repeats + 1, lastDay: day },
  };
  return Math.max(1, Math.round(points * (REPEAT_FACTORS[repeats] ?? 0.1)));
}

function razeBuildings(
  { record }: Belligerent,
  winner: Belligerent,
  loser: Belligerent,
  zoneCategory: ZoneCategory,
  epoch: number | undefined,
): void {
  const { nation } = loser;
  const before = getBuildings(nation, epoch);
  const { destroyedBuildings, wealthLoss } = selectDestroyedBuildings({
    buildings: before,
    zoneCategory,
    nationWealth: nation.wealth,
    enemyUnits: Math.round(winner.strength * 100),
    unitRatio: loser.strength > 0 ? winner.strength / loser.strength : 2,
  });
  // The changes go into copies, because the old objects may still be held elsewhere.
  const buildings = { ...before };
  const foreign = { ...nation.virtualBuildingsForeign };
  const foreignLosses: PerBuilding = {};
  for (const key in destroyedBuildings) {
    const id = key as BuildingId;
    const count = destroyedBuildings[id] ?? 0;
    const standing = toFiniteNumber(before[id]);
    const investors = toFiniteNumber(foreign[id]);
    buildings[id] = Math.max(0, standing - count);
    // Foreign investors lose in proportion to their holding: 10 of 100 buildings razed, with 50 of
    // them foreign, cost them 5.
    const lost = Math.min(investors, Math.round((count * investors) / Math.max(1, standing)));
    if (!(lost > 0)) continue;
    foreign[id] = investors - lost;
    foreignLosses[id] = lost;
  }
  nation.virtualBuildings = buildings;
  nation.virtualBuildingsForeign = foreign;
  markEconomyDirty(nation, { warDirty: true });
  // Kept under the loser's id, so one record can hold the losses of both sides.
  record.destroyedBuildings = addLosses(record.destroyedBuildings, nation.id, destroyedBuildings);
  record.foreignBuildingsDamaged = addLosses(record.foreignBuildingsDamaged, nation.id, foreignLosses);
  takeWealth(nation, wealthLoss);
}

/** A nation that the player hasn't met may have no buildings yet. */
function getBuildings(nation: Nation, epoch: number | undefined): PerBuilding {
  // Returns at the first key found; an empty or missing record goes on to the plan below.
  for (const _ in nation.virtualBuildings) return nation.virtualBuildings ?? {};
  // The nation's own epoch comes first, then the player's, then a guess from its population: 400
  // people give epoch 5, and 6 is the highest.
  return planVirtualBuildings(nation, nation.epoch ?? epoch ?? Math.min(6, Math.floor(nation.population / 80)));
}

type LossesByNation = Record<string, PerBuilding>;

function addLosses(all: LossesByNation | undefined, nationId: string, losses: PerBuilding): LossesByNation {
  const sum: PerBuilding = all && Object.hasOwn(all, nationId) ? { ...all[nationId] } : {};
  let isNew = false;
  for (const key in losses) {
    const id = key as BuildingId;
    sum[id] = (sum[id] ?? 0) + (losses[id] ?? 0);
    isNew = true;
  }
  // Without losses no entry is made, so the record holds no empty nations.
  return isNew ? { ...all, [nationId]: sum } : (all ?? {});
}
