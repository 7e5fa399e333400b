/*
 * Holds the table of temporary decrees and takes them through a term and a rest. Callers keep the
 * state: records of active decrees and cooldowns go in, new ones come out, and neither is changed
 * in place. Expiry has to run for the current day before asking whether a decree may be enacted,
 * because an entry blocks its decree for as long as it is in the record. The sum doesn't look at
 * days either, so it relies on expiry too.
 */
import type { ActiveTemporaryDecree, TemporaryDecree, TemporaryDecreeTotals } from './records';

/** Measures for a while; who ruled when they began doesn't matter once they run. */
const TEMPORARY_DECREES: Readonly<Record<string, TemporaryDecree>> = {
  emergencyGrain: {
    id: 'emergencyGrain',
    name: '紧急征粮',
    icon: 'Wheat',
    duration: 30,
    cooldown: 180,
    cost: 300,
    effects: { categories: { gather: 0.3 }, stability: -0.05 },
    description: '采集产出 +30%，稳定度下降',
  },
  tradeCharter: {
    id: 'tradeCharter',
    name: '贸易特许',
    icon: 'Ship',
    duration: 60,
    cooldown: 240,
    cost: 500,
    effects: { taxIncome: 0.25 },
    description: '税收收入 +25%',
  },
  industrialSubsidy: {
    id: 'industrialSubsidy',
    name: '工业补贴',
    icon: 'Factory',
    duration: 90,
    cooldown: 300,
    cost: 800,
    effects: { industry: 0.2, taxIncome: -0.1 },
    description: '工业产出 +20%，税收 -10%',
  },
  migrationIncentive: {
    id: 'migrationIncentive',
    name: '移民激励',
    icon: 'UserPlus',
    duration: 60,
    cooldown: 200,
    cost: 400,
    effects: { populationGrowth: 0.15 },
    description: '人口增长 +15%',
  },
  militaryMobilization: {
    id: 'militaryMobilization',
    name: '军事动员',
    icon: 'Sword',
    duration: 30,
    cooldown: 150,
    cost: 600,
    effects: { militaryBonus: 0.25, stability: -0.05 },
    description: '军事力量 +25%，稳定度下降',
  },
  taxHoliday: {
    id: 'taxHoliday',
    name: '税收减免',
    icon: 'Gift',
    duration: 45,
    cooldown: 200,
    cost: 0,
    effects: { taxIncome: -0.3, stability: 0.15 },
    description: '税收 -30%，稳定度 +15%',
  },
  forced_labor: {
    id: 'forced_labor',
    name: '强制劳动',
    icon: 'Hammer',
    duration: 60,
    cooldown: 300,
    cost: 0,
    effects: {
      categories: { gather: 0.2, industry: 0.1 },
      stability: -0.1,
      approval: { peasant: -20, worker: -15, serf: -20 },
    },
    description: '采集/工业产出提升，但大幅降低底层满意度和稳定度',
  },
  tithe: {
    id: 'tithe',
    name: '什一税',
    icon: 'Cross',
    duration: 90,
    cooldown: 360,
    cost: 0,
    effects: { taxIncome: 0.1, approval: { cleric: 15, peasant: -10, merchant: -5 } },
    description: '财政收入 +10%，教士满意度提升，平民满意度下降',
  },
};

type ActiveDecrees = Readonly<Record<string, ActiveTemporaryDecree>>;
/**
 * Maps a decree to the first day on which it may be enacted again, not to a number of days.
 */
type Cooldowns = Readonly<Record<string, number>>;

export function getTemporaryDecrees(): Record<string, TemporaryDecree> {
  // A shallow copy: entries can be added or dropped without touching the table, but the decrees in
  // it are the shared ones.
  return { ...TEMPORARY_DECREES };
}

/**
 * Takes own keys only, so an inherited name such as `constructor` counts as unknown.
 */
const findDecree = (id: string): TemporaryDecree | undefined =>
  Object.hasOwn(TEMPORARY_DECREES, id) ? TEMPORARY_DECREES[id] : undefined;

