import { DestroyRef, Injectable, inject } from '@angular/core';
import { Subject, type Subscription } from 'rxjs';

/** The channels, with what each brings to those who listen. */
export interface Channels {
  'view:enter': [page: string];
  'message:received': [conversationId: string];
  'booking:answered': [];
  'points:received': [];
  /** The host of an event that the user goes to has sent word: it may have changed. */
  'event:changed': [eventId?: string];
  'event:opened': [eventId: string];
  /** All venues, or all events: an address without filters doesn't undo those that were chosen in the tab itself. */
  'all:wanted': [type: 'ENTITY' | 'EVENT'];
}

/** Named channels between parts that don't know each other. A channel keeps no value. */
@Injectable({ providedIn: 'root' })
export class EventBusService {
  private readonly channels = new Map<keyof Channels, Subject<unknown[]>>();

  subscribe<Name extends keyof Channels>(channel: Name, handler: (...value: Channels[Name]) => void): Subscription {
    const subject = this.channels.get(channel) ?? new Subject<unknown[]>();
    this.channels.set(channel, subject);
    return subject.subscribe((value) => handler(...(value as Channels[Name])));
  }

  publish<Name extends keyof Channels>(channel: Name, ...value: Channels[Name]): void {
    this.channels.get(channel)?.next(value);
  }

  destroy(channel: keyof Channels): void {
    this.channels.get(channel)?.complete();
    this.channels.delete(channel);
  }
}

/** Listens to a channel until the screen is gone. A screen calls this in its constructor. */
export function listenTo<Name extends keyof Channels>(
  channel: Name,
  handler: (...value: Channels[Name]) => void,
): void {
  const subscription = inject(EventBusService).subscribe(channel, handler);
  inject(DestroyRef).onDestroy(() => subscription.unsubscribe());
}
