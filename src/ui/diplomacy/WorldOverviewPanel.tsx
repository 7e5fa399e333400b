/*
 * Gathers the player's standing, the organizations of nations and the market signals on one page.
 * The panel itself only lays out three parts and passes them the game and the known nations.
 * Standing derives its tiles directly from these. Organizations keeps local state for what is
 * open: the founding form, the full list or the details of one organization. Markets recomputes
 * price signals on each render but holds the costlier trade chances for a period of days.
 */
import { useMemo, useState } from 'react';
import { EPOCHS } from '../../content/epochs';
import type { GameState } from '../../state/game-state';
import { getReputationEffects } from '../../world/diplomacy/reputation';
import { countUndiscoveredNations } from '../../world/discovery';
import type { Nation, Organization } from '../../world/records';
import { Badge } from '../kit/Badge';
import { BottomSheet } from '../kit/BottomSheet';
import { Button } from '../kit/Button';
import { ChoiceCard } from '../kit/ChoiceCard';
import { Icon } from '../kit/Icon';
import { SectionBox } from '../kit/SectionBox';
import { StatTile } from '../kit/StatTile';
import { classNames, TONES } from '../kit/styles';
import { CreateOrganizationModal } from './CreateOrganizationModal';
import { formatLargeAmountCN, ORGANIZATION_TYPE_CARDS, type OrganizationTypeCard } from './display-tables';
import { OrganizationCard } from './OrganizationCard';
import { OrganizationDetailModal } from './OrganizationDetailModal';
import { describeFounding, listPriceSignals, listTradeChances, sumOverseasIncome } from './world-figures';

/** So many organizations stand on the page itself. */
const SHOWN_ORGANIZATIONS = 2;
/** Days for which the trade chances hold: they look at every nation and good. */
const CHANCE_DAYS = 10;

/**
 * The known nations come separately from game.nations, which also holds those still to be
 * discovered. Tiles and trade chances use the known ones.
 */
interface WorldOverviewPanelProps {
  game: GameState;
  /** Those that the player knows. */
  nations: readonly Nation[];
  /**
   * Reaches only the organization details, from where the player can go on to a nation.
   */
  onOpenNation(id: string): void;
}

/** The player's standing in the world, the organizations of nations and the markets abroad. */
export function WorldOverviewPanel({ game, nations, onOpenNation }: WorldOverviewPanelProps) {
  return (
    <div className="flex flex-col gap-3">
      <header>
        <h2 className="flex items-center gap-2 font-display text-lg font-bold text-gold-bright">
          <Icon name="Globe" size={20} />
          外交概览
        </h2>
        <p className="text-xs text-caption">掌握局势、组织关系与全球市场动向。</p>
      </header>
      <Standing game={game} nations={nations} />
      <div className="grid grid-cols-1 items-start gap-3 @3xl:grid-cols-2">
        <Organizations game={game} onOpenNation={onOpenNation} />
        <Markets game={game} nations={nations} />
      </div>
    </div>
  );
}

/**
 * Wars and allies are counted among the known nations alone, so a count does not give away a
 * nation that the player has not met.
 */
