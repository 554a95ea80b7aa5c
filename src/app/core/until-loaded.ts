import { firstValueFrom, fromEvent, merge, timer } from 'rxjs';

/** In ms. */
const longestPause = 30_000;

/**
 * Loads code that the app can't do without. If that fails, tries again until it succeeds: when the device goes online,
 * and after pauses from 2 s to 30 s, since a phone may count as online without a connection.
 */
export async function untilLoaded<T>(load: () => Promise<T>): Promise<T> {
  for (let pause = 2000; ; pause = Math.min(2 * pause, longestPause)) {
    try {
      return await load();
    } catch (error) {
      console.error(error);
      await firstValueFrom(merge(timer(pause), fromEvent(window, 'online')));
    }
  }
}
