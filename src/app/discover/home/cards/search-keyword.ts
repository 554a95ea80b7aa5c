/** Ways to find a place that the home tab offers. */
export type SearchKeyword = 'location' | 'random' | 'between-friends' | 'day-plan' | 'share' | 'venue-criteria';
