/*
 * Carries out what follows when a stratum is fully organized. With too little influence some of
 * its people emigrate; otherwise it rises alone or in a coalition, and its people go either to
 * rebels already at war or to a newly founded nation. Head counts are worked out before
 * `removePeople` lowers the population, and a new nation enters the game before the player is
 * asked about it. All changes go through `edit` at once except the organization states, which
 * `rise` returns and its caller has to write. A broken promise skips `rise` and founds a
 * government directly.
 */
import { LOG_LINES } from '../content/log-lines';
import type { PerStratum, StratumId } from '../content/records';
import { getResourceName } from '../content/resources';
import { getStratumName } from '../content/strata';
import { computeCoalitionPopulationLoss } from '../government/rebellion/population-loss';
import { createCoalitionRebelNation, createRebelNation, type RebelNation } from '../government/rebellion/rebel-nations';
import * as dialogs from '../government/rebellion/uprising-events';
import type { OrganizationState } from '../government/records';
import { COALITION_REBELLION_CONFIG, detectRebellionCoalition } from '../government/strata/coalition';
import {
  getRebelPopulation,
  hasMilitaryForSuppression,
  isMilitaryInRebellion,
  MIN_REBELLION_INFLUENCE_SHARE,
} from '../government/strata/organization';
import { ideologyEventBus } from '../ideology/event-bus';
import { toFiniteNumber } from '../platform/numbers';
import { reducePopulation } from '../war/war-losses';
import type { Nation } from '../world/records';
import type { GameEdit } from './game-edit';
import { handleRebellionAction } from './rebellion-answers';
import { countSoldiersOutsideCorps, formatUnitList, reconcileArmyWithSoldiers } from './recruitment';
import { openFrontAgainstPlayer } from './war-runtime';

/** Share of a stratum that leaves the country when it is too weak to rise. */
const LEAVING_SHARE = 0.05;
/** Share of a stratum's wealth that its people bring to rebels who are at war already. */
const JOINING_WEALTH_SHARE = 0.3;

export type RebellionStates = PerStratum<OrganizationState>;

/**
 * The player answers later, when this day's edit is over, so the handler keeps the store and not
 * the edit.
 */
const createUprisingHandler =
  ({ store }: GameEdit): dialogs.UprisingHandler =>
  (answer, stratum, rebels) =>
    handleRebellionAction(store, answer, stratum, rebels);

/** Takes people out of the country. */
function removePeople(edit: GameEdit, losses: readonly { stratumKey: StratumId; loss: number }[]): void {
  // `losses` may ask for more than there are: with 30 members and a loss of 50, the stratum drops
  // to 0 and 30 are added to the total. A stratum listed twice loses its second share from what
  // the first has left.
  const { popStructure, population, army, militaryQueue, militaryCorps } = edit.game;
  const people = { ...popStructure };
  let total = 0;
  for (const { stratumKey, loss } of losses) {
    const members = people[stratumKey] ?? 0;
    people[stratumKey] = Math.max(0, members - loss);
    total += Math.min(members, loss);
  }
  // Should `reducePopulation` return more than population minus total, the difference goes to the
  // unemployed. Strata and population then shrink by the same number: if 10 of 10 leave and 1 is
  // kept, that one is counted as unemployed.
  const left = reducePopulation(population, total);
  // The last few stay behind without work.
  people.unemployed = (people.unemployed ?? 0) + Math.max(0, left - (population - total));
  edit.set({ popStructure: people, population: left });
  // Units are matched against soldiers, so the army needs no look when the number of soldiers is
  // unchanged.
  if ((people.soldier ?? 0) === (popStructure.soldier ?? 0)) return;
  // Their units go with them: standing empty, they would draft the country's farmers the next morning.
  const soldiers = countSoldiersOutsideCorps(militaryCorps, people.soldier);
  // Uses the soldiers left after the loss. `army` and `militaryQueue` are still those read at the
  // top, which holds because the edit above wrote only strata and population.
  const { updatedArmy, removedUnits } = reconcileArmyWithSoldiers(army, militaryQueue, soldiers);
  if (!updatedArmy || !removedUnits) return;
  edit.set({ army: updatedArmy });
  edit.log(LOG_LINES.unitsDisbanded.write({ units: formatUnitList(removedUnits) }));
}

/**
 * More people and silver for rebels who are at war already. They grow toward their base wealth: strata that rise
 * together add to it, one alone makes it what the rebels own now.
 */
