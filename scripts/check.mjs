// `npm run check PATH…`: types, lint and tests of just these folders or files. Writes nothing into them.
import { mkdirSync, rmSync, statSync } from 'node:fs';
import { setTimeout as wait } from 'node:timers/promises';
import { execute } from './command.mjs';

const paths = process.argv.slice(2).map((path) => path.replace(/^\.\//, '').replace(/\/$/, ''));
if (paths.length === 0) {
  console.error('Usage: npm run check src/FOLDER [more paths]');
  process.exit(2);
}
const here = (line) => paths.some((path) => line.startsWith(path));

const types = await alone(() => npx(['tsc', '-b', '--pretty', 'false']));
const lines = types.stdout.split('\n');
// An error's further lines are indented below it.
const errors = lines.filter((_, at) => here(lines.slice(0, at + 1).findLast((l) => /^\S/.test(l)) ?? ''));
const elsewhere = lines.filter((line) => /error TS/.test(line) && !here(line)).length;
console.log(errors.length > 0 ? errors.join('\n') : 'types: fine');
if (elsewhere > 0) console.log(`(${elsewhere} type errors in other folders)`);

const lint = npx(['biome', 'check', '--max-diagnostics=40', ...paths], 'inherit');
const tests = npx(['vitest', 'run', '--project', 'unit', '--passWithNoTests', ...paths], 'inherit');
process.exit(errors.some((line) => /error TS/.test(line)) || lint.status || tests.status ? 1 : 0);

function npx(args, output = 'pipe') {
  const stdio = ['ignore', output, 'inherit'];
  return execute('npx', ['--no-install', ...args], { stdio, encoding: 'utf8', maxBuffer: 1 << 28 });
}

/** The compiler keeps one cache for the whole tree: two checks at once must take turns. */
async function alone(work) {
  const lock = '.cache/check.lock';
  mkdirSync('.cache', { recursive: true });
  for (;;) {
    try {
      mkdirSync(lock);
      break;
    } catch {
      const age = Date.now() - (statSync(lock, { throwIfNoEntry: false })?.mtimeMs ?? Date.now());
      if (age > 120_000) rmSync(lock, { recursive: true, force: true });
      await wait(200);
    }
  }
  try {
    return work();
  } finally {
    rmSync(lock, { recursive: true, force: true });
  }
}
