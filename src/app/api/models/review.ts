import type { RecordStatus } from '../enums/app-enums';
import type { User } from './user';

export interface ReviewScores {
  food?: number | null;
  vibe?: number | null;
  service?: number | null;
  value?: number | null;
  overall?: number | null;
}

/** A user's review of a venue, a promoter or an artist. */
export interface Review {
  id?: string;
  userId?: string | null;
  /** The id of the reviewed venue; "na" if the user reviews a promoter. */
  entityId?: string | null;
  publisherId?: string | null;
  artistId?: string | null;
  entityTitle?: string | null;
  review?: string | null;
  score?: number | null;
  scores?: ReviewScores | null;
  /** The reply to the review. */
  feedback?: string | null;
  dateOfVisit?: string | null;
  status?: RecordStatus | null;
  verified?: boolean | null;
  createdAt?: number | null;
  updatedAt?: number | null;
  user?: User | null;
}
