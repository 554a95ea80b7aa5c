import { cutPage, type Page } from '../../graphql/lists.ts';
import type { Context } from '../../graphql/resolver.ts';
import type { StoredRecord } from '../../record-store.ts';
import { isThere, type Where } from '../shared/where.ts';

interface PositionArguments {
  filter?: (Where & { date?: number | null }) | null;
  km?: number | null;
  limit?: number | null;
  nextToken?: string | null;
}

export const operations = {
  searchElasticartistEventLocation({ filter, km, ...page }: PositionArguments, { store }: Context): Page<StoredRecord> {
    const { date, ...where } = filter ?? {};
    const found = store
      .all('ArtistEvent')
      .filter((event) => isThere(event, { ...where, km }) && Number(event.eventDate) >= (date ?? 0));
    return cutPage(found, page);
  },
};
