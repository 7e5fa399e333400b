/*
 * Works out what one member of a stratum earns, spends, wants and lives like, from the last day's
 * figures in the game state. readBooks is the way in for money: it picks the purses of the
 * officials or the books of the class, and both come back in the same shape. Its totals feed
 * readLivingStandard, which steps in where the simulation has no verdict yet. listStratumNeeds
 * takes an income per head and tells which goods people want at that level. The functions only
 * read the state.
 */
import type { PerResource, ResourceId, StratumId } from '../../content/records';
import { RESOURCE_IDS, RESOURCES } from '../../content/resources';
import { STRATA } from '../../content/strata';
import { isResourceUnlocked } from '../../content/unlocks';
import type { Official } from '../../government/records';
import { getPriceOrBase } from '../../government/strata/conditions';
import { sanitizeAmount } from '../../platform/numbers';
import type { ClassFinancialData, ClassLivingStandard, NeedExpense, NeedsShortage } from '../../simulation/contract';
import { calculateLuxuryDemandMultiplier, calculateLuxuryTierAccess } from '../../simulation/rules/consumption';
import { evaluateLivingStandards } from '../../simulation/rules/living-standard';
import type { GameState } from '../../state/game-state';

// What the sheet of a stratum shows of the last day's books, by the head.

export const INCOME_LABELS = {
  wage: '工资收入',
  militaryPay: '军饷',
  salary: '官员俸禄',
  ownerRevenue: '经营营收',
  headTaxSubsidy: '人头税补贴',
  subsidy: '政府补贴',
  tradeImportRevenue: '贸易收入',
  layoffTransfer: '人口流入财富',
} as const;

/**
 * The keys of the label tables also decide what is read and added up: a key put in here enters the
 * total expense. The two layoffTransfer keys are separate flows, one on each side of the books.
 */
export const EXPENSE_LABELS = {
  headTax: '人头税',
  transactionTax: '交易税',
  businessTax: '营业税',
  tariffs: '关税支出',
  productionCosts: '生产经营投入',
  essentialNeeds: '必需品消费',
  luxuryNeeds: '奢侈品消费',
  wages: '工资支出',
  tradeExportPurchase: '贸易出口成本',
  transportCost: '运输成本',
  capitalFlight: '资本外逃',
  buildingCost: '建筑投资',
  layoffTransfer: '人口流出财富',
} as const;

type Income = keyof typeof INCOME_LABELS;
type Expense = keyof typeof EXPENSE_LABELS;

/** A good that people bought; without one it is all that officials bought, whose books don't tell goods apart. */
export interface Purchase {
  resource?: ResourceId;
  quantity: number;
  price: number;
  cost: number;
}

/**
 * Apart from the price of a purchase, amounts are by the head, so whoever needs the sum for a
 * stratum has to multiply by its people.
 */
export interface StratumBooks {
  /** Silver a head and day. */
  income: Record<Income, number>;
  expense: Record<Expense, number>;
  purchases: { essentialNeeds: Purchase[]; luxuryNeeds: Purchase[] };
  /**
   * Stands beside the income and not in it: it has no label, so totalIncome doesn't count it
   * twice.
   */
  taxableIncome: number;
  totalIncome: number;
  totalExpense: number;
}

const sum = (values: readonly number[]): number => values.reduce((total, value) => total + value, 0);

/**
 * The divisor must not be 0; readStratumBooks passes at least 1. The price belongs to the good and
 * is therefore not divided.
 */
function listPurchases(needs: PerResource<NeedExpense> | undefined, people: number): Purchase[] {
  return Object.entries(needs ?? {}).map(([resource, { cost, quantity, price }]) => ({
    resource: resource as ResourceId,
    quantity: sanitizeAmount(quantity) / people,
    price: sanitizeAmount(price),
    cost: sanitizeAmount(cost) / people,
  }));
}

/** Everywhere a stratum's income and expense are shown, they come from here. */
export function readBooks(
  id: StratumId,
  game: Pick<GameState, 'classFinancialData' | 'popStructure' | 'officials' | 'activeEventEffects'>,
): StratumBooks {
  const data = game.classFinancialData[id];
  // With nobody in office there are no purses to read, and the books of the class are used as for
  // other strata.
  if (id === 'official' && game.officials.length > 0) return readOfficialBooks(game.officials, data);
  return readStratumBooks(data, game.popStructure[id] ?? 0, sumForcedSubsidies(id, game));
}

/** Subsidies that an event forces on the state are paid beside the day's books. */
export const sumForcedSubsidies = (id: StratumId, { activeEventEffects }: Pick<GameState, 'activeEventEffects'>) =>
  sum(activeEventEffects.forcedSubsidy.map(({ stratumKey, dailyAmount }) => (stratumKey === id ? dailyAmount : 0)));

/**
 * Missing data is allowed and gives books with each key present, which readOfficialBooks builds
 * on.
 */
