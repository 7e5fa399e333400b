/*
 * Shows the foreign-owned businesses in the player's country, grouped by owner nation and split
 * into pages, below the tax policy that applies to them. The tab reads investments, general policy
 * and per-nation overrides from the game, and each change goes back as a diplomatic action of the
 * player. Profit and tax are summed in `groupForeignCapital`, so the cards below just present its
 * figures. Opening a business shows its money flows, built from the investment decisions in its
 * group.
 */
import { useMemo, useState } from 'react';
import { useGameActions } from '../../actions/use-game-actions';
import { getBuilding } from '../../content/buildings';
import { formatNumberShortCN } from '../../content/format-number';
import type { GameState } from '../../state/game-state';
import { FOREIGN_INVESTMENT_POLICIES } from '../../world/investment/settings';
import type { ForeignInvestmentPolicy, Nation } from '../../world/records';
import { Badge } from '../kit/Badge';
import { Button } from '../kit/Button';
import { Card } from '../kit/Card';
import { EmptyState } from '../kit/EmptyState';
import { formatRate } from '../kit/format';
import { Icon } from '../kit/Icon';
import { Pager, usePages } from '../kit/Pager';
import { SectionBox } from '../kit/SectionBox';
import { classNames } from '../kit/styles';
import { groupForeignCapital, type OwnedBuilding, type OwnerGroup, UNKNOWN_NATION } from './capital-groups';
import { InvestmentBuildingFlows } from './InvestmentBuildingFlows';
import { INVESTMENT_POLICIES, InvestmentTaxOverrideSelect, PolicyButton } from './InvestmentTaxOverrideSelect';
import { NationFlag } from './NationFlag';

/**
 * Counts owner nations, not businesses: a single card may hold many buildings.
 */
const FOREIGN_CAPITAL_PAGE_SIZE = 5;

/** How far a policy is from the usual one. */
const POLICY_TONES: Readonly<Record<string, string>> = { green: 'text-gain', yellow: 'text-warn' };

interface ForeignCapitalTabProps {
  game: GameState;
  nations: readonly Nation[];
}

/** What foreigners run in the country, and what they pay for it. */
export function ForeignCapitalTab({ game, nations }: ForeignCapitalTabProps) {
  const { handleDiplomaticAction } = useGameActions();
  // The overrides are keyed by nation id; an owner without an entry gets undefined, which is
  // handed on to the select as it is.
  const { foreignInvestments, foreignInvestmentPolicy: policy, foreignInvestmentPolicyOverrides: overrides } = game;
  // Grouping runs again when the investments or the nations get a new reference, not on each
  // render of the tab.
  const groups = useMemo(() => groupForeignCapital(foreignInvestments, nations), [foreignInvestments, nations]);
  // Pages are cut from the groups, while the empty state and the disabled policy buttons look at
  // the full list. Those don't depend on which page is open.
  const place = usePages(groups, FOREIGN_CAPITAL_PAGE_SIZE);
  // A policy id missing from the table falls back to the normal entry, so label, rate and colour
  // are always there to be shown.
  const { label, taxRate, color } = FOREIGN_INVESTMENT_POLICIES[policy] ?? FOREIGN_INVESTMENT_POLICIES.normal;
  // Sends one action per investment for the whole country, including owners on other pages. It
  // walks the list that this render has read, not the groups.
  const nationalizeAll = () => {
    for (const { id } of foreignInvestments) {
      handleDiplomaticAction('player', 'nationalize_foreign_investment', { investmentId: id });
    }
  };
  return (
    <>
      <SectionBox
        title="外资利润税政策"
        icon="Percent"
        aside={
          <Button size="xs" variant="danger" icon={<Icon name="AlertTriangle" size={14} />} onClick={nationalizeAll}>
            国有化
          </Button>
        }
      >
        <div className="grid grid-cols-2 gap-1.5 sm:grid-cols-4">
          {INVESTMENT_POLICIES.map((one) => (
            <PolicyButton
              key={one.id}
              label={`${one.label} ${formatRate(one.taxRate)}`}
              title={one.description}
              color={one.color}
              isChosen={policy === one.id}
              disabled={groups.length === 0}
              onPress={() => handleDiplomaticAction('player', 'set_foreign_investment_policy', { policy: one.id })}
            />
          ))}
        </div>
        {policy !== 'normal' && (
          <p className={POLICY_TONES[color] ?? 'text-loss'}>{`⚡ 当前政策：${label}（${formatRate(taxRate)}）`}</p>
        )}
        <p className="text-caption">
          {policy === 'normal'
            ? '外资利润税会在每日结算时自动扣除并计入国库（税率受条约/共同体等外交规则影响）。'
            : `当前执行「${label}」政策，有效税率取玩家政策（${formatRate(taxRate)}）与外交规则税率中的较高值。`}
        </p>
      </SectionBox>
      {groups.length === 0 && (
        <EmptyState icon="Landmark" title="目前国内没有外资企业。">
          与其他国家签署【投资协议】可吸引外资。
        </EmptyState>
      )}
      {place.rows.map((group) => (
        <Owner key={group.nationId} group={group} override={overrides[group.nationId]} globalPolicy={policy} />
      ))}
      <Pager place={place} note={`${groups.length} 个来源国`} />
    </>
  );
}

