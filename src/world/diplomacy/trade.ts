/*
 * Lets computer nations exchange goods for silver and strike small deals, changing the nation
 * records in place. processAITrade drives it: on its own rhythm it lists each nation's wants and
 * offers, on a slower one it matches buyers to sellers by those lists, and in each call it gives
 * every nation a small chance of a deal. The lists stay on the record between turns, so an
 * exchange may work from needs that were reckoned earlier. Stock changes go through
 * setNationInventory, which keeps both copies of the stock equal.
 */
import type { ResourceId } from '../../content/records';
import { RESOURCE_IDS, RESOURCES } from '../../content/resources';
import { pickOne } from '../../platform/dice';
import { sanitizeAmount } from '../../platform/numbers';
import { spansMultipleOf } from '../day-span';
import { getNationAnnualOutput, getNationTreasury } from '../economy/metrics';
import { computeNationResourcePrice } from '../economy/prices';
import type { DiplomacyOrganizationsState, Nation, ResourceAmounts, VassalDiplomacyRequest } from '../records';
import { canVassalPerformDiplomacy } from '../vassals/policies';
import { getSharedOrganizationBonus } from './organizations';
import { areAtWar, changeMutualRelation, getForeignRelation } from './relations';
import { seekConsent } from './vassal-consent';

// Computer nations trade with each other. All functions change the records that they are given.

type Organizations = Pick<DiplomacyOrganizationsState, 'organizations'>;

/**
 * A good without the flag counts as tradeable; science and culture stay out whatever their flag
 * says.
 */
export const TRADEABLE_RESOURCES: readonly ResourceId[] = RESOURCE_IDS.filter(
  (id) => RESOURCES[id].allowForeignTrade !== false && id !== 'science' && id !== 'culture',
);

/** Against this stock every nation measures what it has. */
const REFERENCE_STOCK = 1000;

export function computeTradeNeeds(nation: Nation): void {
  const wants: ResourceId[] = [];
  const offers: ResourceId[] = [];
  let urgency = 0;
  for (const id of TRADEABLE_RESOURCES) {
    // Stocks are judged on one scale for all nations: under 150 is scarce, over 600 is plentiful,
    // and anything between is neither wanted nor offered.
    const ratio = sanitizeAmount(nation.inventory?.[id]) / REFERENCE_STOCK;
    if (ratio < 0.15) {
      wants.push(id);
      // The scarcest good sets the urgency: a stock of 0 gives 1, a stock of 100 gives 0.5.
      urgency = Math.max(urgency, 1 - 5 * ratio);
    } else if (ratio > 0.6) offers.push(id);
  }
  // A population of 0 or none is taken as 50, which makes 25 meals a day.
  const dailyMeals = 0.5 * (nation.population || 50);
  // Large nations can lack food despite a big stock, so less than three days of meals makes it a
  // want even when it is already on offer. findFavourite must therefore keep a nation from buying
  // from itself.
  if (sanitizeAmount(nation.inventory?.food) < 3 * dailyMeals && !wants.includes('food')) {
    wants.unshift('food');
    urgency = Math.max(urgency, 0.8);
  }
  nation.tradeNeeds = { wants, offers, urgency: Math.min(1, urgency) };
}

/** The stock stands on the record under two names. */
export function setNationInventory(nation: Nation, id: ResourceId, amount: number): number {
  const stock = sanitizeAmount(amount);
  nation.inventory = { ...nation.inventory, [id]: stock };
  nation.nationInventories = { ...nation.nationInventories, [id]: stock };
  return stock;
}

/**
 * The change may be negative. The old stock is read from `inventory`, and the stored amount is
 * returned.
 */
export function changeNationInventory(nation: Nation, id: ResourceId, change: number): number {
  return setNationInventory(nation, id, sanitizeAmount(nation.inventory?.[id]) + change);
}

export function updateNationResourcePrice(
  nation: Nation,
  id: ResourceId,
  marketPrices?: ResourceAmounts,
  shock = 0,
): void {
  const price = computeNationResourcePrice({ resourceKey: id, nation, marketPrice: marketPrices?.[id], shock });
  nation.nationPrices = { ...nation.nationPrices, [id]: price };
}

/**
 * `previousDay` is the day of these nations' last turn: needs and exchanges have rhythms of their own, and this turn
 * stands for all days since.
 */
export function processAITrade(
  nations: readonly Nation[],
  organizations: Organizations | undefined,
  vassalRequests: VassalDiplomacyRequest[] | undefined,
  day: number,
  previousDay = day - 1,
): void {
  // Needs come before the exchange, so that a turn that passes both marks trades on fresh lists.
  if (spansMultipleOf(30, previousDay, day)) {
    for (const nation of nations) if (!nation.isAnnexed) computeTradeNeeds(nation);
  }
  // However many multiples of 50 the span holds, one exchange is made.
  if (spansMultipleOf(50, previousDay, day)) exchangeByNeeds(nations, organizations);
  for (const nation of nations) {
    if (Math.random() < 0.02) strikeSmallDeal(nation, nations, organizations, vassalRequests, day);
  }
}

