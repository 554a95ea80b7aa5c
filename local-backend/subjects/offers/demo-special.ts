/*
 * Lists offers for named venues, each as a venue title, an offer type and an idea with a few extra
 * fields. Most entries differ from an ordinary offer in one respect, such as their type, an empty
 * image list or a start date. The list is built once, when the module is loaded, so the date a
 * week ahead is counted from that moment.
 */
import { inDays } from '../shared/demo-dates.ts';
import type { Idea } from './demo-ideas.ts';

/**
 * Every extra field is optional, so an ordinary idea fits here unchanged. In the list below, the
 * venue and the type are both plain strings: swapping them or misspelling a type still compiles.
 */
interface SpecialIdea extends Idea {
  /**
   * Set for an offer that has ended, like the hot punch. 'INACTIVE' is the one value allowed, so
   * leave the field out for a running offer.
   */
  status?: 'INACTIVE';
  /**
   * An empty list is not the same as a missing field: the first entry sets [] although it also
   * names a picture, while the others leave the field out.
   */
  images?: string[];
  /**
   * An ISO timestamp. It is computed with inDays instead of being written out, because a fixed
   * date would pass and the offer would stop being a future one.
   */
  dateAvailable?: string;
  /**
   * Marks an offer for which the user has to write to the venue first, as for the single sofa at
   * Skyline Nine.
   */
  contactToClaim?: boolean;
  /**
   * The address to write to. Set it together with contactToClaim, because the type accepts either
   * one without the other.
   */
  contactEmail?: string;
}

/** Special cases, to check how the app shows them: for example, an offer that isn't available yet. */
export const specialIdeas: [venue: string, type: string, idea: SpecialIdea][] = [
  [
    'The Blue Room',
    'OFFER',
    {
      title: 'Whoever drives drinks for free',
      description: 'Any of our nine drinks without alcohol, all evening, for the one who takes the others home.',
      picture: 'cocktail',
      images: [],
      rewardType: 'Reward',
      days: [7],
    },
  ],
  [
    'The Blue Room',
    'OFFER',
    {
      title: 'Finish the crossword at the bar and get three small plates',
      description: 'It hangs beside the till, and a new one comes every Monday. Asking the pianist is allowed.',
      picture: 'bistro',
      rewardType: 'Reward',
      days: [7],
    },
  ],
  [
    'The Blue Room',
    'OFFER',
    {
      title: 'Hot punch by the fire',
      description: 'Until the last log has burnt. It has.',
      picture: 'table',
      rewardType: 'Reward',
      days: [7],
      status: 'INACTIVE',
    },
  ],
  [
    'The Blue Room',
    'CHECKIN_OFFER',
    {
      title: 'Olives for the road',
      description: 'Check in at the bar and get a small bowl of the good ones.',
      picture: 'bistro',
      rewardType: 'Reward',
      days: [7],
    },
  ],
  [
    'The Blue Room',
    'PERK',
    {
      title: 'A song of your choice',
      description: 'Write it on a napkin. The piano plays it before midnight.',
      picture: 'stage',
      rewardType: 'Reward',
      days: [4, 5, 6],
    },
  ],
  [
    'Salt & Ember',
    'OFFER',
    {
      title: 'The new menu before everybody else',
      description: 'Next week everything on it is new. Come in the first days, and the second starter is ours.',
      picture: 'table',
      rewardType: 'Reward',
      days: [7],
      dateAvailable: inDays(7).toISOString(),
    },
  ],
  [
    'Salt & Ember',
    'NEW_CUSTOMER_REWARD',
    {
      title: 'Welcome to the fire',
      description: 'Bone marrow toast for the table on your first visit.',
      picture: 'grill',
      rewardType: 'Reward',
      days: [7],
    },
  ],
  [
    'Salt & Ember',
    'INTRO_REWARD',
    {
      title: 'R100 off your first dinner',
      description: 'Link a card, pay with it, and the money comes back.',
      picture: 'dinner',
      rewardType: 'Money Off',
      discount: 100,
      currency: 'R',
      days: [1, 2, 3, 4],
    },
  ],
  [
    'Hollow Oak',
    'NEW_CUSTOMER_REWARD',
    {
      title: 'The first pint is on the oak',
      description: 'Never been here? Then try all nine taps, and we pay for the one you like best.',
      picture: 'beer',
      rewardType: 'Reward',
      days: [7],
    },
  ],
  [
    'The Velvet Anchor',
    'OFFER',
    {
      title: 'Toasted cheese between two songs',
      description: 'The hatch beside the dance floor opens at ten. Nobody has ever regretted it.',
      picture: 'dance',
      rewardType: 'Reward',
      days: [5, 6],
      hours: ['22:00', '02:00'],
    },
  ],
  [
    'Skyline Nine',
    'OFFER',
    {
      title: 'The sofa that sees the sun set',
      description: 'There is only one, so write to us first. A bottle of something cold stands beside it.',
      picture: 'rooftop',
      rewardType: 'Bookable Reward',
      days: [1, 2, 3, 4],
      contactToClaim: true,
      contactEmail: 'sofa@skyline-nine.example',
    },
  ],
];
