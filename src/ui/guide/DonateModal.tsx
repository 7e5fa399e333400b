/*
 * Shows a small dialog with a request for support and a link that opens the donation page in a new
 * tab. Nothing is paid or recorded here.
 */
import { DONATION_URL } from '../../app/deployment';
import { IconLabel } from '../kit/IconLabel';
import { Modal } from '../kit/Modal';
import { BUTTON_STYLES, classNames } from '../kit/styles';
import { useScreen } from '../screen/screen-state';

/** Leads to the page on which players can support the game. */
export function DonateModal() {
  const { close } = useScreen();
  // The shared button styles are put on a plain anchor, so it looks like a button but stays a real
  // link.
  const { base, sizes, variants } = BUTTON_STYLES;
  return (
    <Modal
      isOpen
      size="sm"
      onClose={() => close('donate')}
      title={
        <IconLabel icon="Heart" size={20}>
          打赏作者
        </IconLabel>
      }
    >
      <p className="mb-4 leading-relaxed text-parchment">
        如果这个世界陪你度过了一段愉快的时光，欢迎支持它继续成长。打赏全凭心意，不影响游戏内容。
      </p>
      <a
        href={DONATION_URL}
        target="_blank"
        rel="noopener noreferrer"
        className={classNames(base, sizes.md, variants.primary, 'w-full')}
      >
        前往打赏页面
      </a>
    </Modal>
  );
}
