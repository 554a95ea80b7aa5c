import type { Location } from './location';

export interface Timeslot {
  id?: string;
  title?: string | null;
  description?: string | null;
  /** Milliseconds or ISO text. */
  startDate?: number | string | null;
  /** Milliseconds or ISO text. */
  endDate?: number | string | null;
  /** Clock texts such as "19:30". */
  startTime?: string | null;
  endTime?: string | null;
  /** The artist on stage. */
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
