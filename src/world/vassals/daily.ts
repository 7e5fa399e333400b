/*
 * Takes the player's vassals through one day and returns updated copies with what the player
 * earns, pays and is told. Each due vassal goes through its control measures, then tribute, then
 * the change of independence pressure, and last the test for war. The order matters: the measures
 * write the governor's figures onto the copy for the tribute to read, and their summed reduction
 * goes into the pressure. Income, goods, events and warnings gather in one shared result.
 */
import { LOG_LINES } from '../../content/log-lines';
import type { ResourceId } from '../../content/records';
import { getResourceName } from '../../content/resources';
import { debugLog } from '../../platform/debug';
import { clampFinite, toFiniteNumber } from '../../platform/numbers';
import {
  GOVERNANCE_POLICY_DEFINITIONS,
  INDEPENDENCE_CONFIG,
  TRIBUTE_CONFIG,
  VASSAL_TYPE_CONFIGS,
} from '../diplomacy/config';
import { getNationGdp, getNationWealthStock } from '../economy/metrics';
import type { ControlMeasureId, Nation, ResourceAmounts, SocialClass, SocialStructure } from '../records';
import { calculateGovernorEffects, type GovernorOfficial } from './governors';
import { CONTROL_EFFECTS, calculateIndependenceGrowth, isMeasureActive } from './independence';
import { getVassalPolicy } from './policies';

const TRIBUTE_GOODS = 5;
const GOODS_PERIOD = 30;

/**
 * An unlisted governance value gives factors of 1, which leaves tribute and control costs as they
 * are.
 */
const readGovernance = (nation: Nation): { tributeMod: number; controlCostMod: number } => {
  const { governance } = getVassalPolicy(nation);
  return Object.hasOwn(GOVERNANCE_POLICY_DEFINITIONS, governance)
    ? GOVERNANCE_POLICY_DEFINITIONS[governance]
    : { tributeMod: 1, controlCostMod: 1 };
};

export interface TributeResult {
  /** A day. */
  silver: number;
  /** Every 30 days. */
  resources: ResourceAmounts;
}

/**
 * Only computes; payTribute moves the silver and goods. The goods are a whole delivery, worked out
 * on each call but used only when one is due.
 */
export function calculateEnhancedTribute(nation: Nation | null | undefined): TributeResult {
  if (!nation || nation.vassalOf == null) return { silver: 0, resources: {} };
  const { baseAmount, vassalGDPRate, sizeMultipliers, resourceTribute, hardCap } = TRIBUTE_CONFIG;
  const gdp = getNationGdp(nation);
  const size = gdp > 3000 ? sizeMultipliers.large : gdp > 1000 ? sizeMultipliers.medium : sizeMultipliers.small;
  // A restive vassal pays less: pressure 60 gives 1 - 60 / 150 = 0.6, and 100 gives about 0.33.
  // The floor takes hold only above 105.
  const independence = Math.max(0.3, 1 - toFiniteNumber(nation.independencePressure) / 150);
  const willingness = toFiniteNumber(nation.tributeRate) * size * readGovernance(nation).tributeMod * independence;
  // The governor's stored figures scale the silver alone; the goods below depend on willingness
  // without them.
  const silver =
    (baseAmount + getNationWealthStock(nation) * vassalGDPRate) *
    willingness *
    toFiniteNumber(nation._governorTributeModifier, 1) *
    (1 - toFiniteNumber(nation._governorCorruptionRate));
  const resources: ResourceAmounts = {};
  const stocks = Object.entries(nation.nationInventories ?? {})
    .filter(([, stock]) => stock > 10)
    .sort(([, one], [, other]) => other - one)
    .slice(0, TRIBUTE_GOODS);
  for (const [id, stock] of stocks) {
    // The logarithm flattens large stores: ln 101 is about 4.6 and ln 1001 about 6.9, so ten times
    // the stock owes only half as much again. Amounts that round down to 0 are left out.
    const amount = Math.floor(Math.log(stock + 1) * resourceTribute.baseAmount * willingness);
    if (amount > 0) resources[id as ResourceId] = amount;
  }
  // Up to the reference GDP the cap stays at its base, since the ratio is held at 1 or more. It
  // limits silver, not goods.
  const most = Math.floor(hardCap.base * Math.max(1, gdp / hardCap.referenceGDP) ** hardCap.exponent);
  return { silver: Math.min(Math.floor(silver), most), resources };
}

