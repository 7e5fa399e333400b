import { type Browser, chromium, type Page } from 'playwright-core';
import { preview } from 'vite';

/** The built page, served and open in a real browser; errors on its console are collected. */
export interface OpenPage {
  page: Page;
  browser: Browser;
  address: string;
  errors: string[];
  close(): Promise<void>;
}

export async function openPage(size = { width: 1440, height: 900 }): Promise<OpenPage> {
  const server = await preview({ logLevel: 'error', preview: { host: '127.0.0.1', port: 0 } });
  const address = server.resolvedUrls?.local[0] ?? '';
  const browser = await chromium.launch({
    executablePath: process.env.CHROMIUM_PATH ?? 'chromium',
    args: ['--disable-background-networking', '--disable-component-update', '--disable-sync'],
  });
  const page = await browser.newPage({ viewport: size, locale: 'zh-CN' });
  const errors: string[] = [];
  page.on('pageerror', (error) => errors.push(error.message));
  page.on('console', (message) => {
    if (message.type() === 'error') errors.push(message.text());
  });
  await page.goto(address);
  return {
    page,
    browser,
    address,
    errors,
    async close() {
      await browser.close();
      await server.close();
    },
  };
}
