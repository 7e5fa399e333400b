/*
 * Holds the rules on what officials may own and what the state earns through them.
 * switchOfficialPropertyPolicy moves an official from one policy to another, settling his
 * property, loyalty and compensation in a new record. For buildings under state management,
 * splitStateManagedProfit divides the profit by rates drawn from his stats, level and greed, and
 * chooseStateManagedInvestment picks a new building within the state's budget. Nothing here
 * changes its input: the caller has to store the returned official and book the treasury change.
 */
import type { PerBuilding } from '../../content/records';
import { clampFinite, toFiniteNumber } from '../../platform/numbers';
import type { CabinetStatus, InvestmentChoice, MarketPrices, Official, ProfitTaxes, PropertyPolicy } from '../records';
import { drawInvestment, OFFICIAL_INVESTMENT_COOLDOWN_DAYS } from './finances';
import { DEFAULT_LOYALTY, OFFICIAL_LOYALTY_CONFIG } from './loyalty';
import { createManagedSummary, createPropertySummary } from './official';
import { getPoliticalStance } from './stances';
import { getOfficialStat } from './stats';

export interface PropertyPolicyDefinition {
  id: PropertyPolicy;
  name: string;
  description: string;
  /**
   * Not applied by the switch itself, which leaves the salary field as it is.
   */
  salaryMultiplier: number;
  /** Days until the next switch. */
  switchCooldown: number;
}

export const OFFICIAL_PROPERTY_POLICIES: Readonly<Record<PropertyPolicy, PropertyPolicyDefinition>> = {
  private: {
    id: 'private',
    name: '私产制',
    description: '官员可自由置办产业，利润归个人所有',
    salaryMultiplier: 1,
    switchCooldown: 90,
  },
  high_salary: {
    id: 'high_salary',
    name: '高薪养廉',
    description: '禁止官员置办产业，以高薪补偿',
    salaryMultiplier: 1.6,
    switchCooldown: 90,
  },
  state_managed: {
    id: 'state_managed',
    name: '代经营制',
    description: '官员代为经营国有产业，按能力获取管理费',
    salaryMultiplier: 1,
    switchCooldown: 90,
  },
};

/** The policy an official lives under; one that no table knows leaves him his property. */
export const getPropertyPolicy = ({ propertyPolicy }: Official): PropertyPolicyDefinition =>
  Object.hasOwn(OFFICIAL_PROPERTY_POLICIES, propertyPolicy)
    ? OFFICIAL_PROPERTY_POLICIES[propertyPolicy]
    : OFFICIAL_PROPERTY_POLICIES.private;

/**
 * Penalties are negative and get added to loyalty. A pair missing from the table costs nothing.
 */
interface SwitchRule {
  /** Points of loyalty. */
  loyaltyPenalty: number;
  /** More for officials who stand on that side. */
  rightLoyaltyExtra?: number;
  /**
   * Added on top of the basic penalty, not in place of it.
   */
  leftLoyaltyExtra?: number;
}

/** From the old policy to the new one. */
export const PROPERTY_POLICY_SWITCH_RULES: Readonly<
  Record<PropertyPolicy, Readonly<Partial<Record<PropertyPolicy, SwitchRule>>>>
> = {
  private: {
    high_salary: { loyaltyPenalty: -15, rightLoyaltyExtra: -10 },
    state_managed: { loyaltyPenalty: -8, rightLoyaltyExtra: -5 },
  },
  high_salary: {
    private: { loyaltyPenalty: -5, leftLoyaltyExtra: -10 },
    state_managed: { loyaltyPenalty: -3 },
  },
  state_managed: {
    private: { loyaltyPenalty: -8, leftLoyaltyExtra: -8 },
    high_salary: { loyaltyPenalty: -5 },
  },
};

/** Silver for each building that the state takes over. */
const COMPENSATION = 50;
/** Points of loyalty that it costs to pay nothing. */
const FORCED_LOYALTY_PENALTY = -15;

export type ConfiscationMode = 'compensate' | 'force';

export type PolicySwitchResult =
  | {
      success: true;
      updatedOfficial: Official;
      /** Below 0: the treasury pays. */
      treasuryChange: number;
      effects: Record<string, never>;
      logMessages: string[];
    }
  | { success: false; error: string };

