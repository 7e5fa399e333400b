/*
 * Holds the tables of the player's direct strikes and works out their loot. The lootConfig of an
 * action names the goods it can bring home; calculateActionLoot turns each of them into an amount
 * from the enemy's wealth and the player's own stock, and cuts it at ACTION_LOOT_CAPS. The unit
 * pools answer a separate question: which kinds of troops an enemy fields, by era and by the scale
 * of the army. The functions change nothing they are given, so taking the loot from one side and
 * adding it to the other is left to the caller.
 */
import type { PerResource, ResourceId } from '../content/records';
import type { Nation } from '../world/records';
import type { ActionLoot, MilitaryAction, UnitId } from './records';

/** The strikes that the army outside corps can fight at once against a nation at war. */
export const MILITARY_ACTIONS: readonly MilitaryAction[] = [
  {
    id: 'raid',
    name: '边境掠夺',
    desc: '小股兵力快速突袭敌方补给线，目标是劫掠资源。',
    difficulty: '易',
    deploymentRatio: { min: 0.05, max: 0.15 },
    cooldownDays: 15,
    influence: { win: 5, lose: -4 },
    winScore: 8,
    loseScore: 6,
    wealthDamage: 15,
    lootConfig: {
      food: { enemyPercent: 0.054, baseMin: 75 },
      wood: { enemyPercent: 0.036, baseMin: 45 },
      stone: { enemyPercent: 0.024, baseMin: 24 },
      cloth: { enemyPercent: 0.03, baseMin: 30 },
      silver: { enemyPercent: 0.066, baseMin: 120 },
      copper: { enemyPercent: 0.024, baseMin: 15 },
      plank: { enemyPercent: 0.015, baseMin: 12 },
      dye: { enemyPercent: 0.018, baseMin: 9 },
      ale: { enemyPercent: 0.027, baseMin: 15 },
      delicacies: { enemyPercent: 0.015, baseMin: 9 },
      spice: { enemyPercent: 0.018, baseMin: 9 },
      coffee: { enemyPercent: 0.015, baseMin: 6 },
    },
  },
  {
    id: 'assault',
    name: '正面攻势',
    desc: '投入主力与敌军正面冲突，寻求瓦解其主力部队。',
    difficulty: '中',
    deploymentRatio: { min: 0.3, max: 0.7 },
    cooldownDays: 24,
    influence: { win: 10, lose: -6 },
    winScore: 25,
    loseScore: 20,
    wealthDamage: 30,
    lootConfig: {
      food: { enemyPercent: 0.066, baseMin: 105 },
      wood: { enemyPercent: 0.045, baseMin: 60 },
      stone: { enemyPercent: 0.036, baseMin: 36 },
      cloth: { enemyPercent: 0.036, baseMin: 36 },
      iron: { enemyPercent: 0.054, baseMin: 45 },
      copper: { enemyPercent: 0.042, baseMin: 30 },
      tools: { enemyPercent: 0.036, baseMin: 24 },
      steel: { enemyPercent: 0.03, baseMin: 12 },
      coal: { enemyPercent: 0.033, baseMin: 18 },
      silver: { enemyPercent: 0.096, baseMin: 270 },
      plank: { enemyPercent: 0.03, baseMin: 24 },
      brick: { enemyPercent: 0.027, baseMin: 18 },
      dye: { enemyPercent: 0.024, baseMin: 12 },
      fine_clothes: { enemyPercent: 0.018, baseMin: 9 },
      ale: { enemyPercent: 0.03, baseMin: 18 },
      delicacies: { enemyPercent: 0.024, baseMin: 12 },
      furniture: { enemyPercent: 0.015, baseMin: 6 },
      spice: { enemyPercent: 0.024, baseMin: 9 },
      coffee: { enemyPercent: 0.018, baseMin: 9 },
      papyrus: { enemyPercent: 0.018, baseMin: 9 },
    },
  },
  {
    id: 'siege',
    name: '围城压制',
    desc: '长期围困敌城，切断其物资来源并迫使投降。',
    difficulty: '难',
    deploymentRatio: { min: 0.3, max: 0.7 },
    cooldownDays: 36,
    influence: { win: 14, lose: -10 },
    winScore: 52,
    loseScore: 54,
    wealthDamage: 45,
    lootConfig: {
      food: { enemyPercent: 0.09, baseMin: 150 },
      wood: { enemyPercent: 0.066, baseMin: 90 },
      stone: { enemyPercent: 0.06, baseMin: 75 },
      cloth: { enemyPercent: 0.057, baseMin: 60 },
      iron: { enemyPercent: 0.066, baseMin: 66 },
      copper: { enemyPercent: 0.057, baseMin: 54 },
      coal: { enemyPercent: 0.054, baseMin: 45 },
      steel: { enemyPercent: 0.045, baseMin: 30 },
      tools: { enemyPercent: 0.054, baseMin: 36 },
      plank: { enemyPercent: 0.048, baseMin: 36 },
      brick: { enemyPercent: 0.045, baseMin: 36 },
      dye: { enemyPercent: 0.036, baseMin: 24 },
      silver: { enemyPercent: 0.135, baseMin: 450 },
      fine_clothes: { enemyPercent: 0.042, baseMin: 24 },
      furniture: { enemyPercent: 0.036, baseMin: 18 },
      ale: { enemyPercent: 0.045, baseMin: 30 },
      delicacies: { enemyPercent: 0.042, baseMin: 27 },
      spice: { enemyPercent: 0.036, baseMin: 24 },
      coffee: { enemyPercent: 0.033, baseMin: 18 },
      papyrus: { enemyPercent: 0.036, baseMin: 24 },
      science: { enemyPercent: 0.024, baseMin: 15 },
      culture: { enemyPercent: 0.018, baseMin: 12 },
    },
  },
  {
    id: 'naval_raid',
    name: '海上劫掠',
    desc: '拦截敌方商船队，夺取海上贸易货物。',
    difficulty: '中',
    deploymentRatio: { min: 0.3, max: 0.7 },
    cooldownDays: 18,
    influence: { win: 8, lose: -5 },
    winScore: 32,
    loseScore: 38,
    wealthDamage: 25,
    lootConfig: {
      spice: { enemyPercent: 0.066, baseMin: 45 },
      coffee: { enemyPercent: 0.06, baseMin: 36 },
      dye: { enemyPercent: 0.054, baseMin: 33 },
      fine_clothes: { enemyPercent: 0.045, baseMin: 27 },
      furniture: { enemyPercent: 0.036, baseMin: 18 },
      ale: { enemyPercent: 0.042, baseMin: 24 },
      delicacies: { enemyPercent: 0.048, baseMin: 30 },
      cloth: { enemyPercent: 0.045, baseMin: 36 },
      copper: { enemyPercent: 0.036, baseMin: 27 },
      iron: { enemyPercent: 0.033, baseMin: 24 },
      silver: { enemyPercent: 0.105, baseMin: 300 },
      papyrus: { enemyPercent: 0.03, baseMin: 18 },
      tools: { enemyPercent: 0.027, baseMin: 15 },
    },
  },
  {
    id: 'scorched_earth',
    name: '焦土战术',
    desc: '深入敌境破坏其生产设施和农田，削弱敌方经济。',
    difficulty: '难',
    deploymentRatio: { min: 0.35, max: 0.55 },
    cooldownDays: 30,
    influence: { win: 12, lose: -8 },
    winScore: 48,
    loseScore: 42,
    wealthDamage: 60,
    lootConfig: {
      food: { enemyPercent: 0.075, baseMin: 120 },
      wood: { enemyPercent: 0.06, baseMin: 75 },
      stone: { enemyPercent: 0.036, baseMin: 45 },
      cloth: { enemyPercent: 0.045, baseMin: 36 },
      dye: { enemyPercent: 0.03, baseMin: 18 },
      silver: { enemyPercent: 0.084, baseMin: 225 },
      coal: { enemyPercent: 0.036, baseMin: 27 },
      tools: { enemyPercent: 0.03, baseMin: 15 },
      ale: { enemyPercent: 0.036, baseMin: 24 },
    },
  },
];

