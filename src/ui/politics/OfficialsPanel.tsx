/*
 * Draws the officials screen: posts and daily cost at the top, then averages, bonuses, ministers,
 * cabinet and leading faction, then the selection of candidates, the candidates themselves and the
 * officials in office. OfficialsPanel reads one bundle of figures from the game and hands it,
 * whole or in parts, to the sections below, so they work from the same snapshot. Changes go the
 * other way, through game actions or the child panels. Both card lists feed one selected id, which
 * drives a single detail modal.
 */
import { type ReactNode, useState } from 'react';
import { countOfficialJobs, getOfficialPosts } from '../../actions/officials';
import { useGameActions } from '../../actions/use-game-actions';
import { useThrottledSelector } from '../../app/use-throttled-selector';
import { BUILDINGS } from '../../content/buildings';
import { formatNumberShortCN } from '../../content/format-number';
import { getTech } from '../../content/techs';
import { getCabinetStatus } from '../../government/cabinet';
import { canHoldOfficialSelection, OFFICIAL_SELECTION_COOLDOWN_DAYS } from '../../government/officials/hiring';
import {
  OFFICIAL_PROPERTY_POLICIES,
  type PropertyPolicyDefinition,
} from '../../government/officials/property-policies';
import { getTotalOfficialSalary } from '../../government/officials/salaries';
import type { Official } from '../../government/records';
import type { GameState } from '../../state/game-state';
import { useGameStore } from '../../state/use-game-state';
import { Badge } from '../kit/Badge';
import { Button } from '../kit/Button';
import { Card } from '../kit/Card';
import { confirmDialog } from '../kit/dialogs';
import { Icon } from '../kit/Icon';
import { Notice } from '../kit/Notice';
import { SectionBox } from '../kit/SectionBox';
import { StatTile } from '../kit/StatTile';
import { classNames } from '../kit/styles';
import { CabinetPanel } from './CabinetPanel';
import { FactionTool } from './FactionTool';
import { getFactionStanding } from './faction-standing';
import { FACTIONS } from './factions';
import { MinisterPosts } from './MinisterPosts';
import { OfficialBonusSummary } from './OfficialBonusSummary';
import { OfficialCard } from './OfficialCard';
import { OfficialDetailModal } from './OfficialDetailModal';
import { CARD_GRID, OfficialList } from './OfficialList';
import { describeCandidate } from './official-cards';
import { averageOfficials, readLoyalty } from './official-stats';

/**
 * Picks what the screen needs and renames some of it: officialCandidates becomes candidates,
 * daysElapsed becomes day and militaryCorps becomes corps. The result is passed on whole as the
 * country that officials judge and to the counting of posts and jobs, so a field that looks unused
 * in this component may still be read there. Missing silver counts as 0. It is defined outside the
 * component so its identity stays the same between renders.
 */
const readFigures = (game: GameState) => ({
  officials: game.officials,
  candidates: game.officialCandidates,
  officialCapacity: game.officialCapacity,
  jobsAvailable: game.jobsAvailable,
  buildings: game.buildings,
  silver: game.resources.silver ?? 0,
  day: game.daysElapsed,
  lastSelectionDay: game.lastSelectionDay,
  activeDecrees: game.activeDecrees,
  ministerAssignments: game.ministerAssignments,
  ministerAutoExpansion: game.ministerAutoExpansion,
  generals: game.generals,
  corps: game.militaryCorps,
  // What officials judge the country by.
  epoch: game.epoch,
  techsUnlocked: game.techsUnlocked,
  classApproval: game.classApproval,
  classInfluence: game.classInfluence,
  totalInfluence: game.totalInfluence,
  classLivingStandard: game.classLivingStandard,
  classIncome: game.classIncome,
  stability: game.stability,
  legitimacy: game.legitimacy,
  rulingCoalition: game.rulingCoalition,
  taxPolicies: game.taxPolicies,
  market: game.market,
  population: game.population,
  nations: game.nations,
});

