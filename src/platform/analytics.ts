/**
 * What the game reports about itself, one function for each kind of report. Any layer may call them.
 * They do nothing while no service listens: only the page has one, and only where its publisher has named a server.
 */
interface AnalyticsService {
  /**
   * `id` is a path of parts joined by colons. `value` is left undefined for events that are only
   * counted.
   */
  design(id: string, value?: number): void;
  /**
   * Reports something spent. `amount` arrives here as a rounded number, and `itemId` is null when
   * there is no single item to name.
   */
  resourceSink(currency: string, amount: number, itemType: string, itemId: string | null): void;
  progression(status: 'start' | 'complete', epoch: number): void;
  error(severity: number, message: string): void;
  /** By what countries are told apart. A service that gets the era with each event does without. */
  dimensions?(values: Partial<AnalyticsDimensions>): void;
}

interface AnalyticsDimensions {
  difficulty: string;
  scenario: string;
  /** One of `EPOCH_KEYS`. */
  epoch: string;
}

/** By epoch. The services' words: they stay as they are whatever the game calls its eras. The last epoch has none. */
export const EPOCH_KEYS = [
  'stone',
  'bronze',
  'classical',
  'feudal',
  'exploration',
  'enlightenment',
  'industrial',
  'information',
  'future',
] as const;

/**
 * The one listener, shared by all functions here. While it is undefined, every report ends at an
 * optional call; nothing is queued for later.
 */
let service: AnalyticsService | undefined;

/**
 * Replaces the current service instead of adding a second one; undefined disconnects it.
 */
export function setAnalyticsService(next: AnalyticsService | undefined): void {
  service = next;
}

/**
 * null and undefined both mean that an event has no value, while 0 is a value and is sent.
 */
type Value = number | null | undefined;
/**
 * The common path of all design events: `send(3, 'Building:Upgrade', 'farm')` reports
 * `Building:Upgrade:farm` with 3. Parts are joined as they are, so free text has to go through
 * `label` or `token` first, or a colon in it would add a level to the id.
 */
const send = (value: Value, ...id: (string | number)[]): void => service?.design(id.join(':'), value ?? undefined);
/**
 * Lets a missing value pass through, where rounding would turn undefined into NaN and null into 0.
 */
const rounded = (value: Value): Value => (typeof value === 'number' ? Math.round(value) : value);
/**
 * Turns a share into whole percent: 0.125 becomes 13.
 */
const percent = (rate: number): number => Math.round(rate * 100);
/**
 * For free text such as reasons. Each character other than a plain letter, digit or underscore
 * becomes an underscore and the rest is cut after 24, so `disk full!` is sent as `disk_full_`.
 * Empty text becomes `unknown`, which keeps the number of parts the same.
 */
const label = (text?: string): string => (text || 'unknown').replace(/[^A-Za-z0-9_]/g, '_').slice(0, 24);
/** Other than a label it is never cut: it tells nations and missions apart. */
const token = (id?: string): string => (id || 'unknown').toLowerCase().replace(/[^a-z0-9_]/g, '_');
/**
 * Only the exact word `auto` means an automatic save; anything else, even a missing source, counts
 * as manual.
 */
const origin = (source?: string): string => (source === 'auto' ? 'auto' : 'manual');

/**
 * For events without a function of their own. The id goes out unchanged, so the caller builds the
 * whole path.
 */
export const trackDesignEvent = (id: string, value?: number): void => send(value, id);
export const trackResourceSink = (currency: string, amount: number, itemType: string, itemId?: string): void => {
  // Amounts of 0, negative ones and NaN are not reported as spending.
  if (amount > 0) service?.resourceSink(currency, Math.round(amount), itemType, itemId ?? null);
};
/** What is left out or empty stays as it was. */
export function setAnalyticsDimensions(values: Partial<AnalyticsDimensions>): void {
  const given = Object.entries(values).filter(([, value]) => value);
  // With nothing left to say the service is not called at all. The second optional call is for
  // services that have no `dimensions`.
  if (given.length > 0) service?.dimensions?.(Object.fromEntries(given));
}
/**
 * Takes the number of the epoch, unlike the dimension, which takes its key.
 */
