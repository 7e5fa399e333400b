/*
 * Shows what a game day costs in a small box, as long as a stored setting turns it on. Changing
 * the setting fires an event on the window, which makes its readers look at the storage again.
 * While mounted, the box raises a flag on perfWindow and fetches the figures left there twice a
 * second.
 */
import { useEffect, useState, useSyncExternalStore } from 'react';
import { followSetting } from '../../app/follow-setting';
import { readStored, writeStored } from '../../platform/storage';
import { type PerfStats, perfWindow } from '../../runtime/perf-stats';
import { IconButton } from '../kit/IconButton';

const OVERLAY_KEY = 'debugPerfOverlay';
const CHANGED = 'debugSettingsChanged';
const POLL_MS = 500;
const SHOWN_SECTIONS = 4;

/**
 * Created once, outside the hook: with a new function on each render, useSyncExternalStore would
 * subscribe afresh each time.
 */
const follow = followSetting(CHANGED);

export const usePerfOverlay = (): boolean => useSyncExternalStore(follow, () => readStored(OVERLAY_KEY)) === 'true';

export function switchPerfOverlay(on: boolean): void {
  // Written before the event goes out, because the listeners read the storage in answer to it.
  writeStored(OVERLAY_KEY, String(on));
  window.dispatchEvent(new Event(CHANGED));
}

/** For developers: what a day costs. */
export function PerfOverlay() {
  return usePerfOverlay() ? <Figures /> : null;
}

/**
 * 12.34 reads "12.3 ms"; a missing figure and 0 both read "-".
 */
const time = (ms: number | undefined): string => (ms ? `${ms.toFixed(1)} ms` : '-');

function Figures() {
  const [stats, setStats] = useState<PerfStats>();
  const [isClosed, setIsClosed] = useState(false);
  useEffect(() => {
    // The loop measures only while somebody looks.
    perfWindow.__PERF_LOG = true;
    const timer = setInterval(() => setStats(perfWindow.__PERF_STATS), POLL_MS);
    // Without this the flag would stay raised and the timer would go on after the box is gone.
    return () => {
      perfWindow.__PERF_LOG = false;
      clearInterval(timer);
    };
  }, []);
  if (isClosed) return null;
  const { day = '-', totalMs, simMs, applyMs, otherMs, nations = '-', overseas = '-', foreign = '-' } = stats ?? {};
  return (
    <aside
      aria-label="性能监控"
      className="layer-popover fixed top-16 right-3 rounded-lg border border-white/20 bg-ink/90 py-1 pr-1 pl-3 font-mono text-2xs whitespace-pre text-parchment"
    >
      <div className="flex items-center justify-between font-bold text-gold">
        PERF
        <IconButton compact icon="X" label="关闭" size={14} onClick={() => setIsClosed(true)} />
      </div>
      <p>{`day: ${day}
total: ${time(totalMs)}
sim: ${time(simMs)}
apply: ${time(applyMs)}
nations: ${nations}
overseas: ${overseas}
foreign: ${foreign}
other: ${time(otherMs)}`}</p>
      {listSections(stats?.sections).map(([name, ms]) => (
        <p key={name}>{`${name}: ${time(ms)}`}</p>
      ))}
    </aside>
  );
}

/** The costliest parts of the day, with their milliseconds. */
function listSections(sections: PerfStats['sections'] = null): [string, number][] {
  // Drops sections without a positive, finite time before sorting: { a: 0, b: 3, c: 12 } gives c,
  // then b.
  return Object.entries(sections ?? {})
    .filter(([, ms]) => Number.isFinite(ms) && ms > 0)
    .sort(([, one], [, other]) => other - one)
    .slice(0, SHOWN_SECTIONS);
}