export function canEnactTemporaryDecree(
  id: string,
  activeDecrees: ActiveDecrees = {},
  cooldowns: Cooldowns = {},
  currentDay = 0,
  silver = 0,
): { available: boolean; reason: string | null } {
  const refuse = (reason: string) => ({ available: false, reason });
  const decree = findDecree(id);
  if (!decree) return refuse('未知法令');
  // Asked before the cooldown, which covers the term as well: on day 120, a decree enacted on day
  // 100 for 30 days reports the 10 days left, not the 190 until it is free.
  const active = activeDecrees[id];
  if (active) return refuse(`生效中，剩余 ${active.endDay - currentDay} 天`);
  const free = cooldowns[id] ?? 0;
  if (currentDay < free) return refuse(`冷却中，剩余 ${free - currentDay} 天`);
  if (silver < decree.cost) return refuse(`需要 ${decree.cost} 银`);
  return { available: true, reason: null };
}

type EnactResult =
  | { success: false; cost: 0 }
  | {
      success: true;
      newActiveDecrees: Record<string, ActiveTemporaryDecree>;
      newCooldowns: Record<string, number>;
      cost: number;
    };

/** Doesn't ask whether it may: `canEnactTemporaryDecree` does. */
export function enactTemporaryDecree(
  id: string,
  activeDecrees: ActiveDecrees = {},
  cooldowns: Cooldowns = {},
  currentDay = 0,
): EnactResult {
  const decree = findDecree(id);
  if (!decree) return { success: false, cost: 0 };
  const { duration, cooldown, cost, effects } = decree;
  // The cooldown is fixed here and counts from the end of the term: 30 and 180 days from day 100
  // give 130 and 310. The cost is only reported, not deducted. `effects` is the table's own
  // object, not a copy.
  return {
    success: true,
    newActiveDecrees: { ...activeDecrees, [id]: { startDay: currentDay, endDay: currentDay + duration, effects } },
    newCooldowns: { ...cooldowns, [id]: currentDay + duration + cooldown },
    cost,
  };
}

export function expireTemporaryDecrees(
  activeDecrees: ActiveDecrees | undefined,
  currentDay: number,
): { updatedDecrees: Record<string, ActiveTemporaryDecree>; expiredDecrees: string[] } {
  // `endDay` is the first day without the decree, so the two filters split the entries with no
  // overlap. Cooldowns need no update, as enactment has already set them.
  const entries = Object.entries(activeDecrees ?? {});
  return {
    updatedDecrees: Object.fromEntries(entries.filter(([, { endDay }]) => currentDay < endDay)),
    expiredDecrees: entries.filter(([, { endDay }]) => currentDay >= endDay).map(([id]) => id),
  };
}

/** The effects of all decrees in force in one record. */
export function sumTemporaryDecreeEffects(activeDecrees: ActiveDecrees | undefined): TemporaryDecreeTotals {
  const totals: TemporaryDecreeTotals = {
    foodTaxBonus: 0,
    tradeBonus: 0,
    industryBonus: 0,
    populationGrowth: 0,
    militaryBonus: 0,
    taxEfficiency: 0,
    stability: 0,
    dailyCost: 0,
    allApproval: 0,
    approval: {},
  };
  // The same object under a looser type, so that effects can be added by key and still land in
  // `totals`.
  const sums = totals as unknown as Record<string, number | Record<string, number>>;
  for (const { effects } of Object.values(activeDecrees ?? {})) {
    for (const [key, effect] of Object.entries(effects ?? {})) {
      const sum = sums[key];
      if (typeof effect === 'number') {
        // A key without a preset total starts at 0: `taxIncome` of 0.25 and then 0.1 becomes 0.35.
        sums[key] = (typeof sum === 'number' ? sum : 0) + effect;
      } else if (typeof effect === 'object' && effect !== null) {
        // Builds a fresh map for each decree, because the maps in `effects` belong to the decree
        // table and must not take up sums.
        const map: Record<string, number> = typeof sum === 'object' ? { ...sum } : {};
        for (const [id, value] of Object.entries(effect))
          if (typeof value === 'number') map[id] = (map[id] ?? 0) + value;
        sums[key] = map;
      }
    }
  }
  return totals;
}
