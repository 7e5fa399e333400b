/*
 * Lists the description of a technology, its special effect, the buildings it unlocks and, while
 * it is not researched, its cost. It reads the game itself and needs nothing but the technology
 * from its caller.
 */
import { quoteTech } from '../../actions/research';
import type { TechDefinition } from '../../content/records';
import { BUILDINGS_BY_TECH } from '../../content/tech-unlocks';
import { useGameState } from '../../state/use-game-state';
import { PurchaseCost } from '../economy/PurchaseCost';
import { Icon } from '../kit/Icon';
import { TooltipSection } from '../kit/TooltipSection';

/** What a technology brings and costs. */
export function TechTooltip({ tech }: { tech: TechDefinition }) {
  const game = useGameState();
  const { id, name, desc, effect } = tech;
  // `ok` is left aside here: a quote is shown whether or not the country can pay it.
  const { quote } = quoteTech(id, game);
  const isResearched = game.techsUnlocked.includes(id);
  // A technology without an entry gives undefined, and the section is left out.
  const buildings = BUILDINGS_BY_TECH.get(id);
  return (
    <div className="flex w-60 flex-col gap-2">
      <div>
        <p className="flex items-center gap-1 font-display text-sm font-semibold text-gold-bright">
          {name}
          {isResearched && <Icon name="Check" size={14} className="text-gain" />}
        </p>
        <p className="leading-relaxed text-parchment-dim">{desc}</p>
      </div>
      {effect && <TooltipSection title="特殊效果">{effect}</TooltipSection>}
      {buildings && <TooltipSection title="解锁建筑">{buildings.join('、')}</TooltipSection>}
      {!isResearched && quote && (
        <TooltipSection title="研究成本">
          <PurchaseCost price={quote} />
        </TooltipSection>
      )}
    </div>
  );
}
