/*
 * Counts views, likes and similar actions. `incrementCount` keeps its numbers in separate
 * `Counter` records, while the other two operations change a field of the record itself through
 * `add`. Each checks the user and the environment name before it writes.
 */
import { signedIn } from '../../graphql/access.ts';
import type { Context } from '../../graphql/resolver.ts';
import type { RecordStore } from '../../record-store.ts';
import { actingUser, checkEnvironment, readInput, reply } from '../server-functions.ts';

interface CountInput {
  id: string;
  type: string;
  field: string;
  increment: number;
  env: string;
}

interface RecordCount {
  table: string;
  id: string;
  field: string;
  count: number;
}

/** The only fields that users can count up or down, by model. */
const countedFields: Record<string, string[]> = {
  PlaceCollection: ['saved', 'views', 'shared', 'likes', 'venueCount'],
  User: ['placesAddedToListCount'],
  Update: ['viewCount', 'actionCount'],
};

export const operations = {
  incrementCount({ input }: { input: CountInput }, { store, user }: Context): string {
    signedIn(user);
    checkEnvironment(input.env, 'lowerCase');
    // One counter per type, record and field, such as "entity#venue-foxglove#views". It is created
    // by the first count.
    const id = [input.type, input.id, input.field].join('#');
    const count = Number(store.get('Counter', id)?.count ?? 0) + Number(input.increment ?? 1);
    // `id` comes after the input, whose own `id` is just that of the counted record.
    store.put('Counter', { ...input, id, count });
    return 'Count Added';
  },

  addViewCount({ input }: { input: string }, { store, user }: Context): string {
    const { table, id, field, count } = readInput<RecordCount>(input, 'lowerCase');
    // A user's own record can be counted up by that user alone.
    actingUser(user, table === 'User' ? { id } : {});
    // `Object.hasOwn` keeps inherited names such as "constructor" from passing as a model.
    const isCounted = Object.hasOwn(countedFields, table) && countedFields[table].includes(field);
    if (!isCounted || Math.abs(count) !== 1) return reply(400, 'This cannot be counted.');
    return add(store, table, id, field, count) ? reply(200) : reply(404, 'There is no such record.');
  },

  updateCounter({ id, increment, env }: { id: string; increment: number; env: string }, { store, user }: Context) {
    signedIn(user);
    checkEnvironment(env, 'upperCase');
    return add(store, 'Update', id, 'actionCount', increment) ? reply(200) : reply(404, 'There is no such record.');
  },
};

/**
 * Returns false for a missing record instead of creating it. A missing field counts as 0.
 */
function add(store: RecordStore, model: string, id: string, field: string, step: number): boolean {
  const record = store.get(model, id);
  if (record) store.put(model, { ...record, [field]: Number(record[field] ?? 0) + step });
  return Boolean(record);
}
