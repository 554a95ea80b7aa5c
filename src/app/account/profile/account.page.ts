import { Component, computed, effect, inject } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { AuthService } from 'app/auth/auth.service';
import { SessionService } from 'app/auth/session.service';
import { userName } from 'app/auth/user-name';
import { firstContentShown } from 'app/core/first-content';
import { injectLater } from 'app/core/inject-later';
import { slot } from 'app/core/store/slot';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { CountNotificationsPipe } from 'app/notifications/count-notifications.pipe';
import { SharedModule } from 'app/shared/shared.module';
import { type ProfileRow, profileRows } from './profile-rows';

/** Shows who is signed in; all that a user has is still to come. */
@Component({
  selector: 'account-page',
  imports: [SharedModule, CountNotificationsPipe],
  template: `
    <ion-header>
      <ion-toolbar><ion-title>Profile</ion-title></ion-toolbar>
    </ion-header>
    <ion-content>
      <div class="centered-look">
        @if (user(); as user) {
          @if (user.profilePicture | freindProfilePic: 200; as picture) {
            <img [src]="picture" alt="" />
          }
          <h2 class="section-title">{{ name() }}</h2>
          <ion-list lines="none">
            @for (row of rows; track row.title) {
              <ion-item button detail (click)="open(row)">
                <ion-icon slot="start" [name]="row.icon" aria-hidden="true" />
                <ion-label class="ion-text-wrap">
                  {{ row.title | translate | titleCase }}
                  @if (row.subtitle) {
                    <p>{{ row.subtitle | translate }}</p>
                  }
                </ion-label>
                @if (row.counter ?? '' | countNotifications | async; as count) {
                  <ion-badge slot="end">{{ count }}</ion-badge>
                }
              </ion-item>
            }
          </ion-list>
          <ion-button fill="outline" shape="round" (click)="signOut()">{{
            'SETTINGS_LIST.signOut' | translate
          }}</ion-button>
        } @else if (isSignedIn() === false) {
          <h2 class="section-title">{{ 'AUTH_MODAL.title' | translate }}</h2>
          <p>{{ 'AUTH_MODAL.wishlistContent' | translate }}</p>
          <ion-button color="dark" shape="round" (click)="signIn()">Sign up / Login</ion-button>
        } @else if (session.isRecordUnread()) {
          <p>{{ 'LOGIN.ERROR.error' | translate }}</p>
          <ion-button color="dark" shape="round" (click)="session.readAgain()">{{
            'COMMON.tryAgain' | translate
          }}</ion-button>
          <ion-button fill="outline" shape="round" (click)="signOut()">{{
            'SETTINGS_LIST.signOut' | translate
          }}</ion-button>
        } @else {
          <ion-spinner aria-hidden="true" />
          <p>Signing in</p>
        }
      </div>
    </ion-content>
  `,
  styles: `
    img {
      width: 96px;
      height: 96px;
      border-radius: 50%;
      object-fit: cover;
    }

    ion-list {
      align-self: stretch;
      margin-inline: calc(-1 * var(--zelk-space-8));
      text-align: start;
      text-wrap: wrap;
    }

    ion-item {
      --min-height: 58px;
      --padding-start: var(--zelk-margin);
      --padding-end: var(--zelk-margin);
      --inner-padding-end: 0;
    }

    ion-list ion-icon {
      font-size: 24px;
    }

    h2 {
      color: var(--ion-text-color);
    }
  `,
})
export class AccountPage {
  private readonly store = inject(StoreService);
  private readonly auth = inject(AuthService);
  private readonly feedback = inject(FeedbackService);
  protected readonly session = inject(SessionService);

  private readonly navigation = inject(NavController);
  private readonly push = injectLater(() => import('app/notifications/push/push.service').then((m) => m.PushService));

  protected readonly rows = profileRows;
  protected readonly isSignedIn = slot(this.store.key$('authenticated'));
  protected readonly user = slot(this.store.object$('currentUser'));
  protected readonly name = computed(() => userName(this.user()!));

  constructor() {
    effect(() => {
      if (this.user() || this.isSignedIn() === false) firstContentShown();
    });
  }

  /** What came while it was on view has been seen here. */
  protected ionViewWillLeave(): void {
    this.store.updateCounter('profile', 0, true);
  }

  protected open({ route }: ProfileRow): void {
    void (route ? this.navigation.navigateForward(route) : this.goToNotifications());
  }

  protected signIn(): void {
    void this.feedback.openModal('app-signup');
  }

  protected signOut(): void {
    void this.auth.logout();
  }

  private async goToNotifications(): Promise<void> {
    this.store.updateCounter('notifications', 0, true);
    this.store.updateCounter('profile', 0, true);
    const answer = await this.feedback.openModal('notifications');
    // What came meanwhile has been seen there.
    this.store.capCounter('notifications', 0);
    if (answer === 'NOTIFICATIONS') void (await this.push()).initialisePushNotifications();
  }
}
