import { randomBytes } from 'node:crypto';
import { graphqlDoor } from './graphql/door.ts';
import { address, listen, notFound, type Door } from './http.ts';
import { RecordStore } from './record-store.ts';
import { Accounts } from './sign-in/accounts.ts';
import { identityPool } from './sign-in/identity-pool.ts';
import { Tokens } from './sign-in/tokens.ts';
import { userPool } from './sign-in/user-pool.ts';
import { loadOperations, readSchemaSource, seed } from './subjects.ts';

export interface BackendOptions {
  /** 0 takes a free port. */
  port: number;
  uploadPort: number;
  /** A file, or ":memory:". */
  database: string;
  /** Opens `/test`, where tests cause failures and look at what has arrived. */
  testSwitches?: boolean;
}

export interface Backend {
  address: string;
  uploadAddress: string;
  close(): Promise<void>;
}

const headersOfTheApp = [
  'authorization',
  'content-type',
  'x-amz-date',
  'x-amz-security-token',
  'x-amz-target',
  'x-amz-user-agent',
  'cache-control',
  'amz-sdk-invocation-id',
  'amz-sdk-request',
].join(', ');

export async function startBackend({ port, uploadPort, database }: BackendOptions): Promise<Backend> {
  const store = new RecordStore(database);
  const tokens = new Tokens(signingKey(store));
  const accounts = new Accounts(store, tokens);
  await seed(store, accounts);

  const doors: Record<string, Door> = {
    graphql: graphqlDoor(readSchemaSource(), await loadOperations(), store, accounts, tokens),
    idp: userPool(accounts, tokens),
    identity: identityPool(accounts, tokens),
  };
  const server = await listen((call) => doors[call.path.split('/')[1]]?.(call) ?? notFound, port, headersOfTheApp);

  return {
    address: address(server),
    uploadAddress: '',
    async close() {
      server.closeAllConnections();
      await new Promise((resolve) => server.close(resolve));
      store.close();
    },
  };
}

/** Made at the first start and kept, so that a sign-in outlives a restart. */
function signingKey(store: RecordStore): string {
  const id = 'signing-key';
  const setting = store.get('Setting', id) ?? store.put('Setting', { id, key: randomBytes(32).toString('hex') });
  return String(setting.key);
}
