/*
 * Scores a treaty from the view of one side as benefit, risk and strategic value.
 * evaluateTreatyValue turns the two sides' wealth, power and production into ratios, hands them
 * with the length in years to the rule for that kind of treaty, then adjusts the risk by the
 * relation and rounds. Rules for blocs and alliances also read the raw question, because founding,
 * inviting and joining are judged differently. Nothing is kept between calls.
 */
import { clampFinite, sanitizeAmount } from '../../platform/numbers';
import type { Organization, TreatyType } from '../records';

// What a treaty is worth to one of its sides, before any gift changes hands.

export type OrganizationMode = 'invite' | 'join' | 'kick';

/**
 * Three separate scores, not yet weighed against each other. Only the risk depends on the
 * relation.
 */
export interface TreatyValue {
  benefit: number;
  risk: number;
  strategicValue: number;
}

/** The side that judges is the "nation", whoever it is; the "other" is its partner. */
interface TreatyQuestion {
  type: TreatyType;
  nationWealth: number;
  nationPower: number;
  /**
   * Production may be left out: without the partner's figure compareSides falls back to 1, which
   * means equal sides.
   */
  nationProduction?: number;
  otherWealth: number;
  otherPower: number;
  otherProduction?: number;
  relation?: number;
  /**
   * The rules for organizations apply only when both this and the mode are given; otherwise the
   * treaty is judged as one between two nations.
   */
  organization?: Organization | null;
  organizationMode?: OrganizationMode | null;
  durationDays?: number;
}

/** A side with nothing still counts for a hundredth: the rules divide by these ratios. */
export function compareSides(value: number | undefined, other: number | undefined, withoutOther = 1): number {
  // With 300 against 1000 the result is 0.3, and with 0 against 1000 it is 0.01. A partner with
  // nothing gives `withoutOther`, not infinity.
  const divisor = sanitizeAmount(other);
  return divisor > 0 ? Math.max(0.01, sanitizeAmount(value) / divisor) : withoutOther;
}

interface Terms {
  /** The judging side's figures as multiples of the partner's. */
  wealth: number;
  power: number;
  production: number;
  /** Length of the treaty, at most 3. */
  years: number;
  question: TreatyQuestion;
}

/**
 * One shared object, so no rule may write to it. The rules that add to `value.risk` do so on
 * objects that they have just made.
 */
const NOTHING: TreatyValue = { benefit: 0, risk: 0, strategicValue: 0 };

/**
 * A ratio above 1 means that the judging side is the stronger. As no ratio is below 0.01, dividing
 * by one multiplies at most by 100.
 */
