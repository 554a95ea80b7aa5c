import { Component, inject, input, signal } from '@angular/core';
import { FormsModule } from '@angular/forms';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { SharedModule } from 'app/shared/shared.module';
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
    <ion-button expand="block" [disabled]="!text() || sending()" (click)="send()">
      {{ 'COMMON.send' | translate | titleCase }}
    </ion-button>
    <ion-button fill="clear" size="small" (click)="feedback.closeModal()">
      {{ 'COMMON.back' | translate | titleCase }}
    </ion-button>
  `,
  styleUrl: './report.modal.scss',
})
export class ReportModalComponent {
  private readonly reports = inject(ReportService);
  protected readonly feedback = inject(FeedbackService);

  readonly data = input.required<{ id?: string }>();
  readonly type = input.required<string>();

  protected readonly text = signal('');
  protected readonly sending = signal(false);

  protected async send(): Promise<void> {
    if (this.sending()) return; // a double tap is one report
    this.sending.set(true);
    await this.reports.send(this.text(), this.data().id, this.type());
    this.sending.set(false);
  }
}
