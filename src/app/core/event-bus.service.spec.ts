import { EventBusService } from './event-bus.service';

describe('EventBusService', () => {
  it('delivers to those who listen, keeps nothing, and starts afresh after a channel has ended', () => {
    const bus = new EventBusService();
    const seen: string[] = [];
    bus.publish('view:enter', 'nobody listens');
    const first = bus.subscribe<string>('view:enter', (page) => seen.push(`first ${page}`));
    bus.subscribe<string>('view:enter', (page) => seen.push(`second ${page}`));
    bus.publish('view:enter', 'EventPage');
    bus.destroy('view:enter');
    bus.publish('view:enter', 'after the end');
    expect(first.closed).toBe(true);

    bus.subscribe<string>('view:enter', (page) => seen.push(`third ${page}`));
    bus.publish('view:enter', 'PlacesPage');
    expect(seen).toEqual(['first EventPage', 'second EventPage', 'third PlacesPage']);
  });
});
