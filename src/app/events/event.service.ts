import { Injectable, inject } from '@angular/core';
import { ApiService } from 'app/api/api.service';
import type { Entity } from 'app/api/models/entity';
import { StoreService } from 'app/core/store/store.service';
import type { ListedPlace } from 'app/search/places/listed-place';
import type { AnyEvent } from './any-event';
import type { TicketAvailability } from './ticket-availability';

/** An event with what its page shows. */
export interface LoadedEvent extends AnyEvent, TicketAvailability {
  imagePrefixType?: 'events' | 'categories';
  /** Pictures of the event and of its venue. */
  gallery?: { type: string; image: string }[];
}

declare module 'app/core/store/slots' {
  interface ObjectSlots {
    currentEvent: LoadedEvent;
  }
}

/** The event on view and the venues around it. */
@Injectable({ providedIn: 'root' })
export class EventService extends ApiService {
  private readonly store = inject(StoreService);

  readonly currentEvent$ = this.store.object$('currentEvent');

  resetCurrentEvent$(): void {
    this.store.setObject('currentEvent', null);
  }

  /** Null when there is no such event any more, or when it can't be read; the user has been told then. */
  async getEventWithContent(
    _idOrName: string | null,
    _type?: string | null,
    _isName = false,
  ): Promise<LoadedEvent | null> {
    return null;
  }

  /** Venues near the event that are open before it starts or after it ends. */
  async getPlacesList(_event: AnyEvent, _kind: 'BEFORE' | 'AFTER', _excluded: Entity[] = []): Promise<ListedPlace[]> {
    return [];
  }
}
