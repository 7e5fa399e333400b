/*
 * Shows the population against its limit with a trend, the share of each stratum, and how far the
 * jobs are filled. The figures come from one throttled selection of the state; strata are filtered
 * and sorted here, while employment rows and their sum come from two helpers. One scale of three
 * tones colours the overall rate and the single rows, in text and meter alike.
 */
import { useThrottledSelector } from '../../app/use-throttled-selector';
import { STRATA, STRATUM_IDS } from '../../content/strata';
import { useGameStore } from '../../state/use-game-state';
import { Button } from '../kit/Button';
import { TrendChart } from '../kit/charts/TrendChart';
import { EmptyState } from '../kit/EmptyState';
import { formatCount, formatRate } from '../kit/format';
import { IconLabel } from '../kit/IconLabel';
import { LabelValueRow } from '../kit/LabelValueRow';
import { Meter } from '../kit/Meter';
import { Modal } from '../kit/Modal';
import { SectionBox } from '../kit/SectionBox';
import { listEmployment, sumEmployment } from './employment';

/**
 * Each count is rounded by itself, so the parts shown need not add up to the total shown: two
 * strata of 10.5 read as 11 each, beside a total of 21.
 */
const formatHeads = (count: number): string => formatCount(Math.round(count));
/**
 * A bound belongs to the better tone: 0.9 is `gain`, 0.7 is `warn`, 0.69 is `loss`. The legend
 * under the job rows spells out the same bounds as text, so both have to change together.
 */
const toneOf = (rate: number) => (rate >= 0.9 ? 'gain' : rate >= 0.7 ? 'warn' : 'loss');
/**
 * Class names are written out whole because Tailwind finds them by scanning the source, and would
 * not see one pieced together from the tone.
 */
const TEXTS = { gain: 'text-gain', warn: 'text-warn', loss: 'text-loss' } as const;

/** Who lives in the country, and who has work. */
export function PopulationDetailModal() {
  const store = useGameStore();
  const { population, maxPop, popStructure, history, jobsAvailable, jobFill } = useThrottledSelector(store, (game) => ({
    population: game.population,
    maxPop: game.maxPop,
    popStructure: game.popStructure,
    history: game.history.population,
    jobsAvailable: game.jobsAvailable,
    jobFill: game.jobFill,
  }));
  // `map` makes a new array, so the in-place `sort` leaves the shared STRATUM_IDS in order. Strata
  // without people are dropped, and the largest comes first.
  const strata = STRATUM_IDS.map((id) => ({ id, count: popStructure[id] ?? 0 }))
    .filter(({ count }) => count > 0)
    .sort((one, other) => other.count - one.count);
  // An empty list hides the whole employment section, its heading and legend included, and `total`
  // then goes unused.
  const work = listEmployment(jobsAvailable, jobFill);
  const total = sumEmployment(work);
  // The modal is rendered with `isOpen` fixed, so closing means clearing the flag in the store;
  // the component holds no open state of its own.
  const close = () => store.setPopulationDetailView(false);
  // Shares divide by a population of at least 1, so an empty country cannot cause a division by
  // zero. With 250 of 1,000 heads the share is 0.25, and text and meter both use it.
  return (
    <Modal
      isOpen
      onClose={close}
      title={
        <span className="flex flex-wrap items-baseline gap-x-3">
          <IconLabel icon="Users">人口详情</IconLabel>
          <span className="font-sans text-xs font-normal text-caption">
            {`当前人口 ${formatHeads(population)} / ${formatHeads(maxPop)}`}
          </span>
        </span>
      }
      footer={
        <Button onClick={close} className="w-full">
          关闭
        </Button>
      }
    >
      <div className="flex flex-col gap-3 text-xs">
        <SectionBox title="总人口变化趋势" icon="Activity">
          <p className="text-caption">{`当前 ${formatHeads(population)} 人 · 上限 ${formatHeads(maxPop)}`}</p>
          <TrendChart data={history} label="人口" />
        </SectionBox>
        <SectionBox title="阶层构成" icon="Layers" aside="当前活跃阶层">
          {strata.length === 0 && <EmptyState title="暂无社会阶层数据。" />}
          {strata.map(({ id, count }) => (
            <div key={id} className="py-1">
              <LabelValueRow
                label={<IconLabel icon={STRATA[id].icon}>{STRATA[id].name}</IconLabel>}
                value={`${formatHeads(count)} 人 · ${formatRate(count / Math.max(1, population), { decimals: 1 })}`}
              />
              <Meter label={STRATA[id].name} value={count / Math.max(1, population)} tone="gold" />
            </div>
          ))}
        </SectionBox>
        {work.length > 0 && (
          <SectionBox
            title="岗位就业总览"
            icon="Briefcase"
            aside={
              <span className={TEXTS[toneOf(total.rate)]}>
                {`综合到岗率 ${formatRate(total.rate, { decimals: 1 })}`}
                {total.missing > 0 && <span className="ml-2 text-loss">{`缺口 ${formatHeads(total.missing)} 人`}</span>}
              </span>
            }
          >
            <Meter label="综合到岗率" value={total.rate} tone={toneOf(total.rate)} />
            {work.map(({ id, places, filled, missing, rate }) => (
              <div key={id} className="py-1">
                <LabelValueRow
                  label={<IconLabel icon={STRATA[id].icon}>{STRATA[id].name}</IconLabel>}
                  value={`${formatHeads(filled)} / ${formatHeads(places)} · ${formatRate(rate)}${missing > 0 ? ` -缺${formatHeads(missing)}` : ''}`}
                  valueClass={TEXTS[toneOf(rate)]}
                />
                <Meter label={`${STRATA[id].name}到岗率`} value={rate} tone={toneOf(rate)} />
              </div>
            ))}
            <p className="mt-1 text-2xs text-caption">在岗数 / 岗位数 · 颜色表示到岗率（绿≥90% 黄≥70% 红&lt;70%）</p>
          </SectionBox>
        )}
      </div>
    </Modal>
  );
}