function strengthen(edit: GameEdit, rebels: Nation, people: number, silver: number, isJoint: boolean): void {
  edit.set({
    nations: edit.game.nations.map((nation) => {
      // Rebels are looked up by id in the current list, so growth from an earlier uprising on the
      // same day is kept even if the caller's `rebels` record is older.
      if (nation.id !== rebels.id) return nation;
      const { economyTraits: traits } = nation;
      const population = toFiniteNumber(nation.population) + people;
      const wealth = toFiniteNumber(nation.wealth) + silver;
      // With a base of 1000, 600 owned and 200 brought along, a joint uprising sets the base to
      // 1200, a lone one to 800; the wealth is 800 either way. Without a recorded base, the joint
      // sum starts from the nation's wealth.
      const baseWealth = isJoint ? toFiniteNumber(traits?.baseWealth ?? nation.wealth) + silver : wealth;
      const economyTraits = { ...traits, basePopulation: population, baseWealth } as Nation['economyTraits'];
      return { ...nation, population, wealth, economyTraits };
    }),
  });
}

function proclaim(edit: GameEdit, rebels: RebelNation, payload: Record<string, unknown>): void {
  // The start day is put on a copy. From here on the copy has to be used, for the list as well as
  // for the front.
  const nation = { ...rebels, warStartDay: edit.day };
  // The nation joins the list before the event goes out and the front is opened, so whoever looks
  // it up by its id then finds it.
  edit.set({ nations: [...edit.game.nations, nation] });
  ideologyEventBus.emit('on_rebellion_start', { rebelNationId: nation.id, ...payload }, edit.day);
  openFrontAgainstPlayer(edit, nation);
}

/** A stratum rises on its own: it plunders the stores and founds a government. */
export function foundRebelGovernment(
  edit: GameEdit,
  stratum: StratumId,
  influenceShare: number,
  states: RebellionStates,
): void {
  // A snapshot from before the uprising. People, wealth and stores passed to `createRebelNation`
  // must be those of the stratum before anybody has left.
  const { popStructure, classWealth, resources, market } = edit.game;
  const people = popStructure[stratum] ?? 0;
  // The same number goes to the new nation and to `removePeople`; two separate calculations could
  // create or lose people on the way.
  const joiners = getRebelPopulation(people);
  const wealth = classWealth[stratum] ?? 0;
  const { nation, lootedResources, lootedValue } = createRebelNation(stratum, people, wealth, influenceShare, joiners, {
    resources,
    marketPrices: market.prices,
  });
  const goods: string[] = [];
  for (const [id, amount] of Object.entries(lootedResources)) {
    // The loot is booked out of the player's stores item by item, and the same loop collects the
    // names for the log, so the line lists exactly what was taken.
    edit.changeStock(id as keyof typeof lootedResources, -amount, 'rebellion_loot');
    goods.push(`${getResourceName(id)}: ${amount}`);
  }
  if (goods.length > 0) {
    edit.log(`[叛军掠夺] ${goods.join('、')}（总价值约${Math.floor(lootedValue)}银币）`);
  }
  removePeople(edit, [{ stratumKey: stratum, loss: joiners }]);
  // Asked after `removePeople`: units disbanded along with the joiners no longer count as a force
  // that could put the uprising down.
  const hasMilitary = hasMilitaryForSuppression(edit.game.army, popStructure, stratum);
  const militaryIsRebelling = isMilitaryInRebellion(states);
  proclaim(edit, nation, { isCoalition: false, stratumKey: stratum, hasMilitary, militaryIsRebelling });
  edit.ask(
    dialogs.createRebellionActiveEvent(stratum, hasMilitary, militaryIsRebelling, nation, createUprisingHandler(edit)),
  );
}

/** What happens when a stratum's organization is complete. Returns the strata's states after it. */
export function rise(
  edit: GameEdit,
  stratum: StratumId,
  states: RebellionStates,
  influence: { classInfluence: PerStratum; totalInfluence: number; share: number },
  /** Nations as they were before today's uprisings: nobody joins rebels who have only just risen. */
  nations: readonly Nation[],
): RebellionStates {
  const { share, classInfluence, totalInfluence } = influence;
  // A share exactly at the minimum is enough to rise.
  if (share < MIN_REBELLION_INFLUENCE_SHARE) {
    emigrate(edit, stratum, share);
    // Organization falls back to 75, not to nothing: the stratum stays above the 70% that the log
    // reports as plotting. Its other fields, the stage included, are kept.
    return { ...states, [stratum]: { ...states[stratum], organization: 75 } as OrganizationState };
  }
  const { popStructure } = edit.game;
  const coalition = detectRebellionCoalition(stratum, states, classInfluence, totalInfluence, popStructure);
  const strata = coalition.coalitionStrata;
  // A coalition of one counts as rising alone, and so does an empty one; the loop below falls back
  // to the stratum itself in the same way.
  if (strata.length > 1) riseTogether(edit, strata, states, classInfluence, totalInfluence, nations);
  else riseAlone(edit, stratum, states, share, nations);
  // The states are lowered after the uprising is carried out, because the question whether the
  // military is rebelling is answered from `states` as they were. Partners in a coalition are set
  // back to 50 as well, not just the stratum that crossed the threshold.
  const next = { ...states };
  for (const id of strata.length > 1 ? strata : [stratum]) {
    next[id] = { ...states[id], organization: 50, stage: 'mobilizing' } as OrganizationState;
  }
  return next;
}

