/*
 * Shows a nation's counter-proposal as two lists, what it would pay and what it asks for, with the
 * signing cost, term and upkeep below. The dialog changes nothing itself: closing, loading the
 * terms into the draft and accepting them are left to the caller's callbacks. The proposal is
 * worded from the player's side, so what it calls demands appears as the nation's payment, and its
 * gift and offers appear as the nation's claims.
 */
import { formatNumberShortCN } from '../../content/format-number';
import { getResourceName } from '../../content/resources';
import type { GoodsOffer, TreatyProposal } from '../../world/diplomacy/negotiation';
import { Button } from '../kit/Button';
import { Icon } from '../kit/Icon';
import { IconLabel } from '../kit/IconLabel';
import { LabelValueRow } from '../kit/LabelValueRow';
import { Modal } from '../kit/Modal';
import { SectionBox } from '../kit/SectionBox';
import { listDemandedGoods, listOfferedGoods } from './negotiation-draft';

/**
 * Skips rows without a resource or with an amount of zero or less, such as half-filled draft
 * lines. A list with nothing left joins to an empty string, which the || turns into 无.
 */
const listGoods = (goods: readonly GoodsOffer[]): string =>
  goods
    .filter(({ key, amount }) => key && amount > 0)
    .map(({ key, amount }) => `${getResourceName(key)} x${amount}`)
    .join(', ') || '无';

interface CounterOfferDialogProps {
  counter: TreatyProposal;
  /** Silver. */
  signingCost: number;
  /**
   * Decides just the colour of the signing cost: a cost equal to the wealth still counts as
   * affordable. It doesn't block the accept button.
   */
  playerWealth: number;
  /**
   * The one condition for closing the deal at once. The caller has to include the signing cost in
   * it if that should count.
   */
  canAccept: boolean;
  onClose(): void;
  /** Takes the terms over into the player's own draft. */
  onLoad(): void;
  onAccept(): void;
}

/** The terms that the nation has named. */
export function CounterOfferDialog(props: CounterOfferDialogProps) {
  const { counter, signingCost, playerWealth, canAccept, onClose, onLoad, onAccept } = props;
  return (
    <Modal
      isOpen
      onClose={onClose}
      title={<IconLabel icon="MessageSquare">对方提出的反向提案</IconLabel>}
      footer={
        <>
          <Button variant="secondary" onClick={onClose}>
            关闭
          </Button>
          <Button variant="secondary" icon={<Icon name="RefreshCw" size={16} />} onClick={onLoad}>
            修改为该方案
          </Button>
          <Button icon={<Icon name="Check" size={16} />} disabled={!canAccept} onClick={onAccept}>
            直接成交
          </Button>
        </>
      }
    >
      <div className="grid gap-3 sm:grid-cols-2">
        <SectionBox title="对方愿意支付" icon="Gift">
          <LabelValueRow label="银币:" value={formatNumberShortCN(counter.demandSilver)} valueClass="text-gain" />
          <LabelValueRow label="资源:" value={listGoods(listDemandedGoods(counter))} />
        </SectionBox>
        <SectionBox title="对方索要" icon="Hand">
          <LabelValueRow label="银币:" value={formatNumberShortCN(counter.signingGift)} valueClass="text-loss" />
          <LabelValueRow label="资源:" value={listGoods(listOfferedGoods(counter))} />
        </SectionBox>
        <div className="flex flex-col gap-1 rounded-lg border border-white/10 bg-ink/45 p-3 text-xs sm:col-span-2">
          <LabelValueRow
            label="签约成本:"
            value={<IconLabel icon="Coins">{formatNumberShortCN(signingCost)}</IconLabel>}
            valueClass={playerWealth >= signingCost ? 'text-gain' : 'text-loss'}
          />
          <LabelValueRow label="期限:" value={`${counter.durationDays} 天`} />
          <LabelValueRow
            label="维护费:"
            value={<IconLabel icon="Coins">{`${formatNumberShortCN(counter.maintenancePerDay)}/日`}</IconLabel>}
          />
        </div>
      </div>
    </Modal>
  );
}
