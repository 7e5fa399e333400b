/*
 * Sends games out through the store's export methods and back in through its import methods, and
 * checks that the same country arrives or, when the text is refused, that nothing changes. The
 * browser around the store is stubbed: the clipboard, the phone's share function, and a device
 * with limited room. An import is looked for in two places, the running state and the first slot,
 * because it has to be both played and stored. Each test begins with clearDevice, since a leftover
 * save or record of an opening would change what the next visit loads.
 */
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { device } from '../testing/device';
import { game } from '../testing/game';
import { clearDevice } from '../testing/saves';
import { createGameStore, type GameStore } from './game-store';
import { locateSave } from './save-address';
import { buildSavePayload } from './save-format';
import { initializeGameOnMount } from './start-up';
import { createExportName, maskSavePayload, unmaskSavePayload } from './transfer';

const FIRST_SLOT = locateSave({ slotIndex: 0 }).key;
const AUTO = locateSave({ slotIndex: -1 }).key;
const bytes = (text: string): Uint8Array => new TextEncoder().encode(text);

beforeEach(clearDevice);

/** What the page's clipboard holds after an export. */
async function copyOut(store: GameStore): Promise<string> {
  // Shared by both stubs, so an import called without text later reads exactly what the export
  // wrote.
  let copied = '';
  vi.stubGlobal('navigator', {
    clipboard: {
      async writeText(text: string) {
        copied = text;
      },
      readText: async () => copied,
    },
  });
  await store.exportSaveToClipboard();
  return copied;
}

describe('a save that travels', () => {
  it('is the same country on the other side, by text and by file', async () => {
    const text = await copyOut(game({ daysElapsed: 88, empireName: '大夏<b>', buildings: { farm: 4 } }));
    // Array comparison also fixes the order in which the wrapper's fields are written.
    expect(Object.keys(JSON.parse(text))).toEqual(['format', 'obfuscated', 'data', 'updatedAt']);
    const here = { daysElapsed: 88, empireName: '大夏<b>', buildings: { farm: 4 }, isPaused: true };
    // The spaces and the line break around the text must be trimmed off, and the call without text
    // has to fetch it from the clipboard.
    const imports: ((store: GameStore) => Promise<boolean>)[] = [
      (store) => store.importSaveFromText(` ${text}\n`),
      (store) => store.importSaveFromText(),
      (store) => store.importSaveFromBinary(bytes(text)),
      (store) => store.importSaveFromBinary(new Blob([text])),
    ];
    for (const bring of imports) {
      const store = game();
      // Slot 0 is filled first, so each import has to replace a save that already lies there.
      await store.saveGame({ slotIndex: 0 });
      expect(await bring(store)).toBe(true);
      expect(store.getState()).toMatchObject(here);
      // Clears the country from memory, so the second comparison can only pass if the import
      // reached slot 0.
      store.replaceGame();
      await store.loadGame({ slotIndex: 0 });
      expect(store.getState()).toMatchObject(here);
    }
  });

  it('comes in the bare form of old exports too, with its days as text', async () => {
    const store = game();
    // Without a wrapper the object itself is the payload. Its day count is text and becomes the
    // number 120, and its empty list of nations is filled up.
    const old = { resources: { food: 5 }, daysElapsed: '120', nations: [] };
    await store.importSaveFromText(JSON.stringify(old));
    expect(store.getState()).toMatchObject({ daysElapsed: 120, resources: { food: 5 } });
    expect(store.getState().nations).toHaveLength(57);
  });

  it('opens at the next visit, until the game that went on from it is saved', async () => {
    // A new store for each visit, because start-up remembers the stores it has begun and does
    // nothing for them a second time.
    const nextVisit = async () => {
      const page = createGameStore();
      await initializeGameOnMount(page);
      return page.getState().daysElapsed;
    };
    let time = Date.now();
    // Each reading is one millisecond later than the one before, so saves and openings that follow
    // each other do not tie.
    vi.spyOn(Date, 'now').mockImplementation(() => (time += 1));
    const store = game({ daysElapsed: 99 });
    await store.saveGame({ slotIndex: 4 });
    // One device wrote its save a year ago, the clock of the other is a year ahead.
    for (const distance of [-3e10, 3e10]) {
      // The old save wins only through the record of its opening. The one from the future has its
      // updatedAt cut down to the present, otherwise it would also beat slot 4 after that was
      // opened again.
      const old = { ...buildSavePayload(game({ daysElapsed: 30 }).getState()), updatedAt: Date.now() + distance };
      await store.importSaveFromText(JSON.stringify(old));
      expect(await nextVisit()).toBe(30);
      await store.loadGame({ slotIndex: 4 });
      expect(await nextVisit()).toBe(99);
    }
    store.setDaysElapsed(100);
    // This save is written later than slot 4 was opened, so it takes the lead without having been
    // opened itself.
    await store.saveGame({ slotIndex: 5 });
    expect(await nextVisit()).toBe(100);
  });

  it('survives its mask whatever it holds', () => {
    // 70,000 characters are more than two chunks of 0x8000 (32,768), so the mask has to join its
    // pieces correctly. The name brings characters of several bytes.
    const payload = { empireName: '🏛️ \u0000 "大夏"', logs: ['x'.repeat(70_000)] };
    expect(unmaskSavePayload(maskSavePayload(payload))).toEqual(payload);
  });

  // Slash and space each become one underscore, a name is cut after 20 characters, and an empty
  // one takes its hyphen with it.
  it.each([
    ['A/B C', 'qel-save-A_B_C-2026-03-01T08-05-09-042Z.qelsave'],
    ['', 'qel-save-2026-03-01T08-05-09-042Z.qelsave'],
    ['国'.repeat(30), `qel-save-${'国'.repeat(20)}-2026-03-01T08-05-09-042Z.qelsave`],
  ])('is called after its empire: "%s"', (name, file) => {
    // Months count from 0 in Date.UTC, so 2 is March.
    expect(createExportName(name, Date.UTC(2026, 2, 1, 8, 5, 9, 42))).toBe(file);
  });
});

