/** In px of the viewport. */
export interface Box {
  top: number;
  left: number;
  width: number;
  height: number;
}

type Size = Pick<Box, 'width' | 'height'>;
type Side = 'bottom' | 'top' | 'right' | 'left';

/**
 * Kept both between card and target and between card and page edge, which is why a side must have
 * twice this to spare before it fits.
 */
const MARGIN = 16;
/** The order in which they are tried. */
const SIDES: readonly Side[] = ['bottom', 'top', 'right', 'left'];

/** Where a card stands that explains something on the page: beside it where there is room, and never over it if possible. */
export function placeCard(card: Size, target: Box | null, page: Size, wish?: Side): Pick<Box, 'top' | 'left'> {
  if (!target) return { top: (page.height - card.height) / 2, left: (page.width - card.width) / 2 };
  // What remains on each side once the card is there, margins not counted; negative where it is
  // too large. For a tab at top 690 with height 50 on a page of 740, a card of 200 leaves -200
  // below and 490 above, so it goes above.
  const room: Record<Side, number> = {
    bottom: page.height - target.top - target.height - card.height,
    top: target.top - card.height,
    right: page.width - target.left - target.width - card.width,
    left: target.left - card.width,
  };
  // The whole strip beside the target, with the card's size added back, to compare the sides when
  // none fits.
  const free: Record<Side, number> = {
    bottom: room.bottom + card.height,
    top: room.top + card.height,
    right: room.right + card.width,
    left: room.left + card.width,
  };
  const fits = (side: Side): boolean => room[side] >= 2 * MARGIN;
  // Strictly greater, so that on a tie the side earlier in SIDES stays.
  const widest = SIDES.reduce((best, side) => (free[side] > free[best] ? side : best));
  const chosen = wish && fits(wish) ? wish : (SIDES.find(fits) ?? widest);
  // Pushing a card back inside the page can move it over the target, so the other sides follow as
  // substitutes.
  const places = [chosen, ...SIDES].map((side) => keepInside(placeAt(side, card, target), card, page));
  // If each of the places covers the target, the chosen side's is taken.
  return places.find((place) => !overlaps({ ...place, ...card }, target)) ?? (places[0] as (typeof places)[number]);
}

/**
 * Centres the card on the target along both axes, then replaces the one that leads away from it.
 */
function placeAt(side: Side, card: Size, target: Box): Pick<Box, 'top' | 'left'> {
  const middle = {
    top: target.top + (target.height - card.height) / 2,
    left: target.left + (target.width - card.width) / 2,
  };
  if (side === 'top') return { ...middle, top: target.top - card.height - MARGIN };
  if (side === 'bottom') return { ...middle, top: target.top + target.height + MARGIN };
  if (side === 'left') return { ...middle, left: target.left - card.width - MARGIN };
  return { ...middle, left: target.left + target.width + MARGIN };
}

function keepInside({ top, left }: Pick<Box, 'top' | 'left'>, card: Size, page: Size): Pick<Box, 'top' | 'left'> {
  // A card centred on a target 60 wide at left 0 would start at -130 and is moved to 16.
  const clamp = (at: number, size: number, limit: number) => Math.min(Math.max(at, MARGIN), limit - size - MARGIN);
  return { top: clamp(top, card.height, page.height), left: clamp(left, card.width, page.width) };
}

/**
 * Strict comparisons: boxes that merely touch don't overlap.
 */
const overlaps = (one: Box, other: Box): boolean =>
  one.left < other.left + other.width &&
  other.left < one.left + one.width &&
  one.top < other.top + other.height &&
  other.top < one.top + one.height;
