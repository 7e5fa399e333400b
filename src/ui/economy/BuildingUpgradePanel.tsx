/*
 * Lists the levels of one kind of building and lets the player move buildings up or down between
 * them. The panel splits the number standing by level and gives each level a row, which asks for
 * its own quote, shows the effects of its level and, below the highest, the price of the next.
 * Each part reads the game state itself and passes down only the building and the level. The
 * buttons call the game actions, and the changed state then redraws the rows.
 */
import { useState } from 'react';
import { getLevelName, getUpgradePrice, quoteUpgrade } from '../../actions/building-costs';
import { useGameActions } from '../../actions/use-game-actions';
import {
  getBuildingEffectiveConfig,
  getBuildingLevelDistribution,
  getMaxUpgradeLevel,
} from '../../content/building-upgrades';
import { formatNumberShortCN } from '../../content/format-number';
import type { BuildingDefinition, PerResource, ResourceId, StratumId } from '../../content/records';
import { RESOURCES } from '../../content/resources';
import { STRATA } from '../../content/strata';
import { checkUpgradeLevelUnlocked } from '../../content/unlocks';
import { quote } from '../../runtime/purchases';
import { useGameState } from '../../state/use-game-state';
import { Badge } from '../kit/Badge';
import { Icon } from '../kit/Icon';
import { IconLabel } from '../kit/IconLabel';
import { LabelValueRow } from '../kit/LabelValueRow';
import { LongPressButton } from '../kit/LongPressButton';
import { NumberInput } from '../kit/NumberInput';
import { SectionBox } from '../kit/SectionBox';
import { classNames } from '../kit/styles';
import { applyBonus } from './building-levels';
import { Income } from './Income';
import { estimateJobIncome } from './job-income';
import { getProductionBonusBreakdown } from './production-bonus';

interface BuildingProps {
  building: BuildingDefinition;
}

interface LevelProps extends BuildingProps {
  level: number;
}

/** Every level of a kind of building: how many stand there, what they do, and the way up and down. */
export function BuildingUpgradePanel({ building }: BuildingProps) {
  const { buildings, buildingUpgrades } = useGameState();
  const count = buildings[building.id] ?? 0;
  // A record from level to the number standing there. Its keys are whole numbers, which JavaScript
  // lists in rising order, so the rows run from the base level upwards; as keys come out as
  // strings, each is turned back into a number.
  const standing = getBuildingLevelDistribution(building.id, count, buildingUpgrades[building.id]);
  return (
    <SectionBox title="建筑升级" icon="ArrowUp" aside={`共 ${count} 座 · 长按批量`}>
      <div className="flex flex-col gap-2.5">
        {Object.keys(standing).map((level) => (
          <UpgradeLevelRow
            key={level}
            building={building}
            level={Number(level)}
            standing={standing[Number(level)] ?? 0}
          />
        ))}
      </div>
    </SectionBox>
  );
}

/**
 * The shape shared by the up and down buttons; each adds its own colours.
 */
const SQUARE = 'inline-flex size-10 shrink-0 items-center justify-center rounded-lg border';

/**
 * A level with none standing is still drawn, dimmed and marked as a preview, without buttons, so
 * that its effects and price can be read beforehand.
 */
