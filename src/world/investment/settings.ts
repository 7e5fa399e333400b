import type { ForeignInvestmentPolicy, InvestmentStrategy } from '../records';

// Capital crosses borders both ways: strata of the player own buildings abroad (overseas investments),
// and nations own buildings in the player's country (foreign investments).

export const OVERSEAS_INVESTMENT_CONFIGS = {
  limits: {
    /** Share of the host's GDP that the player's strata may hold there. */
    maxInvestmentRatio: 0.2,
    minRelationForInvestment: 30,
    /** Days that a nation waits between two investments in the player's country. */
    investmentCooldown: 15,
  },
  config: {
    /** Share of the value of goods that are moved between the two countries. */
    transportCostRate: 0.15,
  },
} as const;

export const INVESTMENT_STRATEGIES: Readonly<
  Record<InvestmentStrategy, { id: InvestmentStrategy; name: string; desc: string }>
> = {
  PROFIT_MAX: {
    id: 'PROFIT_MAX',
    name: '利润优先',
    desc: '自动选择成本最低的原料来源和售价最高的销售去向，以最大化利润。',
  },
  RESOURCE_EXTRACTION: {
    id: 'RESOURCE_EXTRACTION',
    name: '资源掠夺',
    desc: '优先将产出运回国内，无论当地价格是否更高。原料倾向于当地采购以降低成本。',
  },
  MARKET_DUMPING: {
    id: 'MARKET_DUMPING',
    name: '市场倾销',
    desc: '优先使用国内原料（去库存），产出优先在当地销售以占据市场。',
  },
};

interface ForeignInvestmentPolicyDefinition {
  taxRate: number;
  /** Points a month. */
  relationImpact: number;
  /** Below 1: the chance that an investor who would come does come. */
  investmentMultiplier: number;
  label: string;
  description: string;
  color: string;
}

export const FOREIGN_INVESTMENT_POLICIES: Readonly<Record<ForeignInvestmentPolicy, ForeignInvestmentPolicyDefinition>> =
  {
    preferential: {
      taxRate: 0.05,
      relationImpact: 2,
      investmentMultiplier: 1.5,
      label: '优惠税率',
      description: '降低税率吸引外资，改善与投资国关系',
      color: 'green',
    },
    normal: {
      taxRate: 0.1,
      relationImpact: 0,
      investmentMultiplier: 1,
      label: '正常税率',
      description: '默认税率档位，无额外外交影响',
      color: 'gray',
    },
    increased_tax: {
      taxRate: 0.25,
      relationImpact: -5,
      investmentMultiplier: 0.5,
      label: '加税',
      description: '提高税收收入，但会恶化与投资国关系',
      color: 'yellow',
    },
    heavy_tax: {
      taxRate: 0.5,
      relationImpact: -15,
      investmentMultiplier: 0.1,
      label: '重税',
      description: '大幅提高税收，严重恶化外交关系并抑制外资',
      color: 'red',
    },
  };

export type ForeignInvestmentPolicyOverrides = Readonly<Record<string, string>>;

/** The policy toward a nation: its own, else the one for all. */
export function getForeignInvestmentPolicy(
  nationId: string,
  globalPolicy: string,
  overrides: ForeignInvestmentPolicyOverrides = {},
): ForeignInvestmentPolicyDefinition {
  const own = Object.hasOwn(overrides, nationId) ? overrides[nationId] : undefined;
  for (const policy of [own, globalPolicy]) {
    if (policy && Object.hasOwn(FOREIGN_INVESTMENT_POLICIES, policy)) {
      return FOREIGN_INVESTMENT_POLICIES[policy as ForeignInvestmentPolicy];
    }
  }
  return FOREIGN_INVESTMENT_POLICIES.normal;
}
