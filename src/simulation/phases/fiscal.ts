/*
 * Corrects the treasury for taxes it already holds, then reports them. War losses and the
 * officials' skim go out first, and decrees, the ideologies' bonus and price control are booked
 * afterwards, so a decree's expense is limited by what is left at that point. The figures end in a
 * freshly built day.taxes, which later phases may add to. Repeated log lines are written out
 * separately.
 */
import { withPlaces } from '../../content/log-lines';
import { FINANCIAL_SATISFACTION_LEVELS } from '../../government/officials/finances';
import { clampFinite, toFiniteNumber } from '../../platform/numbers';
import { changeRecord } from '../../platform/records';
import type { SimulationTaxes } from '../contract';
import { addRate, changeTickSilver, type Day } from '../day';
import { sumWealth } from './stability';

const TAXES = ['headTax', 'industryTax', 'businessTax', 'tariff'] as const;

/** The most that ideologies add to the taxes, as a share of them. */
const MAX_VIRTUAL_TAX = 0.5;

/** What war, corruption, decrees and ideologies make of the day's taxes. */
export function settleTaxes(day: Day): void {
  const { bonuses, taxBreakdown: raw, params } = day;
  const { taxEfficiencyBonus, corruption } = bonuses;
  // The difference between gross and net is what corruption takes. Efficiency 0.9 with corruption
  // 0.1 gives 0.9 and 0.81, so 90 of 1000 are skimmed. At efficiency 1 with a bonus of 0.2 both
  // are clamped to 1 and nothing is.
  const gross = clampFinite(day.efficiency * (1 + taxEfficiencyBonus), 0, 1, 1);
  const net = clampFinite(day.efficiency * (1 + taxEfficiencyBonus - corruption), 0, 1, 1);
  const collected = TAXES.reduce((sum, tax) => sum + raw[tax], 0);

  const warFactor = day.frontlineTaxPenalty > 0.001 ? Math.max(0, 1 - day.frontlineTaxPenalty) : 1;
  // What the day has already spent can't be lost any more.
  const treasury = Math.max(0, day.resources.silver ?? 0);
  changeTickSilver(day, -Math.min(treasury, collected * (1 - warFactor)), 'tax_efficiency_loss');
  const taxes = collected * warFactor;
  // Must come before skimTaxes, which adds the skim to this figure.
  day.classIncome.official = day.officialIncome;
  skimTaxes(day, Math.max(0, collected * (gross - net)));
  // Only the rate is raised here; the taxes themselves aren't paid in again.
  addRate(day, 'silver', taxes + Math.max(0, day.warIndemnity));

  const { decreeSilverIncome, decreeSilverExpense } = bonuses;
  // Changes the silver and its daily rate by the same amount, so that the two agree.
  const book = (amount: number, reason: string): void => {
    changeTickSilver(day, amount, reason);
    addRate(day, 'silver', amount);
  };
  if (decreeSilverIncome > 0) book(decreeSilverIncome, 'income_policy');
  if (decreeSilverExpense > 0) {
    book(-Math.min(decreeSilverExpense, Math.max(0, day.resources.silver ?? 0)), 'expense_policy');
  }
  const virtualRate = Math.min(bonuses.virtualTaxIncome, MAX_VIRTUAL_TAX);
  if (virtualRate > 0 && taxes > 0) {
    book(Math.min(taxes * virtualRate, Math.max(10_000, taxes * 0.5)), 'income_ideology_virtual_tax');
  }
  if (raw.priceControlIncome !== 0) book(raw.priceControlIncome, 'income_price_control');

  const income = taxes + day.warIndemnity;
  // Subsidies and the price control expense are merely counted in the total; this method moves no
  // silver for them.
  day.taxes = {
    total:
      income -
      raw.subsidy -
      raw.tariffSubsidy +
      decreeSilverIncome -
      decreeSilverExpense +
      raw.priceControlIncome -
      raw.priceControlExpense,
    efficiency: day.efficiency,
    breakdown: changeRecord<SimulationTaxes['breakdown']>(raw, {
      headTax: raw.headTax * warFactor,
      industryTax: raw.industryTax * warFactor,
      businessTax: raw.businessTax * warFactor,
      tariff: raw.tariff * warFactor,
      warIndemnity: day.warIndemnity,
      policyIncome: decreeSilverIncome,
      policyExpense: decreeSilverExpense,
      tradeRouteTax: 0,
      baseFiscalIncome: income,
      totalFiscalIncome: income,
      incomePercentMultiplier: 1,
      foreignInvestmentTax: 0,
      _debug_tariffPolicies: {
        hasExport: Object.keys(params.taxPolicies?.exportTariffMultipliers ?? {}).length > 0,
        hasImport: Object.keys(params.taxPolicies?.importTariffMultipliers ?? {}).length > 0,
        rawTariff: raw.tariff,
      },
    }),
  };
  day.needsShortages.official = [];
}

/** What never reaches the treasury ends in the officials' pockets, the more the more corrupt they are. */
function skimTaxes(day: Day, skim: number): void {
  const { officials } = day;
  if (!(skim > 0) || officials.length === 0) return;
  // Corruption from effects, drawbacks and money troubles adds up, and a negative sum counts as 0
  // so that nobody's share is negative.
  const weights = officials.map(({ effects, drawbacks, financialSatisfaction }) => {
    const need = FINANCIAL_SATISFACTION_LEVELS[financialSatisfaction ?? 'satisfied']?.corruption;
    return Math.max(
      0,
      toFiniteNumber(effects?.corruption) + toFiniteNumber(drawbacks?.corruption) + toFiniteNumber(need),
    );
  });
  const total = weights.reduce((sum, weight) => sum + weight, 0);
  officials.forEach((official, i) => {
    // With weights 0.2 and 0.1 a skim of 90 splits into 60 and 30. If nobody is corrupt, it is
    // split evenly.
    const share = total > 0 ? (skim * (weights[i] ?? 0)) / total : skim / officials.length;
    official.wealth = Math.max(0, toFiniteNumber(official.wealth) + share);
    official.lastDayCorruptionIncome = toFiniteNumber(official.lastDayCorruptionIncome) + share;
    official.lastDayNetChange = toFiniteNumber(official.lastDayNetChange) + share;
  });
  // The loop credited the officials one by one; this books the whole sum once for their stratum.
  day.ledger.transfer('state', 'official', skim, 'corruption');
  day.classIncome.official += skim;
  sumWealth(day);
}

/** Writes each line that came up many times once. */
export function writeCountedLogs(day: Day): void {
  for (const [line, count] of day.countedLogs) day.logs.push(withPlaces(line, count));
}
