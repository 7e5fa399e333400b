// @vitest-environment happy-dom
import { webcrypto } from 'node:crypto';
import { afterEach, beforeAll, beforeEach, describe, expect, it, vi } from 'vitest';
import type { BundleUpdater, PageBundle } from '../../platform/native';

const SCHEME = { name: 'RSASSA-PKCS1-v1_5', hash: 'SHA-256' };
/**
 * 64 hexadecimal digits, the length of a SHA-256 digest. The phone reports it for each download,
 * so the check passes unless a test changes it.
 */
const DIGEST = 'ab'.repeat(32);
const toBase64 = (bytes: ArrayBuffer) => Buffer.from(bytes).toString('base64');

let keys: webcrypto.CryptoKeyPair;
let publicKey: string;
beforeAll(async () => {
  const size = { modulusLength: 2048, publicExponent: new Uint8Array([1, 0, 1]) };
  keys = await webcrypto.subtle.generateKey({ ...SCHEME, ...size }, true, ['sign', 'verify']);
  publicKey = toBase64(await webcrypto.subtle.exportKey('spki', keys.publicKey));
});

/**
 * Signs version, address and digest joined by line breaks, in the same order as readOffer puts
 * them together; with another order no signature would be valid.
 */
async function sign(version: string, url = 'https://u.example/2.zip') {
  const text = new TextEncoder().encode(`${version}\n${url}\n${DIGEST}`);
  return {
    version,
    url,
    sha256: DIGEST,
    signature: toBase64(await webcrypto.subtle.sign(SCHEME, keys.privateKey, text)),
  };
}

/** A phone whose application keeps these bundles; the first one is running. */
function phone(...bundles: PageBundle[]) {
  // Does nothing until onProgress hands over a listener, so a download without one also works.
  let report = (_: { percent?: number }) => {};
  // What the updater was asked to do, in order. The tests compare the whole list, so an unexpected
  // call fails them too.
  const calls: string[] = [];
  const updater: BundleUpdater = {
    notifyStarted: async () => calls.push('started'),
    getCurrent: async () => bundles[0],
    list: async () => bundles,
    async download({ version }) {
      calls.push(`download ${version}`);
      // Of these, 10, 95 and 100 reach the notice, while 5 and 37 are passed over.
      for (const percent of [5, 10, 37, 95, 100]) report({ percent });
      const bundle = { id: 'new', version, status: 'success', sha256: DIGEST };
      bundles.push(bundle);
      return bundle;
    },
    set: async ({ id }) => calls.push(`set ${id}`),
    // Only noted: the bundle stays in the list, which is why a later cleanup asks for the same
    // deletion again.
    delete: async (id) => calls.push(`delete ${id}`),
    reset: async () => calls.push('reset'),
    async onProgress(listener) {
      report = listener;
      return { remove() {} };
    },
    onAppState: async () => ({ remove() {} }),
  };
  return { updater, calls };
}

/** Signatures are checked outside the clock of the test, and take as long as they like. */
const checks: Promise<unknown>[] = [];
function watched<Value>(check: Promise<Value>): Promise<Value> {
  // A failed check must not make settle fail; the caller still gets the rejection from the promise
  // it was given.
  checks.push(check.catch(() => {}));
  return check;
}
const watchedCrypto = {
  subtle: {
    importKey: (...args: Parameters<webcrypto.SubtleCrypto['importKey']>) =>
      watched(webcrypto.subtle.importKey(...args)),
    verify: (...args: Parameters<webcrypto.SubtleCrypto['verify']>) => watched(webcrypto.subtle.verify(...args)),
  },
};

/**
 * Waits until no new check has appeared during a round. One check can lead to the next, as
 * importKey does to verify, so a single wait would not be enough.
 */
async function settle(): Promise<void> {
  let known: number;
  do {
    known = checks.length;
    await Promise.all(checks);
    // setImmediate is not among the faked timers, so it really lets pending work run.
    await new Promise((done) => setImmediate(done));
  } while (checks.length > known);
}

let stop = () => {};

async function play({ updater }: ReturnType<typeof phone>, manifest?: unknown): Promise<void> {
  // A fresh import stands for a new start of the page: module variables begin anew while
  // localStorage keeps its contents, which the rollback test needs.
  vi.resetModules();
  vi.stubGlobal('__QEL_PHONE__', { bundles: updater });
  vi.stubGlobal('fetch', async () => Response.json(manifest));
  const { startUpdates } = await import('./updater');
  stop = startUpdates(updater);
  // 14 seconds are enough for the 10 s wait before the check, yet stay below the 30 s in which the
  // rollback guard watches.
  for (let second = 0; second < 14; second += 1) {
    await vi.advanceTimersByTimeAsync(1000);
    await settle();
  }
}

