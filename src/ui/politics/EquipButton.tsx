/*
 * A button whose label, look and action follow from whether the ideology is in a slot now. Both
 * facts it needs, the slot and the remaining cooldown, are read from the game by id, so a caller
 * passes no state and can't pass a stale one.
 */
import { useGameActions } from '../../actions/use-game-actions';
import { useGameValue } from '../../state/use-game-state';
import { Button, type ButtonProps } from '../kit/Button';
import { alertDialog } from '../kit/dialogs';
import { Icon } from '../kit/Icon';

interface EquipButtonProps extends Pick<ButtonProps, 'size'> {
  id: string;
  /** On a sheet of its own it says more. */
  isLarge?: boolean;
  /**
   * Runs after each press, refused or not, and doesn't wait for the dialog to be closed.
   */
  onDone?(): void;
}

/** Puts an ideology into a slot, or takes it out. */
export function EquipButton({ id, size = 'xs', isLarge = false, onDone }: EquipButtonProps) {
  const { equipIdeology, unequipIdeology } = useGameActions();
  const isEquipped = useGameValue(({ equippedIdeologies }) => equippedIdeologies.includes(id));
  // No entry means no cooldown. While days remain the button is disabled, for taking out as well
  // as for putting in.
  const daysLeft = useGameValue(({ ideologyCooldowns }) => ideologyCooldowns[id] ?? 0);
  const change = () => {
    // The actions answer with a text when they refuse, and that text is shown to the player as it
    // is.
    const refusal = (isEquipped ? unequipIdeology : equipIdeology)(id);
    if (refusal) void alertDialog({ text: refusal });
    onDone?.();
  };
  const label = isEquipped ? '卸下' : '装备';
  return (
    <Button
      size={size}
      variant={isEquipped ? 'secondary' : 'primary'}
      disabled={daysLeft > 0}
      onClick={change}
      icon={isLarge && <Icon name={isEquipped ? 'Minus' : 'Plus'} size={16} />}
    >
      {!isLarge ? label : daysLeft > 0 ? `冷却中 (${daysLeft}天)` : `${label}理念`}
    </Button>
  );
}
