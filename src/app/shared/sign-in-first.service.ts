import { Injectable, inject } from '@angular/core';
// Adds the type of `currentUser` to the store.
import type {} from 'app/api/models/user';
import { readIdentity } from 'app/api/session';
import { firstNotNull } from 'app/core/first-not-null';
import { type WhereFrom, keptLink, pathOnView } from 'app/core/kept-link';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { filter, firstValueFrom, merge } from 'rxjs';

/** The text in the sign-in sheet that says why the guest needs an account. */
export interface TopicData {
  title: string;
  content: string;
}

/** Asks guests to sign in before an action that needs an account. */
@Injectable({ providedIn: 'root' })
export class SignInFirstService {
  private readonly store = inject(StoreService);
  private readonly feedback = inject(FeedbackService);

  /**
   * Returns whether the user is signed in. If not, opens the sign-in sheet. Use this before sending a booking, for
   * example: after signing in, the user sees the form again and decides whether to send it. After the onboarding, new
   * users go to the address `wayBack`, or else back to the current page.
   */
  check(topicData?: TopicData, wayBack?: string): boolean {
    if (!this.store.isGuest()) return true;
    void this.signIn(topicData, { wayBack, page: pathOnView() });
    return false;
  }

  /**
   * Asks a guest to sign in. Resolves to true if the caller can continue, for example by opening the tapped offer, and
   * to false if the guest doesn't sign in, is blocked, or has opened another page in the meantime. For a signed-in
   * user, resolves to true at once.
   *
   * New users go through the onboarding first. With `goesOnAfterFirstSteps`, the promise resolves to true after that.
   * Without it, the promise resolves to false, and the app opens `wayBack` after the onboarding.
   */
  async ask(topicData?: TopicData, wayBack?: string | null, goesOnAfterFirstSteps = !wayBack): Promise<boolean> {
    const from = { wayBack: wayBack ?? undefined, page: null };
    return !this.store.isGuest() || this.signIn(topicData, from, goesOnAfterFirstSteps);
  }

  private async signIn(topicData: TopicData | undefined, from: WhereFrom, goesOnAfterFirstSteps = false) {
    const page = location.pathname;
    // In a browser, signing in with Google or Facebook reloads the app, which then opens `wayBack` or, without it, the
    // current page.
    const sheet = this.feedback.openModal('app-signup', { topicData, wayBack: from.wayBack });
    await firstValueFrom(merge(sheet, this.store.key$('authenticated').pipe(filter(Boolean))));
    // The sheet has saved which page to open if the phone closes the app during the sign-in. The app is still open, so
    // delete this saved path before the sheet closes. Otherwise, the app would open that page.
    await keptLink.forgetPage();
    const hasSignedIn = await sheet;
    // A new user's onboarding closes the sheet without a result, although the user has signed in.
    if (!hasSignedIn && !this.store.getKey('first-steps')) return false;
    const modals = countModals();
    const isNew = await firstNotNull(this.store.key$('first-steps'));
    if (this.store.getObject('currentUser')?.blocked) return false;
    if (!isNew) return location.pathname === page && countModals() === modals;
    if (!goesOnAfterFirstSteps) {
      await keptLink.saveWayBack(from, readIdentity()?.attributes.sub);
      return false;
    }
    await firstValueFrom(this.store.key$('first-steps').pipe(filter((isStillNew) => isStillNew === false)));
    return true;
  }
}

function countModals(): number {
  const modals = [...document.querySelectorAll<HTMLIonModalElement & { presented: boolean }>('ion-modal')];
  return modals.filter(({ presented }) => presented).length;
}
