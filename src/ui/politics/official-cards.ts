/*
 * Prepares what the cards of officials show. A candidate's view holds the person alone; that of a
 * serving official starts from the same view and fills in the office. Effects are read from the
 * record, worded, and cut to the first few. Since views are made afresh, the comparison at the end
 * goes by content and not by identity.
 */
import { shallowEqual } from '../../app/use-throttled-selector';
import { getStratumName } from '../../content/strata';
import { getOfficialSpectrum } from '../../government/cabinet';
import { calculateOfficialPrestige, getPrestigeLevel } from '../../government/officials/disposal';
import { type EffectText, flattenEffectMap, formatEffectText } from '../../government/officials/effect-text';
import { getPoliticalStance } from '../../government/officials/stances';
import type {
  EffectEntry,
  FinancialSatisfaction,
  Official,
  OfficialStats,
  PropertyPolicy,
  Spectrum,
} from '../../government/records';
import { toFiniteNumber } from '../../platform/numbers';
import type { Corps, General } from '../../war/records';
import { getLoyaltyColor, readLoyalty, readStat } from './official-stats';

/** Everything that a card shows of a person. */
export interface OfficialCardView extends OfficialStats {
  id: string;
  name: string;
  level: number;
  faction: Spectrum;
  /** The stratum that he comes from. */
  origin: string;
  ambition: number;
  /** Silver a day. */
  salary: number;
  /** The first effects, and how many there are besides. */
  effects: readonly EffectText[];
  furtherEffects: number;
  /**
   * Null for a candidate, which tells the two kinds of card apart.
   */
  office: OfficeView | null;
}

/** What only officials in office have. */
export interface OfficeView {
  loyalty: number;
  loyaltyColor: string;
  /** How well known he is. */
  renown: string;
  renownColor: string;
  finances: FinancialSatisfaction;
  policy: PropertyPolicy;
  /**
   * Null when the official's stance isn't found.
   */
  stance: string | null;
  isStanceSatisfied: boolean;
  /**
   * A general is `leading` only while his corps exists; null means that he is no general.
   */
  command: 'leading' | 'general' | null;
}

const SHOWN_EFFECTS = 3;

/** Old records may know only what was rolled; the last roll for a place counts. */
export function listEffects({ effects, rawEffects }: Official): EffectEntry[] {
  // The effect map comes first. The rolls are read only when it yields nothing and they really are
  // a list.
  const known = flattenEffectMap(effects);
  if (known.length > 0 || !Array.isArray(rawEffects)) return known;
  const rolled = new Map<string, EffectEntry>();
  for (const { type, target = null, value } of rawEffects) {
    // Type and target together make the key, and a missing target counts as null. A later roll
    // replaces the value but keeps the place of the first: A 1, B 2, A 3 gives A 3, B 2. Rolls
    // without a type are skipped.
    if (type) rolled.set(`${type} ${target}`, { type, target, value });
  }
  return [...rolled.values()];
}

export function describeCandidate(official: Official): OfficialCardView {
  // All effects are worded before the cut, because the rest must be counted: five effects show
  // three and leave two further ones.
  const effects = listEffects(official).map(({ type, target, value }) => formatEffectText(type, target, value));
  return {
    id: official.id,
    name: official.name,
    level: toFiniteNumber(official.level, 1),
    faction: getOfficialSpectrum(official),
    origin: getStratumName(official.sourceStratum),
    ambition: toFiniteNumber(official.ambition),
    salary: toFiniteNumber(official.salary),
    administrative: readStat(official, 'administrative'),
    military: readStat(official, 'military'),
    diplomacy: readStat(official, 'diplomacy'),
    prestige: readStat(official, 'prestige'),
    effects: effects.slice(0, SHOWN_EFFECTS),
    furtherEffects: Math.max(0, effects.length - SHOWN_EFFECTS),
    office: null,
  };
}

/**
 * What the official's own record doesn't tell; the caller has to supply it for the current day.
 */
interface Service {
  day: number;
  isStanceSatisfied: boolean;
  generals: readonly General[];
  corps: readonly Corps[];
}

export function describeOfficial(official: Official, service: Service): OfficialCardView {
  const { name: renown, color: renownColor } = getPrestigeLevel(calculateOfficialPrestige(official, service.day));
  // `office` has to follow the spread, or the candidate's null would win. The loyalty shown is
  // rounded, while its color goes by the exact figure.
  return {
    ...describeCandidate(official),
    office: {
      loyalty: Math.round(readLoyalty(official)),
      loyaltyColor: getLoyaltyColor(readLoyalty(official)),
      renown,
      renownColor,
      finances: official.financialSatisfaction ?? 'satisfied',
      policy: official.propertyPolicy,
      stance: getPoliticalStance(official.politicalStance)?.name ?? null,
      isStanceSatisfied: service.isStanceSatisfied,
      command: getCommand(official.id, service),
    },
  };
}

function getCommand(officialId: string, { generals, corps }: Service): OfficeView['command'] {
  const general = generals.find((one) => one.officialId === officialId);
  if (!general) return null;
  // An assigned corps that is no longer in the list doesn't count, so its general falls back to
  // `general`.
  return corps.some(({ id }) => id === general.assignedCorpsId) ? 'leading' : 'general';
}

/** Each day makes new views; a card is drawn again only when something on it has changed. */
export function isSameOfficial({ effects, office, ...view }: OfficialCardView, next: OfficialCardView): boolean {
  // The nested parts are taken out because a shallow comparison would hold them by reference, and
  // those differ in each new view. A new flat field is compared without further work; a new nested
  // one needs a line of its own.
  const { effects: nextEffects, office: nextOffice, ...nextView } = next;
  // The lengths must match first: `every` walks only the old effects and would miss one added at
  // the end.
  return (
    shallowEqual(view, nextView) &&
    shallowEqual(office, nextOffice) &&
    effects.length === nextEffects.length &&
    effects.every((effect, at) => shallowEqual(effect, nextEffects[at]))
  );
}
