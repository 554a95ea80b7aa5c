/*
 * Starts with the address known for the user, lets them edit it and closes with it once it is
 * valid. Declining closes the modal without a result.
 */
import { Component, inject, input, linkedSignal, signal } from '@angular/core';
import { isEmail, isRelayAddress } from 'app/auth/contact-patterns';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { SharedModule } from 'app/shared/shared.module';

/** Invites the user to the mailing list. The result is the user's e-mail address. */
@Component({
  selector: 'zelk-mailing-list-modal',
  imports: [SharedModule],
  templateUrl: './mailing-list.modal.html',
  styleUrl: './mailing-list.modal.scss',
})
export class ZelkMailingListModalComponent {
  declare readonly answer: string;

  private readonly feedback = inject(FeedbackService);

  readonly userEmail = input<string | null>();

  /**
   * Can be edited, but starts over whenever `userEmail` changes, which discards what was typed.
   * Relay addresses are replaced by an empty text, so that the user enters one of their own.
   */
  protected readonly email = linkedSignal(() => {
    const address = this.userEmail() ?? '';
    return isRelayAddress(address) ? '' : address;
  });
  protected readonly emailError = signal(false);

  /**
   * Clears the error at once; the new text isn't checked until it is sent.
   */
  protected type(text: string | null | undefined): void {
    this.email.set(text ?? '');
    this.emailError.set(false);
  }

  protected mailingListResponse(yes: boolean): void {
    if (!yes) return void this.feedback.closeModal();
    this.emailError.set(!isEmail(this.email()));
    if (!this.emailError()) void this.feedback.closeModal(this.email());
  }
}
