/** The size of a saved text, and how the player reads it. */
export interface SaveSizeInfo {
  bytes: number;
  kb: string;
  mb: string;
  display: string;
}

const KB = 1024;
const MB = 1_048_576;

export const formatBytes = (bytes: number): string =>
  bytes > MB ? `${(bytes / MB).toFixed(2)}MB` : `${(bytes / KB).toFixed(1)}KB`;

/** Most of a save is ASCII; the rest needs a little more than one byte a character. */
export function estimateSaveSize(text: unknown): SaveSizeInfo {
  if (typeof text !== 'string') return { bytes: 0, kb: '0', mb: '0', display: '0KB' };
  const bytes = Math.ceil(text.length * 1.02);
  return { bytes, kb: (bytes / KB).toFixed(1), mb: (bytes / MB).toFixed(2), display: formatBytes(bytes) };
}

/** Of all parts together. */
export const sumSizes = (sizes: Readonly<Record<string, number>>): number =>
  Object.values(sizes).reduce((total, size) => total + size, 0);