const isMeasureId = (id: string): id is ControlMeasureId => Object.hasOwn(INDEPENDENCE_CONFIG.controlMeasures, id);

/** Silver a day. */
export function calculateControlMeasureCost(measureId: string, gdp = 1000): number {
  if (!isMeasureId(measureId)) return 0;
  const { baseCost, wealthScalingFactor } = INDEPENDENCE_CONFIG.controlMeasures[measureId];
  return baseCost + Math.floor(gdp * wealthScalingFactor);
}

/**
 * Meeting the requirement exactly is enough. The ratio is taken against the vassal's full
 * strength, not the requirement, and is 1 for a vassal without forces.
 */
export function checkGarrisonEffectiveness(playerMilitary: number, vassalMilitary: number) {
  const requiredStrength = vassalMilitary * INDEPENDENCE_CONFIG.garrisonMilitaryThreshold;
  const isEffective = playerMilitary >= requiredStrength;
  return {
    isEffective,
    playerMilitary,
    vassalMilitary,
    requiredStrength,
    ratio: vassalMilitary > 0 ? playerMilitary / vassalMilitary : 1,
    warning: isEffective ? null : 'insufficient_military',
  };
}

interface ControlWarning {
  type: 'governor_no_official' | 'garrison_insufficient_military';
  nationId: string;
  nationName: string;
  message: string;
  required?: number;
  current?: number;
}

interface VassalEvent {
  type: 'independence_war';
  nationId: string;
  nationName: string;
}

interface VassalUpdateParams {
  nations: readonly Nation[];
  /** Missing or empty: all vassals. */
  updateIds?: readonly string[] | null;
  daysElapsed: number;
  epoch: number;
  /** The player's units, by the hundred. */
  playerMilitary?: number;
  playerWealth?: number;
  playerPopulation?: number;
  officials?: readonly GovernorOfficial[];
  difficultyLevel?: string;
  logs?: string[];
}

/**
 * nations keeps the input's order and length; updated vassals are new objects, and the others are
 * the same objects as before.
 */
export interface VassalUpdateResult {
  nations: Nation[];
  tributeIncome: number;
  resourceTribute: ResourceAmounts;
  totalControlCost: number;
  vassalEvents: VassalEvent[];
  controlWarnings: ControlWarning[];
}

/** One vassal's day: what the player's measures cost and bring. */
interface ControlDay {
  nation: Nation;
  cost: number;
  reduction: number;
  silver: number;
}

/**
 * Builds a new structure and new class records, because the nation is a shallow copy whose nested
 * objects still belong to the input. Classes that the nation lacks are skipped.
 */
function please(nation: Nation, changes: Partial<Record<SocialClass, number>>): void {
  if (!nation.socialStructure) return;
  const structure = { ...nation.socialStructure } as SocialStructure;
  for (const key in changes) {
    const id = key as SocialClass;
    const state = structure[id];
    if (!state) continue;
    structure[id] = {
      ...state,
      satisfaction: clampFinite(toFiniteNumber(state.satisfaction, 50) + (changes[id] ?? 0), 0, 100),
    };
  }
  nation.socialStructure = structure;
}

/**
 * Adds up the active measures on a copy of the vassal; ids that aren't configured are passed over
 * without cost or effect.
 */
