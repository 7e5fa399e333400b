/*
 * Puts a minus and a plus button around whatever number the caller passes as children. Limits and
 * the action come from the merchant post, so the buttons do no checks beyond being disabled at the
 * ends. It returns a fragment, which leaves the arrangement in a row to the parent.
 */
import type { ReactNode } from 'react';
import { Icon } from '../kit/Icon';
import { LongPressButton } from '../kit/LongPressButton';
import { BUTTON_STYLES, classNames } from '../kit/styles';
import { HOLD_MS, type useMerchantPost } from './use-merchant-post';

interface MerchantSteppersProps {
  post: ReturnType<typeof useMerchantPost>;
  titles: { less: string; more: string };
  size: keyof typeof BUTTON_STYLES.sizes;
  /** The number between the buttons. */
  children: ReactNode;
}

/** One merchant less or more; a long press calls all back or sends as many as can go. */
export function MerchantSteppers({ post, titles, size, children }: MerchantSteppersProps) {
  // `assign` takes the new total, not a difference: with 3 assigned, the buttons ask for 2 or 4,
  // and a long press for 0 or `most`.
  const { assigned, canAdd, most, assign } = post;
  // Shared by both buttons, which then add their own colour. Only size `md` gets the fixed width.
  const look = classNames(BUTTON_STYLES.base, BUTTON_STYLES.sizes[size], size === 'md' && 'w-14');
  return (
    <>
      <LongPressButton
        title={titles.less}
        holdFor={HOLD_MS}
        disabled={assigned <= 0}
        onClick={() => assign(assigned - 1)}
        onLongPress={() => assign(0)}
        className={classNames(look, BUTTON_STYLES.variants.danger)}
      >
        <Icon name="Minus" size={16} />
      </LongPressButton>
      {children}
      <LongPressButton
        title={titles.more}
        holdFor={HOLD_MS}
        disabled={!canAdd}
        onClick={() => assign(assigned + 1)}
        onLongPress={() => assign(most)}
        className={classNames(look, BUTTON_STYLES.variants.primary)}
      >
        <Icon name="Plus" size={16} />
      </LongPressButton>
    </>
  );
}
