import type { Tone } from '../kit/styles';

interface Verdict {
  /** Holds for figures above it. */
  above: number;
  text: string;
  tone: Tone;
}

const CHANCES: readonly Verdict[] = [
  { above: 0.8, text: '极高可能', tone: 'gain' },
  { above: 0.5, text: '有可能', tone: 'gain' },
  { above: 0.2, text: '勉强', tone: 'warn' },
  { above: Number.NEGATIVE_INFINITY, text: '毫无希望', tone: 'loss' },
];

const SCORES: readonly Verdict[] = [
  { above: 1000, text: '✓ 对方认为这笔交易对自己非常有利', tone: 'gain' },
  { above: 0, text: '✓ 对方认为这笔交易对自己有利', tone: 'gain' },
  { above: -500, text: '⚠ 对方认为这笔交易勉强可以接受', tone: 'warn' },
  { above: Number.NEGATIVE_INFINITY, text: '✗ 对方认为这笔交易对自己不利', tone: 'loss' },
];

const judge = (verdicts: readonly Verdict[], figure: number): Verdict | undefined =>
  verdicts.find(({ above }) => figure > above);

/** `chance` is 0 to 1. */
export const judgeChance = (chance: number) => judge(CHANCES, chance);
export const judgeDealScore = (score: number) => judge(SCORES, score);
