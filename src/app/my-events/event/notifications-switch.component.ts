/*
 * Shows a toggle whose position and lock come from EventNotifications. A tap calls switch, which
 * makes areOn give the wanted position at once and disables the toggle until the request has
 * ended. If the backend refuses, areOn returns to the saved position, and the binding moves the
 * toggle back.
 */
import { Component, inject } from '@angular/core';
import { ZelkSectionComponent } from 'app/shared/page/zelk-section.component';
import { SharedModule } from 'app/shared/shared.module';
import { EventNotifications } from './event-notifications.service';

/** The switch for the notifications of the page's event. */
@Component({
  selector: 'notifications-switch',
  imports: [SharedModule, ZelkSectionComponent],
  template: `
    <zelk-section [title]="'COMMON.updates' | translate">
      <ng-template>
        <ion-item lines="none">
          <ion-icon
            slot="start"
            [name]="notifications.areOn() ? 'notifications-outline' : 'notifications-off-outline'"
            aria-hidden="true"
          />
          <ion-toggle
            justify="space-between"
            [checked]="notifications.areOn()"
            [disabled]="notifications.isSwitching()"
            (ionChange)="notifications.switch($event.detail.checked)"
          >
            <h3>{{ 'COMMON.notifications' | translate | titleCase }}</h3>
            <p class="muted">{{ 'PROFILE.MY-EVENTS.notificationsSub' | translate }}</p>
          </ion-toggle>
        </ion-item>
      </ng-template>
    </zelk-section>
  `,
  styleUrl: '../../shared/lists/link-row.scss',
  styles: `
    ion-toggle::part(label) {
      margin-block: var(--zelk-space-2);
      white-space: normal;
    }

    h3,
    p {
      margin: 0;
    }

    p {
      margin-top: var(--zelk-space-1);
      font-size: 0.875rem;
    }
  `,
})
export class NotificationsSwitch {
  /**
   * Comes from the providers of the page around this component, so the switch acts on that page's
   * event. Without such a provider, the component can't be created.
   */
  protected readonly notifications = inject(EventNotifications);
}
