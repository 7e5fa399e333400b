/*
 * Shows a round button that opens a small music panel, and keeps the panel mounted while it is
 * closed so that the sound goes on. The chosen source decides which of two players is inside:
 * OwnPlayer, which plays tracks itself, or OutsidePlayer, which embeds a service's page. They take
 * each other's place, so changing the source removes the former player and ends its music, whereas
 * opening and closing changes only styles and `inert`.
 */
import { useState } from 'react';
import { MUSIC_TRACK_LIST_URL } from '../../app/deployment';
import { PRODUCT_NAME } from '../../platform/product';
import { Icon } from '../kit/Icon';
import { IconButton } from '../kit/IconButton';
import { Segments } from '../kit/Segments';
import { classNames } from '../kit/styles';
import { useMediaQuery } from '../screen/use-min-width';
import { OutsidePlayer } from './OutsidePlayer';
import { OwnPlayer } from './OwnPlayer';

const SOURCES = [
  { id: 'netease', label: '网易云' },
  // The usual home of a publisher's list; without one the game plays its own pieces.
  { id: 'gitee', label: MUSIC_TRACK_LIST_URL ? 'Gitee' : '游戏原声' },
] as const;

/** Background music in a corner of the screen. It goes on while the panel is closed. */
export function MusicPlayer() {
  // Only looks depend on this; the players aren't told.
  const [isOpen, setIsOpen] = useState(false);
  const [source, setSource] = useState<(typeof SOURCES)[number]['id']>('gitee');
  // Landscape screens less than 500px high, where the panel hangs from the top instead of standing
  // on the bottom.
  const isShort = useMediaQuery('(orientation: landscape) and (max-height: 499px)');
  // The wrapper lets clicks through to the game, so the button and the open panel each switch
  // pointer events on again. The short panel is drawn at 85%, hence the division in its height
  // limit: on a screen 360px high, 340 / 0.85 = 400px of layout end up as 340px.
  return (
    <div
      className={classNames(
        'layer-notice pointer-events-none fixed left-3',
        isShort ? 'top-2.5' : 'bottom-4 max-lg:bottom-[calc(8.5rem+env(safe-area-inset-bottom))]',
      )}
    >
      {!isOpen && (
        <IconButton
          icon="Music"
          label="音乐播放器"
          onClick={() => setIsOpen(true)}
          className="glass-solid pointer-events-auto size-12! animate-appear rounded-full! border border-gold/45 text-gold-bright shadow-dialog"
        />
      )}
      {/* Closed it is only hidden: a player inside it must not stop. */}
      <section
        aria-label="音乐播放器"
        inert={!isOpen}
        className={classNames(
          'glass-solid absolute left-0 overflow-y-auto overscroll-contain rounded-xl border border-gold/35 p-3 shadow-dialog transition-[scale,opacity,visibility] duration-400 ease-[cubic-bezier(0.3,1.4,0.6,1)]',
          isShort
            ? 'top-0 max-h-[calc((100dvh-20px)/0.85)] w-75 origin-top-left'
            : 'bottom-0 max-h-[calc(100dvh-12rem)] w-80 origin-bottom-left md:w-87.5',
          isOpen
            ? classNames('pointer-events-auto', isShort ? 'scale-85' : 'md:scale-80 lg:scale-90 min-[1366px]:scale-100')
            : 'invisible scale-50 opacity-0',
        )}
      >
        <header className="mb-2 flex items-center gap-2 font-display text-sm font-semibold text-gold-bright">
          <Icon name="Music" size={16} className="text-gold" />
          {PRODUCT_NAME}之声
          <IconButton icon="Minus" label="收起" compact onClick={() => setIsOpen(false)} className="ml-auto" />
        </header>
        {source === 'gitee' ? <OwnPlayer /> : <OutsidePlayer />}
        <Segments label="音乐来源" options={SOURCES} value={source} onChange={setSource} className="mt-3" />
      </section>
    </div>
  );
}
