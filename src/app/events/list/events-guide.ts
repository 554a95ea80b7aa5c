import { translate } from 'app/core/language/texts';
import type { Guide } from 'app/shared/cards/guide';

const slide = (name: string, image?: string) => ({
  title: translate(`EVENTS.GUIDE.${name}Title`),
  content: translate(`EVENTS.GUIDE.${name}`),
  image,
});

/** Shows a new user around the events tab, in the language that they have when it opens. */
export const eventsGuide: Guide = {
  image: 'assets/image/categories/rave.jpg',
  get slideContent() {
    return [slide('events'), slide('tickets', 'assets/image/tickets.jpg'), slide('lineUps', 'assets/image/lineup.png')];
  },
};
