/*
 * Lists the player's generals with their posts and lets him raise new ones from his officials. The
 * picker opens inside the box, reports the chosen official's id and is closed again by the box,
 * which also sends the order. Dismissal goes through a confirmation first. Only the open or closed
 * picker is local state; generals, officials and corps come in as props.
 */
import { useState } from 'react';
import { useGameActions } from '../../actions/use-game-actions';
import type { Official } from '../../government/records';
import type { Corps, General } from '../../war/records';
import { Badge } from '../kit/Badge';
import { Button } from '../kit/Button';
import { confirmDialog } from '../kit/dialogs';
import { formatRate } from '../kit/format';
import { SectionBox } from '../kit/SectionBox';
import { isPlayerGeneral, listGeneralCandidates } from './corps-figures';
import { TraitChips } from './TraitChips';

interface GeneralsBoxProps {
  officials: readonly Official[];
  /**
   * May include generals who are not the player's: the list filters them out, while the picker
   * receives the array unfiltered.
   */
  generals: readonly General[];
  corps: readonly Corps[];
}

/**
 * Shared by the generals and the candidates so that both look alike; the first row in its parent
 * drops the dividing line.
 */
const ROW = 'flex flex-wrap items-center gap-x-2 gap-y-1 border-t border-white/10 py-1.5 first:border-t-0';

export function GeneralsBox({ officials, generals, corps }: GeneralsBoxProps) {
  const { raiseGeneral, dismissGeneral } = useGameActions();
  const [isPicking, setIsPicking] = useState(false);
  const own = generals.filter(isPlayerGeneral);
  // Waits for the dialog, and anything but a confirmed answer leaves the general in place. The id
  // and name are those of the clicked row, so a render in between does not change who is
  // dismissed.
  const dismiss = async ({ id, name }: General) => {
    if (await confirmDialog({ text: `确定要解雇将领「${name}」吗？`, danger: true })) dismissGeneral(id);
  };
  return (
    <SectionBox
      title="将领"
      icon="Star"
      aside={
        <Button size="xs" variant="ghost" className="max-lg:min-h-10" onClick={() => setIsPicking(true)}>
          从官员中选拔
        </Button>
      }
    >
      {isPicking && (
        <div className="mb-2 rounded-lg border border-gold/25 p-3">
          <div className="mb-1 flex items-center justify-between gap-2 text-parchment">
            选择一位官员担任将领
            <Button size="xs" variant="secondary" className="max-lg:min-h-10" onClick={() => setIsPicking(false)}>
              取消
            </Button>
          </div>
          <GeneralPicker
            officials={officials}
            generals={generals}
            onPick={(id) => {
              // One pick raises one general and closes the picker; raising another means opening
              // it again.
              raiseGeneral(id);
              setIsPicking(false);
            }}
          />
        </div>
      )}
      {own.length === 0 && <p className="text-parchment-dim">尚无将领，点击“从官员中选拔”</p>}
      {own.map((general) => {
        const { id, name, level, traits, assignedCorpsId } = general;
        // A general without a corps id, or with one that is not in the corps list, finds no post
        // and is shown as 待命.
        const post = corps.find((one) => one.id === assignedCorpsId);
        return (
          <div key={id} className={ROW}>
            <b className="text-parchment">{name}</b>
            <span className="text-caption">Lv.{level}</span>
            <TraitChips traits={traits} />
            <span className="ml-auto flex items-center gap-2 text-caption">
              {post ? `指派至: ${post.name}` : '待命'}
              <Button size="xs" variant="quiet" className="max-lg:min-h-10" onClick={() => void dismiss(general)}>
                解雇
              </Button>
            </span>
          </div>
        );
      })}
    </SectionBox>
  );
}

/**
 * The two lists take their types from GeneralsBoxProps, so a change there carries over to the
 * picker.
 */
interface GeneralPickerProps extends Pick<GeneralsBoxProps, 'officials' | 'generals'> {
  onPick(officialId: string): void;
}

function GeneralPicker({ officials, generals, onPick }: GeneralPickerProps) {
  // Worked out anew on each render from officials and existing generals together, so the choice
  // follows both lists while the picker is open.
  const candidates = listGeneralCandidates(officials, generals);
  // Tells the player where to find suitable officials, as an empty picker would explain nothing.
  if (candidates.length === 0) {
    return <p className="text-parchment-dim">没有合适官员可担任将领。建议先在行政面板录用具备军事能力的官员。</p>;
  }
  // The rows are returned as a bare array, so each needs its key. The bonus badge appears only
  // above 0; the military value itself is shown in any case.
  return candidates.map(({ id, name, origin, military, militaryBonus }) => (
    <div key={id} className={ROW}>
      <b className="text-parchment">{name}</b>
      <span className="text-caption">{origin}出身</span>
      <span title="军事属性" className="font-semibold text-white">
        军{military}
      </span>
      {militaryBonus > 0 && <Badge variant="success">{`军事+${formatRate(militaryBonus)}`}</Badge>}
      <Button size="xs" className="ml-auto max-lg:min-h-10" onClick={() => onPick(id)}>
        选拔
      </Button>
    </div>
  ));
}
