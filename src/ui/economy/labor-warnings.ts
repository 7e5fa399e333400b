/*
 * Turns active debuffs into warnings for the player, one for each debuff that names a stratum and
 * lowers output, and adds the goods which the market lists as missing for that stratum.
 */
import type { StratumId } from '../../content/records';
import { getResourceName } from '../../content/resources';

import type { NeedsShortage } from '../../simulation/contract';
import type { GameState } from '../../state/game-state';

/** An angry stratum whose mood costs the country output. */
export interface LaborEfficiencyWarning {
  id: StratumId;
  desc: string | undefined;
  /** A fraction below 0. */
  penalty: number;
  /** What it lacks, and why. */
  shortages: string[];
}

const REASONS: Readonly<Record<NeedsShortage['reason'], string>> = {
  unaffordable: '买不起',
  both: '缺货/买不起',
  outOfStock: '缺货',
};

export function listLaborWarnings({
  activeDebuffs,
  market,
}: Pick<GameState, 'activeDebuffs' | 'market'>): LaborEfficiencyWarning[] {
  return activeDebuffs.flatMap(({ class: id, desc, production = 0, industryBonus = 0 }) => {
    // An absent effect counts as 0. The worse of the two is taken, not their sum: -0.1 and -0.25
    // give -0.25, while a debuff that touches only taxes gives 0 and is dropped below.
    const penalty = Math.min(production, industryBonus);
    if (!id || !(penalty < 0)) return [];
    const shortages = (market.needsShortages?.[id] ?? []).map(
      ({ resource, reason }) => `${getResourceName(resource)}(${REASONS[reason]})`,
    );
    return { id, desc, penalty, shortages };
  });
}
