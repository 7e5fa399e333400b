/*
 * Moves silver between strata, the treasury and the outside, and writes each accepted movement
 * into the books that report on it. A transfer takes from the payer, books what was really taken,
 * credits and books the payee, and finally raises the day's tax, building and investment totals.
 * The ledger keeps no copies: it works on the records handed to its constructor, so whoever else
 * holds them sees new balances at once. The audit log receives the treasury's side, with one
 * running sum for each reason.
 */
import type {
  BuildingId,
  PerBuilding,
  PerResource,
  PerStratum,
  ResourceId,
  StratumId,
  TaxBreakdown,
} from '../content/records';
import { sanitizeAmount } from '../platform/numbers';
import type { AuditEntry, BuildingFinancialData, ClassFinancialData } from './contract';

/** What a movement of silver is for. The names are also fields of the strata's books and reasons in the audit. */
type LedgerCategory =
  | 'wage'
  | 'militaryPay'
  | 'ownerRevenue'
  | 'building_production_direct'
  | 'subsidy'
  | 'corruption'
  | 'tradeImportRevenue'
  | 'headTax'
  | 'businessTax'
  | 'transactionTax'
  | 'tariffs'
  | 'productionCosts'
  | 'wages'
  | 'essentialNeeds'
  | 'luxuryNeeds'
  | 'tradeExport'
  | 'tradeImport'
  | 'capitalFlight'
  | 'buildingCost'
  | 'layoffTransfer'
  | 'NEGATIVE_SALARY';

/** "state": the treasury; "void": everybody outside the country; "official_pool" always pays. */
type Account = StratumId | 'state' | 'void' | 'official_pool';

/** The treasury's movements of a day, summed up by reason. */
export class SilverAuditLog {
  /**
   * Two wage payments of 10 and 5 end up as one entry of 15; the single movements can't be
   * recovered.
   */
  private readonly sums = new Map<string, number>();
  /** The sum of all entries. */
  total = 0;

  /**
   * Income comes in positive, spending negative. Zero, NaN and infinite amounts are dropped first,
   * since a single NaN would spoil both the reason's sum and the total for good.
   */
  record(amount: number, reason = 'unknown'): void {
    if (!amount || !Number.isFinite(amount)) return;
    this.sums.set(reason, (this.sums.get(reason) ?? 0) + amount);
    this.total += amount;
  }

  push({ amount, reason }: AuditEntry): void {
    this.record(amount, reason);
  }

  /**
   * Counts reasons, not calls. A reason whose movements cancel out to 0 still counts.
   */
  get length(): number {
    return this.sums.size;
  }

  toArray(): AuditEntry[] {
    return Array.from(this.sums, ([reason, amount]) => ({ amount, reason }));
  }
}

interface LedgerRecords {
  resources: PerResource;
  wealth: PerStratum;
  classFinancialData: PerStratum<ClassFinancialData>;
  taxBreakdown: TaxBreakdown;
  silverChangeLog: SilverAuditLog;
  buildingFinancialData: PerBuilding<BuildingFinancialData>;
}

/**
 * The building matters only for business tax and owner revenue, the other three fields only for
 * essential and luxury needs.
 */
interface TransferDetails {
  buildingId?: BuildingId;
  resource?: ResourceId;
  quantity?: number;
  price?: number;
}

type Income = Record<string, number | undefined>;

/** Every movement of silver of a day. It changes the day's records in place. */
export class EconomyLedger {
  /** Silver spent on new buildings. */
  dailyInvestment = 0;
  /**
   * Grows only by owner revenue that comes from "void".
   */
  dailyOwnerRevenue = 0;

  constructor(private readonly books: LedgerRecords) {}

  /**
   * The payee gets the full amount even when the payer holds less:
   * who must not make silver out of nothing looks at the payer's balance first.
   */
  transfer(from: Account, to: Account, amount: number, category: LedgerCategory, details?: TransferDetails): void {
    // The negated test turns away NaN together with zero and negative amounts. To reverse a
    // payment, swap the accounts; a minus sign does nothing.
    if (!(amount > 0) || amount === Number.POSITIVE_INFINITY) return;
    // With 30 in the purse and 100 to pay, the payer's book shows 30, while the payee's balance
    // and the totals grow by 100.
    if (from !== 'void') this.bookExpense(from, this.deduct(from, amount), category, details);
    if (to !== 'void') {
      this.add(to, amount);
      this.bookIncome(to, amount, category);
    }
    this.updateTotals(from, to, amount, category, details);
  }

