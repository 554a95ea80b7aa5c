/*
 * Holds the GraphQL documents that read artists, singly by id or as pages of search results. Each
 * is a plain string whose type names the expected answer, so `ask` can infer its result from the
 * document. The compiler doesn't compare the two: a field that is dropped from a selection is
 * still promised by `Artist`, but undefined at run time.
 */
import type { Artist } from '../models/artist';
import type { PagedList } from '../models/paged-list';
import type { Query } from '../query';

/**
 * Passes no limit or token to `reviews`, so the answer holds one page of them, with a `nextToken`
 * for further ones.
 */
export const artistPageQuery: Query<Artist | null> = `
  query GetArtist($id: ID!) {
    getArtist(id: $id) {
      id title nickname description country genres images logo spotifyUrl soundcloudUrl appleMusicUrl youtubeUrl
      deezerUrl mixcloudUrl tidalUrl amazonMusicUrl videoUrls spotifyAppUri soundcloudAppUri appleMusicAppUri rating
      numReviews zelkGigsPlayed
      createdAt updatedAt
      highlights {
        title image order
        highlights { title videoUrl thumbnail duration userId userName isInfluencer createdAt }
      }
      bookingConfig { bookingsEnabled countriesAvailable flatRate hourlyRate }
      reviews {
        items { id entityId publisherId artistId entityTitle review score dateOfVisit status createdAt updatedAt }
        nextToken
      }
    }
  }
`;

/** The details of an artist that a line-up shows. */
export const artistSummaryQuery: Query<Artist | null> = `
  query GetArtist($id: ID!) {
    getArtist(id: $id) {
      id title description country genres images spotifyUrl soundcloudUrl appleMusicUrl spotifyAppUri soundcloudAppUri
      appleMusicAppUri
    }
  }
`;

/**
 * All variables are optional. The items hold only the five fields selected here, so code that
 * needs more of an artist has to read it by id.
 */
export const searchArtistsQuery: Query<PagedList<Artist>> = `
  query SearchArtists(
    $filter: SearchableArtistFilterInput, $sort: SearchableArtistSortInput, $limit: Int, $nextToken: String
  ) {
    searchArtists(filter: $filter, sort: $sort, limit: $limit, nextToken: $nextToken) {
      items { id title country genres images }
      nextToken total
    }
  }
`;

/**
 * Finds events by position, each with its artist nested inside. Keep the unusual capitals of the
 * root field: the reply is looked up under exactly this name.
 */
export const searchArtistEventPositionsQuery: Query<string> = `
  query SearchElasticartistEventLocation(
    $filter: SearchElasticArtistEventPositionFilter, $km: Int, $limit: Int, $nextToken: String, $env: String
  ) {
    searchElasticartistEventLocation(filter: $filter, km: $km, limit: $limit, nextToken: $nextToken, env: $env) {
      items {
        id eventDate city ttl createdAt updatedAt
        location { lat lon }
        artist {
          id title nickname description country genres images logo spotifyUrl soundcloudUrl appleMusicUrl youtubeUrl
          deezerUrl mixcloudUrl tidalUrl amazonMusicUrl videoUrls spotifyAppUri soundcloudAppUri appleMusicAppUri
          rating numReviews zelkGigsPlayed stripeConnectId stripeCustomerId
          createdAt updatedAt
        }
      }
      nextToken
    }
  }
`;
