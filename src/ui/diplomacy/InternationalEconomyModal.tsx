import { useState } from 'react';
import { useGameActions } from '../../actions/use-game-actions';
import { formatNumberShortCN } from '../../content/format-number';
import type { GameState } from '../../state/game-state';
import { FOREIGN_INVESTMENT_POLICIES, INVESTMENT_STRATEGIES } from '../../world/investment/records-rules';
import type { ForeignInvestmentPolicy, InvestmentStrategy } from '../../world/records';
import { Badge } from '../kit/Badge';
import { Button } from '../kit/Button';
import { Card } from '../kit/Card';
import { confirmDialog } from '../kit/dialogs';
import { EmptyState } from '../kit/EmptyState';
import { formatRate } from '../kit/format';
import { Modal } from '../kit/Modal';
import { SectionBox } from '../kit/SectionBox';
import { Segments } from '../kit/Segments';
import { Select } from '../kit/Select';
import { StatTile } from '../kit/StatTile';
import { Tabs } from '../kit/Tabs';
import { groupAssets, groupForeignCapital, type OwnerGroup } from './capital-groups';

interface InternationalEconomyModalProps {
  game: GameState;
  onClose(): void;
}

const VIEWS = [
  { id: 'assets', label: '海外资产', icon: 'Globe' },
  { id: 'capital', label: '外资企业', icon: 'Landmark' },
] as const;

const formatDaily = (value: number): string => `${value >= 0 ? '+' : ''}${formatNumberShortCN(value)}/日`;

/** The people's businesses abroad, and foreign ones at home. */
export function InternationalEconomyModal({ game, onClose }: InternationalEconomyModalProps) {
  const [view, setView] = useState<(typeof VIEWS)[number]['id']>('assets');
  return (
    <Modal isOpen onClose={onClose} size="lg" title="🌍 国际经济概览">
      <div className="flex flex-col gap-3">
        <Tabs tabs={VIEWS} activeTab={view} onChange={setView} className="[&>button]:flex-1" />
        {view === 'assets' ? <Assets game={game} /> : <ForeignCapital game={game} />}
      </div>
    </Modal>
  );
}

function Assets({ game }: { game: GameState }) {
  const { handleDiplomaticAction } = useGameActions();
  const groups = groupAssets(game.overseasInvestments, game.nations);
  const sum = (key: 'capital' | 'repatriated' | 'count') => groups.reduce((total, group) => total + group[key], 0);
  const setStrategy = (ids: string[], strategy: InvestmentStrategy) =>
    handleDiplomaticAction('player', 'change_investment_mode', { investmentIds: ids, updates: { strategy } });
  if (groups.length === 0) {
    return (
      <EmptyState icon="Globe" title="暂无海外投资项目">
        资本家、商人等阶层会根据市场机会自动寻找高利润投资项目。您可以通过外交政策和条约引导投资方向。
      </EmptyState>
    );
  }
  return (
    <>
      <div className="grid grid-cols-3 gap-2">
        <StatTile icon="Coins" label="总资产价值" value={formatNumberShortCN(sum('capital'))} />
        <StatTile icon="TrendingUp" label="日净汇回" value={formatDaily(sum('repatriated'))} />
        <StatTile icon="Factory" label="运营项目" value={sum('count')} />
      </div>
      <div className="grid gap-2 sm:grid-cols-2">
        {groups.map(({ key, building, owner, nation, count, capital, repatriated, tax, profit, strategy, ids }) => (
          <Card key={key} variant="flat" padding="sm" className="flex flex-col gap-1.5 text-xs">
            <p className="flex items-center gap-1.5 text-sm font-semibold text-white">
              {building}
              {count > 1 && <Badge>{`×${count}`}</Badge>}
              <span className={repatriated >= 0 ? 'ml-auto text-gain' : 'ml-auto text-loss'}>
                {formatDaily(repatriated)}
              </span>
            </p>
            <p className="text-caption">{`${nation} · ${owner} · 投资额 ${formatNumberShortCN(capital)}`}</p>
            <p className="text-caption">
              {`外资利润税 ${formatRate(profit > 0 ? tax / profit : 0, { decimals: 1 })} · 日税额 -${Math.round(tax)}`}
            </p>
            <Select
              label="运营策略"
              value={strategy}
              options={Object.values(INVESTMENT_STRATEGIES).map(({ id, name }) => ({ id, label: name }))}
              onChange={(id) => setStrategy(ids, id as InvestmentStrategy)}
            />
          </Card>
        ))}
      </div>
    </>
  );
}