  private deduct(account: Account, amount: number): number {
    // The pool has no balance to reduce, so it is never short.
    if (account === 'official_pool') return amount;
    const { resources, wealth } = this.books;
    // Nothing is taken from a treasury in debt, and its debt stays.
    const held = account === 'state' ? (resources.silver ?? 0) : Math.max(0, wealth[account as StratumId] ?? 0);
    // A treasury at -50 gives 0 and is written back as -50; a stratum below zero was already
    // lifted to 0 above.
    const taken = Math.min(Math.max(0, held), amount);
    if (account === 'state') resources.silver = held - taken;
    else wealth[account as StratumId] = held - taken;
    return taken;
  }

  private add(account: Account, amount: number): void {
    const { resources, wealth } = this.books;
    if (account === 'state') resources.silver = (resources.silver ?? 0) + amount;
    else wealth[account as StratumId] = sanitizeAmount((wealth[account as StratumId] ?? 0) + amount);
  }

  private bookExpense(account: Account, taken: number, category: LedgerCategory, details?: TransferDetails): void {
    const { classFinancialData, silverChangeLog } = this.books;
    if (account === 'state') {
      silverChangeLog.record(-taken, category);
      return;
    }
    const expense = classFinancialData[account as StratumId]?.expense;
    // An account without books, such as the pool, ends here, though its silver still moves.
    if (!expense) return;
    if (category === 'essentialNeeds' || category === 'luxuryNeeds') {
      const needs = expense[category];
      const resource = details?.resource ?? 'food';
      const entry = needs[resource] ?? { cost: 0, quantity: 0, price: 0 };
      entry.cost += taken;
      entry.quantity += details?.quantity ?? 0;
      // Cost and quantity add up over the day, but the price is that of the latest purchase, or 0
      // if none was given.
      entry.price = details?.price ?? 0;
      needs[resource] = entry;
      return;
    }
    // The expense books keep these two trade categories under other field names.
    const field =
      category === 'tradeExport' ? 'tradeExportPurchase' : category === 'tradeImport' ? 'productionCosts' : category;
    const fields = expense as unknown as Income;
    const booked = fields[field];
    // A category without a numeric field here stays unbooked instead of creating one, so a new
    // category needs its field set to 0 beforehand.
    if (typeof booked === 'number') fields[field] = booked + taken;
  }

  private bookIncome(account: Account, amount: number, category: LedgerCategory): void {
    const { classFinancialData, silverChangeLog } = this.books;
    if (account === 'state') {
      silverChangeLog.record(amount, category);
      return;
    }
    const income = classFinancialData[account as StratumId]?.income as unknown as Income | undefined;
    const booked = income?.[category];
    if (income && typeof booked === 'number') income[category] = booked + amount;
  }

  private updateTotals(
    from: Account,
    to: Account,
    amount: number,
    category: LedgerCategory,
    details?: TransferDetails,
  ): void {
    const { taxBreakdown, buildingFinancialData } = this.books;
    // These totals take the full amount, not what the payer could give. Transaction tax is counted
    // as industryTax.
    if (to === 'state') {
      if (category === 'headTax') taxBreakdown.headTax += amount;
      else if (category === 'businessTax') taxBreakdown.businessTax += amount;
      else if (category === 'transactionTax') taxBreakdown.industryTax += amount;
      else if (category === 'tariffs') taxBreakdown.tariff += amount;
    }
    if (from === 'state' && category === 'subsidy') taxBreakdown.subsidy += amount;
    if (to === 'void' && category === 'buildingCost') this.dailyInvestment += amount;
    if (from === 'void' && category === 'ownerRevenue') this.dailyOwnerRevenue += amount;
    const building = details?.buildingId && buildingFinancialData[details.buildingId];
    if (building && category === 'businessTax') building.businessTaxPaid += amount;
    else if (building && category === 'ownerRevenue') building.ownerRevenue += amount;
  }
}
