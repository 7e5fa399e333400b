/*
 * Compares the two sides of a war between foreign nations in two equal columns. For each side it
 * picks the corps assigned to the war, works out their size and power with their generals, and
 * adds these up for the totals. Supply is estimated separately from the nation and the intensity
 * of the war. The rows of the corps list reuse the figures behind the totals.
 */
import { toFiniteNumber } from '../../platform/numbers';
import { calculateCorpsPower, getCorpsFrontTask, getCorpsUnitCount } from '../../war/corps';
import { findCorpsGeneral } from '../../war/generals';
import type { Nation } from '../../world/records';
import { Disclosure } from '../kit/Disclosure';
import { formatCount, formatRate } from '../kit/format';
import { LabelValueRow } from '../kit/LabelValueRow';
import { Meter } from '../kit/Meter';
import { classNames, TONES } from '../kit/styles';
import { estimateSupply, type ForeignWar, listWarCorps } from './foreign-wars';
import type { NationViewProps } from './nation-view';

interface WarForcesPanelProps extends Pick<NationViewProps, 'nation' | 'game'> {
  war: ForeignWar;
}

/** The armies of both sides, and what feeds them. */
export function WarForcesPanel({ nation, war: { enemy, record }, game }: WarForcesPanelProps) {
  // Both sides share one intensity, while each has its own list of assigned corps in the record.
  const { warIntensity } = record;
  return (
    <div className="grid gap-2 @xl:grid-cols-2">
      <Side side={nation} look="text-info" corpsIds={record.assignedCorpsIds} intensity={warIntensity} game={game} />
      <Side
        side={enemy}
        look="text-loss"
        corpsIds={record.assignedEnemyCorpsIds}
        intensity={warIntensity}
        game={game}
      />
    </div>
  );
}

/**
 * Both corpsIds and intensity may be undefined; they are passed on as they are, leaving that case
 * to listWarCorps and estimateSupply.
 */
interface SideProps extends Pick<NationViewProps, 'game'> {
  side: Nation;
  look: string;
  corpsIds: string[] | undefined;
  intensity: number | undefined;
}

/**
 * A general without a level, or with level 0, is shown as level 1. The front task is left out of
 * the line if the corps has none, because empty parts are filtered before joining.
 */
function Side({ side, look, corpsIds, intensity, game: { militaryCorps, generals } }: SideProps) {
  // Each corps is copied with its general, size and power added, so the stored corps is not
  // changed and each figure is computed once for both totals and rows.
  const corps = listWarCorps(militaryCorps, side.id, corpsIds).map((one) => {
    // The general has to be found before the power is calculated, since he is an input to it; a
    // corps without one is still counted.
    const general = findCorpsGeneral(generals, one.id);
    return { ...one, general, size: getCorpsUnitCount(one), power: calculateCorpsPower(one, general) };
  });
  // Starting from 0 lets a side without corps show 0 instead of failing on an empty list.
  const size = corps.reduce((sum, one) => sum + one.size, 0);
  const power = corps.reduce((sum, one) => sum + one.power, 0);
  // The meter gets at least 0.02, so a supply rate of 0 still leaves a sliver of the bar visible;
  // the row above it prints the actual rate.
  const supply = estimateSupply(side, intensity);
  // Records that are not at war are dropped before counting. Three records with two at war give
  // ×2, and a count of 1 or 0 shows no mark.
  const wars = Object.values(side.foreignWars ?? {}).filter(({ isAtWar }) => isAtWar).length;
  return (
    <div className="flex flex-col gap-1 rounded-md bg-parchment/6 p-2">
      <p className="flex items-baseline justify-between gap-2">
        <b className={classNames('truncate text-sm', look)}>{side.name}</b>
        <span className={classNames('shrink-0', TONES[supply.tone])}>{`补给 ${supply.label}`}</span>
      </p>
      <p className="text-caption">
        {`兵力 ${formatCount(size)} · 军团 ${corps.length}`}
        {wars > 1 && <span className="text-warn">{` · 多线作战 ×${wars}`}</span>}
      </p>
      <LabelValueRow label="攻防战力" value={formatCount(power)} />
      <LabelValueRow label="补给率" value={formatRate(supply.supplyRate)} valueClass={TONES[supply.tone]} />
      <Meter label="补给率" value={Math.max(0.02, supply.supplyRate)} tone={supply.tone} />
      <LabelValueRow label="军事力量" value={toFiniteNumber(side.militaryStrength, 1).toFixed(2)} />
      <LabelValueRow label="人口" value={formatCount(side.population)} />
      <LabelValueRow label="财富" value={formatCount(side.wealth)} />
      <LabelValueRow label="日军费" value={`≈${formatCount(supply.dailyCost)}`} />
      {corps.length === 0 ? (
        <p className="text-caption">无军团数据</p>
      ) : (
        <Disclosure title={`军团列表 (${corps.length})`} open className="mt-1">
          {corps.map(({ id, name, size: units, power: strength, general, morale, frontTask }) => (
            <div key={id} className="border-t border-white/8 py-1 first:border-t-0">
              <LabelValueRow label={`${name} (${formatCount(units)})`} value={`战力 ${formatCount(strength)}`} />
              <p className="text-2xs text-caption">
                {[
                  general ? `将领 ${general.name} Lv.${general.level || 1}` : '无将领',
                  `士气 ${Math.round(toFiniteNumber(morale))}`,
                  frontTask && getCorpsFrontTask({ frontTask }).name,
                ]
                  .filter(Boolean)
                  .join(' · ')}
              </p>
            </div>
          ))}
        </Disclosure>
      )}
    </div>
  );
}
