import { useState } from 'react';
import { useGameActions } from '../../actions/use-game-actions';
import { useGameValue } from '../../state/use-game-state';
import { Badge } from '../kit/Badge';
import { BottomSheet } from '../kit/BottomSheet';
import { Button } from '../kit/Button';
import { Icon } from '../kit/Icon';
import { classNames } from '../kit/styles';

/** New ideas stir the country: the player takes up one of them, or waits for another time. */
export function IdeologyEmergenceModal() {
  const offer = useGameValue((game) => game.pendingIdeologyEmergence);
  const { acceptIdeologyOffer, skipIdeologyOffer } = useGameActions();
  const [chosen, setChosen] = useState<string | null>(null);
  if (!offer) return null;
  return (
    <BottomSheet
      isOpen
      onClose={skipIdeologyOffer}
      title="理念涌现"
      preventBackdropClose
      preventEscapeClose
      showCloseButton={false}
      wrapperClassName="layer-stop"
    >
      <div className="flex flex-col gap-3">
        {offer.candidates.map((idea) => (
          <button
            key={idea.id}
            type="button"
            aria-pressed={chosen === idea.id}
            onClick={() => setChosen(idea.id)}
            className={classNames(
              'glass-ancient flex cursor-pointer gap-3 rounded-xl border p-3 text-left transition',
              chosen === idea.id ? 'border-gold-bright shadow-glow' : 'border-gold/25 hover:border-gold/60',
            )}
          >
            <Icon name={idea.icon} size={28} className={classNames('shrink-0', idea.color)} />
            <span className="flex flex-col gap-1">
              <span className="flex items-center gap-2 font-display font-semibold text-gold-bright">
                {idea.name}
                {idea.isUpgrade && <Badge variant="success">{`${idea.currentLevel} → ${idea.nextLevel} 级`}</Badge>}
              </span>
              <span className="text-xs leading-relaxed text-parchment">{idea.desc}</span>
            </span>
          </button>
        ))}
        <div className="flex justify-end gap-2">
          <Button variant="secondary" onClick={skipIdeologyOffer}>
            暂不采纳
          </Button>
          <Button disabled={!chosen} onClick={() => chosen && acceptIdeologyOffer(chosen)}>
            采纳
          </Button>
        </div>
      </div>
    </BottomSheet>
  );
}
