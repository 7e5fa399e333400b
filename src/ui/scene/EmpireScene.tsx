/*
 * Draws the realm as one layered SVG, later layers over earlier ones. A few coarse figures are
 * read from the game state, and season, epoch and a repeated roll of the dice turn them into
 * palette, look and weather for the layers. One moment, `started`, is shared by the layers that
 * follow the day and by the SVG's own animation clock; when it is undefined the picture stands
 * still. The clock either runs freely, when the scene is live, or is paused and moved on in steps.
 */
import { memo, useEffect, useId, useMemo, useRef, useState } from 'react';
import { usePerformanceMode } from '../../app/use-performance-mode';
import { getCalendarDate } from '../../content/calendar';
import { EPOCHS } from '../../content/epochs';
import type { GameState } from '../../state/game-state';
import { useGameValue } from '../../state/use-game-state';
import { Landscape } from './Landscape';
import { Haze, LowerEdge } from './Light';
import { Settlement, Shimmer } from './Sprites';
import {
  drawWalkers,
  GRASS,
  GREEN,
  getProsperity,
  getWeather,
  placeBuildings,
  placeHouses,
  sortByDepth,
} from './scene-layout';
import { getEpochSceneStyle, getSeasonPalette, WINTER } from './scene-styles';
import { getFadingSky, placeMoon, placeSun } from './sky';
import { onEachStep } from './steps';
import { useDayPhase } from './use-day-phase';
import { Birds, Caravan, Glow, Sparkles, SunRays } from './Wealth';
import { Clouds, Falling } from './Weather';

/** The weather is drawn anew after so many milliseconds. */
const WEATHER_LASTS = 15_000;

/** Only what shows: the picture isn't drawn again for a single citizen or coin. */
const readRealm = ({ daysElapsed, population, stability, resources, epoch, buildings, empireName }: GameState) => {
  const { season, year } = getCalendarDate(daysElapsed);
  // A realm without a silver entry counts as having 0, so it gets neither sparkles nor a caravan.
  const wealth = resources.silver ?? 0;
  const prosperity = getProsperity(wealth, stability, population);
  // The figures are cut down to steps that can be seen: 801 and 900 silver give the same flags,
  // and 75 and 400 citizens the same `people`. Prosperity of 70 gives no birds, 71 gives
  // floor(3.55) = 3 and 100 gives 5, so a flock never has just one or two.
  return {
    season,
    year,
    epoch,
    buildings,
    empireName,
    /** More of them fill no more houses. */
    people: Math.min(population, 75),
    stability: Math.round(stability),
    birds: prosperity > 70 ? Math.floor(prosperity / 20) : 0,
    hasSparkles: wealth > 800,
    hasCaravan: wealth > 1000,
  };
};

/** Colours change in steps too: a smooth transition would have the picture drawn at every frame. */
const COLOURS_FADE =
  '[&_*]:transition-[fill,stroke,stop-color] [&_*]:duration-3000 [&_*]:ease-[steps(20)] [&>rect]:transition-[fill,opacity]';

/**
 * A living picture of the realm: its age and season, its houses and people, its wealth and its moods. On devices that
 * run without costly effects it stands still.
 */
