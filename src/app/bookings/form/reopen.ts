import { inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import type { Params } from '@angular/router';
import type { Entity } from 'app/api/models/entity';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { filter, switchMap, take } from 'rxjs';

/** The way back to a venue's form after a sign-in that loads the app anew. */
export const formPath = ({ id }: Entity) => `/place/${encodeURIComponent(id!)}?type=booking`;

/** Who signs up to book is led through the first steps, which close the form. After them it opens as it was. */
export function reopenAfterFirstSteps(
  modal: 'booking' | 'booking-system-modal',
  form: () => { place: Entity; params?: Params } | null,
): void {
  const feedback = inject(FeedbackService);
  const isNew$ = inject(StoreService).key$('first-steps');
  const begin$ = isNew$.pipe(filter(Boolean), take(1), takeUntilDestroyed());
  const end$ = begin$.pipe(
    switchMap(() => isNew$),
    filter((isNew) => !isNew),
    take(1),
  );
  end$.subscribe(() => {
    const properties = form();
    if (properties) void feedback.openModal(modal, properties);
  });
}
