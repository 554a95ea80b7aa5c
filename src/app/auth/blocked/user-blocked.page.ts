/*
 * Shows a blocked user a message, with buttons to write to the team, open the help page or sign
 * out. For as long as the page exists, it watches `currentUser` in the store and opens the app
 * once an unblocked user appears there. It doesn't load the record itself, but relies on other
 * code to update the store.
 */
import { Component, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { NavController } from '@ionic/angular/nav-controller';
import { StoreService } from 'app/core/store/store.service';
import { LinksService } from 'app/core/utils/links.service';
import { whenOnView } from 'app/shared/page/when-on-view';
import { SharedModule } from 'app/shared/shared.module';
import { environment } from 'environments/environment';
import { filter } from 'rxjs';
import { AuthService } from '../auth.service';

/**
 * The page for blocked users, who can contact the app's operator or sign out here. Once the user is unblocked, the app
 * opens again.
 */
@Component({
  selector: 'user-blocked',
  imports: [SharedModule],
  template: `
    <ion-content>
      <div class="centered-look">
        <img [src]="'blocked' | placeholderImg" alt="" />
        <h1>{{ 'BLOCKED.title' | translate }}</h1>
        <p>{{ 'BLOCKED.message' | translate }}</p>
        <ion-button shape="round" (click)="contactTeam()">{{ 'BLOCKED.contact' | translate }}</ion-button>
        <ion-button fill="outline" shape="round" routerLink="/help">{{ 'BLOCKED.help' | translate }}</ion-button>
        <ion-button fill="clear" shape="round" (click)="auth.logout()">{{
          'SETTINGS_LIST.signOut' | translate
        }}</ion-button>
      </div>
    </ion-content>
  `,
  styles: `
    img {
      width: min(300px, 100%, 60vh);
      aspect-ratio: 4 / 3;
    }

    h1 {
      margin: 0;
      color: var(--ion-text-color);
      font-size: var(--zelk-title);
      font-weight: 700;
    }

    p {
      max-width: 400px;
      font-size: 0.9375rem;
      line-height: 1.5;
    }
  `,
})
export class UserBlockedPage {
  private readonly links = inject(LinksService);
  private readonly store = inject(StoreService);
  protected readonly auth = inject(AuthService);

  /**
   * `takeUntilDestroyed()` without an argument needs an injection context, so this chain has to be
   * built in the constructor. An empty `currentUser` doesn't pass the filter: the record must be
   * there and not be blocked.
   */
  constructor() {
    const navigation = inject(NavController);
    this.store
      .object$('currentUser')
      .pipe(
        filter((user) => !!user && !user.blocked),
        whenOnView(), // The user may be writing to the team from the help page: wait until they return.
        takeUntilDestroyed(),
      )
      .subscribe(() => {
        // Makes the discover page the new root, so that going back doesn't lead to this page
        // again.
        void navigation.navigateRoot('tabs/tabs/discover', { animated: true, animationDirection: 'forward' });
      });
  }

  protected contactTeam(): void {
    const account = this.store.getObject('currentUser')?.cognitoUsername ?? '';
    // Without a user name, `trim` removes the space that is left at the end: "Zelk Trovane -
    // Disabled account".
    const subject = `Zelk Trovane - Disabled account ${account}`.trim();
    void this.links.shareEmail({ to: [environment.teamAddress], subject, body: '', isHtml: false });
  }
}
