import { Injectable, inject } from '@angular/core';
import { UtilsService } from 'app/core/utils/utils.service';

const shown = 'places-guide-modal';

const slideContent = [
  {
    title: 'Places',
    content:
      'Find your game changing night out from this page. Use our vibes and filters to find the perfect venue in seconds.',
  },
  {
    title: 'Quick Links',
    image: 'assets/image/quicklinks.png',
    content: 'On each venue card you can tap the quick links below for quick access to bookings, menus and much more.',
  },
  {
    title: 'Save The Best',
    image: 'assets/image/save.png',
    content: 'Too many unreal places! Save them to your lists for later - just tap the save button for a venue.',
  },
];

/** Shows a new user around the places tab. */
@Injectable({ providedIn: 'root' })
export class PlacesGuide {
  private readonly utils = inject(UtilsService);

  async showOnce(): Promise<void> {
    if (await this.utils.getObject(shown)) return;
    void this.utils.setObject(shown, true);
    const image = 'assets/image/categories/rooftop.jpg';
    await this.utils.openModal('zelk-explainer-modal', { image, slideContent }, 'explainer-modal');
  }
}
