/*
 * Turns one event input into a picture and an optional block of text. Time, place and logo are
 * computed signals, so they follow whenever the parent passes another event object. Data only
 * flows in: the component emits nothing and changes no state.
 */
import { Component, computed, input } from '@angular/core';
import { EventType } from 'app/api/enums/app-enums';
import type { LoadedEvent } from 'app/events/loaded-event';
import { SharedModule } from 'app/shared/shared.module';
import { addressText, whenText } from './when-and-where';

/** Shows the event that the tickets are for: its picture, title, venue or organiser, time and place. */
@Component({
  selector: 'event-banner',
  imports: [SharedModule],
  template: `
    @let event = this.event();
    <div class="picture">
      <img-fade
        skipIO
        [src]="event.images?.[0] | s3Img: event.imagePrefixType ?? 'events' : 600"
        fallback="assets/image/feature-placeholder.jpg"
      />
      @if (event.images?.length) {
        <span>{{ ('EVENTS.zelkTickets' | translate).toUpperCase() }}</span>
      }
    </div>
    @if (withTitle()) {
      <div class="title">
        <h1>{{ event.title }}</h1>
        @if (event.entity || event.publisher?.businessName) {
          <p class="muted">
            @if (logo()) {
              <img-fade skipIO [src]="logo() | s3Img: 'logo' : 60" fallback="assets/logo/icon.jpg" />
            }
            {{ event.entity?.title ?? event.publisher?.businessName }}
          </p>
        }
        @if (when()) {
          <p>{{ when() }}</p>
        }
        <p class="muted">{{ where() }}</p>
      </div>
    }
  `,
  styleUrl: './event-banner.component.scss',
})
export class EventBanner {
  readonly event = input.required<LoadedEvent>();
  /**
   * If false, only the picture remains, and the computed values below are never evaluated, because
   * only the title block reads them.
   */
  readonly withTitle = input(true);

  /** The time of the event. Hidden for a repeating event, because the form shows the chosen occurrence below. */
  protected readonly when = computed(() => this.event().type !== EventType.REPEAT && whenText(this.event()));
  protected readonly where = computed(() => addressText(this.event()));
  /**
   * `||` also skips an empty logo, so the publisher's is used then. The name beside it is chosen
   * separately: an entity with a title but no logo appears with its own title and the publisher's
   * logo.
   */
  protected readonly logo = computed(() => this.event().entity?.logo || this.event().publisher?.logo);
}
