import type { Tone } from '../kit/styles';

interface Verdict {
  /** Holds for figures above it. */
  above: number;
  text: string;
  tone: Tone;
}

const SCORES: readonly Verdict[] = [
  { above: 1000, text: '✓ 对方认为这笔交易对自己非常有利', tone: 'gain' },
  { above: 0, text: '✓ 对方认为这笔交易对自己有利', tone: 'gain' },
  // At 0 the nation still signs, below it no more.
  { above: -1, text: '⚠ 对方认为这笔交易勉强可以接受', tone: 'warn' },
  { above: Number.NEGATIVE_INFINITY, text: '✗ 对方认为这笔交易对自己不利', tone: 'loss' },
];

/** `score` is whole. */
export const judgeDealScore = (score: number): Verdict | undefined => SCORES.find(({ above }) => score > above);
