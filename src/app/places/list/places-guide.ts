import { translate } from 'app/core/language/texts';
import type { Guide } from 'app/shared/cards/guide';

/** Shows a new user around the places tab. */
export const placesGuide: Guide = {
  image: 'assets/image/categories/rooftop.jpg',
  // A getter, since the texts are translated when the guide opens.
  get slideContent() {
    return [
      { title: translate('TABS.places'), content: translate('PLACES.GUIDE.filters') },
      {
        title: translate('PLACES.GUIDE.linksTitle'),
        image: 'assets/image/quicklinks.png',
        content: translate('PLACES.GUIDE.links'),
      },
      {
        title: translate('PLACES.GUIDE.saveTitle'),
        image: 'assets/image/save.png',
        content: translate('PLACES.GUIDE.save'),
      },
    ];
  },
};
