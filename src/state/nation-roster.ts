/*
 * Rewrites the nation ids in a save to the ids of the present templates, finds out which template
 * nations the save refers to, and puts back those that its own list lacks. normalizeNationId
 * decides what a single id means; the other functions carry that rule through records, lists and
 * map keys. restoreGame has the whole save rewritten before it restores nations and the rest, so
 * later steps can compare ids directly. The set from collectReferencedNationIds is in the form
 * that rebuildNationRoster needs to work out what is missing. Input is copied, not changed in
 * place.
 */
import { isPlainObject } from '../platform/records';
import { existsIn } from '../world/existence';
import type { Nation, NationTemplate } from '../world/records';
import { NATION_TEMPLATES } from '../world/templates';
import { createInitialNations, type PlayerSize } from './initial-nations';
import type { SavePayload } from './save-format';

// Which nations a save speaks of, and which of them it lost.

export const TEMPLATE_NATION_IDS: readonly string[] = NATION_TEMPLATES.map(({ id }) => id);
/**
 * The keys are typed as unknown so that a raw value from a save can be looked up without a cast.
 */
export const NATION_TEMPLATES_BY_ID: ReadonlyMap<unknown, NationTemplate> = new Map(
  NATION_TEMPLATES.map((template) => [template.id, template]),
);

/** Ids of older versions. */
export const NATION_ID_ALIASES: ReadonlyMap<string, string> = new Map([
  ['highland_mining', 'highland_mining_consortium'],
  ['academy_principality', 'academy_principalities'],
  ['mountain_clan', 'mountain_clans'],
]);

/** Old saves wrote the player as 0 and shortened ids. What can be no id becomes undefined; null stays. */
export function normalizeNationId(value: unknown): string | null | undefined {
  if (value === null) return null;
  // The number 0 has to be caught before the conversion to text below, or it would go on as the id
  // '0' of some nation.
  if (value === 0 || value === '0' || value === 'player') return 'player';
  if (typeof value !== 'string' && typeof value !== 'number') return undefined;
  const id = String(value);
  // An exact match goes first, so a template id that happens to be the beginning of another one
  // still means itself.
  if (NATION_TEMPLATES_BY_ID.has(id)) return id;
  // Aliases cover what the search by beginning cannot: 'academy_principality' is no beginning of
  // 'academy_principalities'.
  const alias = NATION_ID_ALIASES.get(id);
  if (alias) return alias;
  // 'stone' becomes 'stone_clan' as long as that is the one template id that starts with it. With
  // several candidates, or none, the id passes through as it is instead of being assigned to the
  // wrong nation.
  const longer = TEMPLATE_NATION_IDS.filter((templateId) => templateId.startsWith(id));
  return longer.length === 1 ? longer[0] : id;
}

type Row = Record<string, unknown>;

/** Where nation ids stand in the records of a save's lists. */
const TRADE_IDS = ['partnerId', 'nationId', 'targetNationId', 'ownerNationId'];
const INVESTMENT_IDS = ['targetNationId', 'ownerNationId'];
const VASSAL_REQUEST_IDS = ['nationId', 'vassalId', 'overlordId', 'targetId', 'targetNationId'];
/**
 * Both the renaming and the search for references run through this table, so a list entered here
 * is covered by both. Lists nested inside other fields, such as market trades, are handled
 * separately.
 */
const LIST_IDS: Partial<Record<keyof SavePayload, readonly string[]>> = {
  overseasInvestments: INVESTMENT_IDS,
  foreignInvestments: INVESTMENT_IDS,
  activeFronts: ['attackerId', 'defenderId'],
  activeBattles: ['attackerId', 'defenderId', 'attackerNationId', 'defenderNationId', 'winnerId', 'loserId'],
  militaryCorps: ['nationId'],
  generals: ['nationId'],
  vassalDiplomacyQueue: VASSAL_REQUEST_IDS,
  vassalDiplomacyHistory: VASSAL_REQUEST_IDS,
};
const ORGANIZATION_IDS = ['founderId', 'leaderId'];
const MARKET_TRADES = ['activeTrades', 'tradeHistory', 'completedTrades'];

function renameIds(record: Row, fields: readonly string[]): Row {
  const renamed = { ...record };
  // A field that the record lacks is not added, while one that holds no possible id stays as a key
  // with the value undefined.
  for (const field of fields) if (field in record) renamed[field] = normalizeNationId(record[field]);
  return renamed;
}

function mapRecords(list: unknown, change: (record: Row) => Row): unknown {
  // Entries that are no records keep their place, and a value that is no list comes back
  // untouched; sorting those out is left to the caller.
  return Array.isArray(list) ? list.map((entry) => (isPlainObject(entry) ? change(entry) : entry)) : list;
}

