import { Component, DestroyRef, type WritableSignal, inject, input } from '@angular/core';
import { FormsModule } from '@angular/forms';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { ModalHeader } from 'app/shared/modal-header/modal-header.component';
import { injectSending } from 'app/shared/sending';
import { SharedModule } from 'app/shared/shared.module';
import { SignInFirstService } from 'app/shared/sign-in-first.service';
import { injectUnsent } from 'app/shared/unsent';
import { AppFeedbackService } from './app-feedback.service';

/** The form for feedback on the app, or for recommending a venue. The result is true if a recommendation was sent. */
@Component({
  selector: 'app-feedback-form',
  imports: [SharedModule, FormsModule, ModalHeader],
  templateUrl: './app-feedback-form.modal.html',
  styleUrls: ['../../shared/field.scss', './app-feedback-form.modal.scss'],
})
export class AppFeedbackFormComponent {
  private readonly feedbackService = inject(AppFeedbackService);
  private readonly modals = inject(FeedbackService);
  private readonly signInFirst = inject(SignInFirstService);
  private readonly unsent = injectUnsent();
  private readonly page = inject(DestroyRef);
  protected readonly sending = injectSending();

  readonly recommendForm = input(false);
  readonly title = input<string>();

  protected readonly feedbackForm = { feedback: this.unsent.of('feedback', '') };
  protected readonly placeform = {
    title: this.unsent.of('recommended venue', ''),
    location: this.unsent.of('where the recommended venue is', ''),
    details: this.unsent.of('why the venue is recommended', ''),
  };

  protected onSubmit(): Promise<void> {
    const { feedback } = this.feedbackForm;
    return this.send([feedback], () => this.feedbackService.saveFeedback(feedback()));
  }

  protected submitRecommendation(): Promise<void> {
    const { title, location, details } = this.placeform;
    const place = { title: title(), location: location(), details: details() };
    return this.send([title, location, details], () => this.feedbackService.recommend(place), true);
  }

  /** Sends the form. Guests have to sign in first. The text stays in the form until the backend has saved it. */
  private async send(texts: WritableSignal<string>[], save: () => Promise<boolean>, answer?: true): Promise<void> {
    if (!(await this.signInFirst.ask())) return;
    if (await this.sending.send(save)) {
      await this.sending.close(answer);
      for (const text of texts) text.set('');
    } else if (this.page.destroyed) await this.openAgain();
  }

  /**
   * Opens the form again, with its text. Used if sending has failed after the onboarding of a new user had closed the
   * form.
   */
  private async openAgain(): Promise<void> {
    const properties = { recommendForm: this.recommendForm(), title: this.title() };
    await this.modals.openModal('app-feedback-form', properties, 'large-overlay-modal');
  }
}
