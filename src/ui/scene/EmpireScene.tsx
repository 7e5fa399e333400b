import { memo, useEffect, useId, useMemo, useRef, useState } from 'react';
import { usePerformanceMode } from '../../app/use-performance-mode';
import { getCalendarDate } from '../../content/calendar';
import { EPOCHS } from '../../content/epochs';
import type { GameState } from '../../state/game-state';
import { useGameValue } from '../../state/use-game-state';
import { Landscape } from './Landscape';
import { Settlement } from './Sprites';
import {
  drawWalkers,
  getProsperity,
  getSky,
  getWeather,
  PLANTS,
  placeBuildings,
  placeHouses,
  placeSkyBody,
  sortByDepth,
} from './scene-layout';
import { getEpochSceneStyle, getSeasonPalette, WINTER } from './scene-styles';
import { useDayPhase } from './use-day-phase';

/** The weather is drawn anew after so many milliseconds. */
const WEATHER_LASTS = 15_000;

/** Small changes don't move the picture: nobody sees a single citizen or coin. */
const readRealm = ({ daysElapsed, population, stability, resources, epoch, buildings, empireName }: GameState) => {
  const { season, year } = getCalendarDate(daysElapsed);
  const wealth = resources.silver ?? 0;
  return {
    season,
    year,
    epoch,
    buildings,
    empireName,
    people: population < 75 ? population : 75,
    stability: Math.round(stability / 5) * 5,
    wealth: wealth > 2000 ? 2000 : Math.round(wealth / 200) * 200,
  };
};

/** Beside the game the picture moves once a second: drawn at every frame, it would take more than the game. */
const CALM_STEP = 1000;

/** A living picture of the realm: its age and season, its houses and people, its wealth and its moods. */
export function EmpireScene({ isLive = false }: { isLive?: boolean }) {
  const { season, year, epoch, buildings, empireName, people, stability, wealth } = useGameValue(readRealm);
  const id = useId().replaceAll(':', '');
  const [started] = useState(() => performance.now());
  const [weatherRoll, setWeatherRoll] = useState(0.5);
  useEffect(() => {
    const timer = setInterval(() => setWeatherRoll(Math.random()), WEATHER_LASTS);
    return () => clearInterval(timer);
  }, []);
  const picture = useRef<SVGSVGElement>(null);
  const { isLowPerformanceMode } = usePerformanceMode();
  useEffect(() => {
    const svg = picture.current;
    if (!svg) return;
    if (isLive && !isLowPerformanceMode) return svg.unpauseAnimations();
    svg.pauseAnimations();
    if (isLowPerformanceMode) return;
    const timer = setInterval(() => svg.setCurrentTime((performance.now() - started) / 1000), CALM_STEP);
    return () => clearInterval(timer);
  }, [isLive, isLowPerformanceMode, started]);
  const palette = getSeasonPalette(season);
  const look = getEpochSceneStyle(epoch);
  const isWinter = season === WINTER;
  const weather = getWeather({ stability, weatherRoll, isWinter });
  const prosperity = getProsperity(wealth, stability, people);
  const elements = useMemo(
    () => sortByDepth(placeBuildings(buildings), placeHouses(people), PLANTS, drawWalkers(people)),
    [buildings, people],
  );
  return (
    <figure className="relative shrink-0 overflow-hidden rounded-lg border border-gold/40">
      <svg
        ref={picture}
        viewBox="0 0 200 150"
        preserveAspectRatio="xMidYMid slice"
        className="block w-full"
        role="img"
        aria-label="帝国场景"
      >
        <Sky id={id} started={started} isLive={isLive} />
        <Landscape id={id} palette={palette} look={look} epoch={epoch} population={people} />
        <rect width="200" height="150" fill={look.tint} />
        {prosperity > 70 && <Birds count={Math.min(5, Math.floor(prosperity / 20))} />}
        {epoch >= 3 && (
          <path
            d="M30 95 V72 Q35 70 40 72 T46 72 V79 Q41 81 36 79 T30 79"
            fill={epoch >= 6 ? '#b71c1c' : '#1a237e'}
            stroke="#4e342e"
            strokeWidth="0.7"
          />
        )}
        <Settlement elements={elements} look={look} palette={palette} isWinter={isWinter} started={started} />
        {weather.isCloudy && <Clouds isDark={weather.isRaining} />}
        {weather.isRaining && <Falling count={50} isSnow={false} />}
        {weather.isSnowing && <Falling count={30} isSnow />}
        {wealth > 800 && !weather.isStorm && <Sparkles />}
        {stability < 70 && <rect width="200" height="150" fill="#000" opacity={(70 - stability) / 200} />}
      </svg>
      <figcaption className="absolute inset-x-0 top-0 flex items-start justify-between gap-2 bg-linear-to-b from-black/60 to-transparent px-2.5 pt-1.5 pb-4 text-2xs text-white">
        <span>
          {`${year}年`}
          <span className="block text-white/70">{EPOCHS[epoch]?.name}</span>
        </span>
        <span className="truncate font-display text-sm font-bold text-gold-bright">{empireName}</span>
        <span>{season}</span>
      </figcaption>
    </figure>
  );
}

