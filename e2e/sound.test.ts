/*
 * Replaces the browser's audio session and `play()` with recording versions before the page loads,
 * then compares the session types that the app sets while sounds start, fail and pause.
 */
import { deepEqual } from 'node:assert/strict';
import { test } from 'node:test';
import { useApp } from './app.ts';

const app = useApp();

test('lets music continue while sounds play, also if one of them fails', async () => {
  const { page } = app;
  await page.addInitScript(`
    globalThis.sessions = [];
    const audioSession = { set type(type) { sessions.push(type); } };
    Object.defineProperty(navigator, 'audioSession', { value: audioSession, configurable: true });
    const { play } = HTMLMediaElement.prototype;
    HTMLMediaElement.prototype.play = function () {
      globalThis.sound = this;
      return play.call(this);
    };
  `);
  await page.goto('/tabs');
  await page.waitForFunction('globalThis.utils');

  // The missing sound fails while the other one still plays.
  await page.evaluate(`utils.playAudio('ding.wav'); utils.playAudio('missing.wav')`);
  await page.waitForFunction(`sessions.includes('auto')`);
  // Two calls give two 'ambient' entries but a single 'auto', so the first sound to end must not
  // reset the session.
  deepEqual(await page.evaluate('sessions'), ['ambient', 'ambient', 'auto']);

  // This relies on playAudio calling `play()` before it returns. Otherwise `sound` would still be
  // an earlier element.
  await page.evaluate(`utils.playAudio('ding.wav'); sound.addEventListener('playing', () => sound.pause())`);
  await page.waitForFunction(`sessions.length === 5`);
  deepEqual(await page.evaluate('sessions.slice(3)'), ['ambient', 'auto']);
});
