/*
 * Catches errors thrown while the tree below is drawn and puts a crash page in its place. React
 * first calls getDerivedStateFromError, which switches the page, then componentDidCatch, which
 * writes the record and adds it to the state. The crash page offers a plain reload or one that
 * first removes cached keys from localStorage. Errors in event handlers and timers don't reach a
 * boundary like this one.
 */
import { Component, type ErrorInfo, type ReactNode } from 'react';
import { type PageCrashRecord, recordRenderCrash } from '../../app/crash-diagnostics';
import { now } from '../../platform/clock';
import { ACHIEVEMENT_PROGRESS_KEY, ACHIEVEMENTS_KEY } from '../../state/achievements-store';
import { AUTOSAVE_KEY, LEGACY_SAVE_KEY, listManualSlots } from '../../state/save-address';
import { Button } from '../kit/Button';

interface CrashState {
  /**
   * Kept apart from error, since anything can be thrown, even null or undefined.
   */
  hasError: boolean;
  error: unknown;
  /**
   * Null until componentDidCatch has run, so the crash page must be able to do without it.
   */
  crashRecord: PageCrashRecord | null;
}

/** Stands around the whole game. A screen that can't be drawn leaves a record, and the player a way back. */
export class AppErrorBoundary extends Component<{ children: ReactNode }, CrashState> {
  override state: CrashState = { hasError: false, error: null, crashRecord: null };

  /**
   * Runs while React is drawing, so it may only return state. Writing the record is a side effect
   * and waits for componentDidCatch.
   */
  static getDerivedStateFromError(error: unknown): Partial<CrashState> {
    return { hasError: true, error };
  }

  override componentDidCatch(error: unknown, { componentStack }: ErrorInfo): void {
    this.setState({ crashRecord: recordRenderCrash(error, componentStack) });
  }

  /**
   * Nothing sets hasError back, so the crash page stays until the page is loaded anew.
   */
  override render() {
    const { hasError, error, crashRecord } = this.state;
    return hasError ? <CrashPage error={error} record={crashRecord} /> : this.props.children;
  }
}

const reload = (): void => location.reload();

/** What begins like a switch of the save path but is the player's. */
const KEPT: readonly string[] = [
  ...listManualSlots().map(({ key }) => key),
  AUTOSAVE_KEY,
  LEGACY_SAVE_KEY,
  ACHIEVEMENTS_KEY,
  ACHIEVEMENT_PROGRESS_KEY,
];

/** Forgets what may keep the game from starting; every save stays. */
export function clearCachedSwitches(): void {
  // Browsers may refuse localStorage altogether, and then even reading its length throws.
  // Swallowing that lets resetAndReload go on to the reload.
  try {
    // All keys are gathered before any is removed: a removal shifts the indexes, and a loop that
    // did both would skip keys.
    const keys = Array.from({ length: localStorage.length }, (_, at) => localStorage.key(at) ?? '');
    // A key goes if it begins with qel_save_ or qel_game_ and isn't in KEPT. A new kind of player
    // data under either prefix must be added to KEPT, or this deletes it.
    for (const key of keys) if (/^qel_(save|game)_/.test(key) && !KEPT.includes(key)) localStorage.removeItem(key);
  } catch {
    // The page is loaded anew in any case.
  }
}

function resetAndReload(): void {
  clearCachedSwitches();
  reload();
}

function CrashPage({ error, record }: { error: unknown; record: PageCrashRecord | null }) {
  // Anything thrown that isn't an Error, and an Error with an empty message, gets the general
  // text.
  const message = (error instanceof Error && error.message) || '未知错误';
  return (
    <div className="layer-tooltip fixed inset-0 flex items-center justify-center overflow-y-auto bg-ink p-4">
      <main className="glass-solid w-full max-w-[30rem] rounded-2xl border border-gold/40 p-6 text-center shadow-dialog">
        <p className="text-5xl">⚠️</p>
        <h1 className="mt-3 font-display text-xl font-bold text-gold-bright">游戏遇到了问题</h1>
        <p className="mt-2 leading-relaxed text-parchment">
          别担心，你的存档是安全的。
          <br />
          崩溃信息已自动记录，下次启动会上报。
        </p>
        <div className="my-4 max-h-40 overflow-y-auto rounded-lg bg-ink/60 p-3 text-left font-mono text-xs leading-relaxed break-words text-caption">
          <p>时间：{new Date(record?.timestamp ?? now()).toLocaleString('zh-CN')}</p>
          <p>错误：{message}</p>
          {record?.memoryMB ? <p>内存：{record.memoryMB} MB</p> : null}
          {record && <p>版本：{record.appVersion}</p>}
        </div>
        <div className="flex gap-2">
          <Button onClick={reload} className="flex-1">
            重新加载
          </Button>
          <Button variant="secondary" onClick={resetAndReload} className="flex-1">
            清除缓存重载
          </Button>
        </div>
      </main>
    </div>
  );
}