/**
 * The caller vouches for the old policy: cooldown, penalty and the fate of the property follow
 * from that argument, not from the policy in the official's record. A refusal returns an error
 * text and changes nothing.
 */
export function switchOfficialPropertyPolicy(
  from: PropertyPolicy,
  to: PropertyPolicy,
  official: Official,
  day: number,
  mode: ConfiscationMode = 'compensate',
): PolicySwitchResult {
  if (from === to) return { success: false, error: '已经是当前政策' };
  // Looks at own keys only, so that an inherited name such as toString doesn't pass for a policy.
  if (!Object.hasOwn(OFFICIAL_PROPERTY_POLICIES, from) || !Object.hasOwn(OFFICIAL_PROPERTY_POLICIES, to)) {
    return { success: false, error: '无效的政策类型' };
  }
  const oldPolicy = OFFICIAL_PROPERTY_POLICIES[from];
  // The cooldown belongs to the policy being left. After a change on day 100, day 130 leaves 90 −
  // 30 = 60 days. The fallback of −999 lets an official who has never switched do so at once.
  const daysLeft = oldPolicy.switchCooldown - (day - toFiniteNumber(official.lastPolicyChangeDay, -999));
  if (daysLeft > 0) return { success: false, error: `该官员政策切换冷却中，还需${daysLeft}天` };

  const { name } = official;
  const newPolicy = OFFICIAL_PROPERTY_POLICIES[to];
  const logMessages = [`${name}的产业政策从「${oldPolicy.name}」切换为「${newPolicy.name}」`];
  const rule = PROPERTY_POLICY_SWITCH_RULES[from][to];
  const spectrum = getPoliticalStance(official.politicalStance)?.spectrum;
  // The parts add up. A right-wing official forced from private property to high salary loses 15 +
  // 10 + 15 = 40 points, before the clamp below.
  let loyaltyChange = rule?.loyaltyPenalty ?? 0;
  if (spectrum === 'right') loyaltyChange += rule?.rightLoyaltyExtra ?? 0;
  if (spectrum === 'left') loyaltyChange += rule?.leftLoyaltyExtra ?? 0;

  let owned = official._propertySummary ?? createPropertySummary();
  let managed = official._managedSummary ?? createManagedSummary();
  let compensation = 0;
  // Only leaving private property touches what he owns. State management takes over the buildings
  // without pay or extra penalty whatever the mode; the mode matters only for high salary.
  if (from === 'private' && owned.totalCount > 0) {
    if (to === 'state_managed') {
      // Copies the counts, so the new record doesn't share a map with the old one. Levels aren't
      // carried over.
      managed = { byBuilding: { ...owned.byBuilding }, totalCount: owned.totalCount };
      logMessages.push(`${name}的${owned.totalCount}处产业转为国有代管`);
    } else if (mode === 'compensate') {
      // Three buildings bring the official 150 silver and cost the treasury the same.
      compensation = COMPENSATION * owned.totalCount;
      logMessages.push(`补偿${name}产业没收费 ${compensation} 银`);
    } else {
      loyaltyChange += FORCED_LOYALTY_PENALTY;
      logMessages.push(`强制没收${name}的全部产业`);
    }
    // Must follow the branches above, which still read the old counts.
    owned = createPropertySummary();
  }
  if (from === 'state_managed') {
    if (managed.totalCount > 0) {
      const heirs = to === 'private' ? '，归还本国阶层经营' : '';
      logMessages.push(`${name}解除${managed.totalCount}处国有建筑的代管${heirs}`);
    }
    // Buildings under his management don't become his own, even when he returns to private
    // property: the owned summary stays as it was.
    managed = createManagedSummary();
  }
  const { MIN, MAX } = OFFICIAL_LOYALTY_CONFIG;
  return {
    success: true,
    updatedOfficial: {
      ...official,
      propertyPolicy: to,
      lastPolicyChangeDay: day,
      loyalty: clampFinite(toFiniteNumber(official.loyalty, DEFAULT_LOYALTY) + loyaltyChange, MIN, MAX),
      wealth: toFiniteNumber(official.wealth) + compensation,
      _propertySummary: owned,
      _managedSummary: managed,
    },
    treasuryChange: compensation > 0 ? -compensation : 0,
    effects: {},
    logMessages,
  };
}

