// @vitest-environment happy-dom
import { expect, it } from 'vitest';
import { GameStoreContext } from '../../state/use-game-state';
import { game } from '../../testing/game';
import { draw, press } from '../../testing/page';
import type { Organization } from '../../world/records';
import { DialogHost } from '../kit/dialogs';
import { ORGANIZATION_TYPE_CARDS } from './display-tables';
import { OrganizationDetailModal } from './OrganizationDetailModal';
import { WorldOverviewPanel } from './WorldOverviewPanel';
import { describeFounding, listPriceSignals, listTradeChances } from './world-figures';

/**
 * By default this is an alliance that the player has founded and is the only member of; the given
 * fields come last and win.
 */
const organization = (fields: Partial<Organization>): Organization =>
  ({
    id: 'o',
    type: 'military_alliance',
    name: '北方同盟',
    founderId: 'player',
    members: ['player'],
    createdDay: 0,
    isActive: true,
    ...fields,
  }) as Organization;

// The player stays a member in every row, so a founder `x` stands for an organization that he
// joined but didn't found. The first two rows hold the border for alliances: closed in epoch 2,
// open in epoch 3, with the same title in both.
it.each<[string, number, 'military_alliance' | 'economic_bloc', Partial<Organization>[], string, boolean]>([
  ['too early', 2, 'military_alliance', [], '建立军事同盟', false],
  ['free', 3, 'military_alliance', [], '建立军事同盟', true],
  ['in an alliance of others', 3, 'military_alliance', [{ founderId: 'x' }], '已加入军事同盟', false],
  ['in a bloc of others', 5, 'economic_bloc', [{ type: 'economic_bloc', founderId: 'x' }], '已加入经济共同体', false],
  ['with a bloc of its own', 5, 'economic_bloc', [{ type: 'economic_bloc' }], '已建立经济共同体', false],
])('offers to found an organization to a country that is %s', (_, epoch, type, joined, title, isOpen) => {
  const card = ORGANIZATION_TYPE_CARDS.find((one) => one.type === type);
  if (!card) throw new Error(type);
  expect(describeFounding(card, joined.map(organization), epoch)).toMatchObject({ title, isOpen });
});

it('names each good once among the chances of trade, and no enemy', () => {
  const { nations, epoch, market, daysElapsed, resources } = game({ epoch: 3 }).getState();
  // These prices lie far from the usual ones: cloth is so dear at home that it must lead the
  // imports, while tools and stone are so cheap that any sale abroad gains.
  const prices = { ...market.prices, cloth: 1000, tools: 0.01, stone: 0.01 };
  // The first nation is at war and the five others are possible partners.
  const known = nations.slice(0, 6).map((nation, at) => ({ ...nation, isAtWar: at === 0 }));
  const { imports, exports } = listTradeChances(known, {
    epoch,
    market: { ...market, prices },
    daysElapsed,
    resources,
  });
  expect(imports[0]?.good).toBe('布料');
  // Five partners could each offer the same good, so a repeated name would make the set smaller
  // than the list.
  expect(new Set(imports.map(({ good }) => good)).size).toBe(imports.length);
  expect(imports.every(({ nation }) => nation !== known[0]?.name)).toBe(true);
  // Nobody exports what his country hasn't got.
  expect(exports.map(({ good }) => good)).toContain('石料');
  // Tools are as cheap as stone here, so it is the stock at home, not the price, that keeps them
  // out.
  expect(exports.map(({ good }) => good)).not.toContain('工具');
  // At their usual price goods are neither dear nor cheap.
  const signals = listPriceSignals(epoch, { ...market, prices: { cloth: 1000 } });
  // Only cloth has a market price here. The other goods have to fall back to their usual one, a
  // ratio of 1, or they would turn up in one of the lists.
  expect([signals.expensive.map(({ id }) => id), signals.cheap]).toEqual([['cloth'], []]);
});

it('founds an organization, shows it and dissolves it after a question', async () => {
  const store = game({ epoch: 3, resources: { silver: 10_000 } });
  // The dialog host has to be drawn along with the panel, because dialogs such as the question
  // before dissolving appear in it.
  const page = () => (
    <GameStoreContext value={store}>
      <WorldOverviewPanel game={store.getState()} nations={[]} onOpenNation={() => {}} />
      <DialogHost />
    </GameStoreContext>
  );
  await draw(page());
  await press('建立军事同盟');
  await press('建立');
  const [founded] = store.getState().diplomacyOrganizations.organizations;
  // No name was typed in, so the organization bears the one proposed for its kind.
  expect(founded).toMatchObject({ name: '新军事同盟', members: ['player'] });
  // Founding costs 500 of the 10,000 silver.
  expect(store.getState().resources.silver).toBe(9500);
  // The check above has already failed if there is none; this only tells the compiler so.
  if (!founded) return;
  await draw(
    <GameStoreContext value={store}>
      <OrganizationDetailModal
        organization={founded}
        game={store.getState()}
        onClose={() => {}}
        onOpenNation={() => {}}
      />
      <DialogHost />
    </GameStoreContext>,
  );
  await press('解散组织');
  // The press has only raised the question: until it is answered, the organization must still be
  // there.
  expect(store.getState().diplomacyOrganizations.organizations).toHaveLength(1);
  await press('确定');
  expect(store.getState().diplomacyOrganizations.organizations).toHaveLength(0);
});
