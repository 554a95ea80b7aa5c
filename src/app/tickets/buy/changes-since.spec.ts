/*
 * Tests how two snapshots of a purchase are compared, and how the differences become the text of
 * an alert. The cases start from the same purchase of two weekend tickets and override only the
 * facts under test, so an expected empty list also proves that nothing else is reported. The
 * tables cover moves, ticket names and prices in turn. Expected texts are in English and
 * formatted, so these tests also depend on the translations and on the date and place formatting.
 */
import type { AnyEvent } from 'app/api/models/any-event';
import type { Occurence } from 'app/api/models/event';
import type { Coupon } from 'app/api/models/ticket';
import { type TicketTypeWithChoice, noChoice } from '../ticket-choice';
import { type Purchase, changesSince, changesText } from './changes-since';

const page = <T>(...items: T[]) => ({ items, nextToken: null });

const pier = { id: 'pier', title: 'The Pier', address: { city: 'Cape Town' } };
const gig: AnyEvent = { startDate: '2100-05-28T20:00', endDate: '2100-05-28T23:00', entity: pier };
const date: Occurence = { id: 'friday', startDate: '2100-05-28T20:00' };
const weekly: AnyEvent = { ...gig, type: 'REPEAT', occurences: page(date) };

const tenPercent: Coupon = { discountType: 'PERCENT', discountAmount: 10 };
const drinks = [{ title: 'Drink', options: [{ title: 'Tea' }, { title: 'Gin' }] }];
/**
 * Index 1 is Gin, and both attendees of the weekend ticket get this choice. That is why the
 * expected ticket text reads "Weekend, Gin, Gin".
 */
const taken = [{ ...drinks[0], selectedChoice: drinks[0].options[1] }];
const weekend: TicketTypeWithChoice = {
  ...{ id: 'weekend', title: 'Weekend', price: 100, additionalOptions: drinks },
  ...{ quantitySelected: 2, userNames: ['Ann', 'Ben'], userAdditionalOptions: [taken, taken] },
};
const purchase: Purchase = { event: gig, date: null, chosen: [weekend], coupon: null };

// Rows without the last two values expect no move. In the second row, the seen event has only a
// start date: changesSince fills its gaps from the new event, so the venue and the end time
// compare as equal.
it.each<[what: string, seen: AnyEvent, now: AnyEvent, was?: string, is?: string]>([
  ['reports no move if only the title has changed', gig, { ...gig, title: 'The gig' }],
  ['reports no move for data that the card lacked', { startDate: gig.startDate }, gig],
  [
    'reports another day',
    gig,
    { ...gig, startDate: '2100-05-26T20:00', endDate: '2100-05-26T23:00' },
    'Fri 28th May 2100 8:00pm - 11:00pm',
    'Wed 26th May 2100 8:00pm - 11:00pm',
  ],
  [
    'reports another year',
    { ...gig, endDate: null },
    { ...gig, startDate: '2101-05-28T20:00', endDate: null },
    'Fri 28th May 2100 8:00pm',
    'Sat 28th May 2101 8:00pm',
  ],
  [
    'reports another venue',
    gig,
    { ...gig, entity: { ...pier, title: 'The Barn' } },
    'The Pier, Cape Town',
    'The Barn, Cape Town',
  ],
  [
    'reports a place that has become secret',
    gig,
    { ...gig, entity: null, city: 'cape town' },
    'The Pier, Cape Town',
    'Cape Town (Secret Location)',
  ],
  [
    'reports another time of the chosen date',
    weekly,
    { ...weekly, occurences: page({ ...date, startDate: '2100-05-28T21:00' }) },
    'Fri 28th May 2100 8:00pm',
    'Fri 28th May 2100 9:00pm',
  ],
  [
    'reports no move of a date that is not chosen',
    { ...weekly, occurences: page(date, { id: 'other', startDate: '2100-06-04T20:00' }) },
    { ...weekly, occurences: page(date, { id: 'other', startDate: '2100-06-05T20:00' }) },
  ],
])('changesSince %s', (_, seen, now, was, is) => {
  // Uses the occurrence from the reloaded event, as changesSince reads the date only from the new
  // purchase. For the weekly event, it already starts at 9pm, so the expected 8pm has to come from
  // the seen event's own occurrences.
  const chosenDate = now.occurences?.items[0] ?? null;
  const changes = changesSince({ ...purchase, event: seen }, { ...purchase, event: now, date: chosenDate });
  expect(changes).toEqual({ moves: was ? [{ was, is }] : [], names: [], hasNewPrice: false });
});

// Rows without a last value expect no change. If a drink must be chosen again, both sides leave
// out the options and read "Weekend". If one ticket is left, the old options are cut to one
// attendee, so both sides read "Weekend, Gin".
it.each<[what: string, now: Partial<TicketTypeWithChoice>, is?: string]>([
  ['reports another name of a ticket', { title: 'Friday soundcheck' }, 'Friday soundcheck, Gin, Gin'],
  ['reports a drink that is no longer included', { additionalOptions: [], userAdditionalOptions: [[], []] }, 'Weekend'],
  ['reports nothing if the drink has to be chosen again', { userAdditionalOptions: [drinks, drinks] }],
  [
    'reports nothing if only one ticket is left',
    { quantitySelected: 1, userNames: ['Ann'], userAdditionalOptions: [taken] },
  ],
  ['reports nothing if only the description has changed', { description: 'All three days' }],
])('changesSince %s', (_, now, is) => {
  const { names } = changesSince(purchase, { ...purchase, chosen: [{ ...weekend, ...now }] });
  expect(names).toEqual(is ? [{ was: 'Weekend, Gin, Gin', is }] : []);
});

// The two types swap their titles, which shows that tickets are matched by id: matching by title
// would find no change. A type missing from the new choice is skipped, because only the newly
// chosen types are compared.
it('changesSince reports two renamed tickets, but none that the buyer no longer wants', () => {
  const [early, late] = ['Early', 'Late'].map((title) => ({ ...noChoice, id: title, title, quantitySelected: 1 }));
  const seen = { ...purchase, chosen: [early, late] };
  const changes = changesSince(seen, {
    ...purchase,
    chosen: [
      { ...early, title: 'Late' },
      { ...late, title: 'Early' },
    ],
  });
  // The price sentence is absent although the second argument allows it, because no price has
  // changed.
  expect(changesText(changes, true)).toBe('It was:\nEarly\nLate\n\nNow it is:\nLate\nEarly');
  expect(changesSince(seen, { ...purchase, chosen: [late] }).names).toEqual([]);
});

// In the last row, no coupon was known before, so the old price is also calculated with the new 10
// percent coupon. Both sides are then equal. In the second row, the seen coupon is kept, and 10
// percent differs from 5.
it.each<[what: string, price: number, seen: Coupon | null, now: Coupon | null, hasNewPrice: boolean]>([
  ['detects another price', 120, null, null, true],
  ['detects another discount of a coupon', 100, tenPercent, { ...tenPercent, discountAmount: 5 }, true],
  ['ignores the discount of a code that was only typed before', 100, null, tenPercent, false],
])('changesSince %s', (_, price, seen, now, hasNewPrice) => {
  const changes = changesSince(
    { ...purchase, coupon: seen },
    { ...purchase, chosen: [{ ...weekend, price }], coupon: now },
  );
  expect(changes).toEqual({ moves: [], names: [], hasNewPrice });
});
