/*
 * Sums up what a nation prefers and which goods it needs to buy or sell. Tags come from its
 * cultural traits; the needs are picked by listTradeNeeds out of the market comparison, the same
 * one the price table uses.
 */
import { Badge } from '../kit/Badge';
import { IconLabel } from '../kit/IconLabel';
import { SectionBox } from '../kit/SectionBox';
import { compareMarkets, listTradeNeeds } from './nation-market';
import { listTraitTags } from './nation-traits';
import type { NationViewProps } from './nation-view';

/** What a nation is like, and what can be sold to it or bought from it. */
export function NationTradeSection({ nation, game }: Pick<NationViewProps, 'nation' | 'game'>) {
  // Each label doubles as a React key below, so labels must be distinct within the list.
  const tags = listTraitTags(nation.culturalTraits);
  // Import and export are seen from the nation: its imports are what the player can sell to it.
  // The names are keys here as well, and the balanced notice appears only when both lists are
  // empty.
  const { imports, exports } = listTradeNeeds(compareMarkets(nation, game));
  return (
    <SectionBox title="战略情报" icon="Target">
      <div className="grid gap-3 @md:grid-cols-2">
        <div>
          <p className="mb-1.5 text-caption">国家偏好</p>
          <div className="flex flex-wrap gap-1.5">
            {tags.map(({ label, variant }) => (
              <Badge key={label} variant={variant}>
                {label}
              </Badge>
            ))}
            {tags.length === 0 && <span className="text-caption">无明显倾向</span>}
          </div>
        </div>
        <div>
          <p className="mb-1.5 text-caption">当前急需</p>
          <div className="flex flex-wrap gap-x-3 gap-y-1">
            {imports.map((name) => (
              <IconLabel key={name} icon="ArrowDown" className="text-loss">{`进口${name}`}</IconLabel>
            ))}
            {exports.map((name) => (
              <IconLabel key={name} icon="ArrowUp" className="text-gain">{`出口${name}`}</IconLabel>
            ))}
            {imports.length + exports.length === 0 && <span className="text-caption">供需平衡</span>}
          </div>
        </div>
      </div>
    </SectionBox>
  );
}
