import { DestroyRef, inject } from '@angular/core';
import type { AnyEvent } from 'app/api/models/any-event';
import type { Occurence } from 'app/api/models/event';
import type { Currency } from 'app/api/models/price';
import { translate } from 'app/core/language/texts';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { dateText } from 'app/core/utils/helpers/date-texts';
import { dayjs } from 'app/core/utils/helpers/dates';
import { AmountPipe } from 'app/shared/pipes/amount.pipe';
import type { injectSending } from 'app/shared/sending';
import type { TriedPayment } from './tried-payment';
import { TriedPaymentsService } from './tried-payments.service';

/** Keeps the buyer from paying twice for the same tickets, unless they want to. */
export function injectEarlierPayments({ send, close }: ReturnType<typeof injectSending>, forgetChoice: () => void) {
  const destroyRef = inject(DestroyRef);
  const feedback = inject(FeedbackService);
  const tried = inject(TriedPaymentsService);
  let isAsking = false;

  /** False for a buyer who would rather wait. */
  async function wantsToPayAgain({ id, amount, keptAt }: TriedPayment, currency?: Currency | null): Promise<boolean> {
    const time = dateText(keptAt, dayjs(keptAt).isSame(dayjs(), 'day') ? 'HH:mm' : 'HH:mm (D MMM)');
    const sum = new AmountPipe().transform(amount / 100, currency);
    const news = translate(amount ? 'TICKETS.NONE_YET.text' : 'TICKETS.NONE_YET.textWithoutSum', { sum, time });
    const message = `${news}\n\n${translate('TICKETS.reference')} ${id}`;
    const answers = [translate('TICKETS.NONE_YET.payAgain'), translate('TICKETS.NONE_YET.wait')];
    const question = feedback.presentYesNoAlert(translate('TICKETS.NONE_YET.title'), message, answers);
    isAsking = true;
    return question.finally(() => (isAsking = false));
  }

  return {
    /** A payment for the event that has worked after all, though nobody heard of it. */
    async findPaid(event: AnyEvent, date?: Occurence | null): Promise<TriedPayment | undefined> {
      return (await tried.lookBack(event, date)).paid;
    },

    /** Whether the buyer may pay. Whoever waits for their tickets leaves the form. */
    async mayPay(event: AnyEvent, date?: Occurence | null, currency?: Currency | null): Promise<boolean> {
      // A second tap may come before the question is on view.
      const earlier = isAsking ? null : await send(() => tried.lookBack(event, date));
      if (!earlier || destroyRef.destroyed) return false;
      for (const { payment, step } of earlier.unclear) {
        if (step === 'wait') {
          void feedback.showToast(translate('PAYMENT.unknownOutcome'), {
            duration: 6000,
            header: translate('COMMON.ooops'),
          });
          return false;
        }
        if (!(await wantsToPayAgain(payment, currency))) {
          // It is what they wait for.
          forgetChoice();
          void close();
          return false;
        }
        if (!(await tried.payAgain(payment))) return false;
      }
      return true;
    },
  };
}
