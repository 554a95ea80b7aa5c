import { preferences } from '../device/preferences';

/** Former versions kept payment cards on the device, and which card each payment was made with. */
export async function forgetPaymentCards(): Promise<void> {
  for (const key of ['zelkstorage-object-user-linked-cards', 'zelkstorage-list-user-transactions']) {
    if ((await preferences.get(key))?.includes('lastNumbers')) await preferences.remove(key);
  }
}
