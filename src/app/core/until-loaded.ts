import { waitFor } from 'app/api/retries';

/** Loads code that the app can't do without. If that fails, tries again every 2 s until it succeeds. */
export async function untilLoaded<T>(load: () => Promise<T>): Promise<T> {
  for (;;) {
    try {
      return await load();
    } catch (error) {
      console.error(error);
      await waitFor(2000);
    }
  }
}
