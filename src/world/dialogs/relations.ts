/*
 * Builds the dialogs that other nations bring in peacetime, and those that report how an alliance
 * or treaty began, was refused or ended. Proposals offer a yes and a no and pass the answer to the
 * caller's callback, while reports have a single option that merely acknowledges. Nearly all
 * consequences are left to that callback, and the texts only describe them. Where an option
 * depends on stock or silver, it is enabled or disabled once, from the amount passed in when the
 * dialog is built.
 */
import { formatNumberShortCN } from '../../content/format-number';
import type { ResourceId } from '../../content/records';
import type { DiplomaticEvent } from '../../events/records';
import { sanitizeAmount, toFiniteNumber } from '../../platform/numbers';
import { OPEN_MARKET_TREATY_TYPES, PEACE_TREATY_TYPES, TREATY_TYPE_LABELS } from '../diplomacy/config';
import { calculateAllyGiftCost } from '../diplomacy/gift-costs';
import type { Nation, Organization, Treaty } from '../records';
import { bullets, createDialog, createOption, paragraphs } from './dialog';

// What nations bring before the player in peace: gifts, requests, alliances, organizations and treaties.

type Decision = (accepted: boolean) => void;

/**
 * There is no way to refuse: the only option accepts. The amount is written out in full, unlike
 * the shortened numbers of other dialogs, so it should arrive as a whole number.
 */
export function createGiftEvent(nation: Nation, amount: number, onAccept: () => void): DiplomaticEvent {
  const { name } = nation;
  const description = `${name}的使者带来了一份价值 ${amount} 银币的礼物，以表达友好之意。`;
  return createDialog('gift', nation, { name: `${name}的礼物`, icon: 'Gift', description }, [
    createOption('accept', '接受礼物', `获得 ${amount} 银币`, () => onAccept()),
  ]);
}

/** `stock`: what the player has of the good; a request beyond it can't be granted. */
export function createAIRequestEvent(
  nation: Nation,
  _resourceKey: ResourceId,
  resourceName: string,
  amount: number,
  onDecide: Decision,
  stock = Number.POSITIVE_INFINITY,
): DiplomaticEvent {
  // The limit below is strict: with 50 in stock a request for 50 can be granted, and one for 51 is
  // disabled. Without a stock the default is infinite and nothing is disabled.
  const { name } = nation;
  return createDialog(
    'ai_request',
    nation,
    {
      name: `${name}的索求`,
      icon: 'HandCoins',
      description: `${name}急需 ${amount} ${resourceName}，希望你伸出援手。拒绝可能会损害两国关系。`,
    },
    [
      createOption('accept', '同意给予', `失去 ${amount} ${resourceName}，关系提升`, () => onDecide(true), {
        ...(amount > stock && { disabled: true }),
      }),
      createOption('reject', '拒绝索求', `保留${resourceName}，关系下降`, () => onDecide(false)),
    ],
  );
}

export function createAllianceRequestEvent(nation: Nation, onDecide: Decision): DiplomaticEvent {
  const { name } = nation;
  const description = paragraphs(
    `${name}希望与你缔结军事同盟。`,
    bullets('双方不得互相宣战', '一方遭到攻击时，另一方必须参战', '可以开辟更多贸易路线', '两国关系保持稳定'),
  );
  return createDialog('alliance_request', nation, { name: `${name}的结盟邀请`, icon: 'Users', description }, [
    createOption('accept', '接受结盟', '两国成为盟友', () => onDecide(true)),
    createOption('reject', '婉言谢绝', '关系略有下降', () => onDecide(false)),
  ]);
}

/**
 * Icon and promised benefits by type of organization. The percentages are plain text, so a change
 * to the rules behind them has to be repeated here.
 */
const ORGANIZATION_TEXTS: Readonly<Record<string, { icon: string; benefits: string }>> = {
  military_alliance: { icon: 'Shield', benefits: bullets('成员国共同防御', '成员国之间关系 +5', '军事实力 +10%') },
  economic_bloc: {
    icon: 'TrendingUp',
    benefits: bullets('成员国之间关税减免30%', '成员国之间关系 +5', '贸易效率 +20%'),
  },
};

export function createOrganizationInviteEvent(
  nation: Nation,
  organization: Partial<Organization>,
  onDecide: Decision,
): DiplomaticEvent {
  const { name } = nation;
  const organizationName = organization.name || '国际组织';
  // An unknown or missing type ends in the empty object, where the defaults take over. The empty
  // `benefits` is then dropped by `paragraphs`, so no gap is left in the text.
  const { icon = 'Users', benefits = '' } = ORGANIZATION_TEXTS[organization.type ?? ''] ?? {};
  const description = paragraphs(
    `${name}邀请你加入"${organizationName}"，该组织现有 ${organization.members?.length ?? 0} 个成员国。`,
    benefits,
    `加入后，你与${name}及其他成员国的联系将更加紧密。`,
  );
  return createDialog('organization_invite', nation, { name: `${name}的组织邀请`, icon, description }, [
    createOption('accept', '接受邀请', `加入"${organizationName}"`, () => onDecide(true)),
    createOption('reject', '婉言谢绝', '关系略有下降', () => onDecide(false)),
  ]);
}

