/*
 * Draws the zones side by side on a scale of 0 to 100, with a marker over them at the position of
 * the line. The zone that holds the line stays bright and the others are dimmed.
 */
import { classNames } from '../kit/styles';

export interface LineZone {
  id: string;
  name: string;
  start: number;
  /** The zone ends just before it. */
  end: number;
  owner: 'player' | 'enemy';
}

interface ZoneBarProps {
  /** From one side's rear, 0, to the other's, 100. */
  zones: readonly LineZone[];
  /**
   * On the same scale as the zones; it is used directly as a percentage from the left.
   */
  position: number;
}

/** Where the line of a war stands between two countries. */
export function ZoneBar({ zones, position }: ZoneBarProps) {
  // A border belongs to the zone that starts there: of 35–50 and 50–65, a position of 50 picks the
  // second. At 100 no zone matches, so the last one is taken.
  const here = zones.find(({ start, end }) => position >= start && position < end) ?? zones.at(-1);
  return (
    <div className="relative flex h-7 overflow-hidden rounded-lg border border-white/15">
      {zones.map((zone) => (
        <span
          key={zone.id}
          title={zone.name}
          style={{ width: `${zone.end - zone.start}%` }}
          className={classNames(
            'flex items-center justify-center overflow-hidden border-l border-ink text-2xs whitespace-nowrap text-white first:border-l-0',
            zone.owner === 'player' ? 'bg-blue-600' : 'bg-red-700',
            zone !== here && 'opacity-40',
          )}
        >
          <span className="@max-lg:hidden">{zone.name}</span>
        </span>
      ))}
      <span
        className="absolute inset-y-0 w-1 -translate-x-1/2 bg-gold-bright shadow-glow"
        style={{ left: `${position}%` }}
      />
    </div>
  );
}
