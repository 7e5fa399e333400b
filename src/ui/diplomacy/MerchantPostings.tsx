/*
 * Lays out the merchants' side of trade: a box with totals and rules, the preferred goods for
 * import and export, and a row for each partner. The totals are counted by the caller and only
 * shown here. Preferences are read from the game state and changed through game actions, so a chip
 * changes its look once the state has changed.
 */
import { isPreferred, PREFERENCE } from '../../actions/merchants';
import { useGameActions } from '../../actions/use-game-actions';
import type { GameState } from '../../state/game-state';
import type { Nation } from '../../world/records';
import { Button } from '../kit/Button';
import { EmptyState } from '../kit/EmptyState';
import { SectionBox } from '../kit/SectionBox';
import { classNames } from '../kit/styles';
import type { MerchantForce } from './merchant-places';
import { ROUTE_COLUMNS, TradeRouteNationRow } from './TradeRouteNationRow';
import type { Good } from './trade-routes';

interface MerchantPostingsProps {
  game: GameState;
  partners: readonly Nation[];
  goods: readonly Good[];
  merchants: number;
  force: MerchantForce;
}

/**
 * Stresses a term within the running text of the rules.
 */
const Mark = ({ children }: { children: string }) => <b className="text-parchment">{children}</b>;

/** Which nations the merchants are sent to, what they prefer to trade, and whether they press their partners. */
export function MerchantPostings({ game, partners, goods, merchants, force }: MerchantPostingsProps) {
  // The number still free turns to the loss colour at 0 as well as below. The warning about free
  // trade needs `sent` at 0 and at least one merchant, since a country without merchants has none
  // to send.
  const { sent, free } = force;
  // Best relations first, with a missing relation counted as 0: 60, none, -20 stay in that order,
  // and equals keep the order they came in. `toSorted` works on a copy, which matters because
  // `partners` belongs to the caller.
  const ranked = partners.toSorted((one, other) => (other.relation ?? 0) - (one.relation ?? 0));
  // The price factors 0.6 and 1.3 are written out in the text, so a change of the trade rules has
  // to be repeated here by hand.
  return (
    <>
      <SectionBox
        title="商人派驻"
        icon="Users"
        aside={
          <>
            {`总商人: ${merchants} / 已派驻: ${sent} / 剩余: `}
            <b className={free > 0 ? 'text-gain' : 'text-loss'}>{free}</b>
          </>
        }
      >
        <div className="flex flex-col gap-1 leading-relaxed text-caption">
          <p>派驻到某国的商人越多，每回合越倾向在该国寻找最赚钱且最能修复供需缺口的交易。交战国自动无法贸易。</p>
          {sent === 0 && merchants > 0 && (
            <p className="text-warn">未派驻将使用自由贸易，无法针对特定国家做偏好优化。</p>
          )}
          <p>
            <Mark>倾销</Mark>：出口时允许无视对方需求；结算时对外售价按<Mark>外价×0.6</Mark>
            （折价），通常会造成外交关系下降。
          </p>
          <p>
            <Mark>强买</Mark>：进口时允许无视对方供给；结算时对外进价按<Mark>外价×1.3</Mark>
            （溢价/加价），通常会造成外交关系下降。
          </p>
          <p>
            若双方签订了<Mark>开放市场</Mark>，则倾销/强买不会产生外交惩罚。
          </p>
        </div>
      </SectionBox>
      <Preferences preferences={game.merchantState.merchantTradePreferences} goods={goods} />
      {partners.length === 0 ? (
        <EmptyState icon="Flag" title="暂无可接触国家" />
      ) : (
        <div>
          <div className={classNames('hidden gap-x-3 px-3 pb-1 text-2xs text-caption sm:grid', ROUTE_COLUMNS)}>
            <span>国家</span>
            <span>政策</span>
            <span>限制</span>
            <span className="text-center">派驻商人</span>
          </div>
          <ul className="flex flex-col gap-1.5">
            {ranked.map((nation) => (
              <TradeRouteNationRow key={nation.id} nation={nation} />
            ))}
          </ul>
        </div>
      )}
    </>
  );
}

/**
 * `side` is both the key into the stored preferences and the argument of the actions, so it must
 * match the names used in the state.
 */
const SIDES = [
  { side: 'import', title: '进口优先', clear: '清空进口偏好' },
  { side: 'export', title: '出口优先', clear: '清空出口偏好' },
] as const;

/**
 * Multipliers by side and good. A good may lack an entry, which the chips allow for.
 */
interface PreferencesProps {
  preferences: GameState['merchantState']['merchantTradePreferences'];
  goods: readonly Good[];
}

/**
 * Both sides list the same goods, but each reads and changes only its own preferences. The range
 * given in the closing hint is plain text and limits nothing here.
 */
function Preferences({ preferences, goods }: PreferencesProps) {
  const { togglePreferredGood, clearPreferredGoods } = useGameActions();
  return (
    <SectionBox title="贸易偏好" icon="Star" aside="多选 · 影响商人选品权重">
      <div className="grid gap-3 sm:grid-cols-2">
        {SIDES.map(({ side, title, clear }) => (
          <section key={side}>
            <h4 className="mb-1.5 flex items-center justify-between text-sm font-semibold text-parchment">
              {title}
              <Button size="xs" variant="ghost" title={clear} onClick={() => clearPreferredGoods(side)}>
                清空
              </Button>
            </h4>
            <div className="flex flex-wrap gap-1">
              {goods.map(([id, { name }]) => {
                // Without an entry the multiplier is 1, which leaves a score unchanged when
                // multiplied by it.
                const multiplier = preferences[side][id] ?? 1;
                // The stored multiplier decides whether the chip is on, and the chip shows that
                // number, so a preferred good stored at 2 reads "x2.0". `PREFERENCE` appears only
                // in the hint of a chip that is off.
                const isOn = isPreferred(multiplier);
                return (
                  <Chip
                    key={id}
                    isOn={isOn}
                    title={isOn ? `已偏好 x${multiplier.toFixed(1)}（点击取消）` : `点击设置为偏好 x${PREFERENCE}`}
                    onPress={() => togglePreferredGood(side, id)}
                  >
                    {isOn ? `${name} x${multiplier.toFixed(1)}` : name}
                  </Chip>
                );
              })}
            </div>
          </section>
        ))}
      </div>
      <p className="mt-1 text-caption">提示：偏好会把该资源的候选分数乘以倍率（范围 0.1～5）。可以同时偏好多个商品。</p>
    </SectionBox>
  );
}

/**
 * The chip doesn't remember presses itself; the caller must pass the new `isOn` back after
 * `onPress`.
 */
interface ChipProps {
  isOn: boolean;
  title: string;
  onPress(): void;
  children: string;
}

/** A small pill that stays pressed. */
export const Chip = ({ isOn, title, onPress, children }: ChipProps) => (
  <button
    type="button"
    aria-pressed={isOn}
    title={title}
    onClick={onPress}
    className={classNames(
      'min-h-8 cursor-pointer rounded-full border px-2.5 text-xs',
      isOn ? 'border-gold bg-gold/20 text-gold-bright' : 'border-white/15 text-parchment hover:border-gold/50',
    )}
  >
    {children}
  </button>
);
