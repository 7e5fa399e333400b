/*
 * Shows the taxes between the player and one nation in two panels, one per direction. Both profit
 * tax rates come from the same function, called with a different direction, and the tariff
 * discount is looked up separately. The badges below tell which ties protect investments, or warn
 * that there are none.
 */
import { getForeignInvestmentTaxRate, type ProfitTax } from '../../world/investment/partners';
import { Badge } from '../kit/Badge';
import { formatRate } from '../kit/format';
import { Icon } from '../kit/Icon';
import { IconLabel } from '../kit/IconLabel';
import { LabelValueRow } from '../kit/LabelValueRow';
import { SectionBox } from '../kit/SectionBox';
import { describeTariffs, getTariffDiscount, labelTaxSource } from './bilateral-taxes';
import type { NationViewProps } from './nation-view';

/**
 * Bounds are inclusive and tested upwards, so each test can rely on the one before: 0.1 is still
 * the best look, 0.25 the second, 0.3 falls into the warning band up to 0.4, and 0.41 is shown as
 * a loss.
 */
const getRateLook = (rate: number): string => {
  if (rate <= 0.1) return 'text-gain';
  if (rate <= 0.25) return 'text-info';
  return rate <= 0.4 ? 'text-warn' : 'text-loss';
};

/** What each country takes of the other's profits and goods. */
export function NationOverviewSection({ nation, game }: Pick<NationViewProps, 'nation' | 'game'>) {
  const { organizations } = game.diplomacyOrganizations;
  // Shared by both calls, so that the two directions are judged on the same organizations and the
  // same day.
  const question = { nation, organizations, daysElapsed: game.daysElapsed };
  const outbound = getForeignInvestmentTaxRate({ ...question, direction: 'outbound' });
  const inbound = getForeignInvestmentTaxRate({ ...question, direction: 'inbound' });
  // A discount of 0 means there is none; its source is named only when the discount is above 0.
  const { discount, source } = getTariffDiscount(nation, organizations, game.daysElapsed);
  // These multipliers come from the player's own tax policies and are not specific to this nation,
  // which is why the discount is mentioned beside them.
  const { importTariffMultipliers, exportTariffMultipliers } = game.taxPolicies;
  // The badges read the outbound result only. The warning needs all three flags to be false, so it
  // never stands next to another badge.
  return (
    <SectionBox title="双边税率" icon="Receipt">
      <div className="grid gap-2 @md:grid-cols-2">
        <div className="flex flex-col gap-1 rounded-md bg-white/3 p-2">
          <IconLabel icon="ArrowUpRight" className="text-sm text-parchment">{`我方 → ${nation.name}`}</IconLabel>
          <ProfitTaxRow tax={outbound} />
          <LabelValueRow
            label={`关税折扣 · ${discount > 0 ? labelTaxSource(source) : '无'}`}
            value={discount > 0 ? `-${formatRate(discount)}` : '0%'}
            valueClass="text-gain"
          />
        </div>
        <div className="flex flex-col gap-1 rounded-md bg-white/3 p-2">
          <IconLabel icon="ArrowDownLeft" className="text-sm text-parchment">{`${nation.name} → 我方`}</IconLabel>
          <ProfitTaxRow tax={inbound} />
          <LabelValueRow
            label={discount > 0 ? `我方关税 (享${formatRate(discount)}折扣)` : '我方关税'}
            value={
              <>
                <span title="进口关税">{`进${describeTariffs(importTariffMultipliers)}`}</span>{' '}
                <span title="出口关税">{`出${describeTariffs(exportTariffMultipliers)}`}</span>
              </>
            }
          />
        </div>
      </div>
      <div className="mt-1.5 flex flex-wrap gap-1.5">
        {outbound.isVassal && <Badge icon={<Icon name="Crown" size={12} />}>附庸国</Badge>}
        {outbound.inBloc && <Badge icon={<Icon name="Users" size={12} />}>经济共同体</Badge>}
        {outbound.hasTreaty && <Badge icon={<Icon name="ScrollText" size={12} />}>投资协定</Badge>}
        {!outbound.isVassal && !outbound.inBloc && !outbound.hasTreaty && (
          <Badge variant="warning" icon={<Icon name="AlertTriangle" size={12} />}>
            无投资保护
          </Badge>
        )}
      </div>
    </SectionBox>
  );
}

/**
 * Serves both panels, so the two rates share one format and one colour scale.
 */
const ProfitTaxRow = ({ tax: { rate, source } }: { tax: ProfitTax }) => (
  <LabelValueRow
    label={`外资利润税 · ${labelTaxSource(source)}`}
    value={formatRate(rate)}
    valueClass={getRateLook(rate)}
  />
);
