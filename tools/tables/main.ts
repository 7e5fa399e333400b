// What buildings cost and add, and who can supply whom, era by era: `npm run tables`.
import { BUILDINGS } from '../../src/content/buildings';
import { EPOCHS } from '../../src/content/epochs';
import type { BuildingDefinition, PerResource, ResourceId } from '../../src/content/records';
import { RESOURCE_IDS, RESOURCES } from '../../src/content/resources';
import { STRATA, STRATUM_IDS } from '../../src/content/strata';
import { TECHS } from '../../src/content/techs';
import { isResourceUnlocked } from '../../src/content/unlocks';

const isGood = (id: string): id is ResourceId => Object.hasOwn(RESOURCES, id) && !RESOURCES[id as ResourceId].type;
/**
 * What is neither silver nor a good counts 0, so such entries in a building's output add nothing
 * to its value. A good without a base price counts 1.
 */
const price = (id: string): number => (id === 'silver' ? 1 : isGood(id) ? (RESOURCES[id].basePrice ?? 1) : 0);
const value = (goods: PerResource = {}): number =>
  Object.entries(goods).reduce((sum, [id, amount]) => sum + amount * price(id), 0);

function describeBuilding({ name, baseCost, input, output, jobs = {} }: BuildingDefinition) {
  const places = Object.values(jobs).reduce((sum, count) => sum + count, 0);
  // Base prices only: output worth 12 from input worth 4 at 5 places shows 1.6 per place. Without
  // places there is nothing to divide by, and a dash stands instead.
  const added = value(output) - value(input);
  return {
    建筑: name,
    造价: Math.round(value(baseCost)),
    岗位: places,
    每岗增值: places > 0 && added !== 0 ? Number((added / places).toFixed(2)) : '-',
  };
}

// The index in EPOCHS serves as the era number that techs, buildings and strata are compared with,
// so the order of that list matters.
for (const [epoch, { name }] of EPOCHS.entries()) {
  // Techs and buildings pile up from era to era, as if everything up to this one were learned. The
  // first table shows just the era's new buildings, the second reckons with all known ones.
  const techs = TECHS.filter((tech) => tech.epoch <= epoch).map(({ id }) => id);
  const known = BUILDINGS.filter((building) => building.epoch <= epoch);
  console.log(`\n${name}`);
  console.table(known.filter((building) => building.epoch === epoch).map(describeBuilding));

  const goods = RESOURCE_IDS.filter((id) => isGood(id) && isResourceUnlocked(id, epoch, techs));
  const strata = STRATUM_IDS.filter((id) => (STRATA[id].unlockEpoch ?? 0) <= epoch);
  console.table(
    goods.flatMap((id) => {
      // A hundred people, as many of each stratum, with their basic needs; and one of each building that uses the good.
      const people = strata.reduce((sum, stratum) => sum + (STRATA[stratum].needs[id] ?? 0), 0) * (100 / strata.length);
      const workshops = known.reduce((sum, { input }) => sum + (input?.[id] ?? 0), 0);
      const makers = known.filter(({ output }) => (output[id] ?? 0) > 0);
      // The 0 covers a good without makers, where Math.max of nothing would be -Infinity.
      const best = Math.max(0, ...makers.map(({ output }) => output[id] ?? 0));
      const need = people + workshops;
      // Goods that are made but not needed are left out, while one that nobody makes stays in the
      // table even at no need. For the rest, a need of 7.5 against a best output of 3 asks for 3
      // buildings.
      if (need === 0 && makers.length > 0) return [];
      return {
        商品: RESOURCES[id].name,
        百人需求: Number(people.toFixed(2)),
        作坊需求: Number(workshops.toFixed(2)),
        最好的一座产出: Number(best.toFixed(2)),
        需要几座: best > 0 ? Math.ceil(need / best) : '无人生产',
      };
    }),
  );
}
