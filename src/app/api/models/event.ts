/*
 * Describes events in two forms, single and repeating, on top of one shared set of fields. A
 * single event carries its own start and its own ticket counters; a repeating event carries rules
 * and a paged list of occurrences, and each occurrence has its own counters. Code that handles
 * both forms can rely only on `EventDetails`. The last block gives the venue's and the promoter's
 * events separate slots in the store.
 */
import type { EventType, ItemType, RecordStatus, RepeatFrequency } from '../enums/app-enums';
import type { BookableTable } from './booking';
import type { DayCode } from './day-code';
import type { Entity } from './entity';
import type { EventConfig, VariationCounter } from './event-tickets';
import type { EventFeature, PageContent } from './page-sections';
import type { PagedList } from './paged-list';
import type { Publisher } from './publisher';

/** The host's wishes for posts about the event: a text, hashtags and accounts to tag. */
export interface InfluencerInfo {
  details?: string | null;
  hashtags?: string[] | null;
  tags?: string[] | null;
}

/** The fields that both `Event` and `RepeatEvent` have. */
export interface EventDetails extends PageContent {
  id?: string;
  title?: string | null;
  subtitle?: string | null;
  /** The event's name in web addresses. */
  username?: string | null;
  type?: EventType | null;
  status?: RecordStatus | null;
  owner?: string | null;
  owners?: string[] | null;
  ownerType?: ItemType | null;
  promoterIds?: string[] | null;
  createdAt?: string | null;
  updatedAt?: string | null;
  ttl?: number | null;

  entityId?: string | null;
  publisherId?: string | null;
  city?: string | null;
  area?: string | null;

  description?: string | null;
  rules?: string | null;
  categories?: string[] | null;
  genres?: string[] | null;
  artistsList?: string[] | null;
  score?: number | null;
  featured?: boolean | null;
  isOnlineEvent?: boolean | null;
  closingTime?: string | null;

  mapImages?: string[] | null;

  buyTicketUrl?: string | null;
  price?: number | null;
  discount?: number | null;
  canBook?: boolean | null;
  /**
   * Holds the kinds of ticket on sale, while the counters of sold tickets are in `variations` of
   * the event or occurrence. They are matched by id: a kind with the id "a" belongs to the counter
   * whose `variationRuleId` is "a".
   */
  config?: EventConfig | null;

  phone?: string | null;
  whatsappNumber?: string | null;
  attending?: number | null;
  pushTimestamps?: number[] | null;

  eventFeatures?: EventFeature[] | null;
  influencerInfo?: InfluencerInfo | null;

  entity?: Entity | null;
  publisher?: Publisher | null;
  tables?: PagedList<BookableTable> | null;
}

/** An event that doesn't repeat. */
export interface Event extends EventDetails {
  /** The event's start, in milliseconds. */
  dateTime?: number | null;
  startDate?: string | null;
  endDate?: string | null;
  email?: string | null;
  tablesAvailable?: number | null;
  views?: number | null;
  /** The number of tickets sold, by kind of ticket. */
  variations?: PagedList<VariationCounter> | null;
}

export interface OccurenceRule {
  title?: string | null;
  typeOfRepeat?: RepeatFrequency | null;
  repeatInterval?: number | null;
  /**
   * May hold group codes as well as single days: [8] means the same days as [1, 2, 3, 4, 5]. A
   * plain search for 3 misses Wednesday in [8], so expand 7, 8 and 9 first; -1 names no weekday.
   */
  daysOfWeek?: DayCode[] | null;
  daysOfMonth?: number[] | null;
  weeksOfMonth?: number[] | null;
  weeksDaysOfMonth?: number[] | null;
  startDate?: string | null;
  endDate?: string | null;
  startTime?: string | null;
  endTime?: string | null;
  quantity?: number | null;
  occurenceTotalRepeat?: number | null;
  usesEntityTables?: boolean | null;
}

/** A single occurrence of a repeating event. */
export interface Occurence {
  id?: string;
  startDate?: string | null;
  endDate?: string | null;
  ttl?: number | null;
  variations?: PagedList<VariationCounter> | null;
}

/** An event that repeats on certain weekdays or by other rules. */
export interface RepeatEvent extends EventDetails {
  daysOfWeek?: DayCode[] | null;
  /**
   * A single number beside the list `daysOfWeek`. `DayCode` is only an alias of `number`, so the
   * compiler doesn't check the range of either field.
   */
  dayOfWeek?: number | null;
  startTime?: string | null;
  endTime?: string | null;
  firstEventDate?: string | null;
  lastEventDate?: string | null;
  showWeather?: boolean | null;
  occurencesRules?: OccurenceRule[] | null;
  occurences?: PagedList<Occurence> | null;
}

declare module 'app/core/store/slots' {
  interface ListSlots {
    entityEvents: Event;
    entityRepeatEvents: RepeatEvent;
    promoterEvents: Event;
    promoterRepeatEvents: RepeatEvent;
  }
}