interface OwnerProps {
  group: OwnerGroup;
  /**
   * Undefined when the nation has no rule of its own; `globalPolicy` is passed next to it so the
   * select can relate the two.
   */
  override: ForeignInvestmentPolicy | undefined;
  globalPolicy: ForeignInvestmentPolicy;
}

/**
 * One owner nation with its totals, its own tax rule and its businesses. The owner may be missing
 * from the known nations; then the flag gets an empty object and the name becomes
 * `UNKNOWN_NATION`, but the assets are still listed.
 */
function Owner({ group, override, globalPolicy }: OwnerProps) {
  const { handleDiplomaticAction } = useGameActions();
  // `profit` is before tax. With a profit of 200 and a tax of 50, the card shows 50 as tax paid,
  // 50 - 200 = -150 as outflow, and 50 / 200, a quarter, as the real rate. A profit of zero or
  // less shows 0%, which avoids dividing by zero or giving a rate without meaning.
  const { nationId, nation, count, profit, tax, buildings } = group;
  return (
    <Card variant="flat" padding="sm" className="flex flex-col gap-1.5 text-xs">
      <div className="flex flex-wrap items-center gap-1.5">
        <NationFlag nation={nation ?? {}} size={18} />
        <b className="text-sm text-white">{nation?.name ?? UNKNOWN_NATION}</b>
        <Badge>{`${count} 处资产`}</Badge>
        <span className="ml-auto text-right">
          <span className="text-gain">{`纳税: +${formatNumberShortCN(tax)}`}</span>
          <span className="ml-2 text-loss">{`流出: ${formatNumberShortCN(tax - profit)}`}</span>
          <span className="block text-caption">
            {`实际税率: ${profit > 0 ? formatRate(tax / profit, { decimals: 1 }) : '0%'}`}
          </span>
        </span>
      </div>
      <InvestmentTaxOverrideSelect
        currentOverride={override}
        globalPolicy={globalPolicy}
        onChange={(policy) =>
          handleDiplomaticAction('player', 'set_foreign_investment_policy_override', { nationId, policy })
        }
      />
      {buildings.map((building) => (
        <Business key={building.id} {...building} />
      ))}
    </Card>
  );
}

/**
 * One kind of building of an owner, as a row that unfolds. The number of buildings appears from
 * two upwards.
 */
function Business({ id, count, profit, jobs, decisions }: OwnedBuilding) {
  // Each row remembers for itself whether it is open, so several can be unfolded at once. The
  // flows are mounted just while the row is open, which spares their work for closed rows.
  const [isOpen, setIsOpen] = useState(false);
  // An id without a definition still gets a row, under the bare id; the undefined building is
  // passed on to the flows.
  const building = getBuilding(id);
  return (
    <div className="rounded-md bg-white/3 px-2">
      <button
        type="button"
        aria-expanded={isOpen}
        onClick={() => setIsOpen(!isOpen)}
        className="flex min-h-9 w-full cursor-pointer items-center gap-2 text-left"
      >
        <span className="min-w-0 flex-1 truncate text-parchment">
          {building?.name ?? id}
          {count > 1 && ` ×${count}`}
        </span>
        <span className="text-caption">{`岗位: ${formatNumberShortCN(jobs)}`}</span>
        <span className="text-parchment">{`利润: ${formatNumberShortCN(profit)}`}</span>
        <Icon name="ChevronDown" size={14} className={classNames('transition', isOpen && 'rotate-180')} />
      </button>
      {isOpen && <InvestmentBuildingFlows building={building} decisions={decisions} />}
    </div>
  );
}
