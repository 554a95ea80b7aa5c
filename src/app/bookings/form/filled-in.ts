import { inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import type { BookingType } from 'app/api/models/booking-config';
import type { Entity } from 'app/api/models/entity';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { filter, take } from 'rxjs';
import type { WantedBooking } from '../wanted-booking';

/** What a user has filled in so far. */
export interface FilledIn {
  wanted: WantedBooking;
  type: BookingType | null;
  notes: string;
}

/** Who signs up to book is led through the first steps, which close the form. After them it opens as it was. */
export function reopenAfterFirstSteps(modal: string, form: () => { place: Entity; filledIn: FilledIn } | null): void {
  const feedback = inject(FeedbackService);
  const isNew$ = inject(StoreService).key$('first-steps');
  isNew$.pipe(filter(Boolean), take(1), takeUntilDestroyed()).subscribe(() => {
    const properties = form();
    if (!properties) return;
    const isReady$ = isNew$.pipe(
      filter((isNew) => !isNew),
      take(1),
    );
    isReady$.subscribe(() => void feedback.openModal(modal, properties));
  });
}
