import { execFileSync } from 'node:child_process';
import { accessSync, constants } from 'node:fs';
import { join } from 'node:path';
import { chromium } from 'playwright-core';

/** Chromium without a user interface. Simulated phones open in it twice as fast as in the normal Chromium. */
const shell = 'chromium-headless-shell';
const withWindows = ['chromium', 'chromium-browser', 'google-chrome'];

/**
 * Returns the path of the browser for the tests: `CHROMIUM_PATH` if it is set, otherwise Chromium's faster version
 * without a user interface, which is installed if possible, otherwise another Chromium.
 */
export function chromiumPath(): string {
  const named = process.env['CHROMIUM_PATH'];
  return named ?? onPath(shell) ?? installShell() ?? onPath(...withWindows) ?? download();
}

/** Tries to start Chromium. Returns undefined if it starts, otherwise an error message that says what to do. */
function complaint(): string | undefined {
  const named = process.env['CHROMIUM_PATH'];
  try {
    execFileSync(chromiumPath(), ['--version'], { stdio: 'ignore', timeout: 30_000 });
    return undefined;
  } catch {
    return named
      ? `CHROMIUM_PATH names "${named}", which doesn't start: name a Chromium, or leave it out.`
      : 'The browser tests need Chromium, and none could be installed: install one, or name it in CHROMIUM_PATH.';
  }
}

function onPath(...names: string[]): string | undefined {
  const folders = (process.env['PATH'] ?? '').split(':');
  return names.flatMap((name) => folders.map((folder) => join(folder, name))).find(isProgram);
}

function installShell(): string | undefined {
  if (process.getuid?.() !== 0 || !isProgram('/usr/bin/apt-get')) return undefined;
  try {
    run('apt-get', 'update', '-qq');
    run('apt-get', 'install', '-y', '-qq', '--no-install-recommends', shell);
  } catch {
    // The installation fails without a network. The caller then looks for another browser on this machine.
  }
  return onPath(shell);
}

function download(): string {
  const downloaded = chromium.executablePath();
  if (!isProgram(downloaded)) run('npx', 'playwright-core', 'install', 'chromium');
  return downloaded;
}

function run(program: string, ...args: string[]): void {
  execFileSync(program, args, { stdio: 'inherit', env: { ...process.env, DEBIAN_FRONTEND: 'noninteractive' } });
}

function isProgram(path: string): boolean {
  try {
    accessSync(path, constants.X_OK);
    return true;
  } catch {
    return false;
  }
}

// `npm run test:browser` runs this file before the tests, to install a missing browser. The tests start in parallel,
// and would otherwise each install it.
if (import.meta.main) {
  const found = complaint();
  if (found) console.error(found);
  process.exitCode = found ? 1 : 0;
}
