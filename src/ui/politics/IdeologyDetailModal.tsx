/*
 * Shows one ideology in a bottom sheet whose only open flag is the ideology prop: undefined keeps
 * it closed, a definition opens it. The body is IdeologyCard with everything shown, and the footer
 * pairs one action with a close button. Unless the caller passes its own action, that place holds
 * EquipButton, which closes the sheet once it is done.
 */
import type { ReactNode } from 'react';
import type { IdeologyDefinition } from '../../ideology/records';
import { BottomSheet } from '../kit/BottomSheet';
import { Button } from '../kit/Button';
import { EquipButton } from './EquipButton';
import { IdeologyCard } from './IdeologyCard';

interface IdeologyDetailModalProps {
  /** Nothing closes the sheet. */
  ideology: IdeologyDefinition | undefined;
  /**
   * Undefined counts as left out, so a caller whose lookup finds no level gets the card at level
   * 1.
   */
  level?: number;
  onClose(): void;
  /** In place of the button that equips. */
  action?: ReactNode;
}

/** An ideology in full, with all its levels. */
export function IdeologyDetailModal({ ideology, level = 1, onClose, action }: IdeologyDetailModalProps) {
  return (
    <BottomSheet
      isOpen={ideology !== undefined}
      onClose={onClose}
      title="理念详情"
      closesOnSwipe
      footer={
        <div className="grid flex-1 grid-cols-2 gap-2">
          {action ?? (ideology && <EquipButton id={ideology.id} size="md" isLarge onDone={onClose} />)}
          <Button variant="secondary" onClick={onClose}>
            关闭
          </Button>
        </div>
      }
    >
      {ideology && <IdeologyCard ideology={ideology} level={level} showsAll />}
    </BottomSheet>
  );
}
