import { Injectable, inject } from '@angular/core';
// Declares the user in the store.
import type {} from 'app/api/models/user';
import { readIdentity } from 'app/api/session';
import { firstNotNull } from 'app/core/first-not-null';
import { type WhereFrom, keptLink, pathOnView } from 'app/core/kept-link';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { filter, firstValueFrom, merge } from 'rxjs';

/** Why an account is worth having, in the sign-in sheet. */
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
   * Tells whether somebody is signed in; if not, it asks the user to sign in. New users are led to the way back after their
   * first steps, or else to the page on view now.
   */
  check(topicData?: TopicData, wayBack?: string): boolean {
    if (!this.store.isGuest()) return true;
    void this.signIn(topicData, { wayBack, page: pathOnView() });
    return false;
  }

  /**
   * Asks a guest to sign in. True once the user can go on here; false for whoever is blocked, or has turned to something
   * else by then. Google, Facebook and Apple load the app anew, and the first steps of a new user close the page: then the
   * way back, a path, opens what the user came for. Without one, or if told so, the caller goes on after the first steps.
   */
  ask(topicData?: TopicData, wayBack?: string, goesOnAfterFirstSteps = !wayBack): Promise<boolean> {
    return this.signIn(topicData, { wayBack, page: null }, goesOnAfterFirstSteps);
  }

  private async signIn(topicData: TopicData | undefined, from: WhereFrom, goesOnAfterFirstSteps = false) {
    const sheet = this.feedback.openModal('app-signup', { topicData, wayBack: from.wayBack });
    await firstValueFrom(merge(sheet, this.store.key$('authenticated').pipe(filter(Boolean))));
    // The sheet keeps the way back in case the phone ends the app. It has to be gone before the sheet closes, since the tabs
    // follow a kept link then.
    await keptLink.forgetPage();
    const hasSignedIn = await sheet;
    // The first steps close the sheet, too.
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

/** The page on view, and how many modals lie on top of it. */
function placeInApp(): string {
  const modals = [...document.querySelectorAll<HTMLIonModalElement & { presented: boolean }>('ion-modal')];
  return `${location.pathname} ${modals.filter(({ presented }) => presented).length}`;
}
