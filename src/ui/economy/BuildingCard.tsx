import { memo } from 'react';
import { useGameActions } from '../../actions/use-game-actions';
import { formatNumberShortCN } from '../../content/format-number';
import type { BuildingId } from '../../content/records';
import { RESOURCES } from '../../content/resources';
import { STRATA } from '../../content/strata';
import { getBuildingImage } from '../kit/asset-paths';
import { Button } from '../kit/Button';
import { Card } from '../kit/Card';
import { formatChange, formatCount } from '../kit/format';
import { Icon } from '../kit/Icon';
import { IconButton } from '../kit/IconButton';
import { Meter } from '../kit/Meter';
import { classNames } from '../kit/styles';
import { Tooltip } from '../kit/Tooltip';
import { useScreen } from '../screen/screen-state';
import { BuildingTooltip } from './BuildingTooltip';
import { type BuildCardView, isSameView, type JobRow, type OutputRow } from './build-cards';
import { getBuildingIcon } from './build-list';
import { toneOfStaffing } from './employment';

interface BuildingCardProps {
  view: BuildCardView;
  isPinned: boolean;
  /** The same function for the card's whole life. */
  onTogglePin(id: BuildingId): void;
}

/** The country's figures light and grey the buttons of all cards: only under the pointer does that take its time. */
const CARD_BUTTON = 'w-full gap-0.5! px-0! not-hover:transition-none max-md:min-h-10';

/** "11.2万": a longer price needs the coin's room, or it pushes the plus sign out of the button. */
const PRICE_BESIDE_COIN = 5;

/** The picture's place at the top of a card. */
export const PICTURE_BAND = 'aspect-8/5 max-md:aspect-4/3';

/** Around an icon that lies on the picture. */
const ON_PICTURE = 'absolute [&>svg]:box-content [&>svg]:rounded-full [&>svg]:bg-ink/75 [&>svg]:p-[0.1875rem]';

