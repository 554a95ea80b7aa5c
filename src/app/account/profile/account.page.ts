import { Component, computed, effect, inject } from '@angular/core';
import { AuthService } from 'app/auth/auth.service';
import { SessionService } from 'app/auth/session.service';
import { firstContentShown } from 'app/core/first-content';
import { slot } from 'app/core/store/slot';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { SharedModule } from 'app/shared/shared.module';

/** Shows who is signed in; all that a user has is still to come. */
@Component({
  selector: 'account-page',
  imports: [SharedModule],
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

  protected readonly isSignedIn = slot(this.store.key$('authenticated'));
  protected readonly user = slot(this.store.object$('currentUser'));
  protected readonly name = computed(() => {
    const { firstName, lastName, email, phone } = this.user()!;
    return [firstName, lastName].filter(Boolean).join(' ') || email || phone;
  });

  constructor() {
    effect(() => {
      if (this.user() || this.isSignedIn() === false) firstContentShown();
    });
  }

  protected signIn(): void {
    void this.feedback.openModal('app-signup');
  }

  protected signOut(): void {
    void this.auth.logout();
  }
}
