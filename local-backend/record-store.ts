import { mkdirSync } from 'node:fs';
import { dirname } from 'node:path';
import { DatabaseSync, type StatementSync } from 'node:sqlite';

export type StoredRecord = Readonly<Record<string, unknown>> & { readonly id: string };

/**
 * Keeps all records in memory, in the order of their creation, and writes every change to the database. Records are
 * replaced, never changed in place.
 */
export class RecordStore {
  readonly database: DatabaseSync;
  private readonly write: StatementSync;
  private readonly delay: number;
  private models = new Map<string, Map<string, StoredRecord>>();

  constructor(file: string, delay = 0) {
    this.delay = delay;
    if (file !== ':memory:') mkdirSync(dirname(file), { recursive: true });
    this.database = new DatabaseSync(file);
    this.database.exec(`
      PRAGMA journal_mode = WAL;
      PRAGMA synchronous = NORMAL;
      CREATE TABLE IF NOT EXISTS records (model TEXT, id TEXT, data TEXT, PRIMARY KEY (model, id));
      CREATE TABLE IF NOT EXISTS files (path TEXT PRIMARY KEY, userId TEXT, type TEXT, body BLOB);
    `);
    this.write = this.database.prepare(
      'INSERT INTO records VALUES (?, ?, ?) ON CONFLICT DO UPDATE SET data = excluded.data',
    );
    for (const { model, data } of this.database.prepare('SELECT model, data FROM records ORDER BY rowid').all()) {
      const record = JSON.parse(String(data)) as StoredRecord;
      this.records(String(model)).set(record.id, record);
    }
  }

  all(model: string): StoredRecord[] {
    return [...this.records(model).values()];
  }

  get(model: string, id: unknown): StoredRecord | undefined {
    return this.records(model).get(String(id));
  }

  put<T extends StoredRecord>(model: string, record: T): T {
    this.records(model).set(record.id, record);
    this.write.run(model, record.id, JSON.stringify(record));
    return record;
  }

  remove(model: string, id: string): void {
    this.records(model).delete(id);
    this.database.prepare('DELETE FROM records WHERE model = ? AND id = ?').run(model, id);
  }

  /** Runs `write` and saves all of its changes, or none of them if it throws. */
  transaction<T>(write: () => T): T {
    const before = new Map([...this.models].map(([model, records]) => [model, new Map(records)]));
    this.database.exec('BEGIN');
    try {
      const result = write();
      this.database.exec('COMMIT');
      return result;
    } catch (error) {
      this.database.exec('ROLLBACK');
      this.models = before;
      throw error;
    }
  }

  /**
   * Runs a task in the background, after `delays` times the delay that was passed to the constructor. Skips the task if
   * the store has been closed in the meantime.
   */
  later(task: () => void, delays = 1): void {
    const run = () => this.database.isOpen && task();
    if (this.delay) setTimeout(run, this.delay * delays).unref();
    else setImmediate(run);
  }

  clear(keptModels: string[]): void {
    for (const model of this.models.keys()) {
      if (keptModels.includes(model)) continue;
      this.models.delete(model);
      this.database.prepare('DELETE FROM records WHERE model = ?').run(model);
    }
    this.database.exec('DELETE FROM files');
  }

  close(): void {
    this.database.close();
  }

  private records(model: string): Map<string, StoredRecord> {
    let records = this.models.get(model);
    if (!records) this.models.set(model, (records = new Map()));
    return records;
  }
}
