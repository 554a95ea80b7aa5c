/// <reference types="node" />
import { readFileSync, readdirSync } from 'node:fs';

const files = (folder: string) => readdirSync(folder, { recursive: true, encoding: 'utf8' });
const assets = files('src/assets').map((file) => `assets/${file}`);

it('finds a file for every picture and sound that the app names', () => {
  const sources = files('src').filter((file) => /(?<!spec)\.(ts|html|scss|webmanifest)$/.test(file));
  const named = sources.flatMap((file) => namesIn(readFileSync(`src/${file}`, 'utf8')).map((name) => ({ file, name })));
  expect(named.length).toBeGreaterThan(0);
  expect(named.filter(({ name }) => !assets.includes(name))).toEqual([]);
});

function namesIn(source: string): string[] {
  const full = [...source.matchAll(/assets\/[\w./-]+\.\w+/g)].map(([name]) => name);
  const illustrations = [...source.matchAll(/'([\w-]+)' \| placeholderImg/g)].map(([, name]) => name);
  return [
    ...full,
    ...illustrations.flatMap((name) => [`assets/vectors/${name}.svg`, `assets/vectors/dark/${name}.svg`]),
  ];
}
