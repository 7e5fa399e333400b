/*
 * Turns a year's changes into grades and one total score. In a later year each dimension is looked
 * up in a band table, its grade becomes points, and the weighted points are summed. In a first
 * year the score comes straight from the country's holdings and only stability is rated. Both
 * paths end in conclude, which rounds the score and derives the overall grade and summary from it.
 */
import { toFiniteNumber } from '../platform/numbers';
import type { AnnualChanges, AnnualGrade, AnnualScoring, AnnualSnapshot, GradeRating } from './records';

interface Band extends GradeRating {
  /** The band holds from here upwards … */
  min: number;
  /** … and, where given, below this. */
  max?: number;
}

/** Read from the top: the first band that fits gives the grade. */
export const ANNUAL_GRADE_BANDS = {
  positive: [
    { grade: 'S', min: 30, label: '卓越' },
    { grade: 'A', min: 15, label: '优秀' },
    { grade: 'B', min: 5, label: '良好' },
    { grade: 'C', min: 0, label: '稳定' },
    { grade: 'D', min: -10, label: '衰退' },
    { grade: 'F', min: -Infinity, label: '危机' },
  ],
  inflation: [
    { grade: 'S', min: -Infinity, max: 2, label: '物价稳定' },
    { grade: 'A', min: 2, max: 5, label: '温和通胀' },
    { grade: 'B', min: 5, max: 10, label: '通胀可控' },
    { grade: 'C', min: 10, max: 20, label: '通胀偏高' },
    { grade: 'D', min: 20, max: 50, label: '严重通胀' },
    { grade: 'F', min: 50, label: '恶性通胀' },
  ],
  stability: [
    { grade: 'S', min: 80, label: '太平盛世' },
    { grade: 'A', min: 60, label: '社会稳定' },
    { grade: 'B', min: 40, label: '基本稳定' },
    { grade: 'C', min: 25, label: '有些动荡' },
    { grade: 'D', min: 10, label: '社会动荡' },
    { grade: 'F', min: -Infinity, label: '濒临崩溃' },
  ],
} as const satisfies Record<string, readonly Band[]>;

export const GRADE_POINTS: Readonly<Record<AnnualGrade, number>> = { S: 100, A: 85, B: 70, C: 55, D: 35, F: 15 };

/**
 * The weights add up to 1, so the score lies between 15, with F throughout, and 100, with S
 * throughout. A changed weight has to be balanced by another.
 */
export const ANNUAL_SCORE_WEIGHTS = {
  gdp: 0.2,
  silver: 0.1,
  population: 0.15,
  stability: 0.2,
  buildings: 0.1,
  military: 0.1,
  cpi: 0.1,
  approval: 0.05,
} as const;
type Dimension = keyof typeof ANNUAL_SCORE_WEIGHTS;

/**
 * Searched from the top, so the limits must stay in falling order.
 */
const SCORE_GRADES: readonly (readonly [min: number, grade: AnnualGrade])[] = [
  [90, 'S'],
  [75, 'A'],
  [60, 'B'],
  [45, 'C'],
  [30, 'D'],
];

const LATER_YEAR_SUMMARIES: Readonly<Record<AnnualGrade, string>> = {
  S: '繁荣盛世，国泰民安',
  A: '欣欣向荣，前途光明',
  B: '稳中有进，任重道远',
  C: '波澜不惊，尚待发展',
  D: '多事之秋，亟待改善',
  F: '内忧外患，国运堪忧',
};

const FIRST_YEAR_SUMMARIES: Readonly<Record<AnnualGrade, string>> = {
  S: '国力鼎盛，根基深厚',
  A: '家底殷实，前景可期',
  B: '基业初成，稳步前行',
  C: '开国之年，百废待兴',
  D: '筚路蓝缕，任重道远',
  F: '白手起家，艰辛创业',
};

/**
 * Prices have their own table because a rise is bad there. A dimension not named here is read as
 * growth in percent.
 */
