import { spawn } from 'node:child_process';
import { once } from 'node:events';

// Runs scripts of package.json at the same time, and shows what they print one after another:
// node tools/side-by-side.ts test:app test:backend
const runs = process.argv.slice(2).map((script) => {
  const run = spawn('npm', ['run', script], { stdio: ['ignore', 'pipe', 'pipe'] });
  return { run, end: once(run, 'close') };
});

for (const { run, end } of runs) {
  run.stdout.pipe(process.stdout);
  run.stderr.pipe(process.stderr);
  const [code] = await end;
  if (code !== 0) process.exitCode = 1;
}
