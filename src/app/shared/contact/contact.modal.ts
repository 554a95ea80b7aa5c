/*
 * Offers a button for each way to reach the given record and carries out the one that is tapped.
 * The contact details and the permission to send messages are both derived from `parent`, and a
 * button is left out if its value is missing. Email, phone and website start their action and then
 * close the sheet without waiting for a result. Writing a message works in the opposite order: the
 * sheet closes first, then the user is asked to sign in, then the message modal opens.
 */
import { Component, computed, inject, input } from '@angular/core';
import { pathOnView } from 'app/core/kept-link';
import { FeedbackService } from 'app/core/utils/feedback.service';
import type { VenueOrPromoter } from 'app/core/utils/helpers/venue-or-promoter';
import { nameOf } from 'app/core/utils/helpers/venue-or-promoter';
import { LinksService } from 'app/core/utils/links.service';
import { ChoiceSheet } from '../choice-sheet/choice-sheet.component';
import { SheetChoice } from '../choice-sheet/sheet-choice.component';
import type { ColourTheme } from '../colour-theme';
import { SharedModule } from '../shared.module';
import { SignInFirstService } from '../sign-in-first.service';
import { type ContactParent, takesMessages, waysOfContact } from './ways-of-contact';

/** Shows the ways to contact a venue, a promoter or an event's organiser. */
@Component({
  selector: 'contact-modal',
  imports: [SharedModule, ChoiceSheet, SheetChoice],
  template: `
    <choice-sheet [title]="'COMMON.contact' | translate | titleCase" [colourScheme]="colourScheme()">
      @if (takesMessages()) {
        <button sheetChoice="chatbubble-outline" (click)="write()">{{ 'CONTACT.message' | translate }}</button>
      }
      @if (ways().email; as address) {
        <button sheetChoice="mail-outline" (click)="sendEmail(address)">{{ 'COMMON.email' | translate }}</button>
      }
      @if (ways().phone; as number) {
        <button sheetChoice="call-outline" (click)="call(number)">{{ 'CONTACT.call' | translate }}</button>
      }
      @if (ways().websiteUrl; as address) {
        <button sheetChoice="globe-outline" (click)="visit(address)">{{ 'ENTITY.website' | translate }}</button>
      }
    </choice-sheet>
  `,
})
export class ContactModalComponent {
  private readonly signInFirst = inject(SignInFirstService);
  private readonly feedback = inject(FeedbackService);
  private readonly links = inject(LinksService);

  /**
   * Both computed values below follow this input, so the buttons change with the record.
   */
  readonly parent = input.required<ContactParent>();
  /** "BUSINESS" or "PROMOTER". All callers pass it, but this modal doesn't use it. */
  readonly role = input<string>();
  readonly colourScheme = input<ColourTheme | null>();

  /**
   * The template shows a button only for a truthy value and passes that value to the handler, so
   * the handlers needn't check for a missing address or number.
   */
  protected readonly ways = computed(() => waysOfContact(this.parent()));
  protected readonly takesMessages = computed(() => takesMessages(this.parent()));

  /**
   * The steps run one after the other, since each opens or closes something on screen.
   */
  protected async write(): Promise<void> {
    // The record is read before the sheet closes, so that the later steps don't depend on this
    // component's input.
    const parent = this.parent() as VenueOrPromoter; // the button is shown only for venues and promoters
    // Without the wait, the next step could begin while this sheet is still open.
    await this.feedback.closeModal();
    // If the answer is falsy, nothing more happens: the sheet stays closed and no message modal
    // opens.
    if (!(await this.signInFirst.ask(undefined, pathOnView()))) return;
    await this.feedback.openModal('message', { parent }, 'large-overlay-modal');
  }

  protected sendEmail(address: string): void {
    const subject = `Zelk Trovane Message - ${nameOf(this.parent())}`;
    // The body is empty, so the user starts with just the recipient and the subject filled in.
    void this.links.shareEmail({ to: [address], subject, body: '', isHtml: false });
    void this.feedback.closeModal();
  }

  protected call(number: string): void {
    this.links.dialNumber(number);
    void this.feedback.closeModal();
  }

  protected visit(address: string): void {
    void this.links.openBrowser(address);
    void this.feedback.closeModal();
  }
}
