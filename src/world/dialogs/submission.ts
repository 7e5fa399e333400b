/*
 * Builds the dialogs in which one party submits to another or asks leave to fight: a rebel
 * ultimatum, a vassal's revolt, an offer of vassalage and a general's plan for battle. Each
 * builder fills gaps in the records with defaults and then makes the text and the options from
 * them. The player's pick comes back through the callback passed in; the builders themselves
 * change neither nation nor treasury. Thresholds on advantage, pressure and confidence choose only
 * wording and icon.
 */
import type { StratumId } from '../../content/records';
import { getStratum, getStratumName } from '../../content/strata';
import type { DiplomaticEvent } from '../../events/records';
import { toFiniteNumber } from '../../platform/numbers';
import type { BattleProposal, Corps, General, RebelDemandPayload } from '../../war/records';
import type { Nation, VassalType } from '../records';
import { createDialog, createOption, formatAmount, paragraphs } from './dialog';

// Dialogs about who commands whom: rebels, vassals, and generals who want to fight.

export interface RebelTerms extends Partial<RebelDemandPayload> {
  /**
   * Set by the option the player accepts. It tells how demandAmount is to be read: people for a
   * massacre, silver for the other two.
   */
  demandType?: 'massacre' | 'subsidy' | 'reform';
  /** People or silver. */
  demandAmount?: number;
  /**
   * Filled on accepting a reform, as subsidyStratum is on accepting a subsidy. Both hold
   * rebellionStratum even for a coalition, whose full list travels in coalitionStrata.
   */
  reformStratum?: StratumId;
  subsidyStratum?: StratumId;
}

/**
 * On a rejection the terms are the demand as it came in, without the defaults worked out for the
 * dialog.
 */
export type RebelDemandChoice = (choice: 'accept' | 'reject', nation: Nation, terms: RebelTerms) => void;

/** Winning rebels let the player choose what their peace costs. A reform is paid at once, by who has the silver. */
export function createRebelDemandEvent(
  nation: Nation,
  demand: RebelTerms,
  onChoose: RebelDemandChoice,
  treasury = Number.POSITIVE_INFINITY,
): DiplomaticEvent {
  const { rebellionStratum } = demand;
  const stratumName = (rebellionStratum && getStratum(rebellionStratum)?.name) || '起义阶层';
  // A list of one is no coalition: it takes the single name and gets no note on proportional
  // sharing.
  const coalitionStrata = demand.coalitionStrata ?? (rebellionStratum ? [rebellionStratum] : []);
  const isCoalition = coalitionStrata.length > 1;
  const names = isCoalition ? coalitionStrata.map(getStratumName).join('、') : stratumName;
  // Zero counts as missing in this chain, and later defaults build on earlier ones. A demand
  // without figures gives 10 people, a reform of max(100, 10 * 10) = 100 silver, a subsidy of 300
  // and, rounded up, ceil(300 / 365) = 1 silver a day.
  const massacre = toFiniteNumber(demand.massacreAmount) || toFiniteNumber(demand.demandAmount) || 10;
  const reform = toFiniteNumber(demand.reformAmount) || Math.max(100, massacre * 10);
  const total = toFiniteNumber(demand.subsidyTotalAmount) || reform * 3;
  const daily = toFiniteNumber(demand.subsidyDailyAmount) || Math.ceil(total / 365);
  const advantage = toFiniteNumber(demand.warAdvantage) || 100;
  // Returns the callback that runs on the click. The option's own terms are spread last, so they
  // win over fields of the same name in the demand.
  const accept = (terms: RebelTerms) => () => onChoose('accept', nation, { ...demand, coalitionStrata, ...terms });

  // Exactly 200 still gets the middle tone and exactly 100 the mildest, which is also what a
  // missing advantage gets.
  const tone =
    advantage > 200
      ? '叛军已取得压倒性的胜利，扬言要对旧政权展开复仇清洗。'
      : advantage > 100
        ? `叛军要求对${names}的核心诉求作出重大让步。`
        : '叛军提出了条件，一切仍有商量的余地。';
  const sharing = isCoalition ? '（按比例分配）' : '';
  const dialog = createDialog(
    'rebel_demand',
    nation,
    {
      name: `${nation.name} 的最后通牒`,
      icon: advantage > 200 ? 'Skull' : 'AlertTriangle',
      description: paragraphs(`叛军优势：${Math.round(advantage)}`, tone, '接受其中一项条件，即可结束这场内战。'),
    },
    [
      createOption(
        'accept_massacre',
        '清洗敌对势力',
        `损失 ${massacre} 人口与同等的人口上限`,
        accept({ demandType: 'massacre', demandAmount: massacre }),
      ),
      createOption(
        'accept_subsidy',
        '强制补贴',
        `未来一年每日向${names}支付 ${formatAmount(daily)} 银币${sharing}，共 ${formatAmount(daily * 365)} 银币`,
        accept({
          demandType: 'subsidy',
          demandAmount: total,
          subsidyDailyAmount: daily,
          subsidyStratum: rebellionStratum,
        }),
      ),
      createOption(
        'accept_reform',
        '改革妥协',
        `一次性支付 ${formatAmount(reform)} 银币，归${names}所有${sharing}${reform > treasury ? '（国库不足）' : ''}`,
        accept({ demandType: 'reform', demandAmount: reform, reformStratum: rebellionStratum }),
        reform > treasury ? { disabled: true } : {},
      ),
      createOption('reject', '拒绝一切条件', '内战继续，而且可能更加惨烈', () => onChoose('reject', nation, demand)),
    ],
  );
  return { ...dialog, title: dialog.name, nation };
}

