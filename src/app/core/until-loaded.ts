import { waitFor } from 'app/api/retries';

/**
 * Loads code that the app can't do without. If that fails, tries again until it succeeds: first after 2 s, then after
 * pauses that double each time, since the code may be gone for good.
 */
export async function untilLoaded<T>(load: () => Promise<T>): Promise<T> {
  for (let pause = 2000; ; pause *= 2) {
    try {
      return await load();
    } catch (error) {
      console.error(error);
      await waitFor(pause);
    }
  }
}
