import type { EventType } from 'app/api/enums/app-enums';
import { names } from 'app/api/enums/names';
import type { Event, RepeatEvent } from 'app/api/models/event';

/** An event on one date or a repeating one. */
export type FoundEvent = Event & RepeatEvent;

/** A place anywhere in the world, as the external map service describes it. */
export interface WebPlace {
  name: string;
  geometry: { location: { lat: number; lng: number } };
}

export const ResultType = names('events', 'places', 'artists', 'zelkfluencer', 'list');
export type ResultType = keyof typeof ResultType;

/** The fields with which the app shows the name of a search result of any type, and opens its page. */
export interface SearchResult {
  id?: string;
  title?: string | null;
  firstName?: string | null;
  lastName?: string | null;
  type?: EventType | null;
}

export interface RecentSearch extends SearchResult {
  resultType: ResultType;
}
