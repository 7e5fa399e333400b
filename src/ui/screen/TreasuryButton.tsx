/*
 * Draws a status button with the silver in hand and its change per day, and beside it a popover
 * with the full account. Two flags drive the popover: hovering sets `isOpen`, while a press sets
 * `isOpen` and `isPinned` together, and a pinned popover stays when the pointer leaves. Button and
 * popover share the same `stay` and `leave` handlers and one timer, so moving from one to the
 * other cancels the pending close. The account is worked out once per render and handed down, so
 * both show the same net figure.
 */
import { type MouseEvent, type RefObject, useEffect, useEffectEvent, useLayoutEffect, useRef, useState } from 'react';
import { createPortal } from 'react-dom';
import { useGameState } from '../../state/use-game-state';
import { AnimatedNumber } from '../kit/AnimatedNumber';
import { Button } from '../kit/Button';
import { formatChange } from '../kit/format';
import { Icon } from '../kit/Icon';
import { IconButton } from '../kit/IconButton';
import { LabelValueRow } from '../kit/LabelValueRow';
import { useIsPageCovered } from '../kit/overlay-stack';
import { classNames } from '../kit/styles';
import { useScreen } from './screen-state';
import { formatTreasuryAmount, getTreasuryAccount, placePopover, type TreasuryBreakdownItem } from './treasury-day';

/** The pointer may cross the gap between the button and the account. */
const CLOSE_DELAY_MS = 150;

/** What reads as nothing is neither gain nor loss. */
const isNothing = (amount: number): boolean => formatChange(amount) === '0';
/**
 * The test for nothing comes first: a small loss that is written as '0' would otherwise be
 * coloured as a loss.
 */
const toneOf = (amount: number): string =>
  isNothing(amount) ? 'text-caption' : amount < 0 ? 'text-loss' : 'text-gain';

/** The treasury and what a day does to it; under the pointer, or pinned by a press, the whole account. */
export function TreasuryButton() {
  const game = useGameState();
  const screen = useScreen();
  // A covered page hides the popover without touching this flag, so it comes back with the page if
  // the flag is still set.
  const [isOpen, setIsOpen] = useState(false);
  const [isPinned, setIsPinned] = useState(false);
  // It would lie over an event's dialog, out of reach.
  const isShown = !useIsPageCovered() && isOpen;
  const button = useRef<HTMLButtonElement>(null);
  const amount = useRef<HTMLSpanElement>(null);
  // The pending close, kept in a ref so that handlers of a later render can still cancel it.
  const closing = useRef<ReturnType<typeof setTimeout>>(undefined);
  // Without this a close that is still pending would fire after the button has gone.
  useEffect(() => () => clearTimeout(closing.current), []);

  const account = getTreasuryAccount(game);
  // A missing entry counts as 0, which then takes the loss colour given to less than 1.
  const silver = game.resources.silver ?? 0;
  const stay = () => {
    clearTimeout(closing.current);
    setIsOpen(true);
  };
  // Clearing before setting keeps one timer at most, even after several leaves in a row.
  const leave = () => {
    clearTimeout(closing.current);
    if (!isPinned) closing.current = setTimeout(() => setIsOpen(false), CLOSE_DELAY_MS);
  };
  const close = () => {
    setIsPinned(false);
    setIsOpen(false);
  };
  // Looks at `isPinned`, not `isOpen`: when hovering has already opened the account, the first
  // press pins it and the second closes it. A press on the amount unpins and closes it on the way
  // to the economy.
  const press = (event: MouseEvent) => {
    // A close left over from an earlier leave would otherwise shut the account just after it was
    // pinned.
    clearTimeout(closing.current);
    // The left part, with the amount, leads to the economy; the rest opens the account. A key opens the account.
    const end = amount.current?.getBoundingClientRect().right ?? 0;
    // A click made by a key has a `detail` of 0, and its coordinates say nothing about a place.
    // With the amount ending at x = 120, a mouse click at 100 opens the economy and one at 121 the
    // account.
    const isAmount = event.detail > 0 && event.clientX <= end;
    setIsPinned(!isAmount && !isPinned);
    setIsOpen(!isAmount && !isPinned);
    if (isAmount) screen.open('economy');
  };

  return (
    <>
      <Button
        ref={button}
        variant="plain"
        size="sm"
        data-tutorial="treasury"
        aria-expanded={isShown}
        onClick={press}
        onPointerEnter={(event) => event.pointerType === 'mouse' && stay()}
        onPointerLeave={(event) => event.pointerType === 'mouse' && leave()}
        className="max-md:flex-1 max-sm:gap-1 max-sm:px-1.5"
      >
        <span ref={amount} className="flex items-center gap-1.5">
          <Icon name="Coins" size={18} className="shrink-0 text-gold" />
          <span className="sr-only">国库</span>
          <AnimatedNumber
            // Another country's treasury doesn't count up from the last one's.
            key={game.loadCount}
            value={silver}
            format={formatTreasuryAmount}
            fixedWidth
            className={classNames('text-base font-bold', silver < 1 ? 'text-loss' : 'text-white')}
          />
        </span>
        <span className={classNames('flex items-center gap-0.5 text-xs font-semibold', toneOf(account.net))}>
          {!isNothing(account.net) && (
            <Icon name={account.net < 0 ? 'TrendingDown' : 'TrendingUp'} size={14} className="max-sm:hidden" />
          )}
          <span className="sr-only">每日</span>
          {formatChange(account.net)}
        </span>
      </Button>
      {isShown && <TreasuryPopover anchor={button} account={account} onEnter={stay} onLeave={leave} onClose={close} />}
    </>
  );
}

