import { Injectable } from '@angular/core';
import { Subject, type Subscription } from 'rxjs';

/** Named channels between parts that don't know each other. A channel keeps no value. */
@Injectable({ providedIn: 'root' })
export class EventBusService {
  private readonly channels = new Map<string, Subject<unknown>>();

  subscribe<T>(channel: string, handler: (value: T) => void): Subscription {
    const subject = this.channels.get(channel) ?? new Subject<unknown>();
    this.channels.set(channel, subject);
    return subject.subscribe((value) => handler(value as T));
  }

  publish(channel: string, value?: unknown): void {
    this.channels.get(channel)?.next(value);
  }

  destroy(channel: string): void {
    this.channels.get(channel)?.complete();
    this.channels.delete(channel);
  }
}
