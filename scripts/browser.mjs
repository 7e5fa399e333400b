/*
 * Builds one list of possible paths and takes the first that exists, with Playwright's own
 * Chromium as the last resort. Callers get a path and start the browser themselves.
 */
import { existsSync } from 'node:fs';
import { delimiter, join } from 'node:path';
import { chromium } from 'playwright-core';
import { run } from './command.mjs';

const NAMES = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable', 'chrome', 'microsoft-edge'];
const PLACES = [
  '/Applications/Google Chrome.app/Contents/MacOS/Google Chrome',
  '/Applications/Chromium.app/Contents/MacOS/Chromium',
  'C:\\Program Files\\Google\\Chrome\\Application\\chrome.exe',
  'C:\\Program Files (x86)\\Google\\Chrome\\Application\\chrome.exe',
  'C:\\Program Files (x86)\\Microsoft\\Edge\\Application\\msedge.exe',
];

/** The browser for the tests: the one named in CHROMIUM_PATH, an installed one, or one fetched now. */
export function findBrowser() {
  // Taken as it stands, without a look at whether the file exists.
  if (process.env.CHROMIUM_PATH) return process.env.CHROMIUM_PATH;
  const folders = (process.env.PATH ?? '').split(delimiter);
  // Names outrank folders: `chromium` in the last folder of PATH comes before `google-chrome` in
  // the first.
  const candidates = [...NAMES.flatMap((name) => folders.map((folder) => join(folder, name))), ...PLACES];
  const installed = candidates.find((path) => existsSync(path));
  if (installed) return installed;
  // A failed download ends the process inside `run`.
  if (!existsSync(chromium.executablePath())) run('npx', ['--no-install', 'playwright-core', 'install', 'chromium']);
  return chromium.executablePath();
}
