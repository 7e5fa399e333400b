import type { BuildingCategory, LevelCounts, PerBuilding, PerResource, PerStratum } from '../content/records';

/** Sums over the days since the last yearly report was closed. */
export interface AnnualReportAccumulator {
  daysCount: number;
  gdpSum: number;
  cpiSum: number;
  ppiSum: number;
  taxSum: number;
  fiscalNetIncomeSum: number;
}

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
  popStructure: PerStratum;
  classApproval: PerStratum;
  stability: number;
  totalBuildings: number;
  buildingsByCategory: Record<BuildingCategory, number>;
  buildingUpgrades: PerBuilding<LevelCounts>;
  armyPopulation: number;
  corpsCount: number;
  armyComposition: Record<string, { count: number; population: number }>;
  dailyMilitaryExpense: number;
  resources: PerResource;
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
  population: { total: MetricChange; structure: PerStratum<ValueChange> };
  social: { stability: MetricChange; approval: PerStratum<ValueChange> };
  industry: {
    total: MetricChange;
    categories: Record<BuildingCategory, ValueChange>;
    upgrades: MetricChange;
  };
  military: Record<'armyPopulation' | 'corpsCount' | 'dailyMilitaryExpense', MetricChange>;
  resources: PerResource<MetricChange>;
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
