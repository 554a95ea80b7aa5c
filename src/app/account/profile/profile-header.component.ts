/*
 * Derives what the header shows from two required inputs and a signal of the device's colour mode.
 * Computed signals combine these into the picture, the name and the profile strength, so each
 * follows a changed record, and the picture also follows a switch to dark mode.
 */
import { PercentPipe } from '@angular/common';
import { Component, computed, inject, input } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import type { User } from 'app/api/models/user';
import { darkModeChange$, isDarkMode } from 'app/core/device/color-scheme';
import { fullName } from 'app/core/utils/helpers/full-name';
import { SharedModule } from 'app/shared/shared.module';
import { SignInFirstService } from 'app/shared/sign-in-first.service';
import { profileCompletion } from '../completion/profile-completion';
import { headerPicture } from './header-picture';
import { ProfileActionsService } from './profile-actions.service';

/**
 * Shows the user's name and photo in front of a picture of their city. Guests see a sign-up button instead. While the
 * record loads, there are placeholders.
 */
@Component({
  selector: 'profile-header',
  imports: [SharedModule, PercentPipe],
  templateUrl: './profile-header.component.html',
  styleUrl: './profile-header.component.scss',
  host: { class: 'shimmer' },
})
export class ProfileHeader {
  protected readonly actions = inject(ProfileActionsService);
  protected readonly signInFirst = inject(SignInFirstService);

  readonly user = input.required<User | null>();
  readonly isGuest = input.required<boolean>();

  /**
   * The initial value covers the time before the stream first emits, when the signal would
   * otherwise be undefined.
   */
  private readonly isDark = toSignal(darkModeChange$, { initialValue: isDarkMode() });

  /**
   * Null means that there is neither a record nor a guest yet. A guest has no city, so in dark
   * mode they get dark-profile.jpg.
   */
  protected readonly picture = computed(() => {
    const user = this.user();
    return user || this.isGuest() ? headerPicture(user?.city, this.isDark()) : null;
  });
  /**
   * Computed signals run only when read, so the template must read the name and the strength only
   * while there is a user.
   */
  protected readonly name = computed(() => fullName(this.user()!));
  protected readonly strength = computed(() => profileCompletion(this.user()!));
}