/** The way to the first post: the building that brings it, and what has to be researched before. */
function describeFirstOffice(techs: readonly string[]): string {
  // Buildings with at least one official job, oldest epoch first. The order matters twice:
  // findLast takes the newest match from the end, and offices[0] must be the earliest office.
  const offices = BUILDINGS.filter(({ jobs }) => jobs?.official).toSorted((one, other) => one.epoch - other.epoch);
  // The build list hides older offices behind the newest.
  const office = offices.findLast(({ requiresTech }) => requiresTech && techs.includes(requiresTech)) ?? offices[0];
  // No building offers official jobs, so there is nothing to recommend and the notice stays
  // without text.
  if (!office) return '';
  // Set only when the recommended office still waits for its technology, which can happen only
  // through the offices[0] fallback, because findLast accepts nothing but researched ones.
  const tech = office.requiresTech && !techs.includes(office.requiresTech) ? getTech(office.requiresTech) : undefined;
  // Take offices of epochs 1, 3 and 5, the last two needing techs A and B. With A researched the
  // text names the epoch 3 office and no research. With neither, it names the epoch 1 office, and
  // puts a research step first only if that one has a requirement of its own.
  return `${tech ? `先研发「${tech.name}」，再` : ''}建造「${office.name}」，官员才有地方任职。`;
}

/** The people who run the state: how many it can have, what they cost and bring, and who would like to join them. */
export function OfficialsPanel() {
  // Everything below reads this one object, so the counts, costs and cards in a render agree with
  // each other.
  const game = useThrottledSelector(useGameStore(), readFigures);
  const { officials, candidates, silver, epoch, day } = game;
  // Stays true if the last official leaves while the settings are open; the extra check on
  // officials.length where it is used hides the form in that case.
  const [showsPolicies, setShowsPolicies] = useState(false);
  // Kept here: a card may move to another page while its official is looked at.
  const [selectedId, select] = useState<string | null>(null);
  // The number of posts in effect. The job count and the capacity are shown separately beneath it,
  // so the player can see which of them holds the number down.
  const posts = getOfficialPosts(game);
  // Uses >= because officials can outnumber the posts, for instance when posts are lost after
  // hiring. With no posts at all it is true even with nobody in office, which blocks hiring from
  // the candidate cards.
  const isFull = officials.length >= posts;
  // Added up here once and passed down, so the headline, the warning and the averages show the
  // same sum.
  const salaries = getTotalOfficialSalary(officials);
  // Holding exactly the daily sum is enough: 500 silver covers salaries of 500, 499 does not. The
  // answer colours the headline, decides on the warning and tells the bonus summary whether
  // officials are paid. The candidate cards use a different test, silver against that candidate's
  // own salary, and report a full staff before a lack of silver.
  const canPay = silver >= salaries;
  return (
    <div className="flex flex-col gap-3">
      <Card variant="epic" className="flex flex-wrap items-center justify-between gap-x-6 gap-y-3">
        <div className="min-w-0 flex-1 basis-64">
          <h2 className="font-display text-lg font-bold text-gold-bright">官员管理</h2>
          <p className="text-xs leading-relaxed text-parchment-dim">
            任命官员来管理你的国家事务。高级官员可提供显著加成，但需要支付每日薪俸。
          </p>
        </div>
        <div className="flex gap-6">
          <Headline label="编制 (生效中)">
            <span className={classNames(isFull && 'text-yellow-300')}>{officials.length}</span>
            <span className="text-sm text-caption">{` / ${posts}`}</span>
            <p className="text-2xs font-normal text-caption">
              <span title="当前可用职位数">{`岗位量: ${countOfficialJobs(game)}`}</span>
              {' | '}
              <span title="官僚机构最大承载力">{`上限: ${game.officialCapacity}`}</span>
            </p>
          </Headline>
          <Headline label="每日开支">
            <span className={classNames('inline-flex items-center gap-1', canPay ? 'text-gold-bright' : 'text-loss')}>
              <Icon name="Coins" size={16} />
              {formatNumberShortCN(salaries, { decimals: 1 })}
            </span>
          </Headline>
        </div>
      </Card>
      {posts === 0 && <Notice title="还没有官员岗位">{describeFirstOffice(game.techsUnlocked)}</Notice>}
      {!canPay && officials.length > 0 && (
        <Notice tone="warn" title="国库资金不足">
          无法支付全额薪俸，官员效果将降低 50%，直到薪俸补齐为止。
        </Notice>
      )}
      {officials.length > 0 && (
        <>
          <Averages officials={officials} salaries={salaries} />
          <OfficialBonusSummary
            officials={officials}
            isPaid={canPay}
            country={game}
            ministers={game.ministerAssignments}
          />
          <SectionBox title="部长任命" icon="Landmark">
            <MinisterPosts
              officials={officials}
              assignments={game.ministerAssignments}
              autoExpansion={game.ministerAutoExpansion}
            />
          </SectionBox>
          <CabinetPanel
            count={officials.length}
            status={getCabinetStatus(officials, game.activeDecrees, posts, epoch)}
          />
          <StrongestFaction officials={officials} posts={posts} epoch={epoch} />
        </>
      )}
      <Selection day={day} lastSelectionDay={game.lastSelectionDay} />
      {candidates.length > 0 && (
        <section aria-label="待选候选人">
          <Heading>待选候选人</Heading>
          <p className="mb-2 text-xs text-caption">
            每雇用一名官员，他出身的阶层影响力都会大涨，执政联盟的合法性也随之改变。
          </p>
          <div className={CARD_GRID}>
            {candidates.map((candidate) => (
              <OfficialCard
                key={candidate.id}
                view={describeCandidate(candidate)}
                onOpen={select}
                obstacle={isFull ? '编制已满' : silver < candidate.salary ? '国库不足' : undefined}
              />
            ))}
          </div>
        </section>
      )}
      <section aria-label="在任官员">
        <Heading>
          在任官员
          {officials.length > 0 && (
            <Button
              size="xs"
              variant="ghost"
              icon={<Icon name="Settings" size={14} />}
              aria-expanded={showsPolicies}
              onClick={() => setShowsPolicies(!showsPolicies)}
              className="ml-auto font-sans"
            >
              全局官员设置
            </Button>
          )}
        </Heading>
        {showsPolicies && officials.length > 0 && (
          <PolicyForAll officials={officials} onDone={() => setShowsPolicies(false)} />
        )}
        <OfficialList
          officials={officials}
          country={game}
          day={day}
          generals={game.generals}
          corps={game.corps}
          onOpen={select}
        />
      </section>
      <OfficialDetailModal id={selectedId} onClose={() => select(null)} />
    </div>
  );
}

