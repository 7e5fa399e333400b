/*
 * Builds the settings dialog from independent sections, each of which reads its own values and
 * writes them straight back, so there is no common form and nothing to confirm. Game options go
 * through the store, while sound, performance mode, the overlay and the consent have sources of
 * their own. The backup section uses the same transfer state as the transfer sheet. OnOff gives
 * most of the switches their word for on or off.
 */
import { type ReactNode, useEffect, useState } from 'react';
import { TELEMETRY_BASE_URL } from '../../app/deployment';
import { getAnalyticsConsent, setAnalyticsConsent } from '../../app/telemetry/client';
import { usePerformanceMode } from '../../app/use-performance-mode';
import { useSound } from '../../app/use-sound';
import { getDifficultyOptions } from '../../content/difficulty';
import type { PerformanceMode } from '../../platform/performance-mode';
import { SOUND_TYPES } from '../../platform/sound';
import { useGameStore, useGameValue } from '../../state/use-game-state';
import { Badge } from '../kit/Badge';
import { Button } from '../kit/Button';
import { ChoiceCard } from '../kit/ChoiceCard';
import { Icon } from '../kit/Icon';
import { IconLabel } from '../kit/IconLabel';
import { Modal } from '../kit/Modal';
import { SectionBox } from '../kit/SectionBox';
import { Slider } from '../kit/Slider';
import { Switch } from '../kit/Switch';
import { classNames, TONES } from '../kit/styles';
import { getDifficultyTone } from './NewGameModal';
import { switchPerfOverlay, usePerfOverlay } from './PerfOverlay';
import { TransferStatus } from './SaveTransferModal';
import { exportSave, forgetOutcome, importSave, pickSaveFile, useTransfer } from './save-transfer';
import { useScreen } from './screen-state';

/** What the player can set: saving, events, effects and sound. */
export function SettingsPanel() {
  const screen = useScreen();
  // Covers any save that sets the flag, so the spinner in the title isn't tied to the auto-save
  // section.
  const isSaving = useGameValue((game) => game.isSaving);
  return (
    <Modal
      isOpen
      onClose={() => screen.close('settings')}
      closeLabel="关闭设置"
      title={
        <span className="flex items-center gap-2">
          <Icon name="Sliders" size={20} />
          设置
          {isSaving && (
            <IconLabel icon="Activity" color="animate-spin" className="font-sans text-xs font-normal text-caption">
              保存中
            </IconLabel>
          )}
        </span>
      }
    >
      <div className="flex flex-col gap-3">
        <AutoSave />
        <Events />
        <Music />
        <Backup />
        <DifficultyDisplay />
        <PerformanceModeSelector />
        <DebugOptions />
        <Sound />
        <AnalyticsConsentToggle />
        <SectionBox title="关于" icon="Info">
          <a
            href="./privacy.html"
            target="_blank"
            rel="noopener noreferrer"
            className="flex min-h-11 items-center gap-2 rounded-lg text-sm text-parchment hover:text-gold-bright"
          >
            <Icon name="Shield" size={16} />
            隐私政策
            <Icon name="ExternalLink" size={14} className="ml-auto text-caption" />
          </a>
        </SectionBox>
      </div>
    </Modal>
  );
}

interface OnOffProps {
  label: string;
  note?: ReactNode;
  isOn: boolean;
  /**
   * Replaces the usual word for off, as auto-save does to say that it is paused.
   */
  offWord?: string;
  onChange(isOn: boolean): void;
}

/**
 * What isn't named here, note and onChange, goes on to Switch unchanged through row.
 */
function OnOff({ label, isOn, offWord = '已关闭', ...row }: OnOffProps) {
  return (
    <Switch
      label={
        <>
          {label}
          <span className={`ml-2 text-xs ${isOn ? 'text-gain' : 'text-caption'}`}>{isOn ? '已启用' : offWord}</span>
        </>
      }
      checked={isOn}
      {...row}
    />
  );
}

function AutoSave() {
  // The setters are handed on without their store, so they can't depend on being called as its
  // methods. The same holds for the other sections that pass store functions this way.
  const store = useGameStore();
  // The interval is in seconds. From 60 to 300 in steps of 15 the slider has 17 stops, and the
  // text under it repeats these limits in words, so change both together.
  const { isEnabled, interval, lastTime } = useGameValue((game) => ({
    isEnabled: game.isAutoSaveEnabled,
    interval: game.autoSaveInterval,
    lastTime: game.lastAutoSaveTime,
  }));
  return (
    <SectionBox title="存档" icon="Save">
      <OnOff label="自动存档" offWord="已暂停" isOn={isEnabled} onChange={store.setIsAutoSaveEnabled} />
      <Slider
        label="自动存档间隔"
        value={interval}
        min={60}
        max={300}
        step={15}
        shown={`${interval} 秒`}
        onChange={store.setAutoSaveInterval}
      />
      <p className="text-caption">最短 60 秒，最长 5 分钟。</p>
      <IconLabel icon="Clock" className="text-caption">
        上次自动存档：{formatTimeOfDay(lastTime)}
      </IconLabel>
    </SectionBox>
  );
}

