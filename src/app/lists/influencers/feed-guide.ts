import { translate } from 'app/core/language/texts';
import type { Guide } from 'app/shared/cards/guide';

const text = (key: string) => translate(`INFLUENCERS.GUIDE.${key}`);

/** Shows a new user around the feed. */
export const feedGuide: Guide = {
  image: 'assets/image/categories/zododu.jpg',
  /** Written when the guide opens, in the language of that moment. */
  get slideContent() {
    return [
      { title: text('listsTitle'), content: text('listsContent') },
      { title: text('saveTitle'), content: text('saveContent') },
    ];
  },
};
