import { Component, computed, effect, inject, signal } from '@angular/core';
import { AuthService } from 'app/auth/auth.service';
import { SessionService } from 'app/auth/session.service';
import { firstContentShown } from 'app/core/first-content';
import { slot } from 'app/core/store/slot';
import { StoreService } from 'app/core/store/store.service';
import { injectDarkHeader } from 'app/core/utils/dark-header';
import { TrackViewEnter } from 'app/shared/page/track-view-enter';
import { SharedModule } from 'app/shared/shared.module';
import { SkeletonListComponent } from 'app/shared/states/skeleton-list.component';
import { ProfileActionsService } from './profile-actions.service';
import { ProfileHeader } from './profile-header.component';
import { ProfileList } from './profile-list.component';
import { injectWantedBooking } from './wanted-booking';

/** The profile tab: the user's name and picture, and links to their bookings, tickets, chats and so on. */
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

  /**
   * The scroll position, in px, at which the header gets a background. Without a background, the page's buttons would
   * show through behind the header's buttons.
   */
  protected readonly pictureEnd = 220;
  protected readonly isScrolled = signal(false);
  protected readonly isPictureInView = computed(() => !this.isScrolled() && !this.isUnread());

  constructor() {
    effect(() => {
      if (this.user() || this.isGuest()) firstContentShown();
    });
    injectDarkHeader(this.isPictureInView);
    injectWantedBooking();
  }

  /** Resets the profile tab's badge, since the user has seen everything that arrived while the profile was visible. */
  protected ionViewWillLeave(): void {
    this.store.updateCounter('profile', 0, true);
  }

  protected signOut(): void {
    void this.auth.logout();
  }
}
