import { Icon } from '../kit/Icon';
import type { CountryEffect } from './country-effects';

/** What the moods of the strata do for the country, and to it. */
export const StratumEffects = ({ effects }: { effects: readonly CountryEffect[] }) =>
  effects.map(({ isGood, text, changes }, at) => (
    // biome-ignore lint/suspicious/noArrayIndexKey: two effects may read alike, and none has a state
    <div key={at} className="flex items-start gap-1.5 text-xs">
      <Icon
        name={isGood ? 'ArrowUp' : 'ArrowDown'}
        size={12}
        className={`mt-0.5 shrink-0 ${isGood ? 'text-gain' : 'text-loss'}`}
      />
      <div className="min-w-0">
        <p className={`font-semibold ${isGood ? 'text-gain' : 'text-loss'}`}>{text}</p>
        {changes && <p className="text-caption">{changes}</p>}
      </div>
    </div>
  ));
