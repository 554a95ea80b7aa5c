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
const choice = { quantitySelected: 3, userNames: ['Ann', 'Ben', ''], userAdditionalOptions: [starters, null, null] };

it.each<[string, TicketType, ReturnType<typeof shortageOf>, number]>([
  ['enough left', { quantity: 10, amountSoldCounter: 7 }, null, 3],
  ['two left', { quantity: 10, amountSoldCounter: 8 }, 'too many', 2],
  ['as many as people want', { quantity: 0, amountSoldCounter: 800 }, null, 3],
  ['sold out and withdrawn', { quantity: 10, isSoldOut: true, status: 'INACTIVE' }, 'sold out', 0],
  ['withdrawn', { status: 'INACTIVE' }, 'inactive', 0],
])('three tickets of a type with %s', (_, type, shortage, left) => {
  expect(shortageOf(type, 3)).toBe(shortage);
  const { quantitySelected, userNames, userAdditionalOptions = [] } = possibleChoice(choice, type);
  expect([quantitySelected, userNames.length, userAdditionalOptions?.length]).toEqual([left, left, left]);
});

it('a type that is withdrawn or gone is a shortage only for who has chosen it', () => {
  const shortages = [{ status: 'INACTIVE' as const }, undefined].map((type) => [
    shortageOf(type, 1),
    shortageOf(type, 0),
  ]);
  expect(shortages).toEqual([
    ['inactive', null],
    ['inactive', null],
  ]);
});

it.each<[what: string, groups: [title: string, ...options: string[]][], left: (string | undefined)[]]>([
  [
    'nothing',
    [
      ['Starter', 'Soup', 'Salad'],
      ['Main', 'Fish', 'Tofu'],
    ],
    ['Soup', 'Fish'],
  ],
  [
    'the order of things',
    [
      ['Main', 'Tofu', 'Fish'],
      ['Starter', 'Salad', 'Soup'],
    ],
    ['Fish', 'Soup'],
  ],
  [
    'the option that was taken',
    [
      ['Starter', 'Salad'],
      ['Main', 'Fish'],
    ],
    [undefined, 'Fish'],
  ],
  ['the whole group', [['Main', 'Fish']], ['Fish']],
  [
    'that there is one more',
    [
      ['Starter', 'Soup'],
      ['Main', 'Fish'],
      ['Drink', 'Tea'],
    ],
    ['Soup', 'Fish', undefined],
  ],
])('an attendee keeps what is still offered when %s has changed', (_, groups, left) => {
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
  expect([hasChosenAll(ann), hasChosenAll(ben)]).toEqual([left.every(Boolean), false]);
});

it('orders name what each attendee takes', () => {
  const groups = [{ title: 'Starter', selectedChoice: { title: 'Soup', images: [] } }, { title: 'Not chosen' }];
  const types = [{ ...noChoice }, { ...choice, userAdditionalOptions: [groups, null] }];
  const stored = [{ title: 'Starter', chosenOption: 'Soup' }, { title: 'Not chosen' }];
  expect(mapAdditionalOptionsFromVariations(types).map((type) => type.userAdditionalOptions)).toEqual([
    undefined,
    [stored, null],
  ]);
  expect(groups[0].selectedChoice?.title).toBe('Soup');
});

describe('on a Saturday at half past midnight', () => {
  const config = { canBuyTickets: true };
  const variations = { items: [{ id: 'seat', status: 'ACTIVE' as const }], nextToken: null };

  beforeEach(() => void vi.useFakeTimers({ now: new Date('2026-05-16T00:30') }));
  afterEach(() => vi.useRealTimers());

  it.each<[what: string, startDate: string, endDate: string | null, isOnSale: boolean]>([
    ['tomorrow', '2026-05-17T20:00', '2026-05-17T22:00', true],
    ['the night that is on', '2026-05-15T22:00', '2026-05-16T03:00', true],
    ['the evening that is over', '2026-05-15T20:00', '2026-05-16T00:00', false],
    ['an evening whose end is not known, until the morning', '2026-05-15T22:00', null, true],
    ['the evening before, whose end is not known', '2026-05-14T22:00', null, false],
  ])('the tickets for %s', (_, startDate, endDate, isOnSale) => {
    const date = { id: 'date', startDate, endDate, variations };
    const seat = { id: 'seat', ...(isOnSale ? { status: 'ACTIVE' } : { status: 'INACTIVE', isSoldOut: false }) };
    expect(ticketTypes({ config, occurences: { items: [date], nextToken: null } }, date)).toEqual([seat]);
  });

  it('there are none for a date that is not there, and none that are on sale once a dated event is over', () => {
    expect(ticketTypes({ config, occurences: { items: [], nextToken: null } }, { id: 'date' })).toEqual([]);
    expect(
      ticketTypes({ config, variations, startDate: '2026-05-15T20:00', endDate: '2026-05-15T23:00' }),
    ).toMatchObject([{ status: 'INACTIVE' }]);
  });
});
