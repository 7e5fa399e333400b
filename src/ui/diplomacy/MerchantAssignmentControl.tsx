import { trackMerchantAssignment } from '../../platform/analytics';
import { getMerchantLimit } from '../../simulation/trade/merchant-partners';
import { useGameState } from '../../state/use-game-state';
import { Icon } from '../kit/Icon';
import { LongPressButton } from '../kit/LongPressButton';
import { SectionBox } from '../kit/SectionBox';
import { BUTTON_STYLES, classNames } from '../kit/styles';
import { getMerchantPlaces } from './merchant-places';
import type { NationViewProps } from './NationDetail';

const HOLD_MS = 500;
const STEPPER = classNames(BUTTON_STYLES.base, BUTTON_STYLES.sizes.md, 'w-14');

/** How many of the country's merchants trade with the nation. */
export function MerchantAssignmentControl({ nation }: Pick<NationViewProps, 'nation'>) {
  // Read as they are now, not as the view was last drawn: quick presses must all count.
  const { merchantState, popStructure, daysElapsed, setMerchantState } = useGameState();
  const merchants = popStructure.merchant ?? 0;
  const limit = getMerchantLimit(nation, merchants, daysElapsed);
  const { assigned, canAdd, most } = getMerchantPlaces(nation.id, merchantState.merchantAssignments, merchants, limit);
  const assign = (count: number) => {
    setMerchantState((state) => ({
      ...state,
      merchantAssignments: { ...state.merchantAssignments, [nation.id]: count },
    }));
    if (count !== assigned) trackMerchantAssignment(nation.id, count);
  };
  return (
    <SectionBox title="派驻商人" icon="Ship" aside={`上限: ${Number.isFinite(limit) ? limit : '无限制'}`}>
      <p className="text-caption">商人会自动寻找最有利可图的商品进行贸易。</p>
      <div className="flex items-center justify-center gap-3 py-2">
        <LongPressButton
          title="点击减少商人，长按归零"
          holdFor={HOLD_MS}
          disabled={assigned <= 0}
          onClick={() => assign(assigned - 1)}
          onLongPress={() => assign(0)}
          className={classNames(STEPPER, BUTTON_STYLES.variants.danger)}
        >
          <Icon name="Minus" size={18} />
        </LongPressButton>
        <b className="min-w-16 text-center text-2xl text-white">{assigned}</b>
        <LongPressButton
          title="点击增加商人，长按派驻到最大值"
          holdFor={HOLD_MS}
          disabled={!canAdd}
          onClick={() => assign(assigned + 1)}
          onLongPress={() => assign(most)}
          className={classNames(STEPPER, BUTTON_STYLES.variants.primary)}
        >
          <Icon name="Plus" size={18} />
        </LongPressButton>
      </div>
    </SectionBox>
  );
}