export function readStratumBooks(
  data: ClassFinancialData | undefined,
  people: number,
  forcedSubsidies = 0,
): StratumBooks {
  // An empty stratum is divided by 1, which keeps the figures finite.
  const heads = Math.max(1, people);
  const purchases = {
    essentialNeeds: listPurchases(data?.expense.essentialNeeds, heads),
    luxuryNeeds: listPurchases(data?.expense.luxuryNeeds, heads),
  };
  const earned = (key: Income): number => sanitizeAmount(data?.income[key]) / heads;
  const income = Object.fromEntries((Object.keys(INCOME_LABELS) as Income[]).map((key) => [key, earned(key)]));
  // The subsidies of the books hold those for heads.
  income.subsidy = Math.max(0, earned('subsidy') - earned('headTaxSubsidy')) + forcedSubsidies / heads;
  // The two kinds of needs are kept by good and not as one number, so their cost is the sum of the
  // purchases. Those are by the head already and must not be divided again.
  const spent = (key: Expense): number =>
    key === 'essentialNeeds' || key === 'luxuryNeeds'
      ? sum(purchases[key].map(({ cost }) => cost))
      : sanitizeAmount(data?.expense[key]) / heads;
  const expense = Object.fromEntries((Object.keys(EXPENSE_LABELS) as Expense[]).map((key) => [key, spent(key)]));
  return {
    income: income as Record<Income, number>,
    expense: expense as Record<Expense, number>,
    purchases,
    taxableIncome: sanitizeAmount(data?.income.taxableIncome) / heads,
    totalIncome: sum(Object.values(income)),
    totalExpense: sum(Object.values(expense)),
  };
}

/** Officials keep purses of their own: their books are those of the people in office. */
export function readOfficialBooks(officials: readonly Official[], data: ClassFinancialData | undefined): StratumBooks {
  const heads = Math.max(1, officials.length);
  // Averages one field over the people in office; who lacks it counts as 0 but still as a head.
  const total = (read: (official: Official) => number | undefined): number =>
    sum(officials.map((official) => read(official) ?? 0)) / heads;
  // Supplies the keys that officials have no figures for, so both kinds of books can be shown by
  // the same labels.
  const books = readStratumBooks(undefined, heads);
  // The day's expense includes luxuries, so they are taken out of it for the basic part: 30 spent
  // with 12 on luxuries gives 18 and 12. The floor of 0 applies to each official before averaging,
  // so one odd purse can't lower the others.
  const luxury = total(({ lastDayLuxuryExpense }) => lastDayLuxuryExpense);
  // Their head tax isn't among the day's expenses.
  const basic = total(({ lastDayExpense = 0, lastDayLuxuryExpense = 0 }) =>
    Math.max(0, lastDayExpense - lastDayLuxuryExpense),
  );
  // Subsidies come from the books of the class, as no official's record is asked for them. For 3
  // officials, 9 in all with 3 for heads gives 1 here and 3 - 1 = 2 below.
  const headTaxSubsidy = sanitizeAmount(data?.income.headTaxSubsidy) / heads;
  const income = {
    ...books.income,
    salary: total(({ salary }) => salary),
    ownerRevenue: total(({ lastDayPropertyIncome }) => lastDayPropertyIncome),
    headTaxSubsidy,
    subsidy: Math.max(0, sanitizeAmount(data?.income.subsidy) / heads - headTaxSubsidy),
  };
  const expense = {
    ...books.expense,
    headTax: total(({ lastDayHeadTaxPaid }) => lastDayHeadTaxPaid),
    essentialNeeds: basic,
    luxuryNeeds: luxury,
  };
  // The totals taken over from the empty books don't know the figures above, so they are added up
  // anew.
  return {
    ...books,
    income,
    expense,
    totalIncome: sum(Object.values(income)),
    totalExpense: sum(Object.values(expense)),
  };
}

export interface StratumNeed {
  id: ResourceId;
  /** A head and day. */
  amount: number;
  /** From which standing on people want it; basic needs have none. */
  threshold?: number;
  shortage?: NeedsShortage['reason'];
}

export interface StratumNeeds {
  needs: StratumNeed[];
  /** The luxuries that people think of: their thresholds and goods. */
  tiers: { threshold: number; goods: ResourceId[] }[];
  /** How high their wishes reach, and how freely they spend on them. */
  access: number;
  luxuryFactor: number;
}

type NeedFigures = Pick<
  GameState,
  'popStructure' | 'classWealth' | 'classLivingStandard' | 'classShortages' | 'market' | 'epoch' | 'techsUnlocked'
>;

