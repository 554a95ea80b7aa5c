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

  /** The line-ups of a dated event whose record came without them. */
  async getTimelines(eventId: string): Promise<Timeline[] | ErrorType> {
    const event = await this.ask(eventTimelinesQuery, { id: eventId });
    if (!isFailure(event)) return event?.timelines ?? [];
    this.logger.error(new Error(event), 'getTimelines - Timeline service');
    return event;
  }

  /** What a line-up tells of an artist; null when there is no such record. */
  getArtistsData(id: string): Promise<Artist | ErrorType | null> {
    return this.ask(artistSummaryQuery, { id });
  }
}
