/** The part after the last "/", without its last extension. */
export function fileStem(path: string): string {
  return path.slice(path.lastIndexOf('/') + 1).replace(/\.[^.]*$/, '');
}

const byStem = (files: Record<string, string>): Readonly<Record<string, string>> =>
  Object.fromEntries(Object.entries(files).map(([path, address]) => [fileStem(path), address]));

/** The addresses of the pictures that the game has, by the id of what they show. */
export const BUILDING_IMAGES = byStem(
  import.meta.glob<string>('../../assets/images/buildings/*.webp', { eager: true, import: 'default', query: '?url' }),
);
export const EVENT_IMAGES = byStem(
  import.meta.glob<string>('../../assets/images/events/*.webp', { eager: true, import: 'default', query: '?url' }),
);
export const BACKGROUND_IMAGES = byStem(
  import.meta.glob<string>('../../assets/images/backgrounds/*.webp', { eager: true, import: 'default', query: '?url' }),
);

/** The enlightenment has a picture outside the numbering, so later eras use the number below their own. */
const EPOCH_BACKGROUND_FILES: readonly string[] = [
  'bg_era_0_stone.webp',
  'bg_era_1_bronze.webp',
  'bg_era_2_classical.webp',
  'bg_era_3_feudal.webp',
  'bg_era_4_exploration.webp',
  'bg_enlightenment.webp',
  'bg_era_5_steam.webp',
  'bg_era_6_electric.webp',
  'bg_era_7_atomic.webp',
  'bg_era_8_information.webp',
];

const lookUp = (images: Readonly<Record<string, string>>, id: string): string | undefined =>
  Object.hasOwn(images, id) ? images[id] : undefined;

/** Nothing when there is no picture: the screen shows its icon instead, and asks for no file. */
export const getBuildingImage = (id: string): string | undefined => lookUp(BUILDING_IMAGES, id);
export const getEventImage = (id: string): string | undefined => lookUp(EVENT_IMAGES, id);
export const getBackgroundImage = (stem: string): string | undefined => lookUp(BACKGROUND_IMAGES, stem);

export function getEpochBackground(epoch: number): string | undefined {
  return getBackgroundImage(fileStem(EPOCH_BACKGROUND_FILES[epoch] ?? 'bg_era_0_stone.webp'));
}

/** The full address of a file that lies beside the page. */
export function resolveAssetPath(path = ''): string {
  const file = path.replace(/^\/+/, '');
  if (typeof window === 'undefined') return `./${file}`;
  const { pathname, origin } = window.location;
  const lastSegment = pathname.slice(pathname.lastIndexOf('/') + 1);
  // A last segment with a dot is the page's own file; any other names a folder.
  const folder = lastSegment.includes('.') ? pathname.slice(0, -lastSegment.length) : `${pathname}/`;
  return new URL(`${folder}/`.replace(/\/+/g, '/') + file, origin).href;
}
