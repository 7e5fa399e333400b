/*
 * Shows how many merchants are posted to one nation, with buttons to change the number.
 * `useMerchantPost` supplies the count, the limit and the action; this component only lays them
 * out and passes the whole post on to the steppers.
 */
import { SectionBox } from '../kit/SectionBox';
import { MerchantSteppers } from './MerchantSteppers';
import type { NationViewProps } from './nation-view';
import { useMerchantPost } from './use-merchant-post';

const TITLES = { less: '点击减少商人，长按归零', more: '点击增加商人，长按派驻到最大值' };

/** How many of the country's merchants trade with the nation. */
export function MerchantAssignmentControl({ nation }: Pick<NationViewProps, 'nation'>) {
  const post = useMerchantPost(nation);
  // An infinite limit is shown in words instead of as "Infinity".
  return (
    <SectionBox title="派驻商人" icon="Ship" aside={`上限: ${Number.isFinite(post.limit) ? post.limit : '无限制'}`}>
      <p className="text-caption">商人会自动寻找最有利可图的商品进行贸易。</p>
      <div className="flex items-center justify-center gap-3 py-2">
        <MerchantSteppers post={post} titles={TITLES} size="md">
          <b className="min-w-16 text-center text-2xl text-white">{post.assigned}</b>
        </MerchantSteppers>
      </div>
    </SectionBox>
  );
}
