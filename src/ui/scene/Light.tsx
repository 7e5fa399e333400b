import { isDay } from './sky';
import { useDayPhase } from './use-day-phase';

// Lies over the finished picture and joins its plain colours, as in the pictures of buildings and events.

/** Warm air between the hills and the town, by day; it comes and goes with the colours of the sky. */
export function Haze({ id, started }: { id: string; started: number | undefined }) {
  const isShown = useDayPhase(started, isDay);
  return (
    <>
      <defs>
        <linearGradient id={`${id}-haze`} x1="0" y1="0" x2="0" y2="1">
          <stop offset="0" stopColor="#ffe0b2" stopOpacity="0" />
          <stop offset="0.4" stopColor="#ffe0b2" stopOpacity="0.3" />
          <stop offset="0.7" stopColor="#ffe0b2" stopOpacity="0.6" />
          <stop offset="1" stopColor="#ffe0b2" stopOpacity="0" />
        </linearGradient>
      </defs>
      <rect y="35" width="200" height="70" fill={`url(#${id}-haze)`} opacity={isShown ? 1 : 0} />
    </>
  );
}

/** The ground darkens towards the viewer. */
export const LowerEdge = ({ id }: { id: string }) => (
  <>
    <defs>
      <linearGradient id={`${id}-edge`} x1="0" y1="0" x2="0" y2="1">
        <stop offset="0" stopColor="#1d0f08" stopOpacity="0" />
        <stop offset="0.5" stopColor="#1d0f08" stopOpacity="0.22" />
        <stop offset="1" stopColor="#1d0f08" stopOpacity="0.7" />
      </linearGradient>
    </defs>
    <rect y="90" width="200" height="60" fill={`url(#${id}-edge)`} />
  </>
);
