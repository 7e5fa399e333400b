// @vitest-environment happy-dom
import { afterEach, describe, expect, it, vi } from 'vitest';
import { quoteEpoch } from '../../actions/research';
import type { TechId } from '../../content/records';
import { TECHS } from '../../content/techs';
import { GameStoreContext } from '../../state/use-game-state';
import { game } from '../../testing/game';
import { change, draw, find, findButton } from '../../testing/page';
import { TechDetailSheet } from '../economy/TechDetailSheet';
import { ScreenProvider, SheetProvider } from '../screen/screen-state';
import { listEpochBonuses } from './epoch-facts';
import { TechTab } from './TechTab';

const techsOf = (...epochs: number[]) => TECHS.filter(({ epoch }) => epochs.includes(epoch)).map(({ id }) => id);
/**
 * Plenty of everything, so that a test can take away a single good and know what caused the
 * refusal.
 */
const RICH = { food: 1e6, wood: 1e6, stone: 1e6, science: 1e4, silver: 1e8 };

/**
 * With a technology it draws the sheet, without one the tree. The provider hands the sheet its
 * subject directly, so no test has to open it by a click.
 */
async function open(store: ReturnType<typeof game>, tech?: TechId) {
  await draw(
    <GameStoreContext value={store}>
      <ScreenProvider>
        {tech ? (
          <SheetProvider value={{ type: 'tech', data: tech, options: {} }}>
            <TechDetailSheet />
          </SheetProvider>
        ) : (
          <TechTab />
        )}
      </ScreenProvider>
    </GameStoreContext>,
  );
}
const textOf = () => find('main').textContent ?? '';

// Puts the real `clientWidth` back, so that the width faked in one test doesn't reach the next.
afterEach(() => vi.restoreAllMocks());

describe('the way into the next era', () => {
  // Five technologies are one short of the six that the first era asks for.
  it.each([
    ['too few technologies', { techsUnlocked: techsOf(0).slice(0, 5) }],
    ['too few people', { population: 14 }],
    ['too little silver', { resources: { ...RICH, silver: 300 } }],
  ])('is closed with %s', async (_, difference) => {
    // `difference` is spread last: each row spoils one condition of a country that otherwise meets
    // them all.
    await open(game({ population: 100, techsUnlocked: techsOf(0), resources: RICH, ...difference }));
    expect(findButton('条件不足').disabled).toBe(true);
  });

  it('leads on, and shows the era after it', async () => {
    // Exactly the minimum of six out of eleven, which shows that the bound itself is enough.
    const store = game({ population: 100, techsUnlocked: techsOf(0).slice(0, 6), resources: RICH });
    await open(store);
    expect(textOf()).toContain('本时代科技：已研发 6 / 11（需至少 6 项）');
    await change(() => findButton('升级到 青铜时代').click());
    expect(store.getState().epoch).toBe(1);
    expect(textOf()).toContain('当前时代：青铜时代');
    // The count starts over with the technologies of the new era; those of the old one no longer
    // add to it.
    expect(textOf()).toContain('本时代科技：已研发 0 / 9（需至少 7 项）');
  });

  it('warns when the price takes the bread of the next month', async () => {
    const { market } = game().getState();
    // Only the demand is replaced; the rest of the market stays as a new game has it.
    const country = { population: 100, techsUnlocked: techsOf(0), market: { ...market, demand: { food: 100 } } };
    // The price is asked of the same country that is drawn below, so the test holds when the costs
    // change. The stock is then the price plus 250: once paid, 250 at a demand of 100 a day last
    // 2.5 days, shown as 2.
    const price = quoteEpoch(game({ ...country, resources: RICH }).getState())?.cost.food ?? 0;
    await open(game({ ...country, resources: { ...RICH, food: price + 250 } }));
    expect(textOf()).toContain('付清后，库存的粮食只够 2 天。');
  });

  it('ends with the last era', async () => {
    // Eras count from 0, so 9 is the tenth and last.
    await open(game({ epoch: 9 }));
    expect(textOf()).toContain('🎉 你已达到最高时代！');
    expect(textOf()).not.toMatch(/下一时代|升级要求|升级成本/);
  });
});

it.each([
  [2, '人口上限', '+10%'],
  [4, '采集产出', '+120%'],
  [5, '稳定度', '+10'],
])('names what era %i gives: %s %s', (epoch, label, text) => {
  // Other bonuses may stand beside this one; the entry is compared by its content.
  expect(listEpochBonuses(epoch)).toContainEqual({ label, text });
});

describe('the tree', () => {
  it('researches from a node once everything is there', async () => {
    // happy-dom lays nothing out and reports a width of 0, so the tree is given one to work with.
    vi.spyOn(HTMLElement.prototype, 'clientWidth', 'get').mockReturnValue(700);
    const store = game({ resources: RICH });
    await open(store);
    // Looks the button up anew at each call, so that it is read as it stands after the last
    // redraw.
    const research = (id: TechId) => find(`[data-tech-id=${id}] button:last-of-type`) as HTMLButtonElement;
    // Pottery has to wait for barter, however full the stores are.
    expect(research('pottery').disabled).toBe(true);
    await change(() => research('barter').click());
    expect(store.getState().techsUnlocked).toEqual(['barter']);
    expect(find('[data-tech-id=barter]').textContent).toContain('✓');
    expect(research('pottery').disabled).toBe(false);
    // Only the technologies of the current era have a node.
    expect(document.querySelectorAll('[data-tech-id]')).toHaveLength(techsOf(0).length);
  });

  // Either shortage blocks the button, but only missing silver turns the price red, since the
  // price is in silver.
  it.each([
    ['science', false],
    ['silver', true],
  ])('always names the price; without %s it is red: %s', async (good, isRed) => {
    vi.spyOn(HTMLElement.prototype, 'clientWidth', 'get').mockReturnValue(700);
    await open(game({ resources: { ...RICH, [good]: 0 } }));
    const research = find('[data-tech-id=barter] button:last-of-type') as HTMLButtonElement;
    expect(research.disabled).toBe(true);
    expect(research.textContent).toContain('银币');
    expect(research.querySelector('.text-loss') !== null).toBe(isRed);
  });
});

describe('the sheet of a technology', () => {
  it('says what must be known first', async () => {
    await open(game({ resources: RICH }), 'pottery');
    expect(findButton('研究知识').disabled).toBe(true);
    expect(document.body.textContent).toContain('需要先研究 物物交换');
  });

  it('asks for the silver that the knowledge is worth', async () => {
    // There is science in plenty, so the five silver alone must be what blocks the button.
    await open(game({ resources: { science: 1e4, silver: 5 } }), 'barter');
    expect(findButton('研究知识').disabled).toBe(true);
    expect(textOf()).toContain('银币不足');
  });

  it('has nothing to sell once it is known', async () => {
    await open(game({ techsUnlocked: ['barter'], resources: RICH }), 'barter');
    expect(textOf()).toContain('贸易站');
    expect(textOf()).toContain('该知识已研究完成');
    // What the technology gives stays on the sheet, while the price and the button go.
    expect(textOf()).not.toMatch(/研究成本|研究知识/);
  });
});