export const trackEpochStart = (epoch: number): void => service?.progression('start', epoch);
export const trackEpochComplete = (epoch: number): void => service?.progression('complete', epoch);
export const trackError = (severity: number, message: string): void => service?.error(severity, message);
/**
 * The helpers from here on fix the scale of severity, from 2 for information up to 5 for critical
 * errors.
 */
export const reportInfo = (message: string): void => trackError(2, message);
export const reportWarning = (message: string): void => trackError(3, message);
export const reportError = (message: string): void => trackError(4, message);
export const reportCritical = (message: string): void => trackError(5, message);

// Games and saves
export const trackNewGame = (difficulty?: string) => send(null, 'Game:NewGame', difficulty || 'easy');
/**
 * The value is the day the loaded game has reached, so loads can be told apart by how far a game
 * had come.
 */
export const trackGameLoad = (days: number) => send(days, 'Game:Load');
export const trackGameSave = (days: number, source = 'manual') =>
  send(days, source === 'auto' ? 'Game:AutoSave' : 'Game:Save');
/**
 * The time goes out twice, as the value and as a bucket in the id: a manual save of 120 ms is
 * `Save:Duration:manual:100_300` with 120.
 */
export const trackSaveDuration = (source: string, ms: number) =>
  send(Math.round(ms), 'Save:Duration', origin(source), durationBucket(ms));
/**
 * The value is in units of 1024 bytes, so 1536 bytes are sent as 2. Missing, NaN and negative
 * sizes become 0. A shard adds a last part to the id only when it is named.
 */
export const trackSaveBytes = (source: string, bytes: number, shard?: string) =>
  send(Math.max(0, Math.round((bytes || 0) / 1024)), 'Save:Bytes', origin(source), ...(shard ? [shard] : []));
export const trackSavePath = (source: string, path: string) => send(null, 'Save:Path', origin(source), label(path));
export const trackSaveWorkerFallback = (reason: string) => send(null, 'Save:WorkerFallback', label(reason));
export const trackSaveSkip = (_source: string, reason: string) => send(null, 'Save:Skip:auto', label(reason));
export const trackGameReset = (days: number) => send(days, 'Game:Reset');
export const trackGameExport = () => send(null, 'Game:Export');
export const trackGameImport = () => send(null, 'Game:Import');
export const trackDifficultyChoice = (difficulty: string) => send(null, 'Game:Difficulty', difficulty);
export const trackScenarioChoice = (scenario: string) => send(null, 'Game:Scenario', scenario);

function durationBucket(ms: number): string {
  // Has to come first: NaN fails every comparison below and would otherwise end up among the
  // slowest saves.
  if (!Number.isFinite(ms) || ms < 0) return 'unknown';
  // The bounds rise, so each line needs only its upper one. A time equal to a bound belongs to the
  // next bucket: 50 is in `50_100` and 1000 in `gt1000`.
  if (ms < 50) return 'lt50';
  if (ms < 100) return '50_100';
  if (ms < 300) return '100_300';
  return ms < 1000 ? '300_1000' : 'gt1000';
}

// Buildings, research and epochs
export const trackBuildingBuy = (id: string, amount: number) => send(amount, 'Building:Buy', id);
export const trackBuildingSell = (id: string) => send(null, 'Building:Sell', id);
export const trackBuildingUpgrade = (id: string, level: number) => send(level, 'Building:Upgrade', id);
export const trackBuildingDowngrade = (id: string, level: number) => send(level, 'Building:Downgrade', id);
/**
 * One event for the whole batch, with the number of buildings as its value, not one event for
 * each.
 */