function UpgradeLevelRow({ building, level, standing }: LevelProps & { standing: number }) {
  const game = useGameState();
  const actions = useGameActions();
  // How many a single press raises; each row has its own. The field holds what is typed between 1
  // and the number standing: with 7 there, "12" becomes 7, and an empty text or "0" becomes 1.
  const [typed, setTyped] = useState(1);

  const { id } = building;
  // Levels count from 0, so the row has one star more than this number. With a highest level of 2,
  // level 1 shows three stars, two of them gold.
  const highest = getMaxUpgradeLevel(id);
  const isHighest = level >= highest;
  // Asks about the level above this one. On the highest row there is no such level, which is why
  // the answer is used only together with isHighest.
  const { missingResources } = checkUpgradeLevelUnlocked(id, level + 1, game.epoch, game.techsUnlocked);
  // Used twice: as a line with a lock above the price, and as the title of the disabled button,
  // where it goes before the quote's own reason because it names the goods.
  const lockedBy =
    !isHighest && missingResources.length > 0
      ? `需要的输入资源尚未解锁：${missingResources.map((good) => RESOURCES[good].name).join('、')}`
      : undefined;
  // Asked without the typed number: changing that number neither enables nor disables the button.
  const answer = quoteUpgrade(id, level, game);
  // For a plain press. One building takes the single action, more take the batch; a long press
  // goes past this and sends the whole number standing.
  const upgrade = () => {
    if (typed > 1) actions.batchUpgradeBuilding(id, level, typed);
    else actions.upgradeBuilding(id, level);
  };
  return (
    <section className="rounded-lg border border-white/10 bg-white/3 p-3">
      <div
        className={classNames('flex min-h-10 flex-wrap items-center gap-x-2 gap-y-1', standing === 0 && 'opacity-60')}
      >
        <span className="flex" aria-hidden="true">
          {Array.from({ length: highest + 1 }, (_, star) => (
            <Icon
              // biome-ignore lint/suspicious/noArrayIndexKey: a star is nothing but its place.
              key={star}
              name="Star"
              size={12}
              className={star <= level ? 'fill-current text-gold' : 'text-caption/40'}
            />
          ))}
        </span>
        <h4 className="text-sm font-semibold text-parchment">{level === 0 ? '基础' : getLevelName(id, level)}</h4>
        {standing > 0 ? <b className="text-sm text-gold">×{standing}</b> : <Badge variant="info">预览</Badge>}
        {standing > 0 && (
          <span className="ml-auto flex items-center gap-1.5">
            {!isHighest && (
              <>
                <NumberInput
                  min={1}
                  max={standing}
                  title="指定升级数量"
                  aria-label="指定升级数量"
                  value={typed}
                  onType={(text) => setTyped(Math.min(standing, Math.max(1, Number.parseInt(text, 10) || 1)))}
                  className="w-16!"
                />
                <LongPressButton
                  variant="upgrade"
                  disabled={!answer.ok}
                  title={answer.ok ? `单击升${typed}座 / 长按全部` : (lockedBy ?? answer.reason)}
                  onClick={upgrade}
                  onLongPress={() => actions.batchUpgradeBuilding(id, level, standing)}
                  className={`${SQUARE} border-gain/50 bg-gain/10 text-gain`}
                >
                  <Icon name="ChevronUp" size={18} />
                </LongPressButton>
              </>
            )}
            {level > 0 && (
              <LongPressButton
                variant="downgrade"
                title="单击-1 / 长按全部"
                onClick={() => actions.downgradeBuilding(id, level)}
                onLongPress={() => actions.batchDowngradeBuilding(id, level, standing)}
                className={`${SQUARE} border-loss/50 bg-loss/10 text-loss`}
              >
                <Icon name="ChevronDown" size={18} />
              </LongPressButton>
            )}
          </span>
        )}
      </div>
      <LevelPreview building={building} level={level} />
      {!isHighest && (
        <div className="mt-2.5 flex flex-col gap-2 border-t border-white/10 pt-2.5">
          {lockedBy && (
            <IconLabel icon="Lock" className="text-warn">
              {lockedBy}
            </IconLabel>
          )}
          <UpgradeCostBlock building={building} level={level} />
        </div>
      )}
    </section>
  );
}

/**
 * A fixed width, so that the chips of both flows and the list of jobs begin at the same edge.
 */
const CAPTION = 'w-14 shrink-0 text-caption';

/**
 * Shows the level's recipe for one building, independent of how many stand there, and what its
 * jobs would earn.
 */
