/*
 * Switches between two views of the same tab: the era panel with the technology tree, or the
 * ideologies. The chosen view and the filter of the tree are local state, not part of the game.
 */
import { useState } from 'react';
import { useGameValue } from '../../state/use-game-state';
import { SectionBox } from '../kit/SectionBox';
import { SubTabs } from '../screen/SubTabs';
import { EpochPanel } from './EpochPanel';
import { IdeologyTab } from './IdeologyTab';
import { TechEpochGraph } from './TechEpochGraph';

type KnowledgeView = 'knowledge' | 'ideology';

/** What the country knows, and what it believes. */
export function TechTab() {
  // Just the number is selected, for the badge on the ideology tab.
  const owned = useGameValue((game) => game.ideologyCollection.length);
  const [view, setView] = useState<KnowledgeView>('knowledge');
  return (
    <div className="flex flex-col gap-3">
      <SubTabs
        panel="tech"
        activeTab={view}
        onChange={setView}
        tabs={[
          { id: 'knowledge', label: '科技树', icon: 'GitBranch' },
          { id: 'ideology', label: '理念', icon: 'Sparkles', badge: owned },
        ]}
      />
      {view === 'ideology' ? (
        <IdeologyTab />
      ) : (
        <>
          <EpochPanel />
          <TechTree />
        </>
      )}
    </div>
  );
}

function TechTree() {
  // The state lives as long as the tree is mounted. Going to the ideologies removes the tree, so
  // the box is unticked again on return.
  const [showUnresearchedOnly, setShowUnresearchedOnly] = useState(false);
  return (
    <SectionBox
      title="科技树"
      icon="GitBranch"
      aside={
        <label className="-my-2 flex min-h-10 cursor-pointer items-center gap-1.5">
          <input
            type="checkbox"
            checked={showUnresearchedOnly}
            onChange={({ target }) => setShowUnresearchedOnly(target.checked)}
            className="size-4"
          />
          仅显示未研究
        </label>
      }
    >
      <TechEpochGraph showUnresearchedOnly={showUnresearchedOnly} />
    </SectionBox>
  );
}
