/*
 * Shows the title, text and picture of a push in a modal. The inputs bring the push's content,
 * while the current check-in and the push permission come from services and are turned into
 * signals. The check-in supplies a picture when the push has none, and the venue's name for the
 * line about refused notifications.
 */
import { Component, computed, inject, input } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { PermissionsService } from 'app/core/permissions/permissions.service';
import { StoreService } from 'app/core/store/store.service';
import { pictureAddress } from 'app/shared/media/media-address';
import { ModalHeader } from 'app/shared/modal-header/modal-header.component';
import { SharedModule } from 'app/shared/shared.module';
import { from, of } from 'rxjs';
import type { PushExtra } from '../push/push-payload';
import type { VenueCheckIn } from './venue-check-in';

/** A message that was sent to many users, opened from its push. */
@Component({
  selector: 'broadcast-modal',
  imports: [SharedModule, ModalHeader],
  template: `
    <modal-header [title]="title()" />
    <div class="moment">
      <img-fade class="logo" skipIO [src]="picture()" fallback="assets/logo/icon.png" />
      <h1>{{ title() }}</h1>
      @if (body()) {
        <p>{{ body() }}</p>
      }
      @if (refusedVenue(); as venue) {
        <p class="muted">{{ 'NOTIFICATIONS.refuse' | translate: { venue } }}</p>
      }
    </div>
  `,
  styleUrl: '../../shared/modals/moment.scss',
})
export class BroadcastModalComponent {
  /**
   * Has to stay above `checkIn`, whose initialiser already reads the store through
   * `readCheckIn()`.
   */
  private readonly store = inject(StoreService);

  readonly title = input<string>();
  readonly body = input<string>();
  readonly queryParams = input<PushExtra>();

  private readonly checkIn = toSignal(this.readCheckIn());
  /**
   * Starts as 'granted', so that the line about refused notifications doesn't flash up before the
   * check has answered.
   */
  private readonly permission = toSignal(from(inject(PermissionsService).checkPermissions('push')), {
    initialValue: 'granted',
  });

  protected readonly picture = computed(() => {
    const image = this.queryParams()?.image;
    return image ? pictureAddress(image, 'broadcast', 200) : pictureAddress(this.checkIn()?.logo, 'logo', 200);
  });
  /**
   * Gives false, an empty value or the venue's title, so the template shows the line just for a
   * refused permission and a known title.
   */
  protected readonly refusedVenue = computed(() => this.permission() !== 'granted' && this.checkIn()?.entityTitle);

  private readCheckIn() {
    // The store's object comes first. The local database is read only if the store has none, and
    // `checkIn` is undefined until that read answers.
    const checkIn: VenueCheckIn | null = this.store.getObject('current-venue-check-in');
    return checkIn ? of(checkIn) : this.store.getDataFromLocalDb('current-venue-check-in', 'object');
  }
}
