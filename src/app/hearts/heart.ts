import { DestroyRef, Injectable, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { translate } from 'app/core/language/texts';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { type VenueOrPromoter, nameOf } from 'app/core/utils/helpers/venue-or-promoter';
import { PhoneService } from 'app/core/utils/phone.service';
import { whenOnView } from 'app/shared/page/when-on-view';
import { wayBackTo } from 'app/shared/page/way-back';
import { SignInFirstService } from 'app/shared/sign-in-first.service';
import { filter, firstValueFrom, of, pairwise } from 'rxjs';
import { FollowService } from './follow.service';

/** The value of `followId` after a tap on the heart, until the backend has responded with the follow's real id. */
export const beingMade = 'na';

/**
 * Knows whether the user follows the page's venue or promoter, and follows or unfollows on a tap. Each page has its own
 * instance.
 */
@Injectable()
export class Heart {
  private readonly destroyRef = inject(DestroyRef);
  private readonly follows = inject(FollowService);
  private readonly feedback = inject(FeedbackService);
  private readonly phone = inject(PhoneService);
  private readonly signInFirst = inject(SignInFirstService);
  private readonly store = inject(StoreService);
  private readonly onView = whenOnView();

  /** The id of the user's follow. Null if the user doesn't follow the venue or promoter, or if that isn't known yet. */
  readonly followId = signal<string | null>(null);

  private followed?: VenueOrPromoter;
  /**
   * The running check whether the user follows the venue or promoter. It may never end, since it waits for the user's
   * record, so a tap on the heart doesn't wait for it.
   */
  private reading?: Promise<void>;
  private isChanging = false;
  private changes = 0;

  constructor() {
    // A user who signs in on this page may already follow the venue or promoter: check that again.
    this.store
      .key$('authenticated')
      .pipe(
        pairwise(),
        filter(([before, isSignedIn]) => before === false && !!isSignedIn),
        takeUntilDestroyed(),
      )
      .subscribe(() => this.readAgain());
  }

  read(followed: VenueOrPromoter): void {
    this.followed = followed;
    this.readAgain();
  }

  /** Checks again whether the user follows the venue or promoter: this may have changed on another page. */
  readAgain(): void {
    if (!this.followed || this.isChanging) return;
    this.reading ??= this.find(this.followed).finally(() => (this.reading = undefined));
  }

  /**
   * Follows or unfollows. The heart changes at once, and changes back if the request fails or the user cancels.
   * Further taps are ignored until the outcome is known. A guest has to sign in first.
   */
  async toggleFavorite(followed: VenueOrPromoter): Promise<void> {
    if (this.store.isGuest()) return this.follow(followed);
    if (this.isChanging) return;
    this.isChanging = true;
    this.changes++;
    const before = this.followId();
    if (before) {
      this.followId.set(null);
      if (!(await this.follows.removeFromFavorites(followed))) this.followId.set(before);
    } else {
      this.phone.playAudio('ding.wav');
      this.followId.set(beingMade);
      this.followId.set(await this.follows.addToFavorites(followed));
    }
    this.isChanging = false;
  }

  /**
   * Handles a link that invites the user to follow the venue or promoter: asks for confirmation, unless the user
   * already follows. A guest who agrees has to sign in first.
   */
  async offer(followed: VenueOrPromoter): Promise<void> {
    await this.reading;
    await firstValueFrom(of(null).pipe(this.onView));
    if (this.followId() || this.destroyRef.destroyed) return;
    const question = translate('ALERT.follow', { name: nameOf(followed) });
    const answers = ['COMMON.yes', 'COMMON.no'].map((key) => translate(key));
    if (!(await this.feedback.presentYesNoAlert(question, '', answers))) return;
    await this.follow(followed);
  }

  /** Follows, unless the user already does. A guest has to sign in first. */
  private async follow(followed: VenueOrPromoter): Promise<void> {
    const reason = { title: translate('AUTH_MODAL.title'), content: translate('SUBSCRIPTIONS.whyFollow') };
    const wayBack = wayBackTo(followed, 'subscribe');
    if (!(await this.signInFirst.ask(reason, wayBack))) return;
    await this.reading;
    if (!this.followId() && !this.destroyRef.destroyed) await this.toggleFavorite(followed);
  }

  private async find(followed: VenueOrPromoter): Promise<void> {
    this.followId.update((id) => id ?? this.follows.knownFollow(followed));
    const { changes } = this;
    const found = await this.follows.isSubscribed(followed);
    if (found !== false && changes === this.changes) this.followId.set(found);
  }
}
