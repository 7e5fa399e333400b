import { MUSIC_DEFAULT_LINK } from '../deployment';

/** What the player of an outside music service shows. */
interface MusicLink {
  host: string;
  type: 'playlist' | 'album' | 'djradio' | 'artist' | 'song';
  id: string;
}

const WORDS: readonly [string, MusicLink['type']][] = [
  ['playlist', 'playlist'],
  ['album', 'album'],
  ['djradio', 'djradio'],
  ['program', 'djradio'],
  ['artist', 'artist'],
];

/** The service's numbers for what its embedded page plays. It plays no artists. */
const EMBED_TYPES: Partial<Record<MusicLink['type'], number>> = { playlist: 0, album: 1, song: 2, djradio: 4 };

/** Reads a pasted link. Digits alone are another id of what is shown now. */
export function parseMusicLink(text: string, shown: MusicLink | null): MusicLink | null {
  if (/^\d+$/.test(text)) return shown && { ...shown, id: text };
  // The service's own links carry their query behind a "#".
  let address: URL;
  try {
    address = new URL(text.replace('/#/', '/'));
  } catch {
    console.warn('Invalid URL');
    return null;
  }
  const id = address.searchParams.get('id');
  const type = WORDS.find(([word]) => text.includes(word))?.[1] ?? 'song';
  return id ? { host: address.host, type, id } : null;
}

export const DEFAULT_LINK = MUSIC_DEFAULT_LINK ? parseMusicLink(MUSIC_DEFAULT_LINK, null) : null;

export const EMBED_HEIGHT = 430;

/** On the publisher's service where one was named, else on the one that the player's own link leads to. */
export function getEmbedAddress({ host, type, id }: MusicLink): string | null {
  const embedType = EMBED_TYPES[type];
  if (embedType === undefined) return null;
  const query = new URLSearchParams({ type: String(embedType), id, auto: '1', height: String(EMBED_HEIGHT) });
  return `https://${DEFAULT_LINK?.host ?? host}/outchain/player?${query}`;
}
