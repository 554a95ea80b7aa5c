/*
 * Checks how a buyer's choice of tickets is cut down to what an event still offers, how chosen
 * options are stored in an order, and which ticket types are on sale at a given time. The tests of
 * the choice start from one shared fixture for three attendees and pass it through
 * `possibleChoice`, whose result must keep names and options in step with the quantity. The last
 * group freezes the clock, because there the result depends on the current time.
 */
import type { TicketType } from 'app/events/ticket-availability';
import {
  hasChosenAll,
  mapAdditionalOptionsFromVariations,
  noChoice,
  possibleChoice,
  shortageOf,
  ticketTypes,
} from './ticket-choice';

const starters = [{ title: 'Starter', selectedChoice: { title: 'Soup' } }];
/**
 * Both lists have one entry per ticket, in the same order: Ann has chosen a soup, Ben nothing, and
 * the third attendee has no name yet.
 */
const choice = { quantitySelected: 3, userNames: ['Ann', 'Ben', ''], userAdditionalOptions: [starters, null, null] };

// Each row gives the expected shortage and the number of tickets left of three. With 10 offered
// and 8 sold, two remain, so three are "too many". A quantity of 0 means no limit, and "sold out"
// takes precedence over "inactive".
it.each<[string, TicketType, ReturnType<typeof shortageOf>, number]>([
  ['a type with enough left', { quantity: 10, amountSoldCounter: 7 }, null, 3],
  ['a type with two left', { quantity: 10, amountSoldCounter: 8 }, 'too many', 2],
  ['a type without a limit', { quantity: 0, amountSoldCounter: 800 }, null, 3],
  ['a type that is sold out and withdrawn', { quantity: 10, isSoldOut: true, status: 'INACTIVE' }, 'sold out', 0],
  ['a withdrawn type', { status: 'INACTIVE' }, 'inactive', 0],
])('reduces a choice of three tickets to those available: %s', (_, type, shortage, left) => {
  expect(shortageOf(type, 3)).toBe(shortage);
  const { quantitySelected, userNames, userAdditionalOptions = [] } = possibleChoice(choice, type);
  expect([quantitySelected, userNames.length, userAdditionalOptions?.length]).toEqual([left, left, left]);
});

it('reports a withdrawn or deleted type as a shortage only if the buyer has chosen it', () => {
  // `undefined` stands for a deleted type. Each type is asked for one ticket, then for none.
  const shortages = [{ status: 'INACTIVE' as const }, undefined].map((type) => [
    shortageOf(type, 1),
    shortageOf(type, 0),
  ]);
  expect(shortages).toEqual([
    ['inactive', null],
    ['inactive', null],
  ]);
});

// `groups` is what the event offers now: a title, then its options. `left` has one entry per
// offered group, in the event's order, and `undefined` where the buyer must choose again.
it.each<[what: string, groups: [title: string, ...options: string[]][], left: (string | undefined)[]]>([
  [
    'nothing has changed',
    [
      ['Starter', 'Soup', 'Salad'],
      ['Main', 'Fish', 'Tofu'],
    ],
    ['Soup', 'Fish'],
  ],
  [
    'groups and options have another order',
    [
      ['Main', 'Tofu', 'Fish'],
      ['Starter', 'Salad', 'Soup'],
    ],
    ['Fish', 'Soup'],
  ],
  [
    'the chosen option has been removed',
    [
      ['Starter', 'Salad'],
      ['Main', 'Fish'],
    ],
    [undefined, 'Fish'],
  ],
  ['a whole group has been removed', [['Main', 'Fish']], ['Fish']],
  [
    'a group has been added',
    [
      ['Starter', 'Soup'],
      ['Main', 'Fish'],
      ['Drink', 'Tea'],
    ],
    ['Soup', 'Fish', undefined],
  ],
])('keeps the chosen options that are still offered when %s', (_, groups, left) => {
  const taken = ([title, option]: string[]) => ({ title, selectedChoice: { title: option } });
  const before = {
    ...choice,
    userAdditionalOptions: [
      [
        ['Starter', 'Soup'],
        ['Main', 'Fish'],
      ].map(taken),
      null,
      null,
    ],
  };
  const additionalOptions = groups.map(([title, ...options]) => ({
    title,
    options: options.map((option) => ({ title: option })),
  }));
  const [ann, ben] = possibleChoice(before, { additionalOptions }).userAdditionalOptions!;
  expect(ann?.map(({ selectedChoice }) => selectedChoice?.title)).toEqual(left);
  // Ann is complete only if each group still offered has a choice: `['Fish']` passes after the
  // starter group is removed, `[undefined, 'Fish']` doesn't. Ben, who had chosen nothing, is never
  // complete.
  expect([hasChosenAll(ann), hasChosenAll(ben)]).toEqual([left.every(Boolean), false]);
});

it("stores the title of each attendee's chosen option in an order", () => {
  const groups = [{ title: 'Starter', selectedChoice: { title: 'Soup', images: [] } }, { title: 'Not chosen' }];
  const types = [{ ...noChoice }, { ...choice, userAdditionalOptions: [groups, null] }];
  // `toEqual` ignores undefined properties, so the second group may have an undefined
  // `chosenOption` or none.
  const stored = [{ title: 'Starter', chosenOption: 'Soup' }, { title: 'Not chosen' }];
  expect(mapAdditionalOptionsFromVariations(types).map((type) => type.userAdditionalOptions)).toEqual([
    undefined,
    [stored, null],
  ]);
  // The mapping must build new objects, as the original choice has to keep its option object.
  expect(groups[0].selectedChoice?.title).toBe('Soup');
});

describe('ticketTypes on a Saturday at 0:30', () => {
  const config = { canBuyTickets: true };
  const variations = { items: [{ id: 'seat', status: 'ACTIVE' as const }], nextToken: null };

  // The time has no zone, so it is read as local time, like the dates in the rows.
  beforeEach(() => void vi.useFakeTimers({ now: new Date('2026-05-16T00:30') }));
  afterEach(() => vi.useRealTimers());

  it.each<[what: string, startDate: string, endDate: string | null, isOnSale: boolean]>([
    ['sells tickets for tomorrow', '2026-05-17T20:00', '2026-05-17T22:00', true],
    ['sells tickets for a night that has begun', '2026-05-15T22:00', '2026-05-16T03:00', true],
    ['sells no tickets for an evening that is over', '2026-05-15T20:00', '2026-05-16T00:00', false],
    ['sells tickets until the morning if the end is unknown', '2026-05-15T22:00', null, true],
    ['sells no tickets for an earlier evening whose end is unknown', '2026-05-14T22:00', null, false],
  ])('%s', (_, startDate, endDate, isOnSale) => {
    const date = { id: 'date', startDate, endDate, variations };
    // A type whose date is over becomes inactive but explicitly not sold out.
    const seat = { id: 'seat', ...(isOnSale ? { status: 'ACTIVE' } : { status: 'INACTIVE', isSoldOut: false }) };
    expect(ticketTypes({ config, occurences: { items: [date], nextToken: null } }, date)).toEqual([seat]);
  });

  it('returns no types for a missing date, and only unavailable ones once an event is over', () => {
    // The occurrence is looked up in the event's own list, which is empty here.
    expect(ticketTypes({ config, occurences: { items: [], nextToken: null } }, { id: 'date' })).toEqual([]);
    expect(
      ticketTypes({ config, variations, startDate: '2026-05-15T20:00', endDate: '2026-05-15T23:00' }),
    ).toMatchObject([{ status: 'INACTIVE' }]);
  });
});
