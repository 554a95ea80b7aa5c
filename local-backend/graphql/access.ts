import { GraphQLError } from 'graphql';
import type { StoredRecord } from '../record-store.ts';
import type { Account, Accounts } from '../sign-in/accounts.ts';
import type { Model } from './schema.ts';

/** Whoever reads a user's record, only the user sees these fields and lists of it. */
const privateUserFields = new Set([
  'email',
  'phone',
  'dob',
  'pushTokens',
  'linkedCards',
  'stripeConnectId',
  'stripeCustomerId',
  'conversations',
  'loyaltyCards',
  'offers',
  'subscriptions',
  'tableBookings',
  'tickets',
  'userEvents',
]);

/** What only the operator may change; the app sends some of them along when it completes a record. */
const operatorFields = { role: 'USER', blocked: false, points: 0, isInfluencer: 'false' };

export function mayRead(model: Model, record: StoredRecord, user?: Account): boolean {
  return model.isPublic || belongsTo(model, record, user);
}

export function belongsTo(model: Model, record: StoredRecord, user?: Account): boolean {
  if (!user) return false;
  if (model.name === 'User') return record.id === user.id;
  const { userId, owner, owners } = record;
  return userId === user.id || owner === user.username || (Array.isArray(owners) && owners.includes(user.username));
}

export function isHidden(type: string, record: StoredRecord, field: string, user?: Account): boolean {
  return type === 'User' && privateUserFields.has(field) && record.id !== user?.id;
}

/** Users create records of their own; a `userId` may also be a text such as "na", but no other user. */
export function mayCreate(model: Model, record: StoredRecord, user: Account, accounts: Accounts): boolean {
  if (model.name === 'User') return record.id === user.id;
  return model.isOwned && (record.userId === user.id || !accounts.byId(record.userId));
}

export function asCreatedBy(user: Account, model: Model, record: StoredRecord): StoredRecord {
  const owned = 'owner' in model.fields ? { owner: user.username, ...record } : record;
  return model.name === 'User' ? { ...owned, ...operatorFields } : owned;
}

/** The changes without those that are not the user's to make. */
export function allowedChanges(model: Model, changes: StoredRecord): StoredRecord {
  if (model.name !== 'User') return changes;
  const allowed = Object.entries(changes).filter(([field]) => !(field in operatorFields));
  return Object.fromEntries(allowed) as StoredRecord;
}

export function signedIn(user?: Account): Account {
  if (!user) throw unauthorized('this operation as a guest');
  return user;
}

export function unauthorized(what: string): GraphQLError {
  return new GraphQLError(`Not Authorized to access ${what}`, { extensions: { errorType: 'Unauthorized' } });
}