/**
 * Null, undefined and 0 all mean that no auto-save has happened yet. A number that Date can't
 * hold, such as 1e20, gives an invalid date, which is caught here because toLocaleTimeString would
 * print "Invalid Date". The result has no day in it, only the time.
 */
function formatTimeOfDay(time: number | null | undefined): string {
  if (!time) return '尚未自动存档';
  const date = new Date(time);
  return Number.isNaN(date.getTime()) ? '时间未知' : date.toLocaleTimeString('zh-CN');
}

function Events() {
  const store = useGameStore();
  const isEnabled = useGameValue((game) => game.eventConfirmationEnabled);
  return (
    <SectionBox title="事件" icon="ScrollText">
      <OnOff
        label="事件二次确认"
        note="开启后，选择事件选项时需要再次点击确认按钮，防止误触。"
        isOn={isEnabled}
        onChange={store.setEventConfirmationEnabled}
      />
    </SectionBox>
  );
}

/**
 * The switch writes through an updater that copies both levels, the settings and logVisibility
 * within them, so the neighbouring options survive. Spreading a logVisibility that is undefined is
 * fine and yields an object with just this flag.
 */
function Music() {
  const store = useGameStore();
  // Compared with true so that a game without logVisibility, or without this flag, counts as off,
  // as the note under the switch promises.
  const isShown = useGameValue((game) => game.eventEffectSettings.logVisibility?.showMusicPlayer === true);
  return (
    <SectionBox title="音乐" icon="Music">
      <OnOff
        label="显示音乐播放器"
        note="默认关闭。开启后左下角会显示悬浮音乐播放器。"
        isOn={isShown}
        onChange={(showMusicPlayer) =>
          store.setEventEffectSettings((settings) => ({
            ...settings,
            logVisibility: { ...settings.logVisibility, showMusicPlayer },
          }))
        }
      />
    </SectionBox>
  );
}

/**
 * Does the same as the transfer sheet with its own words and a sound, but stays open after an
 * import.
 */
function Backup() {
  const store = useGameStore();
  const { playSound } = useSound();
  // One value for both buttons: an export running blocks the import too, and the other way round.
  const doing = useTransfer((transfer) => transfer.doing);
  // The outcome is shared and may come from an earlier transfer, so it is dropped when the section
  // mounts. Only what happens from then on shows in TransferStatus.
  useEffect(forgetOutcome, []);

  // The sound marks success only. A failure is told by TransferStatus, with the words given here.
  const save = async () => {
    const words = { done: '已导出存档，可复制到其他设备。', failed: '导出失败，请稍后重试。' };
    if (await exportSave(store, words)) playSound(SOUND_TYPES.SUCCESS);
  };
  // The words are made for each file, as the message for success carries its name.
  const load = async (file: File) => {
    const words = { done: `已导入存档：${file.name}`, failed: '导入失败，请确认文件有效。' };
    if (await importSave(store, file, words)) playSound(SOUND_TYPES.SUCCESS);
  };
  return (
    <SectionBox title="跨设备备份" icon="HardDrive">
      <p className="leading-relaxed text-caption">
        导出二进制存档文件（.qelsave）即可复制到其他设备；在此导入可立即恢复进度。
      </p>
      <div className="mt-2 flex gap-2">
        <Button
          size="sm"
          variant="secondary"
          disabled={doing !== null}
          icon={<Icon name="Upload" size={16} />}
          onClick={save}
          className="flex-1"
        >
          导出存档
        </Button>
        <Button
          size="sm"
          variant="secondary"
          disabled={doing !== null}
          icon={<Icon name="Download" size={16} />}
          onClick={() => pickSaveFile(load)}
          className="flex-1"
        >
          导入存档
        </Button>
      </div>
      <TransferStatus />
    </SectionBox>
  );
}

function DifficultyDisplay() {
  const id = useGameValue((game) => game.difficulty);
  // An id that matches no option leaves level undefined: the scales stand in for the icon, and the
  // name and description stay blank. The tone is asked for by id, so it doesn't need level.
  const level = getDifficultyOptions().find((option) => option.id === id);
  return (
    <SectionBox
      title="游戏难度"
      icon="Target"
      aside={<Badge icon={<Icon name="Lock" size={12} />}>游戏中不可更改</Badge>}
    >
      <div className="flex items-center gap-3">
        <span className="text-2xl">{level?.icon ?? '⚖️'}</span>
        <p className="min-w-0 leading-relaxed text-parchment-dim">
          <b className={classNames('block font-display text-base', TONES[getDifficultyTone(id)])}>{level?.name}</b>
          {level?.description}
        </p>
      </div>
      <p className="mt-1 text-caption">如需更改难度，请回到主菜单开始新游戏</p>
    </SectionBox>
  );
}

