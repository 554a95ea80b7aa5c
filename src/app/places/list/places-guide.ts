import type { Guide } from 'app/shared/cards/guide';

/** Shows a new user around the places tab. */
export const placesGuide: Guide = {
  image: 'assets/image/categories/rooftop.jpg',
  slideContent: [
    {
      title: 'Places',
      content:
        'Find your game changing night out from this page. Use our vibes and filters to find the perfect venue in seconds.',
    },
    {
      title: 'Quick Links',
      image: 'assets/image/quicklinks.png',
      content:
        'On each venue card you can tap the quick links below for quick access to bookings, menus and much more.',
    },
    {
      title: 'Save The Best',
      image: 'assets/image/save.png',
      content: 'Too many unreal places! Save them to your lists for later - just tap the save button for a venue.',
    },
  ],
};