const POLICIES = Object.entries(FOREIGN_INVESTMENT_POLICIES).map(([id, { label, taxRate, description }]) => ({
  id: id as ForeignInvestmentPolicy,
  label: `${label} ${formatRate(taxRate)}`,
  title: description,
}));

function ForeignCapital({ game }: { game: GameState }) {
  const { handleDiplomaticAction } = useGameActions();
  const groups = groupForeignCapital(game.foreignInvestments, game.nations);
  const nationalize = async () => {
    const text = '国有化将没收国内所有外资企业，并激怒它们的母国。确定要继续吗？';
    if (!(await confirmDialog({ text, danger: true }))) return;
    for (const { id, status } of game.foreignInvestments) {
      if (status === 'operating') {
        handleDiplomaticAction('player', 'nationalize_foreign_investment', { investmentId: id });
      }
    }
  };
  return (
    <>
      <SectionBox
        title="外资利润税政策"
        icon="Percent"
        aside={
          <Button size="xs" variant="danger" disabled={groups.length === 0} onClick={nationalize}>
            国有化
          </Button>
        }
      >
        <Segments
          label="外资利润税政策"
          value={game.foreignInvestmentPolicy}
          options={POLICIES}
          onChange={(policy) => handleDiplomaticAction('player', 'set_foreign_investment_policy', { policy })}
        />
        <p className="mt-2 text-xs text-caption">
          外资利润税会在每日结算时自动扣除并计入国库（有效税率取玩家政策与外交规则税率中的较高值）。
        </p>
      </SectionBox>
      {groups.length === 0 && (
        <EmptyState icon="Landmark" title="目前国内没有外资企业。">
          与其他国家签署【投资协议】可吸引外资。
        </EmptyState>
      )}
      {groups.map((group) => (
        <Owner key={group.nationId} group={group} own={game.foreignInvestmentPolicyOverrides[group.nationId]} />
      ))}
    </>
  );
}

function Owner({ group, own }: { group: OwnerGroup; own: ForeignInvestmentPolicy | undefined }) {
  const { handleDiplomaticAction } = useGameActions();
  const { nationId, nation, count, profit, tax, jobs, buildings } = group;
  return (
    <Card variant="flat" padding="sm" className="flex flex-col gap-1.5 text-xs">
      <p className="flex flex-wrap items-center gap-1.5 text-sm font-semibold text-white">
        {nation}
        <Badge>{`${count} 处资产`}</Badge>
        <span className="ml-auto text-xs font-normal">
          <span className="text-gain">{`纳税 +${formatNumberShortCN(tax)}`}</span>
          <span className="ml-2 text-loss">{`流出 -${formatNumberShortCN(profit - tax)}`}</span>
        </span>
      </p>
      <p className="text-caption">
        {`实际税率 ${formatRate(profit > 0 ? tax / profit : 0, { decimals: 1 })} · 提供岗位 ${Math.round(jobs)}`}
      </p>
      <p className="flex flex-wrap gap-1">
        {buildings.map(({ id, name, count: built }) => (
          <Badge key={id}>{`${name} ×${built}`}</Badge>
        ))}
      </p>
      <Select
        label={`${nation}的税率`}
        value={own ?? ''}
        options={[{ id: '', label: '跟随全局' }, ...POLICIES.map(({ id, label }) => ({ id, label }))]}
        onChange={(id) =>
          handleDiplomaticAction('player', 'set_foreign_investment_policy_override', {
            nationId,
            policy: (id || undefined) as ForeignInvestmentPolicy | undefined,
          })
        }
      />
    </Card>
  );
}
