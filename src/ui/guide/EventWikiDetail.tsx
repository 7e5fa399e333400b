/*
 * Draws the encyclopedia entry of an event: its description, kind and trigger conditions, then a
 * card for each option. A card lists the fixed effects first and the random branches after them,
 * both through the same outcome block. The effect records become lines of text in flattenEffects.
 */
import type { EventEffects, EventOption } from '../../events/records';
import { Badge } from '../kit/Badge';
import { Card } from '../kit/Card';
import { formatRate } from '../kit/format';
import { TitledBulletList, WikiHeading, WikiInfoRows, WikiIntroduction } from './WikiBlocks';
import type { EventRecord } from './wiki-entries';
import { describeTriggerConditions, flattenEffects } from './wiki-text';

/**
 * Keyed by the kind of the event record; a new kind needs its label here.
 */
const KINDS = { random: '随机事件', epoch: '时代事件', diplomatic: '外交事件' } as const;

/** What happens, when, and what each answer leads to. */
export function EventWikiDetail({ kind, event: { description, triggerConditions, options } }: EventRecord) {
  return (
    <>
      <WikiIntroduction>{`"${description}"`}</WikiIntroduction>
      <WikiInfoRows rows={[['事件类型', KINDS[kind]]]} />
      <TitledBulletList title="触发条件" items={describeTriggerConditions(triggerConditions)} />
      {options.length > 0 && <WikiHeading>抉择选项</WikiHeading>}
      {options.map((option) => (
        <Option key={option.id} option={option} />
      ))}
    </>
  );
}

function Option({ option: { text, description, effects, randomEffects = [] } }: { option: EventOption }) {
  // A random branch is spread into the outcome after the title, so its chance, description and
  // effects arrive as props under their own names.
  return (
    <Card variant="flat" padding="sm" className="flex flex-col gap-2 text-sm">
      <h5 className="font-semibold text-white">{text}</h5>
      {description && <p className="text-xs text-caption">{description}</p>}
      <Outcome title="固定效果" effects={effects} />
      {randomEffects.map((branch, at) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: a branch is its place in the table
        <Outcome key={at} title="🎲 随机分支" {...branch} />
      ))}
    </Card>
  );
}

interface OutcomeProps {
  title: string;
  chance?: number;
  description?: string;
  effects: EventEffects;
}

function Outcome({ title, chance, description, effects }: OutcomeProps) {
  // Fixed effects come without a chance and get no badge, while a chance of 0 would still show
  // one. The effect lines are their own keys, so two equal lines in one outcome would clash.
  return (
    <div className="rounded-md bg-ink/45 px-2.5 py-2 text-xs text-parchment">
      <p className="mb-1 flex items-center gap-2 text-caption">
        {title}
        {chance !== undefined && <Badge variant="info">{formatRate(chance)}</Badge>}
      </p>
      {description && <p>{`"${description}"`}</p>}
      {flattenEffects(effects).map((line) => (
        <p key={line}>{line}</p>
      ))}
    </div>
  );
}
