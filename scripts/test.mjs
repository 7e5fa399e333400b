// `npm test`: types, lint, unit tests, the production build, and browser tests against the built page.
import { readFileSync } from 'node:fs';
import { execute, run } from './command.mjs';
import { installPackages } from './install.mjs';

installPackages();
/**
 * Imported only now because the module loads `playwright-core`, which a fresh clone lacks until
 * the packages are installed.
 */
const { findBrowser } = await import('./browser.mjs');
const steps = { types: ['tsc', ['-b']], lint: ['biome', ['ci', '--colors=off', '--max-diagnostics=50']] };
for (const [name, [command, args]] of Object.entries(steps)) {
  console.log(`\n── ${name}`);
  run('npx', ['--no-install', command, ...args]);
}
/**
 * Must stand above the first call: `test` is hoisted, this constant isn't.
 */
const counts = { passed: 0, failed: 0 };
console.log('\n── unit tests');
test('unit');
console.log('\n── build');
run('npx', ['--no-install', 'vite', 'build']);
console.log('\n── browser tests');
// Handing over the path lets `findBrowser` return at once in each browser test.
test('browser', { CHROMIUM_PATH: findBrowser() });
console.log(`\n${counts.passed} passed, ${counts.failed} failed`);

function test(project, env) {
  const report = `.cache/${project}.json`;
  const args = ['--no-install', 'vitest', 'run', '--project', project, '--reporter=default', '--reporter=json'];
  // The JSON report is read only after success; both projects add to the same counts, so 800 and 9
  // passed give 809.
  const { status } = execute('npx', [...args, `--outputFile.json=${report}`], { env });
  if (status !== 0) process.exit(status ?? 1);
  const { numPassedTests, numFailedTests } = JSON.parse(readFileSync(report, 'utf8'));
  counts.passed += numPassedTests;
  counts.failed += numFailedTests;
}
