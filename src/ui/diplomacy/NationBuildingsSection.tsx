/*
 * Summarizes a nation's buildings in four columns, one per category, with the total, the foreign
 * share and a few buildings by name. The counting is done by `summarizeBuildings`, which gets the
 * nation and the player's overseas investments; this component only formats its result. Without a
 * result it says that there is no intelligence.
 */
import { formatNumberShortCN } from '../../content/format-number';
import { Badge } from '../kit/Badge';
import { Icon } from '../kit/Icon';
import { LabelValueRow } from '../kit/LabelValueRow';
import { SectionBox } from '../kit/SectionBox';
import { summarizeBuildings } from './nation-buildings';
import type { NationViewProps } from './nation-view';

/**
 * The ids are the keys into the groups of `summarizeBuildings`, and the order here is the order of
 * the columns.
 */
const NATION_BUILDING_CATEGORY_BADGES = [
  { id: 'gather', label: '采集', icon: 'Wheat', variant: 'success' },
  { id: 'industry', label: '工业', icon: 'Factory', variant: 'warning' },
  { id: 'civic', label: '民政', icon: 'Building', variant: 'info' },
  { id: 'military', label: '军事', icon: 'Shield', variant: 'danger' },
] as const;

/**
 * Limits the named buildings per category. Nothing is sorted here, so the order that
 * `summarizeBuildings` gives decides which ones are seen.
 */
const MOST_SHOWN = 3;

/** What stands in a nation, and how much of it belongs to foreigners. */
export function NationBuildingsSection({ nation, game }: Pick<NationViewProps, 'nation' | 'game'>) {
  // A falsy result means that nothing is known, which differs from a known category with no
  // buildings; that one still gets its column, with 无 as its total.
  const groups = summarizeBuildings(nation, game.overseasInvestments);
  return (
    <SectionBox title="建筑概况" icon="Building">
      {!groups && <p className="text-caption">暂无情报</p>}
      {groups && (
        <div className="grid grid-cols-2 gap-x-4 gap-y-3 @2xl:grid-cols-4">
          {NATION_BUILDING_CATEGORY_BADGES.map(({ id, label, icon, variant }) => {
            // Each row keeps local and foreign buildings apart and leaves out a zero: 5 local and
            // 2 foreign read "5 +2", while 0 local and 2 foreign read just "+2".
            const { total, foreign, buildings } = groups[id];
            return (
              <div key={id} className="min-w-0">
                <p className="mb-1 flex items-center justify-between gap-2">
                  <Badge variant={variant} icon={<Icon name={icon} size={12} />}>
                    {label}
                  </Badge>
                  {total > 0 ? <b className="text-white">{formatNumberShortCN(total)}</b> : '无'}
                </p>
                {foreign > 0 && <p className="text-info">{`外资 ${formatNumberShortCN(foreign)}座`}</p>}
                {buildings.slice(0, MOST_SHOWN).map((building) => (
                  <LabelValueRow
                    key={building.id}
                    label={building.name}
                    value={
                      <>
                        {building.local > 0 && formatNumberShortCN(building.local)}
                        {building.foreign > 0 && (
                          <span className="ml-1 text-info">{`+${formatNumberShortCN(building.foreign)}`}</span>
                        )}
                      </>
                    }
                  />
                ))}
              </div>
            );
          })}
        </div>
      )}
    </SectionBox>
  );
}