/** How much more a state building earns under an able official. */
export function getManagementEfficiency(official: Official | null | undefined): number {
  if (!official) return 1;
  // An administrative stat of 50 at level 3 gives 1 + 0.1 + 0.06 = 1.16.
  return 1 + getOfficialStat(official, 'administrative') / 500 + toFiniteNumber(official.level, 1) * 0.02;
}

/** The share of the earnings that he is paid. */
export function getManagementFeeRate(official: Official | null | undefined): number {
  if (!official) return 0.1;
  // The stat of 50 at level 3 gives 0.1 + 0.1 + 0.03 = 0.23. From level 5 on, the same stat meets
  // the cap of a quarter.
  const earned = getOfficialStat(official, 'administrative') / 500 + toFiniteNumber(official.level, 1) * 0.01;
  return Math.min(0.25, 0.1 + earned);
}

/** The share that he takes besides. */
export function getManagementCorruptionRate(official: Official | null | undefined): number {
  // A greed of 1, also used when none is recorded, takes 5 percent; from 3 upwards the cap of 15
  // percent holds.
  return official ? Math.min(0.15, toFiniteNumber(official.greed, 1) * 0.05) : 0;
}

export interface StateManagedProfitSplit {
  toTreasury: number;
  toOfficial: number;
  corruptionLost: number;
  efficiencyMult: number;
  feeRate: number;
  corruptionRate: number;
}

export function splitStateManagedProfit(profit: number, official: Official): StateManagedProfitSplit {
  const efficiencyMult = getManagementEfficiency(official);
  const feeRate = getManagementFeeRate(official);
  const corruptionRate = getManagementCorruptionRate(official);
  // A loss counts as no profit, so neither side pays for it. A profit of 100 at an efficiency of
  // 1.16 becomes 116; with a fee of 0.23 and corruption of 0.05 the official gets 26.68, 5.8 is
  // lost and 83.52 reaches the treasury. Given the caps, the treasury keeps at least 60 percent.
  const gross = Math.max(0, profit) * efficiencyMult;
  return {
    toTreasury: gross * (1 - feeRate - corruptionRate),
    toOfficial: gross * feeRate,
    corruptionLost: gross * corruptionRate,
    efficiencyMult,
    feeRate,
    corruptionRate,
  };
}

/** The share of the budget that one building may cost. */
const STATE_INVESTMENT_FRACTION = 0.3;

/** The building that an official has put up with the state's money today, or null. */
export function chooseStateManagedInvestment(
  official: Official,
  day: number,
  market: MarketPrices,
  taxPolicies: ProfitTaxes,
  _cabinetStatus: Partial<CabinetStatus> | null | undefined,
  buildingCounts: PerBuilding,
  _difficulty?: string,
  epoch = 0,
  techsUnlocked: readonly string[] = [],
  budget = 0,
): InvestmentChoice | null {
  const { investmentProfile: profile } = official;
  // Written as a negation so that a budget of NaN is turned away too.
  if (!profile || !(budget > 0)) return null;
  // The day of the last investment is only read here. The caller must record a new one, or the
  // cooldown doesn't begin.
  if (day - profile.lastInvestmentDay < OFFICIAL_INVESTMENT_COOLDOWN_DAYS) return null;
  const skill = getOfficialStat(official, 'administrative') / 100;
  // The chance on a free day runs from 30 percent without skill to 70 percent at a stat of 100; a
  // stat of 50 gives 50 percent.
  if (Math.random() > 0.3 + skill * 0.4) return null;
  // The building must fit into 30 percent of the budget: 1000 silver allows a cost of up to 300.
  const choice = drawInvestment({
    market,
    taxPolicies,
    buildingCounts,
    epoch,
    techsUnlocked,
    preferredCategories: profile.preferredCategories,
    maxCost: budget * STATE_INVESTMENT_FRACTION,
  });
  return choice && { ...choice, isStateManaged: true };
}
