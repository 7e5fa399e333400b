/*
 * Shows one policy in full, chosen by the id that the open sheet carries. The fixed description
 * comes from the DECREES catalogue, and whether the policy is in force comes from the game state.
 * Changes of supply and demand are drawn as signed badges, and the prose lists are thinned out
 * first so that the same figure doesn't appear twice. An unknown id ends in an empty state.
 */
import { EPOCHS } from '../../content/epochs';
import type { PerResource, PerStratum } from '../../content/records';
import { getResourceName } from '../../content/resources';
import { getStratum } from '../../content/strata';
import { DECREES } from '../../government/decrees';
import type { DecreeCategory } from '../../government/records';
import { useGameValue } from '../../state/use-game-state';
import { Badge } from '../kit/Badge';
import { EmptyState } from '../kit/EmptyState';
import { formatRate } from '../kit/format';
import { Icon } from '../kit/Icon';
import { IconLabel } from '../kit/IconLabel';
import { LabelValueRow } from '../kit/LabelValueRow';
import { SectionBox } from '../kit/SectionBox';
import { classNames } from '../kit/styles';
import { useSheet } from '../screen/screen-state';

/**
 * Typed as a full record, so a new category without a label here fails the type check.
 */
const CATEGORIES: Readonly<Record<DecreeCategory, string>> = {
  economy: '经济政策',
  military: '军事政策',
  culture: '文化政策',
  social: '社会政策',
};

/** Texts that say again what the changes of supply and demand show as figures. */
const MARKET_TEXT = /(需求|供应|消费)\s*[+-]?\d+%/;

/** One standing policy in full. */
export function DecreeDetailSheet() {
  const { data: id } = useSheet('decree');
  // The catalogue knows nothing about what is in force. A policy missing from the game's list
  // counts as inactive, just like one that is listed but switched off.
  const isActive = useGameValue(({ decrees }) => decrees.some((decree) => decree.id === id && decree.active));
  const decree = DECREES.find((one) => one.id === id);
  // This exit has to stay below the hooks above: React needs the same hooks in the same order on
  // each render, whether or not the policy is found.
  if (!decree) return <EmptyState icon="AlertCircle" title="未找到该政策信息" />;

  // The unlock epoch is an index that starts at 0, while players count from 1: a value of 2 is
  // shown as 时代 3 with the name of EPOCHS[2]. At 0 the row is left out.
  const { name, desc, category, unlockEpoch, modifiers } = decree;
  const { resourceDemandMod, resourceSupplyMod, stratumDemandMod } = modifiers;
  // One of the three groups is enough. The flag does two jobs: it opens the section with the
  // figures and it switches on the filter for the texts, so the two can't drift apart.
  const changesMarket = Boolean(resourceDemandMod || resourceSupplyMod || stratumDemandMod);
  // With market figures on show, a text such as 粮食需求 +10% is dropped, while 稳定度 +5% stays because
  // none of the three market words stands before its number. Without market figures every text
  // stays, since nothing else would tell the player about it.
  const keep = (texts: readonly string[]) => texts.filter((text) => !changesMarket || !MARKET_TEXT.test(text));
  return (
    <div className="flex flex-col gap-3">
      <header className="flex gap-3">
        <span className="flex size-12 shrink-0 items-center justify-center rounded-xl border border-gold/30 bg-ink/45">
          <Icon name={isActive ? 'Check' : 'FileText'} size={26} className={isActive ? 'text-gain' : 'text-gold'} />
        </span>
        <div className="min-w-0">
          <h3 className="flex flex-wrap items-center gap-2 font-display text-lg font-semibold text-parchment">
            {name}
            {isActive && <Badge variant="success">生效中</Badge>}
          </h3>
          <p className="text-sm leading-relaxed text-era-muted">{desc}</p>
        </div>
      </header>
      <div className="flex flex-col gap-1 text-sm">
        <LabelValueRow label="政策类别" value={CATEGORIES[category]} />
        {unlockEpoch > 0 && (
          <LabelValueRow label="解锁时代" value={`时代 ${unlockEpoch + 1} · ${EPOCHS[unlockEpoch]?.name}`} />
        )}
      </div>
      <Texts title="正面效果" texts={keep(decree.effects)} isGood />
      <Texts title="负面效果" texts={keep(decree.drawbacks)} isGood={false} />
      {changesMarket && (
        <SectionBox title="供需修正" icon="Scale">
          <Shares
            title="资源需求"
            shares={resourceDemandMod}
            nameOf={getResourceName}
            more="text-warn!"
            less="text-info!"
          />
          <Shares
            title="资源供应"
            shares={resourceSupplyMod}
            nameOf={getResourceName}
            more="text-gain!"
            less="text-loss!"
          />
          <Shares
            title="阶层消费"
            shares={stratumDemandMod}
            nameOf={(key) => getStratum(key)?.name}
            more="text-purple-300!"
            less="text-teal-300!"
          />
        </SectionBox>
      )}
      <p className={classNames('text-center text-sm font-semibold', isActive ? 'text-gain' : 'text-caption')}>
        <IconLabel icon={isActive ? 'CheckCircle' : 'Circle'}>{isActive ? '生效中' : '未启用'}</IconLabel>
      </p>
    </div>
  );
}

function Texts({ title, texts, isGood }: { title: string; texts: readonly string[]; isGood: boolean }) {
  // The lists arrive already filtered, so a policy whose drawbacks were all market texts gets no
  // empty box.
  if (texts.length === 0) return null;
  return (
    <SectionBox title={title} icon={isGood ? 'TrendingUp' : 'TrendingDown'}>
      {texts.map((text) => (
        <IconLabel key={text} icon={isGood ? 'Plus' : 'Minus'} size={12} className={isGood ? 'text-gain' : 'text-loss'}>
          {text}
        </IconLabel>
      ))}
    </SectionBox>
  );
}

interface SharesProps {
  title: string;
  /**
   * Signed fractions by resource or stratum id. A policy that leaves this side of the market alone
   * passes undefined.
   */
  shares: PerResource | PerStratum | undefined;
  /** What has no name changes nothing. */
  nameOf(key: string): string | undefined;
  /**
   * Classes for a positive share and for the rest. Each caller picks its own pair, because more
   * supply is a gain while more demand is a warning. The exclamation mark at the end makes the
   * Tailwind colour win over the one the badge sets itself.
   */
  more: string;
  less: string;
}

/**
 * The empty default matters because Object.entries throws on undefined.
 */
function Shares({ title, shares = {}, nameOf, more, less }: SharesProps) {
  // Unnamed keys go before the count, so a group made up of nothing else disappears together with
  // its title.
  const named = Object.entries(shares).filter(([key]) => nameOf(key));
  if (named.length === 0) return null;
  return (
    <p className="flex flex-wrap items-center gap-1.5">
      <span className="w-16 shrink-0 text-caption">{title}</span>
      {named.map(([key, share]) => (
        <Badge key={key} className={share > 0 ? more : less}>
          {`${nameOf(key)} ${formatRate(share, { sign: true })}`}
        </Badge>
      ))}
    </p>
  );
}
