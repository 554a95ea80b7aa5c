/*
 * Measures how many pictures the image store keeps, by size and by age. The store's source is
 * stripped of its types and served to an otherwise empty page, where it writes seven pictures at
 * pretended times. A second store then reads them back, and each test compares the numbers of
 * those found.
 */
import { deepEqual } from 'node:assert/strict';
import { readFileSync } from 'node:fs';
import { stripTypeScriptTypes } from 'node:module';
import { join } from 'node:path';
import { test } from 'node:test';
import { useApp } from './app.ts';

const app = useApp();

// Tests the image store without the rest of the app, in a real browser database (IndexedDB).
const root = join(import.meta.dirname, '..');
const source = readFileSync(join(root, 'src/app/shared/media/image-store.ts'), 'utf8');
/**
 * A browser cannot resolve the bare package name, so the import points to a path that the test
 * serves.
 */
const script = stripTypeScriptTypes(source).replace("'idb'", "'/idb.js'");

const hour = 3_600_000;

/** Saves pictures 1 to 7 one after another, and returns those that are still stored after a restart. */
async function keptOfSeven(mebibytes: number, hoursApart: number): Promise<number[]> {
  const { page } = app;
  await page.route('**/idb.js', (route) => route.fulfill({ path: join(root, 'node_modules/idb/build/index.js') }));
  await page.route('**/image-store.js', (route) => route.fulfill({ contentType: 'text/javascript', body: script }));
  // Any address of the app's origin would do for the database. This one shows a plain script, so
  // the app does not start.
  await page.goto('/idb.js');
  return page.evaluate(
    async ({ path, bytes, step }) => {
      const { ImageStore } = await import(path);
      const pictures = [1, 2, 3, 4, 5, 6, 7];
      const store = new ImageStore();
      for (const picture of pictures) {
        // Replaces the clock: with a step of 36 hours, picture 2 is written at hour 72. The clock
        // then stays at picture 7 while the pictures are read.
        Date.now = () => picture * step;
        await store.write(`${picture}.jpg`, new Blob([new Uint8Array(bytes)]));
      }
      // A new store has nothing in memory from the writes, so what it finds comes from the
      // database.
      const restarted = new ImageStore();
      const found = await Promise.all(pictures.map((picture) => restarted.read(`${picture}.jpg`)));
      return pictures.filter((_, index) => found[index]);
    },
    { path: '/image-store.js', bytes: mebibytes * 2 ** 20, step: hoursApart * hour },
  );
}

test('keeps 50 MiB of pictures on the device, and deletes the oldest first', async () => {
  // Seven pictures of 10 MiB make 70 MiB. Pictures 1 and 2 have to go to get down to 50.
  deepEqual(await keptOfSeven(10, 1), [3, 4, 5, 6, 7]);
});

test('keeps pictures on the device for five days', async () => {
  // Picture 7 is written at hour 252, and five days are 120 hours. Picture 4, from hour 144, is
  // 108 hours old and stays. Picture 3, from hour 108, is 144 hours old and goes.
  deepEqual(await keptOfSeven(1, 36), [4, 5, 6, 7]);
});
