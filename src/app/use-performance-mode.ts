/*
 * Keeps the chosen performance mode and the low-performance decision drawn from it in one store,
 * so that all components using the hook agree. setPerformanceMode stores a new choice and settles
 * it at once. While the mode is 'auto', each mounted user of the hook also settles it again when
 * the system's reduced-motion wish changes.
 */
import { useEffect } from 'react';
import { create } from 'zustand';
import {
  initPerformanceMode,
  isPerformanceMode,
  type PerformanceMode,
  readPerformanceMode,
  settlePerformanceMode,
  storePerformanceMode,
} from '../platform/performance-mode';

/** One decision for the whole page. */
const useDecision = create(() => ({
  performanceMode: readPerformanceMode(),
  isLowPerformanceMode: initPerformanceMode(),
}));

function setPerformanceMode(mode: PerformanceMode): void {
  if (!isPerformanceMode(mode)) {
    console.warn('Unknown performance mode:', mode);
    return;
  }
  storePerformanceMode(mode);
  useDecision.setState({ performanceMode: mode, isLowPerformanceMode: settlePerformanceMode(mode) });
}

export function usePerformanceMode() {
  const { performanceMode, isLowPerformanceMode } = useDecision();
  useEffect(() => {
    // A fixed mode doesn't follow the system's wish, so nothing is watched; the effect runs again
    // when the mode changes.
    if (performanceMode !== 'auto') return;
    const wish = window.matchMedia('(prefers-reduced-motion: reduce)');
    const decide = () => useDecision.setState({ isLowPerformanceMode: settlePerformanceMode('auto') });
    wish.addEventListener('change', decide);
    return () => wish.removeEventListener('change', decide);
  }, [performanceMode]);
  return { performanceMode, isLowPerformanceMode, setPerformanceMode };
}
