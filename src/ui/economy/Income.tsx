/*
 * Shows an income with two decimals between two icons; a negative value takes the loss colour even
 * for an owner, while zero keeps the usual gold.
 */
import { Icon } from '../kit/Icon';
import { classNames } from '../kit/styles';

/** Silver a head and day. */
export function Income({ value, isOwner }: { value: number; isOwner: boolean }) {
  return (
    <span
      title="每人每日收入"
      className={classNames(
        'inline-flex items-center gap-1',
        value < 0 ? 'text-loss' : isOwner ? 'text-gold-bright' : 'text-gold',
      )}
    >
      <Icon name="Wallet" size={12} className="shrink-0 opacity-70" />
      {value.toFixed(2)}
      <Icon name="Coins" size={12} className="shrink-0" />
    </span>
  );
}