function LevelPreview({ building, level }: LevelProps) {
  const game = useGameState();
  const config = getBuildingEffectiveConfig(building, level);
  // The chips compare the levels as they are built; people live on what bonuses make of them.
  const atWork = applyBonus(config, getProductionBonusBreakdown(building, game).totalMultiplier);
  // One entry for each job the estimate returns, with its income and whether it belongs to the
  // owner. The number of places beside it is read from config, not from atWork.
  const incomes = Object.entries(estimateJobIncome(atWork, building, game.market, game.taxPolicies));
  // The sign and the colour go with the direction, as the amounts themselves carry no sign. "as
  // const" keeps the variants as literal types, which Badge needs, rather than plain strings.
  const flows = [
    { title: '产出', sign: '+', variant: 'success', amounts: config.output },
    { title: '输入/消耗', sign: '-', variant: 'danger', amounts: config.input },
  ] as const;
  // A direction without goods loses its whole row, caption included. Only if there are no jobs
  // either does the short text below stand in for everything.
  const filled = flows.filter(({ amounts }) => Object.keys(amounts).length > 0);
  if (filled.length + incomes.length === 0) return <p className="mt-1.5 text-caption">基础效果</p>;
  return (
    <div className="mt-1.5 flex flex-col gap-1.5">
      {filled.map(({ title, sign, variant, amounts }) => (
        <div key={title} className="flex items-baseline gap-2">
          <span className={CAPTION}>{title}</span>
          <span className="flex flex-wrap gap-1">
            {(Object.entries(amounts as PerResource) as [ResourceId, number][]).map(([good, amount]) => (
              <Badge key={good} variant={variant} icon={<Icon name={RESOURCES[good].icon} size={12} />}>
                {RESOURCES[good].name} {sign}
                {Number(amount.toFixed(3))}
              </Badge>
            ))}
          </span>
        </div>
      ))}
      {incomes.length > 0 && (
        <div className="flex items-baseline gap-2">
          <span className={CAPTION}>岗位</span>
          <span className="grid flex-1 gap-x-5 gap-y-1 sm:grid-cols-2">
            {incomes.map(([job, { income, isOwner }]) => (
              <LabelValueRow
                key={job}
                label={
                  <IconLabel icon={STRATA[job as StratumId].icon} className="whitespace-nowrap text-parchment">
                    {STRATA[job as StratumId].name} ×{config.jobs[job as StratumId]}
                    {isOwner && <Badge variant="primary">业主</Badge>}
                  </IconLabel>
                }
                value={<Income value={income} isOwner={isOwner} />}
              />
            ))}
          </span>
        </div>
      )}
    </div>
  );
}

/**
 * Prices the step from this level to the next for one building; the number typed in the row above
 * doesn't reach it.
 */
function UpgradeCostBlock({ building, level }: LevelProps) {
  const game = useGameState();
  // The price is looked up by the level to be reached, hence the plus one. Without a price the
  // block draws nothing.
  const cost = getUpgradePrice(building.id, level + 1, 0, game);
  if (!cost) return null;
  // The quote gets the whole cost, before the fee is split off below, so its silver is the sum to
  // pay and not just the fee.
  const price = quote(game, cost);
  // Silver is shown on a row of its own, so it must not turn up among the goods. A cost without
  // silver gives a fee of 0, and that row is left out.
  const { silver: fee = 0, ...rest } = cost;
  const goods = Object.entries(rest) as [ResourceId, number][];
  return (
    <>
      <p className="text-caption">
        <b className="text-parchment">升级所需资源</b>　需要一次性采购下列资源并支付银币，才能完成该档升级。
      </p>
      <div className="flex flex-wrap gap-1">
        {goods.map(([good, amount]) => {
          // Rounded down, so that the chip doesn't claim more than is there: 12.9 in stock reads
          // 12.
          const stock = Math.floor(game.resources[good] ?? 0);
          // Taken from the quote and not from the rounded stock, so the chip's colour follows the
          // same reckoning as the warning at the end.
          const isShort = price.missingGoods.includes(good);
          return (
            <Badge
              key={good}
              variant={isShort ? 'danger' : 'default'}
              icon={<Icon name={RESOURCES[good].icon} size={12} />}
              title={isShort ? `库存不足：拥有 ${stock}，需求 ${amount}` : `库存充足：${stock}`}
            >
              {RESOURCES[good].name} {formatNumberShortCN(amount)}
              <span className="font-normal opacity-75">
                ({formatNumberShortCN(stock)}/{formatNumberShortCN(amount)})
              </span>
            </Badge>
          );
        })}
      </div>
      {fee > 0 && <LabelValueRow label={<IconLabel icon="Coins">升级费</IconLabel>} value={formatNumberShortCN(fee)} />}
      <LabelValueRow
        label={<IconLabel icon="Coins">银币合计</IconLabel>}
        value={formatNumberShortCN(Math.ceil(price.silver))}
        valueClass={price.missing ? 'text-loss' : 'text-gain'}
      />
      {price.missing && <p className="text-loss">库存或银币不足。</p>}
    </>
  );
}
