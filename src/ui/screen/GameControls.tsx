/*
 * Draws the pause button, the speed choice and two menus, for the header or, with menus opening
 * upwards, for the floating box of narrower screens. Pause and speed come from the store and go
 * back to it, with a click sound and a report to analytics on the way. Menu entries open a panel
 * through the screen state or hand over to the save flow and the tutorial. Style classes decide
 * whether the speed appears as one cycling button or as a row of segments.
 */
import { play } from '../../actions/sounds';
import { COMMUNITY_GROUP, DONATION_URL } from '../../app/deployment';
import { GAME_SPEEDS } from '../../content/balance';
import * as analytics from '../../platform/analytics';
import { useGameStore, useGameValue } from '../../state/use-game-state';
import { restartTutorial } from '../guide/first-visit';
import { Button } from '../kit/Button';
import { alertDialog } from '../kit/dialogs';
import { Icon, type IconProps } from '../kit/Icon';
import { Menu, type MenuEntry } from '../kit/Menu';
import { Segments } from '../kit/Segments';
import { requestLoad, requestNewGame, requestSave } from './save-flow';
import { type PanelId, useScreen } from './screen-state';

/** After the fastest speed comes the slowest. */
function getNextSpeed(speed: number): number {
  const at = (GAME_SPEEDS as readonly number[]).indexOf(speed);
  // With three speeds, index 2 gives (2 + 1) % 3 = 0, the first again. A speed not in the list has
  // index -1 and lands on the first as well. The 1 at the end answers only for an empty list.
  return GAME_SPEEDS[(at + 1) % GAME_SPEEDS.length] ?? 1;
}

/** Pause, speed, and the menus for saves and help. */
export function GameControls({ menuDirection = 'down' }: { menuDirection?: 'down' | 'up' }) {
  const store = useGameStore();
  const screen = useScreen();
  const { isPaused, gameSpeed } = useGameValue((game) => ({ isPaused: game.isPaused, gameSpeed: game.gameSpeed }));

  const togglePause = () => {
    play('CLICK');
    // Here isPaused is still the state before the switch, so true means the game is about to
    // resume.
    if (isPaused) analytics.trackResume();
    else analytics.trackPause();
    store.setIsPaused((paused) => !paused);
  };
  const setSpeed = (speed: number) => {
    play('CLICK');
    // Pressing the speed already in force is not reported as a change.
    if (speed !== gameSpeed) analytics.trackSpeedChange(speed);
    store.setGameSpeed(speed);
  };
  // Builds a menu entry that opens a panel; the optional track runs just before the panel opens.
  const opens = (panel: PanelId, label: string, icon: IconProps['name'], track?: () => void): MenuEntry => ({
    label,
    icon,
    onSelect: () => {
      track?.();
      screen.open(panel);
    },
  });
  // Made anew on each render, so the push below adds its entry once and never piles up.
  const saves: MenuEntry[] = [
    { label: '保存进度', icon: 'Save', onSelect: () => requestSave(screen) },
    { label: '读取存档', icon: 'Upload', onSelect: () => requestLoad(screen, store) },
    opens('saveTransfer', '存档传输', 'RefreshCw'),
    opens('achievements', '成就', 'Award'),
    opens('settings', '设置', 'Settings', analytics.trackSettingsOpen),
  ];
  // Shops of phone applications forbid it.
  if (DONATION_URL && menuDirection === 'down') saves.push(opens('donate', '打赏作者', 'Heart'));
  const newGame: MenuEntry = {
    label: '另开新档',
    icon: 'RefreshCw',
    danger: true,
    onSelect: () => requestNewGame(screen, store),
  };
  const openTutorial = () => {
    analytics.trackTutorialOpen();
    restartTutorial(screen, store);
  };
  const help: MenuEntry[] = [
    { label: '新手教程', icon: 'BookOpen', onSelect: openTutorial },
    opens('wiki', '文明百科', 'Book', analytics.trackWikiOpen),
    opens('changelog', '更新日志', 'ScrollText'),
  ];
  // Left empty when no group is configured. The promise can be dropped with void because
  // copyCommunityGroup handles a failed copy itself.
  const community: MenuEntry[] = COMMUNITY_GROUP
    ? [{ label: `QQ群：${COMMUNITY_GROUP}`, icon: 'Users', onSelect: () => void copyCommunityGroup() }]
    : [];

  return (
    <div className="flex shrink-0 items-center gap-1.5">
      <Button
        size="xs"
        variant={isPaused ? 'success' : 'warning'}
        title={isPaused ? '继续游戏' : '暂停游戏'}
        icon={<Icon name={isPaused ? 'Play' : 'Pause'} size={14} />}
        onClick={togglePause}
        className="max-lg:min-h-10"
      >
        {isPaused ? '继续' : '暂停'}
      </Button>
      <Button
        size="xs"
        variant="ghost"
        disabled={isPaused}
        title={isPaused ? '请先继续游戏' : `当前${gameSpeed}倍速，点击切换`}
        onClick={() => setSpeed(getNextSpeed(gameSpeed))}
        className="min-h-10 w-12 sm:hidden"
      >
        {gameSpeed}x
      </Button>
      <Segments
        label="游戏速度"
        disabled={isPaused}
        value={gameSpeed}
        onChange={setSpeed}
        options={GAME_SPEEDS.map((speed) => ({
          id: speed as number,
          label: `${speed}x`,
          title: isPaused ? '请先继续游戏' : `${speed}倍速`,
        }))}
        className="max-sm:hidden"
      />
      <Menu icon="Menu" label="存档菜单" direction={menuDirection} groups={[saves, [newGame]]} />
      <Menu icon="HelpCircle" label="帮助与指南" direction={menuDirection} groups={[help, community]} />
    </div>
  );
}

async function copyCommunityGroup(): Promise<void> {
  try {
    // Browsers may refuse this, or have no clipboard object outside a secure context. Either way
    // the catch shows the number, so that it can be copied by hand.
    await navigator.clipboard.writeText(COMMUNITY_GROUP);
    await alertDialog({ text: `QQ群号已复制：${COMMUNITY_GROUP}` });
  } catch {
    await alertDialog({ text: `QQ群号：${COMMUNITY_GROUP}` });
  }
}
