/*
 * Shows a vassal's independence pressure with a button to its full management and one to release
 * it, or an empty state if the nation is not the player's vassal.
 */
import { useGameActions } from '../../actions/use-game-actions';
import { Button } from '../kit/Button';
import { EmptyState } from '../kit/EmptyState';
import { LabelValueRow } from '../kit/LabelValueRow';
import { Meter } from '../kit/Meter';
import { SectionBox } from '../kit/SectionBox';
import type { NationViewProps } from './nation-view';

/** Leads from a vassal to its management. */
export function VassalTab({ nation, onOpen }: NationViewProps) {
  const { handleDiplomaticAction } = useGameActions();
  // Stands after the hook, because hooks must run in the same order on each render, even when the
  // nation stops being a vassal.
  if (nation.vassalOf !== 'player') return <EmptyState icon="Crown" title="双方之间不存在宗主附庸关系" />;
  const independence = nation.independencePressure ?? 0;
  // Exactly 50 still has the gain tone. The unrounded value decides, so 50.4 is printed as 50% in
  // the loss tone.
  const tone = independence > 50 ? 'loss' : 'gain';
  return (
    <SectionBox title="附庸国管理" icon="Crown">
      <LabelValueRow
        label="独立倾向"
        value={`${Math.round(independence)}%`}
        valueClass={tone === 'loss' ? 'text-loss' : 'text-gain'}
      />
      <Meter label="独立倾向" value={independence / 100} tone={tone} />
      <div className="mt-3 flex gap-2">
        <Button size="sm" className="flex-1" onClick={() => onOpen('vassal')}>
          详细管理
        </Button>
        <Button size="sm" variant="danger" onClick={() => handleDiplomaticAction(nation.id, 'release_vassal')}>
          释放附庸
        </Button>
      </div>
    </SectionBox>
  );
}