/** A copy of a map from nation ids. Of two keys that mean the same nation the later one counts. */
export function mapNationKeys<T>(map: T, change: (value: unknown) => unknown = (value) => value): T {
  if (!isPlainObject(map)) return map;
  // With { stone: 2, stone_clan: 5 } both keys become 'stone_clan' and 5 remains; the figures are
  // not added up. Keys are text, so normalizeNationId yields text for each of them.
  return Object.fromEntries(Object.entries(map).map(([id, value]) => [normalizeNationId(id), change(value)])) as T;
}

function normalizeNationRecordIds(nation: Row): Row {
  const renamed = renameIds(nation, ['id', 'warTarget', 'vassalOf', 'overlordId']);
  if (nation.foreignRelations) renamed.foreignRelations = mapNationKeys(nation.foreignRelations);
  if (nation.foreignWars) {
    // A war names nations twice, in the key of the map and in the record under it, and the two
    // have to agree after the renaming.
    renamed.foreignWars = mapNationKeys(nation.foreignWars, (war) =>
      isPlainObject(war) ? renameIds(war, ['attackerId', 'defenderId', 'targetNationId']) : war,
    );
  }
  return renamed;
}

function normalizeFrontIds(front: Row): Row {
  const renamed = renameIds(front, LIST_IDS.activeFronts ?? []);
  // This id is composed of the two sides, so it is built again from the renamed ones: '0_vs_stone'
  // becomes 'player_vs_stone_clan' when attackerId is 0 and defenderId is 'stone'. A warId of
  // another form stays.
  if (typeof front.warId === 'string' && front.warId.includes('_vs_')) {
    renamed.warId = `${renamed.attackerId}_vs_${renamed.defenderId}`;
  }
  for (const list of ['resourceNodes', 'infrastructure']) {
    if (list in front) renamed[list] = mapRecords(front[list], (node) => renameIds(node, ['owner']));
  }
  if (front.destroyedBuildings) renamed.destroyedBuildings = mapNationKeys(front.destroyedBuildings);
  return renamed;
}

/** A copy of the save that calls every nation by its present id. */
export function normalizeSaveNationIds(payload: SavePayload): SavePayload {
  const save: Row = { ...payload };
  const change = (field: string, normalize: (value: unknown) => unknown): void => {
    // An absent field stays absent, so a later step can still tell it from one that was saved.
    if (field in save) save[field] = normalize(save[field]);
  };
  change('selectedTarget', normalizeNationId);
  change('nations', (list) => mapRecords(list, normalizeNationRecordIds));
  for (const [field, ids] of Object.entries(LIST_IDS)) {
    // normalizeFrontIds renames the fields listed for activeFronts itself, so choosing it here
    // skips none of them.
    const normalize = field === 'activeFronts' ? normalizeFrontIds : (record: Row) => renameIds(record, ids);
    change(field, (list) => mapRecords(list, normalize));
  }
  change('diplomacyOrganizations', (state) => {
    if (!isPlainObject(state)) return state;
    const organizations = mapRecords(state.organizations, (organization) => {
      const renamed = renameIds(organization, ORGANIZATION_IDS);
      if (Array.isArray(organization.members)) renamed.members = organization.members.map(normalizeNationId);
      return renamed;
    });
    // The other fields of the state survive even if its organizations are no list; these then
    // become an empty one.
    return { ...state, organizations: Array.isArray(organizations) ? organizations : [] };
  });
  const renameTrade = (trade: Row): Row => renameIds(trade, TRADE_IDS);
  change('merchantState', (merchants) => {
    if (!isPlainObject(merchants)) return merchants;
    const renamed = { ...merchants };
    if ('pendingTrades' in merchants) renamed.pendingTrades = mapRecords(merchants.pendingTrades, renameTrade);
    // Saves hold this map under either name, and the move from the old name to the new happens
    // after this step, so both are renamed.
    for (const map of ['merchantAssignments', 'assignments']) {
      if (map in merchants) renamed[map] = mapNationKeys(merchants[map]);
    }
    const preferences = merchants.merchantTradePreferences;
    if (isPlainObject(preferences) && isPlainObject(preferences.coercionByNation)) {
      const coercionByNation = mapNationKeys(preferences.coercionByNation);
      renamed.merchantTradePreferences = { ...preferences, coercionByNation };
    }
    return renamed;
  });
  change('market', (market) => {
    if (!isPlainObject(market)) return market;
    const renamed = { ...market };
    for (const list of MARKET_TRADES) if (list in market) renamed[list] = mapRecords(market[list], renameTrade);
    return renamed;
  });
  return save as SavePayload;
}

