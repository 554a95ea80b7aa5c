import { Injectable, inject } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { type Identity, hasSession, readIdentity, sessionChange$ } from 'app/api/session';
import { isNative } from 'app/core/device/platform';
import { preferences } from 'app/core/device/preferences';
import { injectLater } from 'app/core/inject-later';
import { isNotNull } from 'app/core/is-not-null';
import { keptLink } from 'app/core/kept-link';
import { translate } from 'app/core/language/texts';
import { StoreService } from 'app/core/store/store.service';
import { untilLoaded } from 'app/core/until-loaded';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { environment } from 'environments/environment';
import { filter, fromEvent } from 'rxjs';
import { takeProviderAnswer } from './sign-in/provider-answer';

/** Keeps the sign-in state in the store key `authenticated`. Code that only signed-in users need is loaded later. */
@Injectable({ providedIn: 'root' })
export class AuthService {
  private readonly store = inject(StoreService);
  private readonly feedback = inject(FeedbackService);
  private readonly navigation = inject(NavController);
  private readonly session = injectLater(() => import('./session.service').then((m) => m.SessionService));
  private readonly signOut = injectLater(() => import('./sign-out/sign-out.service').then((m) => m.SignOutService));
  private readonly signIn = injectLater(() => import('./sign-in/sign-in.service').then((m) => m.SignInService));

  /** Emits whether a user is signed in, as soon as that is known. */
  readonly authed = this.store.key$('authenticated').pipe(filter(isNotNull));

  constructor() {
    sessionChange$.subscribe(() => void this.init());
    if (!isNative) this.followOtherTabs();
  }

  /** Looks up who is signed in, and loads that user's record. */
  async init(): Promise<void> {
    // Remove the sign-in provider's response from the page's address before the router reads the address.
    const answer = takeProviderAnswer();
    if (answer) await this.completeSocialSignIn(answer);
    const hasUser = hasSession() || this.isAuthed || (await preferences.get('zelkstorage-object-userId'));
    if (hasUser) return (await this.loadSession()).loadUser();
    const isStart = this.isAuthed === null;
    this.setAuthstate(false);
    if (isStart && environment.production) await this.leadGuest();
  }

  get isAuthed(): boolean | null {
    return this.store.getKey('authenticated');
  }

  setAuthstate(authenticated: boolean): void {
    this.store.setKey('authenticated', authenticated);
  }

  currentAuthenticatedUser(): Identity | null {
    const identity = readIdentity();
    this.setAuthstate(!!identity);
    return identity;
  }

  async logout(): Promise<void> {
    await (await this.signOut()).logout();
  }

  /**
   * Looks up who is signed in when the user returns to this page. The page gets no event if a guest signs in in another
   * tab, or if the user changes while the browser keeps the page for its back button.
   */
  private followOtherTabs(): void {
    const isOutdated = () => readIdentity()?.attributes.sub !== this.store.getObject('currentUser')?.id;
    fromEvent(document, 'visibilitychange')
      .pipe(filter(() => !document.hidden && this.isAuthed !== null && isOutdated()))
      .subscribe(() => void this.init());
  }

  /** Loads the code that loads the user. If only a reload of the app can load it, offers that once. */
  private async loadSession() {
    return this.session().catch((error: unknown) => {
      void this.feedback.offerReload(error);
      return untilLoaded(this.session);
    });
  }

  private async completeSocialSignIn(answer: URLSearchParams): Promise<void> {
    const signIn = await this.signIn().catch((error: unknown) => this.feedback.showNotLoaded(error));
    await signIn?.completeSocialSignIn(answer);
  }

  /**
   * In production, sends guests who have seen the intro slides to the welcome page. Saves the page that they wanted
   * to open, for after the sign-in.
   */
  private async leadGuest(): Promise<void> {
    if (!(await preferences.get('main-guide-shown'))) return;
    if (!(await keptLink.savePage())) return;
    await this.navigation.navigateForward('welcome');
    // The app's language is known by now, so the text can be translated.
    void this.feedback.showToast(translate('AUTH.signInForPage'), { duration: 5000, position: 'top', about: 'link' });
  }
}
