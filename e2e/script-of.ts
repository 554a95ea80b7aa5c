import { readFileSync } from 'node:fs';

const { outputs } = JSON.parse(readFileSync('.tmp/app/browser-stats.json', 'utf8')) as {
  outputs: Record<string, { entryPoint?: string }>;
};

/** Returns the name of the script that the app downloads when it imports this file. */
export const scriptOf = (file: string) =>
  Object.keys(outputs).find((name) => outputs[name]!.entryPoint === `src/app/${file}`)!;
