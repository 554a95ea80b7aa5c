/*
 * Checks that the cleanup decides by content: a saved record goes only if its text contains
 * `lastNumbers`.
 */
import { preferences } from '../device/preferences';
import { forgetPaymentCards } from './forget-payment-cards';

it('forgetPaymentCards removes the cards that former versions saved, but not today’s transactions', async () => {
  const [cards, payments] = ['zelkstorage-object-user-linked-cards', 'zelkstorage-list-user-transactions'];
  await preferences.setJson(cards, { data: [{ lastNumbers: '4242' }] });
  await preferences.setJson(payments, { data: { items: [{ id: 'new' }] } });
  await forgetPaymentCards();
  expect([await preferences.get(cards), !!(await preferences.get(payments))]).toEqual([null, true]);

  // The same key now holds a transaction with card data, so this time the record is removed as a
  // whole.
  await preferences.setJson(payments, { data: { items: [{ id: 'old', card: { lastNumbers: '4242' } }] } });
  await forgetPaymentCards();
  expect(await preferences.get(payments)).toBeNull();
});