function Standing({ game, nations }: Omit<WorldOverviewPanelProps, 'onOpenNation'>) {
  // Needs the full list from the game, since the known nations passed in could not reveal how many
  // are left.
  const unknown = countUndiscoveredNations(game.nations, game.epoch);
  const { value, label, color, effects } = getReputationEffects(game.diplomaticReputation);
  // Income is rounded before formatting, and the number of assets becomes the note under it.
  const { assets, income } = sumOverseasIncome(game.overseasInvestments);
  // Negative numbers bring their own minus, so only the plus is added: 5 gives +5, 0 gives +0 and
  // -3 gives -3.
  const signed = (points: number): string => `${points >= 0 ? '+' : ''}${points}`;
  // Joined with line breaks because it becomes a title attribute, which takes plain text and no
  // markup. The wrapper around the tile carries it.
  const remark = [
    '声誉影响：',
    `• 附庸满意度上限: ${signed(effects.vassalSatisfactionCap)}%`,
    `• 初始外交关系: ${signed(effects.relationModifier)}`,
    `• 贸易难度: ×${effects.tradeDifficulty.toFixed(1)}`,
    '',
    '提升方式：签订和平条约、和平释放附庸',
    '降低方式：撕毁条约、宣战、压迫性附庸政策',
  ].join('\n');
  return (
    <div className="grid grid-cols-2 gap-2 @md:grid-cols-3 @3xl:grid-cols-5">
      <StatTile
        icon="Globe"
        label="已知文明"
        value={nations.length}
        note={unknown > 0 ? `还有 ${unknown} 个待发现` : '已全部发现'}
      />
      <StatTile icon="Swords" label="当前战争" value={nations.filter(({ isAtWar }) => isAtWar).length} />
      <StatTile icon="Handshake" label="盟友数量" value={nations.filter((one) => one.alliedWithPlayer).length} />
      <div title={remark}>
        <StatTile icon="Award" label="外交声誉" value={value} note={<span className={color}>{label}</span>} />
      </div>
      <StatTile
        icon="Coins"
        label="海外收益"
        value={formatLargeAmountCN(Math.round(income), 2)}
        note={`${assets} 处资产`}
      />
    </div>
  );
}

/**
 * The short list and the full sheet draw the same cards, and opening one from either place leads
 * to the same details.
 */
function Organizations({ game, onOpenNation }: Omit<WorldOverviewPanelProps, 'nations'>) {
  const { organizations } = game.diplomacyOrganizations;
  // Holds the chosen type card itself, as the founding form needs it. The form is mounted only
  // while this is set, so it starts afresh each time.
  const [founding, setFounding] = useState<OrganizationTypeCard | null>(null);
  // Keeps the id instead of the organization, so the details follow the game state and do not show
  // an old copy.
  const [openId, setOpenId] = useState<string | null>(null);
  const [showsAll, setShowsAll] = useState(false);
  // Looked up on each render. If the organization is gone from the list, this is undefined and the
  // details disappear, although the id is still kept.
  const open = organizations.find(({ id }) => id === openId);
  // Closes the full list before the details open, so the sheet and the modal do not lie over each
  // other. From the short list the first step changes nothing.
  const show = ({ id }: Organization) => {
    setShowsAll(false);
    setOpenId(id);
  };
  // Keys need to be unique only within one list, so an organization may stand in the short list
  // and in the sheet at the same time.
  const listed = (list: readonly Organization[]) =>
    list.map((one) => <OrganizationCard key={one.id} organization={one} onOpen={() => show(one)} />);
  return (
    <SectionBox title="国际组织与联盟" icon="Landmark">
      <div className="flex flex-col gap-2">
        {ORGANIZATION_TYPE_CARDS.map((card) => {
          // The two flags do separate work: isOpen enables the card and shows the plus, while
          // isLocked adds the badge with the era. The existing organizations are an input as well
          // as the epoch, so the result can change when one is founded or dissolved.
          const { title, isOpen, isLocked } = describeFounding(card, organizations, game.epoch);
          return (
            <ChoiceCard key={card.type} disabled={!isOpen} onToggle={() => setFounding(card)}>
              <span className="flex items-center gap-2.5 text-left">
                <Icon name={card.icon} size={20} className={classNames('shrink-0', TONES[card.tone])} />
                <span className="min-w-0 flex-1">
                  <span className="block text-sm font-semibold text-white">{title}</span>
                  <span className="block text-xs text-caption">{card.desc}</span>
                </span>
                {isLocked && <Badge>{`解锁于时代 ${card.era}（${EPOCHS[card.era]?.name}）`}</Badge>}
                {isOpen && <Icon name="Plus" size={16} className="text-gold" />}
              </span>
            </ChoiceCard>
          );
        })}
        {organizations.length > 0 && (
          <h3 className="mt-1 flex justify-between text-xs text-caption">
            活跃组织
            {organizations.length > SHOWN_ORGANIZATIONS && <span>{`共 ${organizations.length} 个组织`}</span>}
          </h3>
        )}
        {listed(organizations.slice(0, SHOWN_ORGANIZATIONS))}
        {organizations.length > SHOWN_ORGANIZATIONS && (
          <Button variant="ghost" size="sm" onClick={() => setShowsAll(true)}>
            {`查看全部 ${organizations.length} 个组织`}
          </Button>
        )}
      </div>
      <BottomSheet
        isOpen={showsAll}
        onClose={() => setShowsAll(false)}
        title={`🏛️ 全部国际组织 (${organizations.length})`}
      >
        <div className="flex flex-col gap-2">{listed(organizations)}</div>
      </BottomSheet>
      {founding && <CreateOrganizationModal card={founding} onClose={() => setFounding(null)} />}
      {open && (
        <OrganizationDetailModal
          organization={open}
          game={game}
          onClose={() => setOpenId(null)}
          onOpenNation={onOpenNation}
        />
      )}
    </SectionBox>
  );
}

