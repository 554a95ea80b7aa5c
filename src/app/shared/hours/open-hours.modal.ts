/*
 * Puts a heading with the venue's current state above its hours for the week. The state is read
 * once into a template variable, which sets both the word and its colour, so the two can't
 * disagree. As the pipe is impure, each change detection compares the hours with the clock again.
 */
import { Component, input } from '@angular/core';
import type { Entity } from 'app/api/models/entity';
import { ModalHeader } from '../modal-header/modal-header.component';
import { SharedModule } from '../shared.module';
import { IsOpenPipe } from './is-open.pipe';
import { WeekHours } from './week-hours.component';

/** Shows whether a venue is open, and its opening hours for the week. */
@Component({
  selector: 'open-hours-modal',
  imports: [SharedModule, ModalHeader, IsOpenPipe, WeekHours],
  template: `
    <modal-header [title]="'ENTITY.HOURS.title' | translate" />
    <div class="week">
      @let open = entity() | isOpen;
      <h2 [class.open]="open">{{ (open ? 'COMMON.open' : 'COMMON.closed') | translate }}</h2>
      <week-hours [venue]="entity()" />
    </div>
  `,
  styles: `
    .week {
      overflow-y: auto;
      margin-bottom: auto;
      padding: 0 var(--zelk-margin) var(--zelk-space-6);
      line-height: 1.25;

      --between-days: var(--zelk-space-2);
    }

    h2 {
      margin: var(--zelk-space-2) 0 var(--zelk-space-4);
      color: var(--zelk-danger-text);
      font-size: var(--zelk-text-large);
      font-weight: 700;
      text-align: center;
      text-transform: uppercase;
    }

    .open {
      color: var(--zelk-success-text);
    }
  `,
})
export class OpenHoursModalComponent {
  /**
   * May be missing: the value goes on unchecked to both the pipe and `week-hours`, which therefore
   * have to accept null and undefined.
   */
  readonly entity = input<Entity | null>();
}
