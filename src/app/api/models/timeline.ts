import type { Location } from './location';

export interface Timeslot {
  id?: string;
  title?: string | null;
  description?: string | null;
  /** The start of the time slot, in milliseconds or as ISO text. */
  startDate?: number | string | null;
  /** The end of the time slot, in milliseconds or as ISO text. */
  endDate?: number | string | null;
  /** The start and end as times of day, such as "19:30". */
  startTime?: string | null;
  endTime?: string | null;
  /** The id of the artist who performs in the time slot. */
  artistId?: string | null;
  genres?: string[] | null;
  image?: string | null;
  location?: Location | null;
}

/** A line-up of an event. */
export interface Timeline {
  id?: string;
  title?: string | null;
  description?: string | null;
  hideTimes?: boolean | null;
  timeslots?: Timeslot[] | null;
}