const RULES: Readonly<Record<TreatyType, (terms: Terms) => TreatyValue>> = {
  // The stronger producer gains in step with its lead, and its strategic value stops at 40 once it
  // makes twice as much. Wealth is judged apart from that: at a ratio of 0.25, one year adds 300 /
  // 0.25 = 1200 to the risk.
  trade_agreement: ({ wealth, production, years }) => {
    const value =
      production > 1
        ? {
            benefit: 500 * production * years,
            risk: 80 * years,
            strategicValue: 25 + Math.min(15, 15 * (production - 1)),
          }
        : { benefit: 400 * years, risk: 150 * years, strategicValue: 30 };
    if (wealth < 0.5) value.risk += (300 * years) / wealth;
    return value;
  },
  // Between 0.8 and 1.2 the sides count as equals. Below that the risk grows as production falls:
  // at 0.5, one year costs 450 / 0.5 = 900.
  free_trade: ({ wealth, production, years }) => {
    const value =
      production > 1.2
        ? { benefit: 1000 * production * years, risk: 50, strategicValue: 35 }
        : production < 0.8
          ? { benefit: 500 * years, risk: (450 * years) / production, strategicValue: 35 }
          : { benefit: 700 * years, risk: 150 * years, strategicValue: 35 };
    if (wealth < 0.7) value.risk += (300 * years) / wealth;
    return value;
  },
  // The poorer side gains more and risks more. At a wealth ratio of 0.5, one year gives a benefit
  // of 1600 and a risk of 450 + 800 = 1250.
  investment_pact: ({ wealth, years }) => ({
    benefit: wealth < 1 ? (800 * years) / wealth : 400 * years,
    risk: (wealth < 1 ? 450 : 250) * years + (wealth < 0.6 ? (400 * years) / wealth : 0),
    strategicValue: 25,
  }),
  // Harsh on the weak, as the surcharges stack. With wealth 0.4, production 0.5 and one year, the
  // risk is 6250 + 2400 + 1500 = 10150 against a benefit of 80.
  open_market: ({ wealth, production, years }) => {
    const value =
      wealth > 1.5
        ? { benefit: 1200 * wealth * years, risk: 50, strategicValue: 50 }
        : wealth < 0.7
          ? { benefit: 80 * years, risk: (2500 * years) / wealth, strategicValue: 5 }
          : { benefit: 350 * years, risk: 800 * years, strategicValue: 20 };
    if (production < 0.8) value.risk += (1200 * years) / production;
    if (wealth < 0.5) value.risk += 1500 * years;
    return value;
  },
  academic_exchange: ({ years }) => ({ benefit: 300 * years, risk: 50, strategicValue: 40 }),
  // Protection is worth more to the weaker side: at half the partner's power, one year gives 2000
  // without risk.
  defensive_pact: ({ power, years }) =>
    power < 1
      ? { benefit: (1000 * years) / power, risk: 0, strategicValue: 60 }
      : { benefit: 300 * years, risk: 200 * years, strategicValue: 30 },
  military_alliance: ({ power, question }) => {
    const { organization, organizationMode: mode, nationPower, otherPower } = question;
    if (organization && mode) {
      const members = organization.members.length || 1;
      // The judge is inside and weighs the newcomer, so the partner's power counts. The bonus for
      // members is full at five.
      if (mode === 'invite') {
        return { benefit: 200 + 0.01 * otherPower, risk: 0, strategicValue: 50 + Math.min(50, 10 * members) };
      }
      // Removing a member has no value of its own here; joining goes on below.
      if (mode !== 'join') return NOTHING;
      return { benefit: 500 + 0.005 * nationPower, risk: 300, strategicValue: 40 + Math.min(60, nationPower / 1000) };
    }
    return power < 0.8
      ? { benefit: 1500 / power, risk: 0, strategicValue: 80 }
      : { benefit: 500, risk: 300, strategicValue: 40 };
  },
  economic_bloc: ({ wealth, production, question }) => {
    const { organization, organizationMode: mode, nationWealth, otherWealth } = question;
    if (organization && mode) {
      const members = organization.members.length || 1;
      if (mode === 'invite') {
        // A lead in either wealth or production adds the 500.
        const isStrong = wealth > 1.5 || production > 1.5;
        const benefit = 300 + 0.002 * otherWealth + (isStrong ? 500 : 0);
        return { benefit, risk: 0, strategicValue: 40 + Math.min(40, 8 * members) };
      }
      if (mode !== 'join') return NOTHING;
      return {
        benefit: 400 + 0.001 * nationWealth,
        risk: wealth < 0.7 ? 800 : 200,
        strategicValue: 35 + Math.min(50, nationWealth / 10_000),
      };
    }
    // Founding a bloc ignores the length; at half the partner's wealth the risk is 600 / 0.5 =
    // 1200.
    return wealth > 1.2
      ? { benefit: 1000 * wealth, risk: 0, strategicValue: 50 }
      : { benefit: 500, risk: 600 / wealth, strategicValue: 30 };
  },
  peace_treaty: ({ power }) => ({ benefit: power < 0.8 ? 1000 / power : 500, risk: 0, strategicValue: 20 }),
  non_aggression: ({ power }) => ({ benefit: power < 0.9 ? 600 / power : 300, risk: 0, strategicValue: 15 }),
};

/** Good relations make the same risk look smaller. */
export function evaluateTreatyValue(question: TreatyQuestion): TreatyValue {
  const { type, relation = 50, durationDays = 365 } = question;
  // Days become years and stop counting after three: 730 days give 2, and 1095 or more give 3.
  const { benefit, risk, strategicValue } = RULES[type]({
    wealth: compareSides(question.nationWealth, question.otherWealth),
    power: compareSides(question.nationPower, question.otherPower),
    production: compareSides(question.nationProduction, question.otherProduction),
    years: Math.min(3, durationDays / 365),
    question,
  });
  // The risk is divided by a factor between 0.5 and 1.5. A risk of 150 stays 150 at a relation of
  // 50, falls to 100 from 75 upwards and doubles to 300 at 25 or less.
  return {
    benefit: Math.round(benefit),
    risk: Math.round(risk / clampFinite(relation / 50, 0.5, 1.5)),
    strategicValue: Math.round(strategicValue),
  };
}
