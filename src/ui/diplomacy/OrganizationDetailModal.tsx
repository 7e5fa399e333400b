/*
 * Shows one organization in a dialog: its kind, founder, effects and members, and the way in or
 * out. Whether 'player' is in the member list decides between two versions: a member gets the
 * terms of leaving and the button for it, anyone else gets advice on joining and a button that
 * leads to the founder. Joining isn't done here, but in talks with that nation. LeaveTerms and
 * Leave both take their figures from getLeaveCosts, and leaving goes through
 * handleDiplomaticAction before the dialog closes.
 */
import { getSilver } from '../../actions/diplomatic-verb';
import { useGameActions } from '../../actions/use-game-actions';
import type { GameState } from '../../state/game-state';
import { TREATY_CONFIGS } from '../../world/diplomacy/config';
import {
  findOrganizationType,
  getMaxOrganizationMembers,
  getOrganizationEffectLines,
  getOrganizationLeaveTerms,
} from '../../world/diplomacy/organizations';
import { getEntryDebt } from '../../world/diplomacy/treaty-debts';
import type { Nation, Organization } from '../../world/records';
import { isNationVisible } from '../../world/visibility';
import { Badge } from '../kit/Badge';
import { Button } from '../kit/Button';
import { confirmDialog } from '../kit/dialogs';
import { Icon } from '../kit/Icon';
import { IconLabel } from '../kit/IconLabel';
import { LabelValueRow } from '../kit/LabelValueRow';
import { Modal } from '../kit/Modal';
import { Notice } from '../kit/Notice';
import { SectionBox } from '../kit/SectionBox';
import { getRelationBadge } from './display-tables';
import { Seal } from './OrganizationCard';

interface OrganizationDetailModalProps {
  organization: Organization;
  game: GameState;
  onClose(): void;
  onOpenNation(id: string): void;
}

/** Who belongs to an alliance or a bloc, what it brings, and how to join or leave it. */
export function OrganizationDetailModal({ organization, game, onClose, onOpenNation }: OrganizationDetailModalProps) {
  const { id, type, name, founderId, members, createdDay } = organization;
  const kind = findOrganizationType(type);
  const isMember = members.includes('player');
  // Looked up among all nations, visible or not, so a hidden founder can still be named. The
  // button for talks asks for visibility as well.
  const founder = game.nations.find((nation) => nation.id === founderId);
  // A founder who is neither the player nor found among the nations is named by the first eight
  // characters of the id.
  const founderName =
    founderId === 'player' ? game.empireName : (founder?.name ?? `未知国家（ID: ${founderId.slice(0, 8)}）`);
  const effects = getOrganizationEffectLines(type);
  const maxMembers = getMaxOrganizationMembers(type, game.epoch);
  // The member list keeps a place for each id, even if its nation is gone or not visible, so the
  // rows match the count in the title. The age is floored and held at 0 or more: founded on day
  // 10.5, the organization is 4 days old on day 15.
  return (
    <Modal
      isOpen
      onClose={onClose}
      size="lg"
      title={
        <IconLabel icon={type === 'military_alliance' ? 'Shield' : 'TrendingUp'} size={20}>
          {name}
        </IconLabel>
      }
      footer={
        <>
          <Button variant="ghost" onClick={onClose}>
            关闭
          </Button>
          {isMember ? (
            <Leave organization={organization} game={game} onLeft={onClose} />
          ) : founder && isNationVisible(founder, game.epoch) ? (
            <Button
              onClick={() => {
                // Closing comes first, so that opening the founder is the last request the parent
                // gets.
                onClose();
                onOpenNation(founder.id);
              }}
            >
              与创始国谈判
            </Button>
          ) : (
            <span className="text-xs text-loss">创始国不存在或已消亡，无法加入此组织</span>
          )}
        </>
      }
    >
      <div key={id} className="flex flex-col gap-3 text-sm">
        <SectionBox title={kind?.name ?? type} icon="Landmark" aside="组织类型">
          <p className="text-xs text-caption">{kind?.description}</p>
          <LabelValueRow label="创始人" value={founderName} />
          <LabelValueRow label="成立已" value={`${Math.max(0, Math.floor(game.daysElapsed - createdDay))} 天`} />
        </SectionBox>
        <SectionBox title="组织效力" icon="Sparkles">
          {effects.length === 0 && <p className="text-xs text-caption">暂无明显效果</p>}
          <ul className="text-xs text-parchment">
            {effects.map((line) => (
              <li key={line}>{line}</li>
            ))}
          </ul>
        </SectionBox>
        <SectionBox title={`成员国 (${members.length}/${maxMembers})`} icon="Users">
          <div className="grid gap-2 sm:grid-cols-2">
            {members.map((member) => (
              <Member
                key={member}
                name={member === 'player' ? game.empireName : undefined}
                nation={game.nations.find((nation) => nation.id === member && isNationVisible(nation, game.epoch))}
                isFounder={member === founderId}
              />
            ))}
          </div>
        </SectionBox>
        {isMember ? (
          <LeaveTerms organization={organization} game={game} />
        ) : (
          <Notice tone="info" title="如何加入">
            加入国际组织需要通过外交谈判。请前往创始国的外交界面，选择"军事同盟"或"经济共同体"条约类型，然后选择"申请加入该组织"。
            {type === 'economic_bloc' && (
              <ul className="mt-2">
                <li className="font-semibold">经济共同体</li>
                <li>
                  • 与创始国关系需达到 <b className="text-white">{TREATY_CONFIGS.economic_bloc.minRelation}</b>
                </li>
                <li>• 需要解锁经济共同体（Era 5+ 启蒙时代）</li>
                <li>• 对方处于战争中时无法谈判</li>
                <li>• 若你是“傀儡附庸/外交受控”，则不能独立申请加入组织</li>
              </ul>
            )}
          </Notice>
        )}
      </div>
    </Modal>
  );
}

