import { Injectable, inject } from '@angular/core';
// Declares the user in the store.
import type {} from 'app/api/models/user';
import { readIdentity } from 'app/api/session';
import { firstNotNull } from 'app/core/first-not-null';
import { keptLink, pathOnView } from 'app/core/kept-link';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { filter, firstValueFrom } from 'rxjs';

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
    void this.signIn(topicData, wayBack, pathOnView());
    return false;
  }

  /**
   * Asks a guest to sign in. True once the user can go on, who may be led through the first steps before; false for
   * whoever is blocked, or has turned to something else by then. Google, Facebook and Apple load the app anew: then the
   * way back, a path, opens what the user came for. Without one it is the page on view.
   */
  ask(topicData?: TopicData, wayBack?: string): Promise<boolean> {
    return this.signIn(topicData, wayBack);
  }

  private async signIn(topicData?: TopicData, wayBack?: string, page?: string | null): Promise<boolean> {
    const hasSignedIn = await this.feedback.openModal('app-signup', { topicData, wayBack });
    // The first steps close the sheet, too.
    if (!hasSignedIn && !this.store.getKey('first-steps')) return false;
    const before = placeInApp();
    const isNew = await firstNotNull(this.store.key$('first-steps'));
    if (this.store.getObject('currentUser')?.blocked) return false;
    if (!isNew) return placeInApp() === before;
    // The app may end meanwhile.
    if (page !== undefined) await keptLink.keepWayBack({ wayBack, page }, readIdentity()?.attributes.sub);
    await firstValueFrom(this.store.key$('first-steps').pipe(filter((isStillNew) => isStillNew === false)));
    return true;
  }
}

/** The page on view, and how many modals lie on top of it. */
function placeInApp(): string {
  const modals = [...document.querySelectorAll<HTMLIonModalElement & { presented: boolean }>('ion-modal')];
  return `${location.pathname} ${modals.filter(({ presented }) => presented).length}`;
}
