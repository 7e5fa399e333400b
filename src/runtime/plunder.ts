/*
 * Settles the plunder of a war day in both directions and writes the log lines for it. Enemies pay
 * first with wealth and goods, then the player loses silver and, if that falls short, goods; the
 * day's raided goods leave the stocks last. Stocks, nations and log are all changed through the
 * one edit passed along, so later steps work on what earlier ones left.
 */
import { WAR_DAMAGE_CONFIG } from '../content/balance';
import { LOG_LINES } from '../content/log-lines';
import type { PerResource, ResourceId } from '../content/records';
import { getResourceName } from '../content/resources';
import { filterUnlockedResources } from '../content/unlocks';
import { toFiniteNumber } from '../platform/numbers';
import { calculateResourcePlunder } from '../war/damage';
import type { GameEdit } from './game-edit';
import { changeNation, findNation } from './payload';
import { reduceWealth } from './war-damage';
import type { Plunder, WarDay } from './war-day';

// What the day's plunder comes to on all fronts together.

const { PLUNDER_GAIN_RATIO, PLUNDER_SILVER_FLOOR_RATIO, REVERSE_PLUNDER_EFFICIENCY } = WAR_DAMAGE_CONFIG;

export function settlePlunder({ edit, taken, lost, loot }: WarDay): void {
  // The length checks matter for the losses: their goods value is later divided by the number of
  // entries.
  if (taken.length > 0) plunderEnemies(edit, taken);
  if (lost.length > 0) sufferPlunder(edit, lost);
  const goods = loseGoods(edit, loot);
  if (goods) edit.log(LOG_LINES.goodsRaided.write({ goods }));
}

function plunderEnemies(edit: GameEdit, taken: readonly Plunder[]): void {
  // Gains are added up before rounding: two fronts with 0.7 each give 1 silver, while rounding
  // each alone would give none.
  let gained = 0;
  for (const { enemyId, wealthPlundered, wealthGained } of taken) {
    gained += wealthGained;
    changeNation(edit, enemyId, (nation) => ({ wealth: reduceWealth(nation, wealthPlundered) }));
  }
  if (gained > 1) {
    edit.changeStock('silver', Math.floor(gained), 'war_plunder');
    edit.log(LOG_LINES.silverPlundered.write({ silver: Math.floor(gained) }));
  }
  for (const { enemyId, zoneType } of taken) carryOffGoods(edit, enemyId, zoneType);
}

function carryOffGoods(edit: GameEdit, enemyId: string, zoneType: Plunder['zoneType']): void {
  // Stocks are looked up again for each front, so a second front against the same enemy finds only
  // what the first has left.
  const { nationInventories, nationPrices } = findNation(edit, enemyId) ?? {};
  if (!nationInventories) return;
  const { epoch, techsUnlocked } = edit.game;
  const { resourcesPlundered } = calculateResourcePlunder({
    // Nobody carries off what he doesn't know yet.
    resourceInventory: filterUnlockedResources(nationInventories, epoch, techsUnlocked),
    zoneType,
    nationPrices,
  });
  const stocks = { ...nationInventories };
  const items: string[] = [];
  for (const key in resourcesPlundered) {
    const id = key as ResourceId;
    const amount = resourcesPlundered[id] ?? 0;
    stocks[id] = Math.max(0, (stocks[id] ?? 0) - Math.floor(amount));
    const gained = Math.floor(amount * PLUNDER_GAIN_RATIO);
    // By now the enemy's stock is already reduced, so he loses his units even where the player's
    // share rounds down to nothing.
    if (gained <= 0) continue;
    edit.changeStock(id, gained, 'war_plunder');
    items.push(describeGoods(id, gained));
  }
  // Both fields get the same stocks; setting only one would let them drift apart.
  changeNation(edit, enemyId, () => ({ nationInventories: stocks, inventory: stocks }));
  if (items.length > 0) edit.log(LOG_LINES.goodsPlundered.write({ goods: items.join('、') }));
}

/** The treasury keeps a fifth of its silver; what it holds back the enemies take in goods. */
function sufferPlunder(edit: GameEdit, lost: readonly Plunder[]): void {
  const wanted = lost.reduce((sum, { wealthPlundered }) => sum + wealthPlundered, 0);
  const exposed = (edit.game.resources.silver ?? 0) * (1 - PLUNDER_SILVER_FLOOR_RATIO);
  // If 1000 is wanted and 600 exposed, 600 is taken and the shortfall leads to the goods below.
  const silver = Math.min(wanted, exposed);
  if (silver > 1) {
    edit.changeStock('silver', -Math.floor(silver), 'war_plunder_loss');
    edit.log(LOG_LINES.silverLost.write({ silver: Math.floor(silver) }));
  }
  let goodsValue = 0;
  if (wanted > silver) {
    const { resourcesPlundered, totalWealthEquivalent } = calculateResourcePlunder({
      resourceInventory: edit.game.resources,
      zoneType: lost.some(({ zoneType }) => zoneType === 'capital') ? 'capital' : 'economic',
      efficiencyOverride: REVERSE_PLUNDER_EFFICIENCY,
    });
    const goods = loseGoods(edit, resourcesPlundered);
    if (goods) edit.log(LOG_LINES.goodsLost.write({ goods }));
    // Split evenly over the entries, so an enemy with two of them gets two shares.
    goodsValue = (totalWealthEquivalent * PLUNDER_GAIN_RATIO) / lost.length;
  }
  for (const { enemyId, wealthGained } of lost) {
    // A nation without a usable wealth figure starts from 500.
    changeNation(edit, enemyId, ({ wealth }) => ({
      wealth: Math.round(toFiniteNumber(wealth, 500) + wealthGained + goodsValue),
    }));
  }
}

/** Takes whole units out of the player's stocks and says which. */
function loseGoods(edit: GameEdit, goods: PerResource): string {
  const items: string[] = [];
  for (const key in goods) {
    const id = key as ResourceId;
    // Counts what the stock really gave up, not what was asked for, so the log names no goods that
    // were not there.
    const gone = -edit.changeStock(id, -Math.floor(goods[id] ?? 0), 'war_plunder_loss');
    if (gone >= 1) items.push(describeGoods(id, Math.floor(gone)));
  }
  // With nothing taken the text is empty, and the callers then skip their log line.
  return items.join('、');
}

const describeGoods = (id: ResourceId, amount: number): string => `${getResourceName(id)} ×${amount}`;
