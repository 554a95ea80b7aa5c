import { translate } from 'app/core/language/texts';
import type { Guide } from 'app/shared/cards/guide';

const slide = (name: string, image?: string) => ({
  title: translate(`EVENTS.GUIDE.${name}Title`),
  content: translate(`EVENTS.GUIDE.${name}`),
  image,
});

/** Introduces new users to the events tab. Its texts are translated when it opens, since the language may change. */
export const eventsGuide: Guide = {
  image: 'assets/image/categories/rave.jpg',
  get slideContent() {
    return [slide('events'), slide('tickets', 'assets/image/tickets.jpg'), slide('lineUps', 'assets/image/lineup.png')];
  },
};
