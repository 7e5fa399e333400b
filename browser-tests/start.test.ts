import { afterAll, beforeAll, expect, it } from 'vitest';
import { type OpenPage, openPage } from './page';

let open: OpenPage;
beforeAll(async () => {
  open = await openPage();
});
afterAll(() => open.close());

it('shows the game without an error', async () => {
  await open.page.getByText('Quorvane').first().waitFor();
  expect(open.errors).toEqual([]);
});