/** One kind of building in the grid: what stands, how it runs, and the next one to buy. */
export const BuildingCard = memo(
  ({ view, isPinned, onTogglePin }: BuildingCardProps) => {
    const { building, count, silverCost, affordable, canUpgrade, jobs, outputs } = view;
    const { id, name, visual } = building;
    const { buyBuilding, sellBuilding } = useGameActions();
    const { openSheet } = useScreen();
    const price = formatNumberShortCN(silverCost);
    const picture = getBuildingImage(id);
    return (
      <Tooltip beside className="block h-full" content={<BuildingTooltip building={building} />}>
        <Card
          hover
          padding="none"
          variant={count > 0 ? 'default' : 'plot'}
          data-building-id={id}
          className="group relative flex h-full flex-col"
        >
          <button
            type="button"
            onClick={() => openSheet('building', building)}
            className="relative flex flex-1 cursor-pointer flex-col items-center gap-1 rounded-t-xl px-1 pb-1.5 -outline-offset-2"
          >
            <span
              className={classNames(
                PICTURE_BAND,
                'relative -mx-1 self-stretch overflow-hidden rounded-t-[0.6875rem] bg-ink/50',
              )}
            >
              {picture && (
                <img
                  src={picture}
                  alt=""
                  loading="lazy"
                  // What tells the building apart stands right of the middle, on the ground.
                  className={classNames(
                    'size-full origin-[66%_75%] scale-130 object-cover object-[66%] max-md:scale-115',
                    count === 0 && 'opacity-55 grayscale',
                  )}
                />
              )}
              <span
                className={classNames(
                  visual.text,
                  picture ? `${ON_PICTURE} bottom-0.5 left-0.75` : 'absolute inset-0 flex items-center justify-center',
                )}
              >
                <Icon name={getBuildingIcon(building)} size={picture ? 12 : 26} />
              </span>
            </span>
            <span
              className={classNames(
                // The longest names take two lines, of equal length.
                '-mx-1 self-stretch text-center text-xs leading-tight font-semibold text-balance',
                count > 0 ? 'text-parchment' : 'text-parchment-dim',
              )}
            >
              {name}
            </span>
            {/* The place of the figures stays free while nothing stands: the buttons don't slip away under a second press. */}
            <span className={classNames('flex w-full flex-col items-center gap-1', count === 0 && 'invisible')}>
              <span className="text-base leading-none font-bold text-white">×{formatCount(count)}</span>
              {jobs.length > 0 && (
                <span className="mt-0.5 flex w-full flex-col gap-1">
                  {jobs.map((row) => (
                    <Staffing key={row.job} {...row} />
                  ))}
                </span>
              )}
              {outputs.length > 0 && (
                <span className="flex flex-wrap justify-center gap-x-1.5">
                  {outputs.map((row) => (
                    <Output key={row.resource} {...row} />
                  ))}
                </span>
              )}
            </span>
          </button>
          <IconButton
            compact
            icon="Star"
            size={12}
            label={isPinned ? `取消收藏 ${name}` : `收藏 ${name}`}
            title={isPinned ? '取消收藏' : '收藏置顶'}
            aria-pressed={isPinned}
            onClick={() => onTogglePin(id)}
            className={classNames(
              ON_PICTURE,
              '-top-1 -left-1',
              isPinned
                ? 'text-gold! [&>svg]:fill-current'
                : 'opacity-0 group-hover:opacity-100 focus-visible:opacity-100 [@media(hover:none)]:opacity-80',
            )}
          />
          {canUpgrade && (
            <IconButton
              compact
              icon="ArrowUp"
              size={12}
              label="可升级"
              onClick={() => openSheet('building', building, { scrollToUpgrade: true })}
              // What pulses is drawn apart from the page, and so is all that is drawn after it and touches it. Above the
              // other cards it leaves them together.
              className={classNames(ON_PICTURE, '-top-1 -right-1 z-1 animate-pulse text-gain!')}
            />
          )}
          <div className="flex flex-col gap-1 p-1">
            <Button
              size="xs"
              variant={affordable ? 'success' : 'secondary'}
              disabled={!affordable}
              title={`建造: ${silverCost.toFixed(0)} 银币`}
              onClick={() => buyBuilding(id)}
              className={`${CARD_BUTTON} disabled:opacity-80!`}
            >
              <Icon name="Plus" size={12} />
              {/* As wide as it is, or nothing in a narrow card. A container query would cost much more: one for each card. */}
              {price.length <= PRICE_BESIDE_COIN && (
                <Icon name="Coins" size={12} className="max-w-[clamp(0px,(100%-4.125rem)*999,0.75rem)] shrink-0" />
              )}
              <span className={classNames(!affordable && 'text-loss')}>{price}</span>
            </Button>
            {count > 0 ? (
              <Button size="xs" variant="quiet" title="拆除" onClick={() => sellBuilding(id)} className={CARD_BUTTON}>
                <Icon name="Minus" size={12} />
                拆除
              </Button>
            ) : (
              // Else a double press on the first purchase would tear down what it has built.
              <span className="min-h-8 max-md:min-h-10" />
            )}
          </div>
        </Card>
      </Tooltip>
    );
  },
  (one, next) => one.isPinned === next.isPinned && isSameView(one.view, next.view),
);

function Staffing({ job, assigned, required }: JobRow) {
  const { name, icon } = STRATA[job];
  const share = required > 0 ? assigned / required : 0;
  return (
    <span title={`${name}: ${Math.round(assigned)}/${Math.round(required)}`} className="flex flex-col gap-0.5">
      <span className="flex items-center justify-between gap-px text-2xs leading-none tracking-tight whitespace-nowrap text-caption">
        {/* In a narrow card the figures come first. */}
        <Icon name={icon ?? 'User'} size={11} className="min-w-0" />
        {`${formatCount(Math.round(assigned))}/${formatCount(Math.round(required))}`}
      </span>
      <Meter label={name} value={share} tone={toneOfStaffing(share)} className="h-1" />
    </span>
  );
}

function Output({ resource, each, actual, reductions }: OutputRow) {
  const { name, icon, color } = RESOURCES[resource];
  const text = formatChange(actual);
  const title = `${name} - 单个产出: ${Number(each.toFixed(2))} / 实际总产出: ${actual.toFixed(1)}`;
  return (
    <span
      title={reductions ? `${title}，减产原因: ${reductions}` : title}
      className={classNames(
        'inline-flex items-center gap-0.5 text-2xs font-semibold whitespace-nowrap',
        text === '0' ? 'text-loss' : 'text-parchment',
      )}
    >
      <Icon name={icon} size={11} className={classNames('shrink-0', color)} />
      {text}
    </span>
  );
}
