/*
 * Draws the price page: consumer prices by social tier, the CPI and PPI in detail, and a verdict
 * on how one passes into the other. The figures come from the economic indicators and the charts
 * from the game's history. Index draws both indices from the same markup and can unfold the goods
 * behind them; Change gives percentages one look wherever they appear. Apart from whether each
 * index is unfolded, the page holds no state.
 */
import { getResourceName } from '../../content/resources';
import type { PriceIndex } from '../../simulation/contract';
import type { GameState } from '../../state/game-state';
import { Button } from '../kit/Button';
import { Card } from '../kit/Card';
import { TrendChart } from '../kit/charts/TrendChart';
import { formatRate } from '../kit/format';
import { Icon } from '../kit/Icon';
import { LabelValueRow } from '../kit/LabelValueRow';
import { SectionBox } from '../kit/SectionBox';
import { StatTile } from '../kit/StatTile';
import { useKeptState } from '../kit/use-kept-state';
import { formatPercent, judgeTiers, judgeTransmission, toneOfPrices } from './economy-health';

/**
 * Colours a change by the rule for prices, not the one for growth, and is shared by tiles, rows
 * and goods so that equal changes look equal.
 */
const Change = ({ change }: { change: number }) => (
  <span className={toneOfPrices(change)}>{formatPercent(change)}</span>
);

/** What living costs, what making things costs, and which drives the other. */
export function DashboardPrices({ game }: { game: GameState }) {
  const { cpi, ppi, cpiByTier } = game.economicIndicators;
  // Without figures by tier this is falsy and the whole section is left out, which also keeps
  // judgeTiers from being called with nothing. The overall CPI stands first as the measure for the
  // three tiers after it.
  const tiers = cpiByTier && [
    { title: '综合CPI', index: cpi, who: '全体居民' },
    { title: '底层CPI', index: cpiByTier.lower, who: '农民/工人' },
    { title: '中层CPI', index: cpiByTier.middle, who: '工匠/商人' },
    { title: '上层CPI', index: cpiByTier.upper, who: '贵族/资本家' },
  ];
  return (
    <>
      {tiers && (
        <SectionBox title="分层消费者物价指数 (CPI)" icon="Users">
          <p className="text-caption">基于各阶层实际消费数据动态计算</p>
          <div className="grid grid-cols-2 gap-2 lg:grid-cols-4">
            {tiers.map(({ title, index: { index, change }, who }) => (
              <StatTile
                key={title}
                label={title}
                value={index.toFixed(1)}
                note={
                  <>
                    <Change change={change} /> {who}
                  </>
                }
              />
            ))}
          </div>
          <p className="mt-1">
            <span className="text-caption">阶层差异分析 </span>
            {judgeTiers(cpiByTier)}
          </p>
        </SectionBox>
      )}
      <Index name="CPI" index={cpi} history={game.history.cpi} />
      <Index name="PPI" index={ppi} history={game.history.ppi} />
      <SectionBox title="价格传导分析" icon="Activity">
        <div className="grid grid-cols-2 gap-2">
          <StatTile label="CPI变化" value={<Change change={cpi.change} />} note="消费端压力" />
          <StatTile label="PPI变化" value={<Change change={ppi.change} />} note="生产端压力" />
        </div>
        <p className="mt-1">
          <span className="text-caption">传导状态 </span>
          {judgeTransmission(game.economicIndicators)}
        </p>
      </SectionBox>
    </>
  );
}

/**
 * What sets the two uses of Index apart.
 */
interface IndexProps {
  /**
   * Goes into the titles and also into the key of the kept state, so it must differ between the
   * two uses.
   */
  name: 'CPI' | 'PPI';
  index: PriceIndex;
  history: readonly number[];
}

/**
 * The prop named index is an object whose own index field is the number, and the destructuring
 * leaves just the number under that name. It is shown here with two decimals and in the tiles with
 * one: 103.456 reads 103.46 here and 103.5 there.
 */
function Index({ name, index: { index, change, breakdown }, history }: IndexProps) {
  // Gives the keys economyIndexCPI and economyIndexPPI, so unfolding one index leaves the other as
  // it was. Both start folded.
  const [isOpen, setIsOpen] = useKeptState(`economyIndex${name}`, false);
  // The cards for the goods are built only while unfolded. In them a contribution of zero or more
  // gets a plus sign by hand, as toFixed writes just the minus: 0.5 becomes +0.50 and -0.5 stays
  // -0.50.
  return (
    <SectionBox
      title={`${name} 详细分解`}
      icon="BarChart"
      aside={
        <Button size="xs" variant="ghost" aria-expanded={isOpen} onClick={() => setIsOpen(!isOpen)}>
          {isOpen ? '收起' : '展开'}
          <Icon name={isOpen ? 'ChevronUp' : 'ChevronDown'} size={14} />
        </Button>
      }
    >
      <div className="grid items-start gap-3 sm:grid-cols-[12rem_minmax(0,1fr)]">
        <div className="flex flex-col gap-1">
          <LabelValueRow label="综合指数" value={index.toFixed(2)} />
          <LabelValueRow label="变化率" value={<Change change={change} />} />
        </div>
        <div>
          <h4 className="mb-1 text-parchment">{`${name}历史趋势`}</h4>
          <TrendChart data={history} label={`${name}指数`} height={100} />
        </div>
      </div>
      {isOpen && (
        <div className="mt-2 grid grid-cols-[repeat(auto-fill,minmax(13rem,1fr))] gap-2">
          {Object.entries(breakdown).map(([id, entry]) => (
            <Card key={id} variant="flat" padding="sm">
              <LabelValueRow
                label={
                  <>
                    <b className="text-white">{getResourceName(id)}</b>
                    {` 权重: ${formatRate(entry.weight)}`}
                  </>
                }
                value={entry.currentPrice.toFixed(2)}
              />
              <LabelValueRow
                label={`基准价: ${entry.basePrice.toFixed(2)}`}
                value={<Change change={entry.priceChange} />}
              />
              <p className="text-caption">
                {`对${name}贡献: ${entry.contribution >= 0 ? '+' : ''}${entry.contribution.toFixed(2)}`}
              </p>
            </Card>
          ))}
        </div>
      )}
    </SectionBox>
  );
}
