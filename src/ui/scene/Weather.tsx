import { useState } from 'react';
import { getCloudColour } from './sky';
import { useDayPhase } from './use-day-phase';

/** The wind of a cloud or a shower, for as long as it lasts: half as strong as usual, up to twice. */
const useWind = (): number => useState(() => 0.5 + 1.5 * Math.random())[0];

const CLOUDS = [
  { y: 26, seconds: 60, begin: 0 },
  { y: 40, seconds: 45, begin: -10 },
];

export function Clouds({ started, isDark }: { started: number | undefined; isDark: boolean }) {
  const wind = useWind();
  const color = useDayPhase(started, getCloudColour);
  return (
    <g opacity="0.75">
      {CLOUDS.map(({ y, seconds, begin }) => (
        <g key={y}>
          <animateTransform
            attributeName="transform"
            type="translate"
            values={`-50 ${y};250 ${y}`}
            dur={`${(seconds / wind).toFixed(1)}s`}
            begin={`${begin}s`}
            repeatCount="indefinite"
          />
          <path d="M0 8 A6 6 0 0 1 6 1 A8 8 0 0 1 20 0 A7 7 0 0 1 32 8Z" fill={isDark ? '#78909c' : color} />
        </g>
      ))}
    </g>
  );
}

/** Evenly scattered, so that a shower looks the same all over. */
export function Falling({ count, isSnow }: { count: number; isSnow: boolean }) {
  const drift = 10 * useWind();
  return Array.from({ length: count }, (_, at) => {
    const x = ((at * 73) % 240) - 20;
    const seconds = isSnow ? 3 + (at % 5) * 0.4 : 0.5 + (at % 4) * 0.08;
    return (
      // biome-ignore lint/suspicious/noArrayIndexKey: the drops never change places
      <g key={at}>
        <animateTransform
          attributeName="transform"
          type="translate"
          values={`${x} -10;${(x + drift).toFixed(1)} 150`}
          dur={`${seconds}s`}
          begin={`${-((at * 7) % 10) / 5}s`}
          repeatCount="indefinite"
        />
        {isSnow ? (
          <circle r={0.6 + (at % 3) * 0.3} fill="#fff" fillOpacity="0.9" />
        ) : (
          <path d={`M0 0 L${(drift / 7).toFixed(1)} 7`} stroke="#90caf9" strokeWidth="0.5" strokeOpacity="0.7" />
        )}
      </g>
    );
  });
}
