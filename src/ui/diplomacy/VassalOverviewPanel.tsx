/*
 * Sums up the player's vassals, lists each on a card and opens the batch policy sheet. The totals
 * come from sumVassals, the daily tribute on a card from calculateEnhancedTribute. Managing a
 * vassal is left to the caller, who gets its id, whereas release goes straight to the game
 * actions. With no vassals, an empty state takes the place of the list heading and the batch
 * button.
 */
import { useState } from 'react';
import { useGameActions } from '../../actions/use-game-actions';
import { formatNumberShortCN } from '../../content/format-number';
import type { Nation } from '../../world/records';
import { calculateEnhancedTribute } from '../../world/vassals/daily';
import { Badge } from '../kit/Badge';
import { BottomSheet } from '../kit/BottomSheet';
import { Button } from '../kit/Button';
import { Card } from '../kit/Card';
import { EmptyState } from '../kit/EmptyState';
import { formatRate } from '../kit/format';
import { LabelValueRow } from '../kit/LabelValueRow';
import { StatTile } from '../kit/StatTile';
import { classNames } from '../kit/styles';
import { VassalBatchSheet } from './VassalBatchSheet';
import { AT_RISK, sumVassals } from './vassal-figures';

interface VassalOverviewPanelProps {
  vassals: readonly Nation[];
  onClose(): void;
  /** Leads to the management of one of them. */
  onManage(id: string): void;
}

/** All vassals at a glance. */
export function VassalOverviewPanel({ vassals, onClose, onManage }: VassalOverviewPanelProps) {
  // The batch sheet is mounted only while this is true, so its ticks and values start afresh each
  // time it opens.
  const [isBatchOpen, setIsBatchOpen] = useState(false);
  // The average independence is coloured before rounding: 50 has the gain colour, while 50.4 also
  // prints as 50% but in the loss colour. AT_RISK is a separate limit, used for single vassals on
  // their cards.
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
        <div className="rounded-lg border border-white/10 bg-ink/45 p-3 text-xs">
          <LabelValueRow label="附庸总财富:" value={formatNumberShortCN(wealth)} />
          <LabelValueRow label="附庸总人口:" value={formatNumberShortCN(population)} />
          <LabelValueRow
            label="平均独立倾向:"
            value={`${independence.toFixed(0)}%`}
            valueClass={independence > 50 ? 'text-loss' : 'text-gain'}
          />
        </div>
        {vassals.length > 0 ? (
          <div className="flex items-center justify-between">
            <h3 className="font-display text-sm font-semibold text-parchment">{`附庸国列表 (${vassals.length})`}</h3>
            <Button size="sm" title="批量统一设置所有附属国政策" onClick={() => setIsBatchOpen(true)}>
              批量政策
            </Button>
          </div>
        ) : (
          <EmptyState icon="Crown" title="暂无附庸国">
            通过战争或外交途径征服/接纳附庸
          </EmptyState>
        )}
        {vassals.map((vassal) => (
          <VassalCard key={vassal.id} vassal={vassal} onManage={() => onManage(vassal.id)} />
        ))}
        <p className="text-xs text-caption">💡 高独立倾向的附庸可能发动独立战争，需加强控制或提高满意度</p>
      </div>
      {isBatchOpen && <VassalBatchSheet vassals={vassals} onClose={() => setIsBatchOpen(false)} />}
    </BottomSheet>
  );
}

function VassalCard({ vassal, onManage }: { vassal: Nation; onManage(): void }) {
  const { handleDiplomaticAction } = useGameActions();
  // The defaults let a vassal without these fields show a rate of 0 and 0% independence instead of
  // NaN.
  const { id, name, tributeRate = 0, independencePressure = 0 } = vassal;
  // Strictly above the limit, and on the unrounded pressure, so two cards that print the same
  // percentage can differ in their mark.
  const isAtRisk = independencePressure > AT_RISK;
  // The card must stay `relative`, as the name button's `after:inset-0` layer stretches to the
  // nearest positioned ancestor; without it the click area would spread past the card. The group
  // of small buttons is `relative` too and comes later, so it lies over that layer and receives
  // its own clicks.
  return (
    <Card
      variant="flat"
      padding="sm"
      className={classNames('relative flex flex-col gap-2 text-xs hover:border-gold/60', isAtRisk && 'border-loss/50!')}
    >
      {/* The whole card leads to the management; its buttons lie above. */}
      <button
        type="button"
        onClick={onManage}
        className="flex cursor-pointer items-center gap-1.5 text-left text-sm font-semibold text-white after:absolute after:inset-0"
      >
        {name}
        {isAtRisk && <Badge variant="danger">风险</Badge>}
        <span className="ml-auto text-gain">
          {`+${formatNumberShortCN(calculateEnhancedTribute(vassal).silver)}/日`}
        </span>
      </button>
      <div className="flex flex-wrap items-center gap-x-4 gap-y-2 text-caption">
        <span>{`朝贡率: ${formatRate(tributeRate)}`}</span>
        <span className={isAtRisk ? 'text-loss' : undefined}>{`独立: ${Math.round(independencePressure)}%`}</span>
        <span className="relative ml-auto flex gap-2">
          <Button size="xs" variant="secondary" onClick={onManage}>
            调整政策
          </Button>
          <Button size="xs" variant="danger" onClick={() => handleDiplomaticAction(id, 'release_vassal')}>
            释放附庸
          </Button>
        </span>
      </div>
    </Card>
  );
}
