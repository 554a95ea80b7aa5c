import type { TicketType } from 'app/events/ticket-availability';
import { mapAdditionalOptionsFromVariations, noChoice, possibleChoice, shortageOf, ticketTypes } from './ticket-choice';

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

it('a withdrawn type that nobody has chosen is no shortage', () => {
  expect(shortageOf({ status: 'INACTIVE' }, 0)).toBeNull();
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

it('nothing is on sale for an evening that is over', () => {
  const day = 24 * 60 * 60 * 1000;
  const date = (id: string, days: number) => ({
    id,
    startDate: new Date(Date.now() + days * day).toISOString(),
    variations: { items: [{ id: `${id}-seat`, status: 'ACTIVE' as const }], nextToken: null },
  });
  const [yesterday, tomorrow] = [date('yesterday', -1), date('tomorrow', 1)];
  const event = { occurences: { items: [yesterday, tomorrow], nextToken: null } };
  expect(ticketTypes(event, yesterday)).toEqual([{ id: 'yesterday-seat', status: 'INACTIVE', isSoldOut: false }]);
  expect(ticketTypes(event, tomorrow)).toEqual([{ id: 'tomorrow-seat', status: 'ACTIVE' }]);
  expect(ticketTypes(event, null)).toEqual([]);

  const { startDate: endDate, variations } = yesterday;
  expect(ticketTypes({ endDate, variations })).toMatchObject([{ status: 'INACTIVE' }]);
});
