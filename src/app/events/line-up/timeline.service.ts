import { Injectable, inject } from '@angular/core';
import { ApiService } from 'app/api/api.service';
import { artistSummaryQuery } from 'app/api/documents/artists';
import { eventTimelinesQuery } from 'app/api/documents/events';
import { type ErrorType, isFailure } from 'app/api/error-type';
import type { Artist } from 'app/api/models/artist';
import type { Timeline } from 'app/api/models/timeline';
import { LoggerService } from 'app/core/logging/logger.service';

@Injectable({ providedIn: 'root' })
export class TimelineService extends ApiService {
  private readonly logger = inject(LoggerService);

  /** Loads the line-ups of an event whose record came without them. Repeating events aren't supported. */
  async getTimelines(eventId: string): Promise<Timeline[] | ErrorType> {
    const event = await this.ask(eventTimelinesQuery, { id: eventId });
    if (!isFailure(event)) return event?.timelines ?? [];
    this.logger.error(new Error(event), 'getTimelines - Timeline service');
    return event;
  }

  /** The data about an artist that a line-up shows. Null if the artist doesn't exist. */
  getArtistsData(id: string): Promise<Artist | ErrorType | null> {
    return this.ask(artistSummaryQuery, { id });
  }
}
