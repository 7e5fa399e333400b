import { afterEach, expect, it } from 'vitest';
import { type OpenPage, openPage } from './page';

let open: OpenPage;
afterEach(() => open.close());

it('keeps every category of the encyclopedia within a phone', async () => {
  open = await openPage({ width: 390, height: 844 });
  const { page } = open;
  await page.getByRole('button', { name: '跳过教程' }).click();
  await page.getByRole('button', { name: '帮助与指南' }).click();
  await page.getByRole('button', { name: '文明百科' }).click();
  const wiki = page.getByRole('dialog', { name: '文明百科' });
  // Long summaries, which are to be cut short and not to push the rest out of view.
  await wiki.getByRole('button', { name: '事件列表' }).click();
  const last = await wiki.getByRole('button', { name: '物资资源' }).boundingBox();
  expect((last?.x ?? 0) + (last?.width ?? Number.POSITIVE_INFINITY)).toBeLessThanOrEqual(390);
  expect(open.errors).toEqual([]);
});

it("keeps a building's picture within a phone", async () => {
  open = await openPage({ width: 390, height: 844 });
  const { page } = open;
  await page.getByRole('button', { name: '跳过教程' }).click();
  await page.getByRole('tab', { name: '建设' }).click();
  await page.locator('[data-building-id=farm]').getByText('农田', { exact: true }).click();
  // A picture that is wider than the sheet is cut off, and the sheet can be pushed sideways.
  const picture = await page.getByRole('dialog', { name: '农田' }).locator('img').first().boundingBox();
  expect(picture?.width).toBeLessThanOrEqual(390);
});
