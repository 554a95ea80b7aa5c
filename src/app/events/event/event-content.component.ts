/*
 * Prepares the data for the sections of an event's page and connects them to two services. The
 * page passes a loaded event and, optionally, the occurrence that a link has selected. That
 * occurrence takes precedence over the one from `whenIs`, both for the days around the event and
 * for the search for venues. Taps go to `EventActionsService`, and venue searches go to
 * `EventService`.
 */
import { Component, computed, inject, input } from '@angular/core';
import { EventType } from 'app/api/enums/app-enums';
import type { Entity } from 'app/api/models/entity';
import { isSecret } from 'app/location/directions/destination';
import { type When, whenIs } from 'app/shared/event-dates/when-is';
import { FeaturesListComponent } from 'app/shared/features/features-list.component';
import { CheckListComponent } from 'app/shared/lists/check-list.component';
import { ImageGridComponent } from 'app/shared/media/image-grid.component';
import { ImageSliderComponent } from 'app/shared/media/image-slider.component';
import { VideoEmbedComponent } from 'app/shared/media/video-embed.component';
import { ReadMoreComponent } from 'app/shared/page/read-more.component';
import { ZelkSectionComponent } from 'app/shared/page/zelk-section.component';
import { SharedModule } from 'app/shared/shared.module';
import { PageDetails } from 'app/venue/details/page-details.component';
import { NearbyRows } from 'app/venue/nearby/nearby-rows.component';
import type { RelatedKind } from 'app/venue/nearby/related-hours';
import { EventService } from '../event.service';
import { TimelineSectionComponent } from '../line-up/timeline-section.component';
import type { LoadedEvent } from '../loaded-event';
import { dayAround } from '../places-around';
import { promoterOf } from '../promoter-of';
import { EventActionsService } from './event-actions.service';

/** Everything below the event's name, in sections. */
@Component({
  selector: 'event-content',
  imports: [
    SharedModule,
    CheckListComponent,
    FeaturesListComponent,
    ImageGridComponent,
    ImageSliderComponent,
    NearbyRows,
    PageDetails,
    ReadMoreComponent,
    TimelineSectionComponent,
    VideoEmbedComponent,
    ZelkSectionComponent,
  ],
  templateUrl: './event-content.component.html',
  styleUrls: ['../../shared/lists/row.scss', './event-content.component.scss'],
})
export class EventContent {
  protected readonly actions = inject(EventActionsService);
  private readonly events = inject(EventService);

  readonly event = input.required<LoadedEvent>();
  readonly linkedDate = input<When | null>(null);

  protected readonly isSecret = isSecret;
  protected readonly promoter = computed(() => promoterOf(this.event()));
  /**
   * For example, 'EVENT-REPEAT' for a repeating event. A missing type counts as the default one.
   * `as const` keeps the exact text type instead of widening it to string.
   */
  protected readonly detailsType = computed(() => `EVENT-${this.event().type ?? EventType.DEFAULT}` as const);
  protected readonly days = computed(() => {
    const when = this.linkedDate() ?? whenIs(this.event());
    return { BEFORE: dayAround(when, 'BEFORE'), AFTER: dayAround(when, 'AFTER') };
  });

  /**
   * An arrow function keeps `this` when the template hands it to another component. `linkedDate`
   * is passed as a signal, not as a value: `getPlacesList` calls it only after its first wait and
   * so reads the date that is current then. If it is null, the next occurrence is used.
   */
  protected readonly searchForRelatedPlaces = (kind: RelatedKind, excluded: Entity[]) =>
    this.events.getPlacesList(this.event(), kind as 'BEFORE' | 'AFTER', excluded, this.linkedDate);
}
