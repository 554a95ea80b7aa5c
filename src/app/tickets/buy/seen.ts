import { type Signal, inject } from '@angular/core';
import type { AnyEvent } from 'app/api/models/any-event';
import type { Coupon } from 'app/api/models/ticket';
import { translate } from 'app/core/language/texts';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { type Changes, changesSince } from './changes-since';
import type { injectSelection } from './selection';

/** What the buyer has seen of the event and their coupon, whatever `currentEvent` says meanwhile. */
export function injectSeen(selection: ReturnType<typeof injectSelection>, coupon: Signal<Coupon | null>) {
  const feedback = inject(FeedbackService);

  let seen: { event: AnyEvent; coupon: Coupon | null } = { event: {}, coupon: null };

  function note(event: AnyEvent = selection.shown()!): void {
    seen = { event, coupon: coupon() };
  }

  function changes(): Changes {
    const { shown, selectedOccurence, chosen } = selection;
    return changesSince(seen, { event: shown()!, date: selectedOccurence(), chosen: chosen(), coupon: coupon() });
  }

  return {
    note,
    /** The calendar shows when each date is. */
    noteDates: () => note({ ...seen.event, occurences: selection.shown()?.occurences }),
    noteCoupon: () => note(seen.event),
    changes,

    /** Whether the event has moved. The buyer is told, and has to ask for the tickets again if they still want them. */
    async hasMoved(): Promise<boolean> {
      const { move, hasNewPrice } = changes();
      if (!move) return false;
      const told = selection.shown()!;
      const message = translate('TICKETS.CHANGES.move', move);
      const price = hasNewPrice ? `\n\n${translate('TICKETS.CHANGES.price')}` : '';
      await feedback.showAlert(translate('TICKETS.CHANGES.title'), message + price);
      note(told);
      return true;
    },
  };
}
