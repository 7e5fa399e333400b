/*
 * Stocks the zones of a front with stores and works, and tracks what becomes of them. A zone is
 * filled from its owner's buildings, or from usual ones where he has none that fit. `zones` holds
 * the state that counts, while the front's own `resourceNodes` and `infrastructure` are flat lists
 * made from it, so a change goes to the zones first and flattenFrontZones follows. Plunder, growth
 * and a newly reached zone each yield a new front and leave the given one untouched.
 */
import { BUILDINGS, getBuilding } from '../content/buildings';
import type {
  BuildingCategory,
  BuildingDefinition,
  BuildingId,
  PerBuilding,
  PerResource,
  ResourceId,
} from '../content/records';
import { getResource } from '../content/resources';
import { drawWhole, pickOne, shuffle } from '../platform/dice';
import { clampFinite } from '../platform/numbers';
import { FRONT_ZONES, getSideNationId } from './front-line';
import { createId } from './ids';
import type { FrontInfrastructure, FrontSide, FrontZone, FrontZoneState, ResourceNode, WarFront } from './records';

// What stands in the zones of a front: stores that can be plundered, and works that help their owner.

/** They can't be carried off. */
const INTANGIBLE: readonly string[] = ['maxPop', 'militaryCapacity', 'culture', 'science'];

interface InfrastructureKind {
  type: string;
  name: string;
  desc: string;
  baseDurability: number;
  effect: FrontInfrastructure['effect'];
}

/** For owners who have no building of their own in the zone. */
const INFRASTRUCTURE_TYPES: readonly InfrastructureKind[] = [
  {
    type: 'supply_depot',
    name: '补给站',
    desc: '为己方军队提供补给加成',
    baseDurability: 100,
    effect: { supply: 0.1 },
  },
  { type: 'watchtower', name: '瞭望塔', desc: '提供防御加成', baseDurability: 60, effect: { defense: 0.08 } },
  { type: 'market_town', name: '市镇', desc: '每日产生银币收入', baseDurability: 120, effect: { income: 50 } },
];

/**
 * One entry per category, so that a new building category can't be added without deciding what its
 * works do.
 */
const INFRASTRUCTURE_EFFECT_BY_CATEGORY: Readonly<Record<BuildingCategory, FrontInfrastructure['effect']>> = {
  military: { defense: 0.12 },
  civic: { income: 40 },
  gather: { supply: 0.08 },
  industry: { supply: 0.1 },
};

/**
 * A building together with the one good its store will hold; outputRate is what a single building
 * makes of it.
 */
interface NodeSource {
  building: BuildingDefinition;
  resource: ResourceId;
  outputRate: number;
}

/** The good that a building makes most of. */
export function getNodeResource(output: PerResource): Pick<NodeSource, 'resource' | 'outputRate'> | null {
  let best: Pick<NodeSource, 'resource' | 'outputRate'> | null = null;
  for (const key in output) {
    const resource = key as ResourceId;
    const outputRate = output[resource] ?? 0;
    if (INTANGIBLE.includes(key) || !getResource(key)) continue;
    // The comparison is strict, so of two goods with the same rate the one listed first stays.
    if (!best || outputRate > best.outputRate) best = { resource, outputRate };
  }
  return best;
}

/**
 * Buildings that make nothing tangible drop out here, so they never become a store, though they
 * can still become a work.
 */
function findNodeSources(buildings: readonly BuildingDefinition[]): NodeSource[] {
  return buildings.flatMap((building) => {
    const yielded = getNodeResource(building.output);
    return yielded ? [{ building, ...yielded }] : [];
  });
}

/** The owner's kinds of buildings that stand in the zone. */
function findZoneBuildings({ buildingCats }: FrontZone, buildings: PerBuilding): BuildingDefinition[] {
  return Object.entries(buildings).flatMap(([id, count]) => {
    // A count of zero or less is no building, and an id that getBuilding doesn't know is passed
    // over.
    const building = count > 0 ? getBuilding(id) : undefined;
    return building && buildingCats.includes(building.cat) ? [building] : [];
  });
}