export const trackBuildingBatchUpgrade = (id: string, count: number) => send(count, 'Building:BatchUpgrade', id);
export const trackBuildingBatchDowngrade = (id: string, count: number) => send(count, 'Building:BatchDown', id);
export const trackTechResearch = (id: string, cost: number) => send(cost, 'Tech:Research', id);
/**
 * The epoch is part of the id and the day is the value, so every epoch gets its own series of
 * days.
 */
export const trackEpochUpgrade = (epoch: number, days: number) => send(days, 'Epoch:Upgrade', epoch);

// Military
export const trackRecruit = (unit: string, count: number) => send(count, 'Military:Recruit', unit);
export const trackBattleLaunch = () => send(null, 'Military:Battle:Launch');
/**
 * The mission is the last part and is left out when there is none, so the same result can arrive
 * with or without it.
 */
export const trackBattleResult = (result: string, value: number, mission?: string) =>
  send(value, 'Military:Battle', result, ...(mission ? [token(mission)] : []));
export const trackDisband = (unit: string, count: number) => send(count, 'Military:Disband', unit);
export const trackDisbandAll = (count: number) => send(count, 'Military:DisbandAll');
export const trackCancelTraining = (unit: string) => send(null, 'Military:CancelTrain', unit);
export const trackCancelAllTraining = (count: number) => send(count, 'Military:CancelAll');
/**
 * The new state is in the id, because an event that is only counted has no value to carry it.
 */
export const trackAutoReplenishToggle = (on: boolean) => send(null, 'Military:AutoReplenish', on ? 'on' : 'off');
/**
 * Sent as whole percent: a ratio of 1.25 arrives as 125.
 */
export const trackWageRatio = (ratio: number) => send(percent(ratio), 'Military:WageRatio');

// Diplomacy and trade
const DIPLOMACY_EVENT_MAP: Record<string, string> = {
  declare_war: 'DeclareWar',
  propose_peace: 'Peace',
  finalize_peace: 'Peace',
  peace: 'Peace',
  propose_alliance: 'Alliance',
  break_alliance: 'Alliance',
  establish_vassal: 'Vassal',
  release_vassal: 'Vassal',
  gift: 'Gift',
  trade: 'Trade',
  propose_treaty: 'Treaty',
  negotiate_treaty: 'Treaty',
  break_treaty: 'Treaty',
};
/**
 * The action is normalised before it is looked up, so `DECLARE-WAR` and `declare_war` are both
 * reported as `DeclareWar`. Several actions share one event on purpose of the map: proposing and
 * finalising a peace are both `Peace`.
 */
export const trackDiplomaticAction = (action: string, target: string) => {
  const id = token(action);
  // A plain lookup would also find what every object inherits, such as `constructor`. Unknown
  // actions are kept under `Diplomacy:Action` with their own name instead of being dropped.
  const event = Object.hasOwn(DIPLOMACY_EVENT_MAP, id)
    ? [`Diplomacy:${DIPLOMACY_EVENT_MAP[id]}`]
    : ['Diplomacy:Action', id];
  send(null, ...event, token(target));
};
/**
 * The default covers only a missing id. An empty string would pass and leave the event with an
 * empty last part.
 */
export const trackVassalApprove = (action: string, id = 'unknown') => send(null, 'Vassal:Approve', action, id);
export const trackVassalReject = (action: string, id = 'unknown') => send(null, 'Vassal:Reject', action, id);
export const trackVassalOrder = (action: string, id = 'unknown') => send(null, 'Vassal:Order', action, id);
export const trackPeaceAccept = (id = 'unknown') => send(null, 'Peace:Accept', id);
export const trackPeaceReject = (id = 'unknown') => send(null, 'Peace:Reject', id);
export const trackPeacePropose = (id = 'unknown') => send(null, 'Peace:Propose', id);
export const trackTradePreference = (kind: 'import' | 'export', resource: string) =>
  send(null, 'Trade:Preference', kind, resource);
export const trackMerchantAssignment = (nation: string, count: number) => send(count, 'Trade:Merchant', nation);
export const trackTradeRouteMode = (nation: string, mode: string) => send(null, 'Trade:RouteMode', nation, mode);

