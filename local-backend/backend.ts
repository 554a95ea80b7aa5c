import { randomBytes } from 'node:crypto';
import { globSync } from 'node:fs';
import type { Server } from 'node:http';
import { basename, join } from 'node:path';
import { graphqlDoor } from './graphql/door.ts';
import { address, listen, notFound, type Door } from './http.ts';
import { mediaDoor } from './media/media-door.ts';
import { uploadDoor } from './media/uploads.ts';
import { RecordStore } from './record-store.ts';
import { Accounts } from './sign-in/accounts.ts';
import { hostedPage } from './sign-in/hosted-page.ts';
import { identityPool } from './sign-in/identity-pool.ts';
import { Tokens } from './sign-in/tokens.ts';
import { userPool } from './sign-in/user-pool.ts';
import { loadOperations, readSchemaSource, seed } from './subjects.ts';
import { paymentDoor } from './subjects/payments/payment-door.ts';
import { withTestSwitches } from './test-switches.ts';

export interface BackendOptions {
  /** 0 picks a free port. */
  port: number;
  /** The path of the SQLite file, or ":memory:". */
  database: string;
  /**
   * The delay of background tasks, such as issuing tickets, in milliseconds. Also applies to pictures whose names begin
   * with "slow-". Default: 0.
   */
  delay?: number;
  /** Adds the path `/test`, with which tests make requests fail, and read or change records. */
  testSwitches?: boolean;
  /** Prints each picture's folder, size and name on it, so that a wrong picture is easy to notice. */
  pictureLabels?: boolean;
}

export interface Backend {
  address: string;
  close(): Promise<void>;
}

const headersOfTheApp = [
  'authorization',
  'content-type',
  'x-amz-content-sha256',
  'x-amz-date',
  'x-amz-security-token',
  'x-amz-target',
  'x-amz-user-agent',
  'cache-control',
  'amz-sdk-invocation-id',
  'amz-sdk-request',
  'x-rollbar-access-token',
].join(', ');

export async function startBackend(options: BackendOptions): Promise<Backend> {
  const store = new RecordStore(options.database, options.delay);
  const tokens = new Tokens(signingKey(store));
  const accounts = new Accounts(store, tokens);
  await seed(store, accounts);

  let doors: Record<string, Door> = {
    ...(await outsideServices(store)),
    graphql: graphqlDoor(readSchemaSource(), await loadOperations(), store, accounts, tokens),
    idp: userPool(accounts, tokens),
    identity: identityPool(accounts, tokens),
    oauth2: hostedPage(accounts, tokens),
    payments: paymentDoor(store, accounts),
    public: mediaDoor(store, { labels: options.pictureLabels, delay: options.delay }),
    uploads: uploadDoor(store, tokens),
  };
  if (options.testSwitches) {
    doors = withTestSwitches(doors, store, () => seed(store, accounts, { always: true }));
  }
  const byFirstSegment: Door = (call) => doors[call.path.split('/')[1]]?.(call) ?? notFound;

  const server = await listen(byFirstSegment, options.port, headersOfTheApp);
  return {
    address: address(server),
    async close() {
      await stop(server);
      store.close();
    },
  };
}

/** Loads the other services that the app calls. Each file handles one path: `services/ip.ts` handles `/ip`. */
async function outsideServices(store: RecordStore): Promise<Record<string, Door>> {
  const files = globSync(join(import.meta.dirname, 'services/*.ts')).filter((file) => !file.endsWith('.test.ts'));
  const services = files.map(async (file) => [basename(file, '.ts'), (await import(file)).openDoor(store)]);
  return Object.fromEntries(await Promise.all(services));
}

/**
 * Returns the key that signs tokens. It is stored at the first start, so that users stay signed in after a restart.
 */
function signingKey(store: RecordStore): string {
  const id = 'signing-key';
  const setting = store.get('Setting', id) ?? store.put('Setting', { id, key: randomBytes(32).toString('hex') });
  return String(setting.key);
}

function stop(server: Server): Promise<void> {
  server.closeAllConnections();
  return new Promise((resolve) => server.close(() => resolve()));
}
