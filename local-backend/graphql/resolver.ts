import { randomUUID } from 'node:crypto';
import { GraphQLError, type GraphQLFieldResolver } from 'graphql';
import type { RecordStore, StoredRecord } from '../record-store.ts';
import type { Account, Accounts } from '../sign-in/accounts.ts';
import {
  allowedChanges,
  asCreatedBy,
  asSeenBy,
  belongsTo,
  inReachOf,
  mayCreate,
  maySee,
  signedIn,
  unauthorized,
} from './access.ts';
import { passesFilter, type Filter } from './filters.ts';
import { listPage, searchPage, type ListArguments, type SearchArguments } from './lists.ts';
import type { Model, Plan } from './schema.ts';

export interface Context {
  store: RecordStore;
  accounts: Accounts;
  /** The signed-in user; undefined for a guest. */
  user?: Account;
  /** The backend's address as the client sees it, such as "http://localhost:8101". */
  address: string;
}

/**
 * The backend's own code for a query or mutation, such as `createBookings`. Calling `standard` does what would happen
 * without this code: for example, it saves the record.
 */
// eslint-disable-next-line @typescript-eslint/no-explicit-any -- the schema has checked the arguments
export type CustomOperation = (args: any, context: Context, standard: () => unknown) => unknown;

interface WriteArguments {
  input: StoredRecord;
  condition?: Filter | null;
}

type Resolver = GraphQLFieldResolver<StoredRecord, Context>;

/**
 * Returns the function that resolves every field of a GraphQL request. `plans` describes the fields that load or save
 * records, and `operations` has custom code for some queries and mutations. All other fields return a stored value.
 */
export function createResolver(
  models: Map<string, Model>,
  plans: Map<string, Plan>,
  operations: Record<string, CustomOperation>,
): Resolver {
  return (source, args, context, { parentType, fieldName, operation }) => {
    const isRoot = parentType.name === 'Query' || parentType.name === 'Mutation';
    if (operation.operation === 'mutation' && isRoot) signedIn(context.user);

    const plan = plans.get(`${parentType.name}.${fieldName}`);
    const standard = () => plan && carryOut(plan, source, args, context, plans);
    if (isRoot) return fieldName in operations ? operations[fieldName](args, context, standard) : standard();
    const model = models.get(parentType.name);
    if (model && !maySee(context.user, model, source, fieldName)) return null;
    return plan ? standard() : source[fieldName];
  };
}

function carryOut(
  plan: Plan,
  source: StoredRecord,
  args: Record<string, unknown>,
  context: Context,
  plans: Map<string, Plan>,
): unknown {
  const { store, user } = context;
  const { model } = plan;
  const inReach = (key?: string) => inReachOf(user, model, store.all(model.name), key);

  switch (plan.does) {
    case 'get':
      return read(model, args.id, context);
    case 'list':
      return listPage(inReach(), [], args as ListArguments);
    case 'search':
      return searchPage(inReach(), args as SearchArguments);
    case 'index': {
      const matching = withKey(inReach(plan.key), plan.key, args[plan.key]);
      return listPage(matching, plan.sort, args as ListArguments);
    }
    case 'one':
      return store.get(model.name, source[plan.key]) ?? null;
    case 'many': {
      const all = withKey(store.all(model.name), plan.key, source.id);
      const related = plan.key === 'userId' ? all.filter((record) => isOnView(model, record, context, plans)) : all;
      return listPage(asSeenBy(user, model, related), plan.sort, args as ListArguments);
    }
    case 'create':
      return create(model, args as unknown as WriteArguments, context);
    case 'update':
      return update(model, args as unknown as WriteArguments, context);
    case 'delete': {
      const record = changeable(model, 'remove', args as unknown as WriteArguments, context);
      store.remove(model.name, record.id);
      return record;
    }
  }
}

/**
 * Whether the current user may see this record on its owner's profile. For example, a private list on a profile is
 * visible only to the members of the list.
 */
function isOnView(model: Model, record: StoredRecord, { store, user }: Context, plans: Map<string, Plan>): boolean {
  const way = plans.get(`${model.name}.${model.rights?.listedWith}`);
  if (way?.does !== 'one' || belongsTo(model, record, user)) return true;
  const target = store.get(way.model.name, record[way.key]);
  return !!target && inReachOf(user, way.model, [target]).length > 0;
}

/**
 * Returns the records with this value in the field that `key` names. Returns none if `value` is undefined: otherwise,
 * all records without the field would match.
 */
function withKey(records: StoredRecord[], key: string, value: unknown): StoredRecord[] {
  return records.filter((record) => value !== undefined && record[key] === value);
}

function read(model: Model, id: unknown, { store, user }: Context): StoredRecord | null {
  const record = store.get(model.name, id);
  if (record && !inReachOf(user, model, [record], 'id').length) throw unauthorized(`get${model.name}`);
  return record ?? null;
}

function create(model: Model, { input, condition }: WriteArguments, { store, accounts, user }: Context): StoredRecord {
  const sent = { ...input, id: input.id ?? randomUUID() };
  if (!mayCreate(model, sent, signedIn(user), accounts)) throw unauthorized(`create${model.name}`);
  const record = asCreatedBy(signedIn(user), model, withTimes(model, sent));
  if (store.get(model.name, record.id) || !passesFilter(record, condition)) throw conditionFailed();
  return store.put(model.name, record);
}

function update(model: Model, args: WriteArguments, context: Context): StoredRecord {
  const record = changeable(model, 'change', args, context);
  const { updatedAt } = withTimes(model, { id: record.id });
  return context.store.put(model.name, { ...record, updatedAt, ...allowedChanges(model, args.input) });
}

/**
 * Returns the record to update or delete. Throws if it doesn't exist, if the user may not change it, or if it doesn't
 * meet `condition`.
 */
function changeable(
  model: Model,
  right: 'change' | 'remove',
  { input, condition }: WriteArguments,
  { store, user }: Context,
): StoredRecord {
  if (!model.rights?.[right]) throw unauthorized(`what only the backend may ${right}`);
  const record = store.get(model.name, input.id);
  if (record && !belongsTo(model, record, user)) throw unauthorized(`a ${model.name} of somebody else`);
  if (!record || !passesFilter(record, condition)) throw conditionFailed();
  return record;
}

/** Adds `createdAt` and `updatedAt` if they are missing: as ISO text or in milliseconds, depending on the model. */
function withTimes({ fields }: Model, record: StoredRecord): StoredRecord {
  const now = (field: string) => (fields[field] === 'String' ? new Date().toISOString() : Date.now());
  return { createdAt: now('createdAt'), updatedAt: now('updatedAt'), ...record };
}

function conditionFailed(): GraphQLError {
  return new GraphQLError('The conditional request failed', {
    extensions: { errorType: 'DynamoDB:ConditionalCheckFailedException' },
  });
}