/**
 * The order here is the order of the three buttons. The type checks that each id is a real mode,
 * but not that every mode is listed.
 */
const MODES: readonly { id: PerformanceMode; label: string; note: string }[] = [
  { id: 'auto', label: '自动', note: '手机流畅/电脑自动' },
  { id: 'high', label: '高品质', note: '全部特效' },
  { id: 'low', label: '流畅', note: '禁用特效' },
];

function PerformanceModeSelector() {
  // The chosen mode and its effect are two things: performanceMode marks the card,
  // isLowPerformanceMode drives the status line. Under 'auto' only that line tells which way it
  // went.
  const { performanceMode, isLowPerformanceMode, setPerformanceMode } = usePerformanceMode();
  return (
    <SectionBox title="性能模式" icon="Zap">
      <p className="text-caption">手机默认使用流畅模式，如需高画质请手动切换。</p>
      <div className="my-1 grid grid-cols-3 gap-2">
        {MODES.map(({ id, label, note }) => (
          <ChoiceCard key={id} tone="gain" isChosen={id === performanceMode} onToggle={() => setPerformanceMode(id)}>
            <b className="block text-sm text-white">{label}</b>
            <span className="block text-2xs text-caption">{note}</span>
          </ChoiceCard>
        ))}
      </div>
      <p className="text-parchment">
        <span className={isLowPerformanceMode ? 'text-warn' : 'text-gain'}>● </span>
        当前状态：{isLowPerformanceMode ? '流畅模式（特效已禁用）' : '高品质模式'}
      </p>
      <div className="mt-1 rounded-lg bg-white/5 p-2.5 leading-relaxed text-caption">
        <p>📱 移动端默认流畅模式</p>
        <p>• 减少发热和耗电，体验更稳定</p>
        <p>• 如需高画质，请选择"高品质"</p>
        <p>• 横屏模式下界面显示更完整</p>
      </div>
    </SectionBox>
  );
}

/**
 * The type is also the React key of its button, so list each sound once.
 */
const SOUND_TESTS = [
  { type: SOUND_TYPES.CLICK, label: '点击' },
  { type: SOUND_TYPES.SUCCESS, label: '成功' },
  { type: SOUND_TYPES.BUILD, label: '建造' },
  { type: SOUND_TYPES.BATTLE, label: '战斗' },
];

function Sound() {
  const { enabled, volume, playSound, toggleSound, setVolume } = useSound();
  // The volume is a fraction, the slider works in percent. Rounding is needed because 0.55 * 100
  // gives 55.00000000000001, and the way back divides by 100, so 55 is stored as 0.55.
  const percent = Math.round(volume * 100);
  return (
    <SectionBox title="音效设置" icon="Volume2">
      <OnOff
        label="游戏音效"
        isOn={enabled}
        onChange={(isOn) => {
          // toggleSound takes no target and just flips, so isOn serves only to decide on the
          // sound: one after switching on, none after switching off.
          toggleSound();
          if (isOn) playSound(SOUND_TYPES.SUCCESS);
        }}
      />
      {enabled && (
        <>
          <Slider
            label="音效音量"
            value={percent}
            min={0}
            max={100}
            step={5}
            shown={`${percent}%`}
            onChange={(value) => setVolume(value / 100)}
          />
          <div className="grid grid-cols-4 gap-2">
            {SOUND_TESTS.map(({ type, label }) => (
              <Button key={type} size="xs" variant="secondary" onClick={() => playSound(type)}>
                {label}
              </Button>
            ))}
          </div>
        </>
      )}
    </SectionBox>
  );
}

/**
 * The overlay keeps the state, so the switch shows what PerfOverlay holds and has no copy of its
 * own.
 */
function DebugOptions() {
  const isOn = usePerfOverlay();
  return (
    <SectionBox title="Debug选项" icon="Code">
      <p className="text-caption">开发者调试选项，用于显示性能监控信息。</p>
      <OnOff
        label="显示性能监控(PERF)"
        note="开启后，右上角将显示游戏性能监控面板，包括帧时间、模拟时间等信息。"
        isOn={isOn}
        onChange={switchPerfOverlay}
      />
    </SectionBox>
  );
}

function AnalyticsConsentToggle() {
  // Read once, when the section mounts. From then on the switch follows this copy.
  const [isAllowed, setIsAllowed] = useState(getAnalyticsConsent);
  return (
    <SectionBox title="数据分析" icon="BarChart2">
      <p className="text-caption">匿名游戏数据帮助我们改善游戏体验，不收集任何个人信息。</p>
      <Switch
        label="允许发送匿名游戏数据"
        note={TELEMETRY_BASE_URL ? undefined : '此版本没有设置统计服务器，不会发送任何数据。'}
        checked={isAllowed}
        onChange={(isOn) => {
          // Both calls are needed: the first redraws the switch, the second records the choice,
          // and neither does the other's part.
          setIsAllowed(isOn);
          setAnalyticsConsent(isOn);
        }}
      />
    </SectionBox>
  );
}