/** How people live. A stratum whose first day is not over is judged by what it has. */
export function readLivingStandard(
  id: StratumId,
  game: NeedFigures,
  { totalIncome, totalExpense }: Pick<StratumBooks, 'totalIncome' | 'totalExpense'>,
): ClassLivingStandard | null {
  // A verdict of the simulation wins; the one worked out below is a stand-by for the time before
  // it.
  const known = game.classLivingStandard[id];
  if (known) return known;
  const people = game.popStructure[id] ?? 0;
  // Runs the simulation's own rule for a country with this one stratum. The rule takes sums of a
  // whole stratum, so an income of 3 a head becomes 30 for 10 people. No streaks are passed, so
  // nothing from earlier days weighs in.
  const { classLivingStandard } = evaluateLivingStandards({
    popStructure: { [id]: people },
    wealth: game.classWealth,
    classIncome: { [id]: totalIncome * people },
    classExpense: { [id]: totalExpense * people },
    classShortages: { [id]: game.classShortages[id] },
    priceOf: (good) => getPriceOrBase(good, game.market.prices),
    wantedResources: new Set(RESOURCE_IDS.filter((good) => isResourceUnlocked(good, game.epoch, game.techsUnlocked))),
    livingStandardStreaks: {},
    needsRequirementMultiplier: 1,
  });
  // The rule may have no entry for the stratum, and callers then get null.
  return classLivingStandard[id] ?? null;
}

/** What one member wants a day, as the simulation reckons it. */
export function listStratumNeeds(
  id: StratumId,
  game: NeedFigures,
  incomePerHead: number,
  standard = game.classLivingStandard[id],
): StratumNeeds {
  const { needs: basic, luxuryNeeds, startingWealth, wealthElasticity = 1 } = STRATA[id];
  const people = game.popStructure[id] ?? 0;
  const isKnown = (good: ResourceId): boolean => isResourceUnlocked(good, game.epoch, game.techsUnlocked);
  // What the unlocked food and cloth of a day cost one member. A price below the base price counts
  // as the base price, so a cheap market doesn't make people look richer than their income.
  const cost = sum(
    (['food', 'cloth'] as const)
      .filter((good) => basic[good] && isKnown(good))
      .map(
        (good) =>
          (basic[good] ?? 0) * Math.max(getPriceOrBase(good, game.market.prices), RESOURCES[good].basePrice ?? 1),
      ),
  );
  // An income of 2 against a cost of 0.5 is a ratio of 4. Where nothing has to be bought, division
  // is impossible: some income counts as 10, none as 0.
  const incomeRatio = cost > 0 ? incomePerHead / cost : incomePerHead > 0 ? 10 : 0;
  // Wealth a head against what the stratum starts with: 400 among 10 people who start with 20 is a
  // ratio of 2. Without people or a starting wealth it is 0.
  const wealthRatio = people > 0 && startingWealth > 0 ? (game.classWealth[id] ?? 0) / people / startingWealth : 0;
  const level = standard?.level ?? null;
  const access = calculateLuxuryTierAccess(incomeRatio, wealthRatio, wealthElasticity, level);
  const luxuryFactor = calculateLuxuryDemandMultiplier({
    consumptionMultiplier: standard?.wealthMultiplier ?? 1,
    incomeRatio,
    wealthRatio,
    livingStandardLevel: level,
  });

  // Basic needs go in first, then the luxuries tier by tier. The map keeps one entry for each good
  // and the order in which the goods came up.
  const found = new Map<ResourceId, StratumNeed>();
  for (const [key, amount] of Object.entries(basic)) {
    const good = key as ResourceId;
    if (isKnown(good)) found.set(good, { id: good, amount });
  }
  const tiers: StratumNeeds['tiers'] = [];
  // Object keys are strings, and those with fractions aren't put in order by the language, so they
  // are sorted as numbers. The break below relies on it: after the first threshold out of reach
  // the others are higher still.
  for (const threshold of Object.keys(luxuryNeeds)
    .map(Number)
    .sort((one, other) => one - other)) {
    if (threshold > access) break;
    const wishes = Object.entries(luxuryNeeds[threshold] ?? {}).filter(([good]) => isKnown(good as ResourceId));
    // A tier whose goods are all still locked is not listed, though it is within reach.
    if (wishes.length > 0) tiers.push({ threshold, goods: wishes.map(([good]) => good as ResourceId) });
    for (const [key, amount] of wishes) {
      const good = key as ResourceId;
      // A good that is wanted already keeps its entry, and the luxury amount is added. A basic
      // need of 1 with a luxury of 0.5 at a factor of 2 becomes 2 and still has no threshold; a
      // good of two tiers keeps the lower one.
      const need = found.get(good) ?? { id: good, amount: 0, threshold };
      found.set(good, { ...need, amount: need.amount + amount * luxuryFactor });
    }
  }
  // A stratum without a list of shortages gives an empty map, and its needs get an undefined
  // shortage. Should a good be listed twice, the later reason counts.
  const shortages = new Map(game.classShortages[id]?.map(({ resource, reason }) => [resource, reason]));
  const needs = [...found.values()].map((need) => ({ ...need, shortage: shortages.get(need.id) }));
  return { needs, tiers, access, luxuryFactor };
}

/** How a stratum takes the government, 0 to 100; officials are loyal to it or not. */
export function readApproval(id: StratumId, game: Pick<GameState, 'classApproval' | 'officials'>): number {
  // An approval of 0 stands; a missing one is taken as the middle, 50.
  if (id !== 'official') return game.classApproval[id] ?? 50;
  const loyalty = game.officials.map((official) => official.loyalty ?? 0);
  // The mean loyalty of those in office, and 0 when there is nobody.
  return sum(loyalty) / Math.max(1, loyalty.length);
}