function bandsOf(dimension: string): readonly Band[] {
  if (dimension === 'cpi' || dimension === 'ppi') return ANNUAL_GRADE_BANDS.inflation;
  return dimension === 'stability' ? ANNUAL_GRADE_BANDS.stability : ANNUAL_GRADE_BANDS.positive;
}

export function lookupGrade(dimension: string, value: unknown): GradeRating {
  const figure = toFiniteNumber(value);
  // The cast holds because each table covers every finite number: the bands meet without gaps, and
  // the outer ones are open. NaN would fit no band, hence the conversion first. The upper limit is
  // exclusive, so inflation of 2 is an A.
  const { grade, label } = bandsOf(dimension).find(({ min, max = Infinity }) => figure >= min && figure < max) as Band;
  return { grade, label };
}

export function scoreAnnualReport(changes: AnnualChanges | undefined, current: AnnualSnapshot): AnnualScoring {
  const stability = toFiniteNumber(current.stability, 50);
  if (!changes || changes.isFirstYear) {
    const score = scoreFirstYear(current, stability);
    // Only one rating exists in a first year; readers of the ratings must expect the other
    // dimensions to be absent.
    return conclude(score, FIRST_YEAR_SUMMARIES, { stability: lookupGrade('stability', stability) });
  }
  const approvals = Object.values(changes.social.approval).map((entry) => entry.current);
  // Each stratum with an approval counts alike, however many people it has. With none the mean is
  // 50, which the stability bands grade B. Approval is a level and not a growth rate, so it is
  // looked up under 'stability' below.
  const meanApproval =
    approvals.length > 0 ? approvals.reduce((sum, approval) => sum + approval, 0) / approvals.length : 50;
  const ratings: Record<Dimension, GradeRating> = {
    gdp: lookupGrade('gdp', changes.economy.gdp.percent),
    silver: lookupGrade('silver', changes.economy.silver.percent),
    population: lookupGrade('population', changes.population.total.percent),
    stability: lookupGrade('stability', stability),
    buildings: lookupGrade('buildings', changes.industry.total.percent),
    military: lookupGrade('military', changes.military.armyPopulation.percent),
    cpi: lookupGrade('cpi', changes.economy.cpi.percent),
    approval: lookupGrade('stability', meanApproval),
  };
  let score = 0;
  for (const [dimension, rating] of Object.entries(ratings)) {
    // An S for population adds 100 × 0.15 = 15 points, an F only 2.25.
    score += GRADE_POINTS[rating.grade] * ANNUAL_SCORE_WEIGHTS[dimension as Dimension];
  }
  return conclude(score, LATER_YEAR_SUMMARIES, ratings);
}

/** Without a year to compare with, the country is judged by what it has. */
function scoreFirstYear(current: AnnualSnapshot, stability: number): number {
  const population = toFiniteNumber(current.population);
  const silver = toFiniteNumber(current.silver);
  // The five parts are capped at 30, 30, 20, 10 and 10, together 100. Population and silver count
  // by their logarithm and both reach their cap at 10,000. The tests for more than 0 keep log10
  // from returning -Infinity, which would sink the whole sum.
  const total =
    Math.min(stability, 100) * 0.3 +
    (population > 0 ? Math.min(Math.log10(population) * 7.5, 30) : 0) +
    (silver > 0 ? Math.min(Math.log10(silver) * 5, 20) : 0) +
    Math.min(toFiniteNumber(current.techsUnlocked) * 0.5, 10) +
    Math.min(toFiniteNumber(current.totalBuildings) * 0.1, 10);
  return Math.min(total, 100);
}

function conclude(
  points: number,
  summaries: Readonly<Record<AnnualGrade, string>>,
  ratings: AnnualScoring['ratings'],
): AnnualScoring {
  // Sums of hundredths fall a hair below the half that they stand for.
  const score = Math.round(Number(points.toFixed(6)));
  // The grade is read from the rounded score, so the two agree when shown together: 89.5 becomes
  // 90 and earns an S. Below 30 no limit fits and F remains.
  const grade = SCORE_GRADES.find(([min]) => score >= min)?.[1] ?? 'F';
  return { score, grade, summary: summaries[grade], ratings };
}
