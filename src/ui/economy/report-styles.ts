/*
 * Holds the looks of yearly reports and strata: text colours for grades and strata, icons for the
 * sections of a report. The Tailwind classes are written out in full, because Tailwind finds them
 * by scanning the source and would miss names that are put together at run time. No two strata
 * share a class, so they can be told apart in one chart.
 */
import type { StratumId } from '../../content/records';
import type { AnnualGrade, AnnualReportSection } from '../../report/records';
import type { IconName } from '../kit/icon-map';

/** The colour of a yearly report's grade. */
export const GRADE_STYLES: Readonly<Record<AnnualGrade, string>> = {
  S: 'text-gold-bright',
  A: 'text-green-400',
  B: 'text-blue-400',
  C: 'text-stone-300',
  D: 'text-orange-400',
  F: 'text-red-400',
};

/**
 * The record asks for an entry per section, so a new section doesn't compile until it has an icon.
 */
export const REPORT_SECTION_ICONS: Readonly<Record<AnnualReportSection, IconName>> = {
  economy: 'TrendingUp',
  population: 'Users',
  industry: 'Building2',
  military: 'Swords',
  resources: 'Package',
  tech: 'Lightbulb',
  social: 'Scale',
};

/** The colour by which a stratum is known in shares of the people. */
export const STRATUM_COLORS: Readonly<Record<StratumId, string>> = {
  peasant: 'text-lime-400',
  lumberjack: 'text-green-500',
  serf: 'text-yellow-600',
  worker: 'text-sky-400',
  artisan: 'text-orange-400',
  miner: 'text-stone-400',
  merchant: 'text-amber-300',
  navigator: 'text-cyan-400',
  scribe: 'text-indigo-300',
  soldier: 'text-red-400',
  cleric: 'text-violet-400',
  official: 'text-purple-400',
  landowner: 'text-emerald-500',
  capitalist: 'text-yellow-400',
  engineer: 'text-blue-400',
  technician: 'text-teal-300',
  scientist: 'text-fuchsia-400',
  unemployed: 'text-gray-500',
};
