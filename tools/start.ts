import { spawn } from 'node:child_process';
import { createServer } from 'node:net';

const ports = { app: 8100, backend: Number(process.env['PORT'] ?? 8101) };

for (const port of Object.values(ports)) {
  if (await isFree(port)) continue;
  console.error(`Port ${port} is taken, perhaps by an "npm start" that still runs: end that first.`);
  process.exit(1);
}

// Runs the app and its local backend in parallel. When one of them ends, the other is stopped.
const processes = [
  spawn(process.execPath, ['local-backend/main.ts'], { stdio: 'inherit' }),
  spawn('ng', ['serve'], { stdio: 'inherit' }),
];

const stop = () => processes.forEach((child) => child.kill());
for (const child of processes) {
  child.on('exit', (code) => {
    process.exitCode ||= code ?? 0;
    stop();
  });
}
process.on('SIGINT', stop).on('SIGTERM', stop);

/** Whether a port is free at both addresses of "localhost": browsers try both. */
async function isFree(port: number): Promise<boolean> {
  const attempts = ['127.0.0.1', '::1'].map(
    (host) =>
      new Promise<boolean>((resolve) => {
        const server = createServer();
        server.once('error', ({ code }: NodeJS.ErrnoException) => resolve(code !== 'EADDRINUSE'));
        server.listen(port, host, () => server.close(() => resolve(true)));
      }),
  );
  return (await Promise.all(attempts)).every(Boolean);
}
