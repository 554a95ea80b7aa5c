/*
 * Drives an artist's event list with a mocked service and compares the text on the screen. Each
 * test queues the service's answers, pages or failures, before it calls `open`, because the
 * component starts loading as soon as it is rendered. `open` returns one helper that reads the
 * cards and messages and another that taps the button to try again.
 */
import { Component, input } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideRouter } from '@angular/router';
import { ErrorType } from 'app/api/error-type';
import { EventCardComponent } from 'app/events/event-card/event-card.component';
import type { ListedEvent } from 'app/events/listed-event';
import { ArtistEvents } from './artist-events.component';
import { ArtistService } from './artist.service';

@Component({ selector: 'event-card', template: '{{ event().title }}' })
class Card {
  readonly event = input.required<ListedEvent>();
}

const getArtistEvents = vi.fn();
const page = (nextToken: string | null, ...titles: string[]) => ({
  items: titles.map((title) => ({ id: title, title })),
  nextToken,
});

async function open() {
  TestBed.configureTestingModule({
    providers: [provideRouter([]), { provide: ArtistService, useValue: { getArtistEvents } }],
  });
  // Both cards have the selector `event-card`, so the list's template works unchanged with the
  // plain one, which prints just the title.
  TestBed.overrideComponent(ArtistEvents, { remove: { imports: [EventCardComponent] }, add: { imports: [Card] } });
  const fixture = TestBed.createComponent(ArtistEvents);
  fixture.componentRef.setInput('artistId', 'inez');
  const element = fixture.nativeElement as HTMLElement;
  await fixture.whenStable();
  return {
    shown: () => Array.from(element.querySelectorAll('event-card, p'), ({ textContent }) => textContent.trim()),
    tryAgain: async () => {
      element.querySelector('ion-button')!.click();
      await fixture.whenStable();
    },
  };
}

beforeEach(() => getArtistEvents.mockReset());

it('shows an artist’s events up to the last page, and loads a failed page again on a tap', async () => {
  getArtistEvents
    .mockResolvedValueOnce(ErrorType.ERROR)
    .mockResolvedValueOnce(page('2', 'Jazz'))
    .mockResolvedValueOnce(ErrorType.NETWORK)
    .mockResolvedValueOnce(page(null, 'Folk'));
  const { shown, tryAgain } = await open();
  expect(shown()).toEqual(['Oooops! Something went wrong.']);
  await tryAgain();
  expect(shown()).toEqual([
    'Jazz',
    "Our service can't be reached right now. It isn't your fault: please try again in a little while.",
  ]);
  await tryAgain();
  expect(shown()).toEqual(['Jazz', 'Folk']);
  // The token is undefined until a page has arrived, and a failed page is requested again with the
  // same token. That is why both values appear twice.
  expect(getArtistEvents.mock.calls.map(([, token]) => token)).toEqual([undefined, undefined, '2', '2']);
});

it('shows "No upcoming events!" only after the last page', async () => {
  // The first page is empty but has a token, so the component loads the second without a tap.
  getArtistEvents.mockResolvedValueOnce(page('2')).mockResolvedValueOnce(page(null));
  const { shown } = await open();
  expect(shown()).toEqual(['No upcoming events!']);
  expect(getArtistEvents).toHaveBeenCalledTimes(2);
});
