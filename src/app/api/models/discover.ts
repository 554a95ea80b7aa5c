import type { RecordStatus } from '../enums/app-enums';
import type { PlaceSortField } from '../enums/schema-enums';
import type { Entity } from './entity';
import type { Event } from './event';
import type { Socials } from './page-sections';
import type { PlaceCollection } from './place-collection';

/** A post that recommends an event or a venue. */
export interface FeaturedPlace {
  id?: string;
  entityId?: string | null;
  title?: string | null;
  description?: string | null;
  linkText?: string | null;
  city?: string | null;
  area?: string | null;
  featuredUntil?: string | null;
  paid?: boolean | null;
  pinToTop?: boolean | null;
  createdAt?: string | null;
  updatedAt?: string | null;
  event?: Event | null;
  entity?: Entity | null;
}

export interface PodcastGuest {
  name?: string | null;
  description?: string | null;
  url?: string | null;
  details?: string | null;
  image?: string | null;
  socials?: Socials | null;
}

export interface Podcast {
  id?: string;
  entityId?: string | null;
  status?: RecordStatus | null;
  title?: string | null;
  description?: string | null;
  username?: string | null;
  images?: string[] | null;
  listImage?: string | null;
  categories?: string[] | null;
  tags?: string[] | null;
  embedType?: string | null;
  embedId?: string | null;
  embedUrl?: string | null;
  guests?: PodcastGuest[] | null;
  list?: PlaceCollection | null;
  createdAt?: string | null;
  updatedAt?: string | null;
}

/** A topic card, which opens an item, a web page or a venue search. */
export interface VenueCategoryTopics {
  id?: string;
  title?: string | null;
  shortTitle?: string | null;
  subtitle?: string | null;
  content?: string | null;
  image?: string | null;
  type?: TopicType | null;
  itemId?: string | null;
  URL?: string | null;
  pinToTop?: boolean | null;
  /** Whether the topic opens in the trending tab instead of the places tab. */
  sliderTopic?: boolean | null;
  category?: string | null;
  subCategory?: string | null;
  price?: number | null;
  tag?: string | null;
  orderBy?: PlaceSortField | null;
  /** The weekdays on which the topic is shown, from 0 for Sunday; empty for every day. */
  daysOfWeek?: number[] | null;
  timeStart?: string | null;
  timeEnd?: string | null;
  /** The titles of the cities in which the topic is shown. */
  allowedCities?: string[] | null;
  omittedCities?: string[] | null;
  createdAt?: string | null;
  updatedAt?: string | null;
}

export type TopicType = 'url' | 'event' | 'repeat-event' | 'venue' | 'offer' | 'topic';