interface TreasuryPopoverProps {
  anchor: RefObject<HTMLElement | null>;
  /**
   * Follows the return type of `getTreasuryAccount`, so the two can't drift apart.
   */
  account: ReturnType<typeof getTreasuryAccount>;
  onEnter(): void;
  onLeave(): void;
  onClose(): void;
}

/**
 * Drawn into the body, outside the button's layout. In the React tree it is a sibling of the
 * button, so clicks inside it don't reach `press`.
 */
function TreasuryPopover({ anchor, account, onEnter, onLeave, onClose }: TreasuryPopoverProps) {
  const panel = useRef<HTMLElement>(null);
  // An effect event sees the `onClose` of the latest render, although the key listener is added
  // once.
  const pressKey = useEffectEvent(({ key }: KeyboardEvent) => key === 'Escape' && onClose());
  useEffect(() => {
    const onKeyDown = (event: KeyboardEvent) => void pressKey(event);
    document.addEventListener('keydown', onKeyDown);
    return () => document.removeEventListener('keydown', onKeyDown);
  }, []);
  // Runs before the browser paints, so the panel is never seen at an unplaced position. The scroll
  // listener captures, because scroll events of inner elements don't bubble up to the window.
  useLayoutEffect(() => {
    const place = () => {
      if (!panel.current || !anchor.current) return;
      const box = anchor.current.getBoundingClientRect();
      const { left, top, scale } = placePopover(box, document.documentElement.clientWidth);
      // Written straight to the element, so scrolling causes no render. `left` is the middle of
      // the panel, since its class shifts it by half its own width.
      Object.assign(panel.current.style, { left: `${left}px`, top: `${top}px`, scale: String(scale) });
    };
    place();
    window.addEventListener('resize', place);
    window.addEventListener('scroll', place, true);
    return () => {
      window.removeEventListener('resize', place);
      window.removeEventListener('scroll', place, true);
    };
  }, [anchor]);

  const { income, expenses, net, period } = account;
  return createPortal(
    <section
      ref={panel}
      aria-label="财政收支"
      onPointerEnter={(event) => event.pointerType === 'mouse' && onEnter()}
      onPointerLeave={(event) => event.pointerType === 'mouse' && onLeave()}
      className="glass-solid layer-popover fixed w-72 origin-top -translate-x-1/2 animate-appear rounded-xl border border-gold/35 p-3 text-xs shadow-dialog"
    >
      <div className="-mt-1.5 -mr-1.5 mb-1 flex items-center justify-between">
        <h2 className="font-display text-sm font-semibold text-gold-bright">{`财政收支 (${period})`}</h2>
        <IconButton icon="X" label="关闭" size={16} onClick={onClose} className="size-8" />
      </div>
      <Lines lines={income} emptyLabel="暂无收入" />
      <hr className="my-2 border-gold/20" />
      <Lines lines={expenses} emptyLabel="暂无支出" areExpenses />
      <hr className="my-2 border-gold/20" />
      <div className="font-bold">
        <LabelValueRow label="净收益" value={formatChange(net)} valueClass={toneOf(net)} />
      </div>
    </section>,
    document.body,
  );
}

function Lines({
  lines,
  emptyLabel,
  areExpenses = false,
}: {
  lines: TreasuryBreakdownItem[];
  emptyLabel: string;
  areExpenses?: boolean;
}) {
  // An empty list still gets one row, with the label for emptiness and an amount of 0.
  const shown = lines.length > 0 ? lines : [{ label: emptyLabel, amount: 0, note: undefined }];
  return (
    <div className="flex flex-col gap-1">
      {shown.map(({ label, amount, note }) => {
        // The sign is forced for the colour alone: an expense of 30 is coloured as -30 but
        // formatted as 30. A negative line among the income is coloured as a loss too.
        const isExpense = areExpenses || amount < 0;
        return (
          <div key={label}>
            <LabelValueRow
              label={label}
              value={formatChange(amount)}
              valueClass={toneOf(isExpense ? -Math.abs(amount) : amount)}
            />
            {note && <p className="text-right text-2xs text-warn">{note}</p>}
          </div>
        );
      })}
    </div>
  );
}
