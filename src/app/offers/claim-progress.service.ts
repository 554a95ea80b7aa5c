import { Injectable, inject } from '@angular/core';
import { ErrorType } from 'app/api/error-type';
import type { SpecialOffer } from 'app/api/models/offer';
import { withPatience } from 'app/api/patience';
import { translate } from 'app/core/language/texts';
import { FeedbackService } from 'app/core/utils/feedback.service';
import type { ChangedOffer } from './changed/changed-offer.service';

export const claimsPage = 'tabs/tabs/account/offers';

/**
 * How a claim has ended:
 * - CLAIMED: the user has the offer.
 * - REFUSED: the user doesn't have it, and has seen a toast that says why.
 * - NOT_SENT: the overlay closed before the claim was sent.
 * - a changed offer: the user has to confirm it first.
 */
export type ClaimOutcome = 'CLAIMED' | 'REFUSED' | 'NOT_SENT' | ChangedOffer;

/**
 * Lets a claim be made beneath the loading overlay. On a dead line that ends without an answer: what is sent by then goes
 * on behind it, and another tap claims nothing until it's known what became of it.
 */
@Injectable({ providedIn: 'root' })
export class ClaimProgressService {
  private readonly feedback = inject(FeedbackService);

  /** Of the claim under way. Aborted once the overlay has ended without an answer. */
  private current: AbortController | null = null;

  /** Whether the user holds the offer, and may be led to it. */
  async whileClaiming(
    message: string,
    seen: SpecialOffer,
    claim: (seen: SpecialOffer, left: AbortSignal) => Promise<ClaimOutcome>,
  ): Promise<boolean> {
    if (this.current) {
      if (this.current.signal.aborted) this.showUnanswered();
      return false;
    }
    const current = (this.current = new AbortController());
    const work = async (left: AbortSignal) => {
      const outcome = await claim(seen, left).finally(() => (this.current = null));
      if (left.aborted && outcome !== 'REFUSED') this.showLateOutcome(outcome);
      return outcome;
    };
    const outcome = await this.feedback.whileLoading(message, async () => {
      const outcome = await withPatience(work, current);
      // Not after the overlay has closed: the late answer may come meanwhile.
      if (outcome === ErrorType.NETWORK) this.showUnanswered();
      return outcome;
    });
    if (typeof outcome === 'string') return outcome === 'CLAIMED';
    // Until the user has answered, more may have changed.
    const { offer, question } = outcome;
    const isWanted = await this.feedback.presentYesNoAlert(offer.title ?? '', question, [
      translate('OFFERS.claimReward'),
    ]);
    return isWanted && this.whileClaiming(message, offer, claim);
  }

  /** Who isn't `led` to their claims finds the way there in the notice. */
  showClaimed(isLed = false): void {
    const isThere = isLed || location.pathname === `/${claimsPage}`;
    void this.feedback.showToast(translate('OFFERS.saved'), {
      duration: 3000,
      header: translate('OFFERS.savedTitle'),
      route: isThere ? undefined : [claimsPage],
      about: 'offer',
    });
  }

  /** Without an answer nobody knows whether the user holds the offer: this try, or one before, may have worked. */
  showFailure(failure: ErrorType): 'REFUSED' {
    const [text, duration] =
      failure === ErrorType.NETWORK ? ['OFFERS.claimUnknown', 5000] : ['TOAST.ERRORS.claimOffer', 3000];
    void this.feedback.showToast(translate(text), { duration });
    return 'REFUSED';
  }

  private showUnanswered(): void {
    void this.feedback.showToast(translate('OFFERS.claimUnanswered'), { duration: 5000, about: 'offer' });
  }

  private showLateOutcome(outcome: ClaimOutcome): void {
    if (outcome === 'CLAIMED') return this.showClaimed();
    void this.feedback.showToast(translate('TOAST.ERRORS.claimOffer'), { duration: 3000, about: 'offer' });
  }
}
