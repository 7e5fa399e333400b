/*
 * Changes the player's corps and generals in the store. An action reads the current state, lets
 * the helpers of the war modules work out the new corps, army or generals, and writes the result
 * back in a single `store.set`, so that units leaving the army and arriving in a corps change
 * hands in one step. Moving units and dissolving a corps first ask for an obstacle, and tell the
 * player about it instead of acting. The link between a general and his corps is stored on both
 * sides, as `assignedCorpsId` and `generalId`, so the two lists have to be written together.
 */
import { tellPlayer } from '../platform/dialogs';
import type { GameState } from '../state/game-state';
import type { GameStore } from '../state/game-store';
import {
  createCorps,
  MAX_PLAYER_CORPS,
  mergeCorpsIntoArmy,
  transferUnitsToCorps,
  withdrawUnitsFromCorps,
} from '../war/corps';
import { assignGeneralToCorps, createGeneralFromOfficial, unassignGeneral } from '../war/generals';
import type { Army, Corps } from '../war/records';
import { sumUnitCounts } from '../war/units';

/**
 * Why an order can't be given to a corps now; undefined: it can. At the end of a battle the survivors become the
 * corps' troops: whoever had left or joined it meanwhile would be there twice, or lost.
 */
export function findCombatObstacle(
  corps: Pick<Corps, 'status'> | undefined,
  order: '编入部队' | '撤出部队' | '撤回' | '解散',
): string | undefined {
  // A missing corps gives undefined too, just like one that isn't fighting, so the caller has to
  // check separately that the corps exists.
  return corps?.status === 'in_combat' ? `该军团正在战斗中，无法${order}，请等待战斗结束。` : undefined;
}

function findDissolvingObstacle(corps: Corps, { activeFronts }: GameState): string | undefined {
  // The id alone isn't enough: a corps may still name a front that is gone from the list or no
  // longer active, and such a front doesn't hold it back.
  const isAtFront = activeFronts.some(({ id, status }) => id === corps.assignedFrontId && status === 'active');
  // Combat comes first, so a corps that is fighting at an active front gets the message about the
  // battle and not the one about the front.
  return findCombatObstacle(corps, '解散') ?? (isAtFront ? '该军团已部署到战线，请先从战线撤回后再解散。' : undefined);
}

type CorpsList = Pick<GameState, 'militaryCorps'>;

/**
 * Corps of the AI stand in the same list and must be left out, or they would use up the player's
 * limit and push up the numbers in new names.
 */
const countPlayerCorps = ({ militaryCorps }: CorpsList): number => militaryCorps.filter(({ isAI }) => !isAI).length;

export const canFormCorps = (game: CorpsList): boolean => countPlayerCorps(game) < MAX_PLAYER_CORPS;

/**
 * With two player corps and five of the AI the name is 第3军团.
 */
export const getNextCorpsName = (game: CorpsList): string => `第${countPlayerCorps(game) + 1}军团`;

/** What a corps still waits for after the player has sent it units himself. */
function fillGaps(gaps: Army, sent: Army): Army {
  // Gaps of { a: 5, b: 2 } and sent units of { a: 3, b: 4 } leave { a: 2, b: -2 }; the filter then
  // drops b, so the result is { a: 2 }. Units that no gap asks for are ignored.
  const left = Object.entries(gaps).map(([id, count]) => [id, count - (sent[id] ?? 0)] as const);
  return Object.fromEntries(left.filter(([, count]) => count > 0));
}

