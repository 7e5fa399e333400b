import { useState } from 'react';
import { SubTabs } from '../screen/SubTabs';
import { useScreen, useScreenValue } from '../screen/screen-state';
import { useMinWidth } from '../screen/use-min-width';
import { CorpsPanel } from './CorpsPanel';
import { SoldiersView } from './SoldiersView';
import { WarfrontView } from './WarfrontView';

type MilitaryView = 'soldiers' | 'corps' | 'warfront';

/** From this width on a front has room beside the list. */
const WIDE_PX = 1280;

/** The army: its units, its corps and its wars. */
export function MilitaryPanel() {
  const isCompact = !useMinWidth(WIDE_PX);
  const { focusWarfront } = useScreen();
  const focus = useScreenValue((screen) => screen.warfrontFocusRequest);
  const [view, setView] = useState<MilitaryView>('soldiers');
  const [frontId, setFrontId] = useState<string | null>(null);
  const [isSheetOpen, setIsSheetOpen] = useState(false);

  // Whoever was led to a front comes back to it until he is led to another.
  const [answered, setAnswered] = useState<{ focus: typeof focus; isCompact: boolean } | null>(null);
  if (answered?.focus !== focus || answered?.isCompact !== isCompact) {
    setAnswered({ focus, isCompact });
    setIsSheetOpen(isCompact && Boolean(focus?.frontId));
    if (focus) setView('warfront');
    if (focus?.frontId) setFrontId(focus.frontId);
  }

  return (
    <div className="flex flex-col gap-3">
      <SubTabs
        panel="military"
        activeTab={view}
        onChange={setView}
        tabs={[
          { id: 'soldiers', label: '士兵', icon: 'Users' },
          { id: 'corps', label: '军团', icon: 'Shield' },
          { id: 'warfront', label: '战局', icon: 'MapPin' },
        ]}
      />
      {view === 'soldiers' && <SoldiersView />}
      {view === 'corps' && <CorpsPanel />}
      {view === 'warfront' && (
        <WarfrontView
          selectedId={frontId}
          onSelect={(id) => {
            setFrontId(id);
            setIsSheetOpen(true);
          }}
          isCompact={isCompact}
          isSheetOpen={isSheetOpen}
          onCloseSheet={() => {
            setIsSheetOpen(false);
            // He comes back to his wars, and not into a sheet that he has closed.
            if (focus?.frontId) focusWarfront();
          }}
        />
      )}
    </div>
  );
}
