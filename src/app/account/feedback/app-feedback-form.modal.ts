import { Component, DestroyRef, inject, input, signal } from '@angular/core';
import { FormsModule } from '@angular/forms';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { ModalHeader } from 'app/shared/modal-header/modal-header.component';
import { injectSending } from 'app/shared/sending';
import { SharedModule } from 'app/shared/shared.module';
import { SignInFirstService } from 'app/shared/sign-in-first.service';
import { AppFeedbackService } from './app-feedback.service';

/** Takes what users think of the app, or a venue that they recommend. Answers true once a venue has been sent. */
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
  private readonly store = inject(StoreService);
  private readonly page = inject(DestroyRef);
  protected readonly sending = injectSending();

  readonly recommendForm = input(false);
  readonly title = input('Leave Us Feedback');

  /** What stands in the fields, also when the form has to open again. */
  readonly feedbackForm = input({ feedback: signal('') });
  readonly placeform = input({ title: signal(''), location: signal(''), details: signal('') });

  protected onSubmit(): Promise<void> {
    return this.send(() => this.feedbackService.saveFeedback(this.feedbackForm().feedback()));
  }

  protected submitRecommendation(): Promise<void> {
    const { title, location, details } = this.placeform();
    const place = { title: title(), location: location(), details: details() };
    return this.send(() => this.feedbackService.recommend(place), true);
  }

  /** A guest signs in first. The form keeps its text until it has arrived. */
  private async send(save: () => Promise<boolean>, answer?: true): Promise<void> {
    if (this.store.isGuest() && !(await this.signInFirst.ask())) return;
    if (await this.sending.send(save)) await this.sending.close(answer);
    else if (this.page.destroyed) await this.openAgain();
  }

  /** A new user's first steps have closed the form, though its text hasn't arrived. */
  private async openAgain(): Promise<void> {
    const [recommendForm, title] = [this.recommendForm(), this.title()];
    const properties = { recommendForm, title, feedbackForm: this.feedbackForm(), placeform: this.placeform() };
    await this.modals.openModal('app-feedback-form', properties, 'large-overlay-modal');
  }
}