/**
 * Both kinds of signal are turned into lines of id, name and value, so one component can draw all
 * four lists.
 */
function Markets({ game, nations }: Omit<WorldOverviewPanelProps, 'onOpenNation'>) {
  // Not memoized, so the price signals follow the market on each render, unlike the trade chances
  // below.
  const { expensive, cheap } = listPriceSignals(game.epoch, game.market);
  // Changes once every CHANCE_DAYS: days 20 to 29 give 2, and day 30 gives 3 and a new list. A
  // change in the number of known nations also renews it, so a newly met nation does not have to
  // wait for the next period.
  const period = Math.floor(game.daysElapsed / CHANCE_DAYS);
  // biome-ignore lint/correctness/useExhaustiveDependencies: prices change daily, and the list need not
  const { exports, imports } = useMemo(() => listTradeChances(nations, game), [period, nations.length]);
  // A ratio of 1.5 becomes ×1.50. Typing the parameter by one list lets the function serve both
  // without importing the signal type.
  const ratios = (list: typeof cheap) =>
    list.map(({ id, name, ratio }) => ({ id, name, value: `×${ratio.toFixed(2)}` }));
  // The nation is part of the name, since the same good may appear with several partners. A gain
  // of 12.34 is shown as +12.3.
  const gains = (list: typeof exports) =>
    list.map(({ id, good, nation, gain }) => ({ id, name: `${good} · ${nation}`, value: `+${gain.toFixed(1)}` }));
  return (
    <SectionBox title="市场与贸易情报" icon="Store">
      <div className="grid gap-x-8 gap-y-3 @sm:grid-cols-2">
        <section className="flex flex-col gap-2">
          <h4 className="text-sm font-semibold text-white">国内价格信号</h4>
          <Signals title="价格偏高" tone="text-gain" none="暂无明显信号" lines={ratios(expensive)} />
          <hr className="border-white/10" />
          <Signals title="价格偏低" tone="text-info" none="暂无明显信号" lines={ratios(cheap)} />
        </section>
        <section className="flex flex-col gap-2">
          <h4 className="text-sm font-semibold text-white">全球贸易良机</h4>
          <Signals title="最佳出口目标" tone="text-gold" none="暂无明显机会" lines={gains(exports)} />
          <hr className="border-white/10" />
          <Signals title="最佳进口来源" tone="text-info" none="暂无明显机会" lines={gains(imports)} />
        </section>
      </div>
    </SectionBox>
  );
}

/**
 * The ids serve as React keys, so they must be unique within one list. The values arrive as
 * finished text, because ratios and gains are formatted differently.
 */
interface SignalsProps {
  title: string;
  tone: string;
  none: string;
  lines: readonly { id: string; name: string; value: string }[];
}

/**
 * The heading stays when there are no lines, with the none text under it, so the layout keeps its
 * four blocks.
 */
const Signals = ({ title, tone, none, lines }: SignalsProps) => (
  <div className="text-xs">
    <h5 className={classNames('mb-1 font-semibold', tone)}>{title}</h5>
    {lines.length === 0 && <p className="text-caption">{none}</p>}
    {lines.map(({ id, name, value }) => (
      <p key={id} className="flex justify-between gap-2 py-0.5">
        <span className="truncate text-parchment">{name}</span>
        <span className="font-semibold text-white">{value}</span>
      </p>
    ))}
  </div>
);