const SUNRISE = 0.2;
const MOONRISE = 0.7;
const STARS = Array.from({ length: 15 }, (_, at) => ({
  x: (at * 61) % 200,
  y: (at * 37) % 60,
  r: 0.3 + (at % 3) * 0.2,
}));

interface SkyProps {
  id: string;
  started: number;
  isLive: boolean;
}

const Sky = memo(({ id, started, isLive }: SkyProps) => {
  const phase = useDayPhase(started, Number);
  const { top, bottom, stars } = getSky(phase);
  const sun = placeSkyBody(phase, SUNRISE);
  const moon = placeSkyBody(phase < 0.5 ? phase + 1 : phase, MOONRISE);
  const glide = isLive ? 'transition-[translate,opacity] duration-1000 ease-linear' : undefined;
  return (
    <>
      <defs>
        <linearGradient id={`${id}-sky`} x1="0" y1="0" x2="0" y2="1">
          <stop offset="0" stopColor={top} />
          <stop offset="1" stopColor={bottom} />
        </linearGradient>
      </defs>
      <rect width="200" height="90" fill={`url(#${id}-sky)`} />
      <g fill="#fff" opacity={stars}>
        {STARS.map(({ x, y, r }) => (
          <circle key={x} cx={x} cy={y} r={r} />
        ))}
      </g>
      <g className={glide} style={{ translate: `${sun.x}px ${sun.y}px` }} opacity={sun.opacity}>
        <circle r="11" fill="#fff59d" opacity="0.35" />
        <circle r="7" fill="#ffee58" />
      </g>
      <g className={glide} style={{ translate: `${moon.x}px ${moon.y}px` }} opacity={moon.opacity}>
        <circle r="8" fill="#e3f2fd" opacity="0.15" />
        <circle r="5" fill="#eceff1" />
        <circle cx="2" cy="-1" r="4" fill="#b0bec5" opacity="0.4" />
      </g>
    </>
  );
});

const Clouds = ({ isDark }: { isDark: boolean }) => (
  <g fill={isDark ? '#78909c' : '#ffffff'} opacity="0.75">
    {[
      { y: 26, seconds: 60, begin: -10 },
      { y: 40, seconds: 45, begin: -30 },
    ].map(({ y, seconds, begin }) => (
      <g key={y}>
        <animateTransform
          attributeName="transform"
          type="translate"
          values={`-50 ${y};250 ${y}`}
          dur={`${seconds}s`}
          begin={`${begin}s`}
          repeatCount="indefinite"
        />
        <path d="M0 8 A6 6 0 0 1 6 1 A8 8 0 0 1 20 0 A7 7 0 0 1 32 8Z" />
      </g>
    ))}
  </g>
);

/** Evenly scattered, so that a shower looks the same all over. */
const Falling = ({ count, isSnow }: { count: number; isSnow: boolean }) =>
  Array.from({ length: count }, (_, at) => {
    const x = ((at * 73) % 240) - 20;
    const seconds = isSnow ? 3 + (at % 5) * 0.4 : 0.5 + (at % 4) * 0.08;
    return (
      // biome-ignore lint/suspicious/noArrayIndexKey: the drops never change places
      <g key={at}>
        <animateTransform
          attributeName="transform"
          type="translate"
          values={`${x} -10;${x + 10} 150`}
          dur={`${seconds}s`}
          begin={`${-((at * 7) % 10) / 5}s`}
          repeatCount="indefinite"
        />
        {isSnow ? (
          <circle r={0.6 + (at % 3) * 0.3} fill="#fff" opacity="0.9" />
        ) : (
          <path d="M0 0 L1.4 7" stroke="#90caf9" strokeWidth="0.5" opacity="0.7" />
        )}
      </g>
    );
  });

const Birds = ({ count }: { count: number }) =>
  Array.from({ length: count }, (_, at) => (
    // biome-ignore lint/suspicious/noArrayIndexKey: the birds are their places in the flock
    <g key={at}>
      <animateTransform
        attributeName="transform"
        type="translate"
        values={`-20 ${24 + 8 * at};220 ${18 + 8 * at}`}
        dur={`${8 + 2 * at}s`}
        begin={`${-3 * at}s`}
        repeatCount="indefinite"
      />
      <path d="M0 0 Q2 -2.4 4 0 Q6 -2.4 8 0" stroke="#263238" strokeWidth="0.7" fill="none" />
    </g>
  ));

const Sparkles = () =>
  [45, 62, 78, 91, 105, 120, 138, 154].map((x, at) => (
    <circle key={x} cx={x} cy="95" r="0.9" fill="#ffd54f" opacity="0">
      <animate attributeName="cy" values="95;78" dur="2.4s" begin={`${at * 0.3}s`} repeatCount="indefinite" />
      <animate attributeName="opacity" values="0;1;0" dur="2.4s" begin={`${at * 0.3}s`} repeatCount="indefinite" />
    </circle>
  ));
