/*
 * Shows the releases of the changelog as a stack of foldable entries in a dialog. The content
 * comes entirely from the CHANGELOG table and the badge table for kinds of change. Closing goes
 * through closeChangelog, which gets the screen, instead of closing the dialog here.
 */
import { COMMUNITY_GROUP } from '../../app/deployment';
import { Badge } from '../kit/Badge';
import { Disclosure } from '../kit/Disclosure';
import { IconLabel } from '../kit/IconLabel';
import { Modal } from '../kit/Modal';
import { useScreen } from '../screen/screen-state';
import { CHANGELOG, CHANGELOG_TYPE_BADGES } from './changelog';
import { closeChangelog } from './first-visit';

/** What has changed in the game. */
export function ChangelogModal() {
  const screen = useScreen();
  // Entries keep the order of the table, and the one at position 0 is opened, framed and marked as
  // the latest, so a new release belongs at the front. Versions serve as keys and must differ, as
  // must the texts within one release. Without a community group the last line keeps only its
  // closing words.
  return (
    <Modal
      isOpen
      onClose={() => closeChangelog(screen)}
      title={
        <IconLabel icon="ScrollText" size={20}>
          更新日志
        </IconLabel>
      }
    >
      <div className="flex flex-col gap-2">
        {CHANGELOG.map(({ version, date, highlights, changes }, at) => (
          <Disclosure
            key={version}
            open={at === 0}
            className={at === 0 ? 'border-gold/45!' : undefined}
            title={
              <>
                {at === 0 && <Badge variant="primary">最新</Badge>}
                {`v${version}`}
                <span className="font-sans text-xs font-normal text-caption">{date}</span>
              </>
            }
          >
            {highlights.length > 0 && <p className="mb-3 text-sm text-gold-bright">{highlights.join(' · ')}</p>}
            <ul className="flex flex-col gap-2 text-sm leading-relaxed text-parchment">
              {changes.map(({ type, text }) => (
                <li key={text} className="flex items-start gap-2">
                  <Badge variant={CHANGELOG_TYPE_BADGES[type].variant}>{CHANGELOG_TYPE_BADGES[type].label}</Badge>
                  {text}
                </li>
              ))}
            </ul>
          </Disclosure>
        ))}
      </div>
      <p className="mt-4 text-center text-xs text-caption">
        {COMMUNITY_GROUP && `QQ群${COMMUNITY_GROUP}，`}游戏持续更新中 🎮
      </p>
    </Modal>
  );
}
