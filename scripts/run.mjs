// Runs a TypeScript tool in Node: `node scripts/run.mjs tools/play/main.ts --years 20`.
// It is bundled first, as the page's code is, so that timings and speed mean something.
import { rmSync } from 'node:fs';
import { basename, dirname, resolve } from 'node:path';
import { pathToFileURL } from 'node:url';
import { installPackages } from './install.mjs';

installPackages();
const { build } = await import('vite');
const [entry, ...args] = process.argv.slice(2);
// A folder for this run alone: two may run at once.
const outDir = resolve('.cache/tools', `${basename(dirname(entry))}-${process.pid}`);
process.on('exit', () => rmSync(outDir, { recursive: true, force: true }));
await build({
  configFile: false,
  logLevel: 'error',
  build: { ssr: resolve(entry), outDir, emptyOutDir: true, minify: false, target: 'node20' },
});
process.argv = [process.argv[0], resolve(entry), ...args];
await import(pathToFileURL(resolve(outDir, 'main.js')).href);
