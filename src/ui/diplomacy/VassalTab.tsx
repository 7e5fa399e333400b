import { useState } from 'react';
import { Button } from '../kit/Button';
import { LabelValueRow } from '../kit/LabelValueRow';
import { Meter } from '../kit/Meter';
import { SectionBox } from '../kit/SectionBox';
import type { NationViewProps } from './NationDetail';
import { VassalManagementSheet } from './VassalManagementSheet';

/** Leads from a vassal to its management. */
export function VassalTab({ nation, game }: NationViewProps) {
  const [isOpen, setIsOpen] = useState(false);
  const independence = nation.independencePressure ?? 0;
  return (
    <SectionBox title="附庸国管理" icon="Crown">
      <LabelValueRow label="独立倾向" value={`${Math.round(independence)}%`} />
      <Meter label="独立倾向" value={independence / 100} tone={independence > 50 ? 'loss' : 'gain'} />
      <Button size="sm" className="mt-3" onClick={() => setIsOpen(true)}>
        详细管理
      </Button>
      {isOpen && <VassalManagementSheet nation={nation} game={game} onClose={() => setIsOpen(false)} />}
    </SectionBox>
  );
}
