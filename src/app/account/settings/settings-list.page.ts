/*
 * Shows the settings and passes each action on to a service. The sign-in state and the user come
 * from the store, the language from its own service, and the positions of the switches from
 * SwitchesService. Once a user record is there, the page has the permissions checked, and again
 * each time the app returns to the foreground.
 */
import { Component, computed, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { AuthService } from 'app/auth/auth.service';
import { AppStateService } from 'app/core/app-state/app-state.service';
import { isNotNull } from 'app/core/is-not-null';
import { LanguageService } from 'app/core/language/language.service';
import { slot } from 'app/core/store/slot';
import { StoreService } from 'app/core/store/store.service';
import { helpPage } from 'app/core/utils/help-site';
import { LinksService } from 'app/core/utils/links.service';
import { LargeTitle } from 'app/shared/page/large-title.component';
import { TrackViewEnter } from 'app/shared/page/track-view-enter';
import { SharedModule } from 'app/shared/shared.module';
import { environment } from 'environments/environment';
import { distinctUntilKeyChanged, filter, startWith, switchMap, take } from 'rxjs';
import { SettingsService } from './settings.service';
import type { Switch } from './switches';
import { SwitchesService } from './switches.service';

/** The settings: permissions, e-mails and the language, and the buttons to sign out or delete the account. */
@TrackViewEnter('SettingsListPage')
@Component({
  selector: 'settings-list',
  imports: [SharedModule, LargeTitle],
  templateUrl: './settings-list.page.html',
  styleUrls: ['../../shared/page/large-title.scss', './settings-list.page.scss'],
})
export class SettingsListPage {
  private readonly store = inject(StoreService);
  private readonly auth = inject(AuthService);
  private readonly links = inject(LinksService);
  private readonly settings = inject(SettingsService);
  private readonly languages = inject(LanguageService);
  protected readonly switches = inject(SwitchesService);

  protected readonly isSignedIn = slot(this.store.key$('authenticated'));
  protected readonly user = slot(this.store.object$('currentUser'));
  /**
   * Looks up the display text of the selected language. It is undefined if no language in the list
   * has the selected value.
   */
  protected readonly language = computed(
    () => this.languages.getLanguages().find(({ value }) => value === this.languages.selected())?.text,
  );
  protected readonly version = environment.appVersion;

  /**
   * A row's name decides how its switch is saved: the names starting with "allow" go through a
   * permission check, while the three under e-mails change one entry of the record's e-mail
   * settings. The type Switch keeps unknown names from compiling.
   */
  protected readonly sections: { title: string; rows: { name: Switch; text: string; icon: string }[] }[] = [
    {
      title: 'COMMON.notifications',
      rows: [{ name: 'allowNotifications', text: 'SETTINGS_LIST.allow_push', icon: 'notifications' }],
    },
    {
      title: 'SETTINGS_LIST.location',
      rows: [{ name: 'allowLocation', text: 'SETTINGS_LIST.allow_location', icon: 'navigate' }],
    },
    {
      title: 'SETTINGS_LIST.events',
      rows: [{ name: 'allowCalendar', text: 'SETTINGS_LIST.allow_cal', icon: 'calendar' }],
    },
    {
      title: 'SETTINGS_LIST.emails',
      rows: [
        { name: 'transactions', text: 'SETTINGS_LIST.reward_emails', icon: 'ribbon' },
        { name: 'offers', text: 'SETTINGS_LIST.reward_claimed_emails', icon: 'gift' },
        { name: 'loyaltyCard', text: 'SETTINGS_LIST.loyaltyCardEmail', icon: 'gift' },
      ],
    },
  ];
  /**
   * The paths are relative: openPage turns them into full addresses with helpPage.
   */
  protected readonly legalPages = [
    { text: 'SETTINGS_LIST.links.terms', path: 'docs/terms-of-service' },
    { text: 'SETTINGS_LIST.links.privacy', path: 'docs/privacy-policy' },
    { text: 'SETTINGS_LIST.links.cookie', path: 'docs/cookie-policy' },
  ];

  constructor() {
    // Waits for the first user record, then counts the app as active, so one check runs at once.
    // Without take(1), each change of the record would restart the inner stream and cause another
    // check. The repeats must be dropped before the filter: of true, true, false, true, the first
    // and last get through, which makes two checks. If the filter came first, only true would
    // reach the comparison, and the return to the app would be dropped as a repeat.
    const appState = inject(AppStateService);
    // The user may have changed the phone's settings while the app was in the background, so check the permissions
    // again.
    this.store
      .object$('currentUser')
      .pipe(
        filter(isNotNull),
        take(1),
        switchMap(() => appState.appState$.pipe(startWith({ isActive: true }))),
        distinctUntilKeyChanged('isActive'),
        filter(({ isActive }) => isActive),
        takeUntilDestroyed(),
      )
      .subscribe(() => void this.switches.checkUserPermissions());
  }

  protected openPage(path: string): void {
    void this.links.openBrowser(helpPage(path));
  }

  protected onSignOut(): void {
    void this.auth.logout();
  }

  /**
   * Needs a loaded user with an id, so the template must offer this only then. The service asks
   * for confirmation itself and ignores further calls until the first one has ended.
   */
  protected deleteAccount(): void {
    void this.settings.deleteUserAccount(this.user()!.id!);
  }
}
