/*
 * Shows two icon buttons and hands the event from the required input to `EventActionsService` when
 * one is tapped. The icons are hidden from screen readers, so the translated labels are what names
 * the buttons.
 */
import { Component, inject, input } from '@angular/core';
import { SharedModule } from 'app/shared/shared.module';
import type { AnyEvent } from '../any-event';
import { EventActionsService } from './event-actions.service';

/** Share and more: the buttons in the upper corner of an event's page. */
@Component({
  selector: 'event-controls',
  imports: [SharedModule],
  template: `
    <button type="button" [attr.aria-label]="'COMMON.share' | translate" (click)="actions.share(event())">
      <ion-icon name="share-social-outline" aria-hidden="true" />
    </button>
    <button type="button" [attr.aria-label]="'COMMON.options' | translate" (click)="actions.showMoreOptions(event())">
      <ion-icon name="ellipsis-horizontal" aria-hidden="true" />
    </button>
  `,
  styleUrl: '../../shared/page/page-controls.scss',
})
export class EventControls {
  /**
   * Protected rather than private, because the template calls it.
   */
  protected readonly actions = inject(EventActionsService);

  readonly event = input.required<AnyEvent>();
}
