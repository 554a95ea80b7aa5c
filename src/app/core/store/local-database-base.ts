import { inject } from '@angular/core';
import { type Observable, from } from 'rxjs';
import { preferences } from '../device/preferences';
import { LoggerService } from '../logging/logger.service';
import type { Sample } from '../well-formed';
import type { SlotKind } from './slots';

/** A copy of one of the store's slots, as saved in the preferences. */
export interface PersistedRecord<T = unknown> {
  data: T;
  updatedAt: string;
}

/**
 * The fields that a saved object or list item must have, by slot. If one is missing, the app ignores the object or
 * item. In slots that aren't listed here, an `id` is enough.
 */
const samples: Record<string, unknown> = {
  allCategories: [{}],
  city: { title: '' },
  lastMainCitySelected: { title: '' },
  'current-venue-check-in': {},
  userPlacesLists: { id: '', list: {} },
};

/** Keeps copies of the store's slots in the device's preferences. */
export abstract class LocalDatabaseBase {
  protected readonly logger = inject(LoggerService);

  getLocalDatabaseItem<T>(name: string, kind: SlotKind): Observable<PersistedRecord<T> | null> {
    return from(this.getStorageObject<PersistedRecord<T>>(recordKey(name, kind), sampleOf<T>(name, kind)));
  }

  setLocalDatabaseItem(name: string, kind: SlotKind, data: unknown): void {
    void this.setStorageObject(recordKey(name, kind), { data, updatedAt: new Date().toISOString() });
  }

  deleteLocalDatabaseItem(name: string, kind: SlotKind): void {
    void this.removeStorageItem(recordKey(name, kind));
  }

  async countItemsInLocalDatabaseItem(name: string, kind: SlotKind): Promise<number> {
    const record = await this.getStorageObject<PersistedRecord<{ items?: unknown[] } | null>>(recordKey(name, kind));
    return record?.data?.items?.length ?? 0;
  }

  /** Saves a value in the preferences. If it contains the user's payment cards, they are left out. */
  setStorageObject(key: string, value: unknown): Promise<void> {
    return preferences.setJson(key, value, (name, field) => (name === 'linkedCards' ? undefined : field));
  }

  getStorageObject<T>(key: string, sample?: Sample<T>): Promise<T | null> {
    return preferences.getJson<T>(key, sample, (error) => this.logger.error(error, 'getObject - Utils Service'));
  }

  removeStorageItem(key: string): Promise<void> {
    return preferences.remove(key).catch(() => undefined);
  }
}

function sampleOf<T>(name: string, kind: SlotKind): Sample<PersistedRecord<T>> {
  const sample = samples[name] ?? { id: '' };
  const data = { list: { items: [sample] }, object: sample, key: undefined }[kind];
  return (data ? { data } : {}) as Sample<PersistedRecord<T>>;
}

function recordKey(name: string, kind: SlotKind): string {
  return `zelkstorage-${kind}-${name}`;
}