/** How the player orders his army: its corps, and the generals who lead them. */
export function createCorpsActions(store: GameStore) {
  // Looks in the state of the moment, so what it returns is out of date after the next change to
  // that corps.
  const findCorps = (id: string): Corps | undefined => store.getState().militaryCorps.find((corps) => corps.id === id);
  // Builds the new list but doesn't store it. The corps keeps its place in the order, and an id
  // that isn't in the list changes nothing.
  const replaceCorps = (changed: Corps): Corps[] =>
    store.getState().militaryCorps.map((corps) => (corps.id === changed.id ? changed : corps));

  /** Returns the new corps' id; null: there are as many as the player may have. */
  function formCorps(name = ''): string | null {
    const game = store.getState();
    if (!canFormCorps(game)) return null;
    // A name of nothing but spaces trims to an empty string, which is falsy, and so gets the
    // numbered name as well.
    const corps = createCorps(name.trim() || getNextCorpsName(game));
    store.set({ militaryCorps: [...game.militaryCorps, corps] });
    return corps.id;
  }

  /** Everybody who is in no corps yet becomes one. */
  function formCorpsOfAll(): string | null {
    const game = store.getState();
    // The negated comparison also refuses a sum that is NaN, which `<= 0` would let through.
    if (!canFormCorps(game) || !(sumUnitCounts(game.army) > 0)) return null;
    // The army is passed twice, once as the source and once as the quantities wanted: the order is
    // for everybody in it.
    const { corps, army } = transferUnitsToCorps(createCorps(getNextCorpsName(game)), game.army, game.army);
    store.set({ militaryCorps: [...game.militaryCorps, corps], army });
    return corps.id;
  }

  function moveUnitsIntoCorps(corpsId: string, quantities: Army): void {
    const corps = findCorps(corpsId);
    if (!corps) return;
    const obstacle = findCombatObstacle(corps, '编入部队');
    if (obstacle) return void tellPlayer(obstacle);
    const { corpsReplenishQueue, army: before } = store.getState();
    const { corps: filled, army } = transferUnitsToCorps(corps, before, quantities);
    // A corps that had lost everybody stands again.
    const stands = corps.status === 'destroyed' && sumUnitCounts(filled.units) > 0;
    // Splits the queue into what this corps waits for and what the others do. `gaps` is undefined
    // when the corps has no entry.
    const { [corpsId]: gaps, ...otherGaps } = corpsReplenishQueue;
    // Units sent by hand count toward what the corps waits for, or the queue would go on asking
    // for them.
    const open = fillGaps(gaps ?? {}, quantities);
    // The queue is written only if the corps had an entry in it, since spreading undefined adds
    // nothing. An entry with no gaps left is removed, not kept as an empty record.
    store.set({
      militaryCorps: replaceCorps(stands ? { ...filled, status: 'idle' } : filled),
      army,
      ...(gaps && {
        corpsReplenishQueue: Object.keys(open).length > 0 ? { ...otherGaps, [corpsId]: open } : otherGaps,
      }),
    });
  }

  function moveUnitsOutOfCorps(corpsId: string, quantities: Army): void {
    const corps = findCorps(corpsId);
    if (!corps) return;
    const obstacle = findCombatObstacle(corps, '撤出部队');
    if (obstacle) return void tellPlayer(obstacle);
    const { corps: reduced, army } = withdrawUnitsFromCorps(corps, store.getState().army, quantities);
    // The reduced corps and the larger army come from one call and must be stored together: with
    // only one of them the units would exist twice or not at all.
    store.set({ militaryCorps: replaceCorps(reduced), army });
  }

  function dissolveCorps(corpsId: string): void {
    const corps = findCorps(corpsId);
    if (!corps) return;
    const game = store.getState();
    const obstacle = findDissolvingObstacle(corps, game);
    if (obstacle) return void tellPlayer(obstacle);
    const { [corpsId]: _, ...corpsReplenishQueue } = game.corpsReplenishQueue;
    // All that names the corps changes in the same write. Its units go back to the army, its
    // general becomes free and its entry in the queue is dropped, so that nothing is left pointing
    // to an id that no longer exists.
    store.set({
      army: mergeCorpsIntoArmy(corps, game.army),
      militaryCorps: game.militaryCorps.filter(({ id }) => id !== corpsId),
      generals: game.generals.map((general) =>
        general.assignedCorpsId === corpsId ? { ...general, assignedCorpsId: null } : general,
      ),
      corpsReplenishQueue,
    });
  }

  function setCorpsReplenishing(corpsId: string, autoReplenish: boolean): void {
    const corps = findCorps(corpsId);
    // Works during a battle too: the switch moves no units, so there is no obstacle to ask about.
    if (corps) store.set({ militaryCorps: replaceCorps({ ...corps, autoReplenish }) });
  }

  function raiseGeneral(officialId: string): void {
    const { officials, generals, epoch } = store.getState();
    // An official becomes a general once at most; a second call for him changes nothing.
    if (generals.some((general) => general.officialId === officialId)) return;
    const general = createGeneralFromOfficial(
      officials.find(({ id }) => id === officialId),
      epoch,
    );
    // An unknown official goes into `createGeneralFromOfficial` as undefined, and the list grows
    // only if a general comes back.
    if (general) store.set({ generals: [...generals, general] });
  }

  function placeGeneral(generalId: string, corpsId: string): void {
    const { generals, militaryCorps } = store.getState();
    // The corps he has led until now, which has to lose him. Undefined or null matches no corps,
    // so then only the new one changes.
    const before = generals.find(({ id }) => id === generalId)?.assignedCorpsId;
    store.set({
      generals: assignGeneralToCorps(generals, generalId, corpsId),
      militaryCorps: militaryCorps.map((corps) => {
        // This test must come first. If he is placed in the corps he already leads, `before`
        // equals `corpsId`, and the other order would take him out of it.
        if (corps.id === corpsId) return { ...corps, generalId };
        return corps.id === before ? { ...corps, generalId: null } : corps;
      }),
    });
  }

  // Clears the corps that he names as his and also any corps that names him, so a link recorded on
  // one side only is removed as well. It reads the stored generals, so it must run before they are
  // changed; both callers use it inside the same `store.set`.
  const withoutGeneral = (generalId: string): Corps[] => {
    const { generals, militaryCorps } = store.getState();
    const corpsId = generals.find(({ id }) => id === generalId)?.assignedCorpsId;
    return militaryCorps.map((corps) =>
      corps.id === corpsId || corps.generalId === generalId ? { ...corps, generalId: null } : corps,
    );
  };

  /** He waits for another corps. */
  function recallGeneral(generalId: string): void {
    const { generals } = store.getState();
    store.set({ militaryCorps: withoutGeneral(generalId), generals: unassignGeneral(generals, generalId) });
  }

  /** He is an official and no more. */
  function dismissGeneral(generalId: string): void {
    const { generals } = store.getState();
    store.set({
      militaryCorps: withoutGeneral(generalId),
      generals: generals.filter(({ id }) => id !== generalId),
    });
  }

  return {
    formCorps,
    formCorpsOfAll,
    moveUnitsIntoCorps,
    moveUnitsOutOfCorps,
    dissolveCorps,
    setCorpsReplenishing,
    raiseGeneral,
    placeGeneral,
    recallGeneral,
    dismissGeneral,
  };
}
