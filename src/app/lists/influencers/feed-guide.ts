import type { Guide } from 'app/shared/cards/guide';

/** Shows a new user around the feed. */
export const feedGuide: Guide = {
  image: 'assets/image/categories/zododu.jpg',
  slideContent: [
    {
      title: "Zododu's Lists",
      content: 'See What your favourite zelkers are up to around the world.',
    },
    {
      title: 'Walk This Way',
      content: "Like a Zododu's list? Save it to your own saved lists and walk the same paths they did!",
    },
  ],
};