function emigrate(edit: GameEdit, stratum: StratumId, share: number): void {
  const { popStructure, classWealth } = edit.game;
  const people = popStructure[stratum] ?? 0;
  // Of 1000 people 50 leave; of 12 the share would round down to 0, so one leaves.
  const leavers = Math.max(1, Math.floor(people * LEAVING_SHARE));
  const wealth = classWealth[stratum] ?? 0;
  // Leavers take the average wealth per head: 50 out of 1000 people who own 4000 take 200. The
  // test for people avoids a division by zero.
  const taken = people > 0 ? (wealth / people) * leavers : 0;
  removePeople(edit, [{ stratumKey: stratum, loss: leavers }]);
  // `classWealth` was read before `removePeople`, which doesn't touch it, so writing the spread
  // copy loses no change.
  if (taken > 0) edit.set({ classWealth: { ...classWealth, [stratum]: Math.max(0, wealth - taken) } });
  edit.log(
    `[叛乱未达阈值] ${getStratumName(stratum)} 组织度到达100%，但影响力仅 ${Math.round(share * 100)}%，${leavers} 人离开国家。`,
  );
}

function riseAlone(
  edit: GameEdit,
  stratum: StratumId,
  states: RebellionStates,
  share: number,
  nations: readonly Nation[],
): void {
  // Rebels who have made peace or who stand for another stratum aren't joined; a new government is
  // founded instead.
  const rebels = nations.find(
    (nation) => nation.isRebelNation && nation.isAtWar && nation.rebellionStratum === stratum,
  );
  if (!rebels) {
    foundRebelGovernment(edit, stratum, share, states);
    edit.log(`[叛乱爆发] ${getStratumName(stratum)}阶层的组织度达到100%，发动了叛乱！`);
    return;
  }
  // Counted before anybody is removed, then used for the rebels' growth, the loss at home and the
  // log alike.
  const joiners = getRebelPopulation(edit.game.popStructure[stratum] ?? 0);
  const wealth = Math.floor((edit.game.classWealth[stratum] ?? 0) * JOINING_WEALTH_SHARE);
  strengthen(edit, rebels, joiners, wealth, false);
  removePeople(edit, [{ stratumKey: stratum, loss: joiners }]);
  edit.log(`[叛军扩张] 更多${getStratumName(stratum)}（${joiners}人）加入了 ${rebels.name}。`);
}

function riseTogether(
  edit: GameEdit,
  strata: readonly StratumId[],
  states: RebellionStates,
  classInfluence: PerStratum,
  totalInfluence: number,
  nations: readonly Nation[],
): void {
  const { popStructure, classWealth } = edit.game;
  const { details, totalLoss } = computeCoalitionPopulationLoss(strata, popStructure);
  // The first match in the list is taken. A coalition nation matches whatever strata it consists
  // of; one founded by a single stratum must belong to this coalition.
  const rebels = nations.find(
    (nation) =>
      nation.isRebelNation &&
      nation.isAtWar &&
      (nation.isCoalitionRebellion || (nation.rebellionStratum && strata.includes(nation.rebellionStratum))),
  );
  if (rebels) {
    // Rounded down for each stratum and not once for the sum: 101 and 103 bring 30 each, 60
    // together, where the sum would give 61.
    const wealth = details.reduce(
      (sum, { stratumKey }) => sum + Math.floor((classWealth[stratumKey] ?? 0) * JOINING_WEALTH_SHARE),
      0,
    );
    strengthen(edit, rebels, totalLoss, wealth, true);
    removePeople(edit, details);
    edit.log(`[联合叛乱] 更多人（${totalLoss}）加入了 ${rebels.name}。`);
    return;
  }
  // Gets population and wealth as they were before the uprising, so it has to come before or work
  // independently of `removePeople`.
  const nation = createCoalitionRebelNation(
    strata,
    popStructure,
    classWealth,
    classInfluence,
    totalInfluence,
    COALITION_REBELLION_CONFIG.COALITION_BONUS,
  );
  removePeople(edit, details);
  // `rise` calls this with at least two strata, so the fallback just satisfies the type. The first
  // stratum speaks for the coalition when the army is weighed up.
  const first = strata[0] ?? 'peasant';
  const hasMilitary = hasMilitaryForSuppression(edit.game.army, popStructure, first);
  const militaryIsRebelling = isMilitaryInRebellion(states);
  proclaim(edit, nation, { isCoalition: true, coalitionStrata: strata, hasMilitary, militaryIsRebelling });
  edit.ask(
    dialogs.createCoalitionRebellionEvent(
      strata,
      nation,
      hasMilitary,
      militaryIsRebelling,
      details,
      createUprisingHandler(edit),
    ),
  );
  edit.log(`[联合叛乱] ${strata.map(getStratumName).join('、')}联合起义！`);
}
