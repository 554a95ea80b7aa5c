import { ok } from 'node:assert/strict';
import { existsSync, readFileSync } from 'node:fs';
import { test } from 'node:test';
import { gzipSync } from 'node:zlib';
import { useApp } from './app.ts';

const app = useApp();

/** In kB, compressed with gzip. Lower this limit when the app gets smaller. */
const limit = 316;

const builtApp = '.tmp/app';
const stats = JSON.parse(readFileSync(`${builtApp}/browser-stats.json`, 'utf8')) as {
  outputs: Record<string, { inputs: Record<string, { bytesInOutput: number }> }>;
};

/** The script with the developers' console tools, which production builds leave out. */
const tools = Object.keys(stats.outputs).find((file) =>
  largestParts(file).includes('src/app/core/utils/utils.service.ts'),
);

test(`loads at most ${limit} kB of scripts and texts before a first start shows places`, async () => {
  const { page } = app;
  const names: string[] = [];
  await page.route(`**/${tools}`, () => undefined);
  page.on('request', (request) => {
    const name = new URL(request.url()).pathname.slice(1);
    if (request.resourceType() === 'script' || name.startsWith('assets/i18n/')) names.push(name);
  });
  // Counts only scripts requested before the response with the places arrives. Scripts requested later are preloaded
  // for other screens.
  const answer = app.answerTo('searchElasticPlaces');
  const loaded = answer.then(() => names.filter((name) => name !== tools && existsSync(`${builtApp}/${name}`)));
  await page.goto('/tabs/tabs/places');
  await page.locator('place-card').first().waitFor();

  const files = (await loaded).map((name) => ({
    name,
    kB: gzipSync(readFileSync(`${builtApp}/${name}`)).length / 1000,
  }));
  const sum = files.reduce((total, { kB }) => total + kB, 0);
  const largest = files.sort((one, other) => other.kB - one.kB).slice(0, 5);
  const lines = largest.map(({ name, kB }) => `${kB.toFixed()} kB ${name}: ${largestParts(name).join(', ')}`);
  ok(sum <= limit, [`${sum.toFixed()} kB, most of them in`, ...lines].join('\n'));
});

function largestParts(file: string): string[] {
  const parts = Object.entries(stats.outputs[file]?.inputs ?? {});
  return parts
    .sort(([, one], [, other]) => other.bytesInOutput - one.bytesInOutput)
    .slice(0, 8)
    .map(([part]) => part.replace('node_modules/', ''));
}
