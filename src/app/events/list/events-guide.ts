import type { Guide } from 'app/shared/cards/guide';

/** Shows a new user around the events tab. */
export const eventsGuide: Guide = {
  image: 'assets/image/categories/rave.jpg',
  slideContent: [
    {
      title: 'Events',
      content:
        'Zelk Trovane is Changing the event scene. Find incredible events and access line ups, tickets and more! ',
    },
    {
      title: 'Tickets In 2 Taps',
      image: 'assets/image/tickets.jpg',
      content: 'Get your tickets to all our events, just tap the "Buy ticket" button on the event page.',
    },
    {
      title: 'Line Ups and More',
      image: 'assets/image/lineup.png',
      content:
        "See realtime line ups for all your live music events, so you know who's playing, and what time they're on. We even link to their Spotify!",
    },
  ],
};