export function generateResourceNodes(
  zone: FrontZone,
  buildings: PerBuilding,
  epoch: number,
  ownerId: string,
): ResourceNode[] {
  const createNode = ({ building, resource, outputRate }: NodeSource, count: number): ResourceNode => {
    // The stock grows with the number of buildings and a draw, then is held between 50 and 2000.
    // Ten buildings at a rate of 2 with a draw of 3 give 60; two at a rate of 1 with a draw of 5
    // give 10, raised to 50.
    const amount = clampFinite(Math.floor(outputRate * count * drawWhole(2, 5)), 50, 2000);
    return {
      id: createId('zrn'),
      type: building.id,
      resource,
      desc: building.name,
      amount,
      maxAmount: amount,
      owner: ownerId,
      linkedBuildingId: building.id,
      zoneId: zone.id,
      plundered: false,
    };
  };
  const own = findNodeSources(findZoneBuildings(zone, buildings));
  if (own.length > 0) {
    // Shuffled before the cut, so that an owner with more than four kinds doesn't show the same
    // four on every front.
    return shuffle(own)
      .slice(0, 4)
      .map((source) => createNode(source, buildings[source.building.id] ?? 0));
  }
  // Reached also when the owner has fitting buildings but none that yields a tangible good. Only
  // buildings of the front's epoch or earlier are considered.
  const usual = findNodeSources(BUILDINGS.filter((one) => one.epoch <= epoch && zone.buildingCats.includes(one.cat)));
  // The cut sets only how many stores there are, at most three. Each is then picked from the whole
  // list, so one kind may come up twice, and an empty list leads to no pick at all.
  return usual.slice(0, 3).map(() => createNode(pickOne(usual), drawWhole(1, 3)));
}

export function generateInfrastructure(
  zone: FrontZone,
  buildings: PerBuilding,
  epoch: number,
  ownerId: string,
): FrontInfrastructure[] {
  const create = (
    { baseDurability, effect, ...kind }: InfrastructureKind,
    linkedBuildingId?: BuildingId,
  ): FrontInfrastructure => {
    // Each epoch adds 15% of the base: 100 becomes 130 in epoch 2. The effect below is copied,
    // since the tables above are shared by the works of every front.
    const durability = Math.floor(baseDurability * (1 + 0.15 * epoch));
    return {
      id: createId('zinf'),
      ...kind,
      owner: ownerId,
      ...(linkedBuildingId && { linkedBuildingId }),
      zoneId: zone.id,
      durability,
      maxDurability: durability,
      effect: { ...effect },
      destroyed: false,
    };
  };
  const own = findZoneBuildings(zone, buildings);
  // A work of the general kind gets no linkedBuildingId, as no building of the owner stands behind
  // it.
  if (own.length === 0) return [create(pickOne(INFRASTRUCTURE_TYPES))];
  // One work for each category, for the first two categories in the order of the owner's
  // buildings. Without the Set, two kinds of one category would use up both places.
  const categories = [...new Set(own.map(({ cat }) => cat))].slice(0, 2);
  return categories.map((category) => {
    const { id, name, desc } = pickOne(own.filter(({ cat }) => cat === category));
    const effect = INFRASTRUCTURE_EFFECT_BY_CATEGORY[category];
    return create({ type: id, name, desc, baseDurability: 100, effect }, id);
  });
}

/** The armies meet in the two frontier zones. */
export function createZoneStates(): Record<number, FrontZoneState> {
  // Frontier zones count as reached from the start, so reachZone passes them over and whoever
  // creates the front has to fill them. The others wait, empty, for the line.
  return Object.fromEntries(
    FRONT_ZONES.map(({ id, category }) => [
      id,
      { resourceNodes: [], infrastructure: [], reached: category === 'frontier', cleared: false },
    ]),
  );
}

/** Renews the front's lists of everything from its zones. */
export function flattenFrontZones(front: WarFront): WarFront {
  // A zone that the record lacks adds nothing. The order of FRONT_ZONES decides the order of the
  // flat lists.
  const zones = FRONT_ZONES.flatMap(({ id }) => front.zones[id] ?? []);
  return {
    ...front,
    resourceNodes: zones.flatMap(({ resourceNodes }) => resourceNodes),
    infrastructure: zones.flatMap(({ infrastructure }) => infrastructure),
  };
}

/**
 * Stores are changed in their zones and the flat lists made anew from there. A change to the flat
 * list alone would be lost at the next flattening.
 */
function changeNodes(front: WarFront, change: (node: ResourceNode) => ResourceNode): WarFront {
  const zones: Record<number, FrontZoneState> = {};
  for (const id in front.zones) {
    const zone = front.zones[id]!;
    zones[id] = { ...zone, resourceNodes: zone.resourceNodes.map(change) };
  }
  return flattenFrontZones({ ...front, zones });
}