function applyControlMeasures(
  vassal: Nation,
  { playerMilitary = 1, officials = [], logs = [] }: VassalUpdateParams,
  warnings: ControlWarning[],
): ControlDay {
  const nation = { ...vassal };
  const day: ControlDay = { nation, cost: 0, reduction: 0, silver: 0 };
  const gdp = getNationGdp(nation);
  const costMod = readGovernance(nation).controlCostMod;
  const { id: nationId, name: nationName } = nation;
  let aid = 0;
  for (const [id, measure] of Object.entries(nation.vassalPolicy?.controlMeasures ?? {})) {
    if (!isMeasureActive(measure) || !isMeasureId(id)) continue;
    const cost = calculateControlMeasureCost(id, gdp) * costMod;
    day.cost += cost;
    if (id === 'governor') {
      // A measure may be plain true, which names no official. That and an unknown id both leave
      // the post vacant: still paid for, but without effect on the pressure.
      const officialId = typeof measure === 'object' ? measure.officialId : null;
      const official = officialId ? officials.find((candidate) => candidate.id === officialId) : undefined;
      if (official) {
        // The official's dailyCost already contains the post's base cost and share of GDP, so the
        // sum added above is taken back before govern adds his.
        day.cost -= cost;
        govern(day, official, costMod, logs);
      } else {
        const message = LOG_LINES.noGovernor.write({ nations: nationName });
        warnings.push({ type: 'governor_no_official', nationId, nationName, message });
      }
    } else if (id === 'garrison') {
      const { isEffective, requiredStrength } = checkGarrisonEffectiveness(
        playerMilitary,
        nation.militaryStrength || 0.5,
      );
      // Too weak a garrison still takes off 0.1 instead of 0.5, and it angers the commoners just
      // as much.
      day.reduction += isEffective ? CONTROL_EFFECTS.garrison : CONTROL_EFFECTS.weakGarrison;
      if (!isEffective) {
        warnings.push({
          type: 'garrison_insufficient_military',
          nationId,
          nationName,
          required: requiredStrength,
          current: playerMilitary,
          message: LOG_LINES.weakGarrison.write({
            nation: nationName,
            required: requiredStrength.toFixed(1),
            current: playerMilitary.toFixed(1),
          }),
        });
      }
      please(nation, { commoners: -0.3 });
    } else if (id === 'assimilation') {
      day.reduction += CONTROL_EFFECTS.assimilation;
      please(nation, { elites: -0.1, commoners: -0.1 });
    } else {
      day.reduction += CONTROL_EFFECTS.economicAid;
      please(nation, { commoners: 0.3, underclass: 0.5 });
      aid += Math.floor(cost * INDEPENDENCE_CONFIG.controlMeasures.economicAid.vassalWealthTransfer);
    }
  }
  // Credited after the loop, so a developing governor's growth is reckoned on wealth without the
  // day's aid, whichever measure is listed first.
  if (aid > 0) nation.wealth = toFiniteNumber(nation.wealth) + aid;
  return day;
}

/** A governor in office. */
function govern(day: ControlDay, official: GovernorOfficial, costMod: number, logs: string[]): void {
  const { nation } = day;
  const effects = calculateGovernorEffects(official, nation);
  day.reduction += effects.independenceReduction + effects.independenceCapReduction;
  day.cost += effects.dailyCost * costMod;
  if (effects.eliteSatisfactionBonus > 0) please(nation, { elites: effects.eliteSatisfactionBonus * 0.05 });
  if (effects.unrestSuppression > 0) {
    nation.unrest = Math.max(0, toFiniteNumber(nation.unrest) - effects.unrestSuppression);
  }
  // Must be set before payTribute runs, since calculateEnhancedTribute finds the governor's effect
  // only in these two fields.
  nation._governorTributeModifier = effects.tributeModifier;
  nation._governorCorruptionRate = effects.corruptionRate;
  const event = effects.governorEvent;
  if (event) {
    const { silver = 0, unrest = 0, independence = 0 } = event.effect;
    logs.push(`🏛️ ${nation.name}总督事件: ${event.desc}`);
    day.silver += silver;
    nation.unrest = toFiniteNumber(nation.unrest) + unrest;
    nation.independencePressure = Math.max(0, toFiniteNumber(nation.independencePressure) + independence);
  }
  if (effects.mandateId === 'develop') {
    // Wealth 1000 with a modifier of 2 grows by 1000 * 0.002 * 2 = 4. A wealth of 0 counts as 500.
    const wealth = nation.wealth || 500;
    nation.wealth = wealth + Math.floor(wealth * 0.002 * effects.tributeModifier);
  }
}