/**
 * The minimum height keeps the title row at least 2rem tall, with or without the settings button
 * that the second heading carries only while there are officials.
 */
const Heading = ({ children }: { children: ReactNode }) => (
  <h3 className="mb-2 flex min-h-8 items-center gap-2 font-display text-sm font-semibold text-parchment">{children}</h3>
);

/**
 * Label above, figure below. The children inherit the large bold type, so smaller details such as
 * the job count set their own size.
 */
const Headline = ({ label, children }: { label: string; children: ReactNode }) => (
  <div className="text-lg font-bold text-white">
    <p className="text-2xs font-normal text-caption">{label}</p>
    {children}
  </div>
);

/**
 * Rendered only when there is at least one official, so no average of an empty list is asked for.
 * Salaries arrive as a finished sum instead of being added up a second time.
 */
function Averages({ officials, salaries }: { officials: readonly Official[]; salaries: number }) {
  // The averages keep their fractions until display, where each is rounded on its own: loyalties
  // of 70 and 75 average 72.5 and show as 73.
  const averages = averageOfficials(officials);
  // Strictly below 50, so an official at exactly 50 is not counted. Loyalty goes through
  // readLoyalty rather than the raw field, to keep the reading the same as in the other
  // statistics. At zero the badge is left out altogether.
  const disloyal = officials.filter((official) => readLoyalty(official) < 50).length;
  return (
    <SectionBox
      title="官员数据概览"
      icon="BarChart"
      aside={disloyal > 0 && <Badge variant="danger">{`忠诚低人数: ${disloyal}`}</Badge>}
    >
      <div className="grid grid-cols-[repeat(auto-fit,minmax(6.5rem,1fr))] gap-2">
        <StatTile icon="Heart" label="平均忠诚" value={Math.round(averages.loyalty)} />
        <StatTile icon="Briefcase" label="平均行政" value={Math.round(averages.administrative)} />
        <StatTile icon="Sword" label="平均军事" value={Math.round(averages.military)} />
        <StatTile icon="Globe" label="平均外交" value={Math.round(averages.diplomacy)} />
        <StatTile icon="Award" label="平均威望" value={Math.round(averages.prestige)} />
        <StatTile icon="Coins" label="总薪俸/日" value={formatNumberShortCN(salaries, { decimals: 1 })} />
      </div>
    </SectionBox>
  );
}

/**
 * Posts and epoch come along with the officials because the standing is worked out from all three.
 */
interface StrongestFactionProps {
  officials: readonly Official[];
  posts: number;
  epoch: number;
}

