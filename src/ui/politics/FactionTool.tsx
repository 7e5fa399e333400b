/*
 * A button that opens a dialog with the policy panel of one faction. The key passed in selects the
 * label, the icon and the component from a single table, so the button and the dialog title can't
 * disagree. Whether the dialog is open is local state; the panel inside takes no props and must
 * find its own data.
 */
import type { ComponentType } from 'react';
import { useState } from 'react';
import type { FactionPanel } from '../../government/records';
import { Button } from '../kit/Button';
import { Icon, type IconProps } from '../kit/Icon';
import { Modal } from '../kit/Modal';
import { FreeMarketPanel } from './FreeMarketPanel';
import { PlannedEconomyPanel } from './PlannedEconomyPanel';
import { ReformDecreePanel } from './ReformDecreePanel';

/**
 * Each FactionPanel needs an entry here, or the type check fails. The component type without props
 * means a panel with required props won't fit.
 */
const FACTION_TOOLS: Readonly<Record<FactionPanel, { label: string; icon: IconProps['name']; Tool: ComponentType }>> = {
  plannedEconomy: { label: '计划经济', icon: 'Users', Tool: PlannedEconomyPanel },
  reformDecree: { label: '改良法令', icon: 'Scale', Tool: ReformDecreePanel },
  freeMarket: { label: '自由市场', icon: 'TrendingUp', Tool: FreeMarketPanel },
};

interface FactionToolProps {
  panel: FactionPanel;
  /** What the dominance of the faction brings. */
  note: string;
}

/** Opens the policy that belongs to the faction which dominates the cabinet. */
export function FactionTool({ panel, note }: FactionToolProps) {
  const [isOpen, setIsOpen] = useState(false);
  // The capital letter in Tool is needed: JSX would treat a lower-case name as an HTML tag.
  const { label, icon, Tool } = FACTION_TOOLS[panel];
  return (
    <>
      <Button size="sm" onClick={() => setIsOpen(true)}>
        {label}
      </Button>
      <Modal
        isOpen={isOpen}
        onClose={() => setIsOpen(false)}
        size="lg"
        title={
          <span className="flex items-center gap-2.5">
            <Icon name={icon} size={22} className="shrink-0 text-gold" />
            <span>
              {label}
              <span className="block font-sans text-xs font-normal text-caption">{note}</span>
            </span>
          </span>
        }
      >
        <Tool />
      </Modal>
    </>
  );
}
