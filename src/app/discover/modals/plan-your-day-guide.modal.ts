/*
 * Shows a short guide whose button closes the modal with the answer whether the user can start
 * planning. The signed-in state comes from the store and decides both the button's text and that
 * answer. A user who isn't signed in gets a message and the answer false, so the caller needn't
 * check the state again.
 */
import { Component, inject } from '@angular/core';
import { translate } from 'app/core/language/texts';
import { slot } from 'app/core/store/slot';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { ModalHeader } from 'app/shared/modal-header/modal-header.component';
import { SharedModule } from 'app/shared/shared.module';

/** Explains how to plan a day. The modal's result is true if the user wants to start planning and is signed in. */
@Component({
  selector: 'plan-your-day-guide',
  imports: [SharedModule, ModalHeader],
  template: `
    <modal-header />
    <ion-content>
      <div class="guide">
        <img [src]="'plan' | placeholderImg" alt="" />
        <h1>{{ 'DISCOVER.MODALS.PLAN_TOUR_DAY.title' | translate }}</h1>
        <p>{{ 'DISCOVER.MODALS.PLAN_TOUR_DAY.para1' | translate }}</p>
        <p>{{ 'DISCOVER.MODALS.PLAN_TOUR_DAY.para2' | translate }}</p>
        <p>{{ 'DISCOVER.MODALS.PLAN_TOUR_DAY.para3' | translate }}</p>
      </div>
    </ion-content>
    <ion-footer class="ion-no-border button-footer">
      <ion-button expand="block" color="dark" (click)="start()">
        {{ 'DISCOVER.MODALS.PLAN_TOUR_DAY.' + (isAuthed() ? 'planADay' : 'signUp') | translate }}
      </ion-button>
    </ion-footer>
  `,
  styleUrl: './guide.scss',
})
export class PlanYourDayGuideComponent {
  /**
   * Only a type for the result; nothing is created at run time.
   */
  declare readonly answer: boolean;

  private readonly feedback = inject(FeedbackService);

  protected readonly isAuthed = slot(inject(StoreService).key$('authenticated'));

  protected start(): void {
    // The state may not be a plain boolean, for instance if it is undefined, but the result has to
    // be one.
    const canPlan = !!this.isAuthed();
    // Shown for three seconds. It isn't awaited, so the modal closes without waiting for it.
    if (!canPlan) void this.feedback.showToast(translate('DISCOVER.signInToPlan'), { duration: 3000 });
    void this.feedback.closeModal(canPlan);
  }
}
