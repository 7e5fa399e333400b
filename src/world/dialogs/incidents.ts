/*
 * Builds the dialogs for investments abroad, threatened nationalization, disputes between other
 * nations, secret alliance offers and border clashes. Each builder turns nations and a few facts
 * into Chinese text and a list of options, and hands both to `createDialog`. An option does
 * nothing but call the caller's callback with the choice made. The relation changes and the silver
 * named in the texts are therefore only announced here: the options carry empty effects, and
 * whoever supplies the callback has to apply the same numbers.
 */
import { formatNumberShortCN } from '../../content/format-number';
import type { BuildingId, StratumId } from '../../content/records';
import type { DiplomaticEvent } from '../../events/records';
import { toFiniteNumber } from '../../platform/numbers';
import type { Nation } from '../records';
import { bullets, createDialog, createOption, paragraphs } from './dialog';

// Business abroad, and quarrels that the player did not start.

const inShort = (amount: unknown): string => formatNumberShortCN(toFiniteNumber(amount), { decimals: 1 });

/**
 * Every field may be missing. The dialog then falls back to a general word for the investor or the
 * building, and to 0 for the amounts.
 */
interface InvestmentOpportunity {
  buildingId?: BuildingId;
  /** The building's name. */
  buildingType?: string;
  /** Silver a month. */
  potentialProfit?: number;
  /** Silver. */
  requiredInvestment?: number;
  ownerStratum?: StratumId;
  /**
   * Set by the player's answer: whatever stands here beforehand is overwritten in the copy that
   * the callback receives.
   */
  operatingMode?: 'local' | 'buyback';
}

const INVESTORS: Readonly<Record<string, string>> = { capitalist: '资本家', merchant: '商人', landowner: '地主' };

/**
 * Both ways of accepting pass a copy of the opportunity with the chosen mode, so the caller's
 * object stays as it was. A refusal passes no details.
 */
export function createOverseasInvestmentEvent(
  nation: Nation,
  opportunity: InvestmentOpportunity,
  onDecide: (accepted: boolean, details?: InvestmentOpportunity) => void,
): DiplomaticEvent {
  const investor = INVESTORS[opportunity.ownerStratum ?? ''] ?? '投资者';
  const description = paragraphs(
    `我国的${investor}希望在${nation.name}投资兴建${opportunity.buildingType ?? '产业'}。`,
    bullets(
      `预计投资：${inShort(opportunity.requiredInvestment)}银币`,
      `预计月利润：${inShort(opportunity.potentialProfit)}银币`,
    ),
    '是否批准？',
  );
  const texts = { name: `${nation.name}的投资机会`, icon: 'Building2', description };
  return createDialog('overseas_investment', nation, texts, [
    createOption('accept_local', '批准投资（当地运营）', '利润留在当地再投资，长期回报更高', () =>
      onDecide(true, { ...opportunity, operatingMode: 'local' }),
    ),
    createOption('accept_buyback', '批准投资（回购模式）', '产品运回国内销售，立即获得回报', () =>
      onDecide(true, { ...opportunity, operatingMode: 'buyback' }),
    ),
    createOption('reject', '暂不投资', '继续观望', () => onDecide(false)),
  ]);
}

type NationalizationChoice = 'accept_compensation' | 'negotiate' | 'threaten';

export function createNationalizationThreatEvent(
  nation: Nation,
  investment: { investmentAmount?: number },
  onChoose: (choice: NationalizationChoice, details?: { compensation: number }) => void,
): DiplomaticEvent {
  const value = toFiniteNumber(investment.investmentAmount);
  // Three tenths of the investment, rounded down: 999 gives 299. The callback gets this exact
  // number, while the texts show it shortened, so the caller should book what it is handed and not
  // work it out again.
  const compensation = Math.floor(value * 0.3);
  const description = `${nation.name}政府正在考虑将外国企业收归国有。你价值 ${inShort(value)} 银币的投资面临风险，而对方提出的补偿只有 ${inShort(compensation)} 银币，远低于其价值。`;
  const texts = { name: `${nation.name}威胁国有化`, icon: 'AlertTriangle', description };
  return createDialog('nationalization_threat', nation, texts, [
    createOption('accept_compensation', '接受补偿', `获得 ${inShort(compensation)} 银币，放弃这项投资`, () =>
      onChoose('accept_compensation', { compensation }),
    ),
    createOption('negotiate', '外交谈判', '尝试阻止国有化（关系 -10）', () => onChoose('negotiate')),
    createOption('threaten', '发出警告', '警告将采取报复，可能引发外交危机', () => onChoose('threaten')),
  ]);
}

type TradeDisputeChoice = 'support_nation1' | 'support_nation2' | 'mediate' | 'ignore';

