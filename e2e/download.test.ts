import { ok } from 'node:assert/strict';
import { readFileSync } from 'node:fs';
import { test } from 'node:test';
import { gzipSync } from 'node:zlib';
import { useApp } from './app.ts';

const app = useApp();

/** In kB, as a server would send them. To be lowered when the app has shrunk. */
const limit = 310;

const builtApp = '.tmp/app';
const stats = JSON.parse(readFileSync(`${builtApp}/browser-stats.json`, 'utf8')) as {
  outputs: Record<string, { inputs: Record<string, { bytesInOutput: number }> }>;
};

test(`a first start loads at most ${limit} kB of scripts before it shows places`, async () => {
  const { page } = app;
  const names: string[] = [];
  page.on('request', (request) => {
    if (request.resourceType() === 'script') names.push(new URL(request.url()).pathname.slice(1));
  });
  // Later scripts are fetched ahead, while the places are being drawn.
  const answer = page.waitForResponse((one) => !!one.request().postData()?.includes('searchElasticPlaces('));
  const loaded = answer.then(() => names.filter((name) => name in stats.outputs));
  await page.goto('/tabs/tabs/places');
  await page.locator('place-card').first().waitFor();

  const scripts = (await loaded).map((name) => ({
    name,
    kB: gzipSync(readFileSync(`${builtApp}/${name}`)).length / 1000,
  }));
  const sum = scripts.reduce((total, { kB }) => total + kB, 0);
  const largest = scripts.sort((one, other) => other.kB - one.kB).slice(0, 5);
  const lines = largest.map(({ name, kB }) => `${kB.toFixed()} kB ${name}: ${largestParts(name).join(', ')}`);
  ok(sum <= limit, [`${sum.toFixed()} kB, most of them in`, ...lines].join('\n'));
});

function largestParts(script: string): string[] {
  const parts = Object.entries(stats.outputs[script].inputs);
  return parts
    .sort(([, one], [, other]) => other.bytesInOutput - one.bytesInOutput)
    .slice(0, 8)
    .map(([file]) => file.replace('node_modules/', ''));
}
