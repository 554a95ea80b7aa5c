import { join } from 'node:path';
import { startBackend } from './backend.ts';

const { PORT = '8101', UPLOAD_PORT = '20005', DATABASE, TEST_SWITCHES } = process.env;

const backend = await startBackend({
  port: Number(PORT),
  uploadPort: Number(UPLOAD_PORT),
  database: DATABASE ?? join(import.meta.dirname, '../.tmp/local-backend.sqlite'),
  testSwitches: Boolean(TEST_SWITCHES),
});
console.log(`Local backend: ${backend.address}, uploads: ${backend.uploadAddress}`);