/**
 * A nation at war with anybody stays out of trade altogether, and a vassal also needs its policy's
 * leave. areAtWar, by contrast, looks at one pair.
 */
function mayTrade(nation: Nation): boolean {
  return !nation.isAtWar && canVassalPerformDiplomacy(nation, 'trade').allowed;
}

/** For each good the three most pressing buyers turn to the seller that they like best. */
function exchangeByNeeds(nations: readonly Nation[], organizations: Organizations | undefined): void {
  const traders = nations.filter((nation) => !nation.isAnnexed && nation.tradeNeeds && mayTrade(nation));
  for (const id of TRADEABLE_RESOURCES) {
    let sellers = traders.filter(({ tradeNeeds }) => tradeNeeds?.offers.includes(id));
    if (sellers.length === 0) continue;
    // The filter makes a new array, so sorting it leaves the order of `traders` alone for the next
    // good.
    const buyers = traders
      .filter(({ tradeNeeds }) => tradeNeeds?.wants.includes(id))
      .sort((a, b) => (b.tradeNeeds?.urgency ?? 0) - (a.tradeNeeds?.urgency ?? 0));
    // A buyer who finds no seller still uses up one of the three turns.
    for (const buyer of buyers.slice(0, 3)) {
      const seller = findFavourite(buyer, sellers);
      // A sale takes at most 30% and at least 5 units, so it leaves more than 11. Less than 10
      // thus means that the seller had too little to sell, as can happen when its offers are older
      // than its stock; later buyers skip it.
      if (seller && sellGoods(id, seller, buyer, organizations) < 10) sellers = sellers.filter((one) => one !== seller);
    }
  }
}

function findFavourite(buyer: Nation, sellers: readonly Nation[]): Nation | undefined {
  let favourite: Nation | undefined;
  for (const seller of sellers) {
    if (seller === buyer || areAtWar(buyer, seller)) continue;
    // The buyer's own view of each seller counts, and on a tie the earlier seller stays.
    if (!favourite || getForeignRelation(buyer, seller.id) > getForeignRelation(buyer, favourite.id)) {
      favourite = seller;
    }
  }
  return favourite;
}

/** Every good changes hands at one silver a unit. Returns what the seller has left. */
function sellGoods(id: ResourceId, seller: Nation, buyer: Nation, organizations: Organizations | undefined): number {
  const stock = sanitizeAmount(seller.inventory?.[id]);
  // Since a unit costs one silver, the buyer's wealth is also a limit on units. With a stock of
  // 1000, a roll of 0.9 and 5000 silver this is min(300, 140, 5000) = 140.
  const quantity = Math.min(0.3 * stock, 50 + Math.random() * 100, buyer.wealth);
  // Written as a negation so that NaN, which fails every comparison, also ends without a sale.
  if (!(quantity >= 5)) return stock;
  const left = changeNationInventory(seller, id, -quantity);
  changeNationInventory(buyer, id, quantity);
  buyer.wealth -= quantity;
  seller.wealth += quantity;
  // Runs after goods and silver have moved, so that both prices are reckoned from the new records.
  for (const nation of [buyer, seller]) updateNationResourcePrice(nation, id, undefined, 0.01);
  const gain = 2 + Math.floor(Math.random() * 4);
  changeMutualRelation(
    buyer,
    seller,
    gain + getSharedOrganizationBonus(organizations, buyer.id, seller.id).relationBonus,
  );
  return left;
}

function strikeSmallDeal(
  nation: Nation,
  nations: readonly Nation[],
  organizations: Organizations | undefined,
  vassalRequests: VassalDiplomacyRequest[] | undefined,
  day: number,
): void {
  if (!mayTrade(nation) || getNationAnnualOutput(nation, 500) < 250 || getNationTreasury(nation, 200) < 120) return;
  // Partners need a relation of at least 30 as this nation sees it, and must be free to trade
  // themselves.
  const partners = nations.filter(
    (other) =>
      other !== nation && !areAtWar(nation, other) && getForeignRelation(nation, other.id) >= 30 && mayTrade(other),
  );
  if (partners.length === 0) return;
  const target = pickOne(partners);
  const tradeValue = 20 + Math.floor(Math.random() * 60);
  const wish = { nation, target, actionType: 'trade', payload: { tradeValue }, day } as const;
  // Consent comes after the partner and value are drawn, because a request to the player has to
  // name both. Any answer but "free" ends the deal before a record changes.
  if (seekConsent(wish, vassalRequests) !== 'free') return;
  // No goods move and nobody pays: both sides gain 5% of the value, so a deal worth 60 gives each
  // 3 silver.
  nation.wealth += 0.05 * tradeValue;
  target.wealth += 0.05 * tradeValue;
  const { relationBonus } = getSharedOrganizationBonus(organizations, nation.id, target.id);
  changeMutualRelation(nation, target, 1 + relationBonus);
}
