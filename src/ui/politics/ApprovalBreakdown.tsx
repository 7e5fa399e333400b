/*
 * Explains a stratum's approval by listing the reasons from its analysis, each with its weight,
 * its share of the total and the goods concerned. One word above the list sums them up. Severity
 * runs through everything: `info` marks what speaks for the government, the two others mark
 * trouble, and this decides the sum a reason joins, its wording and its colors.
 */
import type { DissatisfactionAnalysis, DissatisfactionSeverity } from '../../government/strata/dissatisfaction';
import { Badge } from '../kit/Badge';
import { formatRate } from '../kit/format';
import { Icon } from '../kit/Icon';
import { Meter } from '../kit/Meter';
import { Notice } from '../kit/Notice';
import { SectionBox } from '../kit/SectionBox';
import { classNames } from '../kit/styles';

/**
 * Tones for the meter; COLORS holds the text classes for the same severities, so a new severity
 * needs an entry in both.
 */
const TONES = { danger: 'loss', warning: 'warn', info: 'info' } as const;
const COLORS: Readonly<Record<DissatisfactionSeverity, string>> = {
  danger: 'text-loss',
  warning: 'text-warn',
  info: 'text-caption',
};
/** The weight of the heaviest reason. */
const FULL_WEIGHT = 2;
/**
 * Further goods are only counted: of 6, four are named and a last badge says +2.
 */
const SHOWN_GOODS = 4;

/** What the reasons come to: troubles weigh, and what speaks for the government counts only without them. */
export function assessApproval(sources: DissatisfactionAnalysis['sources']): { word: string; tone: string } {
  let trouble = 0;
  let relief = 0;
  // Danger and warning weigh alike here; they differ only in how they are drawn.
  for (const { severity, contribution } of sources) {
    if (severity === 'info') relief += contribution;
    else trouble += contribution;
  }
  // The limits are tried from the highest down, so their order matters. A danger of 1.2 and a
  // warning of 0.9 make 2.1, which is 严峻 however much relief there is.
  if (trouble >= 3) return { word: '危急', tone: 'text-loss' };
  if (trouble >= 2) return { word: '严峻', tone: 'text-loss' };
  if (trouble >= 1) return { word: '需关注', tone: 'text-warn' };
  if (trouble >= 0.1) return { word: '轻微', tone: 'text-yellow-300' };
  // Reached only with trouble below 0.1, which is too little to count.
  if (relief >= 2) return { word: '良好', tone: 'text-gain' };
  return relief >= 1 ? { word: '稳定', tone: 'text-gain' } : { word: '平稳', tone: 'text-caption' };
}

/**
 * The same steps for both kinds, but the upper two need other words, since a strong point in favor
 * isn't "serious". 1.2 is 较重 as a trouble and 较大 as a merit.
 */
function nameWeight(weight: number, isTrouble: boolean): string {
  if (weight >= 1.5) return isTrouble ? '严重' : '很大';
  if (weight >= 1) return isTrouble ? '较重' : '较大';
  return weight >= 0.5 ? '中等' : '轻微';
}

/** Why a stratum thinks of the government as it does. */
export function ApprovalBreakdown({ analysis: { sources, totalContribution } }: { analysis: DissatisfactionAnalysis }) {
  // Without reasons there is nothing to assess, and the notice takes the place of the whole box.
  if (sources.length === 0) {
    return (
      <Notice tone="gain" icon="Check">
        该阶层当前没有明显不满来源
      </Notice>
    );
  }
  const { word, tone } = assessApproval(sources);
  // A weight of 0.5 in a total of 2 is a share of 0.25, and its meter also stands at 0.5 / 2. The
  // two differ as soon as the total does: the share compares reasons with each other, the meter
  // with a fixed full weight. A total of 0 gives the share 0 in place of a division by zero.
  return (
    <SectionBox
      title="好感度变化分析"
      icon="BarChart"
      aside={<span className={classNames('text-xs', tone)}>{`综合评估: ${word}`}</span>}
    >
      <ul className="flex flex-col gap-2">
        {sources.map(({ type, icon, label, detail, contribution, severity, resources = [] }) => (
          <li key={`${type} ${label}`} className="flex flex-col gap-1">
            <div className="flex items-start gap-2 text-xs">
              <Icon name={icon} size={14} className={classNames('mt-0.5 shrink-0', COLORS[severity])} />
              <span className="min-w-0 flex-1">
                <span className="font-semibold text-white">{label}</span>
                <span className="block text-caption">{detail}</span>
              </span>
              <span className={classNames('text-right', COLORS[severity])}>
                {nameWeight(contribution, severity !== 'info')}
                <span className="block text-2xs text-caption">
                  {`${contribution.toFixed(2)} · ${formatRate(totalContribution > 0 ? contribution / totalContribution : 0)}`}
                </span>
              </span>
            </div>
            <Meter label={label} value={contribution / FULL_WEIGHT} tone={TONES[severity]} className="h-1" />
            {resources.length > 0 && (
              <p className="flex flex-wrap gap-1">
                {resources.slice(0, SHOWN_GOODS).map((name) => (
                  <Badge key={name}>{name}</Badge>
                ))}
                {resources.length > SHOWN_GOODS && <Badge>{`+${resources.length - SHOWN_GOODS}`}</Badge>}
              </p>
            )}
          </li>
        ))}
      </ul>
    </SectionBox>
  );
}