/**
 * A type without a label of its own is shown as it is, and a missing one becomes the general word
 * for a treaty. That word already ends the way `titleTreaty` looks for, so it isn't doubled in a
 * title.
 */
const labelTreaty = ({ type }: Partial<Treaty>): string => {
  const labels: Readonly<Record<string, string>> = TREATY_TYPE_LABELS;
  return type ? (Object.hasOwn(labels, type) ? (labels[type] ?? type) : type) : '条约';
};

/** Some kinds are called a treaty by themselves. */
const titleTreaty = (label: string): string => (/(条约|协定|协议)$/.test(label) ? label : `${label}条约`);

/**
 * The order matters: a type found in both lists gets the market's icon, because that list is asked
 * first. A missing type gets the general one.
 */
function pickTreatyIcon({ type }: Partial<Treaty>): string {
  if (type === 'academic_exchange') return 'BookOpen';
  if (type && OPEN_MARKET_TREATY_TYPES.includes(type)) return 'Store';
  return type && PEACE_TREATY_TYPES.includes(type) ? 'Shield' : 'Users';
}

export interface ProposedTreaty extends Partial<Treaty> {
  durationDays?: number;
}

export function createTreatyProposalEvent(nation: Nation, treaty: ProposedTreaty, onDecide: Decision): DiplomaticEvent {
  const { name } = nation;
  const label = labelTreaty(treaty);
  // Missing, unreadable or 0 days become 365, since `||` also replaces 0. Other values are rounded
  // down and kept at 1 or more: 30.9 gives 30, while 0.5 and -3 both give 1.
  const days = Math.max(1, Math.floor(toFiniteNumber(treaty.durationDays) || 365));
  // Rounded down before the test for 0, so an upkeep of 0.6 a day is announced as none.
  const maintenance = Math.floor(sanitizeAmount(treaty.maintenancePerDay));
  // Joined by hand, because the empty strings are meant as blank lines and `paragraphs` would
  // filter them out.
  const description = [
    `${name}的使者请求与你签署《${titleTreaty(label)}》。`,
    '',
    '条约主要条款:',
    `• 类型: ${label}`,
    `• 期限: ${days}天`,
    maintenance > 0 ? `• 维护费: 每日${maintenance}银币` : '• 维护费: 无',
    '',
    '拒绝可能会损害两国关系。',
  ].join('\n');
  const texts = { name: `${name}提出条约：${label}`, icon: pickTreatyIcon(treaty), description };
  return createDialog('treaty_proposal', nation, texts, [
    createOption('accept', '签署条约', '条约立即生效', () => onDecide(true)),
    createOption('reject', '拒绝', '关系下降', () => onDecide(false)),
  ]);
}

/**
 * Reports an answer already given, so both outcomes have one option and the same callback without
 * arguments. The outcome changes the kind, and with it the start of the dialog's id.
 */
export function createTreatyResultEvent(
  nation: Nation,
  treaty: Partial<Treaty>,
  accepted: boolean,
  onAcknowledge: () => void,
): DiplomaticEvent {
  const { name } = nation;
  const label = labelTreaty(treaty);
  const texts = accepted
    ? {
        name: `${name}同意签署：${label}`,
        icon: 'FileCheck',
        description: `${name}同意了，《${titleTreaty(label)}》已经生效。`,
      }
    : {
        name: `${name}拒绝条约：${label}`,
        icon: 'FileX',
        description: `${name}拒绝签署《${titleTreaty(label)}》。不妨先改善关系，或者调整条件后再试。`,
      };
  return createDialog(accepted ? 'treaty_accepted' : 'treaty_rejected', nation, texts, [
    createOption('acknowledge', accepted ? '确认' : '了解', accepted ? '条约生效' : '确认', () => onAcknowledge()),
  ]);
}

export function createTreatyBreachEvent(
  nation: Nation,
  { relationPenalty }: { relationPenalty?: number },
  onAcknowledge: () => void,
): DiplomaticEvent {
  const { name } = nation;
  const penalty = toFiniteNumber(relationPenalty);
  // The penalty is expected as a positive number and shown as a loss: 30 appears as -30. Zero,
  // negative or missing values appear as 0.
  const description = `${name}突然撕毁了与你签订的和平条约！两国关系急剧恶化（${penalty > 0 ? -penalty : 0}），你的外交声望也受到影响。`;
  return createDialog('treaty_breach', nation, { name: `${name}撕毁条约`, icon: 'AlertTriangle', description }, [
    createOption('acknowledge', '了解', '关系已经恶化', () => onAcknowledge()),
  ]);
}

