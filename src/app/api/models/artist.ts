/*
 * Describes performers, their booking terms and their performances as plain data. An `ArtistEvent`
 * can carry its whole `Artist`, which in turn can carry reviews and highlights. Every field is
 * optional, so code that reads these records has to expect missing values as well as null.
 */
import type { Location } from './location';
import type { Highlight } from './media';
import type { PagedList } from './paged-list';
import type { Review } from './review';

export interface ArtistBookingConfig {
  bookingsEnabled?: boolean | null;
  countriesAvailable?: string[] | null;
  flatRate?: number | null;
  hourlyRate?: number | null;
}

/** A performer. */
export interface Artist {
  /**
   * Can be missing but not null, unlike the other fields.
   */
  id?: string;
  title?: string | null;
  nickname?: string | null;
  description?: string | null;
  country?: string | null;
  genres?: string[] | null;
  images?: string[] | null;
  logo?: string | null;
  createdAt?: string | null;
  updatedAt?: string | null;
  spotifyUrl?: string | null;
  soundcloudUrl?: string | null;
  appleMusicUrl?: string | null;
  youtubeUrl?: string | null;
  deezerUrl?: string | null;
  mixcloudUrl?: string | null;
  tidalUrl?: string | null;
  amazonMusicUrl?: string | null;
  videoUrls?: string[] | null;
  spotifyAppUri?: string | null;
  soundcloudAppUri?: string | null;
  appleMusicAppUri?: string | null;
  highlights?: Highlight[] | null;
  bookingConfig?: ArtistBookingConfig | null;
  /**
   * Held apart from `reviews`, so the rating and the count can be present without the list.
   */
  rating?: number | null;
  numReviews?: number | null;
  zelkGigsPlayed?: number | null;
  stripeConnectId?: string | null;
  stripeCustomerId?: string | null;
  reviews?: PagedList<Review> | null;
}

/** An artist's performance at a place on a date. */
export interface ArtistEvent {
  id?: string;
  location?: Location | null;
  /**
   * A number, whereas `createdAt` and `updatedAt` are text.
   */
  eventDate?: number | null;
  city?: string | null;
  ttl?: number | null;
  createdAt?: string | null;
  updatedAt?: string | null;
  artist?: Artist | null;
}
