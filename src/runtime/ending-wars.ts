/*
 * Closes a war between a nation and the player, hands over what an annexed nation had, and works
 * out the score of a war still being fought. Ending a war rewrites the nation records in one step
 * and then, unless told otherwise, clears the fronts and battles. Annexing is separate:
 * absorbAnnexedNation moves people and buildings but neither makes peace nor marks the nation as
 * annexed.
 */
import type { BuildingId } from '../content/records';
import { ideologyEventBus } from '../ideology/event-bus';
import { sanitizeAmount, toFiniteNumber } from '../platform/numbers';
import { getMilitaryAllies } from '../war/alliances';
import { getFrontWarScore } from '../war/fronts';
import type { ForeignWarRecord, WarFront } from '../war/records';
import type { Nation } from '../world/records';
import type { GameEdit } from './game-edit';
import { takeInPeople } from './people';
import { cleanupWarRuntimeState, getFrontIdsWithNation } from './war-runtime';

/** Days for which a peace holds. */
const PEACE_DAYS = 365;

interface WarEndOptions {
  /**
   * Also sent as the reason of the victory event, even when the cleanup is switched off.
   */
  cleanupRuntime?: boolean;
  cleanupReason?: string;
  /** The player gains by the peace. */
  isVictory?: boolean;
}

/** Ends a war with the player. A nation that becomes a vassal also makes peace with its new lord's friends. */
export function endWarWithNation(
  edit: GameEdit,
  nationId: string,
  changes: Partial<Nation> = {},
  { cleanupRuntime = true, cleanupReason = 'peace_treaty', isVictory = false }: WarEndOptions = {},
): void {
  // This list is the state before the peace, and the log lines at the end depend on that.
  const { nations, diplomacyOrganizations } = edit.game;
  if (isVictory) ideologyEventBus.emit('on_war_victory', { nationId, reason: cleanupReason }, edit.day);
  const peaceTreatyUntil = edit.day + PEACE_DAYS;
  const partners = new Set<string>();
  if (changes.vassalOf === 'player') {
    for (const id of getMilitaryAllies('player', diplomacyOrganizations.organizations)) partners.add(id);
    for (const { id, vassalOf } of nations) if (vassalOf === 'player') partners.add(id);
    // The nation may itself be among the player's allies or vassals, and it must not be its own
    // partner.
    partners.delete(nationId);
  }
  const endWars = (nation: Nation, enemies: ReadonlySet<string>): Nation['foreignWars'] => {
    const wars: Record<string, ForeignWarRecord> = { ...nation.foreignWars };
    for (const id of enemies) {
      const war = wars[id];
      // Wars that are already over keep the peace date they had.
      if (war?.isAtWar) wars[id] = { ...war, isAtWar: false, peaceTreatyUntil };
    }
    return wars;
  };
  const loser = new Set([nationId]);
  edit.set({
    nations: nations.map((nation) => {
      if (nation.id !== nationId) {
        const isConcerned = partners.has(nation.id) || nation.id === 'player';
        return isConcerned && nation.foreignWars?.[nationId]?.isAtWar
          ? { ...nation, foreignWars: endWars(nation, loser) }
          : nation;
      }
      const foreignWars = { ...endWars(nation, partners) };
      if (foreignWars.player) {
        foreignWars.player = { ...foreignWars.player, isAtWar: false, warScore: 0, peaceTreatyUntil };
      }
      // The caller's changes come last so that they win over the resets above them. Spreading
      // false adds nothing, so recentDefeatDay is touched only after a victory.
      return {
        ...nation,
        isAtWar: false,
        warTarget: null,
        warScore: 0,
        warDuration: 0,
        enemyLosses: 0,
        peaceTreatyUntil,
        foreignWars,
        ...(isVictory && { recentDefeatDay: edit.day }),
        ...changes,
      };
    }),
  });
  // Looked up in the old list on purpose: in the new one these wars are already closed, and no
  // truce would be logged.
  const nation = nations.find(({ id }) => id === nationId);
  for (const id of partners) {
    if (!nation?.foreignWars?.[id]?.isAtWar) continue;
    const partner = nations.find((candidate) => candidate.id === id)?.name ?? '盟友';
    edit.log(`📜 ${nation.name} 成为附庸后，与 ${partner} 自动停战。`);
  }
  if (cleanupRuntime) cleanupWarRuntimeState(edit, nationId, cleanupReason);
}

/** The people and buildings of an annexed nation are the player's now. Returns how many people came. */
export function absorbAnnexedNation(edit: GameEdit, nationId: string, nation: Nation): number {
  const people = Math.floor(sanitizeAmount(nation.population));
  takeInPeople(edit, people);
  // Read after takeInPeople, which has already changed the game through the same edit.
  const { overseasInvestments, foreignInvestments } = edit.game;
  const buildings = { ...edit.game.buildings };
  for (const [key, count] of Object.entries(nation.virtualBuildings ?? {})) {
    const id = key as BuildingId;
    // Unfinished parts are lost: 2.9 farms add 2, and 0.9 adds none.
    const whole = Math.floor(sanitizeAmount(count));
    if (whole > 0) buildings[id] = (buildings[id] ?? 0) + whole;
  }
  edit.set({
    buildings,
    overseasInvestments: overseasInvestments.filter(({ targetNationId }) => targetNationId !== nationId),
    foreignInvestments: foreignInvestments.filter(({ ownerNationId }) => ownerNationId !== nationId),
  });
  return people;
}

/** The war's score from the player's side: what the fronts say, else what the nation's record says. */
export function getWarScore(nation: Nation, fronts: readonly WarFront[]): number {
  const ids = new Set(getFrontIdsWithNation(nation.id, fronts));
  const active = fronts.filter(({ id, status }) => status === 'active' && ids.has(id));
  // The record counts only when no front is active. Fronts that add up to 0, such as 20 and -20,
  // give 0 and not the recorded score.
  if (active.length === 0) return toFiniteNumber(nation.warScore);
  return active.reduce((sum, front) => sum + getFrontWarScore(front), 0);
}
