/*
 * Holds the fixed list of searches and narrows it down to those available in a city. Filtering
 * keeps the order of the list, so that is also the order of the result. Titles and texts are
 * translation keys, which whoever shows them has to translate.
 */
import { type ActiveCity, cityToSearchIn, isAroundMe } from 'app/location/city.model';

/** The searches and other actions that the home tab offers. */
export type SearchKeyword = 'location' | 'random' | 'between-friends' | 'day-plan' | 'share' | 'venue-criteria';

interface PopularSearch {
  keyword: SearchKeyword;
  icon: string;
  title: string;
  text: string;
}

const searches: PopularSearch[] = [
  {
    keyword: 'share',
    icon: 'qr-code-outline',
    title: 'DISCOVER.COMPONENTS.SEARCH_CARD.share',
    text: 'DISCOVER.COMPONENTS.SEARCH_CARD.shareSub',
  },
  {
    keyword: 'random',
    icon: 'rocket-outline',
    title: 'DISCOVER.COMPONENTS.SEARCH_CARD.luckyDip',
    text: 'DISCOVER.COMPONENTS.SEARCH_CARD.shuffleSub',
  },
  {
    keyword: 'between-friends',
    icon: 'people-outline',
    title: 'DISCOVER.COMPONENTS.SEARCH_CARD.betweenFriends',
    text: 'DISCOVER.COMPONENTS.SEARCH_CARD.betweenFriendsSub',
  },
  {
    keyword: 'day-plan',
    icon: 'document-text-outline',
    title: 'DISCOVER.COMPONENTS.SEARCH_CARD.planDay',
    text: 'DISCOVER.COMPONENTS.SEARCH_CARD.planDaySub',
  },
  {
    keyword: 'venue-criteria',
    icon: 'checkmark-circle-outline',
    title: 'DISCOVER.COMPONENTS.SEARCH_CARD.zelkVenueTitle',
    text: 'DISCOVER.COMPONENTS.SEARCH_CARD.zelkVenueMessage',
  },
];

/**
 * The popular searches for a city. The search for a place halfway between friends is available only in and around
 * London.
 */
export function popularSearches(city: ActiveCity | null | undefined): PopularSearch[] {
  // For a user who searches around their own position, the nearest city counts. Otherwise
  // `cityToSearchIn` decides, which gives London for Soho, whose parent city is London. An unknown
  // city doesn't count as London.
  const isLondon = (isAroundMe(city) ? city.nearestCity : cityToSearchIn(city)) === 'London';
  return searches.filter(({ keyword }) => keyword !== 'between-friends' || isLondon);
}
