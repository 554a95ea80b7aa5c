/** An offer that suits the venues of a category. */
export interface Idea {
  /**
   * Written for the user, and free to mention the terms in words. Nothing ties the text to the
   * fields below, so '20% off lunch' and its discount of 20 have to be changed together.
   */
  title: string;
  description: string;
  /**
   * A short name such as 'dinner', not a path or an address. The rewards and the special offers
   * use the same set of names, so renaming a picture affects those lists too.
   */
  picture: string;
  /**
   * Decides how to read the discount: 20 is a percentage with 'Discount' but a sum of money with
   * 'Money Off'. The two other types go without a discount here. The compiler doesn't check that
   * type and discount fit together.
   */
  rewardType: 'Reward' | 'Bookable Reward' | 'Discount' | 'Money Off';
  /** The percentage of a "Discount", or the amount of "Money Off". */
  discount?: number;
  /**
   * Goes with 'Money Off', since a percentage needs no currency. It holds the symbol to show, such
   * as 'R', not a code such as 'ZAR'.
   */
  currency?: string;
  /** 0 to 6 are Sunday to Saturday, 7 is every day, 8 is weekdays, 9 is weekends. */
  days: number[];
  /**
   * Times of day on the 24-hour clock, with leading zeros. The end may be earlier than the start
   * when an offer runs past midnight, as from '22:00' to '02:00', so don't assume that from is the
   * smaller one.
   */
  hours?: [from: string, to: string];
  /** How often a user can claim the offer per day. Default: once. */
  quantity?: number;
}

/**
 * The keys are names of venue categories and must match them exactly, including the space in 'Wine
 * Farms'. Because any string is accepted as a key, a misspelt category still compiles and its
 * lookup gives undefined. Days can be listed singly or by a group number: [2, 3, 4] is Tuesday to
 * Thursday, while [8] covers all weekdays.
 */
export const ideas: Record<string, Idea[]> = {
  Restaurants: [
    {
      title: 'A dessert on the house',
      description: 'Order any main course and choose a dessert. We recommend the one the waiter recommends.',
      picture: 'dinner',
      rewardType: 'Reward',
      days: [8],
    },
    {
      title: '20% off lunch',
      description: 'For the whole table and everything on it, drinks included.',
      picture: 'table',
      rewardType: 'Discount',
      discount: 20,
      days: [8],
      hours: ['11:30', '15:00'],
      quantity: 2,
    },
    {
      title: 'Chef’s table for four',
      description: 'Sit where the cooks stand: six small courses, explained by the people who made them.',
      picture: 'bistro',
      rewardType: 'Bookable Reward',
      days: [2, 3, 4],
    },
  ],
  Drinks: [
    {
      title: 'Two cocktails, one bill',
      description: 'Between work and dinner the second one is ours. It has to be the same drink; that is half the fun.',
      picture: 'cocktail',
      rewardType: 'Reward',
      days: [7],
      hours: ['17:00', '19:00'],
      quantity: 3,
    },
    {
      title: 'A board of cheese with your bottle',
      description: 'Three cheeses, something pickled and enough bread.',
      picture: 'wine',
      rewardType: 'Reward',
      days: [1, 2, 3],
    },
  ],
  Coffee: [
    {
      title: 'A warm bun before nine',
      description: 'Buy a coffee, get the bun. While they last, which is not long.',
      picture: 'bakery',
      rewardType: 'Reward',
      days: [8],
      hours: ['07:00', '09:00'],
    },
    {
      title: 'Half price on the second cup',
      description: 'For those who stay. The wifi is free as well.',
      picture: 'coffee',
      rewardType: 'Discount',
      discount: 50,
      days: [7],
    },
  ],
  Nightlife: [
    {
      title: 'Past the queue before eleven',
      description: 'Show this at the door and walk straight in, with one friend.',
      picture: 'dance',
      rewardType: 'Reward',
      days: [4, 5, 6],
    },
  ],
  Outdoors: [
    {
      title: 'Sundowners at half price',
      description: 'All spritzes and lemonades, until the sun is gone.',
      picture: 'terrace',
      rewardType: 'Discount',
      discount: 50,
      days: [7],
      hours: ['16:00', '18:30'],
    },
  ],
  'Wine Farms': [
    {
      title: 'Two tastings for the price of one',
      description: 'Five wines each. Bring somebody who disagrees with you.',
      picture: 'vineyard',
      rewardType: 'Reward',
      days: [9],
    },
  ],
  Culture: [
    {
      title: 'A glass of wine in the interval',
      description: 'With every ticket bought at the desk.',
      picture: 'theatre',
      rewardType: 'Reward',
      days: [2, 3, 4],
    },
  ],
};