export function createTradeDisputeEvent(
  first: Nation,
  second: Nation,
  disputeType: string,
  onChoose: (choice: TradeDisputeChoice) => void,
): DiplomaticEvent {
  const causes: Readonly<Record<string, string>> = {
    tariff: `${first.name}提高了对${second.name}商品的关税。`,
    dumping: `${first.name}指责${second.name}在其市场上倾销商品。`,
    subsidy: `${second.name}的产业补贴激怒了${first.name}。`,
  };
  // `disputeType` is any string, so only the table's own keys count. Without this check a word
  // such as "toString" would find an inherited function instead of a text. Unknown types get the
  // general sentence below.
  const cause = Object.hasOwn(causes, disputeType) ? causes[disputeType] : undefined;
  const description = paragraphs(
    cause ?? `${first.name}与${second.name}之间爆发了贸易争端。`,
    '双方都请求你这个地区大国出面调停。你的决定将影响你与两国的关系。',
  );
  // With two nations involved, none is passed on, and the dialog's id consists of the kind and the
  // time alone.
  return createDialog('trade_dispute', null, { name: '国际贸易争端', icon: 'Scale', description }, [
    createOption('support_nation1', `支持${first.name}`, `与${first.name}关系 +10，与${second.name}关系 -15`, () =>
      onChoose('support_nation1'),
    ),
    createOption('support_nation2', `支持${second.name}`, `与${second.name}关系 +10，与${first.name}关系 -15`, () =>
      onChoose('support_nation2'),
    ),
    createOption('mediate', '公正调停', '与两国关系 +5', () => onChoose('mediate')),
    createOption('ignore', '不介入', '这不关我们的事', () => onChoose('ignore')),
  ]);
}

/**
 * Both refusals report `false`; only the variant tells a polite no from one that also warns the
 * target. Accepting passes no variant. An unknown reason is replaced by a general sentence about
 * closer military ties.
 */
export function createMilitaryAllianceInviteEvent(
  inviter: Nation,
  target: Nation,
  reason: string,
  onDecide: (accepted: boolean, variant?: 'friendly' | 'warn_target') => void,
): DiplomaticEvent {
  const causes: Readonly<Record<string, string>> = {
    containment: `${target.name}的扩张威胁着地区的稳定。`,
    revenge: `他们与${target.name}有宿怨未了。`,
    preemptive: `情报显示${target.name}正在秘密备战。`,
  };
  const description = paragraphs(
    `${inviter.name}的使者秘密来访，提议结成对抗${target.name}的同盟。`,
    (Object.hasOwn(causes, reason) ? causes[reason] : undefined) ?? '他们希望加强两国的军事联系。',
    bullets(`与${inviter.name}结成军事同盟`, '战时承诺提供军事支援', `与${target.name}的关系可能恶化`),
  );
  const texts = { name: `${inviter.name}的军事同盟邀请`, icon: 'Shield', description };
  return createDialog('military_alliance_invite', null, texts, [
    createOption('accept', '加入同盟', `与${inviter.name}结盟，与${target.name}关系 -20`, () => onDecide(true)),
    createOption('reject_friendly', '婉拒', '保持良好的关系', () => onDecide(false, 'friendly')),
    createOption('reject_warn_target', '拒绝并警告目标国', `与${target.name}关系 +15，与${inviter.name}关系 -25`, () =>
      onDecide(false, 'warn_target'),
    ),
  ]);
}

export type BorderIncidentChoice = 'apologize' | 'deny' | 'demand_apology' | 'retaliate' | 'protest';

/**
 * The question of fault decides both the account of the clash and the answers on offer: two when
 * our side caused it, three otherwise. A missing `isOurFault` counts as the other side's fault,
 * and missing casualties are shown as 0.
 */
export function createBorderIncidentEvent(
  nation: Nation,
  { casualties, isOurFault }: { casualties?: number; isOurFault?: boolean },
  onChoose: (choice: BorderIncidentChoice) => void,
): DiplomaticEvent {
  const { name } = nation;
  const dead = toFiniteNumber(casualties);
  // Uses one id for the option and for the choice reported, so that the two can't drift apart.
  const option = (id: BorderIncidentChoice, text: string, description: string) =>
    createOption(id, text, description, () => onChoose(id));
  const description = isOurFault
    ? `我国边境巡逻队在争议地区与${name}的军队发生冲突，造成对方 ${dead} 人伤亡。${name}政府提出抗议并要求赔偿。`
    : `${name}的军队越过边界，与我国巡逻队发生冲突，造成我方 ${dead} 人伤亡。`;
  return createDialog(
    'border_incident',
    nation,
    { name: '边境冲突', icon: 'Swords', description },
    isOurFault
      ? [option('apologize', '道歉并赔偿', '支付赔偿，关系恢复（银币 -500）'), option('deny', '否认责任', '关系 -15')]
      : [
          option('demand_apology', '要求道歉', '通过外交渠道要求道歉'),
          option('retaliate', '军事报复', '关系 -30，可能引发战争'),
          option('protest', '外交抗议', '提出正式抗议，仅此而已'),
        ],
  );
}
