/*
 * Supplies the texts for what the player can impose on a vassal: policies with one choice per
 * field, and control measures that are switched on separately. The tables are built once, when the
 * module loads; figures for governance and for three of the measures are worked into them from the
 * configuration. `describePolicySatisfaction` instead looks up its effect at each call. Other
 * modules lean on these tables too: the batch options take their keys from `PolicyFamily`, and the
 * working policy gets one entry for each id in `CONTROL_MEASURES`.
 */
import {
  GOVERNANCE_POLICY_DEFINITIONS,
  INDEPENDENCE_CONFIG,
  VASSAL_POLICY_SATISFACTION_EFFECTS,
} from '../../world/diplomacy/config';
import type { ControlMeasureId, VassalPolicy } from '../../world/records';
import type { IconProps } from '../kit/Icon';
import type { Tone } from '../kit/styles';

// What the player can lay down for a vassal, and what each choice does.

interface PolicyOption {
  id: string;
  title: string;
  desc: string;
  effects: string;
  tone: Tone;
}

export interface PolicyFamily {
  /**
   * Control measures are left out because they form a record of several entries, not one chosen
   * id.
   */
  field: Exclude<keyof VassalPolicy, 'controlMeasures'>;
  title: string;
  note?: string;
  options: readonly PolicyOption[];
}

const option = (id: string, title: string, desc: string, effects: string, tone: Tone = 'muted'): PolicyOption => ({
  id,
  title,
  desc,
  effects,
  tone,
});

/**
 * Shows a factor as its change from 1: 1.25 becomes "+25%" and 0.8 "-20%". A missing factor counts
 * as 1 and gives "0%". Rounding also removes floating-point remains, as in (1.1 - 1) * 100.
 */
function percent(factor = 1): string {
  const change = Math.round((factor - 1) * 100);
  return `${change > 0 ? '+' : ''}${change}%`;
}

/**
 * Name, description and figures come from the definition, so they follow the configuration; only
 * the tone is chosen here.
 */
const governance = (id: keyof typeof GOVERNANCE_POLICY_DEFINITIONS, tone: Tone): PolicyOption => {
  const { name, description, tributeMod, controlCostMod, independenceGrowthMod } = GOVERNANCE_POLICY_DEFINITIONS[id];
  const effects = `朝贡${percent(tributeMod)}，控制成本${percent(controlCostMod)}，独立倾向${percent(independenceGrowthMod)}`;
  return option(id, name, description, effects, tone);
};

/**
 * Outside governance the effects are plain text. Their percentages don't follow the configuration,
 * so a change to the rules has to be repeated here by hand.
 */
export const POLICY_FAMILIES: readonly PolicyFamily[] = [
  {
    field: 'diplomaticControl',
    title: '外交控制',
    options: [
      option('autonomous', '自主外交', '允许附庸自主进行外交活动', '附庸可自由签约'),
      option('guided', '引导外交', '附庸外交需经过你的审批', '需审批（默认）', 'info'),
      option('puppet', '傀儡外交', '完全控制附庸的外交行为', '禁止自主签约', 'loss'),
    ],
  },
  {
    field: 'labor',
    title: '劳工政策',
    note: '影响海外投资工资成本',
    options: [
      option('standard', '正常雇佣', '按当地生活成本支付正常工资', '工资成本: 100%'),
      option('exploitation', '压榨剥削', '低于市场价的工资，劳动条件恶劣', '工资成本: 60%，独立倾向+20%', 'warn'),
      option('slavery', '强制劳动', '几乎无偿的强制劳动', '工资成本: 30%，独立倾向+80%', 'loss'),
    ],
  },
  {
    field: 'investmentPolicy',
    title: '投资政策',
    note: '影响附庸对宗主国投资的态度',
    options: [
      option('autonomous', '自主投资', '附庸仅投资于高回报项目 (ROI > 15%)', '无额外不满', 'gain'),
      option('guided', '引导投资', '附庸优先考虑发展，接受较低回报 (ROI > 5%)', '中等不满', 'warn'),
      option('forced', '强制投资', '附庸被迫进行投资，无论盈亏 (ROI > -10%)', '严重不满，亏损时不满加剧', 'loss'),
    ],
  },
  {
    field: 'governance',
    title: '治理政策',
    note: '影响附庸的行政管理方式',
    options: [governance('autonomous', 'gain'), governance('puppet_govt', 'muted'), governance('direct_rule', 'loss')],
  },
  {
    field: 'military',
    title: '军事政策',
    note: '影响附庸是否自动参战',
    options: [
      option('autonomous', '自主参战', '附庸自行决定是否参战', '独立倾向-20%', 'gain'),
      option('call_to_arms', '战争征召', '需要时可征召附庸参战', '维持现状（默认）'),
      option('auto_join', '自动参战', '宗主国参战时自动跟随', '独立倾向+30%', 'loss'),
    ],
  },
  {
    field: 'tradePolicy',
    title: '贸易政策',
    options: [
      option(
        'free',
        '自由贸易',
        '允许附庸与任何国家自由贸易，换取政治稳定',
        '无价格优势、无关税减免，独立倾向增速-20%',
        'gain',
      ),
      option('preferential', '优惠准入', '你的商人享有优先贸易权，关税减免50%', '维持现状（默认）'),
      option('monopoly', '垄断贸易', '强制附庸所有贸易通过你的商人，关税全免', '独立倾向增速+30%', 'loss'),
    ],
  },
];

