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

/** Guards actions that need an account. */
@Injectable({ providedIn: 'root' })
export class SignInFirstService {
  private readonly store = inject(StoreService);
  private readonly feedback = inject(FeedbackService);

  /**
   * Returns whether the user is signed in. If not, asks the user to sign in. After their first steps, new users go to
   * the address `wayBack`, or else to the page that is open now.
   */
  check(topicData?: TopicData, wayBack?: string): boolean {
    if (!this.store.isGuest()) return true;
    void this.signIn(topicData, { wayBack, page: pathOnView() });
    return false;
  }

  /**
   * Asks a guest to sign in. Resolves to true once the user can continue here, and to false if the user is blocked or
   * has gone elsewhere in the meantime.
   *
   * Signing in with Google, Facebook or Apple reloads the app, and a new user's first steps close the page. The path
   * `wayBack` then opens the page that the user came for. Without it, or with `goesOnAfterFirstSteps`, the caller
   * continues after the first steps.
   */
  ask(topicData?: TopicData, wayBack?: string, goesOnAfterFirstSteps = !wayBack): Promise<boolean> {
    return this.signIn(topicData, { wayBack, page: null }, goesOnAfterFirstSteps);
  }

  private async signIn(topicData: TopicData | undefined, from: WhereFrom, goesOnAfterFirstSteps = false) {
    const sheet = this.feedback.openModal('app-signup', { topicData, wayBack: from.wayBack });
    await firstValueFrom(merge(sheet, this.store.key$('authenticated').pipe(filter(Boolean))));
    // The sheet saves `wayBack` in case the phone ends the app. Delete it before the sheet closes, because the tabs
    // then open any saved link.
    await keptLink.forgetPage();
    const hasSignedIn = await sheet;
    // The first steps also close the sheet, without a result.
    if (!hasSignedIn && !this.store.getKey('first-steps')) return false;
    const before = placeInApp();
    const isNew = await firstNotNull(this.store.key$('first-steps'));
    if (this.store.getObject('currentUser')?.blocked) return false;
    if (!isNew) return placeInApp() === before;
    if (!goesOnAfterFirstSteps) {
      await keptLink.saveWayBack(from, readIdentity()?.attributes.sub);
      return false;
    }
    await firstValueFrom(this.store.key$('first-steps').pipe(filter((isStillNew) => isStillNew === false)));
    return true;
  }
}

/** Identifies the open page and the number of modals above it. */
function placeInApp(): string {
  const modals = [...document.querySelectorAll<HTMLIonModalElement & { presented: boolean }>('ion-modal')];
  return `${location.pathname} ${modals.filter(({ presented }) => presented).length}`;
}