// Government, society, events and ideologies
export const trackDecreeToggle = (id: string) => send(null, 'Decree:Toggle', id);
/**
 * The organization is optional here: without it the event is sent with no value.
 */
export const trackRebellionPhase = (phase: string, stratum: string, organization?: number) =>
  send(organization, 'Rebellion', phase, stratum);
export const trackRebellionAction = (action: string, stratum = 'unknown') =>
  send(null, 'Rebellion:Action', action, stratum);
export const trackRebellionCoalition = (stratum: string) => send(null, 'Rebellion:Coalition', stratum);
/**
 * Rounded, so 62.6 arrives as 63; the phase it belongs to is in the id.
 */
export const trackOrganizationPhase = (stratum: string, phase: string, organization: number) =>
  send(rounded(organization), 'Organization:Phase', stratum, phase);
export const trackOfficialHire = () => send(null, 'Official:Hire');
export const trackOfficialFire = () => send(null, 'Official:Fire');
export const trackOfficialSalary = (salary: number) => send(salary, 'Official:Salary');
export const trackMinisterAssign = (role: string) => send(null, 'Official:Minister', role);
export const trackCoalitionChange = (members: number) => send(members, 'Coalition:Change');
/**
 * The rate is sent as whole percent, so 0.05 arrives as 5 and a negative rate stays negative.
 */
export const trackTaxChange = (kind: string, key: string, rate: number) => send(percent(rate), 'Tax:Change', kind, key);
export const trackEventChoice = (event: string, option: string) => send(null, 'Event:Choose', event, option);
export const trackManualGather = (count: number) => send(count, 'Action:ManualGather');
export const trackIdeologyEquip = (id: string) => send(null, 'Ideology:Equip', id);
export const trackIdeologyUnequip = (id: string) => send(null, 'Ideology:Unequip', id);
/**
 * The value is the score paid; the skip below reports its cost in the same way, so the two can be
 * compared.
 */
export const trackIdeologyEmergenceSelect = (id: string, cost: number) => send(cost, 'Ideology:EmergenceSelect', id);
export const trackIdeologyEmergenceSkip = (cost: number) => send(cost, 'Ideology:EmergenceSkip');
export const trackAchievementUnlock = (id: string, days: number) => send(days, 'Achievement:Unlock', id);

// Periodic samples and crises
interface EconomySample {
  gdp?: number;
  cpi?: number;
  ppi?: number;
  population?: number;
  stability?: number;
  treasury?: number;
  armySize?: number;
}
/**
 * Ties each field of a sample to its event, in the order of sending. A new field is not reported
 * until it has a pair here, and the type check does not notice a missing one.
 */
const SAMPLE_IDS: [keyof EconomySample, string][] = [
  ['gdp', 'Economy:GDP'],
  ['cpi', 'Economy:CPI'],
  ['ppi', 'Economy:PPI'],
  ['population', 'Population:Total'],
  ['stability', 'Stability:Level'],
  ['treasury', 'Economy:Treasury'],
  ['armySize', 'Military:ArmySize'],
];
export const trackEconomySnapshot = (sample: EconomySample): void => {
  // Tests for undefined rather than for a falsy value, because an empty treasury or a stability of
  // 0 is worth knowing.
  for (const [field, id] of SAMPLE_IDS) if (sample[field] !== undefined) send(sample[field], id);
};

interface EconomicFlows {
  taxIncome?: number;
  tradeIncome?: number;
  militaryCost?: number;
  buildingCost?: number;
  officialCost?: number;
}
/**
 * The same kind of table for flows; a field without a pair here is never sent.
 */
const FLOW_IDS: [keyof EconomicFlows, string][] = [
  ['taxIncome', 'EconFlow:Tax'],
  ['tradeIncome', 'EconFlow:Trade'],
  ['militaryCost', 'EconFlow:Military'],
  ['buildingCost', 'EconFlow:Building'],
  ['officialCost', 'EconFlow:Official'],
];
export const trackEconomicFlows = (flows: EconomicFlows): void => {
  // Unlike the snapshot it skips 0 as well as missing flows, so a country without trade sends no
  // trade event.
  for (const [field, id] of FLOW_IDS) if (flows[field]) send(rounded(flows[field]), id);
};