interface MemberProps {
  /** Of the player's own country. */
  name?: string;
  /**
   * Undefined when no visible nation bears the member's id.
   */
  nation?: Nation;
  isFounder: boolean;
}

/**
 * A name marks the player's own row, which gets the badge for "you" in place of a relation. With
 * neither name nor nation, the row shows a question mark and a muted label, and no badge.
 */
function Member({ name, nation, isFounder }: MemberProps) {
  const shown = name ?? nation?.name;
  const badge = nation && getRelationBadge(nation.relation);
  return (
    <div className="flex items-center gap-2 rounded-md bg-white/3 px-2 py-1.5">
      <Seal name={shown ?? '?'} />
      <span className={shown ? 'text-white' : 'text-caption'}>{shown ?? '未知国家'}</span>
      {isFounder && <Icon name="Crown" size={14} className="text-gold" />}
      <span className="ml-auto">
        {name ? <Badge variant="primary">你</Badge> : badge && <Badge variant={badge.variant}>{badge.label}</Badge>}
      </span>
    </div>
  );
}

interface LeaveProps {
  organization: Organization;
  game: GameState;
}

/** What leaving costs: the fee, and what members have paid for days that they won't get. */
function getLeaveCosts(organization: Organization, game: GameState) {
  // The terms are reckoned from the silver the player holds now. Notice and button both come
  // through here, so the costs that are shown are the costs that are checked.
  const terms = getOrganizationLeaveTerms(organization, 'player', getSilver(game));
  return { ...terms, debt: getEntryDebt(organization, 'player', game.daysElapsed) };
}

function LeaveTerms({ organization, game }: LeaveProps) {
  const { cost, debt, relationPenalty, willDisband } = getLeaveCosts(organization, game);
  // Fee and debt are tested together: with 100 silver, a fee of 80 and a debt of 30, 110 are
  // needed, so both lines turn red. The word for the lack appears once, after the debt, or after
  // the fee when there is no debt.
  const lack = getSilver(game) < cost + debt ? '(不足)' : '';
  return (
    <Notice tone={willDisband ? 'loss' : 'warn'} title="退出须知">
      <p className={lack && 'text-loss'}>{`退出违约金：${cost.toLocaleString()} 银币${debt > 0 ? '' : lack}`}</p>
      {debt > 0 && <p className={lack && 'text-loss'}>{`退还成员国已付款项：${debt.toLocaleString()} 银币${lack}`}</p>}
      <p>{`关系惩罚：${relationPenalty} (对所有成员)`}</p>
      {willDisband && <p>警告：作为创始国退出将导致组织解散！所有成员将受到外交惩罚。</p>}
    </Notice>
  );
}

/**
 * The button is worded for disbanding or for leaving according to willDisband. While silver is
 * short it is disabled, and its tooltip gives fee and debt as one sum.
 */
function Leave({ organization, game, onLeft }: LeaveProps & { onLeft(): void }) {
  const { handleDiplomaticAction } = useGameActions();
  const { cost, debt, willDisband } = getLeaveCosts(organization, game);
  // Having exactly the sum is enough: with 110 needed, 110 will do and 109 won't.
  const lacksSilver = getSilver(game) < cost + debt;
  // Asks for confirmation only when leaving would disband the organization; any other departure
  // takes effect at once. If the player declines, nothing is sent and the dialog stays open.
  const leave = async () => {
    const text = `作为创始国退出将解散 ${organization.name}！确定要继续吗？`;
    if (willDisband && !(await confirmDialog({ text, danger: true }))) return;
    // The target is 'player', as leaving isn't addressed to a particular nation; orgId tells which
    // organization is meant. The dialog then closes without waiting for an outcome.
    handleDiplomaticAction('player', 'leave_org', { orgId: organization.id });
    onLeft();
  };
  return (
    <Button
      variant="danger"
      icon={<Icon name={willDisband ? 'Trash2' : 'LogOut'} size={16} />}
      disabled={lacksSilver}
      title={lacksSilver ? `需要 ${(cost + debt).toLocaleString()} 银币` : undefined}
      onClick={leave}
    >
      {willDisband ? '解散组织' : '退出组织'}
    </Button>
  );
}
