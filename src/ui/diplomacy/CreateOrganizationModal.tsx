/*
 * Asks for a name and founds an organization of the given kind through the diplomatic action
 * `create_org`. Cost, affordability and member limit are derived again on each render from the
 * live silver and epoch, so the dialog follows the game while it is open. The footer button and
 * the Enter key in the form lead to the same `create` step, under the same condition.
 */
import { useState } from 'react';
import { useGameActions } from '../../actions/use-game-actions';
import { useGameValue } from '../../state/use-game-state';
import { TREATY_CONFIGS } from '../../world/diplomacy/config';
import {
  getMaxOrganizationMembers,
  getOrganizationCreateCost,
  ORGANIZATION_TYPES,
} from '../../world/diplomacy/organizations';
import { Button } from '../kit/Button';
import { formatRate } from '../kit/format';
import { LabelValueRow } from '../kit/LabelValueRow';
import { Modal } from '../kit/Modal';
import { SectionBox } from '../kit/SectionBox';
import { TextInput } from '../kit/TextInput';
import type { OrganizationTypeCard } from './display-tables';

/** Founding an alliance or a bloc: its name, its price and its rules. */
export function CreateOrganizationModal({ card, onClose }: { card: OrganizationTypeCard; onClose(): void }) {
  const { handleDiplomaticAction } = useGameActions();
  const silver = useGameValue((game) => game.resources.silver ?? 0);
  const epoch = useGameValue((game) => game.epoch);
  // The suggested name is taken once, on mounting; a different `card` given later wouldn't replace
  // what is in the field.
  const [name, setName] = useState(`新${card.name}`);
  const { createCost, memberFee } = ORGANIZATION_TYPES[card.type];
  // Members are won by a treaty of the same kind, and it is the treaty that sets the bar.
  const { minRelation } = TREATY_CONFIGS[card.type];
  // Derived from the silver in hand, so the price moves with the player's wealth. It is shown and
  // compared but not sent along with the action.
  const cost = getOrganizationCreateCost(card.type, silver);
  const canPay = silver >= cost;
  // A name of blanks alone counts as empty, and a price equal to the silver can still be paid.
  const isReady = canPay && name.trim() !== '';
  // Closes at once, without waiting for a result of the action.
  const create = () => {
    handleDiplomaticAction('player', 'create_org', { type: card.type, name });
    onClose();
  };
  return (
    <Modal
      isOpen
      onClose={onClose}
      size="sm"
      title={`建立${card.name}`}
      footer={
        <>
          <Button variant="ghost" onClick={onClose}>
            取消
          </Button>
          <Button
            disabled={!isReady}
            title={canPay ? undefined : `需要 ${cost.toLocaleString()} 银币`}
            onClick={create}
          >
            {canPay ? '建立' : '资金不足'}
          </Button>
        </>
      }
    >
      <form
        className="flex flex-col gap-3 text-sm"
        onSubmit={(event) => {
          // Without this the browser would submit the form itself and reload the page, ending the
          // running game view.
          event.preventDefault();
          // The button sits in the footer, outside the form, so its disabled state doesn't stop a
          // submit by Enter. The condition has to be tested again here.
          if (isReady) create();
        }}
      >
        <p className="text-caption">{`请为即将建立的${card.name}命名。一个响亮的名字有助于提升组织的威望。`}</p>
        <TextInput
          autoFocus
          aria-label="组织名称"
          placeholder="请输入组织名称..."
          value={name}
          onChange={({ target }) => setName(target.value)}
        />
        <SectionBox title="创建成本" icon="Coins">
          <LabelValueRow
            label="所需银币："
            value={`${cost.toLocaleString()} 银币`}
            valueClass={canPay ? 'text-gold' : 'text-loss'}
          />
          <LabelValueRow label="当前银币：" value={Math.floor(silver).toLocaleString()} />
          <p className="text-xs text-caption">{`创建费用为当前财富的 ${formatRate(createCost)}`}</p>
        </SectionBox>
        <SectionBox title="组织要求" icon="ScrollText">
          <ul className="text-xs text-caption">
            <li>{`• 最低关系要求：${minRelation}（邀请成员时）`}</li>
            <li>{`• 当前时代成员上限：${getMaxOrganizationMembers(card.type, epoch)} 国`}</li>
            <li>{`• 成员费：每月财富 × ${formatRate(memberFee, { decimals: 1 })}`}</li>
          </ul>
        </SectionBox>
        <p className="text-xs text-parchment">{`组织效果预览：${card.desc}`}</p>
      </form>
    </Modal>
  );
}