/**
 * A fixed choice, so one sample sends at most six price events however many resources there are.
 */
const SAMPLED_PRICES = ['food', 'wood', 'stone', 'iron', 'cloth', 'tools'];
export const trackPrices = (prices?: Record<string, number>): void => {
  for (const id of SAMPLED_PRICES) {
    // Without a price list every price is undefined and nothing is sent.
    const price = prices?.[id];
    // Keeps two decimals, as prices can be small: 3.14159 becomes 314 and then 3.14.
    if (price !== undefined) send(Math.round(price * 100) / 100, 'Price', id);
  }
};
/**
 * The id names the threshold and the value the actual number, which may lie beyond it: 1040 people
 * at the 1000 mark give `Population:Milestone:1000` with 1040.
 */
export const trackPopulationMilestone = (threshold: number, population: number) =>
  send(population, 'Population:Milestone', threshold);
export const trackStarvation = (deaths: number) => send(deaths, 'Population:Starvation');
/**
 * The level reached is in the id, and the value shows how far into it the country is.
 */
export const trackStabilityChange = (level: string, stability: number) =>
  send(Math.round(stability), 'Stability:LevelChange', level);
export const trackEconomicCrisis = (kind: string, value: number) => send(value, 'Economy:Crisis', kind);

interface NationSample {
  id?: string;
  isRebelNation?: boolean;
  population?: number;
  wealth?: number;
  relation?: number;
}
/** The five most populous computer nations. */
export const trackTopAINations = (nations: readonly NationSample[]): void => {
  // Nations without an id are left out, since they would all be reported together as `unknown`.
  // The filter also makes a new array, so the sort below does not reorder the caller's list.
  const states = nations.filter((nation) => nation.id && !nation.isRebelNation);
  // A missing population sorts as 0. With fewer than five nations all of them are taken.
  const largest = states.sort((a, b) => (b.population ?? 0) - (a.population ?? 0)).slice(0, 5);
  // Up to three events for each nation, one for each figure it has; a figure of 0 is sent, a
  // missing one is not.
  for (const { id, population, wealth, relation } of largest) {
    if (population !== undefined) send(rounded(population), 'AINation:Pop', token(id));
    if (wealth !== undefined) send(rounded(wealth), 'AINation:Wealth', token(id));
    if (relation !== undefined) send(rounded(relation), 'AINation:Relation', token(id));
  }
};

// Computer nations at war
export const trackAIWar = (nation: string) => send(null, 'AI:War', nation);
/**
 * The order of the two nations matters: the attacker comes first in the id.
 */
export const trackAIForeignWar = (attacker: string, target: string) => send(null, 'AI:ForeignWar', attacker, target);
export const trackAIForeignPeace = (one: string, other: string) => send(null, 'AI:ForeignPeace', one, other);

// The screen
export const trackTabSwitch = (tab: string) => send(null, 'UI:Tab', tab);
/**
 * The speed is in the id and not the value, so each speed is counted as an event of its own.
 */
export const trackSpeedChange = (speed: number) => send(null, 'UI:Speed', speed);
export const trackPause = () => send(null, 'UI:Pause');
export const trackResume = () => send(null, 'UI:Resume');
export const trackTutorialOpen = () => send(null, 'UI:Tutorial');
export const trackWikiOpen = () => send(null, 'UI:Wiki');
export const trackSettingsOpen = () => send(null, 'UI:Settings');
export const trackPinBuilding = (id: string) => send(null, 'UI:Pin:Building', id);
export const trackSubTab = (panel: string, tab: string) => send(null, 'UI:SubTab', panel, tab);
export const trackBuildingFilter = (filter: string) => send(null, 'UI:Filter:Building', filter);
