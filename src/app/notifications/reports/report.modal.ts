/*
 * Sends free text about the record in `data` through `ReportService`, with the same
 * keep-until-sent rule as the list of reasons: the text is a signal from `injectUnsent`, and it is
 * emptied only once the report has gone through and the modal is closed.
 */
import { Component, type OnInit, type WritableSignal, inject, input } from '@angular/core';
import { FormsModule } from '@angular/forms';
import { injectSending } from 'app/shared/sending';
import { SharedModule } from 'app/shared/shared.module';
import { injectUnsent } from 'app/shared/unsent';
import { ReportService } from './report.service';

/** A report about a venue, a promoter or an event in the user's own words. */
@Component({
  selector: 'report-modal',
  imports: [SharedModule, FormsModule],
  template: `
    <h1 class="section-title">{{ 'MODALS.REPORT.title' | translate }}</h1>
    <ion-textarea
      [rows]="3"
      [placeholder]="'MODALS.REPORT.placeholder' | translate"
      [attr.aria-label]="'MODALS.REPORT.title' | translate"
      [(ngModel)]="text"
    />
    <ion-button expand="block" [disabled]="!text() || sending.isSending()" (click)="send()">
      {{ 'COMMON.send' | translate | titleCase }}
    </ion-button>
    <ion-button fill="clear" size="small" (click)="sending.close()">
      {{ 'COMMON.back' | translate | titleCase }}
    </ion-button>
  `,
  styleUrl: './report.modal.scss',
})
export class ReportModalComponent implements OnInit {
  private readonly reports = inject(ReportService);
  protected readonly sending = injectSending();
  private readonly unsent = injectUnsent();

  readonly data = input.required<{ id?: string }>();
  readonly type = input.required<string>();

  protected text!: WritableSignal<string>;

  ngOnInit(): void {
    // Done here rather than in a field, because the required input `data` has no value before
    // initialisation. The id separates the texts: for id 7 the key is 'report 7'.
    this.text = this.unsent.of(`report ${this.data().id}`, '');
  }

  protected async send(): Promise<void> {
    // A false result ends here, which keeps the modal open and the text in place for another try.
    if (!(await this.sending.send(() => this.reports.send(this.text(), this.data().id, this.type())))) return;
    await this.sending.close();
    this.text.set('');
  }
}
