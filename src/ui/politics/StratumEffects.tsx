import type { StratumBuff } from '../../simulation/contract';
import { Icon } from '../kit/Icon';
import { formatModifierList } from '../kit/modifier-text';
import { describeBuffEffects } from './ideology-formatter';

interface StratumEffectsProps {
  buffs: readonly StratumBuff[];
  debuffs: readonly StratumBuff[];
}

/** What contented and angry strata do for the country, and to it. */
export function StratumEffects({ buffs, debuffs }: StratumEffectsProps) {
  return (
    <>
      {buffs.map((effect, at) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: two effects may read alike, and none has a state
        <EffectLine key={at} effect={effect} isGood />
      ))}
      {debuffs.map((effect, at) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: two effects may read alike, and none has a state
        <EffectLine key={at} effect={effect} isGood={false} />
      ))}
    </>
  );
}

function EffectLine({ effect, isGood }: { effect: StratumBuff; isGood: boolean }) {
  const changes = effect.source === 'ideology' ? describeBuffEffects(effect) : formatModifierList(effect).join('，');
  return (
    <div className="flex items-start gap-1.5 text-xs">
      <Icon
        name={isGood ? 'ArrowUp' : 'ArrowDown'}
        size={12}
        className={`mt-0.5 shrink-0 ${isGood ? 'text-gain' : 'text-loss'}`}
      />
      <div className="min-w-0">
        <p className={`font-semibold ${isGood ? 'text-gain' : 'text-loss'}`}>
          {effect.desc || effect.name || (isGood ? '满意加成' : '不满惩罚')}
        </p>
        {changes && <p className="text-caption">{changes}</p>}
      </div>
    </div>
  );
}
