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
 * Runs a claim under the loading overlay. Without a response, the overlay closes after 15 seconds and the claim
 * continues in the background. Until its outcome is known, another tap doesn't claim anything.
 */
@Injectable({ providedIn: 'root' })
export class ClaimProgressService {
  private readonly feedback = inject(FeedbackService);

  /** Belongs to the claim in progress. Aborted when the overlay closes without a response. */
  private current: AbortController | null = null;

  /**
   * Runs `claim` for the offer that the user has `seen`. Resolves to whether the user now has the offer and can be
   * taken to it.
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
      // Show this before the overlay closes: a late response may arrive meanwhile, and its toast has to come last.
      if (outcome === ErrorType.NETWORK) this.showUnanswered();
      return outcome;
    });
    if (typeof outcome === 'string') return outcome === 'CLAIMED';
    // After a yes, claim again: that finds changes made while the user was deciding.
    const { offer, question } = outcome;
    const isWanted = await this.feedback.presentYesNoAlert(offer.title ?? '', question, [
      translate('OFFERS.claimReward'),
    ]);
    return isWanted && this.whileClaiming(message, offer, claim);
  }

  /**
   * Shows a toast for a successful claim. It links to the list of claims, unless the app opens that list (`isLed`) or
   * it is already open.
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
   * Shows that the claim failed. After a network failure the outcome is unknown: this request or an earlier one may
   * have worked.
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
