/*
 * Draws a small form for the business tax of one building kind, where a positive figure is a tax
 * in percent and a negative one a subsidy in coins per building. The stored rate is turned into a
 * shown figure; typing goes into local text first and reaches the game through setTaxRates when
 * the field loses focus or the ± button is pressed. Beside the field stands the amount for one
 * building, taken from the setting, the recorded tax or an estimate.
 */
import { useState } from 'react';
import { useGameActions } from '../../actions/use-game-actions';
import { TAX_LIMITS } from '../../content/balance';
import { paysBusinessTax } from '../../content/buildings';
import { formatNumberShortCN } from '../../content/format-number';
import type { BuildingDefinition } from '../../content/records';
import { useGameState } from '../../state/use-game-state';
import { Button } from '../kit/Button';
import { Icon } from '../kit/Icon';
import { SectionBox } from '../kit/SectionBox';
import { classNames } from '../kit/styles';
import { TaxInput } from '../politics/TaxField';
import { formatShownRate, getFigureUnit, getRate, readFigure, toShownRate, toStoredRate } from '../politics/tax-rates';
import { averageBuildingLevels } from './building-levels';
import { getGoodsValue } from './job-income';

/** Whether a text may stand in the field: a number, or the beginning of one. */
const isRateText = (text: string): boolean => /^-?\d*\.?\d*$/.test(text) || Number.isFinite(Number(text));

/** What the state takes from each building of a kind, or gives to it. */
export function BusinessTaxEditor({ building }: { building: BuildingDefinition }) {
  const game = useGameState();
  const { setTaxRates } = useGameActions();
  // Null means no edit is under way and the field shows the stored rate. A string is the raw text
  // as typed, kept apart so that half-written input such as '-' or '0.' is not reformatted or
  // stored in the middle of typing.
  const [pending, setPending] = useState<string | null>(null);
  // Stands below the hooks because React needs the same hooks in the same order on every render.
  if (!paysBusinessTax(building)) return null;

  const { id } = building;
  const rate = getRate(game.taxPolicies, 'business', id);
  const shown = toShownRate('business', rate);
  const isSubsidy = shown < 0;
  // Takes a figure as shown in the field and converts it before saving it under this building's
  // id. Clearing the pending text makes the field follow the stored rate again.
  const store = (next: number) => {
    setTaxRates('business', { [id]: toStoredRate('business', next) });
    setPending(null);
  };
  // An emptied field means 0.
  const typed = pending === null ? undefined : readFigure(pending || '0');
  // Text that yields no figure is dropped, and the stored rate comes back into the field.
  const commit = () => {
    if (typed === undefined) setPending(null);
    else store(typed);
  };

  const count = game.buildings[id] ?? 0;
  const paid = game.buildingFinancialData[id]?.businessTaxPaid;
  const { output } = averageBuildingLevels(building, count, game.buildingUpgrades[id]);
  const expected = getGoodsValue(output, game.market) * rate;
  // Without an amount the label stands over a dash. A subsidy shows its own setting; otherwise the
  // recorded tax goes before the estimate. 30 paid by 12 buildings gives 2.50 each. With none
  // built the division is skipped, and goods worth 40 at a rate of 0.05 give ≈2.00.
  let perBuilding: { label: string; prefix?: string; amount?: number } = { label: '实际税额 (每次产出)' };
  if (isSubsidy) perBuilding = { label: '设定补贴 (每栋/产出)', prefix: '补贴 ', amount: shown };
  else if (paid !== undefined && count > 0) perBuilding.amount = paid / count;
  else if (expected > 0) perBuilding = { label: '预估税额 (每次产出)', prefix: '≈', amount: expected };

  // Used for the hint text alone. The cap is a fraction, so 0.5 would read as 50%.
  const limit = (TAX_LIMITS.MAX_BUSINESS_TAX * 100).toFixed(0);
  return (
    <SectionBox title="营业税调整" icon="Sliders">
      <div className="grid grid-cols-2 gap-4">
        <div className="flex flex-col gap-1 text-caption">
          {isSubsidy ? '补贴 (🪙/栋)' : '税率 (%)'}
          <div className="flex items-center gap-1.5">
            <Button variant="ghost" size="sm" title="切换正负值（税收/补贴）" onClick={() => store(-(typed ?? shown))}>
              ±
            </Button>
            <TaxInput
              unit={getFigureUnit('business', rate, pending ?? undefined)}
              aria-label={isSubsidy ? '补贴' : '税率'}
              value={pending ?? formatShownRate(shown)}
              placeholder={isSubsidy ? '补贴🪙/栋' : '营收税率%'}
              onChange={(event) => isRateText(event.target.value) && setPending(event.target.value)}
              onBlur={() => pending !== null && commit()}
              className="min-w-0 flex-1"
            />
          </div>
        </div>
        <div className="flex flex-col items-end gap-1 text-right text-caption">
          {perBuilding.label}
          <span
            className={classNames(
              'flex min-h-10 items-center gap-1 text-lg font-bold',
              shown > 0 ? 'text-gold' : isSubsidy ? 'text-gain' : 'text-caption',
            )}
          >
            {perBuilding.amount === undefined ? (
              '—'
            ) : (
              <>
                {perBuilding.prefix}
                {formatTaxAmount(Math.abs(perBuilding.amount))}
                <Icon name="Coins" size={14} />
              </>
            )}
          </span>
        </div>
      </div>
      <p className="text-2xs text-caption">
        {isSubsidy ? '负数=补贴(🪙/栋，无上限)，正数=税率(%)' : `正数税率上限${limit}%，负数=补贴(🪙/栋，无上限)`}
      </p>
    </SectionBox>
  );
}

/** Taxes of a single building are small: whole silver would hide them. */
const formatTaxAmount = (amount: number): string =>
  amount < 1000 ? amount.toFixed(2) : formatNumberShortCN(amount, { decimals: 2 });
