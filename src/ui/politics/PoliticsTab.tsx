/*
 * Shows one of three politics panels under a row of sub-tabs and keeps the state that must outlive
 * a switch between them. Each panel is mounted only while its view is chosen, so the tax view and
 * the unfinished tax entries live here and are passed down. The officials view depends on the
 * epoch and falls back to a locked card.
 */
import { useEffect, useState } from 'react';
import { EPOCHS } from '../../content/epochs';
import { useGameStore, useGameValue } from '../../state/use-game-state';
import { Card } from '../kit/Card';
import { Icon } from '../kit/Icon';
import { SubTabs } from '../screen/SubTabs';
import { OfficialsPanel } from './OfficialsPanel';
import { RulingCoalitionEditor } from './RulingCoalitionEditor';
import { TaxPanel, type TaxView } from './TaxPanel';
import { createTaxEntries } from './tax-entries';

type PoliticsView = 'government' | 'tax' | 'officials';

/**
 * Serves both as the lowest epoch that opens the officials panel and as the index of the name on
 * the locked card: epoch 0 is locked, epoch 1 is open.
 */
const OFFICIALS_EPOCH = 1;

/** Who governs, what the state takes, and who serves it. */
export function PoliticsTab() {
  const game = useGameStore();
  const hasOfficials = useGameValue(({ epoch }) => epoch >= OFFICIALS_EPOCH);
  const [view, setView] = useState<PoliticsView>('government');
  const [taxView, setTaxView] = useState<TaxView>('head');
  // The initializer runs once per mount, so the entries keep one identity; a new object on each
  // render would drop typed values and rerun the effect below.
  const [taxEntries] = useState(() => createTaxEntries(game));
  // What is still in a field when the player turns to something else was meant.
  useEffect(() => taxEntries.commitAll, [taxEntries]);
  return (
    <div className="flex flex-col gap-3">
      <SubTabs
        panel="politics"
        activeTab={view}
        onChange={setView}
        tabs={[
          { id: 'government', label: '政府', icon: 'Landmark' },
          { id: 'tax', label: '税收', icon: 'DollarSign', mark: 'tax-panel' },
          {
            id: 'officials',
            label: hasOfficials ? '官员' : <span className="opacity-60">官员</span>,
            icon: hasOfficials ? 'Users' : 'Lock',
          },
        ]}
      />
      {view === 'government' && <RulingCoalitionEditor />}
      {view === 'tax' && <TaxPanel view={taxView} onChangeView={setTaxView} entries={taxEntries} />}
      {view === 'officials' && (hasOfficials ? <OfficialsPanel /> : <OfficialsLocked />)}
    </div>
  );
}

const OfficialsLocked = () => (
  <Card className="flex flex-col items-center gap-2 py-10 text-center">
    <Icon name="Lock" size={44} className="text-caption/60" />
    <h2 className="font-display text-lg font-bold text-parchment">官员系统未解锁</h2>
    <p className="text-sm text-caption">
      进入<b className="text-gold-bright">{EPOCHS[OFFICIALS_EPOCH]?.name}</b>后，方可启用官员制度。
    </p>
  </Card>
);
