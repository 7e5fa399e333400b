import { readStored, writeStored } from './storage';

export const PERFORMANCE_MODE_KEY = 'qel_performance_mode';
export const PERFORMANCE_MODES = { AUTO: 'auto', HIGH: 'high', LOW: 'low' } as const;
export type PerformanceMode = (typeof PERFORMANCE_MODES)[keyof typeof PERFORMANCE_MODES];

/** Renderer names of graphics chips that carry every effect. */
const STRONG_RENDERERS = [
  'rtx 30',
  'rtx 40',
  'rtx 50',
  'rx 6',
  'rx 7',
  'arc a7',
  'apple m1',
  'apple m2',
  'apple m3',
  'apple m4',
  'adreno 8',
  'mali-g9',
];

let lowPerformanceFlag: boolean | undefined;
let mobileDeviceFlag: boolean | undefined;

const hasPage = (): boolean => typeof window !== 'undefined' && typeof navigator !== 'undefined';

export function isMobileDevice(): boolean {
  if (!hasPage()) return false;
  if (mobileDeviceFlag === undefined) {
    const touch = navigator.maxTouchPoints > 0 || 'ontouchstart' in window;
    mobileDeviceFlag =
      /android|iphone|ipad|ipod|mobile|tablet/.test(navigator.userAgent.toLowerCase()) ||
      (touch && window.innerWidth < 1024);
  }
  return mobileDeviceFlag;
}

/** Whether the device should run without the costly visual effects. */
export function detectLowPerformance(): boolean {
  if (!hasPage() || isMobileDevice()) return true;
  if (window.matchMedia?.('(prefers-reduced-motion: reduce)').matches) return true;
  const cores = navigator.hardwareConcurrency ?? 0;
  const memory = (navigator as { deviceMemory?: number }).deviceMemory ?? 0;
  if (cores < 8) return true;
  return memory < 8 && !hasStrongRenderer();
}

function hasStrongRenderer(): boolean {
  try {
    const gl = document.createElement('canvas').getContext('webgl');
    const info = gl?.getExtension('WEBGL_debug_renderer_info');
    if (!gl || !info) return false;
    const name = String(gl.getParameter(info.UNMASKED_RENDERER_WEBGL)).toLowerCase();
    return STRONG_RENDERERS.some((part) => name.includes(part));
  } catch {
    return false;
  }
}

export function applyLowPerfClass(low: boolean): void {
  if (typeof document !== 'undefined') document.documentElement.classList.toggle('low-perf-mode', low);
}

export function isPerformanceMode(value: unknown): value is PerformanceMode {
  return value === 'auto' || value === 'high' || value === 'low';
}

export function readPerformanceMode(): PerformanceMode {
  const stored = readStored(PERFORMANCE_MODE_KEY);
  return isPerformanceMode(stored) ? stored : PERFORMANCE_MODES.AUTO;
}

export function storePerformanceMode(mode: PerformanceMode): void {
  writeStored(PERFORMANCE_MODE_KEY, mode);
}

/** Settles the decision for a mode, publishes it to the styles and to `isLowPerformanceActive`. */
export function settlePerformanceMode(mode: PerformanceMode): boolean {
  lowPerformanceFlag = mode === 'low' || (mode === 'auto' && detectLowPerformance());
  applyLowPerfClass(lowPerformanceFlag);
  return lowPerformanceFlag;
}

/** The decision for this page; the first call makes it from the stored mode. */
export function initPerformanceMode(): boolean {
  return lowPerformanceFlag ?? settlePerformanceMode(readPerformanceMode());
}

/** Read by the loop for every day: in low mode the scheduled steps of the world are stretched. */
export const isLowPerformanceActive = initPerformanceMode;
