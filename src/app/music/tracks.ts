import { MUSIC_DIRECT_HOSTS } from '../deployment';
import { PIECES, type Piece } from './composer';

export interface MusicTrack {
  name: string;
  /** An address, or a piece that the game plays itself. */
  source: string | Piece;
}

export const OWN_TRACKS: readonly MusicTrack[] = PIECES.map((piece) => ({ name: piece.name, source: piece }));

/** Other sites often forbid pages to read their files; a proxy before the address may help. */
function chooseRequestAddress(address: string, proxyPrefix: string): string {
  const isDirect = MUSIC_DIRECT_HOSTS.some((host) => address.toLowerCase().includes(`${host.toLowerCase()}/`));
  if (isDirect || !proxyPrefix) return address;
  return proxyPrefix + (proxyPrefix.includes('raw?url=') ? encodeURIComponent(address) : address);
}

/** A proxy may wrap the list in text of its own. */
export function parseTrackListText(text: string): unknown {
  try {
    return JSON.parse(text.slice(text.indexOf('['), text.lastIndexOf(']') + 1));
  } catch {
    return null;
  }
}

function readTrackList(list: unknown): MusicTrack[] {
  if (!Array.isArray(list) || list.length === 0) throw new Error('tracks.json 为空或格式不正确');
  const tracks = list.flatMap((entry) =>
    typeof entry?.url === 'string' && entry.url
      ? [{ name: String(entry.name || entry.title || 'Unknown'), source: encodeURI(entry.url) }]
      : [],
  );
  if (tracks.length === 0) throw new Error('tracks.json 中没有可用的 url');
  return tracks;
}

export async function fetchTrackList(address: string, proxyPrefix: string): Promise<MusicTrack[]> {
  const answer = await fetch(chooseRequestAddress(address, proxyPrefix), { cache: 'no-store' });
  if (!answer.ok) throw new Error(`HTTP ${answer.status}`);
  const isJson = answer.headers.get('Content-Type')?.includes('application/json');
  const list = isJson ? await answer.json() : parseTrackListText(await answer.text());
  if (list === null) throw new Error('无法解析 tracks.json（可能被代理包了一层文本）');
  return readTrackList(list);
}
