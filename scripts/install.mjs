import { spawnSync } from 'node:child_process';
import { existsSync, statSync } from 'node:fs';
import { fileURLToPath } from 'node:url';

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

/** Runs a command with its output on this terminal; ends this process when it fails. */
export function run(command, args, env = {}) {
  const windows = process.platform === 'win32';
  const { status } = spawnSync(command, args, { stdio: 'inherit', shell: windows, env: { ...process.env, ...env } });
  if (status !== 0) process.exit(status ?? 1);
}
