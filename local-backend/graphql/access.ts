import { GraphQLError } from 'graphql';
import type { StoredRecord } from '../record-store.ts';
import type { Account, Accounts } from '../sign-in/accounts.ts';
import type { Model } from './schema.ts';

export function belongsTo(model: Model, record: StoredRecord, user?: Account): boolean {
  if (!user) return false;
  if (model.name === 'User') return record.id === user.id;
  const { userId, owner, owners } = record;
  return userId === user.id || owner === user.username || (Array.isArray(owners) && owners.includes(user.username));
}

export function maySee(user: Account | undefined, model: Model, record: StoredRecord, field: string): boolean {
  return isShown(model, field) || belongsTo(model, record, user);
}

/**
 * Removes the records and fields that the user may not see. Call this before filtering and sorting: a filter on a
 * hidden field would reveal its value.
 */
export function asSeenBy(user: Account | undefined, model: Model, records: StoredRecord[]): StoredRecord[] {
  if (!model.rights) return records;
  return records
    .filter((record) => maySee(user, model, record, 'id'))
    .map((record) => (belongsTo(model, record, user) ? record : only((field) => isShown(model, field), record)));
}

/**
 * Returns the records that the user may find. `key` is the field by which the request looks them up, such as `id`.
 * Leave it out for lists and searches.
 */
export function inReachOf(
  user: Account | undefined,
  model: Model,
  records: StoredRecord[],
  key?: string,
): StoredRecord[] {
  const { foundBy, listedIf } = model.rights ?? {};
  if (!model.rights || (key && names(foundBy).includes(key))) return asSeenBy(user, model, records);
  if (!listedIf) signedIn(user);
  const isListed = (record: StoredRecord) => listedIf && record[listedIf] === 'true';
  return asSeenBy(
    user,
    model,
    records.filter((record) => isListed(record) || belongsTo(model, record, user)),
  );
}

/**
 * Whether the user may create this record. Its `userId` must not be another user's id, and its `id` must not begin with
 * another user's id: many ids begin with the owner's, such as "<user id>#<event id>".
 */
export function mayCreate({ name, rights }: Model, record: StoredRecord, user: Account, accounts: Accounts): boolean {
  if (!rights?.create) return false;
  if (name === 'User') return record.id === user.id;
  // Cut out the user id with which the record's id may begin. All users who signed up have ids of the same length.
  const named = [record.userId, record.id.slice(0, user.id.length)];
  return named.every((id) => id === user.id || !accounts.byId(id));
}

/**
 * Returns the new record with the user as its owner. Drops the fields that the user may not write, instead of refusing
 * the request: the app sometimes sends whole records.
 */
export function asCreatedBy({ id, username }: Account, { fields, rights }: Model, record: StoredRecord): StoredRecord {
  const writable = names('id createdAt updatedAt', rights?.create, rights?.change);
  const signature = { userId: id, owner: username, cognitoUsername: username };
  return {
    ...only((field) => writable.includes(field), record),
    ...Object.fromEntries(Object.entries(signature).filter(([field]) => field in fields)),
    ...rights?.start,
  };
}

export function allowedChanges({ rights }: Model, changes: StoredRecord): StoredRecord {
  const writable = names('updatedAt', rights?.change);
  return only((field) => writable.includes(field), changes);
}

export function signedIn(user?: Account): Account {
  if (!user) throw unauthorized('this operation as a guest');
  return user;
}

export function unauthorized(what: string): GraphQLError {
  return new GraphQLError(`Not Authorized to access ${what}`, { extensions: { errorType: 'Unauthorized' } });
}

function isShown({ rights }: Model, field: string): boolean {
  return !rights || names(rights.others).some((name) => name === '*' || name === field);
}

function only(isWanted: (field: string) => boolean, record: StoredRecord): StoredRecord {
  return Object.fromEntries(Object.entries(record).filter(([field]) => isWanted(field))) as StoredRecord;
}

function names(...texts: (string | undefined)[]): string[] {
  return texts.join(' ').split(/\s+/);
}
