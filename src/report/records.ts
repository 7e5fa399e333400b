import type { BuildingId, ResourceId, StratumId } from '../content/records';

/** Sums over the days since the last yearly report was closed. */
export interface AnnualReportAccumulator {
  daysCount: number;
  gdpSum: number;
  cpiSum: number;
  ppiSum: number;
  taxSum: number;
  fiscalNetIncomeSum: number;
}

export type AnnualBuildingCategory = 'gather' | 'industry' | 'civic' | 'military';

/** The country's figures on one day: what a report compares with the snapshot of the report before it. */
export interface AnnualSnapshot {
  silver: number;
  /** The year's sum, not the day's figure. */
  gdp: number;
  gdpChange: number;
  cpi: number;
  ppi: number;
  fiscalSilverDelta: number;
  /** Daily average. */
  totalTax: number;
  /** Daily average. */
  fiscalNetIncome: number;
  population: number;
  popStructure: Partial<Record<StratumId, number>>;
  classApproval: Partial<Record<StratumId, number>>;
  stability: number;
  totalBuildings: number;
  buildingsByCategory: Record<AnnualBuildingCategory, number>;
  buildingUpgrades: Partial<Record<BuildingId, Record<number, number>>>;
  armyPopulation: number;
  corpsCount: number;
  armyComposition: Record<string, { count: number; population: number }>;
  dailyMilitaryExpense: number;
  resources: Partial<Record<ResourceId, number>>;
  /** How many, not which. */
  techsUnlocked: number;
  epoch: number;
  recentTechs: { id: string; name: string }[];
  daysElapsed: number;
}

export interface ValueChange {
  current: number;
  previous: number;
  delta: number;
}

export interface MetricChange extends ValueChange {
  percent: number;
}

/** The first report of a game has nothing to compare with. */
interface FirstYearChanges {
  isFirstYear: true;
  current?: AnnualSnapshot;
}

export interface LaterYearChanges {
  isFirstYear: false;
  economy: Record<'silver' | 'gdp' | 'cpi' | 'ppi' | 'totalTax' | 'fiscalNetIncome', MetricChange>;
  population: { total: MetricChange; structure: Partial<Record<StratumId, ValueChange>> };
  social: { stability: MetricChange; approval: Partial<Record<StratumId, ValueChange>> };
  industry: {
    total: MetricChange;
    categories: Record<AnnualBuildingCategory, ValueChange>;
    upgrades: MetricChange;
  };
  military: Record<'armyPopulation' | 'corpsCount' | 'dailyMilitaryExpense', MetricChange>;
  resources: Partial<Record<ResourceId, MetricChange>>;
  tech: Record<'techsUnlocked' | 'epoch', MetricChange>;
}

export type AnnualChanges = FirstYearChanges | LaterYearChanges;

export type AnnualGrade = 'S' | 'A' | 'B' | 'C' | 'D' | 'F';

export interface GradeRating {
  grade: AnnualGrade;
  label: string;
}

export interface AnnualScoring {
  score: number;
  grade: AnnualGrade;
  summary: string;
  ratings: Record<string, GradeRating>;
}

export type AnnualReportSection = 'economy' | 'population' | 'industry' | 'military' | 'resources' | 'tech' | 'social';

export interface AnnualReport {
  current: AnnualSnapshot;
  changes: AnnualChanges;
  scoring: AnnualScoring;
  /** One sentence a section; an empty text stands for none. */
  commentaries: Record<AnnualReportSection, string>;
}

export interface AnnualReportHistoryEntry {
  year: number;
  epoch: number;
  reportData: AnnualReport;
}
