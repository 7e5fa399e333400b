import { byStem, findPicture } from './picture-files';

/** The addresses of the pictures that the game has, by the id of what they show. */
export const BUILDING_IMAGES = byStem(
  import.meta.glob<string>('../../assets/images/buildings/*.webp', { eager: true, import: 'default', query: '?url' }),
);
export const EVENT_IMAGES = byStem(
  import.meta.glob<string>('../../assets/images/events/*.webp', { eager: true, import: 'default', query: '?url' }),
);

/** Nothing when there is no picture: the screen shows its icon instead, and asks for no file. */
export const getBuildingImage = (id: string): string | undefined => findPicture(BUILDING_IMAGES, id);
export const getEventImage = (id: string): string | undefined => findPicture(EVENT_IMAGES, id);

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
