import { Directive, inject } from '@angular/core';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { SignInFirstService } from 'app/shared/sign-in-first.service';

/** Opens a message to the team behind the app. The tap doesn't reach the elements around. */
@Directive({ selector: '[messageZelk]', host: { '(click)': 'write($event)' } })
export class MessageZelkDirective {
  private readonly feedback = inject(FeedbackService);
  private readonly signInFirst = inject(SignInFirstService);
  private readonly store = inject(StoreService);

  /** Opens the message. Guests have to sign in first. */
  protected async write(click: Event): Promise<void> {
    click.stopPropagation();
    if (this.store.isGuest() && !(await this.signInFirst.ask())) return;
    await this.feedback.openModal('message', {}, 'auto-height grow-shrink-modal');
  }
}
