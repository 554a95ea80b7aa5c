/*
 * Renders the table of profile sections as Ionic rows. A tap hands the injected actions service to
 * the row's own function, which picks the action, so this component doesn't need to know the rows.
 * A new link therefore needs only a new entry in the table.
 */
import { Component, inject, input } from '@angular/core';
import type { User } from 'app/api/models/user';
import { CountNotificationsPipe } from 'app/shared/pipes/count-notifications.pipe';
import { SharedModule } from 'app/shared/shared.module';
import { ProfileActionsService } from './profile-actions.service';
import { profileSections } from './profile-rows';

/**
 * The profile's links, such as to the user's bookings and tickets. Guests see only links that work without an account.
 */
@Component({
  selector: 'profile-list',
  imports: [SharedModule, CountNotificationsPipe],
  template: `
    @for (section of sections; track section.title) {
      @if (user() || section.forGuests) {
        <h2>{{ section.title | translate }}</h2>
        @for (row of section.rows; track row.title) {
          <ion-item button lines="none" [detail]="false" (click)="row.open(actions)">
            <ion-icon slot="start" [name]="row.icon" aria-hidden="true" />
            <ion-label class="ion-text-wrap">
              <h3>{{ row.title | translate }}</h3>
              <p>{{ row.subtitle | translate }}</p>
            </ion-label>
            @if (row.showsInvited) {
              <ion-badge slot="end" color="light">{{ user()?.invitedUsers?.length ?? 0 }}</ion-badge>
            }
            @if (row.counter ?? '' | countNotifications | async; as count) {
              <ion-badge slot="end">{{ count }}</ion-badge>
            }
          </ion-item>
        }
      }
    }
  `,
  styleUrls: ['../../shared/lists/link-row.scss', './profile-list.component.scss'],
  host: { class: 'round' },
})
export class ProfileList {
  protected readonly actions = inject(ProfileActionsService);

  /**
   * While this is null, only sections marked for guests appear; with a user, all sections do. The
   * badge for invited friends falls back to 0 if the record has no list, whereas a counter's badge
   * is left out when the count is 0.
   */
  readonly user = input.required<User | null>();

  /**
   * Templates can reach only members of their component, so the imported constant needs this
   * field.
   */
  protected readonly sections = profileSections;
}
