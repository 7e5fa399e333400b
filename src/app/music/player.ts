/*
 * Plays one track at a time through a single audio element and keeps what the screen shows in a
 * small store. Loading a list replaces the tracks and starts one picked by pickOne; when a track
 * ends or fails, the element's events ask for the next. The element's play and pause events set
 * isPlaying, and a subscription carries volume and mute from the store to the element and to
 * storage. Recording a piece takes time, so each request takes a number and gives way if a newer
 * one has come.
 */
import { createStore, type StoreApi } from 'zustand/vanilla';
import { pickOne } from '../../platform/dice';
import { clampFinite } from '../../platform/numbers';
import { readStored, writeStored } from '../../platform/storage';
import { MUSIC_TRACK_LIST_URL } from '../deployment';
import { recordPiece } from './composer';
import { fetchTrackList, type MusicTrack, OWN_TRACKS } from './tracks';

const VOLUME_KEY = 'music:giteeVolume';
const MUTED_KEY = 'music:giteeMuted';
const MUSIC_DEFAULT_VOLUME = 0.6;

const PLAY_REFUSED = '播放失败（可能是浏览器/安卓限制自动播放），请点播放按钮';
const RESUME_REFUSED = '播放失败：请在移动端点击一次播放按钮';
const LIST_FAILED =
  '加载 tracks.json 失败：常见原因是跨域(CORS)或代理返回异常。若你使用的是 Gitee raw，请保留 CORS 代理；若使用 jsDelivr/GitHub raw，一般不需要代理。';

interface MusicValues {
  tracks: readonly MusicTrack[];
  /** -1 while nothing has played. */
  index: number;
  isPlaying: boolean;
  /** Empty when there is nothing to say. */
  message: string;
  /** 0 to 1. */
  volume: number;
  isMuted: boolean;
}

export interface MusicControls {
  values: StoreApi<MusicValues>;
  loadTrackList(proxyPrefix: string): Promise<void>;
  playTrackAt(index: number): Promise<void>;
  /** Any track, perhaps the same again. */
  playNextTrack(): void;
  playPreviousTrack(): void;
  togglePlayback(): void;
  setVolume(volume: number): void;
  setMuted(isMuted: boolean): void;
  close(): void;
}

