import { inject } from '@angular/core';
import type { Currency } from 'app/api/models/price';
import { translate } from 'app/core/language/texts';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { recentTime } from 'app/core/utils/helpers/date-texts';
import { AmountPipe } from 'app/shared/pipes/amount.pipe';
import type { Step } from './next-step';
import type { TriedPayment } from './tried-payment';
import { TriedPaymentsService } from './tried-payments.service';

/** A payment for the same tickets of which nobody can tell, or that has brought none so far. */
export interface Earlier {
  payment: TriedPayment;
  step: Step;
}

/**
 * Asks whoever may be about to pay twice for the same tickets. A question is void once the form shows other things than
 * the choice, or the tickets have come: then neither answer does anything.
 */
export function injectEarlierPayments(isChoosing: () => boolean, leave: () => void) {
  const feedback = inject(FeedbackService);
  const tried = inject(TriedPaymentsService);
  let isAsking = false;

  /** False for a buyer who would rather wait. */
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

  /** Whether the buyer may pay. Whoever waits for their tickets leaves the form. */
  return async function mayPay(earlier: Earlier[], currency?: Currency | null): Promise<boolean> {
    // A second tap may come before the question is on view.
    if (isAsking) return false;
    if (earlier.some(({ step }) => step === 'wait')) {
      const header = translate('COMMON.ooops');
      void feedback.showToast(translate('PAYMENT.unknownOutcome'), { duration: 6000, header });
      return false;
    }
    for (const { payment } of earlier) {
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
