import type { SetStateAction } from 'react';
import type { ResourceDefinition, ResourceId } from '../../content/records';
import { RESOURCES } from '../../content/resources';
import { calculateTreatySigningCost, NEGOTIABLE_TREATY_TYPES } from '../../world/diplomacy/config';
import type { AcceptanceEvaluation, GoodsOffer, TreatyProposal } from '../../world/diplomacy/negotiation';
import type { Nation, Organization, TreatyType } from '../../world/records';
import { Button } from '../kit/Button';
import { formatRate, formatSilver } from '../kit/format';
import { Icon } from '../kit/Icon';
import { LabelValueRow } from '../kit/LabelValueRow';
import { Modal } from '../kit/Modal';
import { Notice } from '../kit/Notice';
import { SectionBox } from '../kit/SectionBox';
import { Select } from '../kit/Select';
import {
  createDraft,
  isOrganizationTreaty,
  listDemandedGoods,
  listOfferedGoods,
  type NegotiationDraft,
} from './negotiation-draft';
import { getTreatyDisplayName } from './treaties';

export interface NegotiationModalProps {
  isOpen: boolean;
  onClose(): void;
  selectedNation: Nation | null;
  negotiationDraft: NegotiationDraft;
  setNegotiationDraft(next: SetStateAction<NegotiationDraft>): void;
  /** From 1. */
  negotiationRound: number;
  /** None without a nation. */
  negotiationEvaluation: AcceptanceEvaluation | null;
  /** The nation's own terms, while they wait for an answer. */
  negotiationCounter: TreatyProposal | null;
  setNegotiationCounter(counter: TreatyProposal | null): void;
  /** Why the last proposal came to nothing. */
  negotiationFeedback: string | null;
  daysElapsed: number;
  submitNegotiation(proposal: TreatyProposal, options?: { round?: number; forceAccept?: boolean }): void;
  isDiplomacyUnlocked(group: string, key: string, era: number): boolean;
  epoch: number;
  tradableResources: readonly [ResourceId, ResourceDefinition][];
  organizations: readonly Organization[];
  /** Those that the player sees. */
  nations: readonly Nation[];
  empireName: string;
  /** Silver. */
  playerWealth: number;
}

const listPayment = (silver = 0, goods: readonly GoodsOffer[]): string =>
  [formatSilver(silver), ...goods.map(({ key, amount }) => `${RESOURCES[key].name} x${amount}`)].join('、');

/** A treaty on its usual terms, and the nation's answer to it. */
export function NegotiationModal(props: NegotiationModalProps) {
  const { selectedNation: nation, negotiationDraft: draft, negotiationCounter: counter, epoch, playerWealth } = props;
  const { negotiationEvaluation: evaluation, negotiationRound: round, submitNegotiation } = props;
  const types = NEGOTIABLE_TREATY_TYPES.filter(
    (type) => !isOrganizationTreaty(type) && props.isDiplomacyUnlocked('treaties', type, epoch),
  );
  const terms = counter ?? draft;
  const signingCost = calculateTreatySigningCost(draft.type, playerWealth, nation?.wealth || 1000, epoch);
  const canSend = nation !== null && !nation.isAtWar && evaluation?.relationGate === false;
  return (
    <Modal
      isOpen={props.isOpen}
      onClose={props.onClose}
      title={`外交谈判 - ${nation?.name ?? '未知国家'}`}
      footer={
        <>
          <Button variant="secondary" onClick={props.onClose}>
            {counter ? '放弃谈判' : '取消'}
          </Button>
          <Button
            icon={<Icon name={counter ? 'Check' : 'Send'} size={16} />}
            disabled={!canSend}
            onClick={() =>
              counter
                ? submitNegotiation({ ...counter, stance: draft.stance }, { forceAccept: true, round })
                : submitNegotiation(draft, { round })
            }
          >
            {counter ? '接受反提案' : '发起提案'}
          </Button>
        </>
      }
    >
      <div className="flex flex-col gap-3">
        {types.length > 0 && (
          <Select
            label="条约类型"
            value={draft.type}
            disabled={counter !== null}
            options={types.map((id) => ({ id, label: getTreatyDisplayName(id) }))}
            onChange={(type: TreatyType) => props.setNegotiationDraft(createDraft(epoch, playerWealth, nation, type))}
          />
        )}
        <SectionBox title={counter ? '对方提出的反向提案' : getTreatyDisplayName(draft.type)} icon="ScrollText">
          <LabelValueRow
            label="签约成本"
            value={formatSilver(signingCost)}
            valueClass={playerWealth >= signingCost ? 'text-gain' : 'text-loss'}
          />
          <LabelValueRow label="期限" value={`${terms.durationDays} 天`} />
          <LabelValueRow label="维护费" value={`${formatSilver(terms.maintenancePerDay ?? 0)}/日`} />
          {counter && (
            <LabelValueRow label="对方索要" value={listPayment(counter.signingGift, listOfferedGoods(counter))} />
          )}
          {counter && (
            <LabelValueRow label="对方愿意支付" value={listPayment(counter.demandSilver, listDemandedGoods(counter))} />
          )}
          {evaluation && <LabelValueRow label="成功率" value={formatRate(evaluation.acceptChance)} />}
        </SectionBox>
        {evaluation?.relationGate && (
          <Notice tone="warn">{`关系不足，需要达到 ${evaluation.minRelation}（当前 ${Math.round(nation?.relation ?? 0)}）`}</Notice>
        )}
        {props.negotiationFeedback && <Notice tone="loss">{props.negotiationFeedback}</Notice>}
      </div>
    </Modal>
  );
}
