/*
 * Embeds a music service's player for the link in `shown` and offers a form to replace that link.
 * The typed text is kept apart from it, so the frame changes only when a submitted text has been
 * parsed. A new address is also a new key, which makes React build a fresh frame.
 */
import { useState } from 'react';
import { DEFAULT_LINK, EMBED_HEIGHT, getEmbedAddress, parseMusicLink } from '../../app/music/links';
import { Button } from '../kit/Button';
import { EmptyState } from '../kit/EmptyState';
import { TextInput } from '../kit/TextInput';

/** A music service's own player page, for a link that the player pastes. */
export function OutsidePlayer() {
  const [shown, setShown] = useState(DEFAULT_LINK);
  const [text, setText] = useState('');
  // Falsy without a link or without an embeddable page; the title of the empty state tells the two
  // apart.
  const address = shown && getEmbedAddress(shown);
  const load = () => {
    const link = parseMusicLink(text.trim(), shown);
    // A text that can't be parsed leaves both the running player and the input as they are, ready
    // to be corrected.
    if (!link) return;
    setShown(link);
    setText('');
  };
  return (
    <>
      {address ? (
        <iframe
          key={address}
          title="音乐服务播放器"
          src={address}
          height={EMBED_HEIGHT}
          allow="autoplay; encrypted-media"
          // It may play, but not lead the game's page elsewhere.
          sandbox="allow-scripts allow-same-origin allow-popups"
          className="w-full rounded-lg border-0 bg-ink"
        />
      ) : (
        <EmptyState icon="Music" title={shown ? '这个链接没有可嵌入的播放器' : '还没有选择音乐'}>
          粘贴电台、歌单、专辑或单曲的链接，即可在这里播放。
        </EmptyState>
      )}
      <form
        className="mt-3 flex gap-2"
        onSubmit={(event) => {
          // Otherwise the browser would submit the form itself and reload the page, and the game
          // with it.
          event.preventDefault();
          load();
        }}
      >
        <TextInput
          size="sm"
          value={text}
          aria-label="音乐链接"
          placeholder="输入链接 (电台/歌单)"
          onChange={(event) => setText(event.target.value)}
          className="min-w-0 grow"
        />
        <Button type="submit" size="xs" variant="secondary" disabled={!text.trim()}>
          加载
        </Button>
      </form>
      {shown && (
        <p className="mt-2 text-2xs text-caption">
          {shown.type === 'djradio' ? '注: 电台仅支持官方播放器' : '注: 由音乐服务的官方播放器播放'}
          <span className="ml-2">ID: {shown.id}</span>
        </p>
      )}
    </>
  );
}
