import { spawnSync } from 'node:child_process';

/** Runs a command to its end, on this terminal unless `options` say otherwise. */
export function execute(command, args, { env, ...options } = {}) {
  return spawnSync(command, args, {
    stdio: 'inherit',
    // There npm and npx are scripts, which only a shell can start.
    shell: process.platform === 'win32',
    env: { ...process.env, ...env },
    ...options,
  });
}

/** The same, for a step without which the rest makes no sense: a failure ends this process too. */
export function run(command, args, env) {
  const { status } = execute(command, args, { env });
  if (status !== 0) process.exit(status ?? 1);
}
