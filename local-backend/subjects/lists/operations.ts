import { signedIn, unauthorized } from '../../graphql/access.ts';
import type { Context } from '../../graphql/resolver.ts';
import type { RecordStore, StoredRecord } from '../../record-store.ts';
import { actingUser, checkEnvironment, reply } from '../server-functions.ts';

interface Joining {
  id: string;
  /** The code from the invitation. Missing if everyone can join the list. */
  code?: string | null;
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

  createPlaceCollectionEntity: inOwnList,
  createUserWishListLink: inOwnList,

  /**
   * Removes the user from the list's members. Only members can change the places in the list. If the user created the
   * list, they can still edit or delete the list itself.
   */
  deleteUserWishListLink(_args: object, { store, user }: Context, standard: () => unknown): StoredRecord {
    return store.transaction(() => {
      const link = standard() as StoredRecord;
      leaveList(store, String(link.listId), signedIn(user).username);
      return link;
    });
  },

  addUserToEntityListOwners({ id, code, userId, cognitoUsername, env }: Joining, { store, user }: Context): string {
    const { username } = actingUser(user, { id: userId, username: cognitoUsername });
    checkEnvironment(env, 'upperCase');
    const list = store.get('PlaceCollection', id);
    if (!list || list.status === 'DELETED') return reply(404, 'This list was deleted.');
    if ((code || null) !== (list.securityCode || null)) return reply(403, 'This invitation is not valid.');

    store.transaction(() => changeOwners(store, id, (owners) => [...new Set([...owners, username])]));
    return reply(200, 'User added');
  },
};

export function leaveList(store: RecordStore, id: string, username: string): void {
  changeOwners(store, id, (owners) => owners.filter((owner) => owner !== username));
}

/** Refuses an empty `username`, as the hosted service does: its database has an index on this field. */
function withName({ input }: ListInput, _context: Context, standard: () => unknown): unknown {
  if (input.username === '') throw new Error('One or more parameter values are not valid: an empty key "username"');
  return standard();
}

function inOwnList({ input }: PartOfList, { store, user }: Context, standard: () => unknown): unknown {
  const list = store.get('PlaceCollection', input.listId);
  if (!list || !ownersOf(list).includes(signedIn(user).username)) throw unauthorized('a list of others');
  return standard();
}

/**
 * Changes the owners of a list and of all its places. All members must own each place, since only its owners can tick
 * it as visited.
 */
function changeOwners(store: RecordStore, id: string, change: (owners: string[]) => string[]): void {
  const put = (model: string, record: StoredRecord) =>
    store.put(model, { ...record, owners: change(ownersOf(record)) });
  const list = store.get('PlaceCollection', id);
  if (list) put('PlaceCollection', list);
  const places = store.all('PlaceCollectionEntity').filter(({ listId }) => listId === id);
  // The user who added a place is its `owner`, and could change it even after leaving the list. Clear `owner`, so that
  // only the members in `owners` can change the place.
  places.forEach((place) => put('PlaceCollectionEntity', { ...place, owner: null }));
}

export function ownersOf({ owners }: StoredRecord): string[] {
  return (owners ?? []) as string[];
}