/**
 * Shows the faction that getFactionStanding picks, in one of two states. With a panel in the
 * standing, the card gets the faction's icon, its border and the tool that opens the panel.
 * Without one, a lock replaces the icon and border and tool are left out, while title, share and
 * explanation still appear.
 */
function StrongestFaction({ officials, posts, epoch }: StrongestFactionProps) {
  const standing = getFactionStanding(officials, posts, epoch);
  // There may be no standing to show; the card then disappears instead of standing empty.
  if (!standing) return null;
  // Looks come from the faction table, words and percentage from the standing, so a new style
  // belongs in FACTIONS and a new rule in the standing.
  const { icon, text, border, chip } = FACTIONS[standing.faction];
  return (
    <Card padding="sm" className={classNames('flex items-center gap-3', standing.panel && border)}>
      <Icon name={standing.panel ? icon : 'Lock'} size={20} className={classNames('shrink-0', text)} />
      <div className="min-w-0">
        <h3 className="flex flex-wrap items-center gap-2 font-display text-sm font-semibold text-parchment">
          {standing.title}
          <Badge className={classNames('font-sans', chip)}>{`${standing.percentage}% 占比`}</Badge>
        </h3>
        <p className="text-xs text-caption">{standing.text}</p>
      </div>
      {standing.panel && (
        <div className="ml-auto shrink-0">
          <FactionTool panel={standing.panel} note={standing.text} />
        </div>
      )}
    </Card>
  );
}

/**
 * Lets the player call for new candidates once the cooldown is over. Both days are game days
 * counted on the same scale, so their difference is the time already waited.
 */
function Selection({ day, lastSelectionDay }: { day: number; lastSelectionDay: number }) {
  const { triggerOfficialSelection } = useGameActions();
  // One rule decides the text, the button label and whether the button can be pressed. The
  // remaining days are last selection plus cooldown minus today: selected on day 40 and now on day
  // 43, the wait shown is the cooldown less 3.
  const isOpen = canHoldOfficialSelection(lastSelectionDay, day);
  return (
    <Card padding="sm" className="flex items-center justify-between gap-3">
      <div>
        <h3 className="font-display text-sm font-semibold text-parchment">候选人选拔</h3>
        <p className="text-xs text-caption">
          {isOpen
            ? '可以召集新的候选人。'
            : `距离下次选拔还需 ${lastSelectionDay + OFFICIAL_SELECTION_COOLDOWN_DAYS - day} 天。`}
        </p>
      </div>
      <Button size="sm" icon={<Icon name="Users" size={16} />} disabled={!isOpen} onClick={triggerOfficialSelection}>
        {isOpen ? '召集候选人' : '冷却中'}
      </Button>
    </Card>
  );
}

/**
 * Sets one property policy for everybody in office after a confirmation. It holds no state of its
 * own; the parent decides whether it is shown and closes it through onDone.
 */
function PolicyForAll({ officials, onDone }: { officials: readonly Official[]; onDone(): void }) {
  const { changeOfficialPropertyPolicy } = useGameActions();
  // Used in both the form and the confirmation, so the number the player agrees to is the number
  // shown before.
  const count = officials.length;
  // Works on the officials of the render in which the button was clicked, the same list the count
  // was taken from, even if the panel renders again while the dialog is open.
  const choose = async ({ id, name }: PropertyPolicyDefinition) => {
    // Must come before the first change: declining returns here with no policy touched and the
    // form still open for another choice.
    if (!(await confirmDialog({ text: `确定将所有 ${count} 名官员的产业政策统一设置为「${name}」？` }))) return;
    // There is one action call per official, so each gets the same treatment as a change made for
    // that official alone.
    for (const official of officials) changeOfficialPropertyPolicy(official.id, id);
    // Reached only after the loop has gone through the whole list, so a closed form means the
    // choice was applied.
    onDone();
  };
  return (
    <Card variant="flat" padding="sm" className="mb-2 flex flex-col gap-2">
      <p className="text-xs text-parchment">{`一键将所有 ${count} 名在任官员的产业政策统一设置为：`}</p>
      <div className="grid gap-2 sm:grid-cols-3">
        {Object.values(OFFICIAL_PROPERTY_POLICIES).map((policy) => (
          <Button
            key={policy.id}
            variant="secondary"
            onClick={() => void choose(policy)}
            className="flex-col gap-0.5! py-2 whitespace-normal!"
          >
            {policy.name}
            <span className="text-2xs font-normal text-caption">{policy.description}</span>
          </Button>
        ))}
      </div>
    </Card>
  );
}
