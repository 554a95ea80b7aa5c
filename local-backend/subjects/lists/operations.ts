import { signedIn, unauthorized } from '../../graphql/access.ts';
import type { Context } from '../../graphql/resolver.ts';
import type { RecordStore, StoredRecord } from '../../record-store.ts';
import type { Account } from '../../sign-in/accounts.ts';
import { actingUser, checkEnvironment, reply } from '../server-functions.ts';

interface Joining {
  id: string;
  /** Comes with some invitations; a list can be joined without it. */
  code?: string;
  userId: string;
  cognitoUsername: string;
  env: string;
}

interface PartOfList {
  input: { listId: string };
}

interface ListInput {
  input: { username?: string | null };
}

export const operations = {
  createPlaceCollection: withName,
  updatePlaceCollection: withName,

  /** Whoever may change a list may change each of its places. */
  createPlaceCollectionEntity({ input }: PartOfList, { store, user }: Context, standard: () => unknown): StoredRecord {
    const { owners } = ownList(store, input.listId, user);
    return store.put('PlaceCollectionEntity', { ...(standard() as StoredRecord), owners });
  },

  createUserWishListLink({ input }: PartOfList, { store, user }: Context, standard: () => unknown): unknown {
    ownList(store, input.listId, user);
    return standard();
  },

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

/** The index of the lists' names takes no empty name. */
function withName({ input }: ListInput, _context: Context, standard: () => unknown): unknown {
  if (input.username === '') throw new Error('One or more parameter values are not valid: an empty key "username"');
  return standard();
}

function ownList(store: RecordStore, id: string, user?: Account): StoredRecord {
  const list = store.get('PlaceCollection', id);
  const owners = (list?.owners ?? []) as string[];
  if (!list || !owners.includes(signedIn(user).username)) throw unauthorized('a list of others');
  return list;
}

function withOwner(record: StoredRecord, username: string): StoredRecord {
  const owners = (record.owners ?? []) as string[];
  return owners.includes(username) ? record : { ...record, owners: [...owners, username] };
}
