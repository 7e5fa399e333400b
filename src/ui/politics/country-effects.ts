/*
 * Turns the active buffs and debuffs of the game into texts with their figures, buffs first. The
 * list for one stratum filters the raw effects and then goes through the same description, so both
 * read alike.
 */
import type { StratumId } from '../../content/records';
import type { StratumBuff } from '../../simulation/contract';
import type { GameState } from '../../state/game-state';
import { formatModifierList } from '../kit/modifier-text';
import { describeBuffEffects } from './ideology-formatter';

export interface CountryEffect {
  isGood: boolean;
  text: string;
  /** What it changes, as figures. */
  changes: string;
}

type ActiveEffects = Pick<GameState, 'activeBuffs' | 'activeDebuffs'>;

/** What contented and angry strata, and ideologies, do to the country just now. */
export function listActiveEffects({ activeBuffs, activeDebuffs }: ActiveEffects): CountryEffect[] {
  // An empty description or name falls through to the next choice, as `||` is used. Effects from
  // ideologies have a formatter of their own.
  const describe = (effect: StratumBuff, isGood: boolean): CountryEffect => ({
    isGood,
    text: effect.desc || effect.name || (isGood ? '满意加成' : '不满惩罚'),
    changes: effect.source === 'ideology' ? describeBuffEffects(effect) : formatModifierList(effect).join('，'),
  });
  return [
    ...activeBuffs.map((effect) => describe(effect, true)),
    ...activeDebuffs.map((effect) => describe(effect, false)),
  ];
}

/** Of them, what one stratum's mood does. */
export function listStratumEffects(id: StratumId, { activeBuffs, activeDebuffs }: ActiveEffects): CountryEffect[] {
  // The stratum may be named in either field. The filter has to come before the description,
  // because a `CountryEffect` no longer tells whose it is.
  const isOwn = (effect: StratumBuff): boolean => effect.class === id || effect.source === id;
  return listActiveEffects({ activeBuffs: activeBuffs.filter(isOwn), activeDebuffs: activeDebuffs.filter(isOwn) });
}
