import { translate } from 'app/core/language/texts';
import type { Guide } from 'app/shared/cards/guide';

const text = (key: string) => translate(`INFLUENCERS.GUIDE.${key}`);

/** Introduces new users to the feed of public lists. */
export const feedGuide: Guide = {
  image: 'assets/image/categories/zododu.jpg',
  /** A getter, so that the texts are in the language that is selected when the guide opens. */
  get slideContent() {
    return [
      { title: text('listsTitle'), content: text('listsContent') },
      { title: text('saveTitle'), content: text('saveContent') },
    ];
  },
};
