import { toFiniteNumber } from '../platform/numbers';
import { changeRecord, indexById } from '../platform/records';
import { hasTroops } from '../war/corps';
import type { WealthPlunder } from '../war/damage';
import { isEngagementActive, normalizeEngagement } from '../war/engagements';
import { forBothSides, getOppositeSide, getPlayerFrontSide, getSideNationId } from '../war/front-line';
import type { Army, Corps, Engagement, FrontSide, General, WarFront } from '../war/records';
import { addUnitMaps } from '../war/units';
import type { GameEdit } from './game-edit';
import { findNation } from './payload';

export type Plunder = WealthPlunder & { enemyId: string };

/**
 * One day of the player's wars in the making. Fronts, battles, corps and generals are worked on here and written at
 * its end; what the country itself gains and loses goes through `edit` at once. War scores are the player's view.
 */
export interface WarDay {
  readonly edit: GameEdit;
  /** The day that the country enters: reports and logs bear its number. */
  readonly today: number;
  /** Those that are being fought. */
  battles: Engagement[];
  /** Those of wars that go on. */
  readonly fronts: Map<string, WarFront>;
  readonly corps: Map<string, Corps>;
  generals: General[];
  /** By front: ground that today's fights bring the attacker. */
  readonly linePush: Map<string, number>;
  /** By nation: soldiers that fell today. */
  readonly casualties: Map<string, number>;
  /** By corps of the player. */
  corpsLosses: Record<string, Army>;
  /** What the player takes from nations, and they from him. */
  readonly taken: Plunder[];
  readonly lost: Plunder[];
  /** What enemies carry off from stores at the front. */
  loot: Army;
}

export function openWarDay(edit: GameEdit, today: number): WarDay {
  const { activeFronts, activeBattles, militaryCorps, generals } = edit.game;
  const fronts = activeFronts.filter((front) => front.status === 'active' && getPlayerFrontSide(front));
  return {
    edit,
    today,
    battles: activeBattles.filter(isEngagementActive).map((battle) => normalizeEngagement(battle)),
    fronts: indexById(fronts.map((front) => supplyFront(edit, front))),
    corps: indexById(militaryCorps),
    generals,
    linePush: new Map(),
    casualties: new Map(),
    corpsLosses: {},
    taken: [],
    lost: [],
    loot: {},
  };
}

/** The armies live on what their countries have today. */
function supplyFront(edit: GameEdit, front: WarFront): WarFront {
  const { resources, epoch } = edit.game;
  const sideResources = forBothSides((side) => {
    const id = getSideNationId(front, side);
    if (id === 'player') return resources;
    // A nation buys for its army day by day. What is left in the evening doesn't show that everybody was fed.
    const { military, warEconomy } = findNation(edit, id) ?? {};
    return addUnitMaps(military?.stockpile ?? {}, warEconomy?.consumedResources ?? {});
  });
  return changeRecord(front, { epoch, sideResources });
}

interface FrontSides {
  own: FrontSide;
  enemy: FrontSide;
  enemyId: string;
}

export function getFrontSides(front: WarFront): FrontSides {
  const own = getPlayerFrontSide(front) ?? 'attacker';
  const enemy = getOppositeSide(own);
  return { own, enemy, enemyId: getSideNationId(front, enemy) };
}

/** The corps with troops that stand on a side of a front. */
export function listFrontCorps(corps: ReadonlyMap<string, Corps>, front: WarFront, side: FrontSide): Corps[] {
  const manned: Corps[] = [];
  for (const id of front.assignedCorps[side]) {
    const one = corps.get(id);
    if (one && hasTroops(one)) manned.push(one);
  }
  return manned;
}

export function addTo(sums: Map<string, number>, key: string, amount: number): void {
  if (amount !== 0) sums.set(key, toFiniteNumber(sums.get(key)) + amount);
}

export function addCorpsLosses(losses: Record<string, Army>, corpsId: string, more: Army): Record<string, Army> {
  return { ...losses, [corpsId]: addUnitMaps(losses[corpsId] ?? {}, more) };
}
