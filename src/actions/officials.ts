/*
 * Hires, pays, renames and removes officials, and writes the consequences into the game store. The
 * decisions come from the government modules; the actions here apply their results, log them and
 * pass some on to analytics and the ideology events. A selection fills the list of candidates, and
 * hiring takes from that list. Both ways of leaving first drop the official from the list and then
 * share one helper that clears his posts and returns him to his stratum. When a step is refused,
 * the action stops before it changes the store.
 */
import { getBuilding } from '../content/buildings';
import type { BuildingId, PerStratum, StratumId } from '../content/records';
import { disposeOfficial } from '../government/officials/disposal';
import {
  canHoldOfficialSelection,
  fireOfficial,
  generateOfficialCandidates,
  hireOfficial,
} from '../government/officials/hiring';
import { aggregateOfficialEffects } from '../government/officials/influence';
import {
  type ConfiscationMode,
  getPropertyPolicy,
  switchOfficialPropertyPolicy,
} from '../government/officials/property-policies';
import { determinePolity, getPolityOfficialPreferences } from '../government/polities';
import type { Official, PropertyPolicy } from '../government/records';
import { withOrganization } from '../government/strata/organization';
import { ideologyEventBus } from '../ideology/event-bus';
import * as analytics from '../platform/analytics';
import { clampFinite, toFiniteNumber } from '../platform/numbers';
import { editGame } from '../runtime/game-edit';
import { leavePosts } from '../runtime/official-posts';
import type { GameState } from '../state/game-state';
import type { GameStore } from '../state/game-store';
import { play } from './sounds';

/**
 * Counted as slice counts, in UTF-16 units, so some rare characters and emoji take up two.
 */
const NAME_LENGTH = 30;

/** How many officials the country has work for. */
export function countOfficialJobs({
  jobsAvailable,
  buildings,
}: Pick<GameState, 'jobsAvailable' | 'buildings'>): number {
  // A count of 0 is treated like a missing one and leads to the sum over the buildings.
  if (jobsAvailable.official) return jobsAvailable.official;
  let jobs = 0;
  for (const key in buildings) {
    const id = key as BuildingId;
    // Three buildings with 2 posts each add 6. Buildings without posts for officials, or without a
    // definition, add nothing.
    jobs += (getBuilding(id)?.jobs?.official ?? 0) * (buildings[id] ?? 0);
  }
  return jobs;
}

/** How many officials the country has work for and can pay. */
export const getOfficialPosts = (game: Pick<GameState, 'jobsAvailable' | 'buildings' | 'officialCapacity'>): number =>
  Math.min(countOfficialJobs(game), game.officialCapacity);

/**
 * Returns a new record and leaves the old one alone. One official and 50 peasants become 0 and 51.
 * A group already at 0 stays there, though the other still gains one.
 */
function moveOnePerson(people: PerStratum, from: StratumId, to: StratumId): PerStratum {
  return { ...people, [from]: Math.max(0, (people[from] ?? 0) - 1), [to]: (people[to] ?? 0) + 1 };
}

