import { existsSync, statSync } from 'node:fs';
import { fileURLToPath } from 'node:url';
import { run } from './command.mjs';

/** Installs the packages when there are none yet or the lock file is newer than they are. */
export function installPackages() {
  // From the project's root, wherever the tool was started: elsewhere good packages would look missing.
  const [installed, locked] = ['../node_modules/.package-lock.json', '../package-lock.json'].map((path) =>
    fileURLToPath(new URL(path, import.meta.url)),
  );
  if (existsSync(installed) && statSync(installed).mtimeMs >= statSync(locked).mtimeMs) return;
  console.log('Installing packages …');
  run('npm', ['ci', '--no-audit', '--no-fund']);
}
