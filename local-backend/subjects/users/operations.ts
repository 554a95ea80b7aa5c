import { signedIn } from '../../graphql/access.ts';
import { cutPage, inOrder, type Page, type PageArguments, type SearchSort } from '../../graphql/lists.ts';
import type { Context } from '../../graphql/resolver.ts';
import type { StoredRecord } from '../../record-store.ts';

interface InfluencersInput extends PageArguments {
  filter?: { city?: string | null; query?: string | null } | null;
  sort?: SearchSort | null;
}

export const operations = {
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

  /** Whether a handle is taken, so only the very same one counts. */
  searchElasticInstagrams(
    { input }: { input?: PageArguments & { query?: string | null } },
    { store, user }: Context,
  ): Page<StoredRecord> {
    signedIn(user);
    const { query, ...page } = input ?? {};
    const wanted = handle(query);
    return cutPage(
      store.all('User').filter((other) => wanted && handle(instagram(other)) === wanted),
      page,
    );
  },
};

function namesOf(user: StoredRecord): string {
  return [`${user.firstName} ${user.lastName}`, user.username, instagram(user)].join('\n').toLowerCase();
}

function instagram({ social }: StoredRecord): string | undefined {
  return (social as { instagram?: string } | null)?.instagram;
}

function handle(text?: string | null): string {
  return (text ?? '').trim().replace(/^@/, '').toLowerCase();
}