/** The nations of the templates that a save speaks of outside its list of nations: they must have been there. */
export function collectReferencedNationIds(payload: SavePayload): Set<string> {
  const save = payload as Row;
  const ids = new Set<string>();
  const add = (value: unknown): void => {
    const id = normalizeNationId(value);
    // Null, undefined and ids without a template drop out here, because only a template can bring
    // a nation back.
    if (id && NATION_TEMPLATES_BY_ID.has(id)) ids.add(id);
  };
  const addFrom = (list: unknown, fields: readonly string[]): void => {
    for (const record of Array.isArray(list) ? list : []) {
      if (isPlainObject(record)) for (const field of fields) add(record[field]);
    }
  };
  add(save.selectedTarget);
  // The table has no entry for nations, so what nations say of one another, such as vassalOf, does
  // not count as a reference.
  for (const [field, fields] of Object.entries(LIST_IDS)) addFrom(save[field], fields);
  const { diplomacyOrganizations, merchantState, market } = save;
  if (isPlainObject(diplomacyOrganizations) && Array.isArray(diplomacyOrganizations.organizations)) {
    addFrom(diplomacyOrganizations.organizations, ORGANIZATION_IDS);
    for (const organization of diplomacyOrganizations.organizations) {
      if (isPlainObject(organization) && Array.isArray(organization.members)) organization.members.forEach(add);
    }
  }
  if (isPlainObject(merchantState)) {
    if (isPlainObject(merchantState.merchantAssignments)) Object.keys(merchantState.merchantAssignments).forEach(add);
    addFrom(merchantState.pendingTrades, TRADE_IDS);
  }
  if (isPlainObject(market)) for (const list of MARKET_TRADES) addFrom(market[list], TRADE_IDS);
  return ids;
}

interface RosterQuestion {
  /** The save's own list, whatever it is. */
  rawNations: unknown;
  /**
   * Must hold present ids, since they are compared with ids that have been normalized.
   */
  referencedNationIds: ReadonlySet<string>;
  playerState: PlayerSize;
  /** Nations that are gone for good. */
  cleanedNationIds?: readonly string[];
  /** Written by this version: a nation that is not there was conquered, not lost. */
  isCurrent?: boolean;
}

interface Roster {
  nations: Nation[];
  /**
   * Empty whenever the roster was not rebuilt, even if a current save refers to a nation that is
   * gone.
   */
  missingReferencedNationIds: string[];
  rebuilt: boolean;
  /** Hardly any nation was left. */
  severeRosterLoss: boolean;
}

/** The save's nations; those that an older save lost come back from their templates. */
export function rebuildNationRoster(question: RosterQuestion): Roster {
  const { rawNations, referencedNationIds, playerState, cleanedNationIds = [], isCurrent = false } = question;
  const hasList = Array.isArray(rawNations);
  // Ids are normalized before the filter, so that a player recorded as 0 is recognized and left
  // out as well.
  const loaded = (hasList ? rawNations : [])
    .filter(isPlainObject)
    .map(normalizeNationRecordIds)
    .filter(({ id }) => id && id !== 'player') as unknown as Nation[];
  const byId = new Map<string, Nation>();
  // Of several records with one id the first counts.
  for (const nation of loaded) if (!byId.has(nation.id)) byId.set(nation.id, nation);

  const present = TEMPLATE_NATION_IDS.filter((id) => byId.has(id)).length;
  const missing = [...referencedNationIds].filter((id) => !byId.has(id) && !cleanedNationIds.includes(id));
  // Only template nations are counted: a list with one of them and ten others is still a severe
  // loss.
  const severeRosterLoss = !hasList || present <= 1;
  // A current save keeps its list even when it is empty. An older one keeps it if at least one
  // template nation is there and none is missing: 5 present and 0 missing stays, 5 present and 1
  // missing is rebuilt. The flag for severe loss can be true on this path too.
  if (hasList && (isCurrent || (present > 0 && missing.length === 0))) {
    return { nations: loaded, missingReferencedNationIds: [], rebuilt: false, severeRosterLoss };
  }

  const epoch = playerState.epoch ?? 0;
  const templateNations = createInitialNations(playerState)
    .filter(({ id }) => !cleanedNationIds.includes(id))
    .map((fresh) => {
      const kept = byId.get(fresh.id);
      // After a lesser loss the survivors stay exactly as saved, without the mark of recovery.
      if (kept && !severeRosterLoss) return kept;
      // After a severe loss the epoch decides, for survivors too, as hardly anything is left to
      // judge by. Otherwise only lost nations get here, and those that the save does not mention
      // come back undiscovered.
      const discovered = severeRosterLoss ? existsIn(fresh, epoch) : referencedNationIds.has(fresh.id);
      return { ...(kept ?? fresh), discovered, _recoveredFromTemplate: true };
    });
  // Nations without a template cannot come out of createInitialNations, so they are carried over
  // from the save and put at the end.
  const others = loaded.filter(({ id }) => !NATION_TEMPLATES_BY_ID.has(id));
  return {
    nations: [...templateNations, ...others],
    missingReferencedNationIds: missing,
    rebuilt: true,
    severeRosterLoss,
  };
}
