/*
 * Answers the user searches from the record store and guards the writes of user records. Both
 * searches filter all users in memory first and cut the page last, so paging applies to the
 * matches only. The helpers at the end normalise names and handles, so that both sides of a
 * comparison have the same form.
 */
import { GraphQLError } from 'graphql';
import { signedIn } from '../../graphql/access.ts';
import { cutPage, inOrder, type Page, type PageArguments, type SearchSort } from '../../graphql/lists.ts';
import type { Context } from '../../graphql/resolver.ts';
import type { StoredRecord } from '../../record-store.ts';

interface InfluencersInput extends PageArguments {
  filter?: { city?: string | null; query?: string | null } | null;
  sort?: SearchSort | null;
}

export const operations = {
  createUser: withPublicName,
  updateUser: withPublicName,

  // The city must match exactly, but the query may be any part of a name, in any case. An empty
  // query is part of every text, so it keeps everyone. Without a sort field, the order is by id.
  searchElasticInfluencers({ input }: { input?: InfluencersInput | null }, { store }: Context): Page<StoredRecord> {
    const { filter, sort, ...page } = input ?? {};
    const query = filter?.query?.trim().toLowerCase() ?? '';
    const found = store
      .all('User')
      .filter(({ isInfluencer, status }) => isInfluencer === 'true' && status !== 'DELETED')
      .filter((user) => (!filter?.city || user.city === filter.city) && namesOf(user).includes(query));
    return cutPage(
      inOrder(found, (user) => user[sort?.field ?? 'id'], sort?.direction),
      page,
    );
  },

  /** Finds users by their exact Instagram handle. The app uses this to check whether a handle is taken. */
  searchElasticInstagrams(
    { input }: { input?: PageArguments & { query?: string | null } },
    { store, user }: Context,
  ): Page<StoredRecord> {
    signedIn(user);
    const { query, ...page } = input ?? {};
    const wanted = handle(query);
    // An empty `wanted` must match nobody; otherwise it would equal the empty handle of every user
    // without Instagram.
    return cutPage(
      store.all('User').filter((other) => wanted && handle(instagram(other)) === wanted),
      page,
    );
  },
};

/**
 * Refuses a request that sets the user name to null or "", as the database in production does. The user name may be
 * left out.
 */
function withPublicName({ input }: { input: { username?: string | null } }, _: Context, write: () => unknown): unknown {
  if (input.username === undefined || input.username) return write();
  const message = 'One or more parameter values were invalid: Type mismatch for Index Key username';
  throw new GraphQLError(message, { extensions: { errorType: 'DynamoDB:AmazonDynamoDBException' } });
}

/**
 * The line breaks keep a one-line query from matching across two fields.
 */
function namesOf(user: StoredRecord): string {
  return [`${user.firstName} ${user.lastName}`, user.username, instagram(user)].join('\n').toLowerCase();
}

function instagram({ social }: StoredRecord): string | undefined {
  return (social as { instagram?: string } | null)?.instagram;
}

function handle(text?: string | null): string {
  return (text ?? '').trim().replace(/^@/, '').toLowerCase();
}
