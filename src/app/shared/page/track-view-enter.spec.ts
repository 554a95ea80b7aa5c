import { Injector } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { CoreModule } from 'app/core/core.module';
import { EventBusService } from 'app/core/event-bus.service';
import { TrackViewEnter } from './track-view-enter';

it('reports each visit before the page’s own handler runs', () => {
  CoreModule.injector = TestBed.inject(Injector);
  const seen: string[] = [];
  TestBed.inject(EventBusService).subscribe('view:enter', (page) => seen.push(page));

  @TrackViewEnter('EventPage')
  class EventPage {
    private readonly title = 'Jazz';
    ionViewDidEnter(): void {
      seen.push(`shows ${this.title}`);
    }
  }
  @TrackViewEnter('PlainPage')
  class PlainPage {}

  const page = new EventPage();
  page.ionViewDidEnter();
  page.ionViewDidEnter();
  (new PlainPage() as EventPage).ionViewDidEnter();
  expect(seen).toEqual(['EventPage', 'shows Jazz', 'EventPage', 'shows Jazz', 'PlainPage']);
});
