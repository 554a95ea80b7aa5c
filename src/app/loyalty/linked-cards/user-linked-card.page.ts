/*
 * Shows the linked cards from the store, and passes requests to link or unlink one to
 * `FidelService`. The service writes its changes to the store, from which the page's signals take
 * them, so its methods needn't return the new list. If a user is known but the cards aren't, an
 * effect loads them. A failure is shown and handed to the retry.
 */
import { Component, computed, effect, inject, signal, untracked } from '@angular/core';
import type { ErrorType } from 'app/api/error-type';
import type { LinkedCard } from 'app/api/models/user';
import { SessionService } from 'app/auth/session.service';
import { translate } from 'app/core/language/texts';
import { injectRetry } from 'app/core/network/retry';
import { slot } from 'app/core/store/slot';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { injectReading } from 'app/shared/lists/reading';
import { TrackViewEnter } from 'app/shared/page/track-view-enter';
import { CardLogoPipe } from 'app/shared/pipes/card-logo.pipe';
import { SharedModule } from 'app/shared/shared.module';
import { SignInFirstService } from 'app/shared/sign-in-first.service';
import { ErrorTypeComponent } from 'app/shared/states/error-type.component';
import { SkeletonListComponent } from 'app/shared/states/skeleton-list.component';
import { AddCardComponent } from './add-card.component';
import { CardEmblem } from './card-emblem.component';
import { FidelCardStatusPipe } from './fidel-card-status.pipe';
import { FidelService } from './fidel.service';

/** Lists the linked payment cards, which earn points. */
@TrackViewEnter('UserLinkedCardPage')
@Component({
  selector: 'user-linked-card',
  imports: [
    SharedModule,
    AddCardComponent,
    CardEmblem,
    CardLogoPipe,
    ErrorTypeComponent,
    FidelCardStatusPipe,
    SkeletonListComponent,
  ],
  templateUrl: './user-linked-card.page.html',
  styleUrls: ['../../shared/lists/payment-card.scss', './user-linked-card.page.scss'],
})
export class UserLinkedCardPage {
  private readonly feedback = inject(FeedbackService);
  private readonly session = inject(SessionService);
  private readonly store = inject(StoreService);
  protected readonly fidel = inject(FidelService);
  protected readonly signInFirst = inject(SignInFirstService);

  protected readonly isSignedIn = slot(this.store.key$('authenticated'));
  protected readonly cards = slot(this.store.object$('user-linked-cards'));
  private readonly readFailure = signal<ErrorType | null>(null);
  /**
   * An unread user record takes precedence. Without a user, the effect below loads nothing, so
   * `readFailure` alone would show no error.
   */
  protected readonly failure = computed(() => (this.session.isRecordUnread() ? 'NETWORK' : this.readFailure()));

  /**
   * Loads again only if the failure still stands when the retry comes.
   */
  private readonly retryLater = injectRetry(() => this.readFailure() && this.read());
  /**
   * True while the question about unlinking is open, so that a second tap doesn't open another
   * one.
   */
  private isAsking = false;

  constructor() {
    // The linked cards come with the user's record from the backend, but they aren't saved on the device. If the record
    // was read from the device, load the cards separately.
    const user = slot(this.store.object$('currentUser'));
    // An empty list counts as known, since an empty array is truthy. Otherwise, a user without
    // cards would cause a request.
    const areUnknown = computed(() => !!user() && !this.cards());
    effect(() => {
      // Without `untracked`, signals read while loading starts could become dependencies of the
      // effect and run it again.
      if (areUnknown()) untracked(() => void this.read());
    });
    // Refreshes only a list that is already there. The effect above does the first loading, so
    // this avoids a second request.
    injectReading(async () => this.cards() && this.fidel.readAfresh());
  }

  protected readAgain(): void {
    if (this.session.isRecordUnread()) return this.session.readAgain();
    // Removes the old error while the new request runs, and keeps a waiting retry from sending
    // another.
    this.readFailure.set(null);
    void this.read();
  }

  protected openFidelModal(): void {
    void this.fidel.openFidelCardLinkingModal();
  }

  protected async removeCard(card: LinkedCard): Promise<void> {
    if (this.isAsking) return;
    this.isAsking = true;
    // `finally` resets the flag even if the alert fails. Otherwise, no card could be unlinked
    // until the page is created anew.
    const isSure = await this.feedback
      .presentYesNoAlert(translate('LINKED_CARDS.unlinkTitle'), translate('LINKED_CARDS.unlinkMessage'))
      .finally(() => (this.isAsking = false));
    if (isSure) await this.fidel.removeCard(card);
  }

  protected openCardStatusToast(): void {
    void this.feedback.showToast(translate('LINKED_CARDS.slow'), { header: translate('LINKED_CARDS.processing') });
  }

  private async read(): Promise<void> {
    const failure = await this.fidel.readLinkedCards();
    // Also stores null after a success, which clears an earlier error.
    this.readFailure.set(failure);
    if (failure) this.retryLater(failure);
  }
}
