/*
 * Shows a vassal's foreign dealings: the requests that wait for the player's decision, a form for
 * orders, and a short history. Requests and history are filtered by vassal id out of lists in the
 * game state, and decisions and orders go back through the game actions, so nothing is changed
 * here directly. The vassal's diplomaticControl picks the notice at the top and hides the order
 * form when it is autonomous. In the form, the kind of order decides which targets are offered and
 * what payload is sent.
 */
import { useState } from 'react';
import { useGameActions } from '../../actions/use-game-actions';
import type { GameState } from '../../state/game-state';
import type { Nation, Organization, VassalActionType } from '../../world/records';
import { getVassalPolicy } from '../../world/vassals/policies';
import { isNationVisible } from '../../world/visibility';
import { Button } from '../kit/Button';
import { LabelValueRow } from '../kit/LabelValueRow';
import { Notice } from '../kit/Notice';
import { SectionBox } from '../kit/SectionBox';
import { Select } from '../kit/Select';

/**
 * Keyed by plain strings, so that nameAction can look up whatever type a request or record carries
 * and fall back to the raw type where no label exists.
 */
const VASSAL_DIPLOMACY_ACTION_LABELS: Readonly<Partial<Record<string, string>>> = {
  trade: '贸易协定',
  declare_war: '宣战',
  propose_peace: '媾和',
  join_org: '加入组织',
  leave_org: '退出组织',
  join_alliance: '加入同盟',
  create_alliance: '建立同盟',
  create_economic_bloc: '建立经济同盟',
  alliance: '结盟意向',
};

/**
 * The target names the list to choose from and is read by listOrderTargets; null marks an order
 * that needs none. `as const satisfies` checks the ids against VassalActionType yet keeps the
 * literal types, which Order builds on.
 */
const VASSAL_ORDER_TYPES = [
  { id: 'declare_war', target: 'nation' },
  { id: 'propose_peace', target: 'enemy' },
  { id: 'trade', target: 'nation' },
  { id: 'join_org', target: 'organization' },
  { id: 'leave_org', target: 'membership' },
  { id: 'create_alliance', target: null },
  { id: 'create_economic_bloc', target: null },
] as const satisfies { id: VassalActionType; target: string | null }[];

type Order = (typeof VASSAL_ORDER_TYPES)[number];

const STATUSES: Readonly<Record<string, { label: string; look: string }>> = {
  approved: { label: '已批准', look: 'text-gain' },
  rejected: { label: '已拒绝', look: 'text-loss' },
  ordered: { label: '已下令', look: 'text-info' },
  expired: { label: '已过期', look: 'text-warn' },
};

const CONTROLS = {
  autonomous: { name: '自主外交', text: '附庸可自主进行外交，无需审批，您也无法下达指令', tone: 'gain' },
  guided: { name: '引导外交', text: '附庸外交需要您的审批，您也可以主动下达指令', tone: 'info' },
  puppet: { name: '傀儡外交', text: '完全控制附庸外交，所有行动需要您的批准', tone: 'loss' },
} as const;

const HISTORY_SHOWN = 10;
const nameAction = (type: string): string => VASSAL_DIPLOMACY_ACTION_LABELS[type] ?? type;

interface VassalDiplomacyTabProps {
  nation: Nation;
  game: GameState;
}

/** What a vassal asks leave for, and what it is told to do. */
export function VassalDiplomacyTab({ nation, game }: VassalDiplomacyTabProps) {
  const { approveVassalDiplomacyAction, rejectVassalDiplomacyAction } = useGameActions();
  const control = getVassalPolicy(nation).diplomaticControl;
  const { name, text, tone } = CONTROLS[control];
  // The days left on a request are expiresAt minus daysElapsed, but not below 0: 120 on day 115
  // reads as 5. An expiresAt of 0 or none reads as valid without limit.
  const requests = listVassalRequests(nation.id, game);
  // Filtered before it is cut, so that up to ten records of this vassal remain; cutting first
  // would let other vassals' records use up the places.
  const history = game.vassalDiplomacyHistory.filter(({ vassalId }) => vassalId === nation.id).slice(0, HISTORY_SHOWN);
  return (
    <div className="flex flex-col gap-3 text-xs">
      <Notice tone={tone} title={`当前外交控制：${name}`}>
        {text}
      </Notice>
      <SectionBox title={`待审批请求 (${requests.length})`} icon="ScrollText">
        {requests.length === 0 && <p className="text-caption">暂无待审批请求。</p>}
        {requests.map(({ id, actionType, expiresAt, payload, targetName }) => (
          <div key={id} className="flex flex-wrap items-center gap-2 py-1.5">
            <span className="min-w-0 flex-1">
              <span className="block font-semibold text-white">{nameAction(actionType)}</span>
              <span className="text-caption">
                {`目标：${payload?.orgName || targetName || '—'} · ${expiresAt ? `剩余 ${Math.max(0, expiresAt - game.daysElapsed)} 天` : '长期有效'}`}
              </span>
            </span>
            <Button size="sm" variant="success" onClick={() => approveVassalDiplomacyAction(id)}>
              批准
            </Button>
            <Button size="sm" variant="danger" onClick={() => rejectVassalDiplomacyAction(id, '玩家拒绝')}>
              拒绝
            </Button>
          </div>
        ))}
      </SectionBox>
      {control !== 'autonomous' && <Orders nation={nation} game={game} />}
      <SectionBox title="最近记录" icon="History">
        {history.length === 0 && <p className="text-caption">暂无记录。</p>}
        {history.map(({ id, actionType, status = '' }) => (
          <LabelValueRow
            key={id}
            label={nameAction(actionType)}
            value={STATUSES[status]?.label ?? status}
            valueClass={STATUSES[status]?.look}
          />
        ))}
      </SectionBox>
    </div>
  );
}

