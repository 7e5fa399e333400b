/*
 * Starts and ends a war between the player and another nation, keeping fronts, battles and corps
 * in step with it. A start marks the nation's record and then opens a front; an end closes the
 * fronts, ends their battles and releases the player's corps. State is read from edit.game, and
 * changed copies go back through edit.set. The end leaves the nation's isAtWar as it is, so
 * whoever makes peace has to clear that separately.
 */
import { toFiniteNumber } from '../platform/numbers';
import { indexById } from '../platform/records';
import { createWarFront } from '../war/fronts';
import type { Engagement, WarFront } from '../war/records';
import { createWarDeclarationEvent, type WarDeclarationContext } from '../world/dialogs/war-peace';
import type { Nation } from '../world/records';
import { mergeReplenishQueues, returnSurvivors } from './corps-losses';
import { findLoopMemory } from './current-memory';
import type { GameEdit } from './game-edit';
import { closeWarReports } from './lasting-states';

// A war lives in the nation's record and in the fronts, battles and corps. Here the two start and end together.

const isBetween = ({ attackerId, defenderId }: WarFront, nationId: string): boolean =>
  (attackerId === nationId && defenderId === 'player') || (attackerId === 'player' && defenderId === nationId);

/** Opens a front of a war with the player, unless one is being fought already. */
export function ensureWarFront(edit: GameEdit, attackerId: string, defenderId: string, enemy: Nation): void {
  const { activeFronts, resources, buildings, population, epoch } = edit.game;
  // Only an active front counts, whichever side attacked; a collapsed one from an earlier war
  // doesn't stop a new one.
  if (activeFronts.some((front) => front.status === 'active' && isBetween(front, enemy.id))) return;
  const player = { resources, buildings, population, wealth: resources.silver ?? 0 };
  // The || replaces zero as well as a missing value: a nation without population is measured by
  // its militaryPower, and failing that by 200.
  const other = {
    resources: {},
    buildings: {},
    population: enemy.population || enemy.militaryPower || 200,
    wealth: enemy.wealth || 500,
  };
  const isPlayerAttacking = attackerId === 'player';
  const front = createWarFront(
    attackerId,
    defenderId,
    epoch,
    isPlayerAttacking ? player : other,
    isPlayerAttacking ? other : player,
  );
  edit.set({ activeFronts: [...activeFronts, { ...front, createdDay: edit.day, startDay: edit.day }] });
}

export const openFrontAgainstPlayer = (edit: GameEdit, enemy: Nation): void =>
  ensureWarFront(edit, enemy.id, 'player', enemy);

/** All fronts of a war, whatever became of them. */
export function getFrontIdsWithNation(nationId: string, fronts: readonly WarFront[] = []): string[] {
  return nationId ? fronts.filter((front) => isBetween(front, nationId)).map(({ id }) => id) : [];
}

export interface WarStart extends WarDeclarationContext {
  /** False: the player hears of it in another way. */
  showEvent?: boolean;
  logMessage?: string;
}

/** The nation goes to war with the player. Returns its record from before; undefined: there is no such nation. */
export function startWarAgainstPlayer(edit: GameEdit, nationId: string, options: WarStart = {}): Nation | undefined {
  const nation = edit.game.nations.find(({ id }) => id === nationId);
  if (!nation) return undefined;
  const { reason, showEvent = true, logMessage } = options;
  edit.set({
    nations: edit.game.nations.map((entry) =>
      entry === nation
        ? {
            ...entry,
            isAtWar: true,
            warStartDay: edit.day,
            warDuration: 0,
            warScore: toFiniteNumber(entry.warScore),
            warReason: reason ?? entry.warReason ?? 'normal',
            lastMilitaryActionDay: undefined,
            lastRaidDay: undefined,
          }
        : entry,
    ),
  });
  // This is the record from before the change, which will do: the front needs only its id,
  // population, militaryPower and wealth, and none of these has changed.
  openFrontAgainstPlayer(edit, nation);
  // The reason comes after the spread, because options may hold it as undefined and the event
  // would then have none.
  if (showEvent) edit.ask(createWarDeclarationEvent(nation, () => {}, { ...options, reason: reason ?? 'normal' }));
  if (logMessage) edit.log(logMessage);
  return nation;
}

/** Ends the fighting with a nation and frees the player's corps. */
export function cleanupWarRuntimeState(edit: GameEdit, nationId: string, reason = 'peace_treaty'): void {
  if (!nationId) return;
  const { activeFronts, activeBattles, militaryCorps, corpsReplenishQueue } = edit.game;
  // Collapsed fronts are included, so a corps still assigned to one is freed too.
  const frontIds = new Set(getFrontIdsWithNation(nationId, activeFronts));
  // returnSurvivors puts the survivors back into this map, so the corps saved below must come from
  // it and not from militaryCorps.
  const corpsById = indexById(militaryCorps);
  let gaps = corpsReplenishQueue;
  const endBattle = (battle: Engagement): Engagement => {
    if (battle.status !== 'active' || !frontIds.has(battle.frontId ?? '')) return battle;
    // Peace doesn't bring back the fallen.
    gaps = mergeReplenishQueues(gaps, returnSurvivors(battle, corpsById), corpsById);
    const result = {
      ...battle.result,
      reason,
      finalized: true,
      winner: battle.result?.winner ?? 'attacker',
      totalRounds: battle.result?.totalRounds ?? battle.currentRound ?? 0,
    } as Engagement['result'];
    return { ...battle, status: 'ended', result };
  };
  // This has to run before the set below: endBattle fills gaps and corpsById, which that set
  // reads.
  const battles = activeBattles.map(endBattle);
  edit.set({
    activeFronts: activeFronts.map((front) =>
      frontIds.has(front.id) && front.status === 'active' ? { ...front, status: 'collapsed' } : front,
    ),
    activeBattles: battles,
    corpsReplenishQueue: gaps,
    militaryCorps: [...corpsById.values()].map((corps) => {
      // A corps that is deployed without a front is freed too, whichever war it was meant for.
      // Computer corps keep their state.
      const isFreed = corps.assignedFrontId ? frontIds.has(corps.assignedFrontId) : corps.status === 'deployed';
      return isFreed && !corps.isAI ? { ...corps, status: 'idle', assignedFrontId: null } : corps;
    }),
  });
  const memory = findLoopMemory(edit.store);
  if (memory) for (const line of closeWarReports(memory.lastingStates)) edit.log(line);
}