/**
 * Adds the plus that numbers lack by themselves: 5 becomes "+5", while 0 and -3 stay as they are.
 * Unlike `percent`, it neither scales nor rounds.
 */
const signed = (value: number): string => (value > 0 ? `+${value}` : String(value));

/** What a choice does to the moods of the vassal's people; nothing for choices that leave them cold. */
export function describePolicySatisfaction(field: string, id: string): string | undefined {
  // The wider type lets any string serve as a key and makes the compiler ask for the missing case.
  const families: Readonly<Record<string, (typeof VASSAL_POLICY_SATISFACTION_EFFECTS)['labor'] | undefined>> =
    VASSAL_POLICY_SATISFACTION_EFFECTS;
  // Only own keys count, here and in the next step; a name such as "toString" would otherwise find
  // something inherited from the prototype.
  const family = Object.hasOwn(families, field) ? families[field] : undefined;
  const effect = family && Object.hasOwn(family, id) ? family[id] : undefined;
  if (!effect) return undefined;
  const { elites, commoners, underclass } = effect;
  return `满意度: 精英${signed(elites)} / 平民${signed(commoners)} / 下层${signed(underclass)}`;
}

interface MeasureCard {
  id: ControlMeasureId;
  title: string;
  icon: IconProps['name'];
  desc: string;
  /**
   * A class name such as "text-info", not a `Tone` as in `PolicyOption`.
   */
  tone: string;
  effects: string;
  rules: readonly string[];
}

/**
 * At most two decimals, without trailing zeros: 1.5 turns into "1.50" and then back into "1.5".
 */
const trim = (value: number): string => String(Number(value.toFixed(2)));
/**
 * Shows a fraction as a part of the whole, so 0.5 is "50%", where `percent` would give "-50%".
 */
const share = (value: number): string => `${Math.round(value * 100)}%`;
/**
 * The governor's card has fixed texts and needs no figures from here. In the cards below,
 * reductions get their minus from the text, but satisfaction figures go through `signed`, so their
 * sign must already be right in the configuration.
 */
const { garrison, assimilation, economicAid } = INDEPENDENCE_CONFIG.controlMeasures;

/** What keeps a vassal in line. The figures are those that the game reckons with. */
export const CONTROL_MEASURES: readonly MeasureCard[] = [
  {
    id: 'governor',
    title: '派遣总督',
    icon: 'UserCheck',
    desc: '派遣一名官员担任总督管理附庸内政',
    tone: 'text-info',
    effects: '效果基于官员能力',
    rules: ['需指定官员才生效', '每日影响独立倾向、精英满意度、动乱与朝贡修正'],
  },
  {
    id: 'garrison',
    title: '驻军占领',
    icon: 'Shield',
    desc: '在附庸境内驻扎军队（需要足够军力）',
    tone: 'text-loss',
    effects: `独立倾向-${trim(garrison.independenceReduction)}/天，平民满意度${signed(garrison.commonerSatisfactionPenalty)}`,
    rules: [
      `判定：军力 ≥ 附庸军力 × ${share(garrison.militaryStrengthRequirement)}`,
      '军力不足仅 20% 效果',
      `占用军力 = 附庸军力 × ${share(garrison.militaryCommitmentFactor)}`,
    ],
  },
  {
    id: 'assimilation',
    title: '文化同化',
    icon: 'BookOpen',
    desc: '推广本国文化和语言',
    tone: 'text-purple-300',
    effects: `独立倾向-${trim(assimilation.independenceReduction)}/天，全阶层满意度${signed(assimilation.satisfactionPenalty)}`,
    rules: ['每日降低独立上限（最低 30）', '全阶层满意度小幅惩罚'],
  },
  {
    id: 'economicAid',
    title: '经济扶持',
    icon: 'DollarSign',
    desc: '提供经济援助改善民生',
    tone: 'text-gain',
    effects: [
      `平民满意度${signed(economicAid.commonerSatisfactionBonus)}`,
      `下层满意度${signed(economicAid.underclassSatisfactionBonus)}`,
      `独立倾向-${trim(economicAid.independenceReduction)}/天`,
    ].join('，'),
    rules: [
      `优先投资概率 ${share(economicAid.investmentFocusChance)}`,
      `投资执行概率 ×${trim(economicAid.investmentChanceMultiplier)}`,
    ],
  },
];
