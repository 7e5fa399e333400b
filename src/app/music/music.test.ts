// @vitest-environment happy-dom
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { eventually } from '../../testing/eventually';
import { parseMusicLink } from './links';
import type { MusicControls } from './player';

const answer = vi.fn();
/** An element that plays whatever it is given, unless its address has "broken" in it. */
class FakeAudio extends EventTarget {
  src = '';
  volume = 1;
  paused = true;
  currentTime = 0;
  error = null;
  /**
   * paused changes at once, but the event follows in a microtask, after play() has returned, and
   * goes by the address that src holds then.
   */
  async play() {
    this.paused = false;
    queueMicrotask(() => this.dispatchEvent(new Event(this.src.includes('broken') ? 'error' : 'playing')));
  }
  pause() {
    this.paused = true;
  }
  removeAttribute() {}
}

let player: MusicControls;
let audio: FakeAudio;

async function open(list: unknown, proxy = ''): Promise<void> {
  // The addresses from the environment are read while modules load, so each test needs fresh ones,
  // imported after beforeEach has set its stubs.
  vi.resetModules();
  // Text goes out as it is, anything else as JSON. The one Response serves every request until the
  // next open, and its body can be read only once.
  answer.mockResolvedValue(typeof list === 'string' ? new Response(list) : Response.json(list));
  const { createMusicPlayer } = await import('./player');
  player = createMusicPlayer();
  audio = (window as unknown as { __giteeAudio: FakeAudio }).__giteeAudio;
  await player.loadTrackList(proxy);
}

beforeEach(() => {
  vi.spyOn(console, 'warn').mockReturnValue();
  vi.stubGlobal('Audio', FakeAudio);
  vi.stubGlobal('fetch', answer);
  vi.stubEnv('VITE_MUSIC_TRACKS_URL', 'https://cdn.example/我 的/tracks.json');
  vi.stubEnv('VITE_MUSIC_DIRECT_HOSTS', 'raw.example');
  localStorage.clear();
});
// A test that opens no player closes the previous one again, or none at all when it runs alone,
// hence the question mark.
afterEach(() => {
  player?.close();
  vi.unstubAllGlobals();
  vi.unstubAllEnvs();
});

const THREE = ['a', 'b', 'c'].map((name) => ({ name, url: `https://cdn.example/${name}.mp3` }));

describe('a list of tracks', () => {
  // A title stands in for a name, entries without an address are dropped, and an entry without
  // either name becomes "Unknown".
  it('is read as far as it can be used, even when a proxy talks before it', async () => {
    const entries = [
      { title: '山歌', url: 'https://cdn.example/山 歌.mp3' },
      { name: 'no address' },
      null,
      { url: 'x' },
    ];
    await open(`result: ${JSON.stringify(entries)} end`);
    expect(player.values.getState().tracks).toEqual([
      { name: '山歌', source: 'https://cdn.example/%E5%B1%B1%20%E6%AD%8C.mp3' },
      { name: 'Unknown', source: 'x' },
    ]);
  });

  // A prefix that ends in "=" takes the address as an encoded query value; one that ends in a
  // slash takes it unchanged.
  it.each([
    [
      'https://p.example/raw?url=',
      `https://p.example/raw?url=${encodeURIComponent('https://cdn.example/我 的/tracks.json')}`,
    ],
    ['https://p.example/', 'https://p.example/https://cdn.example/我 的/tracks.json'],
    ['', 'https://cdn.example/我 的/tracks.json'],
  ])('is asked for through the proxy "%s"', async (proxy, address) => {
    await open(THREE, proxy);
    expect(answer.mock.lastCall?.[0]).toBe(address);
  });

  // Text without a list, an object, an empty list and a list with no usable entry all end alike:
  // no tracks, and a message.
  it.each([['nothing'], [{}], [[]], [[{ name: 'a' }]]])('says so when it is %j', async (list) => {
    await open(list);
    expect(player.values.getState()).toMatchObject({
      tracks: [],
      message: expect.stringContaining('加载 tracks.json 失败'),
    });
  });
});

describe('playing', () => {
  // One step back from 0 wraps round to 2, the last of three. The step isn't awaited, so the check
  // is repeated until it holds.
  it('steps back through the list, past its start', async () => {
    await open(THREE);
    await player.playTrackAt(0);
    player.playPreviousTrack();
    await eventually(() => expect(player.values.getState().index).toBe(2));
    expect(audio.src).toBe('https://cdn.example/c.mp3');
  });

  // With a single broken track the next one is the same again, and skipping could go on for ever.
  // The 20 ms give such a loop time to show itself.
  it('stops asking when no track can be loaded', async () => {
    await open([{ name: 'a', url: 'broken' }]);
    const play = vi.spyOn(audio, 'play');
    await eventually(() => expect(player.values.getState().message).toBe('音频加载失败，已自动切到下一首'));
    await new Promise((done) => setTimeout(done, 20));
    expect(play.mock.calls.length).toBeLessThan(3);
  });

  // Missing or unreadable values give 0.6 and others are held between 0 and 1. A stored "0" must
  // stay 0, though it is as falsy as a missing number.
  it.each([
    [null, 0.6],
    ['loud', 0.6],
    ['1.7', 1],
    ['-2', 0],
    ['0', 0],
  ])('takes the stored volume %s as %s', async (stored, volume) => {
    if (stored !== null) localStorage.setItem('music:giteeVolume', stored);
    await open(THREE);
    expect(audio.volume).toBe(volume);
  });

  // Muting silences the element, and setting a volume has to lift the stored mute too, or the next
  // start would be silent again.
  it('is heard again when the player turns the volume up', async () => {
    localStorage.setItem('music:giteeMuted', '1');
    await open(THREE);
    expect(audio.volume).toBe(0);
    player.setVolume(0.4);
    expect(audio.volume).toBe(0.4);
    expect([localStorage.getItem('music:giteeVolume'), localStorage.getItem('music:giteeMuted')]).toEqual(['0.4', '0']);
  });
});

// Digits alone keep the host and type of the link shown now. A link without an id gives null, as
// does text that URL refuses.
it.each([
  ['https://m.example/program?id=5', { host: 'm.example', type: 'djradio', id: '5' }],
  ['https://m.example/#/playlist?id=6&x=1', { host: 'm.example', type: 'playlist', id: '6' }],
  ['https://m.example/song', null],
  ['77', { host: 'old.example', type: 'album', id: '77' }],
  ['not a link', null],
])('reads the pasted link %s', (text, link) => {
  expect(parseMusicLink(text, { host: 'old.example', type: 'album', id: '1' })).toEqual(link);
});
