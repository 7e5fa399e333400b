/*
 * Shows the price of a chosen number of buildings and holds the buttons that buy and demolish
 * them. The number to build comes from a shared hook and drives the cost, the quote, the label and
 * the purchase alike, so the button buys what the price shows. The number to demolish is the
 * component's own state and is held to what is owned at each drawing. The cost is remembered
 * between drawings, while the quote is made anew each time, as stock and silver move.
 */
import { useMemo, useState } from 'react';
import { getBuildingCostModifier, getPurchaseCost } from '../../actions/building-costs';
import { useGameActions } from '../../actions/use-game-actions';
import type { BuildingDefinition, ResourceId } from '../../content/records';
import { quote } from '../../runtime/purchases';
import { useGameState } from '../../state/use-game-state';
import { Button } from '../kit/Button';
import { formatSilver, formatStatNumber } from '../kit/format';
import { GoodLabel } from '../kit/GoodLabel';
import { Icon } from '../kit/Icon';
import { IconLabel } from '../kit/IconLabel';
import { LabelValueRow } from '../kit/LabelValueRow';
import { NumberInput } from '../kit/NumberInput';
import { SectionBox } from '../kit/SectionBox';
import { Segments } from '../kit/Segments';
import { MAX_BUILD_BATCH, useBuildCount } from './build-count';
import { toneOfCover } from './PurchaseCost';

/**
 * The id is the number itself, so Segments can compare it with the chosen count directly.
 */
const toPreset = (count: number) => ({ id: count, label: `x${count}` });
const BUILD_PRESETS = [1, 10].map(toPreset);
/**
 * Only steps up to the number owned are offered: with 37 buildings these are 1 and 10.
 */
const DEMOLISH_PRESETS = [1, 10, 100, 1000];

/**
 * The keys are the values that price.missing can take; the message is looked up by them.
 */
const MISSING = { goods: '库存不足：多建产地，或让商人运入', silver: '银币不足' } as const;

/**
 * A single building goes without a number: "建造" for 1, "建造 x10" for 10.
 */
const withCount = (verb: string, count: number): string => (count > 1 ? `${verb} x${count}` : verb);

/** What more buildings cost, and the buttons that buy and demolish them. */
export function BuildingTrade({ building }: { building: BuildingDefinition }) {
  const game = useGameState();
  const { buyBuilding, sellBuilding } = useGameActions();
  // The setter takes text, as the number field passes on what is typed; the presets therefore turn
  // their number into a string first.
  const [buildCount, setBuildCount] = useBuildCount();
  const [demolishCount, setDemolishCount] = useState(1);

  const { id } = building;
  const { difficulty, resources } = game;
  const owned = game.buildings[id] ?? 0;
  // Worked out at each drawing, outside the memo, because it is one of the things that tell the
  // memo when the cost is out of date.
  const modifier = getBuildingCostModifier(building, game);
  // Each building has its own price: a long sum, worked out anew only when one of them changes.
  // biome-ignore lint/correctness/useExhaustiveDependencies: these are all that the price reads of the game.
  const cost = useMemo(
    () => getPurchaseCost(building, buildCount, game),
    [building, buildCount, owned, difficulty, modifier],
  );
  // Kept out of the memo: it weighs the cost against the game as it is now, and a remembered
  // answer would leave the buy button enabled or disabled by old figures.
  const price = quote(game, cost);
  // Holds the choice to what stands: 100 chosen with 37 owned gives 37, which no preset matches,
  // but the button names it. The choice itself is kept, so 100 comes back once that many stand.
  // With none owned it gives 1, and the button is disabled.
  const demolished = Math.min(demolishCount, Math.max(1, owned));
  return (
    <>
      <SectionBox title="建造成本" icon="ShoppingCart" aside={buildCount > 1 && `x${buildCount} 座`}>
        <p className="text-caption">需要先采购/支付下列资源与资金才能建造：</p>
        <div className="grid grid-cols-2 gap-x-6 gap-y-1">
          {(Object.entries(cost) as [ResourceId, number][]).map(([good, amount]) => (
            <LabelValueRow
              key={good}
              label={<GoodLabel id={good} />}
              value={Math.ceil(amount).toLocaleString()}
              valueClass={toneOfCover((resources[good] ?? 0) >= amount)}
            />
          ))}
        </div>
        <div className="mt-1 border-t border-white/10 pt-2">
          <LabelValueRow
            label={<IconLabel icon="Coins">预计市场花费</IconLabel>}
            value={formatSilver(price.silver)}
            valueClass={toneOfCover((resources.silver ?? 0) >= price.silver)}
          />
        </div>
        {price.missing && <p className="text-loss">{MISSING[price.missing]}</p>}
      </SectionBox>
      <div className="grid grid-cols-2 gap-3">
        <div className="flex min-w-0 flex-col gap-2">
          <div className="flex gap-1.5">
            <Segments
              label="建造数量"
              options={BUILD_PRESETS}
              value={buildCount}
              onChange={(count) => setBuildCount(String(count))}
            />
            <NumberInput
              min={1}
              max={MAX_BUILD_BATCH}
              step={1}
              title="自定义建造数量"
              aria-label="自定义建造数量"
              value={buildCount}
              onType={setBuildCount}
              className="min-w-0"
            />
          </div>
          <Button
            variant="success"
            disabled={Boolean(price.missing)}
            icon={<Icon name="Plus" size={16} />}
            onClick={() => buyBuilding(id, buildCount)}
          >
            {withCount('建造', buildCount)}
            <span className="inline-flex items-center gap-1 text-xs opacity-80">
              <Icon name="Coins" size={12} />
              <span className="sm:hidden">{formatStatNumber(price.silver)}</span>
              <span className="max-sm:hidden">({formatSilver(price.silver)})</span>
            </span>
          </Button>
        </div>
        <div className="flex min-w-0 flex-col gap-2">
          {owned > 0 ? (
            <Segments
              label="拆除数量"
              options={DEMOLISH_PRESETS.filter((count) => count <= owned).map(toPreset)}
              value={demolished}
              onChange={(count) => setDemolishCount(count)}
              className="self-start"
            />
          ) : (
            <span className="flex min-h-10 items-center text-caption/60">-</span>
          )}
          <Button
            variant="danger"
            disabled={owned === 0}
            icon={<Icon name="Minus" size={16} />}
            onClick={() => sellBuilding(id, demolished)}
            className="mt-auto"
          >
            {withCount('拆除', demolished)}
          </Button>
        </div>
      </div>
    </>
  );
}