export function EmpireScene({ isLive = false }: { isLive?: boolean }) {
  const { season, year, epoch, buildings, empireName, people, stability, birds, hasSparkles, hasCaravan } =
    useGameValue(readRealm);
  // The id goes into `url(#…)` references and is shared by the gradients of this picture; the
  // colons React may put into it are taken out to keep those references plain.
  const id = useId().replaceAll(':', '');
  const isStill = usePerformanceMode().isLowPerformanceMode;
  // Read once and kept while the component is mounted, so a change of performance mode doesn't set
  // the clock back to zero.
  const [mounted] = useState(() => performance.now());
  const started = isStill ? undefined : mounted;
  // The middle value holds until the first roll, 15 seconds after mounting. In still mode there
  // are no new rolls and the last one stays.
  const [weatherRoll, setWeatherRoll] = useState(0.5);
  useEffect(() => {
    if (isStill) return;
    const timer = setInterval(() => setWeatherRoll(Math.random()), WEATHER_LASTS);
    return () => clearInterval(timer);
  }, [isStill]);
  const picture = useRef<SVGSVGElement>(null);
  // The SVG clock has three states: free when live, paused and stepped when not live, and paused
  // for good while the picture is still. A change of either dependency first ends the old
  // stepping.
  useEffect(() => {
    const svg = picture.current;
    if (!svg) return;
    // This must come before the pause below, and it undoes a pause left by an earlier run. The
    // call returns nothing, so there is no cleanup here.
    if (isLive && started !== undefined) return svg.unpauseAnimations();
    svg.pauseAnimations();
    if (started === undefined) return;
    // What `onEachStep` returns becomes the cleanup of the effect. The SVG clock counts in
    // seconds: mounted at 2000 ms and now at 5500 ms, it is set to 3.5.
    return onEachStep(() => svg.setCurrentTime((performance.now() - started) / 1000));
  }, [isLive, started]);
  const palette = getSeasonPalette(season);
  const look = getEpochSceneStyle(epoch);
  const isWinter = season === WINTER;
  const weather = getWeather({ stability, weatherRoll, isWinter });
  // Birds stand for prosperity above 70, so glow, birds and sun rays come and go together.
  const isProsperous = birds > 0;
  // The grass is added after the sorting and so lies in front of the rest. Keeping the same array
  // between weather rolls matters, as the memo of `Settlement` compares it by identity.
  const elements = useMemo(
    () => [...sortByDepth(placeBuildings(buildings), placeHouses(people), GREEN, drawWalkers(people)), ...GRASS],
    [buildings, people],
  );
  // The sky stays outside the group with the slow colour change, because it has fades of its own.
  // The last rectangle darkens an unstable realm: stability 30 gives (70 − 30) / 200 = 0.2, and
  // from 70 upwards it is invisible.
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
        <Sky id={id} started={started} />
        <g className={isStill ? undefined : COLOURS_FADE}>
          <Landscape id={id} palette={palette} look={look} epoch={epoch} population={people} />
          <rect width="200" height="150" fill={look.tint} />
          {isProsperous && (
            <>
              <Glow id={id} />
              <Birds count={birds} />
            </>
          )}
          {hasCaravan && <Caravan />}
          {epoch >= 3 && <Flag color={epoch >= 6 ? '#b71c1c' : '#1a237e'} />}
          <Settlement elements={elements} look={look} palette={palette} isWinter={isWinter} started={started} />
          {weather.isCloudy && <Clouds started={started} isDark={weather.isRaining} />}
          {weather.isRaining && <Falling count={50} isSnow={false} />}
          {weather.isSnowing && <Falling count={30} isSnow />}
          {hasSparkles && !weather.isStorm && <Sparkles />}
          {isProsperous && <SunRays id={id} started={started} />}
          <Haze id={id} started={started} />
          <LowerEdge id={id} />
          <rect width="200" height="150" fill="#000" opacity={Math.max(0, 70 - stability) / 200} />
        </g>
      </svg>
      <figcaption className="absolute inset-x-0 top-0 flex items-start justify-between gap-2 bg-linear-to-b from-black/60 to-transparent px-2.5 pt-1.5 pb-4 text-2xs text-white [text-shadow:0_1px_2px_#000,0_0_3px_#000]">
        <span className="shrink-0">
          {`${year}年`}
          <span className="block text-white/90">{EPOCHS[epoch]?.name}</span>
        </span>
        <span className="truncate font-display text-sm font-bold text-gold-bright">{empireName}</span>
        <span className="flex shrink-0 items-center gap-1">
          <span
            className="size-1.5 rounded-full"
            style={{ background: palette.leaves.length === 1 ? palette.leaves[0] : palette.grass }}
          />
          {season}
        </span>
      </figcaption>
    </figure>
  );
}

/**
 * Scattered by remainders, so the stars are the same at each drawing. Star 4 stands at x 244 % 200
 * = 44 and y 148 % 60 = 28 with radius 0.5. The x values must stay distinct, as they serve as
 * keys.
 */
const STARS = Array.from({ length: 15 }, (_, at) => ({
  x: (at * 61) % 200,
  y: (at * 37) % 60,
  r: 0.3 + (at % 3) * 0.2,
}));

const OPACITY_FADES = 'transition-opacity duration-2000 ease-[steps(13)]';

/**
 * Both props are plain values, so a new weather roll doesn't draw the sky again.
 */
const Sky = memo(({ id, started }: { id: string; started: number | undefined }) => {
  // `Number` keeps the phase itself, since the colours and the places of sun and moon are worked
  // out from it.
  const phase = useDayPhase(started, Number);
  const { top, bottom, stars } = getFadingSky(phase);
  const sun = placeSun(phase);
  const moon = placeMoon(phase);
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
        {stars > 0 &&
          STARS.map(({ x, y, r }, at) => (
            <circle key={x} cx={x} cy={y} r={r}>
              <animate
                attributeName="fill-opacity"
                values="0.3;1;0.3"
                dur="3s"
                begin={`${at * 0.2}s`}
                repeatCount="indefinite"
              />
            </circle>
          ))}
      </g>
      <g transform={`translate(${sun.x} ${sun.y})`} opacity={sun.opacity} className={OPACITY_FADES}>
        <circle r="13" fill="#fff59d" fillOpacity="0.3">
          <Shimmer />
        </circle>
        <circle r="10" fill="#fff59d" opacity="0.4" />
        <circle r="7" fill="#ffee58" />
      </g>
      <g transform={`translate(${moon.x} ${moon.y})`} opacity={moon.opacity} className={OPACITY_FADES}>
        <circle r="8" fill="#e3f2fd" opacity="0.15" />
        <circle r="5" fill="#eceff1" />
        <circle cx="2" cy="-1" r="4" fill="#b0bec5" opacity="0.4" />
      </g>
    </>
  );
});

/**
 * Both outlines use the same commands in the same order; without that the browser can't blend one
 * into the other and the flag would jump.
 */
const WAVES = [
  'M30 72 Q35 70 40 72 T46 72 V79 Q41 81 36 79 T30 79Z',
  'M30 72 Q35 74 40 72 T46 72 V79 Q41 77 36 79 T30 79Z',
];

/**
 * The first wave is repeated at the end of the values, so the two-second loop closes without a
 * jerk. The edge at the pole stays at x 30 in both shapes.
 */
const Flag = ({ color }: { color: string }) => (
  <>
    <path d="M30 95 V71" stroke="#4e342e" strokeWidth="0.9" />
    <path d={WAVES[0]} fill={color}>
      <animate attributeName="d" values={[...WAVES, WAVES[0]].join(';')} dur="2s" repeatCount="indefinite" />
    </path>
  </>
);
