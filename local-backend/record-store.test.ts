/*
 * Checks that a failed transaction leaves no trace, either in the records in memory or in the
 * database.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { RecordStore } from './record-store.ts';

test('rolls back all changes of a transaction when one of them fails', () => {
  const store = new RecordStore(':memory:');
  store.put('Card', { id: 'a', points: 100 });
  store.put('Card', { id: 'b', points: 100 });
  const claim = () => {
    store.put('Card', { id: 'a', points: 0 });
    store.remove('Card', 'b');
    // `JSON.stringify` throws on a BigInt. `put` calls it after changing the memory, so by then
    // there are three changes to undo there.
    store.put('Claim', { id: 'c', size: 1n });
  };
  assert.throws(() => store.transaction(claim), /BigInt/);

  assert.deepEqual(store.all('Card'), [
    { id: 'a', points: 100 },
    { id: 'b', points: 100 },
  ]);
  assert.deepEqual(store.all('Claim'), []);
  // Asks the database itself, since `all` reads only from memory.
  const { count } = store.database.prepare('SELECT count(*) AS count FROM records').get()!;
  assert.equal(count, 2);
});
