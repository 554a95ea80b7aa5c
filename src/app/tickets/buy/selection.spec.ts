/*
 * Tests the selection of dates, ticket types, quantities, attendees and discount behind the ticket
 * form. The tests hand it events through `show`, as an update from the server would, tap through
 * the helpers, and read the resulting state. Creating another selection acts as reopening the
 * form: the new one knows only what the earlier one has saved. The helpers read the shared
 * `selection` variable at each call, so they keep working after it is replaced.
 */
import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import type { AnyEvent } from 'app/api/models/any-event';
import type { Occurence } from 'app/api/models/event';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { dayjs } from 'app/core/utils/helpers/dates';
import type { TicketType } from 'app/events/ticket-availability';
import { injectSelection } from './selection';

const drink = { title: 'Drink', options: [{ title: 'Tea' }, { title: 'Gin' }] };
/**
 * Wraps items as a complete list, with no further page to fetch.
 */
const page = <T>(...items: T[]) => ({ items, nextToken: null });
/**
 * Dates are relative to now, so -7 is over and 8 is ahead whenever the tests run.
 */
const date = (id: string, days: number, ...types: TicketType[]): Occurence => ({
  id,
  startDate: dayjs().add(days, 'day').toISOString(),
  variations: page(...types),
});

describe('injectSelection', () => {
  const openModal = vi.fn();
  let selection: ReturnType<typeof injectSelection>;

  const config = { canBuyTickets: true };
  // The event is spread last, so a test can override the config that permits the sale.
  const show = (event: AnyEvent) => selection.show({ id: 'jazz', config, ...event });
  const showTypes = (...types: TicketType[]) => show({ variations: page(...types) });
  // Looks the type up anew at each call, so that expectations see the current state and not an
  // object from before a change.
  const type = (id: string) => selection.variations().find((shown) => shown.id === id)!;
  const add = (id: string, times = 1) => {
    while (times--) selection.incrementQuantity(type(id));
  };

  beforeEach(() => {
    // Also makes `openModal` return undefined again, which is what a modal closed without a result
    // gives.
    vi.resetAllMocks();
    TestBed.configureTestingModule({
      providers: [{ provide: FeedbackService, useValue: { openModal } }],
    });
    // The first name is used for the first attendee, hence `['Ann', '']` for two tickets.
    TestBed.inject(StoreService).setObject('currentUser', { id: 'ann', firstName: 'Ann', lastName: null });
    selection = TestBed.runInInjectionContext(() => injectSelection(signal({ id: 'jazz' })));
  });

  it('limits a type to the tickets that are left, and to nine', () => {
    showTypes({ id: 'few', ticketAvailableRemaining: 2 }, { id: 'many' });
    // Taking the last two tickets is fine in itself. Only the attempt to add a third one shows the
    // limit, and taking one back hides it.
    add('few', 2);
    expect(type('few').showSoldOutLimit).toBeFalsy();
    add('few');
    expect(type('few')).toMatchObject({ quantitySelected: 2, userNames: ['Ann', ''], showSoldOutLimit: true });
    selection.decrementQuantity(type('few'));
    expect(type('few')).toMatchObject({ quantitySelected: 1, userNames: ['Ann'] });
    expect(type('few').showSoldOutLimit).toBeFalsy();
    add('many', 12);
    expect(type('many').quantitySelected).toBe(9);
  });

  it('keeps the choice after an update, as far as tickets are left', () => {
    // Five of ten seats are left here, enough for three. The update below leaves 10 - 8 = 2, so
    // the choice shrinks to two and the last name is dropped.
    showTypes({ id: 'seat', quantity: 10, amountSoldCounter: 5 }, { id: 'sofa', title: 'Sofa' });
    add('seat', 3);
    selection.renameAttendees(type('seat'), ['Ann', 'Ben', 'Cleo']);
    showTypes({ id: 'seat', quantity: 10, amountSoldCounter: 8 });
    expect(type('seat')).toMatchObject({ quantitySelected: 2, userNames: ['Ann', 'Ben'], showSoldOutLimit: true });
  });

  it('removes only the types that are no longer sold', () => {
    showTypes({ id: 'seat' }, { id: 'sofa', title: 'Sofa' });
    add('seat', 2);
    add('sofa');
    showTypes({ id: 'seat' });
    expect(selection.chosen()).toMatchObject([{ id: 'seat', quantitySelected: 2 }]);
    // The sofa is missing from the update but stays listed as inactive, so the buyer can see what
    // became of it.
    expect(type('sofa')).toMatchObject({ title: 'Sofa', status: 'INACTIVE' });

    const variations = page({ id: 'seat' });
    // Either change ends the sale of the whole event, so the choice has to go although the seat is
    // still among the variations.
    for (const event of [{ status: 'DELETED' as const }, { config: { canBuyTickets: false } }]) {
      showTypes({ id: 'seat' });
      add('seat');
      // Counts the chosen types, not the tickets.
      expect(selection.chosen()).toHaveLength(1);
      show({ variations, ...event });
      expect(selection.chosen()).toEqual([]);
    }
  });

  it('asks for the options of each attendee, and keeps them if the modal closes without a result', async () => {
    // The second option offers nothing to choose from, so the modal must not ask for it.
    showTypes({ id: 'seat', title: 'Seat', additionalOptions: [drink, { title: 'Nothing', options: [] }] });
    const tea = [{ ...drink, selectedChoice: drink.options[0] }];
    // Only the first modal returns a choice. The later ones return undefined.
    openModal.mockResolvedValueOnce(tea);
    add('seat');
    const sheet = (additionalOptions: object[]) => [
      'zelk-additional-options-select',
      { variationName: 'Seat', additionalOptions },
      expect.anything(),
    ];
    expect(openModal.mock.calls).toEqual([sheet([drink])]);
    add('seat');
    // One turn of the microtask queue lets the results of the modals arrive.
    await Promise.resolve();
    expect(type('seat').userAdditionalOptions).toEqual([tea, null]);
    await selection.openAdditionalOptions(type('seat'), 0);
    // When it is opened again for the first attendee, the modal gets the earlier choice, and
    // closing it without a result must not erase the tea.
    expect(openModal).toHaveBeenLastCalledWith(...sheet(tea));
    expect(type('seat').userAdditionalOptions).toEqual([tea, null]);
  });

  it('starts at a date that has begun but is not over', () => {
    const endDate = dayjs().add(1, 'hour').toISOString();
    // It began an hour ago and ends in an hour. It also comes last in the list, so neither the
    // start nor the order of the list may decide.
    const tonight = { ...date('tonight', 0, { id: 'seat' }), startDate: dayjs().subtract(1, 'hour').toISOString() };
    show({ occurences: page(date('later', 8), date('past', -7), { ...tonight, endDate }) });
    expect(selection.selectedOccurence()?.id).toBe('tonight');
    expect(selection.variations()[0].status).not.toBe('INACTIVE');
  });

  it('starts at the next date, and restores the choice for it after a look at another date', () => {
    const past = date('past', -7, { id: 'past seat' });
    const next = date('next', 1, { id: 'next seat' });
    const later = date('later', 8, { id: 'later seat' });
    show({ occurences: page(past, next, later) });
    add('next seat', 2);
    const choose = (id: string) =>
      selection.selectOccurence(selection.dates().find(({ occurence }) => occurence.id === id)!);
    choose('later');
    // The quantities belong to a date: another date starts without any, and going back brings the
    // two seats again.
    expect(selection.chosen()).toEqual([]);
    choose('next');
    expect(selection.chosen()).toMatchObject([{ id: 'next seat', quantitySelected: 2 }]);

    // If the chosen date disappears, the selection moves on to the next one that isn't over. With
    // only a past date left, there is no date and nothing to sell.
    show({ occurences: page(past, later) });
    expect(selection.selectedOccurence()?.id).toBe('later');
    show({ occurences: page(past) });
    expect([selection.date(), selection.variations()]).toEqual([null, []]);
  });

  it('restores the choice when the form is reopened, as far as available, until it is ordered', () => {
    const seats = (quantity: number) => ({ id: 'seat', quantity, amountSoldCounter: 0 });
    const dates = (quantity: number) => ({
      occurences: page(date('next', 1, { id: 'early seat' }), date('later', 8, seats(quantity))),
    });
    // Only two seats are left at the reopened form, so three chosen ones come back as two.
    const openAnew = () => {
      selection = TestBed.runInInjectionContext(() => injectSelection(signal({ id: 'jazz' })));
      show(dates(2));
    };
    show(dates(9));
    selection.selectOccurence(selection.dates()[1]);
    add('seat', 3);
    selection.renameAttendees(type('seat'), ['Ann', 'Ben', 'Cleo']);
    openAnew();
    expect(selection.selectedOccurence()?.id).toBe('later');
    expect(selection.chosen()).toMatchObject([{ id: 'seat', quantitySelected: 2, userNames: ['Ann', 'Ben'] }]);
    // The variable is about to be replaced, but the earlier form lives on and hears later how its
    // order went.
    const ordered = selection;
    ordered.setDiscount({ typed: 'pier10' });
    ordered.forget();
    openAnew();
    expect([selection.selectedOccurence()?.id, selection.chosen(), selection.discount()]).toEqual([
      'next',
      [],
      { typed: '' },
    ]);

    // The code was checked again, and the response has arrived only after the order.
    ordered.setDiscount({ typed: 'pier10', coupon: { code: 'PIER10' } });
    openAnew();
    expect(selection.chosen()).toEqual([]);

    // The order has failed.
    ordered.restore();
    openAnew();
    expect(selection.chosen()).toMatchObject([{ quantitySelected: 2 }]);
    expect(selection.discount()).toEqual({ typed: 'pier10', coupon: { code: 'PIER10' } });
    // A code without a valid coupon isn't restored, while the tickets are.
    selection.setDiscount({ typed: 'winter', coupon: null });
    openAnew();
    expect([selection.chosen().length, selection.discount()]).toEqual([1, { typed: '' }]);
    // While the order was under way, the buyer reduced the choice in the newer form from two to
    // one. The failed order must not bring the older choice back over it.
    ordered.forget();
    selection.decrementQuantity(type('seat'));
    ordered.restore();
    openAnew();
    expect(selection.chosen()).toMatchObject([{ quantitySelected: 1 }]);
  });

  it('tells whether the choice was changed, or the form opened, since an earlier order', () => {
    vi.useFakeTimers();
    const openedAt = Date.now();
    // Moves the clock by a second, so that an order and a change never share the same time.
    const later = () => {
      vi.advanceTimersByTime(1000);
      return Date.now();
    };
    selection = TestBed.runInInjectionContext(() => injectSelection(signal({ id: 'jazz' })));
    show({ occurences: page(date('next', 1, { id: 'seat' }), date('later', 8, { id: 'sofa' })) });
    // Opening the form counts as a change for orders from before it, but not for later ones. The
    // method is passed without its object, so it has to work without `this`.
    expect([openedAt - 1, later()].map(selection.hasChangedSince)).toEqual([true, false]);
    // The order matters: the sofa is only sold at the second date.
    const steps = [() => selection.selectOccurence(selection.dates()[1]), () => add('sofa')];
    for (const change of steps) {
      const orderedAt = later();
      expect(selection.hasChangedSince(orderedAt)).toBe(false);
      later();
      change();
      expect(selection.hasChangedSince(orderedAt)).toBe(true);
    }
    // A tap on the chosen date changes nothing.
    const orderedAt = later();
    later();
    selection.selectOccurence(selection.dates()[1]);
    expect(selection.hasChangedSince(orderedAt)).toBe(false);
    vi.useRealTimers();
  });

  it('starts at the date of a new link, unless that is over or was moved, and later at the date chosen since', () => {
    const [past, next, later, last] = [-7, 1, 8, 15].map((days) => date(`${days}`, days, { id: `${days} seat` }));
    const follow = (startDate?: string | null) => {
      const start = startDate ? Date.parse(startDate) : undefined;
      // The second argument returns the start time from the link in milliseconds, or undefined
      // without a link.
      selection = TestBed.runInInjectionContext(() => injectSelection(signal({ id: 'jazz' }), () => start));
      show({ occurences: page(past, next, later, last) });
      return selection.selectedOccurence();
    };
    const choose = (index: number) => {
      selection.selectOccurence(selection.dates()[index]);
      add(selection.variations()[0].id!);
    };
    // A date that is over, a time at which nothing takes place and a missing link all lead to the
    // next date.
    expect([past.startDate, dayjs().add(9, 'day').toISOString(), undefined].map(follow)).toEqual([next, next, next]);
    // The saved choice is the last date, but a link that wasn't followed before takes precedence.
    // After another choice, the same link no longer does, whereas a different one does again.
    choose(3);
    expect(follow(later.startDate)).toEqual(later);
    choose(1);
    expect(follow(later.startDate)).toEqual(next);
    expect(follow(last.startDate)).toEqual(last);
  });

  it('starts at the next date even if it is sold out, and tells whether other dates have tickets', () => {
    const soldOut = date('sold out', 1, { id: 'seat', isSoldOut: true });
    const look = (...dates: Occurence[]) => {
      show({ occurences: page(...dates) });
      return [selection.selectedOccurence()?.id, selection.needsOtherDate()];
    };
    // The past date has tickets, but they are no use, so it doesn't count as another date.
    expect(look(soldOut, date('past', -7, { id: 'seat' }))).toEqual(['sold out', false]);
    expect(look(soldOut, date('later', 8, { id: 'seat' }))).toEqual(['sold out', true]);
  });

  it('clears the choice when the event ends, even while the form is open', () => {
    // The clock starts a minute before the end of the matinee, and 61 s later it is just over.
    vi.useFakeTimers({ now: new Date('2026-05-17T16:59') });
    const matinee = {
      ...date('matinee', 0, { id: 'seat' }),
      startDate: '2026-05-17T15:00',
      endDate: '2026-05-17T17:00',
    };
    show({ occurences: page(matinee, date('later', 8, { id: 'seat' })) });
    add('seat', 2);
    expect(selection.chosen()).toHaveLength(1);
    vi.advanceTimersByTime(61_000);
    // The form notices the end when the page's visibility changes, without a new event from the
    // server. The type stays listed but can't be bought.
    document.dispatchEvent(new Event('visibilitychange'));
    expect(selection.chosen()).toEqual([]);
    expect(selection.variations()).toMatchObject([{ id: 'seat', status: 'INACTIVE' }]);
    vi.useRealTimers();
  });
});