/**
 * A type without an entry reads as 附庸国. The independence dialog names a colony itself before it
 * looks here.
 */
const VASSAL_NAMES: Readonly<Partial<Record<string, string>>> = {
  protectorate: '保护国',
  tributary: '朝贡国',
  puppet: '傀儡国',
};

/**
 * The figures of the bond come in apart from the nation, so they need not be those it carries now.
 * The stability loss of 10 stands both in the text and in the effects of the crush option; change
 * them together.
 */
export function createIndependenceWarEvent(
  nation: Nation,
  {
    vassalType,
    independencePressure,
    tributeRate,
  }: Pick<Nation, 'vassalType' | 'independencePressure' | 'tributeRate'>,
  onChoose: (choice: 'crush' | 'release') => void,
): DiplomaticEvent {
  // Already a percentage, unlike tributeRate, which is a share: 0.15 is shown as 15%. Exactly 80
  // gets the middle cause, exactly 60 the last.
  const pressure = toFiniteNumber(independencePressure);
  const type = vassalType === 'colony' ? '殖民地' : (VASSAL_NAMES[vassalType ?? ''] ?? '附庸国');
  const cause =
    pressure > 80
      ? '长期的压迫终于点燃了反抗的怒火。'
      : pressure > 60
        ? '日益高涨的民族主义推动他们走上独立之路。'
        : '这场起义来得出人意料。';
  return createDialog(
    'independence_war',
    nation,
    {
      name: `${nation.name}发动独立战争！`,
      icon: 'Flag',
      description: paragraphs(
        `紧急！你的${type}${nation.name}宣布独立，并向你的驻军开火！`,
        cause,
        `• 独立倾向：${Math.round(pressure)}%\n• 朝贡比例：${Math.round(toFiniteNumber(tributeRate) * 100)}%`,
        '你将如何应对？',
      ),
    },
    [
      createOption('crush', '出兵镇压！', '派兵镇压，战争继续（稳定度 -10）', () => onChoose('crush'), {
        effects: { stability: -10 },
      }),
      createOption('release', '承认独立', '和平放手：失去这个附庸，两国关系大幅改善', () => onChoose('release')),
    ],
  );
}

/**
 * The type is handed back only on acceptance; a refusal passes false alone. A reason other than
 * the two tested gets the text of a peaceful offer.
 */
