/*
 * Shows the battles being fought on one front, a card for each, from the player's point of view.
 * An engagement is stored by side, so the card first sorts its halves into own and enemy, then
 * derives stances, momentum and round progress, and hands each half to a smaller card. The one
 * order given here is the choice of a stance, which goes out through setBattleTactic; nothing is
 * kept in local state, so the selected stance changes only when new engagement data comes in.
 */
import { useGameActions } from '../../actions/use-game-actions';
import { formatNumberShortCN } from '../../content/format-number';
import { clampFinite } from '../../platform/numbers';
import { BATTLE_STANCES, getBattleStance, getEngagementStatusText } from '../../war/engagements';
import { getOppositeSide } from '../../war/front-line';
import type { BattleStance, Engagement, EngagementSide, FrontSide } from '../../war/records';
import { sumUnitCounts } from '../../war/units';
import { Badge } from '../kit/Badge';
import { LabelValueRow } from '../kit/LabelValueRow';
import { Meter } from '../kit/Meter';
import { SectionBox } from '../kit/SectionBox';
import { Segments } from '../kit/Segments';
import { TONES, type Tone } from '../kit/styles';

interface EngagementListProps {
  /** Those that are being fought. */
  engagements: readonly Engagement[];
  /**
   * Used as a key into each engagement and its battlePlan, and to decide which way momentum is
   * read.
   */
  playerSide: FrontSide;
}

/**
 * Segments wants id, label and title, so the stances are reshaped once when the module loads and
 * shared by all cards.
 */
const STANCES = Object.values(BATTLE_STANCES).map(({ id, name, desc }) => ({ id, label: name, title: desc }));

/** The battles of a front. */
export function EngagementList({ engagements, playerSide }: EngagementListProps) {
  // Without battles the whole section goes, title included, so the caller need not check first.
  if (engagements.length === 0) return null;
  return (
    <SectionBox
      title="会战详情"
      icon="Swords"
      aside={<Badge variant="danger">{`活跃会战 ${engagements.length}`}</Badge>}
    >
      {engagements.map((engagement) => (
        <EngagementCard key={engagement.id} engagement={engagement} playerSide={playerSide} />
      ))}
    </SectionBox>
  );
}

/** Whoever the player is: above 50 he has the upper hand. */
export const getOwnMomentum = (momentum: number, side: FrontSide): number =>
  clampFinite(side === 'attacker' ? momentum : 100 - momentum, 0, 100, 50);

/**
 * Expects momentum already turned to the player's side, as getOwnMomentum gives it. Both limits
 * belong to the outer labels: 60 is a gain, 40 a loss, and whatever lies between is even. The raw
 * stored momentum would swap gain and loss for a defending player.
 */
export function getMomentumLabel(own: number): { text: string; tone: Extract<Tone, 'gain' | 'loss' | 'warn'> } {
  if (own >= 60) return { text: '我方占优', tone: 'gain' };
  return own <= 40 ? { text: '敌方占优', tone: 'loss' } : { text: '势均力敌', tone: 'warn' };
}

/**
 * Both stances are resolved here and not in the side cards, because the tactic selector and the
 * lines at the bottom need them too.
 */
