import { createHash } from 'node:crypto';
import { globSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import type { CustomOperation } from './graphql/resolver.ts';
import type { RecordStore, StoredRecord } from './record-store.ts';
import type { Accounts, NewAccount } from './sign-in/accounts.ts';

/**
 * The exports of a `demo.ts`. Each folder in `subjects` contains one part of the app, such as bookings, and can have
 * this file.
 */
export interface DemoData {
  /** Records by the name of their model. */
  records?: Record<string, StoredRecord[]>;
  accounts?: (NewAccount & { id: string })[];
}

const folder = join(import.meta.dirname, 'subjects');
const week = 7 * 24 * 3600 * 1000;

/** Joins the `models.graphql` and `custom.graphql` files of all folders in `subjects`. */
export function readSchemaSource(): string {
  return files('*.graphql')
    .map((file) => readFileSync(file, 'utf8'))
    .join('\n');
}

/** Loads the custom root fields from the `operations.ts` files of all folders in `subjects`. */
export async function loadOperations(): Promise<Record<string, CustomOperation>> {
  const modules = await Promise.all(files('operations.ts').map((file) => import(file)));
  return Object.assign({}, ...modules.map((module) => module.operations));
}

/**
 * Loads the demo data and deletes the old records, if the store is empty or the demo files have changed. Also does so
 * after a week, since the dates in the data are relative to the day on which it was loaded.
 */
export async function seed(store: RecordStore, accounts: Accounts, { always = false } = {}): Promise<void> {
  const version = createHash('sha256')
    .update(
      files('demo*.ts')
        .map((file) => readFileSync(file))
        .join(),
    )
    .digest('hex');
  const last = store.get('Setting', 'demo');
  if (!always && last?.version === version && Number(last.seededAt) > Date.now() - week) return;

  const modules = await Promise.all(files('demo.ts').map((file) => import(file) as Promise<DemoData>));
  store.transaction(() => {
    // Keep the sessions, so that browsers stay signed in as demo users.
    store.clear(['Setting', 'Session']);
    for (const { records = {}, accounts: newAccounts = [] } of modules) {
      for (const [model, list] of Object.entries(records)) list.forEach((record) => store.put(model, record));
      newAccounts.forEach((account) => accounts.create(account));
    }
    store.put('Setting', { id: 'demo', version, seededAt: Date.now() });
  });
}

function files(name: string): string[] {
  return globSync(join(folder, '*', name)).sort();
}
