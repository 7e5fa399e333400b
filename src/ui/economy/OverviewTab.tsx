/*
 * Stacks the sections of the overview from the next era down to the event log. The strata, the
 * market and the log scroll inside boxes of limited height, so a long list does not push the
 * sections after it far down. The next era and the event effects return nothing when they have
 * nothing to tell, and their headings go with them.
 */
import { useGameValue } from '../../state/use-game-state';
import { Badge } from '../kit/Badge';
import { Scroller } from '../kit/Scroller';
import { SectionBox } from '../kit/SectionBox';
import { Stability } from '../politics/Stability';
import { StrataPanel } from '../politics/StrataPanel';
import { useKnowledge } from '../politics/use-knowledge';
import { EventLogPanel } from '../screen/EventLogPanel';
import { MarketPanel } from './MarketPanel';
import { getNextEpochProgress, listEventEffects } from './overview-figures';

/** Beside the bar of a list that scrolls, and so that the rows end where those without one do. */
const LIST = '-mr-2 pr-2';

/** The country at a glance: its next era, its people, its market, and what happened. */
export function OverviewTab() {
  // Selects the number and not the entries, as the heading of the log needs no more.
  const lines = useGameValue((game) => game.logs.length);
  return (
    <div className="flex flex-col gap-3">
      <NextEpoch />
      <SectionBox title="社会阶层" icon="Users" aside={<Stability />}>
        <Scroller className={`${LIST} max-h-70`}>
          <StrataPanel />
        </Scroller>
      </SectionBox>
      <SectionBox title="国内市场" icon="Store">
        <Scroller className={`${LIST} max-h-60`}>
          <MarketPanel listOnly />
        </Scroller>
      </SectionBox>
      <EventEffects />
      <SectionBox title="事件日志" icon="ScrollText" aside={`${lines} 条`}>
        <Scroller className={`${LIST} max-h-40`}>
          <EventLogPanel />
        </Scroller>
      </SectionBox>
    </div>
  );
}

/**
 * A requirement is met as soon as `current` reaches `required`: 50/50 shows as success, 49/50 as
 * danger. The label doubles as the React key, so labels within one list have to differ.
 */
function NextEpoch() {
  const progress = getNextEpochProgress(useKnowledge());
  if (!progress) return null;
  return (
    <SectionBox title={`迈向${progress.name}`} icon="Crown">
      <div className="flex flex-wrap gap-1.5">
        {progress.requirements.map(({ label, current, required }) => (
          <Badge key={label} variant={current >= required ? 'success' : 'danger'}>
            {`${label} ${current}/${required}`}
          </Badge>
        ))}
      </div>
    </SectionBox>
  );
}

/**
 * The sign of `value` sets the colour, while `text` is what gets shown. `remaining` is tested
 * against undefined and not for truth, so an effect with 0 days left still shows its days, and one
 * without a term leaves them out.
 */
function EventEffects() {
  const rows = listEventEffects(useGameValue((game) => game.activeEventEffects));
  if (rows.length === 0) return null;
  return (
    <SectionBox title="当前事件效果" icon="Clock" aside={`${rows.length} 项`}>
      {rows.map(({ label, value, text, remaining }, at) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: two events may do the same; a row is its place.
        <div key={at} className="flex items-center gap-3">
          <span className="mr-auto text-caption">{label}</span>
          <b className={value > 0 ? 'text-gain' : value < 0 ? 'text-loss' : 'text-caption'}>{text}</b>
          {remaining !== undefined && <span className="w-10 text-right text-caption">{remaining}天</span>}
        </div>
      ))}
    </SectionBox>
  );
}
