import { chromium, type Page } from 'playwright-core';
import { preview } from 'vite';
import { findBrowser } from '../scripts/browser.mjs';

/** The built page, served and open in a real browser; errors on its console are collected. */
export interface OpenPage {
  page: Page;
  address: string;
  errors: string[];
  /** Closes the tab and opens the page anew, on the same device. */
  comeBack(): Promise<Page>;
  close(): Promise<void>;
}

export async function openPage(size = { width: 1440, height: 900 }): Promise<OpenPage> {
  const server = await preview({ logLevel: 'error', preview: { host: '127.0.0.1', port: 0 } });
  const address = server.resolvedUrls?.local[0] ?? '';
  const browser = await chromium.launch({
    executablePath: findBrowser(),
    args: ['--disable-background-networking', '--disable-component-update', '--disable-sync'],
  });
  const device = await browser.newContext({ viewport: size, locale: 'zh-CN' });
  const errors: string[] = [];
  const open: OpenPage = {
    page: await device.newPage(),
    address,
    errors,
    async comeBack() {
      // The page saves while it goes: whoever closes a tab doesn't open the next one in the same instant.
      await Promise.all([open.page.waitForEvent('close'), open.page.close({ runBeforeUnload: true })]);
      open.page = await device.newPage();
      await visit();
      return open.page;
    },
    async close() {
      await browser.close();
      await server.close();
    },
  };

  async function visit(): Promise<void> {
    open.page.on('pageerror', (error) => errors.push(error.message));
    open.page.on('console', (message) => {
      if (message.type() === 'error') errors.push(message.text());
    });
    await open.page.goto(address);
  }
  await visit();
  return open;
}