function EngagementCard({ engagement, playerSide }: { engagement: Engagement; playerSide: FrontSide }) {
  const { setBattleTactic } = useGameActions();
  const { id, typeName, currentRound, maxRounds, momentum, battlePlan, roundLog } = engagement;
  const enemySide = getOppositeSide(playerSide);
  const own = engagement[playerSide];
  const enemy = engagement[enemySide];
  // The entry in battlePlan goes first, and the plan on the side itself is used only when that
  // entry is null or undefined. The enemy's stance follows the same order.
  const ownStance = getBattleStance(battlePlan?.[playerSide] ?? own.plan);
  const enemyStance = getBattleStance(battlePlan?.[enemySide] ?? enemy.plan);
  // Stored momentum favours the attacker as it rises. With 30 stored, a defending player gets 100
  // - 30 = 70 and reads 我方占优, while an attacking one keeps 30 and reads 敌方占优.
  const ownMomentum = getOwnMomentum(momentum, playerSide);
  const { text, tone } = getMomentumLabel(ownMomentum);
  // The check on maxRounds prevents a division by zero and gives 0 when no rounds are set. Round 3
  // of 12 gives 0.25, shown as 25%; a round past the maximum stays at 1, so the meter does not
  // overrun.
  const progress = maxRounds > 0 ? clampFinite(currentRound / maxRounds, 0, 1) : 0;
  // Takes the newest log entry and its last three events: of five, the third to the fifth. A
  // missing log, an empty one or an entry without events all end as an empty list, which brings up
  // the placeholder line.
  const events = roundLog?.at(-1)?.events?.slice(-3) ?? [];
  return (
    <article className="flex flex-col gap-2 rounded-lg border border-loss/25 p-2">
      <header>
        <p className="flex flex-wrap items-center gap-2 text-caption">
          <b className="text-sm text-parchment">{typeName || '会战'}</b>
          <Badge>{`回合 ${currentRound || 0}/${maxRounds || 0}`}</Badge>
          {getEngagementStatusText(engagement)}
        </p>
        <p className="text-parchment">{`${own.corpsName || '我方军团'} 对阵 ${enemy.corpsName || '敌方军团'}`}</p>
      </header>
      <div>
        <LabelValueRow label="优势条" value={`${text} ${Math.round(ownMomentum)}/100`} valueClass={TONES[tone]} />
        <Meter label="优势" value={ownMomentum / 100} tone={tone} className="mt-1" />
      </div>
      <div>
        <LabelValueRow label="当前回合推进" value={`${Math.round(progress * 100)}%`} />
        <Meter label="回合推进" value={progress} tone="gold" className="mt-1" />
      </div>
      <div className="grid gap-2 @md:grid-cols-2">
        <EngagementSideCard title="我方" side={own} stance={ownStance} />
        <EngagementSideCard title="敌方" side={enemy} stance={enemyStance} />
      </div>
      <div>
        <h4 className="mb-1 text-parchment">下达战术</h4>
        <Segments
          label="战术"
          options={STANCES}
          value={ownStance.id}
          disabled={own.withdrawRequested}
          onChange={(stance) => setBattleTactic(id, playerSide, stance)}
          className="max-w-full [&>button]:min-w-0 [&>button]:flex-1"
        />
        <p className="mt-1 text-caption">{own.withdrawRequested ? '已下令有序脱离，命令无法撤销。' : ownStance.desc}</p>
      </div>
      <div className="rounded-lg bg-ink/45 p-2">
        <h4 className="mb-1 text-parchment">最近一轮战报</h4>
        {events.length === 0 && <p className="text-parchment-dim">上一轮暂无额外战报。</p>}
        {events.map((event, at) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: the lines of one report, which never move.
          <p key={at} className="text-parchment-dim">
            {event}
          </p>
        ))}
        <h4 className="mt-2 mb-1 text-parchment">当前战术 / 将领情况</h4>
        <LabelValueRow label="我方" value={`${own.generalName || '未任命'} · ${ownStance.name}`} />
        <LabelValueRow label="敌方" value={`${enemy.generalName || '未任命'} · ${enemyStance.name}`} />
      </div>
    </article>
  );
}

interface EngagementSideCardProps {
  title: string;
  side: EngagementSide;
  stance: BattleStance;
}

function EngagementSideCard({ title, side, stance }: EngagementSideCardProps) {
  // Missing or NaN morale becomes 0. The colour is chosen from the rounded figure, so it agrees
  // with the number on screen: 69.5 is shown as 70 and coloured as a gain.
  const morale = Math.round(side.morale || 0);
  return (
    <div className="rounded-lg bg-parchment/6 p-2">
      <p className="text-caption">
        {title} <b className="text-parchment">{side.corpsName || '未知军团'}</b>
      </p>
      <LabelValueRow label="将领" value={side.generalName || '未任命'} />
      <LabelValueRow
        label="士气"
        value={morale}
        valueClass={morale >= 70 ? 'text-gain' : morale >= 40 ? 'text-warn' : 'text-loss'}
      />
      <LabelValueRow label="战术" value={stance.name} />
      <LabelValueRow label="当前兵力" value={formatTroops(sumUnitCounts(side.currentUnits))} />
      <LabelValueRow label="开战兵力" value={formatTroops(sumUnitCounts(side.initialUnits))} />
    </div>
  );
}

/**
 * A const below its users works because they call it while rendering, after the module has loaded;
 * a call at module level further up would throw.
 */
const formatTroops = (count: number): string => formatNumberShortCN(count, { decimals: 0 });