/** One day of the player's vassals: control, tribute, and the will to be free. */
export function processVassalUpdates(params: VassalUpdateParams): VassalUpdateResult {
  const { nations, updateIds, daysElapsed, epoch, difficultyLevel, playerWealth, playerPopulation } = params;
  const { logs = [] } = params;
  const result: VassalUpdateResult = {
    nations: [],
    tributeIncome: 0,
    resourceTribute: {},
    totalControlCost: 0,
    vassalEvents: [],
    controlWarnings: [],
  };
  for (const vassal of nations) {
    const isDue = vassal.vassalOf === 'player' && (!updateIds?.length || updateIds.includes(vassal.id));
    if (!isDue || !vassal.vassalType || !Object.hasOwn(VASSAL_TYPE_CONFIGS, vassal.vassalType)) {
      result.nations.push(vassal);
      continue;
    }
    // Read ahead of the day's events, so war breaks out only on an update that starts at 100 or
    // more. A vassal that reaches 100 today stays until its next update, and a calming event no
    // longer averts a war already due.
    const before = toFiniteNumber(vassal.independencePressure);
    const typeName = VASSAL_TYPE_CONFIGS[vassal.vassalType].name;
    const { nation, cost, reduction, silver } = applyControlMeasures(vassal, params, result.controlWarnings);
    result.totalControlCost += cost;
    result.tributeIncome += silver;
    // Comes before the growth below, so tribute is set by pressure without today's growth, and the
    // silver paid is gone when the economic terms are reckoned.
    payTribute(nation, typeName, daysElapsed, result, logs);

    const change = calculateIndependenceGrowth(
      nation,
      epoch,
      reduction,
      playerWealth,
      playerPopulation,
      difficultyLevel,
    );
    nation.independencePressure = clampFinite(toFiniteNumber(nation.independencePressure) + change, 0, 100);
    nation.independenceCap = 100;
    // The change before clamping: at pressure 99.9 a change of 0.5 is stored whole, though the
    // pressure rises by 0.1.
    nation._lastIndependenceChange = change;
    // Clearing vassalOf means the nation is no longer due tomorrow; today's tribute has already
    // been paid by this point.
    if (before >= 100 && !nation.independenceWar) {
      Object.assign(nation, {
        isAtWar: true,
        warTarget: 'player',
        warStartDay: daysElapsed,
        warDuration: 0,
        warScore: 0,
        independenceWar: true,
        vassalOf: null,
        vassalType: null,
      });
      result.vassalEvents.push({ type: 'independence_war', nationId: nation.id, nationName: nation.name });
      logs.push(`⚠️ ${nation.name} 发动独立战争！`);
    }
    if (daysElapsed % 10 === 0) debugLog('vassal', `${nation.name}`, nation.population, nation.wealth);
    result.nations.push(nation);
  }
  for (const { message } of result.controlWarnings) logs.push(message);
  return result;
}

function payTribute(nation: Nation, typeName: string, day: number, result: VassalUpdateResult, logs: string[]): void {
  const { silver, resources } = calculateEnhancedTribute(nation);
  if (silver > 0) {
    result.tributeIncome += silver;
    // The income gets the full sum even when wealth falls short: silver 50 against wealth 30 pays
    // 50 and leaves 0.
    nation.wealth = Math.max(0, toFiniteNumber(nation.wealth) - silver);
  }
  // Day 0 is a multiple of 30 too, so it has to be excluded separately.
  if (day <= 0 || day % GOODS_PERIOD !== 0) return;
  const stocks: ResourceAmounts = { ...nation.nationInventories };
  const goods = Object.entries(resources) as [ResourceId, number][];
  if (goods.length > 0) {
    // What the vassal owes beyond its stores its people have to find elsewhere.
    for (const [id, amount] of goods) {
      stocks[id] = Math.max(0, (stocks[id] ?? 0) - amount);
      result.resourceTribute[id] = (result.resourceTribute[id] ?? 0) + amount;
    }
    nation.nationInventories = stocks;
    nation.inventory = { ...nation.inventory, ...stocks };
    logs.push(
      `📦 ${nation.name} 朝贡资源: ${goods.map(([id, amount]) => `${getResourceName(id)}:${amount}`).join(', ')}`,
    );
  }
  // An estimate from today's silver, not a sum of past payments: 12 a day is shown as 360.
  if (silver > 0) logs.push(`📜 ${nation.name}（${typeName}）本月朝贡约 ${silver * GOODS_PERIOD} 银币`);
}
