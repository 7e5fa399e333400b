/*
 * Draws a row of three buttons and the dialog that the pressed one asks for. One piece of state
 * holds the id of the open dialog, or null, so two can't be open together. The routes and economy
 * dialogs get the nations that the player knows, while the vassals are picked from all nations of
 * the game. The economy dialog stays mounted and is told by a flag whether it is open; the other
 * two exist only while open and so start afresh each time.
 */
import { useState } from 'react';
import type { GameState } from '../../state/game-state';
import type { Nation } from '../../world/records';
import { Button } from '../kit/Button';
import { Icon } from '../kit/Icon';
import { InternationalEconomyModal } from './InternationalEconomyModal';
import { TradeRoutesModal } from './TradeRoutesModal';
import { VassalOverviewPanel } from './VassalOverviewPanel';
import { listVassals } from './vassal-figures';

/**
 * The ids double as the values of `open`. An entry added here gets its button at once, but its
 * dialog needs its own line in the render below.
 */
const AFFAIRS = [
  { id: 'routes', label: '商人派驻', icon: 'Ship' },
  { id: 'economy', label: '国际经济概览', icon: 'Coins' },
  { id: 'vassals', label: '附庸管理', icon: 'Crown' },
] as const;

interface GlobalAffairsProps {
  game: GameState;
  /** Those that the player knows. */
  nations: readonly Nation[];
  onManageVassal(id: string): void;
}

/** What concerns all nations at once, whichever of them is looked at. */
export function GlobalAffairs({ game, nations, onManageVassal }: GlobalAffairsProps) {
  const [open, setOpen] = useState<(typeof AFFAIRS)[number]['id'] | null>(null);
  const close = () => setOpen(null);
  return (
    <section
      aria-label="全局事务"
      className="mb-3 flex flex-wrap items-center gap-2 rounded-lg border border-white/10 bg-ink/45 px-3 py-2"
    >
      <h2 className="mr-auto font-display text-sm font-semibold text-parchment">全局事务</h2>
      {AFFAIRS.map(({ id, label, icon }) => (
        <Button
          key={id}
          size="xs"
          variant="secondary"
          icon={<Icon name={icon} size={14} className="@max-lg:hidden" />}
          onClick={() => setOpen(id)}
          className="max-lg:min-h-10"
        >
          {label}
        </Button>
      ))}
      {open === 'routes' && <TradeRoutesModal game={game} nations={nations} onClose={close} />}
      <InternationalEconomyModal isOpen={open === 'economy'} game={game} nations={nations} onClose={close} />
      {open === 'vassals' && (
        <VassalOverviewPanel
          vassals={listVassals(game.nations)}
          onClose={close}
          onManage={(id) => {
            // Without this the panel would stay open beside whatever the parent shows for the
            // chosen vassal.
            close();
            onManageVassal(id);
          }}
        />
      )}
    </section>
  );
}
