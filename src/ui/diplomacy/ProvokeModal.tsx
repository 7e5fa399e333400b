/*
 * Asks which other nation a given one should be turned against, and shows the price on the
 * confirming button. Each candidate carries two badges: how it stands with the player, and how it
 * stands with the nation being provoked. The choice is kept here until it is confirmed; carrying
 * out the deed and closing the dialog are left to the callbacks.
 */
import { useState } from 'react';
import { calculateProvokeCost } from '../../world/diplomacy/gift-costs';
import type { Nation } from '../../world/records';
import { Badge } from '../kit/Badge';
import { Button } from '../kit/Button';
import { ChoiceCard } from '../kit/ChoiceCard';
import { EmptyState } from '../kit/EmptyState';
import { Modal } from '../kit/Modal';
import { getRelationBadge } from './display-tables';
import { NationFlag } from './NationFlag';
import { describeTie } from './nation-ties';

interface ProvokeModalProps {
  /**
   * The nation whose ties are to suffer. Its wealth enters the price together with the player's,
   * while the target's doesn't, so the price stays the same whichever target is picked.
   */
  nation: Nation;
  /** Whom the nation can be set against. */
  targets: readonly Nation[];
  /** Silver. */
  playerWealth: number;
  /**
   * Gets the target's id alone, not the price shown. Confirming doesn't call onClose.
   */
  onConfirm(targetId: string): void;
  onClose(): void;
}

/** Silver sours what two foreign nations think of each other. */
export function ProvokeModal({ nation, targets, playerWealth, onConfirm, onClose }: ProvokeModalProps) {
  // Null until a card is pressed, which keeps the confirm button locked. Pressing the chosen card
  // again leaves it chosen.
  const [targetId, setTargetId] = useState<string | null>(null);
  return (
    <Modal
      isOpen
      onClose={onClose}
      title={`挑拨 ${nation.name} 的关系`}
      footer={
        <>
          <Button variant="secondary" onClick={onClose}>
            取消
          </Button>
          <Button variant="danger" disabled={targetId === null} onClick={() => targetId && onConfirm(targetId)}>
            {`确认挑拨 (${calculateProvokeCost(playerWealth, nation.wealth)}银币)`}
          </Button>
        </>
      }
    >
      <p className="mb-3 text-sm text-parchment">
        {`选择要离间的目标国家。挑拨成功后，${nation.name} 与目标国家的关系将会恶化。`}
      </p>
      <div className="flex max-h-[50dvh] flex-col gap-1.5 overflow-y-auto">
        {targets.map((target) => {
          // The strict comparison turns an unset alliedWithPlayer into a plain false.
          const ours = getRelationBadge(target.relation, target.alliedWithPlayer === true);
          // Taken between the two foreign nations; the player has no part in it. Its relation
          // figure is printed beside the label.
          const tie = describeTie(nation, target);
          return (
            <ChoiceCard
              key={target.id}
              isChosen={target.id === targetId}
              onToggle={() => setTargetId(target.id)}
              className="flex shrink-0 flex-wrap items-center gap-x-3 gap-y-1 pr-9"
            >
              <span className="flex items-center gap-2 text-sm text-parchment">
                <NationFlag nation={target} size={18} />
                {target.name}
                <Badge variant={ours.variant}>{`与你:${ours.label}`}</Badge>
              </span>
              <span className="ml-auto flex items-center gap-1.5 text-xs text-caption">
                两国关系:
                <Badge variant={tie.variant}>{`${tie.label} (${tie.relation})`}</Badge>
              </span>
            </ChoiceCard>
          );
        })}
      </div>
      {targets.length === 0 && <EmptyState icon="Globe" title="没有其他可选择的国家" />}
    </Modal>
  );
}