beforeEach(() => {
  vi.spyOn(console, 'warn').mockReturnValue();
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'Date'] });
  vi.stubGlobal('crypto', watchedCrypto);
  vi.stubEnv('VITE_UPDATE_MANIFEST_URL', 'https://u.example/ota/production/updates.json');
  vi.stubEnv('VITE_UPDATE_PUBLIC_KEY', publicKey);
  localStorage.clear();
  localStorage.setItem('qel_ota_update_enabled', 'true');
});
afterEach(() => {
  stop();
  document.body.innerHTML = '';
  vi.useRealTimers();
  vi.unstubAllGlobals();
  vi.unstubAllEnvs();
});

const shipped = { id: 'builtin', version: 'builtin', status: 'success' };

describe('a newer page', () => {
  // 'delete old' comes twice: once before the check and once after the new bundle is set. 'busy'
  // is kept for its status, 'builtin' and 'new' for their ids.
  it('is fetched, checked and set, and what nobody needs is deleted', async () => {
    const device = phone(shipped, { id: 'old', version: '1', status: 'success' }, { id: 'busy', status: 'pending' });
    await play(device, await sign('2'));
    expect(device.calls).toEqual(['started', 'delete old', 'download 2', 'set new', 'delete old']);
    expect(document.getElementById('ota-toast')?.textContent).toBe('更新已就绪，重启 APP 即可生效 🚀');
  });

  it.each<[string, () => Promise<unknown>, string[]]>([
    ['is the one that runs', () => sign('builtin'), []],
    [
      'was never signed',
      async () => ({ version: '2', url: 'https://u.example', sha256: DIGEST }),
      ['检查更新失败: 更新清单格式不正确'],
    ],
    [
      'was signed for another address',
      async () => ({ ...(await sign('2')), url: 'https://evil.example' }),
      ['检查更新失败: 更新清单的签名无效'],
    ],
  ])('is left alone when it %s', async (_, manifest, told) => {
    const device = phone(shipped);
    await play(device, await manifest());
    expect(device.calls).toEqual(['started']);
    expect([document.getElementById('ota-toast')?.textContent].filter(Boolean)).toEqual(told);
  });

  it('is deleted when other code has arrived than was signed', async () => {
    const device = phone(shipped);
    const { download } = device.updater;
    // The phone reports another digest than the signed one, so the bundle is deleted and never
    // set.
    device.updater.download = async (offer) => ({ ...(await download(offer)), sha256: 'cd'.repeat(32) });
    await play(device, await sign('2'));
    expect(device.calls).toEqual(['started', 'download 2', 'delete new']);
    expect(document.getElementById('ota-toast')?.textContent).toBe('更新失败: 更新包校验失败');
  });

  it('is not looked for while updates are off', async () => {
    localStorage.removeItem('qel_ota_update_enabled');
    const device = phone(shipped);
    await play(device, await sign('2'));
    expect(device.calls).toEqual(['started']);
    expect(localStorage.getItem('qel_crash_log')).toBeNull();
  });
});

// Three starts share one localStorage. The first resets and leaves the mark and a history entry,
// the second finds the mark and stays, and the third, on the shipped page, passes over version 2
// because of the history.
it('goes back to the shipped page when a newer one fails at its start, once, and never fetches that one again', async () => {
  const fail = () => {
    for (let i = 0; i < 3; i += 1) window.dispatchEvent(new Event('error'));
  };
  const broken = { id: 'two', version: '2', status: 'success' };
  const first = phone(broken);
  await play(first, await sign('2'));
  fail();
  expect(first.calls).toEqual(['started', 'reset']);
  stop();
  const stuck = phone(broken);
  await play(stuck, await sign('2'));
  fail();
  expect(stuck.calls).toEqual(['started']);
  stop();
  const back = phone(shipped);
  await play(back, await sign('2'));
  expect(back.calls).toEqual(['started']);
  // Past the 30 s window the guard removes the mark.
  await vi.advanceTimersByTimeAsync(30_000);
  expect(localStorage.getItem('qel_ota_rollback_done')).toBeNull();
});

it('tries three times to delete a bundle, and deletes nothing when the running one is unknown', async () => {
  const { cleanupOldBundles } = await import('./bundles');
  const { updater } = phone(shipped, { id: 'old' }, { id: 'stuck' });
  const tries: string[] = [];
  updater.delete = async (id) => {
    tries.push(id);
    if (id === 'stuck' || tries.length < 3) throw new Error('busy');
  };
  // 'old' is tried at 0, 1000 and 3000 ms and goes on the third try; 'stuck' follows at 3000, 4000
  // and 6000 ms and fails. Hence two tries at 2999 ms and six at the end.
  const cleaning = cleanupOldBundles(updater, new Set(['builtin']));
  await vi.advanceTimersByTimeAsync(2999);
  expect(tries).toEqual(['old', 'old']);
  await vi.advanceTimersByTimeAsync(3001);
  expect(await cleaning).toEqual({ cleaned: 1, failed: 1, total: 3 });
  expect(await cleanupOldBundles(updater, new Set())).toEqual({ cleaned: 0, failed: 0, total: 0 });
  expect(tries).toHaveLength(6);
});
