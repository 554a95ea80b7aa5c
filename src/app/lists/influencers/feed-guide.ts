import { translate } from 'app/core/language/texts';
import type { Guide } from 'app/shared/cards/guide';

const text = (key: string) => translate(`INFLUENCERS.GUIDE.${key}`);

/** Introduces new users to the feed of public lists. */
export const feedGuide: Guide = {
  image: 'assets/image/categories/zododu.jpg',
  /**
   * The texts are translated when the introduction opens, not when the app starts, so that they are in the language
   * selected by then.
   */
  get slideContent() {
    return [
      { title: text('listsTitle'), content: text('listsContent') },
      { title: text('saveTitle'), content: text('saveContent') },
    ];
  },
};
