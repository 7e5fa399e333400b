import { Shimmer } from './Sprites';
import { HORIZON, placeSun } from './sky';
import { useDayPhase } from './use-day-phase';

// What shows that a realm does well.

export const Glow = ({ id }: { id: string }) => (
  <>
    <defs>
      <radialGradient id={`${id}-glow`}>
        <stop offset="0" stopColor="#ffd54f" stopOpacity="0.5" />
        <stop offset="1" stopColor="#ffd54f" stopOpacity="0" />
      </radialGradient>
    </defs>
    <circle cx="100" cy="90" r="60" fill={`url(#${id}-glow)`} fillOpacity="0.6">
      <Shimmer />
    </circle>
  </>
);

export const Birds = ({ count }: { count: number }) =>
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

/** A laden animal on the road to the market. */
export const Caravan = () => (
  <g>
    <animateTransform
      attributeName="transform"
      type="translate"
      values="-30 94;230 94"
      dur="30s"
      repeatCount="indefinite"
    />
    <path d="M-5 0 V-4 M-3 0 V-4 M3 0 V-4 M5 0 V-4 M5 -5.5 L8 -9 H10" stroke="#8d6e63" strokeWidth="1.1" fill="none" />
    <rect x="-6" y="-6.5" width="12" height="3.4" rx="1.6" fill="#8d6e63" />
    <path d="M-4.4 -6 V-9.6 H0 V-6Z M0.4 -6 V-8.8 H3.8 V-6Z" fill="#d84315" />
    <path d="M-4.4 -8 H0 M0.4 -7.6 H3.8" stroke="#ffd54f" strokeWidth="0.5" />
  </g>
);

const SPARKLES = [45, 62, 78, 91, 105, 120, 138, 154];

/** Silver that changes hands on the road. */
export const Sparkles = () =>
  SPARKLES.map((x, at) => (
    <g key={x}>
      <Sparkle x={x} radius={0.9} color="#ffd54f" begin={at * 0.3} />
      <Sparkle x={x + 5} radius={0.5} color="#fff176" begin={at * 0.3 + 0.15} />
    </g>
  ));

const Sparkle = ({ x, radius, color, begin }: { x: number; radius: number; color: string; begin: number }) => (
  <circle cx={x} cy="95" r={radius} fill={color} fillOpacity="0">
    <animate attributeName="cy" values="95;78" dur="2.4s" begin={`${begin}s`} repeatCount="indefinite" />
    <animate attributeName="fill-opacity" values="0;1;0" dur="2.4s" begin={`${begin}s`} repeatCount="indefinite" />
  </circle>
);

/** As the sky draws it. */
const SUN_RADIUS = 7;
/** Where on the ground the sun's rays point. */
const RAY_ENDS = [30, 100, 170];

/** The sun shines on a happy country. */
export function SunRays({ id, started }: { id: string; started: number | undefined }) {
  const phase = useDayPhase(started, Number);
  const { x, y } = placeSun(phase);
  if (y >= HORIZON) return null;
  return (
    <>
      <defs>
        {/* Brightest at the sun, gone at the end and at the sides. */}
        <radialGradient id={`${id}-ray`} fx="0.04" fy="0.5">
          <stop offset="0" stopColor="#fff3c4" stopOpacity="0.65" />
          <stop offset="1" stopColor="#fff3c4" stopOpacity="0" />
        </radialGradient>
      </defs>
      {/* They pale as the sun nears the horizon. */}
      <g opacity={Math.min(1, (HORIZON - y) / 30)}>
        {RAY_ENDS.map((end) => {
          const [across, down] = [end - x, 100 - y];
          const degrees = (Math.atan2(down, across) * 180) / Math.PI;
          const half = (Math.hypot(across, down) - SUN_RADIUS) / 2;
          return (
            <g key={end} transform={`translate(${x} ${y}) rotate(${degrees}) translate(${SUN_RADIUS} 0)`}>
              <ellipse cx={half} rx={half} ry="9" fill={`url(#${id}-ray)`}>
                <Shimmer />
              </ellipse>
            </g>
          );
        })}
      </g>
    </>
  );
}
