/// <reference types="node" />
import { readFileSync, readdirSync } from 'node:fs';

/**
 * Paths come back relative to `folder` and include those in subfolders, so `assets` below holds
 * entries such as `assets/vectors/dark/cake.svg`.
 */
const files = (folder: string) => readdirSync(folder, { recursive: true, encoding: 'utf8' });
const assets = files('src/assets').map((file) => `assets/${file}`);

describe('pictures and sounds', () => {
  it('exist for every name in the code', () => {
    // The lookbehind skips names such as `list.spec.ts`, so patterns and samples in tests aren't
    // taken for real asset names.
    const sources = files('src').filter((file) => /(?<!spec)\.(ts|html|scss|webmanifest)$/.test(file));
    const named = sources.flatMap((file) =>
      namesIn(readFileSync(`src/${file}`, 'utf8')).map((name) => ({ file, name })),
    );
    // Without this check, a pattern that no longer matches anything would let the next line pass
    // on an empty list.
    expect(named.length).toBeGreaterThan(0);
    expect(named.filter(({ name }) => !assets.includes(name))).toEqual([]);
  });

  it('include a dark version of every illustration', () => {
    const light = assets.filter((name) => /^assets\/vectors\/[^/]+\.svg$/.test(name));
    const dark = assets.filter((name) => name.startsWith('assets/vectors/dark/'));
    // Dropping `dark/` turns `assets/vectors/dark/cake.svg` into `assets/vectors/cake.svg`. The
    // comparison works both ways: a dark picture without a light one fails too.
    expect(dark.map((name) => name.replace('dark/', '')).sort()).toEqual(light.sort());
  });
});

function namesIn(source: string): string[] {
  // Templates name an illustration without folder or extension: `'cake' | placeholderImg` stands
  // for `assets/vectors/cake.svg`.
  const illustrations = [...source.matchAll(/'([\w-]+)' \| placeholderImg/g)];
  return [
    ...[...source.matchAll(/assets\/[\w./-]+\.\w+/g)].map(([name]) => name),
    ...illustrations.map(([, name]) => `assets/vectors/${name}.svg`),
  ];
}