export function createAllianceResultEvent(
  nation: Nation,
  accepted: boolean,
  onAcknowledge: () => void,
): DiplomaticEvent {
  const { name } = nation;
  const texts = accepted
    ? { name: `${name}接受结盟`, icon: 'UserCheck', description: `从今天起，你与${name}成为盟友，并将互相保卫。` }
    : {
        name: `${name}拒绝结盟`,
        icon: 'UserX',
        description: `${name}暂时婉拒了结盟的提议。不妨先改善关系，日后再试。`,
      };
  return createDialog(accepted ? 'alliance_accepted' : 'alliance_rejected', nation, texts, [
    createOption('acknowledge', accepted ? '很好' : '了解', accepted ? '确认同盟建立' : '确认', () => onAcknowledge()),
  ]);
}

export function createAllianceBreakEvent(nation: Nation, reason: string, onAcknowledge: () => void): DiplomaticEvent {
  const { name } = nation;
  const causes: Readonly<Record<string, string>> = {
    relation_low: '由于双方关系恶化',
    player_break: '你已主动解除同盟',
    ai_break: `${name}决定解除同盟`,
    war_conflict: '由于战争冲突导致',
  };
  // Only the table's own keys count, so an unknown reason, even one named like an inherited
  // method, gives the general phrase. The phrase must read on into the sentence below, which
  // continues after a comma.
  const cause = Object.hasOwn(causes, reason) ? causes[reason] : '世事变迁';
  const description = `${cause}，你与${name}的同盟关系就此解除。双方不再有共同防御的义务，贸易路线上限恢复正常。`;
  return createDialog('alliance_break', nation, { name: `与${name}的同盟解除`, icon: 'UserMinus', description }, [
    createOption('acknowledge', '了解', '同盟已经解除', () => onAcknowledge()),
  ]);
}

export function createNationAnnexedEvent(
  nation: Nation,
  populationGained: number,
  capacityGained: number,
  _reason: string,
  onAcknowledge: () => void,
): DiplomaticEvent {
  const { name } = nation;
  // Rounds to whole heads before shortening, as people and capacity may arrive as fractions.
  const inShort = (amount: number): string => formatNumberShortCN(Math.round(amount), { decimals: 0 });
  const description = paragraphs(
    `经过艰苦卓绝的征战，${name}的土地如今飘扬着你的旗帜！`,
    `🎉 吞并成果:\n${bullets(`人口 +${inShort(populationGained)}`, `人口上限 +${inShort(capacityGained)}`)}`,
  );
  return createDialog('nation_annexed', nation, { name: `🏴 ${name}已被吞并`, icon: 'Crown', description }, [
    createOption('acknowledge', '荣耀永存!', '他们的人民如今是你的人民', () => onAcknowledge()),
  ]);
}

/** `silver`: what the treasury holds; a dearer gift can't be chosen. */
export function createAllyColdEvent(
  nation: Nation,
  relation: number,
  onChoose: (choice: 'gift' | 'ignore', cost?: number) => void,
  silver = Number.POSITIVE_INFINITY,
): DiplomaticEvent {
  const { name } = nation;
  // Worked out once, so that the label, the comparison with the treasury and the callback all use
  // the same price. A nation without readable wealth is priced as if it had 500. A treasury that
  // holds exactly the price is enough.
  const cost = calculateAllyGiftCost(toFiniteNumber(nation.wealth, 500));
  const description = `你与盟友${name}的关系已降至 ${Math.round(relation)}，同盟出现了裂痕。一份礼物或许能够弥补，否则情况可能继续恶化。`;
  return createDialog('ally_cold', nation, { name: `与${name}的关系冷淡`, icon: 'HeartCrack', description }, [
    createOption('gift', `送礼维护(${cost}银币)`, '关系 +15', () => onChoose('gift', cost), {
      ...(cost > silver && { disabled: true }),
    }),
    createOption('ignore', '不予理会', '关系继续下降，同盟破裂的风险增加', () => onChoose('ignore')),
  ]);
}

/**
 * The war has already begun when this appears, so the player can only take note, and the callback
 * always gets `true`. Unlike the other options here, this one carries an effect of its own: the
 * extra fields replace the empty effects that `createOption` sets. The caller therefore shouldn't
 * take off the 5 stability a second time.
 */
export function createAllyAttackedEvent(
  ally: Nation,
  attacker: Nation,
  onAcknowledge: (joined: true) => void,
): DiplomaticEvent {
  const description = `紧急军情！你的盟友${ally.name}遭到${attacker.name}的攻击。根据军事同盟条约，你已与${attacker.name}进入战争状态！`;
  const texts = { name: `盟友${ally.name}遭到攻击!`, icon: 'AlertTriangle', description };
  return createDialog('ally_attacked', ally, texts, [
    createOption('acknowledge', '应战', `与${attacker.name}交战（稳定度 -5）`, () => onAcknowledge(true), {
      effects: { stability: -5 },
    }),
  ]);
}