/** Plays the game's own music, or the tracks of a list that the publisher has named. */
export function createMusicPlayer(): MusicControls {
  const values = createStore<MusicValues>(() => ({
    tracks: [],
    index: -1,
    isPlaying: false,
    message: '',
    volume: clampFinite(Number.parseFloat(readStored(VOLUME_KEY) ?? ''), 0, 1, MUSIC_DEFAULT_VOLUME),
    isMuted: readStored(MUTED_KEY) === '1',
  }));
  const audio = new Audio();
  audio.preload = 'auto';
  Object.assign(window, { __giteeAudio: audio });
  const stopped = new AbortController();
  const { signal } = stopped;
  /** Counts the tracks that were asked for: only the last one is played. */
  let turn = 0;
  let failures = 0;
  // The address last given to the element, kept so that a recorded piece can be released when
  // another track replaces it. For a plain address the release does nothing.
  let recording = '';

  const applyVolume = ({ volume, isMuted }: MusicValues) => {
    // Muting leaves the stored volume alone, so the old loudness comes back afterwards.
    audio.volume = isMuted ? 0 : volume;
  };
  applyVolume(values.getState());
  const say = (message: string) => values.setState({ message });

  const controls: MusicControls = {
    values,
    async loadTrackList(proxyPrefix) {
      say('');
      let tracks: readonly MusicTrack[] = OWN_TRACKS;
      try {
        if (MUSIC_TRACK_LIST_URL) tracks = await fetchTrackList(MUSIC_TRACK_LIST_URL, proxyPrefix);
      } catch (error) {
        console.warn('Failed to load gitee tracks:', error);
        // With no tracks, playNextTrack below does nothing, so the message about the failed list
        // isn't wiped by a starting track.
        tracks = [];
        say(LIST_FAILED);
      }
      if (signal.aborted) return;
      failures = 0;
      values.setState({ tracks, index: -1 });
      controls.playNextTrack();
    },
    async playTrackAt(wanted) {
      const { tracks } = values.getState();
      // Wraps at both ends: of 5 tracks, -1 gives 4 and 5 gives 0. An empty list gives NaN, hence
      // no track and an early return.
      const index = ((wanted % tracks.length) + tracks.length) % tracks.length;
      const track = tracks[index];
      if (!track) return;
      say(typeof track.source === 'string' ? '' : '正在准备乐曲…');
      turn += 1;
      const mine = turn;
      try {
        const { source } = track;
        const address = typeof source === 'string' ? source : URL.createObjectURL(await recordPiece(source));
        // While the piece was being recorded, another track may have been asked for or the player
        // closed; the new address is then released unused.
        if (signal.aborted || mine !== turn) {
          URL.revokeObjectURL(address);
          return;
        }
        URL.revokeObjectURL(recording);
        recording = address;
        audio.src = address;
        audio.currentTime = 0;
        say('');
        // Set only once the element has its address, so playPreviousTrack doesn't count from a
        // track still in preparation.
        values.setState({ index });
        await audio.play();
      } catch (error) {
        // Another track was asked for meanwhile, or this one can't be read, which is told elsewhere.
        if (mine !== turn || audio.error) return;
        console.warn('Failed to play gitee audio:', error);
        say(PLAY_REFUSED);
      }
    },
    playNextTrack() {
      const { tracks } = values.getState();
      if (tracks.length > 0) void controls.playTrackAt(tracks.indexOf(pickOne(tracks)));
    },
    playPreviousTrack() {
      const { index } = values.getState();
      // Nothing played yet must be caught here, or -2 would be asked for. From track 0, the wanted
      // -1 wraps to the last.
      if (index === -1) controls.playNextTrack();
      else void controls.playTrackAt(index - 1);
    },
    togglePlayback() {
      if (!audio.paused) audio.pause();
      else if (values.getState().index === -1) controls.playNextTrack();
      else
        audio.play().then(
          () => say(''),
          () => say(RESUME_REFUSED),
        );
    },
    setVolume(volume) {
      // Choosing a volume above 0 lifts the mute; choosing 0 leaves it as it was. The volume must
      // lie within 0 to 1, since the element throws on others.
      values.setState(({ isMuted }) => ({ volume, isMuted: isMuted && volume === 0 }));
    },
    setMuted: (isMuted) => values.setState({ isMuted }),
    close() {
      // Comes first: it removes the listeners, so the pause below no longer reaches the store, and
      // a recording under way will drop its result.
      stopped.abort();
      audio.pause();
      audio.removeAttribute('src');
      URL.revokeObjectURL(recording);
      Object.assign(window, { __giteeAudio: undefined });
    },
  };

  values.subscribe((now, before) => {
    if (now.volume === before.volume && now.isMuted === before.isMuted) return;
    applyVolume(now);
    writeStored(VOLUME_KEY, String(now.volume));
    writeStored(MUTED_KEY, now.isMuted ? '1' : '0');
  });
  // Counts failures in a row, as a playing track or a new list sets them back to 0. With 3 tracks
  // the fourth failure ends the search.
  const onTrackError = () => {
    failures += 1;
    // With the network gone every track fails, and would be asked for again without end.
    if (failures > values.getState().tracks.length) return;
    controls.playNextTrack();
    // Must follow the call, which sets a message of its own before it returns.
    say('音频加载失败，已自动切到下一首');
  };
  audio.addEventListener('ended', controls.playNextTrack, { signal });
  audio.addEventListener('error', onTrackError, { signal });
  audio.addEventListener('play', () => values.setState({ isPlaying: true }), { signal });
  audio.addEventListener('pause', () => values.setState({ isPlaying: false }), { signal });
  audio.addEventListener(
    'playing',
    () => {
      failures = 0;
    },
    { signal },
  );
  return controls;
}
