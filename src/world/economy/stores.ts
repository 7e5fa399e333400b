import type { ResourceId } from '../../content/records';
import { RESOURCE_IDS } from '../../content/resources';
import type { ResourceAmounts } from '../records';
import type { GoodsList } from './prices';

/** What one country can sell to another. */
type StoredGood = Exclude<ResourceId, 'electricity' | 'silver' | 'maxPop' | 'militaryCapacity'>;

/** Places in `RESOURCE_IDS`. */
const AT = Object.fromEntries(RESOURCE_IDS.map((id, at) => [id, at])) as Readonly<Record<ResourceId, number>>;

/**
 * A store of the stocks that are listed in the order of `RESOURCE_IDS`; whatever else lay in the old one stays as it is.
 * Every nation gets a new one every day. It is written out good by good: a loop takes many times as long.
 */
export function createStore(stocks: GoodsList, before: Readonly<ResourceAmounts>): ResourceAmounts {
  const goods: Record<StoredGood, number | undefined> = {
    food: stocks[AT.food],
    wood: stocks[AT.wood],
    stone: stocks[AT.stone],
    cloth: stocks[AT.cloth],
    brick: stocks[AT.brick],
    tools: stocks[AT.tools],
    plank: stocks[AT.plank],
    copper: stocks[AT.copper],
    dye: stocks[AT.dye],
    papyrus: stocks[AT.papyrus],
    delicacies: stocks[AT.delicacies],
    furniture: stocks[AT.furniture],
    ale: stocks[AT.ale],
    fine_clothes: stocks[AT.fine_clothes],
    iron: stocks[AT.iron],
    swords: stocks[AT.swords],
    plate_armor: stocks[AT.plate_armor],
    spice: stocks[AT.spice],
    gunpowder: stocks[AT.gunpowder],
    muskets: stocks[AT.muskets],
    coffee: stocks[AT.coffee],
    rifles: stocks[AT.rifles],
    ammunition: stocks[AT.ammunition],
    coal: stocks[AT.coal],
    steel: stocks[AT.steel],
    ordnance: stocks[AT.ordnance],
    cotton: stocks[AT.cotton],
    oil: stocks[AT.oil],
    rubber: stocks[AT.rubber],
    chemicals: stocks[AT.chemicals],
    wiring: stocks[AT.wiring],
    machinery: stocks[AT.machinery],
    synthetic_fiber: stocks[AT.synthetic_fiber],
    fertilizer: stocks[AT.fertilizer],
    automobile: stocks[AT.automobile],
    plastics: stocks[AT.plastics],
    electronics: stocks[AT.electronics],
    uranium: stocks[AT.uranium],
    aluminum: stocks[AT.aluminum],
    medicine: stocks[AT.medicine],
    semiconductors: stocks[AT.semiconductors],
    software: stocks[AT.software],
    composites: stocks[AT.composites],
    science: stocks[AT.science],
    culture: stocks[AT.culture],
  };
  const store: ResourceAmounts = goods;
  if (before.electricity !== undefined) store.electricity = before.electricity;
  if (before.silver !== undefined) store.silver = before.silver;
  if (before.maxPop !== undefined) store.maxPop = before.maxPop;
  if (before.militaryCapacity !== undefined) store.militaryCapacity = before.militaryCapacity;
  return store;
}
