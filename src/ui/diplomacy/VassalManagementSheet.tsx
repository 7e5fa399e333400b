import { useState } from 'react';
import { useGameActions } from '../../actions/use-game-actions';
import { formatNumberShortCN } from '../../content/format-number';
import type { GameState } from '../../state/game-state';
import { MILITARY_POLICY_DEFINITIONS, VASSAL_TYPE_LABELS } from '../../world/diplomacy/config';
import type { Nation } from '../../world/records';
import { calculateEnhancedTribute } from '../../world/vassals/daily';
import { getIndependenceChangeBreakdown, type IndependenceFactor } from '../../world/vassals/independence';
import { getVassalPolicy } from '../../world/vassals/policies';
import { SOCIAL_CLASSES } from '../../world/vassals/society';
import { Badge } from '../kit/Badge';
import { BottomSheet } from '../kit/BottomSheet';
import { Button } from '../kit/Button';
import { confirmDialog } from '../kit/dialogs';
import { formatRate } from '../kit/format';
import { LabelValueRow } from '../kit/LabelValueRow';
import { Meter } from '../kit/Meter';
import { Notice } from '../kit/Notice';
import { SectionBox } from '../kit/SectionBox';
import { StatTile } from '../kit/StatTile';
import { Tabs } from '../kit/Tabs';
import { listVassalRequests, VassalDiplomacy } from './VassalDiplomacy';
import { VassalPolicies } from './VassalPolicies';

interface VassalManagementSheetProps {
  nation: Nation;
  game: GameState;
  onClose(): void;
}

/** Above it a vassal may rise any day. */
const AT_RISK = 60;
const CLASS_NAMES = { elites: '精英阶层', commoners: '平民阶层', underclass: '下层阶层' } as const;

/** How the player runs one vassal. */
export function VassalManagementSheet({ nation, game, onClose }: VassalManagementSheetProps) {
  const [view, setView] = useState<'overview' | 'policy' | 'diplomacy'>('overview');
  const requests = listVassalRequests(nation.id, game).length;
  return (
    <BottomSheet isOpen onClose={onClose} title={`👑 ${nation.name} - 附庸管理`}>
      <div className="flex flex-col gap-3">
        <Tabs
          activeTab={view}
          onChange={setView}
          tabs={[
            { id: 'overview', label: '概览' },
            { id: 'policy', label: '政策调整' },
            { id: 'diplomacy', label: '外交审批', badge: requests || undefined },
          ]}
          className="[&>button]:flex-1"
        />
        {view === 'overview' && <Summary nation={nation} game={game} onClose={onClose} />}
        {view === 'policy' && <VassalPolicies nation={nation} game={game} />}
        {view === 'diplomacy' && <VassalDiplomacy nation={nation} game={game} />}
      </div>
    </BottomSheet>
  );
}

export function describeIndependence(pressure: number): string {
  if (pressure > 80) return '即将独立!';
  if (pressure > AT_RISK) return '有独立意向';
  return pressure > 30 ? '轻微不满' : '忠诚';
}

function Summary({ nation, game, onClose }: VassalManagementSheetProps) {
  const { handleDiplomaticAction } = useGameActions();
  const independence = nation.independencePressure ?? 0;
  const isAtRisk = independence > AT_RISK;
  const { military } = getVassalPolicy(nation);
  const { canCallToArms, autoJoinWar } = MILITARY_POLICY_DEFINITIONS[military];
  const moods = SOCIAL_CLASSES.map((id) => ({ id, value: nation.socialStructure?.[id]?.satisfaction ?? 50 }));
  const release = async () => {
    if (!(await confirmDialog({ text: `确定释放附庸 ${nation.name}？`, danger: true }))) return;
    handleDiplomaticAction(nation.id, 'release_vassal');
    onClose();
  };
  return (
    <>
      <div className="grid grid-cols-2 gap-2 sm:grid-cols-4">
        <StatTile icon="Crown" label="附庸类型" value={VASSAL_TYPE_LABELS[nation.vassalType ?? 'protectorate']} />
        <StatTile
          icon="Coins"
          label="日朝贡"
          value={`+${formatNumberShortCN(calculateEnhancedTribute(nation).silver)}`}
          note={`朝贡率 ${formatRate(nation.tributeRate ?? 0)}`}
        />
        <StatTile icon="Users" label="人口" value={formatNumberShortCN(Math.round(nation.population))} />
        <StatTile icon="Landmark" label="财富" value={formatNumberShortCN(nation.wealth)} />
      </div>
      <SectionBox
        title="独立倾向"
        icon="Flag"
        aside={<Badge variant={isAtRisk ? 'danger' : 'default'}>{describeIndependence(independence)}</Badge>}
      >
        <LabelValueRow label="当前" value={`${Math.round(independence)}%`} />
        <Meter label="独立倾向" value={independence / 100} tone={isAtRisk ? 'loss' : 'gain'} />
        <Causes nation={nation} game={game} />
      </SectionBox>
      <SectionBox title="阶层满意度" icon="Heart">
        {moods.map(({ id, value }) => (
          <div key={id} className="py-0.5 text-xs">
            <LabelValueRow label={CLASS_NAMES[id]} value={`${Math.round(value)}%`} />
            <Meter label={CLASS_NAMES[id]} value={value / 100} tone={value < 40 ? 'loss' : 'gain'} />
          </div>
        ))}
      </SectionBox>
      {isAtRisk && (
        <Notice tone="loss" title="⚠️ 该附庸国独立倾向过高，可能随时发动独立战争！">
          建议：降低朝贡率或加强控制手段
        </Notice>
      )}
      <div className="flex gap-2">
        {canCallToArms && !autoJoinWar && (
          <Button className="flex-1" onClick={() => handleDiplomaticAction(nation.id, 'call_to_arms')}>
            战争征召
          </Button>
        )}
        <Button variant="danger" className="flex-1" onClick={release}>
          释放附庸
        </Button>
      </div>
    </>
  );
}

function Causes({ nation, game }: Omit<VassalManagementSheetProps, 'onClose'>) {
  const { dailyChange, daysToMax, daysToZero, difficultyMultiplier, increaseFactors, decreaseFactors } =
    getIndependenceChangeBreakdown(
      nation,
      game.epoch,
      game.officials,
      game.resources.silver ?? 0,
      game.population,
      game.difficulty,
    );
  const trend =
    dailyChange > 0.01 && daysToMax
      ? `约${daysToMax}天达上限`
      : dailyChange < -0.01 && daysToZero
        ? `约${daysToZero}天归零`
        : '当前稳定';
  const rows = (factors: readonly IndependenceFactor[], sign: '+' | '-', scale = 1) =>
    factors.map(({ name, description, value }) => (
      <LabelValueRow
        key={name}
        label={`${name}${description ? ` (${description})` : ''}`}
        value={`${sign}${(value * scale).toFixed(3)}`}
        valueClass={sign === '+' ? 'text-loss' : 'text-gain'}
      />
    ));
  return (
    <div className="mt-2 text-xs">
      <LabelValueRow
        label="每日"
        value={`${dailyChange > 0 ? '+' : ''}${dailyChange.toFixed(2)}% · ${trend}`}
        valueClass={dailyChange > 0 ? 'text-loss' : dailyChange < 0 ? 'text-gain' : 'text-caption'}
      />
      {rows(increaseFactors, '+', difficultyMultiplier)}
      {rows(decreaseFactors, '-')}
      {decreaseFactors.length === 0 && dailyChange > 0 && (
        <p className="mt-1 text-warn">未启用任何控制措施，独立倾向持续上升中！</p>
      )}
    </div>
  );
}
