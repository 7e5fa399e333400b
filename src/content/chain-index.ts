import { BUILDING_UPGRADES, getBuildingEffectiveConfig } from './building-upgrades';
import { BUILDINGS } from './buildings';
import type { BuildingId, PerResource, ResourceId } from './records';

/** A building as a link of the chains: all goods that it uses and makes on any of its levels. */
export interface ChainBuilding {
  id: BuildingId;
  name: string;
  epoch: number;
  inputs: ResourceId[];
  outputs: ResourceId[];
}

/** Money and room are no goods that pass from one building to the next. */
const CHAIN_EXCLUDED_RESOURCES = new Set(['silver', 'maxPop', 'militaryCapacity']);

function listGoods(levels: readonly (PerResource | undefined)[]): ResourceId[] {
  const goods = new Set(levels.flatMap((level) => Object.keys(level ?? {})));
  return [...goods].filter((id) => !CHAIN_EXCLUDED_RESOURCES.has(id)) as ResourceId[];
}

let links: ChainBuilding[] | undefined;

/** The tables never change, so that the first question answers them all. */
function getLinks(): ChainBuilding[] {
  links ??= BUILDINGS.map((building) => {
    const levels = (BUILDING_UPGRADES[building.id] ?? []).map((_, at) => getBuildingEffectiveConfig(building, at + 1));
    return {
      id: building.id,
      name: building.name,
      epoch: building.epoch,
      inputs: listGoods([building.input, ...levels.map(({ input }) => input)]),
      outputs: listGoods([building.output, ...levels.map(({ output }) => output)]),
    };
  }).sort((one, other) => one.epoch - other.epoch || one.name.localeCompare(other.name, 'zh-Hans-CN'));
  return links;
}

/** Who makes a good and who uses it, up to an era; the oldest buildings first. */
export function getResourceChain(resource: ResourceId, maxEpoch = Number.POSITIVE_INFINITY) {
  const known = getLinks().filter(({ epoch }) => epoch <= maxEpoch);
  return {
    producers: known.filter(({ outputs }) => outputs.includes(resource)),
    consumers: known.filter(({ inputs }) => inputs.includes(resource)),
  };
}
