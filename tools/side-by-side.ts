import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { PassThrough } from 'node:stream';

// Runs scripts of package.json in parallel, and prints their output one after another:
// node tools/side-by-side.ts test:app test:backend
const runs = process.argv.slice(2).map((script) => {
  const run = spawn('npm', ['run', script], { stdio: ['ignore', 'pipe', 'inherit'] });
  return { output: run.stdout.pipe(new PassThrough({ highWaterMark: 2 ** 30 })), end: once(run, 'close') };
});

for (const { output, end } of runs) {
  for await (const text of output) process.stdout.write(text);
  const [code] = await end;
  if (code !== 0) process.exitCode = 1;
}
