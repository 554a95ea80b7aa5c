import type { Context } from '../../graphql/resolver.ts';
import type { StoredRecord } from '../../record-store.ts';
import { actingUser, checkEnvironment, reply } from '../server-functions.ts';

interface Joining {
  id: string;
  /** Comes with some invitations; a list can be joined without it. */
  code?: string;
  userId: string;
  cognitoUsername: string;
  env: string;
}

export const operations = {
  addUserToEntityListOwners({ id, code, userId, cognitoUsername, env }: Joining, { store, user }: Context): string {
    const { username } = actingUser(user, { id: userId, username: cognitoUsername });
    checkEnvironment(env, 'upperCase');
    const list = store.get('PlaceCollection', id);
    if (!list || list.status === 'DELETED') return reply(404, 'This list was deleted.');
    if (code && code !== list.securityCode) return reply(403, 'This invitation is not valid.');

    // The places have owners of their own: a new member ticks them as well.
    const places = store.all('PlaceCollectionEntity').filter(({ listId }) => listId === id);
    store.transaction(() => {
      store.put('PlaceCollection', withOwner(list, username));
      places.forEach((place) => store.put('PlaceCollectionEntity', withOwner(place, username)));
    });
    return reply(200, 'User added');
  },
};

function withOwner(record: StoredRecord, username: string): StoredRecord {
  const owners = (record.owners ?? []) as string[];
  return owners.includes(username) ? record : { ...record, owners: [...owners, username] };
}
