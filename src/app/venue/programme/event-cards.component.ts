import { Component, inject, input } from '@angular/core';
import { Router } from '@angular/router';
import { stackPage } from 'app/shared/page/stack-page';
import { SharedModule } from 'app/shared/shared.module';
import type { ProgrammeEntry } from './programme-entry';

/**
 * Cards that open the pages of events: a single card as wide as the screen, or several in a row that scrolls sideways.
 */
@Component({
  selector: 'event-cards',
  imports: [SharedModule],
  template: `
    @for (entry of entries(); track entry.id) {
      <a class="shimmer" showsTap [routerLink]="[...entry.route, stackPage]">
        <img-fade [src]="entry.picture" [fallback]="placeholder()" />
        <div class="picture-text">
          <strong>{{ entry.title }}</strong>
          <small>{{ entry.when }}</small>
        </div>
        @if (attended()?.has(entry.id)) {
          <ion-badge color="success">{{ 'EVENTS.attending' | translate }}</ion-badge>
        }
      </a>
    }
  `,
  styleUrl: './event-cards.component.scss',
  host: { class: 'picture-row' },
})
export class EventCards {
  readonly entries = input.required<ProgrammeEntry[]>();
  /** The ids of the events that the user goes to. */
  readonly attended = input<Set<unknown>>();
  /** The picture for events without one. */
  readonly placeholder = input.required<string>();

  protected readonly stackPage = stackPage(inject(Router));
}
