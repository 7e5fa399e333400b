/*
 * Applies two effects of the equipped ideologies to the day: new buildings without a cost charged
 * here, and extra goods derived from the day's rates.
 */
import { getBuilding, getBuildingName } from '../../content/buildings';
import type { ResourceId } from '../../content/records';
import { isBuildingAvailable } from '../../content/unlocks';
import { getFreeBuildings, getResourceEchoes } from '../../ideology/mechanics';
import { addRate, changeTickResource, type Day } from '../day';

/** Some pairs of ideologies build on their own, or turn gains of one good into another. */
export function receiveIdeologyGifts(day: Day): void {
  const { mechanicEffects, tick, epoch, techs, buildings } = day;
  const isUnlocked = (id: Parameters<typeof getBuilding>[0]): boolean =>
    isBuildingAvailable(getBuilding(id), epoch, techs);
  for (const id of getFreeBuildings(mechanicEffects, tick, isUnlocked)) {
    buildings[id] = (buildings[id] ?? 0) + 1;
    // The counts are raised in place, so this flag is what tells the rest of the day about the
    // change.
    day.buildingsChanged = true;
    day.logs.push(`🏗️ 理念的感召下，人们自发建起了一座${getBuildingName(id)}。`);
  }
  // Computed once before the loop: the rates added below bring no further echoes in this call.
  const echoes = getResourceEchoes(mechanicEffects, day.rates);
  for (const key in echoes) {
    const id = key as ResourceId;
    const amount = echoes[id] ?? 0;
    changeTickResource(day, id, amount, 'ideology_resource_echo');
    addRate(day, id, amount);
  }
}
