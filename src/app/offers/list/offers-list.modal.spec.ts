/*
 * Tests how the offers list loads its pages, from a given first page or from the venue's own. A
 * fake observer keeps asking for more, and the mocked service hands out the prepared answers in
 * order. The helper `open` waits for as many requests as there are answers, then returns the
 * arguments of the requests and what was rendered.
 */
import { TestBed } from '@angular/core/testing';
import type { SpecialOffer } from 'app/api/models/offer';
import type { PagedList } from 'app/api/models/paged-list';
import { setIcons } from 'app/core/icons';
import { OffersService } from '../offers.service';
import { OffersListModalComponent } from './offers-list.modal';

beforeAll(setIcons);

/**
 * Replaces the browser's `IntersectionObserver`: the end of the list always counts as visible, so the modal loads the
 * next page.
 */
beforeEach(() => {
  vi.stubGlobal(
    'IntersectionObserver',
    class {
      constructor(private readonly report: (entries: { isIntersecting: boolean }[]) => void) {}
      observe() {
        // Reports after observe() has returned, since a real observer doesn't call back during
        // that call either.
        queueMicrotask(() => this.report([{ isIntersecting: true }]));
      }
      disconnect() {}
    },
  );
});
afterEach(() => vi.unstubAllGlobals());

const page = (titles: string[], nextToken: string | null): PagedList<SpecialOffer> => ({
  items: titles.map((title) => ({ id: title, title })),
  nextToken,
});

async function open(inputs: object, ...answers: unknown[]) {
  const getEntitySpecialOffers = vi.fn();
  answers.forEach((answer) => getEntitySpecialOffers.mockResolvedValueOnce(answer));
  TestBed.configureTestingModule({
    providers: [{ provide: OffersService, useValue: { getEntitySpecialOffers } }],
  });
  const fixture = TestBed.createComponent(OffersListModalComponent);
  Object.entries(inputs).forEach(([name, value]) => fixture.componentRef.setInput(name, value));
  const element: HTMLElement = fixture.nativeElement;
  // Each page is requested only after the one before it has arrived, so this repeats until the
  // count matches. Without answers it expects no request at all.
  await vi.waitFor(async () => {
    await fixture.whenStable();
    expect(getEntitySpecialOffers).toHaveBeenCalledTimes(answers.length);
  });
  // The last request may have been made but not yet shown, so wait once more before reading the
  // titles.
  await fixture.whenStable();
  return {
    asked: getEntitySpecialOffers.mock.calls,
    titles: Array.from(element.querySelectorAll('h3'), ({ textContent }) => textContent),
    element,
  };
}

it('loads all pages, even after an empty one', async () => {
  const offers = page(['A', 'B'], '1');
  const { asked, titles } = await open({ offers, entityId: 'bar', type: 'PERK' }, page([], '2'), page(['C'], null));
  // The token "1" comes from the input and "2" from the empty page; the null of the last page ends
  // the loading.
  expect(asked).toEqual([
    ['bar', 'PERK', '1'],
    ['bar', 'PERK', '2'],
  ]);
  expect(titles).toEqual(['A', 'B', 'C']);
  // The input belongs to the caller, so adding pages must not lengthen its array.
  expect(offers.items).toHaveLength(2);
});

it('loads the first page if it gets no offers', async () => {
  const { asked, titles } = await open({ entityId: 'bar' }, page(['A'], null));
  // Without inputs for them, the type falls back to "OFFER" and the first page is requested
  // without a token.
  expect(asked).toEqual([['bar', 'OFFER', undefined]]);
  expect(titles).toEqual(['A']);
});

it('shows a failure if a page fails to load, and keeps the others', async () => {
  const { titles, element } = await open({ offers: page(['A'], '1'), entityId: 'bar' }, 'ERROR');
  expect(titles).toEqual(['A']);
  expect(element.querySelector('error-type')).not.toBeNull();
});

it.each([
  ['with a first page of offers', { offers: page(['A'], '1') }],
  ['without any offers', {}],
])('loads nothing without a venue, %s', async (_, inputs) => {
  const { element } = await open(inputs);
  // The first case has a token for another page, but without a venue's id there is nothing to
  // request it for, so neither the loader nor the placeholder may appear.
  expect(element.querySelector('next-page, skeleton-list')).toBeNull();
});
