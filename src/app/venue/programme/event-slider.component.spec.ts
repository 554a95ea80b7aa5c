/*
 * Renders the slider with a store from the test injector, and checks the order of the cards and
 * the badges on them. The texts are read in document order, so a badge comes right after the title
 * of its card.
 */
import { TestBed } from '@angular/core/testing';
import { provideRouter } from '@angular/router';
import { StoreService } from 'app/core/store/store.service';
import { EventSliderComponent } from './event-slider.component';

it('shows the next event first, and later marks the events that the signed-in user attends', async () => {
  TestBed.configureTestingModule({ providers: [provideRouter([])] });
  const store = TestBed.inject(StoreService);
  const fixture = TestBed.createComponent(EventSliderComponent);
  const shown = async () => {
    // Lets pending changes to inputs or the store reach the page before the texts are read.
    await fixture.whenStable();
    const texts = (fixture.nativeElement as HTMLElement).querySelectorAll('strong, ion-badge');
    return Array.from(texts, ({ textContent }) => textContent);
  };
  fixture.componentRef.setInput('events', [
    { id: 'b', title: 'B', dateTime: 2 },
    { id: 'a', title: 'A', dateTime: 1 },
    { id: 'c', title: 'C', dateTime: 3 },
  ]);
  expect(await shown()).toEqual(['A', 'B', 'C']);

  // An attendance can hold the event itself or just its id, and both must lead to a badge. The
  // inactive one must not.
  const attendances = [
    { id: '1', event: { id: 'a' } },
    { id: '2', event: { id: 'b' }, status: 'INACTIVE' as const },
    { id: '3', eventId: 'c' },
  ];
  store.setList('userEvents', { items: attendances, nextToken: null });
  // The list of attendances alone marks nothing: the badges also depend on the signed-in flag.
  expect(await shown()).toEqual(['A', 'B', 'C']);
  store.setKey('authenticated', true);
  expect(await shown()).toEqual(['A', 'Attending', 'B', 'C', 'Attending']);
});
