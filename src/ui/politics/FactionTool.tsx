import type { ComponentType } from 'react';
import { useState } from 'react';
import type { FactionPanel } from '../../government/records';
import { Button } from '../kit/Button';
import { Modal } from '../kit/Modal';
import { FreeMarketPanel } from './FreeMarketPanel';
import { PlannedEconomyPanel } from './PlannedEconomyPanel';
import { ReformDecreePanel } from './ReformDecreePanel';

const TOOLS: Readonly<Record<FactionPanel, { label: string; Tool: ComponentType }>> = {
  plannedEconomy: { label: '计划经济', Tool: PlannedEconomyPanel },
  reformDecree: { label: '改良法令', Tool: ReformDecreePanel },
  freeMarket: { label: '自由市场', Tool: FreeMarketPanel },
};

/** Opens the policy that belongs to the faction which dominates the cabinet. */
export function FactionTool({ panel }: { panel: FactionPanel }) {
  const [isOpen, setIsOpen] = useState(false);
  const { label, Tool } = TOOLS[panel];
  return (
    <>
      <Button size="sm" onClick={() => setIsOpen(true)}>
        {label}
      </Button>
      <Modal isOpen={isOpen} onClose={() => setIsOpen(false)} title={label} size="lg">
        <Tool />
      </Modal>
    </>
  );
}
