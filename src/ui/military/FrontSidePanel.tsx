/*
 * Shows one side of a front: its overall figures, then its corps as rows that unfold into details.
 * The same panel serves both sides, and the optional orders decide what can be done: with them
 * each corps can be withdrawn and the reserve sent in, without them the panel is for reading only.
 * The only local state is which row is open; withdrawals and dispatches go through useGameActions,
 * and the lists change when new props arrive.
 */
import { type ReactNode, useState } from 'react';
import { useGameActions } from '../../actions/use-game-actions';
import { formatNumberShortCN } from '../../content/format-number';
import type { GameState } from '../../state/game-state';
import { calculateCorpsPower, getCorpsMorale, getCorpsUnitCount } from '../../war/corps';
import { findCorpsGeneral } from '../../war/generals';
import type { Corps, FrontSideState, General } from '../../war/records';
import { Button } from '../kit/Button';
import { formatRate } from '../kit/format';
import { Icon } from '../kit/Icon';
import { SectionBox } from '../kit/SectionBox';
import { CorpsDetailPanel } from './CorpsDetailPanel';

interface FrontSidePanelProps {
  title: string;
  /**
   * Totals of the side as a whole, used as given. The corps count in the text comes from here and
   * not from the length of the corps list.
   */
  state: FrontSideState;
  /**
   * An empty list shows a placeholder, while the totals above it and the reserve below it stay.
   */
  corps: readonly Corps[];
  /**
   * May hold generals of other corps as well; each row looks up its own by corps id.
   */
  generals: readonly General[];
  market: GameState['market'];
  /** The player commands this side. */
  orders?: { frontId: string; reserve: readonly Corps[] };
}

/** As many buttons as fit; the strongest are not meant, but the first. */
const RESERVE_SHOWN = 4;

/** Who stands on one side of a front, and how well. */
export function FrontSidePanel({ title, state, corps, generals, market, orders }: FrontSidePanelProps) {
  const { removeFromFront } = useGameActions();
  // Holds one id, so opening a row closes the one before. An id rather than the corps itself lets
  // the row stay open when the corps object is replaced; if that corps leaves the list, no row
  // matches and nothing is open. Each panel has its own, so a row may be open on both sides at
  // once.
  const [openId, setOpenId] = useState<string | null>(null);
  const { deployedUnits, corpsCount, supplyState, supplyRatio, entrenchment, advancePower, defensePower } = state;
  return (
    <SectionBox
      title={title}
      aside={
        <span className="flex gap-2">
          <span>{`补给 ${supplyState}`}</span>
          <span>{`工事 ${entrenchment}`}</span>
        </span>
      }
    >
      <p className="text-caption">{`兵力 ${formatNumberShortCN(deployedUnits)} · 军团 ${corpsCount}`}</p>
      <div className="my-1 grid grid-cols-2 gap-2">
        <Box label="攻势/防御">{`${formatNumberShortCN(Math.round(advancePower))} / ${formatNumberShortCN(Math.round(defensePower))}`}</Box>
        <Box label="补给率">{formatRate(supplyRatio)}</Box>
      </div>
      {corps.length === 0 && <p className="py-2 text-center text-parchment-dim">暂无军团部署</p>}
      {corps.map((one) => {
        // Looked up once for each row and used three times: in the power figure, in the line with
        // name and level, and in the detail panel. A corps without one is still listed, marked
        // 无将领.
        const general = findCorpsGeneral(generals, one.id);
        // Also decides what a click does: an open row sets the id back to null, a closed one puts
        // its own id there.
        const isOpen = one.id === openId;
        return (
          <div key={one.id} className="rounded-lg bg-parchment/6">
            <div className="flex items-center gap-1 pr-1">
              <button
                type="button"
                aria-expanded={isOpen}
                onClick={() => setOpenId(isOpen ? null : one.id)}
                className="flex min-h-11 min-w-0 flex-1 cursor-pointer items-center gap-1.5 rounded-lg px-2 py-1 text-left hover:bg-white/5"
              >
                <Icon name={isOpen ? 'ChevronDown' : 'ChevronRight'} size={14} className="shrink-0 text-gold" />
                <span className="min-w-0">
                  <span className="flex flex-wrap gap-x-1.5">
                    <b className="break-all text-parchment">{one.name}</b>
                    <span className="text-caption">{`(${formatNumberShortCN(getCorpsUnitCount(one))})`}</span>
                    <span className="text-white">{`⚔${formatNumberShortCN(calculateCorpsPower(one, general))}`}</span>
                  </span>
                  <span className="text-caption">
                    {general ? `将领 ${general.name} Lv.${general.level}` : '无将领'}
                    {` · 士气 ${Math.round(getCorpsMorale(one))}`}
                  </span>
                </span>
              </button>
              {orders && (
                <Button
                  size="xs"
                  variant="secondary"
                  className="max-lg:min-h-10"
                  onClick={() => removeFromFront(orders.frontId, one.id)}
                >
                  撤回
                </Button>
              )}
            </div>
            {isOpen && <CorpsDetailPanel corps={one} general={general} market={market} />}
          </div>
        );
      })}
      {orders && <Reserve {...orders} />}
    </SectionBox>
  );
}

const Box = ({ label, children }: { label: string; children: ReactNode }) => (
  <div className="rounded-lg bg-parchment/6 px-2 py-1">
    <span className="block text-2xs text-caption">{label}</span>
    <b className="text-white">{children}</b>
  </div>
);

/**
 * Drawn only when the panel has orders, hence the NonNullable type. It does not test whether a
 * corps may march, so the caller must pass a list that is already filtered.
 */
function Reserve({ frontId, reserve }: NonNullable<FrontSidePanelProps['orders']>) {
  const { assignToFront } = useGameActions();
  // The heading counts the whole reserve, but only the first RESERVE_SHOWN corps get a button:
  // with seven waiting it says 7 and offers four. The others come up as earlier ones leave the
  // list.
  return (
    <div className="mt-1 flex flex-col gap-1.5 rounded-lg border border-gold/25 p-2">
      <p className="flex justify-between gap-2 text-parchment">
        可派遣军团
        <span className="text-caption">{reserve.length} 支待命</span>
      </p>
      {reserve.slice(0, RESERVE_SHOWN).map((corps) => (
        <Button
          key={corps.id}
          size="xs"
          variant="success"
          className="whitespace-normal! max-lg:min-h-10"
          onClick={() => assignToFront(frontId, corps.id)}
        >
          {`派遣 ${corps.name} (${formatNumberShortCN(getCorpsUnitCount(corps), { decimals: 0 })})`}
        </Button>
      ))}
      {reserve.length === 0 && <p className="text-parchment-dim">当前没有可直接派遣到这条战线的待命军团。</p>}
    </div>
  );
}
