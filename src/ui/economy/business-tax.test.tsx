// @vitest-environment happy-dom
import { expect, it } from 'vitest';
import { BUILDINGS_BY_ID } from '../../content/buildings';
import { GameStoreContext } from '../../state/use-game-state';
import { game } from '../../testing/game';
import { change, draw, find } from '../../testing/page';
import { BusinessTaxEditor } from './BusinessTaxEditor';

/**
 * Without `stored` the farm has no rate of its own, and getStoredRate falls back to the usual one.
 */
const open = async (stored?: number) => {
  const store = game({ buildings: { farm: 2 } });
  store.setTaxPolicies((policies) => ({ ...policies, businessTaxRates: stored === undefined ? {} : { farm: stored } }));
  await draw(
    <GameStoreContext value={store}>
      <BusinessTaxEditor building={BUILDINGS_BY_ID.farm} />
    </GameStoreContext>,
  );
  return store;
};

const type = (text: string) =>
  change(() => {
    // The field needs the focus first, or the later blur would raise no event.
    const field = find('input');
    field.focus();
    // React puts its own value setter on the element to remember the last text. Setting through
    // the prototype goes past it, so that React sees a difference when the input event arrives and
    // calls the change handler.
    Object.getOwnPropertyDescriptor(HTMLInputElement.prototype, 'value')?.set?.call(field, text);
    field.dispatchEvent(new Event('input', { bubbles: true }));
  });

/**
 * With null for `typed` the button is clicked instead of typing. Typed text is followed by a blur
 * before the stored rate is read.
 */
const editTax = async (stored: number | undefined, typed: string | null) => {
  const store = await open(stored);
  if (typed === null) await change(() => find('button').click());
  else {
    await type(typed);
    await change(() => find('input').blur());
  }
  return store.getState().taxPolicies.businessTaxRates.farm;
};

it('names the unit of what stands in its field', async () => {
  const readUnit = () => find('input + span').textContent;
  await open();
  expect(readUnit()).toBe('%');
  // A lone minus sign makes no number yet, but the unit must already change to that of a subsidy.
  await type('-');
  expect(readUnit()).toBe('银币');
});

// 12 is divided by 100 and stored as 0.12; 2000 would be 20 and is cut to 10. Negative silver is
// stored as typed. An empty text reads as 0, while '-' and 'abc' give no number and leave the old
// rate.
it.each([
  ['a percentage', 0.03, '12', 0.12],
  ['more than the highest rate', 0.03, '2000', 10],
  ['a subsidy for each building', 0.03, '-500', -500],
  ['nothing', 0.03, '', 0],
  ['only a sign', 0.05, '-', 0.05],
  ['a word', 0.05, 'abc', 0.05],
])('takes %s', async (_, stored, typed, rate) => {
  expect(await editTax(stored, typed)).toBe(rate);
});

it.each([
  ['the usual tax into a subsidy', undefined, -3],
  ['a subsidy into a tax', -5, 0.05],
])('turns %s', async (_, stored, rate) => {
  expect(await editTax(stored, null)).toBe(rate);
});
