import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { PassThrough } from 'node:stream';

// Runs scripts of package.json in parallel, and prints their output one after another:
// node tools/side-by-side.ts test:app test:backend
const runs = process.argv.slice(2).map((script) => {
  // Keep errors with the rest of the output: the unit tests print their failures as errors.
  const run = spawn(`npm run ${script} 2>&1`, { shell: true, stdio: ['ignore', 'pipe', 'inherit'] });
  const output = run.stdout.pipe(new PassThrough({ highWaterMark: 2 ** 30, encoding: 'utf8' }));
  return { script, output, end: once(run, 'close') };
});

const failures: string[] = [];
for (const { script, output, end } of runs) {
  let printed = '';
  for await (const text of output) {
    process.stdout.write(text);
    printed += text;
  }
  const [code] = await end;
  if (code !== 0) failures.push(`\n${script} failed:\n${printed.split('\n').slice(-50).join('\n')}`);
}

// Repeat the end of each failed script's output, since CI shows only the last lines of the whole output.
for (const failure of failures) process.stdout.write(failure);
if (failures.length) process.exitCode = 1;
