/** The part after the last "/", without its last extension. */
export function fileStem(path: string): string {
  return path.slice(path.lastIndexOf('/') + 1).replace(/\.[^.]*$/, '');
}

/** Addresses of picture files, by what the files are named after. */
type PictureTable = Readonly<Record<string, string>>;

export const byStem = (files: Record<string, string>): PictureTable =>
  Object.fromEntries(Object.entries(files).map(([path, address]) => [fileStem(path), address]));

export const findPicture = (pictures: PictureTable, id: string): string | undefined =>
  Object.hasOwn(pictures, id) ? pictures[id] : undefined;