/** The most that one strike carries off; of goods not listed 100. */
export const ACTION_LOOT_CAPS: Readonly<PerResource> = {
  food: 240000,
  wood: 150000,
  stone: 90000,
  copper: 24000,
  iron: 18000,
  coal: 15000,
  steel: 9000,
  cloth: 45000,
  plank: 36000,
  brick: 30000,
  tools: 24000,
  dye: 12000,
  papyrus: 18000,
  ale: 24000,
  delicacies: 15000,
  fine_clothes: 12000,
  furniture: 9000,
  spice: 15000,
  coffee: 12000,
  silver: 60000,
  science: 9000,
  culture: 6000,
};

/**
 * The scale chooses kinds of troops, not their number. Medium and heavy differ only in the third
 * row, where heavy adds the battering ram. From the fourth row on, light goes without the
 * trebuchet, the bombard, the cannon or the artillery.
 */
export type ArmyScale = 'light' | 'medium' | 'heavy';

/**
 * Shared by the three scales of the first era, and also the last resort of getEnemyUnitPool.
 */
const EARLY: readonly UnitId[] = ['militia', 'slinger'];

/** By era; the later ones send the troops of the last. */
const ENEMY_UNIT_POOLS: readonly Readonly<Record<ArmyScale, readonly UnitId[]>>[] = [
  { light: EARLY, medium: EARLY, heavy: EARLY },
  {
    light: ['militia', 'slinger', 'spearman'],
    medium: ['spearman', 'archer', 'chariot'],
    heavy: ['spearman', 'archer', 'chariot'],
  },
  {
    light: ['spearman', 'archer', 'light_cavalry'],
    medium: ['hoplite', 'composite_archer', 'light_cavalry'],
    heavy: ['hoplite', 'composite_archer', 'light_cavalry', 'battering_ram'],
  },
  {
    light: ['heavy_infantry', 'crossbowman', 'knight'],
    medium: ['heavy_infantry', 'crossbowman', 'knight', 'trebuchet'],
    heavy: ['heavy_infantry', 'crossbowman', 'knight', 'trebuchet'],
  },
  {
    light: ['pikeman', 'arquebus', 'cuirassier'],
    medium: ['pikeman', 'arquebus', 'cuirassier', 'bombard'],
    heavy: ['pikeman', 'arquebus', 'cuirassier', 'bombard'],
  },
  {
    light: ['musketeer', 'dragoon'],
    medium: ['musketeer', 'rifleman', 'dragoon', 'cannon'],
    heavy: ['musketeer', 'rifleman', 'dragoon', 'cannon'],
  },
  {
    light: ['line_infantry', 'lancer'],
    medium: ['line_infantry', 'gatling', 'lancer', 'artillery'],
    heavy: ['line_infantry', 'gatling', 'lancer', 'artillery'],
  },
];

