/*
 * Asks the player to confirm a declaration of war and shows what it brings: the target, the allies
 * that join it, the higher upkeep and the corps that could march. All of it comes in through
 * props, and the dialog neither reads nor changes the game itself. There are three ways out:
 * cancelling, declaring war without a deployment, and declaring it with the recommended corps. The
 * last two use the same callback and differ only in the corps id. The modal is permanently set to
 * open, so the owner has to stop rendering the dialog once a callback has run.
 */
import { formatNumberShortCN } from '../../content/format-number';
import { toFiniteNumber } from '../../platform/numbers';
import { getCorpsMorale } from '../../war/corps';
import type { Corps } from '../../war/records';
import { WARTIME_UPKEEP_FACTOR } from '../../war/units';
import type { Nation } from '../../world/records';
import { NationFlag } from '../diplomacy/NationFlag';
import { Badge } from '../kit/Badge';
import { Button } from '../kit/Button';
import { Icon } from '../kit/Icon';
import { IconLabel } from '../kit/IconLabel';
import { LabelValueRow } from '../kit/LabelValueRow';
import { Modal } from '../kit/Modal';
import { Notice } from '../kit/Notice';
import { SectionBox } from '../kit/SectionBox';

/**
 * A corps with its head count already added. The dialog shows that number as it is and does not
 * sum up the units itself.
 */
type OfferedCorps = Corps & { totalUnits: number };

/**
 * Both the recommendation and the list of allies are worked out by the caller, so the dialog shows
 * them without checking them against each other.
 */
interface WarDeclarationDialogProps {
  /**
   * Its description is optional on screen: an empty one leaves out the paragraph.
   */
  targetNation: Nation;
  /** The target's alliances, with those of their members who will fight the player, each once. */
  militaryOrgs: readonly { id: string; name: string; members: readonly Nation[] }[];
  /**
   * With null the deploy button is disabled and its label and title change, while the plain
   * declaration stays available. The section on deployment then explains how to send troops by
   * hand.
   */
  recommendedCorps: OfferedCorps | null;
  /**
   * Only its length is used, to give the deployment section a gold border when there is at least
   * one corps. The corps are not listed, so the player can send the recommended one or none.
   */
  availableCorps: readonly OfferedCorps[];
  /**
   * A null id declares war without sending anybody; otherwise it is the id of the recommended
   * corps. The deploy button checks for the corps again inside its handler, which also lets the
   * type checker see that the id exists.
   */
  onConfirm(choice: { autoDeployCorpsId: string | null }): void;
  /**
   * Serves the cancel button and the closing of the modal alike, so both have the same effect.
   */
  onCancel(): void;
}

/** The last question before a war: whom it will be fought against, and who marches at once. */
export function WarDeclarationDialog(props: WarDeclarationDialogProps) {
  const { targetNation, militaryOrgs, recommendedCorps, availableCorps, onConfirm, onCancel } = props;
  // The relation goes through toFiniteNumber before it is rounded, so that the badge does not show
  // NaN for a value that is no number.
  const { name, relation, desc } = targetNation;
  // Adds up the members of all alliances, which gives the right number of enemies because no
  // nation is listed under two of them. Alliances with 2 and 1 members give 3, and the button adds
  // the target itself to reach 4 countries. Whether the warning appears depends on the number of
  // alliances and not on this sum.
  const allies = militaryOrgs.reduce((sum, { members }) => sum + members.length, 0);
  return (
    <Modal
      isOpen
      onClose={onCancel}
      size="sm"
      title={
        <IconLabel icon="Swords" size={20} color="text-loss">
          宣战确认
        </IconLabel>
      }
      footer={
        <div className="flex w-full flex-col gap-2">
          <Button variant="secondary" onClick={onCancel}>
            取消
          </Button>
          <Button
            variant="danger"
            icon={<Icon name="Swords" size={16} />}
            onClick={() => onConfirm({ autoDeployCorpsId: null })}
          >
            {militaryOrgs.length > 0 ? `宣战 (${allies + 1}国)` : '确认宣战'}
          </Button>
          <Button
            icon={<Icon name="Shield" size={16} />}
            disabled={!recommendedCorps}
            title={recommendedCorps ? `宣战后自动派遣 ${recommendedCorps.name}` : '当前没有可自动派遣的空闲军团'}
            onClick={() => recommendedCorps && onConfirm({ autoDeployCorpsId: recommendedCorps.id })}
            className="whitespace-normal!"
          >
            {recommendedCorps ? `宣战并派遣 ${recommendedCorps.name}` : '暂无空闲军团可派遣'}
          </Button>
        </div>
      }
    >
      <div className="flex flex-col gap-3 text-xs">
        <div>
          <p className="mb-1 text-sm text-caption">
            向 <b className="text-white">{name}</b> 宣战
          </p>
          <p className="flex flex-wrap items-center gap-2">
            <NationFlag nation={targetNation} />
            <b className="text-sm text-parchment">{name}</b>
            <Badge>{`关系: ${Math.round(toFiniteNumber(relation))}`}</Badge>
          </p>
          {desc && <p className="mt-1 leading-relaxed text-caption">{desc}</p>}
        </div>
        {militaryOrgs.length > 0 ? (
          <Notice tone="loss" icon="AlertTriangle" title="军事组织警告">
            <p>{`${name} 拥有 ${militaryOrgs.length} 个军事组织盟友。 向其宣战将同时与这些国家进入战争状态！`}</p>
            {militaryOrgs.map((alliance) => (
              <div key={alliance.id} className="mt-2">
                <p className="flex justify-between gap-2 font-semibold">
                  <IconLabel icon="Flag">{alliance.name}</IconLabel>
                  {`成员: ${alliance.members.length}`}
                </p>
                {alliance.members.map((member) => (
                  <p key={member.id} className="flex justify-between gap-2 pl-3">
                    <span className="flex items-center gap-1.5">
                      <NationFlag nation={member} size={12} />
                      {member.name}
                    </span>
                    <span className="text-caption">军事组织成员</span>
                  </p>
                ))}
              </div>
            ))}
          </Notice>
        ) : (
          <p className="text-parchment">{`${name} 当前没有军事组织盟友，只需对抗一个敌人。`}</p>
        )}
        <p className="text-warn">⚠️ 战争将持续到一方求和为止，请确保有足够的军事力量！</p>
        <p className="text-caption">{`开战期间，全军每日的军费与补给为平时的 ${WARTIME_UPKEEP_FACTOR} 倍。`}</p>
        <SectionBox title="开战后前线部署" icon="Shield" className={availableCorps.length > 0 ? 'border-gold/50!' : ''}>
          {recommendedCorps ? (
            <>
              <p className="text-parchment">{`推荐直接派遣 ${recommendedCorps.name}，可避免开战后忘记把军团送上前线。`}</p>
              <LabelValueRow label="兵力" value={formatNumberShortCN(recommendedCorps.totalUnits, { decimals: 0 })} />
              <LabelValueRow label="士气" value={Math.round(getCorpsMorale(recommendedCorps))} />
            </>
          ) : (
            <p className="text-parchment">
              当前没有空闲军团可直接派往新战线。你仍可先宣战，随后去“军事 → 战局”手动部署，或先从其他战线撤回军团。
            </p>
          )}
        </SectionBox>
      </div>
    </Modal>
  );
}
