import { Injectable, inject } from '@angular/core';
import { ErrorType } from 'app/api/error-type';
import type { SpecialOffer } from 'app/api/models/offer';
import { withPatience } from 'app/api/patience';
import { translate } from 'app/core/language/texts';
import { FeedbackService } from 'app/core/utils/feedback.service';
import type { ChangedOffer } from './changed/changed-offer.service';

export const claimsPage = 'tabs/tabs/account/offers';

/**
 * How an attempt to claim an offer has ended:
 * - CLAIMED: the user has the offer.
 * - REFUSED: the claim failed, or its outcome is unknown. Any toast about that has already been shown.
 * - NOT_SENT: the loading overlay closed before the claim was sent, so it was cancelled.
 * - a `ChangedOffer`: the offer has become worse, so the user has to confirm the claim first.
 */
export type ClaimOutcome = 'CLAIMED' | 'REFUSED' | 'NOT_SENT' | ChangedOffer;

/**
 * Shows the loading overlay while an offer is claimed. After 15 seconds, the overlay closes and the claim continues in
 * the background. Until the claim's outcome is known, the user can't claim another offer.
 */
@Injectable({ providedIn: 'root' })
export class ClaimProgressService {
  private readonly feedback = inject(FeedbackService);

  /**
   * Set while a claim is in progress. Its signal aborts if the overlay closes before the claim has finished: a claim
   * that hasn't been sent yet is then cancelled.
   */
  private current: AbortController | null = null;

  /**
   * Calls `claim` with the offer as the user has `seen` it. If the offer has become worse, asks the user whether to
   * claim it all the same. Resolves to true if the user has the offer by the time the overlay closes.
   */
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
      // Show this toast before closing the overlay. Shown later, it could replace the toast with the outcome, which
      // may appear while the overlay is closing.
      if (outcome === ErrorType.NETWORK) this.showUnanswered();
      return outcome;
    });
    if (typeof outcome === 'string') return outcome === 'CLAIMED';
    // If the user agrees, run the whole claim again: the offer may have changed once more while the alert was open.
    const { offer, question } = outcome;
    const isWanted = await this.feedback.presentYesNoAlert(offer.title ?? '', question, [
      translate('OFFERS.claimReward'),
    ]);
    return isWanted && this.whileClaiming(message, offer, claim);
  }

  /**
   * Shows a toast that the offer was claimed. The toast links to the list of claimed offers, unless that list is
   * already open or the app opens it next (`isLed`).
   */
  showClaimed(isLed = false): void {
    const isThere = isLed || location.pathname === `/${claimsPage}`;
    void this.feedback.showToast(translate('OFFERS.saved'), {
      duration: 3000,
      header: translate('OFFERS.savedTitle'),
      route: isThere ? undefined : [claimsPage],
      about: 'offer',
    });
  }

  /**
   * Shows a toast after a failed claim. After a network failure, the toast says that the outcome is unknown: the claim
   * may have worked, and only its response was lost.
   */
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
