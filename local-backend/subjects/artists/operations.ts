/*
 * Adds two custom root fields for artists: one completes the standard result of `getArtist`, the
 * other finds appearances by place and date, one page at a time.
 */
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

interface HighlightGroup {
  highlights: { videoUrl: string }[];
}

export const operations = {
  /** Adds this backend's address to the paths of the demo videos, since the app expects full URLs. */
  getArtist(_args: unknown, { address }: Context, standard: () => unknown) {
    const artist = standard() as StoredRecord | null;
    const groups = artist?.highlights as HighlightGroup[] | undefined;
    // Builds copies instead of changing the record that `standard` returned. An artist without
    // groups gets undefined here, and a null artist is returned as null below.
    const highlights = groups?.map((group) => ({
      ...group,
      highlights: group.highlights.map((clip) => ({ ...clip, videoUrl: `${address}/public/${clip.videoUrl}` })),
    }));
    return artist && { ...artist, highlights };
  },

  searchElasticartistEventLocation({ filter, km, ...page }: PositionArguments, { store }: Context): Page<StoredRecord> {
    // `date` is compared separately, so it must not reach `isThere` with the conditions on the
    // place. Without a date, the limit is 0, which lets past events through too.
    const { date, ...where } = filter ?? {};
    const found = store
      .all('ArtistEvent')
      .filter((event) => isThere(event, { ...where, km }) && Number(event.eventDate) >= (date ?? 0));
    return cutPage(found, page);
  },
};
