/*
 * Starts the local backend with settings from environment variables and prints its address; a
 * non-empty switch value, even 0, counts as on.
 */
import { join } from 'node:path';
import { startBackend } from './backend.ts';

const { PORT = '8101', DATABASE, TEST_SWITCHES, PICTURE_LABELS } = process.env;

const backend = await startBackend({
  port: Number(PORT),
  database: DATABASE ?? join(import.meta.dirname, '../.tmp/local-backend.sqlite'),
  delay: 4000,
  testSwitches: Boolean(TEST_SWITCHES),
  pictureLabels: Boolean(PICTURE_LABELS),
});
console.log(`Local backend: ${backend.address}`);
