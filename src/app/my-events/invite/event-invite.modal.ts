/*
 * Tells the user about a private event that they are invited to and leads to its page. The
 * invitation text is split in two parts so that the template can set the event's title in bold
 * between them. A tap on the footer button closes the modal first and then opens the event's page,
 * where ShownEvent loads the event by the same id.
 */
import { Component, computed, inject, input } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { injectClose } from 'app/shared/close-modal';
import { ModalHeader } from 'app/shared/modal-header/modal-header.component';
import { SharedModule } from 'app/shared/shared.module';
import { aroundEvent } from '../around-event';
import type { OwnEvent } from '../own-event';

/** Shows an invitation to a private event, with a button that opens the event's page. */
@Component({
  selector: 'event-invite-modal',
  imports: [SharedModule, ModalHeader],
  template: `
    <modal-header title="" />
    <ion-content>
      <div class="card">
        <img src="assets/logo/icon.png" alt="" />
        <h1>{{ 'PROFILE.MY-EVENTS.invitationTitle' | translate }}</h1>
        <p>
          {{ text()[0] }}<strong>{{ userEvent().event.title }}</strong
          >{{ text()[1] }}
        </p>
      </div>
    </ion-content>
    <ion-footer class="button-footer">
      <ion-button expand="block" color="dark" (click)="goToUserEvent()">{{
        'EVENTS.detailsBtn' | translate
      }}</ion-button>
    </ion-footer>
  `,
  styleUrl: './event-invite.modal.scss',
})
export class EventInviteModalComponent {
  private readonly navigation = inject(NavController);
  private readonly close = injectClose();

  readonly userEvent = input.required<OwnEvent>();

  /**
   * The text before the event's title at index 0 and the text after it at index 1.
   */
  protected readonly text = computed(() => aroundEvent('PROFILE.MY-EVENTS.invitation'));

  /**
   * Navigation waits until the modal has closed, and doesn't happen if close() resolves to a falsy
   * value.
   */
  protected async goToUserEvent(): Promise<void> {
    // Ignore the second tap of a double tap: the first one is already closing the modal.
    if (await this.close()) await this.navigation.navigateForward(['/my-event', this.userEvent().id]);
  }
}
