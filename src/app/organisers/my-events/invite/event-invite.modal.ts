/*
 * Shows the invitation with the event's title and a button that leads to the user's page for it.
 * The button closes the modal first and navigates only afterwards.
 */
import { Component, inject, input } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { ModalHeader } from 'app/shared/modal-header/modal-header.component';
import { SharedModule } from 'app/shared/shared.module';
import type { OwnEvent } from '../own-event';

/** Tells of an invitation to a private event, and leads to it. */
@Component({
  selector: 'event-invite-modal',
  imports: [SharedModule, ModalHeader],
  template: `
    <modal-header title="" />
    <ion-content>
      <div class="centered-look">
        <h1>Your Zuzizado</h1>
        <p>
          You have been invited to <strong>{{ userEvent().event.title }}</strong>, a Zelk Trovane Exclusive event.
        </p>
      </div>
    </ion-content>
    <ion-footer class="button-footer">
      <ion-button color="dark" expand="block" (click)="goToUserEvent()">Details</ion-button>
    </ion-footer>
  `,
})
export class EventInviteModalComponent {
  private readonly feedback = inject(FeedbackService);
  private readonly navigation = inject(NavController);

  readonly userEvent = input.required<OwnEvent>();

  /**
   * Waits until closeModal has finished, and goes on only if its result is truthy, so one
   * invitation doesn't open the page twice. The route takes the id of the OwnEvent, not that of
   * the event within it: an id of "e7" leads to /my-event/e7.
   */
  protected async goToUserEvent(): Promise<void> {
    // A second tap comes while the modal closes.
    if (await this.feedback.closeModal()) await this.navigation.navigateForward(['/my-event', this.userEvent().id]);
  }
}
