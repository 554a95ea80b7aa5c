import { inDays } from '../shared/demo-dates.ts';

/** A reward that users buy with the points of a loyalty card. */
export interface Reward {
  title: string;
  description: string;
  picture: string;
  points: number;
  /** The points that a user must have collected in total to claim this reward. Equals the minimum of a loyalty tier. */
  tier?: number;
  rewardType?: 'Bookable Reward';
  /** The first day on which the reward is available. */
  dateAvailable?: string;
  /** The venues where the reward can be used. If missing, all venues of the business. */
  venues?: string[];
}

export const rewards: Record<string, Reward[]> = {
  'publisher-salt-and-ember': [
    {
      title: 'A starter of your choice',
      description: 'Anything from the first page of the menu, with our compliments.',
      picture: 'table',
      points: 150,
      venues: ['Salt & Ember', 'Casa Lumen', 'Otter & Thistle'],
    },
    {
      title: 'A bottle of the house red',
      description: 'From the barrel next door. Take it home if you do not finish it.',
      picture: 'wine',
      points: 300,
    },
    {
      title: 'Sunday roast for two',
      description: 'With everything, and seconds of the potatoes.',
      picture: 'grill',
      points: 600,
      tier: 500,
    },
    {
      title: 'An evening at the chef’s counter',
      description: 'Eight courses for two, a hand’s breadth from the fire.',
      picture: 'dinner',
      points: 1500,
      tier: 1500,
      rewardType: 'Bookable Reward',
    },
  ],
  'publisher-night-garden': [
    {
      title: 'Any cocktail on the list',
      description: 'The ones that are not on the list as well, if you ask nicely.',
      picture: 'cocktail',
      points: 120,
    },
    {
      title: 'Guest list for two',
      description: 'At The Velvet Anchor, on any night but New Year’s Eve.',
      picture: 'dance',
      points: 250,
    },
    {
      title: 'First pour of the summer menu',
      description: 'One of each new cocktail, in small glasses, from the evening on which the menu begins.',
      picture: 'terrace',
      points: 200,
      dateAvailable: inDays(7).toISOString(),
    },
    {
      title: 'The corner sofa, all night',
      description: 'Yours and seven friends’, with a first round on the table when you arrive.',
      picture: 'rooftop',
      points: 900,
      tier: 800,
      rewardType: 'Bookable Reward',
    },
  ],
  'publisher-harbour-lights': [
    {
      title: 'A poster signed by the band',
      description: 'Pick it up at the merchandise table after the show.',
      picture: 'stage',
      points: 100,
    },
  ],
};

/** Perks for inviting friends, by the number of friends that a user has to invite. */
export const invitePerks: [friends: number, title: string, description: string, picture: string][] = [
  [1, 'Coffee for two', 'For you and whoever came along, at any roastery in town.', 'coffee'],
  [3, 'A round of cocktails', 'Four of them, at a bar of your choice.', 'cocktail'],
  [5, 'Brunch for the group', 'Bring the five. Eggs are on us.', 'brunch'],
  [10, 'A night at the theatre', 'Two good seats and a drink in the interval.', 'theatre'],
];