/** Half a percent a day; what was emptied stays empty. */
export function regrowResourceNodes(front: WarFront): WarFront {
  const isGrowing = ({ amount, maxAmount, plundered }: ResourceNode): boolean => !plundered && amount < maxAmount;
  // With nothing to grow the same front comes back, so a caller can tell by identity that the day
  // changed nothing.
  if (front.status !== 'active' || !front.resourceNodes.some(isGrowing)) return front;
  return changeNodes(front, (node) => {
    const { amount, maxAmount } = node;
    // Rounded up, so that the smallest store gains at least 1: a maximum of 50 gives 1 a day, one
    // of 500 gives 3. The maximum caps the last step.
    return isGrowing(node) ? { ...node, amount: Math.min(maxAmount, amount + Math.ceil(maxAmount / 200)) } : node;
  });
}

interface NodePlunder {
  front: WarFront;
  loot: PerResource;
  /** The building behind an emptied store falls with it. */
  destruction: { buildingId: BuildingId; ownerId: string; destroyedCount: number } | null;
}

export function plunderResourceNode(
  front: WarFront,
  nodeId: string,
  plundererSide: FrontSide,
  share = 0.3,
): NodePlunder {
  const node = front.resourceNodes.find(({ id }) => id === nodeId);
  // An unknown store, an emptied one and the plunderer's own all give the same answer: no loot and
  // the front as it was.
  if (!node || node.plundered || node.owner === getSideNationId(front, plundererSide)) {
    return { front, loot: {}, destruction: null };
  }

  const { owner, resource, linkedBuildingId } = node;
  // A share above 1 takes no more than there is. Rounding down means 50 at 0.3 loses 15 and keeps
  // 35, and that a share below 1 leaves something in any store that isn't already empty.
  const taken = Math.floor(node.amount * Math.min(1, share));
  const amount = node.amount - taken;
  const plundered = amount <= 0;
  const looted = front.totalPlundered[plundererSide];
  const after: WarFront = {
    ...changeNodes(front, (one) => (one.id === nodeId ? { ...one, amount, plundered } : one)),
    totalPlundered: {
      ...front.totalPlundered,
      [plundererSide]: { ...looted, [resource]: (looted[resource] ?? 0) + taken },
    },
  };
  const loot = { [resource]: taken };
  if (!plundered || !linkedBuildingId) return { front: after, loot, destruction: null };
  // `after` was made just above, so writing to it doesn't touch the caller's front. The tally is
  // raised before it is read: destroyedCount includes this building, and is 1 for the first.
  after.destroyedBuildings = addDestroyedBuildings(front.destroyedBuildings, owner, { [linkedBuildingId]: 1 });
  const destroyedCount = getDestroyedBuildings(after, owner)[linkedBuildingId] ?? 0;
  return { front: after, loot, destruction: { buildingId: linkedBuildingId, ownerId: owner, destroyedCount } };
}

export function getDestroyedBuildings(
  { destroyedBuildings }: Pick<WarFront, 'destroyedBuildings'>,
  nationId: string,
): PerBuilding {
  // The own-key test keeps a nation id that happens to match a name on the object's prototype from
  // returning something that is no tally.
  return (Object.hasOwn(destroyedBuildings, nationId) && destroyedBuildings[nationId]) || {};
}

export function addDestroyedBuildings(
  destroyedBuildings: WarFront['destroyedBuildings'],
  nationId: string,
  more: PerBuilding,
): WarFront['destroyedBuildings'] {
  if (Object.keys(more).length === 0) return destroyedBuildings;
  // The nation's tally is copied before adding, since the old front still holds it. {farm: 1} and
  // {farm: 2, barracks: 1} make {farm: 3, barracks: 1}.
  const sum = { ...getDestroyedBuildings({ destroyedBuildings }, nationId) };
  for (const id in more) {
    const building = id as BuildingId;
    sum[building] = (sum[building] ?? 0) + (more[building] ?? 0);
  }
  return { ...destroyedBuildings, [nationId]: sum };
}

/** The first time that the line is in a zone, it shows what its owner has there. */
export function reachZone(front: WarFront, zone: FrontZone, ownerBuildings: PerBuilding): WarFront {
  const state = front.zones[zone.id];
  // What stands in a zone is drawn by chance, so filling it a second time would replace plundered
  // stores with full ones.
  if (state?.reached) return front;
  const ownerId = getSideNationId(front, zone.ownerSide);
  const epoch = front.epoch ?? 0;
  const reached: FrontZoneState = {
    resourceNodes: generateResourceNodes(zone, ownerBuildings, epoch, ownerId),
    infrastructure: generateInfrastructure(zone, ownerBuildings, epoch, ownerId),
    reached: true,
    cleared: state?.cleared ?? false,
  };
  return flattenFrontZones({ ...front, zones: { ...front.zones, [zone.id]: reached } });
}