export function createVassalRequestEvent(
  nation: Nation,
  vassalType: VassalType,
  reason: string,
  onDecide: (accepted: boolean, vassalType?: VassalType) => void,
): DiplomaticEvent {
  const { name } = nation;
  const type = VASSAL_NAMES[vassalType] ?? '附庸国';
  const [title, description] =
    reason === 'war_defeat'
      ? [`${name}请求臣服`, `${name}战败后愿意臣服，献上朝贡、贸易特权和军队通行权。`]
      : reason === 'protection'
        ? [`${name}寻求保护`, `${name}愿意缴纳朝贡、开放市场并提供军事合作，以换取你的保护。`]
        : [`${name}提议建立附庸关系`, `${name}愿意不战而成为你的附庸，并立即开始缴纳朝贡。`];
  return createDialog('vassal_request', nation, { name: title, icon: 'Crown', description }, [
    createOption('accept', `接受，建立${type}关系`, `${name}成为你的${type}`, () => onDecide(true, vassalType)),
    createOption('reject', '拒绝', '维持现状', () => onDecide(false)),
  ]);
}

const ENGAGEMENT_NAMES: Readonly<Record<string, string>> = {
  probe: '试探接敌',
  assault: '主力决战',
  siege: '攻坚围城',
};
/**
 * An unknown level reads as medium, but without the warning sign that a real medium carries.
 */
const RISKS: Readonly<Record<string, readonly [name: string, mark: string]>> = {
  low: ['低', ''],
  medium: ['中', '⚠️'],
  high: ['高', '⚠️⚠️'],
  extreme: ['极高', '🔴'],
};

interface BattleProposalRequest {
  general: Partial<General>;
  corps: Partial<Corps>;
  proposal: Partial<BattleProposal>;
  /**
   * Receives approve, delay or reject. The morale changes and waiting times stand only in the
   * option texts here, so the handler of the choice has to keep to the same numbers.
   */
  callback: (choice: string) => void;
}

export function createBattleProposalEvent({
  general,
  corps,
  proposal,
  callback,
}: BattleProposalRequest): DiplomaticEvent {
  const [risk, mark] = RISKS[proposal.riskLevel ?? ''] ?? ['中', ''];
  const advice = toFiniteNumber(proposal.confidence) > 0.6 ? '强烈建议' : '建议';
  const { forceRatio, supplyRatio } = proposal;
  // A ratio of zero reads as unknown, just like a missing one. Otherwise 1.5 becomes 1.5:1, and a
  // supply of 0.85 becomes 85%.
  const force = forceRatio ? `${forceRatio.toFixed(1)}:1` : '未知';
  const supply = supplyRatio ? `${Math.round(supplyRatio * 100)}%` : '未知';
  const id = general.id ?? 'general';
  const dialog = createDialog(
    'battle_proposal',
    null,
    {
      name: '将领请战',
      icon: 'Swords',
      description: paragraphs(
        `${general.name || '将军'}${advice}率领${corps.name || '军团'}发起${ENGAGEMENT_NAMES[proposal.engagementType ?? ''] ?? '会战'}。`,
        `• 兵力对比：${force}\n• 补给：${supply}\n• 风险：${mark}${risk}`,
        proposal.reason || '将军认为时机已经成熟。',
        '战术由将领自行决定。',
      ),
    },
    [
      createOption('approve', '准许出战', '由该将领指挥会战（将领士气 +5）', () => callback('approve')),
      createOption('delay', '暂缓观望', '48天内该将领不再请战', () => callback('delay')),
      createOption('reject', '否决提议', '将领士气 -8，30天内不再请战', () => callback('reject')),
    ],
  );
  // Puts the general into the id, so that proposals of different generals can be told apart:
  // battle_proposal_7 of general g3 becomes battle_proposal_g3_7. An id without that prefix would
  // stay as it is.
  return { ...dialog, id: dialog.id.replace('battle_proposal_', `battle_proposal_${id}_`) };
}
