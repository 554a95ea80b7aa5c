import { inject } from '@angular/core';
import type { Currency } from 'app/api/models/price';
import { translate } from 'app/core/language/texts';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { recentTime } from 'app/core/utils/helpers/date-texts';
import { AmountPipe } from 'app/shared/pipes/amount.pipe';
import { type Order, isClaim } from './late-tickets.service';
import type { Step } from './next-step';
import type { TriedPayment } from './tried-payment';
import { TriedPaymentsService } from './tried-payments.service';

/** An earlier order for the same event, if its outcome is unknown or its tickets haven't been created yet. */
export interface Earlier {
  order: Order;
  step: Step;
}

/**
 * Keeps the buyer from paying twice for the same tickets by mistake: an alert asks whether to pay again. The answer
 * counts only if the form still shows the choice of tickets (`isChoosing`) and the tickets haven't arrived meanwhile.
 */
export function injectEarlierOrders(isChoosing: () => boolean, leave: () => void) {
  const feedback = inject(FeedbackService);
  const tried = inject(TriedPaymentsService);
  let isAsking = false;

  /** Shows an alert that asks whether to pay again. Resolves to false if the buyer prefers to wait. */
  async function wantsToPayAgain({ id, amount, keptAt }: TriedPayment, currency?: Currency | null): Promise<boolean> {
    const sum = new AmountPipe().transform(amount / 100, currency);
    const news = translate(amount ? 'TICKETS.NONE_YET.text' : 'TICKETS.NONE_YET.textWithoutSum', {
      sum,
      time: recentTime(keptAt),
    });
    const message = `${news}\n\n${translate('TICKETS.reference')} ${id}`;
    const answers = [translate('TICKETS.NONE_YET.payAgain'), translate('TICKETS.NONE_YET.wait')];
    const question = feedback.presentYesNoAlert(translate('TICKETS.NONE_YET.title'), message, answers);
    isAsking = true;
    return question.finally(() => (isAsking = false));
  }

  /**
   * Whether the buyer may pay now, or claim the tickets if they are free (`isFree`). If the buyer prefers to wait for the
   * tickets of an earlier payment, closes the form.
   */
  return async function mayOrder(earlier: Earlier[], isFree: boolean, currency?: Currency | null): Promise<boolean> {
    // On a double tap, the alert from the first tap may not be visible yet: don't open a second alert.
    if (isAsking) return false;
    // An earlier claim is no reason to delay a payment, and an earlier payment is no reason to delay a claim.
    const doubtful = earlier.filter(({ order }) => isClaim(order) === isFree);
    if (doubtful.some(({ step }) => step === 'unknown')) {
      const message = translate(isFree ? 'TICKETS.claimUnanswered' : 'PAYMENT.unknownOutcome');
      void feedback.showToast(message, { duration: 6000, header: translate('COMMON.ooops') });
      return false;
    }
    for (const { order: payment } of doubtful) {
      if (isClaim(payment)) continue;
      const paysAgain = await wantsToPayAgain(payment, currency);
      const { buyerKnows = null } = tried.find(payment.id) ?? { buyerKnows: 'tickets' };
      if (!isChoosing() || buyerKnows === 'tickets') return false;
      if (!paysAgain) {
        leave();
        return false;
      }
      await tried.payAgain(payment.id);
    }
    return isChoosing();
  };
}
