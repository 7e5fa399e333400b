// @vitest-environment happy-dom
import { expect, it, vi } from 'vitest';
import { draw, find } from '../../testing/page';
import { AppErrorBoundary, clearCachedSwitches } from './AppErrorBoundary';

/**
 * The message contains markup, so the test can tell text from parsed HTML.
 */
function Broken(): never {
  throw new Error('<b>坏了</b>');
}

it('shows a way back when the game cannot be drawn', async () => {
  // Keeps the expected error out of the test output.
  vi.spyOn(console, 'error').mockImplementation(() => {});
  await draw(
    <AppErrorBoundary>
      <Broken />
    </AppErrorBoundary>,
  );
  // The tags appear in `textContent` only if the message was written as plain text.
  expect(find('main main').textContent).toContain('错误：<b>坏了</b>');
  expect(JSON.parse(localStorage.getItem('qel_crash_log') ?? '')).toMatchObject({ type: 'render_error' });
});

it('forgets the switches of the save path and no save', () => {
  const kept = ['qel_game_save_slot_9', 'qel_game_autosave_v1', 'qel_game_achievements_v1', 'sound_settings'];
  localStorage.clear();
  // The two keys added to the kept ones are those that must go.
  for (const key of [...kept, 'qel_save_worker_disabled', 'qel_game_state']) localStorage.setItem(key, '1');
  clearCachedSwitches();
  // Both sides are sorted, because storage promises no order of keys.
  expect(Array.from({ length: localStorage.length }, (_, at) => localStorage.key(at)).sort()).toEqual(kept.sort());
});