const nameOrganization = ({ name, type }: Organization): string =>
  `${name} (${type === 'military_alliance' ? '军事同盟' : '经济同盟'})`;

/**
 * A request without a status counts as pending. The management sheet takes its badge from the same
 * function, so the number there matches the list here.
 */
export const listVassalRequests = (nationId: string, { vassalDiplomacyQueue }: GameState) =>
  vassalDiplomacyQueue.filter(({ vassalId, status }) => vassalId === nationId && (status ?? 'pending') === 'pending');

/** Whom or what an order can be about. */
export function listOrderTargets(kind: Order['target'], nation: Nation, game: GameState) {
  // The two organization kinds are complements: with the vassal in one of three organizations,
  // 'organization' gives two and 'membership' gives one.
  const { organizations } = game.diplomacyOrganizations;
  if (kind === 'organization') return organizations.filter(({ members }) => !members.includes(nation.id));
  if (kind === 'membership') return organizations.filter(({ members }) => members.includes(nation.id));
  // Enemies are those marked as at war in the vassal's own foreignWars, whether visible or not.
  // For 'nation', visibility in the current era decides. The vassal itself is left out in both
  // cases.
  return game.nations.filter(
    (one) =>
      one.id !== nation.id &&
      (kind === 'enemy' ? nation.foreignWars?.[one.id]?.isAtWar === true : isNationVisible(one, game.epoch)),
  );
}

function Orders({ nation, game }: VassalDiplomacyTabProps) {
  const { issueVassalDiplomacyOrder } = useGameActions();
  const [order, setOrder] = useState<Order>(VASSAL_ORDER_TYPES[0]);
  const [targetId, setTargetId] = useState('');
  const isAboutOrganization = order.target === 'organization' || order.target === 'membership';
  const targets = order.target ? listOrderTargets(order.target, nation, game) : [];
  // Looked up anew at each render. If the chosen target drops out of the list, for instance
  // because a war ends, this turns undefined and the button locks, though targetId still holds the
  // old id.
  const target = targets.find(({ id }) => id === targetId);
  const give = () => {
    const payload = isAboutOrganization ? { orgId: targetId, orgName: target?.name } : { targetId };
    // Orders without a target go out with an empty payload, not with an empty targetId.
    issueVassalDiplomacyOrder(nation.id, order.id, order.target ? payload : {});
    setTargetId('');
  };
  return (
    <SectionBox title="下达外交指令" icon="Flag">
      <div className="flex flex-wrap items-center gap-2">
        <Select
          label="指令类型"
          value={order.id}
          options={VASSAL_ORDER_TYPES.map(({ id }) => ({ id, label: nameAction(id) }))}
          onChange={(id) => {
            // An id chosen for the former kind may not fit the new list, so the target is reset
            // along with the kind.
            setOrder(VASSAL_ORDER_TYPES.find((one) => one.id === id) ?? VASSAL_ORDER_TYPES[0]);
            setTargetId('');
          }}
        />
        {order.target ? (
          <Select
            label={isAboutOrganization ? '目标组织' : '目标国家'}
            value={targetId}
            options={[
              { id: '', label: isAboutOrganization ? '选择组织' : '选择目标' },
              ...targets.map((one) => ({ id: one.id, label: 'members' in one ? nameOrganization(one) : one.name })),
            ]}
            onChange={setTargetId}
          />
        ) : (
          <span className="text-caption">无需选择目标</span>
        )}
        <Button size="sm" disabled={order.target !== null && !target} onClick={give}>
          执行指令
        </Button>
      </div>
    </SectionBox>
  );
}
