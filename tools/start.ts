import { spawn } from 'node:child_process';

// The app and its local backend, side by side; when one ends, so does the other.
const processes = [
  spawn(process.execPath, ['local-backend/main.ts'], { stdio: 'inherit' }),
  spawn('ng', ['serve'], { stdio: 'inherit' }),
];

const stop = () => processes.forEach((child) => child.kill());
processes.forEach((child) => child.on('exit', stop));
process.on('SIGINT', stop).on('SIGTERM', stop);
