/*
 * Draws the trade page: exports, imports and their balance as tiles, the share of each flow in
 * GDP, and a verdict in words. Everything is read from the GDP indicators of the game state passed
 * in, and the component neither keeps state nor changes any. The balance is the netExports figure
 * as recorded, not a subtraction done here.
 */
import { formatNumberShortCN } from '../../content/format-number';
import type { GameState } from '../../state/game-state';
import { formatRate } from '../kit/format';
import { LabelValueRow } from '../kit/LabelValueRow';
import { Meter } from '../kit/Meter';
import { Notice } from '../kit/Notice';
import { SectionBox } from '../kit/SectionBox';
import { StatTile } from '../kit/StatTile';
import { formatFlow, getShare, judgeTrade } from './economy-health';

/** What goes abroad and what comes from there. */
export function DashboardTrade({ game }: { game: GameState }) {
  const { total, netExports, breakdown } = game.economicIndicators.gdp;
  // With no breakdown both flows read as 0, and so do the amounts handed on for their shares of
  // GDP.
  const { exports = 0, imports = 0 } = breakdown ?? {};
  // Balanced trade counts as a surplus: at exactly 0 the tile takes the surplus label and colour.
  const isSurplus = netExports >= 0;
  return (
    <>
      <div className="grid grid-cols-3 gap-2">
        <StatTile icon="ArrowUpRight" label="出口" value={formatNumberShortCN(exports)} />
        <StatTile icon="ArrowDownLeft" label="进口" value={formatNumberShortCN(imports)} />
        <StatTile
          icon="Scale"
          label="差额"
          value={formatFlow(netExports)}
          valueClass={isSurplus ? 'text-info' : 'text-warn'}
          note={isSurplus ? '贸易顺差' : '贸易逆差'}
        />
      </div>
      <SectionBox title="贸易平衡分析" icon="Ship">
        {[
          { label: '出口占GDP', share: getShare(exports, total) },
          { label: '进口占GDP', share: getShare(imports, total) },
        ].map(({ label, share }) => (
          <div key={label} className="py-1">
            <LabelValueRow label={label} value={formatRate(share, { decimals: 1 })} />
            <Meter label={label} value={share} tone="info" />
          </div>
        ))}
      </SectionBox>
      <SectionBox title="贸易状态评估" icon="Activity">
        <p className="text-white">{judgeTrade(netExports, total)}</p>
      </SectionBox>
      <Notice tone="info" title="💡 数据说明">
        贸易数据基于游戏中的资源出口记录。出口值 = 出口数量 × 市场价格。 净出口 (NX) = 出口 -
        进口，正值表示贸易顺差，负值表示贸易逆差。
      </Notice>
    </>
  );
}
