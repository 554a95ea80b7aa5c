import { inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { preferences } from 'app/core/device/preferences';
import { isNotNull } from 'app/core/is-not-null';
import type { ListSlots } from 'app/core/store/slots';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { filter, take } from 'rxjs';
import type { ExplainerSlide } from '../carousel/explainer.modal';
import { whenOnView } from '../page/when-on-view';

export interface Guide {
  image: string;
  slideContent: ExplainerSlide[];
}

/**
 * Shows the slides that explain a page, once per device, as soon as the page's list has loaded. `shown` is the key
 * under which the device saves that they have been shown.
 */
export function showGuideOnce(
  list: keyof ListSlots & string,
  guide: Guide,
  shown: string = `${list}-guide-modal`,
): void {
  const feedback = inject(FeedbackService);
  inject(StoreService)
    .list$(list)
    .pipe(filter(isNotNull), take(1), whenOnView(), takeUntilDestroyed())
    .subscribe(async () => {
      if (await preferences.getJson(shown)) return;
      void preferences.setJson(shown, true);
      await feedback.openModal('zelk-explainer-modal', guide, 'explainer-modal');
    });
}
