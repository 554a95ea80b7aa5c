import { preferences } from '../device/preferences';

/** Removes payment cards from the device, and transactions that contain them. Former versions saved both. */
export async function forgetPaymentCards(): Promise<void> {
  for (const key of ['zelkstorage-object-user-linked-cards', 'zelkstorage-list-user-transactions']) {
    if ((await preferences.get(key))?.includes('lastNumbers')) await preferences.remove(key);
  }
}
