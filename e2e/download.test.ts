import { ok } from 'node:assert/strict';
import { existsSync, readFileSync } from 'node:fs';
import { test } from 'node:test';
import { gzipSync } from 'node:zlib';
import { useApp } from './app.ts';

const app = useApp();

/** In kB, as a server would send them. To be lowered when the app has shrunk. */
const limit = 316;

const builtApp = '.tmp/app';
const stats = JSON.parse(readFileSync(`${builtApp}/browser-stats.json`, 'utf8')) as {
  outputs: Record<string, { inputs: Record<string, { bytesInOutput: number }> }>;
};

/** The script with the tools for the console, which builds for phones never load. */
const tools = Object.keys(stats.outputs).find((file) =>
  largestParts(file).includes('src/app/core/utils/utils.service.ts'),
);

test(`a first start loads at most ${limit} kB of scripts and texts before it shows places`, async () => {
  const { page } = app;
  const names: string[] = [];
  await page.route(`**/${tools}`, () => undefined);
  page.on('request', (request) => {
    const name = new URL(request.url()).pathname.slice(1);
    if (request.resourceType() === 'script' || name.startsWith('assets/i18n/')) names.push(name);
  });
  // Later scripts are fetched ahead, while the places are being drawn.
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
