/*
 * Makes up a name for an official by chance. The epoch decides which cultures are drawn from, the
 * culture decides the word pools and how the parts are joined, and some names get an epithet at
 * the end. Nothing remembers the names already given, so the same one can come up twice.
 */
import { pickOne } from '../../platform/dice';
import { NAME_POOLS, OFFICIAL_EPITHETS } from './name-pools';

export { OFFICIAL_EPITHETS };

type Pool = readonly string[];
type Culture = keyof typeof NAME_POOLS;

/** How a culture puts its names together. */
type NameFormat =
  | { kind: 'chinese'; last: Pool; firstChar: Pool; secondChar: Pool }
  | { kind: 'roman'; first: Pool; last: Pool; cognomen: Pool }
  /** Family name first, in one word. */
  | { kind: 'lastFirst'; first: Pool; last: Pool }
  | { kind: 'firstLast'; first: Pool; last: Pool; particles?: Pool; particleChance?: number };

/** In this order the late eras draw from them. */
export const NAME_CULTURES: Readonly<Record<Culture, NameFormat>> = {
  CHINESE: { kind: 'chinese', ...NAME_POOLS.CHINESE },
  JAPANESE: { kind: 'lastFirst', ...NAME_POOLS.JAPANESE },
  GERMANIC: { kind: 'firstLast', ...NAME_POOLS.GERMANIC, particles: ['冯', '冯·德'], particleChance: 0.4 },
  FRENCH: { kind: 'firstLast', ...NAME_POOLS.FRENCH, particles: ['德', '杜'], particleChance: 0.3 },
  ENGLISH: { kind: 'firstLast', ...NAME_POOLS.ENGLISH },
  HISPANIC: { kind: 'firstLast', ...NAME_POOLS.HISPANIC, particles: ['德', '德·拉'], particleChance: 0.2 },
  SLAVIC: { kind: 'firstLast', ...NAME_POOLS.SLAVIC },
  ROMAN: { kind: 'roman', ...NAME_POOLS.ROMAN },
  ISLAMIC: { kind: 'firstLast', ...NAME_POOLS.ISLAMIC, particles: ['伊本', '阿布'], particleChance: 0.6 },
  AFRICAN: { kind: 'firstLast', ...NAME_POOLS.AFRICAN },
  INDIAN: { kind: 'firstLast', ...NAME_POOLS.INDIAN },
  NATIVE_AMERICAN: { kind: 'firstLast', ...NAME_POOLS.NATIVE_AMERICAN },
  MESOAMERICAN: { kind: 'firstLast', ...NAME_POOLS.MESOAMERICAN },
  ELDRITCH: { kind: 'firstLast', ...NAME_POOLS.ELDRITCH },
};

/** A culture that stands twice comes up twice as often. */
const ANCIENT: readonly Culture[] = [
  'ROMAN',
  'CHINESE',
  'CHINESE',
  'ISLAMIC',
  'ISLAMIC',
  'SLAVIC',
  'AFRICAN',
  'MESOAMERICAN',
  'NATIVE_AMERICAN',
];
/**
 * Each culture stands here once, so none is favoured as some are in the list above.
 */
const MIDDLE: readonly Culture[] = [
  'CHINESE',
  'JAPANESE',
  'GERMANIC',
  'FRENCH',
  'ENGLISH',
  'SLAVIC',
  'ISLAMIC',
  'AFRICAN',
  'INDIAN',
  'MESOAMERICAN',
  'NATIVE_AMERICAN',
  'HISPANIC',
];
/**
 * Taken from the keys, so a culture added to NAME_CULTURES joins the late eras by itself. ELDRITCH
 * appears in this list alone.
 */
const MODERN = (Object.keys(NAME_CULTURES) as Culture[]).filter((culture) => culture !== 'ROMAN');

export function generateOfficialName(epoch: number): string {
  // Epochs up to 2 are ancient, 3 to 5 middle, and all later ones modern.
  const culture = pickOne(epoch <= 2 ? ANCIENT : epoch <= 5 ? MIDDLE : MODERN);
  const name = composeName(NAME_CULTURES[culture]);
  if (culture === 'CHINESE' || culture === 'JAPANESE') return name;
  // The chance grows by a hundredth with each epoch: 7% in epoch 2, 11% in epoch 6.
  return Math.random() < 0.05 + 0.01 * epoch ? `${name} “${pickOne(drawEpithets())}”` : name;
}

function composeName(format: NameFormat): string {
  switch (format.kind) {
    case 'chinese': {
      // Seven in ten get a given name of two parts. This is drawn before the family name, so
      // moving it would change the names that seeded dice produce.
      const second = Math.random() < 0.7 ? pickOne(format.secondChar) : '';
      return pickOne(format.last) + pickOne(format.firstChar) + second;
    }
    case 'lastFirst':
      return pickOne(format.last) + pickOne(format.first);
    case 'roman': {
      const short = [pickOne(format.first), pickOne(format.last)];
      // Three in ten go without a cognomen and have two parts instead of three.
      return (Math.random() < 0.3 ? short : [...short, pickOne(format.cognomen)]).join('·');
    }
    case 'firstLast': {
      const { first, last, particles = [], particleChance = 0 } = format;
      // Where a culture has no particles the chance is 0, and Math.random() is never below that,
      // so nothing is drawn from the empty default list.
      const particle = Math.random() < particleChance ? [pickOne(particles)] : [];
      return [pickOne(first), ...particle, pickOne(last)].join('·');
    }
  }
}

/** People remember the good ones. */
function drawEpithets(): Pool {
  // The second roll concerns just the remaining three tenths, which makes it 70% positive, 27%
  // neutral and 3% negative.
  if (Math.random() < 0.7) return OFFICIAL_EPITHETS.positive;
  return Math.random() < 0.9 ? OFFICIAL_EPITHETS.neutral : OFFICIAL_EPITHETS.negative;
}
