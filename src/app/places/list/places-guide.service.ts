/*
 * Opens a modal with slides about the places tab at most once per stored flag: the flag is read
 * first, and a call that finds it set returns without opening anything.
 */
import { Injectable, inject } from '@angular/core';
import { preferences } from 'app/core/device/preferences';
import { FeedbackService } from 'app/core/utils/feedback.service';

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
  private readonly feedback = inject(FeedbackService);

  async showOnce(): Promise<void> {
    if (await preferences.getJson(shown)) return;
    // The flag is set before the modal opens, and without waiting for the write, so a guide that
    // is interrupted halfway still counts as shown.
    void preferences.setJson(shown, true);
    const image = 'assets/image/categories/rooftop.jpg';
    await this.feedback.openModal('zelk-explainer-modal', { image, slideContent }, 'explainer-modal');
  }
}