/**
 * Finds the row by era and then the list by scale. The list is the table's own and not a copy, so
 * a caller who wants to sort or extend it must copy it first, or the change would reach later
 * callers too.
 */
export function getEnemyUnitPool(epoch: number, scale: ArmyScale = 'medium'): readonly UnitId[] {
  // With seven rows, epoch 9 is read as min(9, 6) = 6 and gets the line infantry. Only the upper
  // end is held: a negative epoch or a fraction below 6 finds no row.
  const pool = ENEMY_UNIT_POOLS[Math.min(epoch, ENEMY_UNIT_POOLS.length - 1)];
  // A scale that the row doesn't list gets the medium troops, and a missing row gets EARLY, so the
  // answer is not empty.
  return pool?.[scale] ?? pool?.medium ?? EARLY;
}

/** What a victorious strike finds. The more the player has of a good, the more of it his men can carry. */
export function calculateActionLoot(
  stock: PerResource,
  { wealth }: Pick<Nation, 'wealth'>,
  lootConfig: PerResource<ActionLoot>,
): PerResource {
  // A good that comes to nothing gets no key, so readers must take a missing good as zero.
  const loot: PerResource = {};
  // Only the goods of this action are looked at: a raid brings no iron, however rich the enemy is.
  // Object.entries gives the keys as plain strings, hence the cast.
  for (const [id, { enemyPercent, baseMin }] of Object.entries(lootConfig)) {
    const resource = id as ResourceId;
    // With none of a good in store, the men can carry just baseMin. As baseMin is also the least
    // they bring, the enemy's wealth then makes no difference: a raid yields 75 food.
    const held = stock[resource] ?? 0;
    const scale = held <= 1000 ? held / 1000 : Math.log10(held) / 6;
    // The smaller of two limits counts: the enemy's share and what the men can carry. On a raid
    // for food with 500 in store, scale is 0.5 and the men carry 75 * 2 = 150; a wealth of 3000
    // offers 162, so 150 are found. A wealth that is missing or 0 is reckoned as 500.
    const found = Math.min(Math.floor((wealth || 500) * enemyPercent), Math.floor(baseMin * (1 + 2 * scale)));
    // A poor find is raised to baseMin first, and the cap comes last, so it wins over both. In the
    // raid for food a wealth of 1000 offers only about 54, and 75 are taken. A baseMin of 0 counts
    // as 10.
    const amount = Math.floor(Math.min(ACTION_LOOT_CAPS[resource] ?? 100, Math.max(baseMin || 10, found)));
    // This also drops NaN, which a broken stock or percentage would carry through the minimum and
    // maximum above, as NaN > 0 is false.
    if (amount > 0) loot[resource] = amount;
  }
  return loot;
}