describe('an export from the phone application', () => {
  it.each<[name: string, shareFile: () => Promise<boolean>, isExported: boolean, isCopied: boolean, line: string]>([
    ['is told when it is shared', async () => true, true, false, '📤 存档已导出！'],
    ['is over when the player cancels', () => Promise.reject(new Error('Share canceled')), false, false, '欢迎'],
    ['goes to the clipboard when sharing fails', () => Promise.reject(new Error('no space')), true, true, '📋'],
    ['goes there too where nothing can be shared', async () => false, true, true, '📋'],
  ])('%s', async (_, shareFile, isExported, isCopied, line) => {
    const writeText = vi.fn(async () => {});
    // An empty object is enough for the check that a document exists. The phone's way builds no
    // elements as long as the clipboard accepts the text.
    vi.stubGlobal('document', {});
    vi.stubGlobal('navigator', { clipboard: { writeText } });
    vi.stubGlobal('__QEL_PHONE__', { shareFile });
    vi.spyOn(console, 'warn').mockImplementation(() => {});
    const store = game();
    expect(await store.exportSaveToBinary()).toBe(isExported);
    // A cancelled share must end the export, and the clipboard stays as it was.
    expect(writeText).toHaveBeenCalledTimes(isCopied ? 1 : 0);
    expect(store.getState().logs[0]).toContain(line);
    vi.unstubAllGlobals();
    vi.restoreAllMocks();
  });
});

describe('what is no save', () => {
  const save = JSON.stringify(buildSavePayload(game().getState()));
  // Four more characters of base64 are three more bytes, which push the rest out of step with the
  // mask. A "#" is not base64 at all, so it fails one step earlier.
  const wrapped = JSON.stringify({ obfuscated: true, data: maskSavePayload({ resources: {}, daysElapsed: 3 }) });

  it.each([
    '',
    'null',
    '{}',
    '[]',
    '"save"',
    '{"resources":{}}',
    '{"resources":[],"daysElapsed":3}',
    '{"resources":{},"daysElapsed":"soon"}',
    '{"resources":{},"daysElapsed":""}',
    '{"resources":{},"daysElapsed":null}',
    save.slice(0, -20),
    wrapped.replace('"data":"', '"data":"AAAA'),
    wrapped.replace('"data":"', '"data":"#'),
    save.replace('"saveFormatVersion":2', '"saveFormatVersion":3'),
    '{"format":3,"obfuscated":true,"data":"written in another way"}',
  ])('changes neither the running game nor a slot: %.60s', async (text) => {
    const stored = device({ [FIRST_SLOT]: 'an older save' });
    const store = game({ daysElapsed: 9 });
    const before = store.getState();
    await expect(store.importSaveFromText(text)).rejects.toThrow();
    await expect(store.importSaveFromBinary(bytes(text))).rejects.toThrow();
    // The logs are left out because each refused import adds a line of its own.
    expect({ ...store.getState(), logs: [] }).toEqual({ ...before, logs: [] });
    expect([...stored]).toEqual([[FIRST_SLOT, 'an older save']]);
    // The two newest lines belong to the two imports. No Latin letter may follow, so a parser's
    // English message cannot reach the player.
    for (const line of store.getState().logs.slice(0, 2)) expect(line).toMatch(/^❌ 导入[^a-z]+$/i);
  });
});

describe('an import that finds hardly any room', () => {
  beforeEach(() => vi.stubGlobal('indexedDB', undefined));

  it('is stored without its histories, and played whole', async () => {
    const logs = Array.from({ length: 60 }, () => '记'.repeat(2000));
    const text = JSON.stringify(buildSavePayload(game({ logs, daysElapsed: 40 }).getState()));
    // The room is 1000 characters short of the whole text, while the logs alone take 120,000. The
    // first attempt must fail and the trimmed one fits.
    const stored = device({}, text.length - 1000);
    const store = game();
    await store.importSaveFromText(text);
    expect(stored.get(FIRST_SLOT)).toContain('"daysElapsed":40');
    expect(store.getState().logs).toContain('⚠️ 存储空间不足，已使用精简数据导入。');
    // The game is restored from the full payload, so the entry is there although the stored copy
    // was trimmed.
    expect(store.getState().logs).toContain(logs[0]);
  });

  it('gives the auto-save back when even that does not help', async () => {
    const stored = device({ [AUTO]: 'the auto-save' }, 60);
    const store = game({ daysElapsed: 9 });
    // The name alone has 100 characters against room for 60, so removing the auto-save cannot make
    // the import fit.
    const text = JSON.stringify({ resources: {}, daysElapsed: 3, empireName: 'x'.repeat(100) });
    await expect(store.importSaveFromText(text)).rejects.toThrow('存储空间已满');
    expect([...stored]).toEqual([[AUTO, 'the auto-save']]);
    expect(store.getState().daysElapsed).toBe(9);
  });
});
