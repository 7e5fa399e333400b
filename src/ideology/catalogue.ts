/*
 * Builds the one list of ideologies from the rows of eight categories, puts it in order,
 * normalizes it and reports what the normalizing finds. All of this happens once, while the module
 * loads, and so does the normalizing of the synergy and anti-synergy lists, which are changed in
 * place. Lookups by id then work on an index made from the finished list, so they return
 * normalized definitions and never raw rows.
 */
import { AESTHETICS } from './catalogue/aesthetics';
import { ECONOMY } from './catalogue/economy';
import { MILITARY } from './catalogue/military';
import { PHILOSOPHY } from './catalogue/philosophy';
import { POLITICS } from './catalogue/politics';
import { SCIENCE } from './catalogue/science';
import { SOCIAL } from './catalogue/social';
import { THEOLOGY } from './catalogue/theology';
import { normalizeIdeologies, normalizeSynergyList, reportDslIssues } from './definition';
import type {
  IdeologyAntiSynergy,
  IdeologyCategory,
  IdeologyCategoryId,
  IdeologyDefinition,
  IdeologyRow,
} from './records';
import { IDEOLOGY_ANTI_SYNERGIES, IDEOLOGY_SYNERGIES } from './synergies';

// Whoever takes the pairs from here gets them ready for use.
export { IDEOLOGY_ANTI_SYNERGIES, IDEOLOGY_SYNERGIES };

/**
 * The `Record` type makes the compiler ask for an entry here, and one in ROWS, as soon as a
 * category id is added. Class names are written out in full because Tailwind finds them by
 * scanning source text, where joined pieces would be missed.
 */
export const IDEOLOGY_CATEGORIES: Readonly<Record<IdeologyCategoryId, IdeologyCategory>> = {
  philosophy: { name: '哲学理念', icon: 'Brain', color: 'text-indigo-300', bgClass: 'bg-indigo-900/40' },
  theology: { name: '神学理念', icon: 'Church', color: 'text-yellow-300', bgClass: 'bg-yellow-900/40' },
  politics: { name: '政治理念', icon: 'Landmark', color: 'text-red-300', bgClass: 'bg-red-900/40' },
  economy: { name: '经济理念', icon: 'Coins', color: 'text-green-300', bgClass: 'bg-green-900/40' },
  military: { name: '军事理念', icon: 'Sword', color: 'text-orange-300', bgClass: 'bg-orange-900/40' },
  aesthetics: { name: '美学理念', icon: 'Palette', color: 'text-pink-300', bgClass: 'bg-pink-900/40' },
  science: { name: '科学理念', icon: 'FlaskConical', color: 'text-cyan-300', bgClass: 'bg-cyan-900/40' },
  social: { name: '社会理念', icon: 'Users', color: 'text-purple-300', bgClass: 'bg-purple-900/40' },
};

/**
 * The key decides the category of its rows. The order of the keys matters too: ideologies not
 * named in FIRST follow in this order, theology before philosophy.
 */
const ROWS: Readonly<Record<IdeologyCategoryId, readonly IdeologyRow[]>> = {
  theology: THEOLOGY,
  philosophy: PHILOSOPHY,
  politics: POLITICS,
  economy: ECONOMY,
  military: MILITARY,
  aesthetics: AESTHETICS,
  science: SCIENCE,
  social: SOCIAL,
};

/** The first ideologies in the order in which they are offered; all others follow, category by category. */
const FIRST = [
  ...['monotheism', 'polytheism', 'ancestor_worship', 'messianic_faith'],
  ...['humanism', 'rationalism', 'existentialism', 'absolute_idealism'],
  ...['divine_right', 'republicanism', 'nationalism', 'social_contract_ideology'],
  ...['mercantilism', 'laissez_faire', 'physiocracy', 'state_capitalism'],
  ...['militarism', 'pacifism', 'levee_en_masse', 'sea_power'],
  ...['classicism', 'romanticism', 'impressionism'],
  ...['empiricism', 'scientific_method', 'tech_optimism'],
  ...['caste_system', 'egalitarianism', 'elitism', 'civic_society'],
  ...['shamanism', 'mysticism', 'stoicism', 'ritualism', 'legalism', 'pragmatism'],
  ...['feudalism_ideology', 'anarchism', 'imperialism', 'communism', 'guild_economy', 'welfare_state'],
  ...['guerrilla_warfare', 'professional_army', 'total_war', 'baroque', 'avant_garde', 'folk_tradition'],
  ...['positivism', 'natural_philosophy', 'mechanization', 'collectivism', 'individualism', 'meritocracy'],
];

/**
 * Turns rows into definitions: adds the category, fills in missing weight modifiers and sorts. The
 * result is still raw and has to pass through `normalizeIdeologies`.
 */
function joinRows(): IdeologyDefinition[] {
  const places = new Map(FIRST.map((id, place) => [id, place]));
  // FIRST names 54 ids, so their places run from 0 to 53 and all others share 54. It has to be
  // `??`: with `||` the place 0 of 'monotheism' would count as missing and send it to the back.
  const placeOf = ({ id }: IdeologyRow) => places.get(id) ?? FIRST.length;
  // The empty `weightModifiers` stands before the spread, so a row's own list wins; `category`
  // stands after it, so the key of ROWS wins. The sort is stable: 'renaissance' and
  // 'maritime_trade' both have place 54, their difference is 0, and they stay in the order of
  // ROWS. It sorts the new array from `flatMap`, leaving ROWS alone.
  return Object.entries(ROWS)
    .flatMap(([category, rows]) =>
      rows.map((row) => ({ weightModifiers: [], ...row, category: category as IdeologyCategoryId })),
    )
    .sort((one, other) => placeOf(one) - placeOf(other));
}

const { ideologies, issues } = normalizeIdeologies(joinRows());
reportDslIssues('ideologies', issues);

export const IDEOLOGIES: readonly IdeologyDefinition[] = ideologies;
/**
 * Should an id occur twice in the list, the later entry would take the place of the earlier one
 * here, which is why ids have to be unique across categories.
 */
export const IDEOLOGIES_BY_ID: Readonly<Record<string, IdeologyDefinition>> = Object.fromEntries(
  ideologies.map((ideology) => [ideology.id, ideology]),
);

/** Other modules hold the lists of pairs: their contents are replaced, not the lists. */
function normalizePairs<T extends IdeologyAntiSynergy>(pairs: T[], label: string, listName: string): void {
  const normalized = normalizeSynergyList(pairs, label);
  reportDslIssues(listName, normalized.issues);
  // The entries are spread into arguments before `splice` removes anything, so the new contents
  // are complete by the time the old ones go. Assigning a new array instead would leave other
  // holders of the list with the raw pairs.
  pairs.splice(0, pairs.length, ...normalized.entries);
}
// Whoever imports the pairs straight from their own module sees them normalized only once this
// module has loaded; hence the export above.
normalizePairs(IDEOLOGY_SYNERGIES, 'synergy', 'synergies');
normalizePairs(IDEOLOGY_ANTI_SYNERGIES, 'anti_synergy', 'anti_synergies');

/** For ids from saves, which may name nothing. */
export function getIdeology(id: string): IdeologyDefinition | undefined {
  // Without the `hasOwn` check, an id like 'constructor' would find an inherited member and pass
  // for an ideology.
  return Object.hasOwn(IDEOLOGIES_BY_ID, id) ? IDEOLOGIES_BY_ID[id] : undefined;
}

/** As the player reads it; an id that names nothing stands for itself. */
export function getIdeologyName(id: string): string {
  return getIdeology(id)?.name ?? id;
}
