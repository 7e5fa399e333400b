import { useState } from 'react';
import { formatNumberShortCN } from '../../content/format-number';
import type { Nation } from '../../world/records';
import { calculateEnhancedTribute } from '../../world/vassals/daily';
import { Badge } from '../kit/Badge';
import { BottomSheet } from '../kit/BottomSheet';
import { Button } from '../kit/Button';
import { ChoiceCard } from '../kit/ChoiceCard';
import { EmptyState } from '../kit/EmptyState';
import { formatRate } from '../kit/format';
import { StatTile } from '../kit/StatTile';
import { VassalBatchSheet } from './VassalBatchSheet';

interface VassalOverviewPanelProps {
  vassals: readonly Nation[];
  onClose(): void;
  onOpenNation(id: string): void;
}

/** Above it a vassal may rise any day. */
const AT_RISK = 60;

export const listVassals = (nations: readonly Nation[]): Nation[] =>
  nations.filter(({ vassalOf, isAnnexed }) => vassalOf === 'player' && !isAnnexed);

export function sumVassals(vassals: readonly Nation[]) {
  const sum = (read: (vassal: Nation) => number | undefined): number =>
    vassals.reduce((total, vassal) => total + (read(vassal) ?? 0), 0);
  return {
    tribute: sum((vassal) => calculateEnhancedTribute(vassal).silver),
    wealth: sum(({ wealth }) => wealth),
    population: sum(({ population }) => population),
    independence: sum(({ independencePressure }) => independencePressure) / Math.max(1, vassals.length),
    atRisk: vassals.filter(({ independencePressure = 0 }) => independencePressure > AT_RISK).length,
  };
}

/** All vassals at a glance. */
export function VassalOverviewPanel({ vassals, onClose, onOpenNation }: VassalOverviewPanelProps) {
  const [isBatchOpen, setIsBatchOpen] = useState(false);
  const { tribute, wealth, population, independence, atRisk } = sumVassals(vassals);
  return (
    <BottomSheet isOpen onClose={onClose} title="👑 附庸概览">
      <div className="flex flex-col gap-3">
        <div className="grid grid-cols-3 gap-2">
          <StatTile icon="Crown" label="附庸数" value={vassals.length} />
          <StatTile icon="Coins" label="日朝贡" value={formatNumberShortCN(tribute)} />
          <StatTile
            icon="Flag"
            label="独立风险"
            value={atRisk > 0 ? `${atRisk}国` : '无'}
            valueClass={atRisk > 0 ? 'text-loss' : 'text-gain'}
          />
        </div>
        <p className="flex flex-wrap items-center gap-x-4 text-xs text-caption">
          <span>{`附庸总财富: ${formatNumberShortCN(wealth)}`}</span>
          <span>{`附庸总人口: ${formatNumberShortCN(population)}`}</span>
          <span className={independence > 50 ? 'text-loss' : 'text-gain'}>
            {`平均独立倾向: ${independence.toFixed(0)}%`}
          </span>
          {vassals.length > 0 && (
            <Button
              size="xs"
              title="批量统一设置所有附属国政策"
              onClick={() => setIsBatchOpen(true)}
              className="ml-auto"
            >
              批量政策
            </Button>
          )}
        </p>
        {vassals.length === 0 && (
          <EmptyState icon="Crown" title="暂无附庸国">
            通过战争或外交途径征服/接纳附庸
          </EmptyState>
        )}
        {vassals.map((vassal) => {
          const pressure = vassal.independencePressure ?? 0;
          return (
            <ChoiceCard
              key={vassal.id}
              onToggle={() => {
                onClose();
                onOpenNation(vassal.id);
              }}
            >
              <span className="flex flex-wrap items-center gap-x-3 text-left text-xs">
                <span className="flex items-center gap-1.5 text-sm font-semibold text-white">
                  {vassal.name}
                  {pressure > AT_RISK && <Badge variant="danger">风险</Badge>}
                </span>
                <span className="ml-auto text-gain">
                  {`+${formatNumberShortCN(calculateEnhancedTribute(vassal).silver)}/日`}
                </span>
                <span className="w-full text-caption">
                  {`朝贡率: ${formatRate(vassal.tributeRate ?? 0)} · 独立: ${Math.round(pressure)}%`}
                </span>
              </span>
            </ChoiceCard>
          );
        })}
        <p className="text-xs text-caption">💡 高独立倾向的附庸可能发动独立战争，需加强控制或提高满意度</p>
      </div>
      {isBatchOpen && <VassalBatchSheet vassals={vassals} onClose={() => setIsBatchOpen(false)} />}
    </BottomSheet>
  );
}
