import { DestroyRef, Injectable, inject } from '@angular/core';
import { Subject, type Subscription } from 'rxjs';

/** The channels by name, each with the types of the values that it delivers. */
export interface Channels {
  'view:enter': [page: string];
  'message:received': [conversationId: string];
  'booking:answered': [];
  'points:received': [];
  /** A push notification about an event that the user attends has arrived. The event may have changed: reload it. */
  'event:changed': [eventId?: string];
  'event:opened': [eventId: string];
  /**
   * The user has chosen "All" among the categories of venues ("ENTITY") or events ("EVENT"). The tab that lists the
   * venues or events then clears its filters.
   */
  'all:wanted': [type: 'ENTITY' | 'EVENT'];
}

/**
 * Delivers messages between parts of the app that don't import each other. Later subscribers don't get earlier
 * messages.
 */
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

/** Subscribes to a channel until the screen is destroyed. A screen calls this in its constructor. */
export function listenTo<Name extends keyof Channels>(
  channel: Name,
  handler: (...value: Channels[Name]) => void,
): void {
  const subscription = inject(EventBusService).subscribe(channel, handler);
  inject(DestroyRef).onDestroy(() => subscription.unsubscribe());
}
