/*
 * Creates a music player when mounted, closes it when unmounted and draws its controls in between.
 * The player keeps its values in a store of its own: buttons call its methods, the store changes,
 * and Controls draws itself again. If the deployment names a track list, a form below can load
 * that list again through another proxy prefix.
 */
import { useEffect, useState } from 'react';
import { useStore } from 'zustand';
import { MUSIC_CORS_PROXY_PREFIX, MUSIC_TRACK_LIST_URL } from '../../app/deployment';
import { createMusicPlayer, type MusicControls } from '../../app/music/player';
import { Button } from '../kit/Button';
import { IconButton } from '../kit/IconButton';
import { Notice } from '../kit/Notice';
import { Slider } from '../kit/Slider';
import { TextInput } from '../kit/TextInput';

/** Plays for as long as it is on the page, seen or not. */
export function OwnPlayer() {
  // Undefined until the effect has run, so the first render shows nothing.
  const [player, setPlayer] = useState<MusicControls>();
  // Made in an effect and not while rendering, so that each player has its matching close; a
  // render that React throws away would leave one behind.
  useEffect(() => {
    const made = createMusicPlayer();
    setPlayer(made);
    // Not awaited: the controls appear at once, whatever the list has yet to bring.
    void made.loadTrackList(MUSIC_CORS_PROXY_PREFIX);
    // Handed over without its object, like the methods used as click handlers below, so these must
    // work without `this`.
    return made.close;
  }, []);
  return (
    player && (
      <>
        <Controls player={player} />
        {MUSIC_TRACK_LIST_URL && <ListSource player={player} />}
      </>
    )
  );
}

function Controls({ player }: { player: MusicControls }) {
  // Subscribes to the player's store; the player object itself stays the same and would cause no
  // new render.
  const { tracks, index, isPlaying, message, volume, isMuted } = useStore(player.values);
  // Muting shows 0 but leaves the volume alone: 0.4 reads 0% while muted and 40% again afterwards.
  const heard = isMuted ? 0 : volume;
  return (
    <>
      <div className="rounded-lg bg-ink/45 p-3 text-center">
        <p className="text-2xs text-caption">Now Playing</p>
        <p className="truncate font-display text-base font-semibold text-white">
          {tracks[index]?.name ?? '未开始播放'}
        </p>
        <p className="text-2xs text-caption">
          {index + 1}/{tracks.length}
        </p>
        <div className="mt-1 flex items-center justify-center gap-3">
          <IconButton icon="ChevronLeft" label="上一首" onClick={player.playPreviousTrack} />
          <IconButton
            icon={isPlaying ? 'Pause' : 'Play'}
            label={isPlaying ? '暂停' : '播放'}
            size={24}
            onClick={player.togglePlayback}
            className="size-12! rounded-full! border border-gold/45 text-gold-bright"
          />
          <IconButton icon="Shuffle" label="随机下一首" onClick={player.playNextTrack} />
        </div>
      </div>
      <div className="mt-2 flex items-end gap-2">
        <IconButton
          icon={isMuted ? 'VolumeX' : 'Volume2'}
          label={isMuted ? '取消静音' : '静音'}
          onClick={() => player.setMuted(!isMuted)}
        />
        <div className="grow">
          <Slider
            label={<span className="sr-only">Volume</span>}
            value={heard}
            min={0}
            max={1}
            step={0.01}
            shown={`${Math.round(heard * 100)}%`}
            onChange={player.setVolume}
          />
        </div>
      </div>
      {message && (
        <Notice tone="warn" className="mt-2">
          {message}
        </Notice>
      )}
    </>
  );
}

/**
 * What is typed here stays local until it is submitted, and is forgotten when the player leaves
 * the page.
 */
function ListSource({ player }: { player: MusicControls }) {
  const [proxy, setProxy] = useState(MUSIC_CORS_PROXY_PREFIX);
  return (
    <form
      className="mt-3 flex flex-col gap-2 text-2xs text-caption"
      onSubmit={(event) => {
        event.preventDefault();
        // An emptied field passes an empty prefix on and doesn't fall back to the deployment's.
        void player.loadTrackList(proxy.trim());
      }}
    >
      <div className="flex gap-2">
        <TextInput
          size="sm"
          value={proxy}
          aria-label="CORS 代理"
          placeholder={`raw 文件一般不需要代理 ${MUSIC_CORS_PROXY_PREFIX}`}
          onChange={(event) => setProxy(event.target.value)}
          className="min-w-0 grow"
        />
        <Button type="submit" size="xs" variant="secondary">
          重新加载
        </Button>
      </div>
      <p className="break-all">默认曲库: {MUSIC_TRACK_LIST_URL}</p>
    </form>
  );
}
