// `npm start`: everything between a fresh clone and the running game.
import { spawn } from 'node:child_process';
import { installPackages } from './install.mjs';

installPackages();
const { build, preview } = await import('vite');
await build({ logLevel: 'warn' });
const server = await preview({ preview: { host: '127.0.0.1' } });
const address = server.resolvedUrls?.local[0];
console.log(`\n  Quorvane runs at ${address}\n  Ctrl+C ends it.\n`);
openBrowser(address);

/** A machine without a browser or a desktop still serves the game: the printed address is enough. */
function openBrowser(url) {
  if (process.env.CI || process.env.BROWSER === 'none') return;
  const [command, args] =
    process.platform === 'win32'
      ? ['cmd', ['/c', 'start', '', url]]
      : [process.platform === 'darwin' ? 'open' : 'xdg-open', [url]];
  const child = spawn(command, args, { stdio: 'ignore', detached: true });
  child.on('error', () => {});
  child.unref();
}
