import { Directive, inject } from '@angular/core';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { SignInFirstService } from 'app/shared/sign-in-first.service';

/** On a tap, opens a form for a message to the team behind the app. Parent elements don't receive the tap. */
@Directive({ selector: '[messageZelk]', host: { '(click)': 'write($event)' } })
export class MessageZelkDirective {
  private readonly feedback = inject(FeedbackService);
  private readonly signInFirst = inject(SignInFirstService);

  /** Opens the form for the message. Guests have to sign in first. */
  protected async write(click: Event): Promise<void> {
    click.stopPropagation();
    if (!(await this.signInFirst.ask())) return;
    await this.feedback.openModal('message', {}, 'auto-height grow-shrink-modal');
  }
}
