/*
 * Turns the state of the game into the short lists, sums and labels that the view of the world
 * shows. Prices at home are compared with the usual ones for the price signals and with those of
 * each nation at peace for the chances of trade, and both results are cut to the same few lines.
 * Whether an organization can be founded follows from the player's memberships and the epoch.
 * Nothing here changes the game: the lists that get sorted are made on the spot.
 */
import type { ResourceId } from '../../content/records';
import { getResourceBasePrice, RESOURCES } from '../../content/resources';
import { getResourceMarketPrice } from '../../simulation/rules/goods';
import type { GameState } from '../../state/game-state';
import { isDiplomacyUnlocked } from '../../world/diplomacy/config';
import { calculateNationPrice } from '../../world/economy/nation-prices';
import type { Nation, Organization } from '../../world/records';
import { getTradableResources, type OrganizationTypeCard } from './display-tables';

const SHOWN = 3;

interface PriceSignal {
  id: ResourceId;
  name: string;
  /** The price at home to the usual one. */
  ratio: number;
}

/** The goods whose price at home lies furthest above the usual one, and furthest below. */
export function listPriceSignals(epoch: number, market: GameState['market']) {
  // A price of 12 against a usual 10 gives 1.2. What lies from 0.99 to 1.01 counts as usual and
  // gets into neither list.
  const signals: PriceSignal[] = getTradableResources(epoch).map(([id, { name }]) => ({
    id,
    name,
    ratio: getResourceMarketPrice(id, market) / getResourceBasePrice(id),
  }));
  return {
    expensive: signals
      .filter(({ ratio }) => ratio > 1.01)
      .sort((one, other) => other.ratio - one.ratio)
      .slice(0, SHOWN),
    cheap: signals
      .filter(({ ratio }) => ratio < 0.99)
      .sort((one, other) => one.ratio - other.ratio)
      .slice(0, SHOWN),
  };
}

interface TradeChance {
  id: string;
  good: string;
  nation: string;
  /** Silver that one unit gains across the border. */
  gain: number;
}

/** The best price differences with nations at peace: one good a line, so that one nation doesn't fill the list. */
export function listTradeChances(
  nations: readonly Nation[],
  game: Pick<GameState, 'epoch' | 'market' | 'daysElapsed' | 'resources'>,
) {
  const exports: TradeChance[] = [];
  const imports: TradeChance[] = [];
  const partners = nations.filter(({ isAtWar }) => !isAtWar);
  for (const [id, { name: good }] of getTradableResources(game.epoch)) {
    // Goods whose entry has a `type` are left out of trade; the price signals above make no such
    // exception.
    if (RESOURCES[id].type) continue;
    const here = getResourceMarketPrice(id, game.market);
    let dearest: TradeChance | undefined;
    let cheapest: TradeChance | undefined;
    for (const nation of partners) {
      // Above zero the good sells for more abroad, below zero it costs less there. With 10 at
      // home, 14 in one nation and 7 in another, the first is the export with a gain of 4 and the
      // second the import with a gain of 3. Equal prices give no chance, and of two equal gains
      // the first nation keeps its place.
      const gain = calculateNationPrice(id, nation, game.daysElapsed) - here;
      const chance = { id: `${id} ${nation.id}`, good, nation: nation.name, gain: Math.abs(gain) };
      if (gain > (dearest?.gain ?? 0)) dearest = chance;
      if (-gain > (cheapest?.gain ?? 0)) cheapest = chance;
    }
    // An export needs at least one whole unit in store; an import needs none.
    if (dearest && (game.resources[id] ?? 0) >= 1) exports.push(dearest);
    if (cheapest) imports.push(cheapest);
  }
  const best = (list: TradeChance[]) => list.sort((one, other) => other.gain - one.gain).slice(0, SHOWN);
  return { exports: best(exports), imports: best(imports) };
}

interface FoundingOffer {
  title: string;
  isOpen: boolean;
  isLocked: boolean;
}

/** Whether the player can found an organization of a kind: nobody belongs to two of them. */
export function describeFounding(
  { type, name }: OrganizationTypeCard,
  organizations: readonly Organization[],
  epoch: number,
): FoundingOffer {
  const joined = organizations.filter((one) => one.type === type && one.members.includes('player'));
  // Looks only through those the player is still a member of, so a founder who has left doesn't
  // count as one.
  const hasFounded = joined.some(({ founderId }) => founderId === 'player');
  const isLocked = !isDiplomacyUnlocked('organizations', type, epoch);
  const title = hasFounded ? '已建立' : joined.length > 0 ? '已加入' : '建立';
  return { title: title + name, isOpen: !isLocked && joined.length === 0, isLocked };
}

export function sumOverseasIncome(investments: GameState['overseasInvestments']) {
  // An investment without a count is one asset. The profit from `operatingData` steps in when
  // `dailyProfit` is absent and also when it is 0. An empty list gives two zeros.
  return investments.reduce(
    ({ assets, income }, { count = 1, dailyProfit, operatingData }) => ({
      assets: assets + count,
      income: income + (dailyProfit || operatingData?.profit || 0),
    }),
    { assets: 0, income: 0 },
  );
}