/** Staffing the administration. */
export function createOfficialActions(store: GameStore) {
  const edit = editGame(store);
  const findOfficial = (officialId: string): Official | undefined =>
    store.getState().officials.find(({ id }) => id === officialId);

  function triggerOfficialSelection(): void {
    const game = store.getState();
    const { lastSelectionDay, daysElapsed, rulingCoalition, classInfluence } = game;
    if (!canHoldOfficialSelection(lastSelectionDay, daysElapsed)) {
      edit.log('选拔仍在冷却中。');
      return;
    }
    // Without a ruling coalition there is no polity to derive preferences from, so null is passed.
    const preferences =
      rulingCoalition.length > 0
        ? getPolityOfficialPreferences(determinePolity(rulingCoalition, classInfluence).name)
        : null;
    const officialCandidates = generateOfficialCandidates(
      game.epoch,
      game.popStructure,
      classInfluence,
      game.market,
      game.rates,
      game.officials,
      preferences,
    );
    // Replaces the earlier candidates and starts the cooldown in the same update. Candidates not
    // yet hired are gone after this.
    store.set({ officialCandidates, lastSelectionDay: daysElapsed });
    edit.log('已举行新一轮官员选拔，请查看候选人名单。');
    play('CLICK');
  }

  function hireNewOfficial(candidateId: string): void {
    // The remaining fields are gathered in game, which is where getOfficialPosts finds jobs,
    // buildings and capacity.
    const { officialCandidates, officials, daysElapsed, popStructure, ...game } = store.getState();
    // Looked up before hiring, because the new list of candidates comes from the result while his
    // name and stratum are still needed.
    const candidate = officialCandidates.find(({ id }) => id === candidateId);
    const result = hireOfficial(candidateId, officialCandidates, officials, getOfficialPosts(game), daysElapsed);
    if (!result.success || !candidate) {
      edit.log(`雇佣失败：${(!result.success && result.error) || '未知错误'}`);
      return;
    }
    // One update for all three, so nobody sees an official who is still a candidate or still
    // counted in his old stratum.
    store.set({
      officials: result.newOfficials,
      officialCandidates: result.newCandidates,
      popStructure: moveOnePerson(popStructure, candidate.sourceStratum ?? 'unemployed', 'official'),
    });
    edit.log(`雇佣了官员 ${candidate.name}。`);
    analytics.trackOfficialHire();
    const payload = { officialId: candidateId, officialName: candidate.name };
    ideologyEventBus.emit('on_hire_official', payload, daysElapsed);
    play('CLICK');
  }

  /** Whoever goes leaves his posts and his place among the officials. */
  function letGo({ id, sourceStratum = 'unemployed' }: Official): void {
    leavePosts(edit, id);
    // The fallback stratum is the same as in hiring, so an official of unknown origin goes back to
    // where he was counted before. Callers take him off the list first.
    store.setPopStructure((people) => moveOnePerson(people, 'official', sourceStratum));
  }

  // An unknown id is passed over in silence, whereas disposal logs a failure.
  function fireExistingOfficial(officialId: string): void {
    const official = findOfficial(officialId);
    if (!official) return;
    const { officials, modifiers, daysElapsed } = store.getState();
    const left = fireOfficial(officialId, officials);
    // Building prices follow at once, everything else with the next day.
    const { buildingCostMod = 0 } = aggregateOfficialEffects(left, true);
    // Replaces this one modifier and keeps the other effects as they are. It falls back to 0, so a
    // discount that came only from the dismissed official doesn't linger.
    store.set({
      officials: left,
      modifiers: { ...modifiers, officialEffects: { ...modifiers.officialEffects, buildingCostMod } },
    });
    letGo(official);
    edit.log(`解雇了官员 ${official.name}。`);
    analytics.trackOfficialFire();
    ideologyEventBus.emit('on_fire_official', { officialId, officialName: official.name }, daysElapsed);
    // Read from the record fetched before the dismissal, since he is no longer on the list.
    const properties = official._propertySummary?.totalCount ?? 0;
    if (properties > 0) edit.log(`官员产业已全部倒闭（${properties} 处）`);
  }

  function disposeExistingOfficial(officialId: string, disposalType: string): void {
    const official = findOfficial(officialId);
    const { officials, daysElapsed } = store.getState();
    const result = disposeOfficial(officialId, disposalType, officials, daysElapsed);
    // Both conditions are needed: the result must be a success for its fields to exist, and the
    // record is needed by letGo.
    if (!result.success || !official) {
      edit.log(`处置失败：${(!result.success && result.error) || '未找到该官员'}`);
      return;
    }
    store.set({ officials: result.newOfficials });
    letGo(official);
    edit.changeStock('silver', result.wealthGained, 'official_disposal_confiscation', { officialId, disposalType });

    // Read again after the removal and the confiscation, so the effects build on current values.
    const { classApproval, rebellionStates, stability } = store.getState();
    const { approvalChange, organizationChange, stabilityChange } = result.effects;
    const approval = { ...classApproval };
    // Only the strata named in the effects change. One without a known approval starts from 50, so
    // a change of -8 leaves 42.
    for (const key in approvalChange) {
      const id = key as StratumId;
      approval[id] = clampFinite(toFiniteNumber(approval[id], 50) + (approvalChange[id] ?? 0), 0, 100);
    }
    const unrest = { ...rebellionStates };
    for (const key in organizationChange) {
      const id = key as StratumId;
      // The change is added to the present level, and withOrganization builds the new entry from
      // the sum.
      const level = toFiniteNumber(unrest[id]?.organization) + (organizationChange[id] ?? 0);
      unrest[id] = withOrganization(unrest[id], level);
    }
    // The stability effect is a fraction while stability runs from 0 to 100: -0.05 takes 5 points,
    // so 50 becomes 45.
    store.set({
      classApproval: approval,
      rebellionStates: unrest,
      stability: clampFinite(toFiniteNumber(stability, 50) + stabilityChange * 100, 0, 100),
    });
    const { propertyOutcome, propertyCount, propertyTransfer } = result;
    const transfers = propertyTransfer?.transfers.length ?? 0;
    // Told only if property really changed hands or closed; an official without any gets just the
    // general message below.
    if (propertyOutcome === 'transfer' && transfers > 0) {
      edit.log(`官员产业已转交给原始业主阶层（${transfers} 处）`);
    } else if (propertyOutcome === 'collapse' && propertyCount > 0) {
      edit.log(`官员产业已全部倒闭（${propertyCount} 处）`);
    }
    edit.log(result.logMessage);
  }

  // Failures are returned to the caller and not logged here. The messages of a success are both
  // logged and returned.
  function changeOfficialPropertyPolicy(
    officialId: string,
    policy: PropertyPolicy,
    mode: ConfiscationMode = 'compensate',
  ): { success: true; logMessages: string[] } | { success: false; error: string } {
    const official = findOfficial(officialId);
    if (!official) return { success: false, error: '找不到目标官员' };
    // Taken before the switch, because the ledger entry needs the policy he is leaving.
    const fromPolicy = getPropertyPolicy(official).id;
    const result = switchOfficialPropertyPolicy(fromPolicy, policy, official, store.getState().daysElapsed, mode);
    if (!result.success) return result;
    // Compares the record itself, not its id. This works because the official was taken from this
    // same list a moment ago.
    store.setOfficials((officials) => officials.map((entry) => (entry === official ? result.updatedOfficial : entry)));
    const meta = { officialId, fromPolicy, toPolicy: policy };
    edit.changeStock('silver', result.treasuryChange, 'policy_switch_treasury', meta);
    for (const line of result.logMessages) edit.log(line);
    return { success: true, logMessages: result.logMessages };
  }

  function updateOfficialName(officialId: string, name: string): void {
    // Trimmed before it is cut, so leading blanks don't use up the length. Values that aren't text
    // and names made only of blanks leave the old name in place.
    const trimmed = typeof name === 'string' ? name.trim().slice(0, NAME_LENGTH) : '';
    if (!trimmed) return;
    store.setOfficials((officials) =>
      officials.map((official) => (official.id === officialId ? { ...official, name: trimmed } : official)),
    );
  }

  function updateOfficialSalary(officialId: string, salary: number): void {
    // NaN and the infinities are ignored; without this they would be stored as a salary.
    if (!officialId || !Number.isFinite(salary)) return;
    // Salaries are kept whole: 12.7 becomes 12.
    const whole = Math.floor(salary);
    analytics.trackOfficialSalary(whole);
    store.setOfficials((officials) =>
      officials.map((official) => (official.id === officialId ? { ...official, salary: whole } : official)),
    );
  }

  return {
    updateOfficialName,
    updateOfficialSalary,
    triggerOfficialSelection,
    hireNewOfficial,
    fireExistingOfficial,
    disposeExistingOfficial,
    changeOfficialPropertyPolicy,
  };
}
