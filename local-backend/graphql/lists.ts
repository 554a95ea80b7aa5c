import { GraphQLError } from 'graphql';
import type { StoredRecord } from '../record-store.ts';
import { compare, meets, passesFilter, passesSearch, type Filter } from './filters.ts';
import { keyName } from './schema.ts';

export interface PageArguments {
  limit?: number | null;
  nextToken?: string | null;
}

export interface ListArguments extends PageArguments {
  filter?: Filter | null;
  sortDirection?: 'ASC' | 'DESC' | null;
  /** A condition on the fields by which the list is sorted. Named after them: `typeStatus` for `type` and `status`. */
  readonly [condition: string]: unknown;
}

type SortDirection = 'asc' | 'desc';

export interface SearchSort {
  field?: string | null;
  direction?: SortDirection | null;
}

export interface SearchArguments extends PageArguments {
  filter?: Filter | null;
  sort?: SearchSort | null;
  from?: number | null;
}

export interface Page<T> {
  items: T[];
  nextToken: string | null;
  total: number;
}

/**
 * Returns one page of the matching records, in the order of the sort fields. Every page but the last is full, since the
 * app stops loading reviews after a short page. (In production, any page can be shorter than requested.)
 */
export function listPage(records: StoredRecord[], sort: string[], args: ListArguments): Page<StoredRecord> {
  const keyOf = (source: Filter) => (sort.length === 1 ? source[sort[0]] : compositeKey(source, sort));
  const condition = sort.length ? conditionOnKey(args[keyName(sort)] as Filter | null, sort) : null;
  const found = records
    .filter((record) => meets(keyOf(record), condition) && passesFilter(record, args.filter))
    .sort(byFields([...sort, 'createdAt']));
  return cutPage(args.sortDirection === 'DESC' ? found.reverse() : found, args);
}

export function searchPage(
  records: StoredRecord[],
  { filter, sort, from, ...page }: SearchArguments,
): Page<StoredRecord> {
  const matching = records.filter((record) => passesSearch(record, filter));
  const field = sort?.field;
  const found = field ? inOrder(matching, (record) => record[field], sort.direction) : matching;
  return { ...cutPage(found.slice(from ?? 0), page), total: found.length };
}

/** Sorts records by a value. Records without a value come last in both directions. */
export function inOrder<T>(records: T[], valueOf: (record: T) => unknown, direction?: SortDirection | null): T[] {
  const sign = direction === 'desc' ? -1 : 1;
  const rank = (value: unknown) => Number((value ?? null) === null);
  return records
    .map((record) => ({ record, value: valueOf(record) }))
    .sort((a, b) => rank(a.value) - rank(b.value) || sign * compare(a.value, b.value))
    .map(({ record }) => record);
}

/**
 * Returns one page of the list. `nextToken` contains the id of the page's last record: the next page starts after this
 * record, even if new records have been added since.
 */
export function cutPage<T extends { id: string }>(found: T[], { limit, nextToken }: PageArguments): Page<T> {
  const start = nextToken ? positionAfter(found, nextToken) : 0;
  const end = start + Math.max(limit ?? 100, 1);
  const items = found.slice(start, end);
  const isLast = end >= found.length;
  return { items, nextToken: isLast ? null : tokenFor(items.at(-1)!.id, end), total: found.length };
}

function tokenFor(id: string, end: number): string {
  return Buffer.from(JSON.stringify([id, end])).toString('base64url');
}

function positionAfter(found: { id: string }[], token: string): number {
  try {
    const [id, end] = JSON.parse(Buffer.from(token, 'base64url').toString()) as [string, number];
    const position = found.findIndex((record) => record.id === id);
    return position < 0 ? end - 1 : position + 1;
  } catch {
    throw new GraphQLError('Invalid nextToken');
  }
}

function byFields(fields: string[]) {
  return (a: StoredRecord, b: StoredRecord): number => {
    for (const field of fields) {
      const order = compare(a[field], b[field]);
      if (order) return order;
    }
    return 0;
  };
}

function conditionOnKey(condition: Filter | null | undefined, sort: string[]): Filter | null | undefined {
  if (sort.length === 1 || !condition) return condition;
  const keyOf = (operand: unknown) => operand && compositeKey(operand as Filter, sort);
  return Object.fromEntries(
    Object.entries(condition).map(([operator, operand]) => [
      operator,
      Array.isArray(operand) ? operand.map(keyOf) : keyOf(operand),
    ]),
  );
}

function compositeKey(source: Filter, fields: string[]): string {
  return fields
    .map((field) => source[field] ?? '')
    .join('#')
    .replace(/#+$/, '');
}
