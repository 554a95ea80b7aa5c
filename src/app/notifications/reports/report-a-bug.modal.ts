/*
 * Lists fixed reasons and sends the tapped one through `ReportService`, as plain text with the
 * `id` and `type` inputs. The reason 'other' first asks for an explanation, whose text lives in a
 * signal from `injectUnsent`. The modal closes only after `send` resolves to true. A failed send
 * leaves it open, and the explanation keeps its text for the next try.
 */
import { Component, computed, inject, input } from '@angular/core';
import { translate } from 'app/core/language/texts';
import { injectTextPrompt } from 'app/core/utils/text-prompt';
import { injectClose } from 'app/shared/close-modal';
import { ModalHeader } from 'app/shared/modal-header/modal-header.component';
import { SharedModule } from 'app/shared/shared.module';
import { SignInFirstService } from 'app/shared/sign-in-first.service';
import { injectUnsent } from 'app/shared/unsent';
import { ReportService } from './report.service';

/**
 * `code` goes into the report's text, while `label` only completes the translation key:
 * 'taxi-link' is shown with the text of 'MODALS.REPORT_A_BUG.list.taxis'. The code 'other' is also
 * compared in `report`, so change both together.
 */
const reasons = [
  { code: 'booking-link', icon: 'settings-outline', label: 'book' },
  { code: 'menu-link', icon: 'book-outline', label: 'menus' },
  { code: 'opening-times', icon: 'time-outline', label: 'times' },
  { code: 'taxi-link', icon: 'car-outline', label: 'taxis' },
  { code: 'address-issue', icon: 'home-outline', label: 'address' },
  { code: 'contact-info-link', icon: 'call-outline', label: 'contact' },
  { code: 'place-closed', icon: 'time-outline', label: 'closed' },
  { code: 'other', icon: 'settings-outline', label: 'other' },
];

/** Lets the user report what is wrong with a venue or an event. */
@Component({
  selector: 'report-a-bug-modal',
  imports: [SharedModule, ModalHeader],
  template: `
    <modal-header icon="arrow-down" [title]="'MODALS.REPORT_A_BUG.title' | translate" />
    <ion-content>
      <p>{{ 'MODALS.REPORT_A_BUG.subtitle1' | translate }}</p>
      <p>{{ 'MODALS.REPORT_A_BUG.subtitle2' | translate }}</p>
      <ion-list lines="none">
        @for (reason of reasons; track reason) {
          <ion-item button [detail]="false" (click)="report(reason.code)">
            <ion-icon slot="start" color="dark" [name]="reason.icon" aria-hidden="true" />
            <ion-label>{{ 'MODALS.REPORT_A_BUG.list.' + reason.label | translate }}</ion-label>
          </ion-item>
        }
      </ion-list>
    </ion-content>
  `,
  styles: `
    p {
      margin: var(--zelk-space-3) var(--zelk-margin);
      font-size: 0.8rem;
      line-height: 1.5;
    }
  `,
})
export class ReportABugModalComponent {
  private readonly askForText = injectTextPrompt();
  private readonly close = injectClose();
  private readonly reports = inject(ReportService);
  private readonly signInFirst = inject(SignInFirstService);
  private readonly unsent = injectUnsent();

  readonly id = input.required<string>();
  /** "ENTITY" for a venue, otherwise the type of the event. */
  readonly type = input.required<string>();

  protected readonly reasons = reasons;
  private reporting = false;
  /**
   * Computed, because a required input can't be read while the fields are being initialised. It
   * yields a signal, so its text takes two calls. The id is in the key: for id 7 it is 'problem
   * 7', separate from other ids.
   */
  private readonly explanation = computed(() => this.unsent.of(`problem ${this.id()}`, ''));

  protected async report(reason: string): Promise<void> {
    // A double tap sends only one report.
    if (this.reporting || !this.signInFirst.check()) return;
    // Set before the first `await`, so a second tap during the prompt or the sending already finds
    // it true.
    this.reporting = true;
    try {
      // For id 7, type ENTITY and 'menu-link', the message has the lines "Bug Found - ID: 7",
      // "type: ENTITY" and " reason: menu-link".
      const lines = [`Bug Found - ID: ${this.id()}`, `type: ${this.type()}`, ` reason: ${reason}`];
      if (reason === 'other') {
        const explanation = await this.askForExplanation();
        if (explanation) lines.push(` Message: ${explanation}`);
      }
      if (!(await this.reports.send(lines.join('\n'), this.id(), this.type()))) return;
      await this.close();
      // Emptied only after a successful send; the early return above skips this.
      if (reason === 'other') this.explanation().set('');
    } finally {
      // Also runs after the early return or an error, so the list reacts to taps again.
      this.reporting = false;
    }
  }

  /** Asks the user for an explanation, which is optional: if the user cancels, the report is sent without it. */
  private askForExplanation(): Promise<string | null> {
    return this.askForText({
      header: translate('MODALS.REPORT_A_BUG.list.other'),
      message: translate('MODALS.REPORT_A_BUG.explain'),
      placeholder: translate('MODALS.REPORT_A_BUG.tellUsMore'),
      value: this.explanation()(),
      onType: this.explanation().set,
    });
  }
}
