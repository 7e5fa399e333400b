/*
 * Lets the player choose which kinds of building their owners may expand. Ticks gather in a local
 * draft and reach the game together when the player applies them; until then the table shows the
 * draft in place of the stored settings. The profit beside each building is computed from the
 * current market and taxes to help with the choice. Counts and prices come through a throttled
 * selector, so they may lag a little behind the game.
 */
import { useState } from 'react';
import { useGameActions } from '../../actions/use-game-actions';
import { useThrottledSelector } from '../../app/use-throttled-selector';
import { BUILDINGS } from '../../content/buildings';
import type { BuildingId } from '../../content/records';
import { STRATA } from '../../content/strata';
import { calculateBuildingProfit } from '../../government/building-profit';
import { useGameStore } from '../../state/use-game-state';
import { Button } from '../kit/Button';
import { DataTable } from '../kit/DataTable';
import { Icon } from '../kit/Icon';
import { IconLabel } from '../kit/IconLabel';
import { Notice } from '../kit/Notice';
import { classNames } from '../kit/styles';

/**
 * Keeps buildings that have an owner and cost something to build. Returning one item or none
 * filters and narrows at once: the owner is written back after the check, so its type no longer
 * includes undefined and can index STRATA below.
 */
const OWNED = BUILDINGS.flatMap((building) =>
  building.owner && Object.keys(building.baseCost).length > 0 ? [{ ...building, owner: building.owner }] : [],
);

/** What a right cabinet can do: let owners build more of what they own, with their own silver. */
export function FreeMarketPanel() {
  const store = useGameStore();
  const { setOwnersExpansion } = useGameActions();
  const { buildings, market, taxPolicies, stored } = useThrottledSelector(store, (game) => ({
    buildings: game.buildings,
    market: game.market,
    taxPolicies: game.taxPolicies,
    stored: game.expansionSettings,
  }));
  // What the player has not applied yet.
  const [draft, setDraft] = useState<typeof stored | null>(null);
  // A draft is a full copy of the settings, not a list of changes. While one exists, changes to
  // the stored settings stay out of sight, and applying it sends the whole copy.
  const settings = draft ?? stored;
  // Counts what is on screen, so the number moves with each tick before anything is applied.
  const allowed = Object.values(settings).filter((setting) => setting?.allowed).length;
  // Merges in two layers: other buildings keep their settings, and each building named keeps its
  // other fields while allowed is replaced. A building without a setting starts from nothing,
  // since spreading undefined adds no fields. Working from the shown settings lets choices add up:
  // 全选 followed by one untick leaves all but that one. Setting a tick back to its stored value
  // still leaves a draft, so the apply button stays enabled.
  const allow = (ids: readonly BuildingId[], isAllowed: boolean) =>
    setDraft({ ...settings, ...Object.fromEntries(ids.map((id) => [id, { ...settings[id], allowed: isAllowed }])) });
  const all = OWNED.map(({ id }) => id);
  // Dropping the draft after handing it over makes the table follow the stored settings again and
  // disables the button until the next change.
  const apply = () => {
    if (draft) setOwnersExpansion(draft);
    setDraft(null);
  };
  // Computed once per row, so the state and the figure rest on the same profit.
  const rows = OWNED.map((building) => ({
    ...building,
    profit: calculateBuildingProfit(building, market, taxPolicies).profit,
  }));
  return (
    <div className="flex flex-col gap-3">
      <div className="flex flex-wrap items-center justify-between gap-2 text-sm">
        <p className="flex flex-wrap items-center gap-2 text-caption">
          <IconLabel icon="TrendingUp" className="font-semibold text-parchment">
            自由市场 - 业主扩张
          </IconLabel>
          {`已允许 ${allowed} 种建筑`}
        </p>
        <div className="flex gap-2 max-sm:w-full max-sm:[&>button]:flex-1">
          <Button size="sm" variant="ghost" onClick={() => allow(all, true)}>
            全选
          </Button>
          <Button size="sm" variant="ghost" onClick={() => allow(all, false)}>
            全不选
          </Button>
          <Button size="sm" icon={<Icon name="Check" size={14} />} disabled={!draft} onClick={apply}>
            应用设置
          </Button>
        </div>
      </div>
      <Notice tone="info">允许业主使用自有财富建造建筑，不消耗国库，不受数量成本惩罚。</Notice>
      <DataTable
        label="业主扩张"
        rows={rows}
        rowKey={({ id }) => id}
        columns={[
          {
            id: 'name',
            title: '建筑',
            cell: ({ name, owner, visual }) => (
              <>
                <IconLabel icon={visual.icon}>{name}</IconLabel>
                <span className="block text-2xs text-caption">{STRATA[owner].name}</span>
              </>
            ),
          },
          {
            id: 'state',
            title: '盈亏',
            // Judged on the unrounded profit: 0.004 reads as 盈利 although the next column prints
            // 0.00.
            cell: ({ profit }) => (
              <span className={profit > 0 ? 'text-gain' : 'text-loss'}>{profit > 0 ? '盈利' : '亏损'}</span>
            ),
          },
          {
            id: 'profit',
            title: '利润/天',
            figures: true,
            cell: ({ profit }) => (
              <span className={classNames(profit > 0 ? 'text-gain' : 'text-loss')}>{profit.toFixed(2)}</span>
            ),
          },
          { id: 'count', title: '数量', figures: true, cell: ({ id }) => `${buildings[id] ?? 0}座` },
          {
            id: 'allowed',
            title: '扩建',
            figures: true,
            // The fallback to false keeps the checkbox controlled when a building has no setting
            // yet; React warns when an input switches from undefined to a value. The visible word
            // disappears on narrow screens, so the aria-label has to name the building.
            cell: ({ id, name }) => (
              <label className="inline-flex min-h-8 cursor-pointer items-center gap-1.5">
                <input
                  type="checkbox"
                  aria-label={`允许业主扩建${name}`}
                  checked={settings[id]?.allowed ?? false}
                  onChange={({ target }) => allow([id], target.checked)}
                  className="size-4"
                />
                <span className="max-sm:hidden">允许</span>
              </label>
            ),
          },
        ]}
      />
    </div>
  );
}
