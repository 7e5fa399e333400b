import type { ResourceId } from '../../content/records';
import type { ResourceAmounts } from '../records';
import type { GoodsList } from './prices';

// A nation's store is written and read good by good, in the order of `RESOURCE_IDS`. Every nation gets a new one every
// day, and the engine takes several times as long for records that get their keys one by one.

/** What one country can sell to another. */
type StoredGood = Exclude<ResourceId, 'electricity' | 'silver' | 'maxPop' | 'militaryCapacity'>;

/** What lies in a store, in the order of `RESOURCE_IDS`. */
export function listStocks(store: Readonly<ResourceAmounts>): GoodsList {
  return [
    store.food ?? 0,
    store.wood ?? 0,
    store.stone ?? 0,
    store.cloth ?? 0,
    store.brick ?? 0,
    store.tools ?? 0,
    store.plank ?? 0,
    store.copper ?? 0,
    store.dye ?? 0,
    store.papyrus ?? 0,
    store.delicacies ?? 0,
    store.furniture ?? 0,
    store.ale ?? 0,
    store.fine_clothes ?? 0,
    store.iron ?? 0,
    store.swords ?? 0,
    store.plate_armor ?? 0,
    store.spice ?? 0,
    store.gunpowder ?? 0,
    store.muskets ?? 0,
    store.coffee ?? 0,
    store.rifles ?? 0,
    store.ammunition ?? 0,
    store.coal ?? 0,
    store.steel ?? 0,
    store.ordnance ?? 0,
    store.cotton ?? 0,
    store.oil ?? 0,
    store.rubber ?? 0,
    store.chemicals ?? 0,
    store.wiring ?? 0,
    0, // electricity
    store.machinery ?? 0,
    store.synthetic_fiber ?? 0,
    store.fertilizer ?? 0,
    store.automobile ?? 0,
    store.plastics ?? 0,
    store.electronics ?? 0,
    store.uranium ?? 0,
    store.aluminum ?? 0,
    store.medicine ?? 0,
    store.semiconductors ?? 0,
    store.software ?? 0,
    store.composites ?? 0,
    0, // silver
    store.science ?? 0,
    store.culture ?? 0,
    0, // maxPop
    0, // militaryCapacity
  ];
}

/** Whatever else lies in the old store stays as it is. */
export function createStore(stocks: GoodsList, before: Readonly<ResourceAmounts>): ResourceAmounts {
  const goods: Record<StoredGood, number | undefined> = {
    food: stocks[0],
    wood: stocks[1],
    stone: stocks[2],
    cloth: stocks[3],
    brick: stocks[4],
    tools: stocks[5],
    plank: stocks[6],
    copper: stocks[7],
    dye: stocks[8],
    papyrus: stocks[9],
    delicacies: stocks[10],
    furniture: stocks[11],
    ale: stocks[12],
    fine_clothes: stocks[13],
    iron: stocks[14],
    swords: stocks[15],
    plate_armor: stocks[16],
    spice: stocks[17],
    gunpowder: stocks[18],
    muskets: stocks[19],
    coffee: stocks[20],
    rifles: stocks[21],
    ammunition: stocks[22],
    coal: stocks[23],
    steel: stocks[24],
    ordnance: stocks[25],
    cotton: stocks[26],
    oil: stocks[27],
    rubber: stocks[28],
    chemicals: stocks[29],
    wiring: stocks[30],
    machinery: stocks[32],
    synthetic_fiber: stocks[33],
    fertilizer: stocks[34],
    automobile: stocks[35],
    plastics: stocks[36],
    electronics: stocks[37],
    uranium: stocks[38],
    aluminum: stocks[39],
    medicine: stocks[40],
    semiconductors: stocks[41],
    software: stocks[42],
    composites: stocks[43],
    science: stocks[45],
    culture: stocks[46],
  };
  const store: ResourceAmounts = goods;
  if (before.electricity !== undefined) store.electricity = before.electricity;
  if (before.silver !== undefined) store.silver = before.silver;
  if (before.maxPop !== undefined) store.maxPop = before.maxPop;
  if (before.militaryCapacity !== undefined) store.militaryCapacity = before.militaryCapacity;
  return store;
}
