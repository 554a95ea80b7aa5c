import { Component, computed, effect, inject, signal } from '@angular/core';
import { AuthService } from 'app/auth/auth.service';
import { SessionService } from 'app/auth/session.service';
import { firstContentShown } from 'app/core/first-content';
import { slot } from 'app/core/store/slot';
import { StoreService } from 'app/core/store/store.service';
import { TrackViewEnter } from 'app/shared/page/track-view-enter';
import { SharedModule } from 'app/shared/shared.module';
import { SkeletonListComponent } from 'app/shared/states/skeleton-list.component';
import { isPictureOnTop } from './picture-on-top';
import { ProfileActionsService } from './profile-actions.service';
import { ProfileHeader } from './profile-header.component';
import { ProfileList } from './profile-list.component';
import { injectWantedBooking } from './wanted-booking';

/** So far down, in px, the buttons on the picture would come below those of the header. */
const pictureEnd = 220;

/** The user's own place: who they are, and the way to everything that they have. */
@TrackViewEnter('AccountPage')
@Component({
  selector: 'app-account',
  imports: [SharedModule, ProfileHeader, ProfileList, SkeletonListComponent],
  templateUrl: './account.page.html',
  styleUrl: './account.page.scss',
})
export class AccountPage {
  private readonly auth = inject(AuthService);
  private readonly store = inject(StoreService);
  protected readonly actions = inject(ProfileActionsService);
  protected readonly session = inject(SessionService);

  private readonly isSignedIn = slot(this.store.key$('authenticated'));
  protected readonly user = slot(this.store.object$('currentUser'));
  protected readonly isGuest = computed(() => !this.user() && this.isSignedIn() === false);
  protected readonly isUnread = computed(() => !this.user() && !this.isGuest() && this.session.isRecordUnread());

  protected readonly pictureEnd = pictureEnd;
  private readonly isOnView = signal(false);
  protected readonly isScrolled = signal(false);
  protected readonly isPictureInView = computed(() => !this.isScrolled() && !this.isUnread());

  constructor() {
    effect(() => {
      if (this.user() || this.isGuest()) firstContentShown();
    });
    effect(() => isPictureOnTop.set(this.isPictureInView() && this.isOnView()));
    injectWantedBooking();
  }

  protected ionViewWillEnter(): void {
    this.isOnView.set(true);
  }

  /** What came while it was on view has been seen here. */
  protected ionViewWillLeave(): void {
    this.isOnView.set(false);
    isPictureOnTop.set(false); // the effect rests until the page is back
    this.store.updateCounter('profile', 0, true);
  }

  protected signOut(): void {
    void this.auth.logout();
  }
}
