/*
 * Keeps pictures in IndexedDB under their address. Opening the database first deletes outdated
 * pictures and counts the bytes of the others; reads and writes wait for that, and fail if opening
 * fails.
 */
import { type DBSchema, openDB } from 'idb';

/**
 * 50 × 1024 × 1024 bytes.
 */
const maxBytes = 52_428_800;
/**
 * 5 × 24 × 60 × 60 × 1000 milliseconds.
 */
const maxAge = 432_000_000;

interface SavedPicture {
  address: string;
  picture: Blob;
  savedAt: number;
}

interface Schema extends DBSchema {
  pictures: { key: string; value: SavedPicture; indexes: { savedAt: number } };
}

/** Saves pictures on the device: at most 50 MiB, and none older than 5 days. */
export class ImageStore {
  private bytes = 0;
  private readonly database = this.open();

  async read(address: string): Promise<Blob | undefined> {
    const saved = await (await this.database).get('pictures', address);
    // A picture can expire while the app is running, so its age is checked here too.
    return saved && isFresh(saved) ? saved.picture : undefined;
  }

  /** Saves a picture. Above the limit, deletes the oldest ones. */
  async write(address: string, picture: Blob): Promise<void> {
    // Await only requests of this transaction below: IndexedDB commits it as soon as it is idle,
    // and later steps would fail.
    const { store } = (await this.database).transaction('pictures', 'readwrite');
    await store.put({ address, picture, savedAt: Date.now() });
    this.bytes += picture.size;
    if (this.bytes <= maxBytes) return;
    // The index runs from the lowest `savedAt` upwards, so the oldest picture comes first.
    for await (const oldest of store.index('savedAt')) {
      this.bytes -= oldest.value.picture.size;
      await oldest.delete();
      if (this.bytes <= maxBytes) break;
    }
  }

  private async open() {
    const database = await openDB<Schema>('zelk-pictures', 1, {
      upgrade: (created) =>
        created.createObjectStore('pictures', { keyPath: 'address' }).createIndex('savedAt', 'savedAt'),
    });
    for await (const saved of database.transaction('pictures', 'readwrite').store) {
      if (isFresh(saved.value)) this.bytes += saved.value.picture.size;
      else await saved.delete();
    }
    return database;
  }
}

const isFresh = ({ savedAt }: SavedPicture) => savedAt > Date.now() - maxAge;
