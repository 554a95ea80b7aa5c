/*
 * Checks who hears a message on the bus, and when a subscription ends: either the whole channel is
 * destroyed, or the screen that listens.
 */
import { EnvironmentInjector, createEnvironmentInjector } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { EventBusService, listenTo } from './event-bus.service';

describe('EventBusService', () => {
  it('delivers messages to current subscribers only, and allows new ones after a channel is destroyed', () => {
    const bus = new EventBusService();
    const seen: string[] = [];
    // The channel has no subject yet, so this message is dropped, not stored for `first`.
    bus.publish('view:enter', 'nobody listens');
    const first = bus.subscribe('view:enter', (page) => seen.push(`first ${page}`));
    bus.subscribe('view:enter', (page) => seen.push(`second ${page}`));
    bus.publish('view:enter', 'EventPage');
    // Completes the subject, which closes `first`, and removes it from the map. The next `publish`
    // finds no subject, and the next `subscribe` creates a new one.
    bus.destroy('view:enter');
    bus.publish('view:enter', 'after the end');
    expect(first.closed).toBe(true);

    bus.subscribe('view:enter', (page) => seen.push(`third ${page}`));
    bus.publish('view:enter', 'PlacesPage');
    expect(seen).toEqual(['first EventPage', 'second EventPage', 'third PlacesPage']);
  });

  it('stops calling a screen once it is destroyed', () => {
    const bus = TestBed.inject(EventBusService);
    const heard = vi.fn();
    // Plays the part of a screen: `listenTo` needs an injection context, and destroying this
    // injector runs the `onDestroy` callback that unsubscribes.
    const screen = createEnvironmentInjector([], TestBed.inject(EnvironmentInjector));
    screen.runInContext(() => listenTo('message:received', heard));
    bus.publish('message:received', 'talk');
    screen.destroy();
    bus.publish('message:received', 'talk');
    expect(heard.mock.calls).toEqual([['talk']]);
  });
});
