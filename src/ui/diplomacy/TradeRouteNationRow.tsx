/*
 * Draws one nation's line in the trade list: name and relation, two policy switches, the limit,
 * and controls for the merchants posted there. Numbers and the assign action come from
 * useMerchantPost, and the steppers share that same post with the text field between them. The
 * switches read the game state and change it through an action, so the row holds no copy of
 * either.
 */
import { useGameActions } from '../../actions/use-game-actions';
import type { RouteMode } from '../../simulation/contract';
import { getNationRouteMode } from '../../simulation/trade/route-modes';
import { useGameValue } from '../../state/use-game-state';
import type { Nation } from '../../world/records';
import { classNames } from '../kit/styles';
import { TextInput } from '../kit/TextInput';
import { MerchantSteppers } from './MerchantSteppers';
import { NationFlag } from './NationFlag';
import { useMerchantPost } from './use-merchant-post';

/** Name, policy, limit and merchants, where there is room for one line. */
export const ROUTE_COLUMNS = 'sm:grid-cols-[minmax(0,1fr)_8rem_5rem_13rem]';

export function TradeRouteNationRow({ nation }: { nation: Nation }) {
  const post = useMerchantPost(nation);
  // Typing, pasting and the steppers all work on this one post. The field shows assigned rather
  // than the raw text, so it displays what the post holds.
  const { limit, assigned, canAdd, assign } = post;
  // An infinite limit stands for an open market and is shown in words, as there is no number to
  // print.
  const isOpen = !Number.isFinite(limit);
  const titles = { less: '点击减少 1，长按归零', more: '点击增加 1，长按派驻到最大值' };
  // The first matching reason wins, so the order matters. With limit 0 and nobody posted, assigned
  // >= limit holds too, and testing it first would blame a full quota instead of the hostile
  // relation. With an infinite limit and a finite posting, only the lack of free merchants can
  // apply.
  if (limit === 0) titles.more = '关系敌对不可派驻';
  else if (assigned >= limit) titles.more = '已达该国派驻上限';
  else if (!canAdd) titles.more = '没有可用商人';
  return (
    <li
      className={classNames(
        'grid grid-cols-[1fr_auto] items-center gap-x-3 gap-y-2 rounded-lg border border-white/10 bg-white/3 px-3 py-2 [contain-intrinsic-height:3.5rem] [content-visibility:auto]',
        ROUTE_COLUMNS,
      )}
    >
      <span className="flex min-w-0 items-center gap-2" title={nation.name}>
        <NationFlag nation={nation} size={18} />
        <span className="min-w-0">
          <span className="block truncate text-sm font-semibold text-parchment">{nation.name}</span>
          <span className="block text-xs text-caption">
            {`关系 ${Math.round(nation.relation ?? 0)}${nation.alliedWithPlayer ? ' · 盟友' : ''}`}
          </span>
        </span>
      </span>
      <RouteModes nationId={nation.id} />
      <span className={classNames('text-xs max-sm:order-1 max-sm:text-right', isOpen ? 'text-gain' : 'text-caption')}>
        {isOpen ? '开放市场' : `上限 ${limit}`}
      </span>
      <span className="flex items-center justify-center gap-2 max-sm:order-3">
        <MerchantSteppers post={post} titles={titles} size="sm">
          <TextInput
            size="sm"
            inputMode="numeric"
            aria-label={`派驻到${nation.name}的商人`}
            value={assigned}
            onChange={({ target }) => assign(Number(target.value))}
            onFocus={({ target }) => target.select()}
            onPaste={(event) => {
              // Keeps the browser from inserting the text at the cursor, where it would mix with
              // the digits already there and reach assign through onChange.
              event.preventDefault();
              // Reads the leading whole number and drops what follows, so 12人 gives 12. Text that
              // doesn't begin with a number gives NaN, and the check below then leaves the posting
              // as it was.
              const pasted = Number.parseInt(event.clipboardData.getData('text'), 10);
              if (Number.isFinite(pasted)) assign(pasted);
            }}
            className="w-16! px-1! text-center"
          />
        </MerchantSteppers>
      </span>
    </li>
  );
}

interface ModeSwitch {
  id: keyof RouteMode;
  label: string;
  /** On and off. */
  titles: readonly [string, string];
  look: string;
}

/**
 * Each id is a key of RouteMode and is used both to read the flag and to toggle it. In titles the
 * text for the switched-on state comes first; RouteModes unpacks the pair in that order.
 */
const MODES: readonly ModeSwitch[] = [
  {
    id: 'dumping',
    label: '倾销',
    titles: ['倾销已开启：出口时无视对方需求，可能损害关系', '点击开启倾销'],
    look: 'border-loss/60 bg-loss/20 text-loss',
  },
  {
    id: 'forceBuy',
    label: '强买',
    titles: ['强买已开启：进口时无视对方保留库存', '点击开启强买'],
    look: 'border-purple-400/60 bg-purple-400/20 text-purple-300',
  },
];

function RouteModes({ nationId }: { nationId: string }) {
  const { toggleRouteMode } = useGameActions();
  // Picks out this nation's modes from the stored preferences. Pressed state, tooltip and colour
  // all follow from it, so a toggle becomes visible once the game state has changed.
  const modes = useGameValue(({ merchantState }) =>
    getNationRouteMode(merchantState.merchantTradePreferences, nationId),
  );
  return (
    <span className="flex gap-1.5 max-sm:order-2">
      {MODES.map(({ id, label, titles: [on, off], look }) => (
        <button
          key={id}
          type="button"
          aria-pressed={modes[id]}
          title={modes[id] ? on : off}
          onClick={() => toggleRouteMode(nationId, id)}
          className={classNames(
            'min-h-8 cursor-pointer rounded-md border px-2.5 text-xs font-semibold transition max-lg:min-h-10',
            modes[id] ? look : 'border-white/15 text-caption hover:text-parchment',
          )}
        >
          {label}
        </button>
      ))}
    </span>
  );
}
