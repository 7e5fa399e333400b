/*
 * Shows the era, the date, the treasury and the population in one row, which wraps on narrow
 * pages. Each part reads just the game values that it draws. Most presses open a dialog through
 * the screen state, while the population goes through the store. Where the page is too narrow for
 * the side panels, buttons for them join the row.
 */
import { getEpochTheme } from '../../app/epoch-themes';
import { getCalendarDate } from '../../content/calendar';
import { EPOCHS } from '../../content/epochs';
import { formatNumberShortCN } from '../../content/format-number';
import { PRODUCT_NAME } from '../../platform/product';
import { useGameStore, useGameValue } from '../../state/use-game-state';
import { AnimatedNumber } from '../kit/AnimatedNumber';
import { Button } from '../kit/Button';
import { Icon } from '../kit/Icon';
import { IconButton } from '../kit/IconButton';
import { SIDE_PANELS } from './dialogs';
import { useScreen } from './screen-state';
import { TreasuryButton } from './TreasuryButton';
import { useMinWidth } from './use-min-width';

/**
 * Keyed by the season's name as getCalendarDate gives it. A name that isn't here gets the
 * 'Calendar' icon.
 */
const SEASON_ICONS: Readonly<Record<string, string>> = { 春: 'Leaf', 夏: 'Sun', 秋: 'Wind', 冬: 'Snowflake' };

/**
 * toReversed makes a copy. Reversing in place would also turn round the panels in the left column,
 * which draws from the same array.
 */
const PANEL_BUTTONS = SIDE_PANELS.toReversed();

/** Where the country stands: its era, the date, the treasury and the people. On phones the figures get a line of their own. */
export function TopStatusBar() {
  const screen = useScreen();
  // Two separate limits: below 1024 the buttons show, and below 768 they carry the tutorial mark
  // as well. At 900px they are there without the mark, at 600px with it, and at 1200px there are
  // none.
  const hasLeftColumn = useMinWidth(768);
  const hasPanelButtons = !useMinWidth(1024);
  return (
    <div className="-m-1 flex min-w-0 flex-1 items-center gap-2 overflow-x-auto p-1 [scrollbar-width:none] max-md:flex-wrap">
      <Era />
      <CalendarButton />
      <div className="flex gap-2 max-md:order-last max-md:basis-full max-sm:gap-1">
        <TreasuryButton />
        <PopulationButton />
        <IconButton icon="Scroll" label="历年政府工作报告" onClick={() => screen.open('reportHistory')} />
      </div>
      {hasPanelButtons && (
        <div className="ml-auto flex gap-1.5">
          {PANEL_BUTTONS.map(({ panel, title, label, icon, mark }) => (
            <Button
              key={panel}
              variant="plain"
              size="sm"
              title={title}
              // The panel itself, where it stands beside the tab area.
              data-tutorial={hasLeftColumn ? undefined : mark}
              icon={<Icon name={icon} size={16} className="text-gold" />}
              onClick={() => screen.open(panel)}
              // Narrow pages have room for the words only below the icons.
              className="max-[56rem]:w-10 max-[56rem]:flex-col max-[56rem]:gap-0.5! max-[56rem]:px-0 max-[56rem]:text-2xs max-[56rem]:leading-none"
            >
              {label}
            </Button>
          ))}
        </div>
      )}
    </div>
  );
}

function Era() {
  // An epoch without an entry in EPOCHS takes the name of the first one. The icon doesn't share
  // this fallback, as getEpochTheme is given the number as it is.
  const epoch = useGameValue((game) => game.epoch);
  return (
    <div className="flex shrink-0 items-center gap-2 pr-1">
      <img src="./logo.png" alt="Logo" className="size-8 max-sm:hidden" />
      <div className="leading-tight">
        <h1 className="text-2xs leading-none tracking-widest text-caption uppercase max-sm:hidden">{PRODUCT_NAME}</h1>
        <p className="font-display text-base leading-tight font-bold text-gold-bright xl:text-lg">
          <span aria-hidden="true">{getEpochTheme(epoch).icon}</span> {(EPOCHS[epoch] ?? EPOCHS[0])?.name}
        </p>
      </div>
    </div>
  );
}

function CalendarButton() {
  const screen = useScreen();
  // The date is worked out inside the selector, which hands on only the three fields used: year
  // and season for the label, formatted for the tooltip.
  const { year, season, formatted } = useGameValue((game) => {
    const { year, season, formatted } = getCalendarDate(game.daysElapsed);
    return { year, season, formatted };
  });
  return (
    <Button variant="plain" size="sm" title={formatted} onClick={() => screen.open('empireScene')}>
      <Icon name={SEASON_ICONS[season] ?? 'Calendar'} size={16} className="text-accent" />
      {year}年 · {season}
    </Button>
  );
}

function PopulationButton() {
  // The store's loadCount is the key of AnimatedNumber: when it changes, the number is mounted
  // anew and doesn't run on from the population shown before. The detail view is opened by a flag
  // in the store and not by screen.open, unlike the calendar and the reports.
  const store = useGameStore();
  // Both figures come from one selector. Only the population is animated, while the limit behind
  // the slash is plain text in the same short format.
  const { population, maxPop } = useGameValue((game) => ({ population: game.population, maxPop: game.maxPop }));
  return (
    <Button
      variant="plain"
      size="sm"
      title="人口"
      onClick={() => store.setPopulationDetailView(true)}
      className="max-md:flex-1 max-sm:gap-1 max-sm:px-1.5"
    >
      <Icon name="Users" size={18} className="shrink-0 text-info" />
      <span className="sr-only">人口</span>
      <AnimatedNumber
        key={store.loadCount}
        value={population}
        format={formatNumberShortCN}
        fixedWidth
        className="text-base font-bold text-white"
      />
      <span className="text-xs font-normal text-caption">/ {formatNumberShortCN(maxPop)}</span>
    </Button>
  );
}
