/*
 * Sends real GraphQL queries through the door to an in-memory store, as one of two signed-in
 * users. Fixtures are written straight to the store, which bypasses the rights, while `ask` goes
 * through token check, validation and resolvers. The tests share one store and run in order, so
 * records of earlier tests remain, and a later `fill` of the same model reuses their ids.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { RecordStore } from '../record-store.ts';
import { Accounts } from '../sign-in/accounts.ts';
import { Tokens } from '../sign-in/tokens.ts';
import type { Answer } from '../test-support.ts';
import { graphqlDoor } from './door.ts';
import type { Context } from './resolver.ts';
import type { Rights } from './rights.ts';

/**
 * The models differ on purpose in what a create can sign: Venue has `owner`, Booking has `userId`,
 * and a field that the model lacks is not set. `offers` sorts by two fields, which gives the
 * composite argument `typeStatus`, while `bookings` sorts by one.
 */
const source = `
  type Venue @model @index(query: "venuesByCity", key: "city", sort: "title") {
    id: ID  title: String  city: String  owner: String  place: Place  updatedAt: String
    offers: OfferConnection @many(of: "Offer", by: "venueId", sort: ["type", "status"])
    bookings: BookingConnection @many(of: "Booking", by: "venueId", sort: "dateTime", newestFirst: true)
  }
  type Place { lat: Float lon: Float }
  type Offer @model { id: ID  venueId: ID  type: String  status: String }
  type Booking @model @index(query: "bookingsOfUser", key: "userId", sort: "timestamp") {
    id: ID  userId: ID  venueId: ID  dateTime: String  timestamp: Float  createdAt: Float
    venue: Venue @one(by: "venueId")
  }
  type User @model { id: ID  firstName: String  email: String  role: String  points: Float }
  extend type Query { venueCount(input: PlaceInput): String }
`;

/**
 * Offer has no entry, so everyone may read it but no one may create it through the API. Booking
 * has no `foundBy`, so looking one up by id works only for its owner. On create, the fields in
 * `change` are writable too.
 */
const rights: Record<string, Rights> = {
  Venue: { create: 'city', change: 'title place', others: '*', foundBy: 'id city' },
  Booking: { create: 'userId', change: 'venueId', remove: true, others: 'id dateTime' },
  User: {
    create: 'email',
    start: { role: 'USER', points: 0 },
    change: 'firstName',
    others: 'id firstName',
    foundBy: 'id',
  },
};

const store = new RecordStore(':memory:');
const tokens = new Tokens('key');
const accounts = new Accounts(store, tokens);
const door = graphqlDoor(
  source,
  {
    // The schema declares this query field itself, so the door needs an operation to answer it.
    venueCount: (_args: unknown, context: Context) => `${context.store.all('Venue').length}`,
    // `standard()` performs the usual create. Only the returned copy gets the other `dateTime`;
    // this code does not write it to the store.
    createBooking: (_args, _context, standard) => ({ ...(standard() as object), dateTime: 'by the subject' }),
  },
  store,
  accounts,
  tokens,
  rights,
);

/**
 * Id and username are the same text, so a fixture can name its owner in `userId` or in `owner`.
 * The door accepts only tokens for the use "access".
 */
const [ann, ben] = ['ann', 'ben'].map((username) => {
  const account = accounts.create({ id: username, username, password: 'x', confirmed: true, attributes: {} });
  return tokens.issue({ token_use: 'access', sub: account.id, origin_jti: accounts.startSession(account) }, 60);
});

/**
 * Requests come from ann unless another token is passed. Passing undefined also means ann, because
 * it selects the default.
 */
async function ask(query: string, variables = {}, authorization = ann): Promise<Answer> {
  const body = Buffer.from(JSON.stringify({ query, variables }));
  const reply = await door({
    method: 'POST',
    path: '/graphql',
    query: new URLSearchParams(),
    headers: { authorization },
    body,
  });
  return JSON.parse(String(reply.body));
}

/**
 * A record's own `id` replaces the generated one, since it is spread last.
 */
function fill(model: string, records: Record<string, unknown>[]): void {
  records.forEach((record, index) => store.put(model, { id: `${model}-${index}`, ...record }));
}

test('fills every page up to its limit, and a new record does not shift the next page', async () => {
  fill(
    'Venue',
    ['d', 'b', 'a', 'c', 'x'].map((title) => ({ title, city: title === 'x' ? 'Durban' : 'Cape Town' })),
  );
  const query = `query ($filter: ModelVenueFilterInput, $nextToken: String) {
    venuesByCity(city: "Cape Town", sortDirection: DESC, filter: $filter, limit: 2, nextToken: $nextToken) {
      items { title } nextToken
    }
  }`;
  // In descending order Cape Town has d, c, b, a. The filter drops c, and the page must still hold
  // two items, d and b. If the limit were applied before the filter, it would hold only d.
  const filter = { title: { ne: 'c' } };
  const first = (await ask(query, { filter })).data.venuesByCity;
  assert.deepEqual(first.items, [{ title: 'd' }, { title: 'b' }]);

  // "z" sorts before the whole first page. A token that merely counted records would now point one
  // too early and return b again.
  store.put('Venue', { id: 'new', title: 'z', city: 'Cape Town' });
  const second = (await ask(query, { filter, nextToken: first.nextToken })).data.venuesByCity;
  assert.deepEqual(second, { items: [{ title: 'a' }], nextToken: null });
});

test('filters nested lists by simple and by composite keys', async () => {
  // The club has no city, so it stays out of the city index and is reached by id.
  store.put('Venue', { id: 'club', title: 'Club' });
  fill('Offer', [
    { venueId: 'club', type: 'REWARD', status: 'ACTIVE' },
    { venueId: 'club', type: 'REWARD', status: 'DELETED' },
    { venueId: 'club', type: 'OFFER', status: 'ACTIVE' },
    { venueId: 'other', type: 'REWARD', status: 'ACTIVE' },
  ]);
  // The first booking is an hour earlier than the second, but would come after it if `dateTime` were sorted as text.
  fill('Booking', [
    { venueId: 'club', userId: 'ben', dateTime: '2026-05-01T20:00:00+02:00' },
    { venueId: 'club', userId: 'ann', dateTime: '2026-05-01T19:00:00Z' },
    { venueId: 'club', userId: 'ann', dateTime: '2026-06-01T19:00:00Z' },
  ]);
  // The alias `all` asks for the same list a second time without a condition, to show that the
  // condition applies to one field only.
  const query = `query ($offers: ModelOfferTypeStatusKeyConditionInput, $time: ModelStringKeyConditionInput) {
    getVenue(id: "club") {
      offers(typeStatus: $offers) { items { id } }
      all: offers { items { id } }
      bookings(dateTime: $time) { items { id } }
    }
  }`;
  // The composite key names `status` before `type`, the reverse of the schema's order, and must
  // match all the same. Offer-1 fails by its status, Offer-2 by its type and Offer-3 by its venue.
  const { data } = await ask(query, {
    offers: { eq: { status: 'ACTIVE', type: 'REWARD' } },
    time: { between: ['2026-05-01T00:00:00Z', '2026-05-02T00:00:00Z'] },
  });
  const ids = ({ items }: { items: { id: string }[] }) => items.map((item) => item.id);
  assert.deepEqual(ids(data.getVenue.offers), ['Offer-0']);
  assert.equal(data.getVenue.all.items.length, 3);
  // Newest first, 19:00Z comes before 20:00+02:00, which is 18:00Z. The June booking is outside
  // the range. Booking-0 is ben's, but ann may see its id because `others` includes it.
  assert.deepEqual(ids(data.getVenue.bookings), ['Booking-1', 'Booking-0']);
});

test('searches sort the results, put missing values last and count all matches', async () => {
  // The first four replace the offers of the previous test, so five exist in all. The filter drops
  // the one that is GONE; those without a status pass `ne`.
  fill('Offer', [{ type: 'A' }, {}, { type: 'C' }, { type: 'B' }, { status: 'GONE' }]);
  const query = `query ($sort: SearchableOfferSortInput) {
    searchOffers(filter: { status: { ne: "GONE" } }, sort: $sort, limit: 4) { total items { type } }
  }`;
  const found = async (sort: object) => (await ask(query, { sort })).data.searchOffers;
  const types = (await found({ field: 'type', direction: 'desc' })).items.map((item: { type: string }) => item.type);
  // The offer without a type comes last even in descending order, so the sort cannot simply be
  // reversed.
  assert.deepEqual(types, ['C', 'B', 'A', null]);
  assert.equal((await found({})).total, 4);
});

test('hides private records and fields from other users, and refuses their changes', async () => {
  // No venue has the id "na", so even the owner gets null for `venue`, without an error.
  store.put('Booking', { id: 'anns', userId: 'ann', venueId: 'na' });
  store.put('User', { id: 'ann', firstName: 'Ann', email: 'ann@example.com' });
  const read = '{ getBooking(id: "anns") { id venue { id } } }';
  assert.deepEqual((await ask(read)).data.getBooking, { id: 'anns', venue: null });
  assert.match((await ask(read, {}, ben)).errors![0].message, /Not Authorized/);

  const { data } = await ask(
    '{ bookingsOfUser(userId: "ann") { items { id } } getUser(id: "ann") { firstName email } }',
    {},
    ben,
  );
  // A list leaves out what ben may not find and stays empty, whereas `getBooking` above reports an
  // error. He may find ann's user record by id, but `email` is not among the fields shown to
  // others.
  assert.deepEqual(data, { bookingsOfUser: { items: [] }, getUser: { firstName: 'Ann', email: null } });

  // Each fails for its own reason: the first two touch ann's booking, the third names her as
  // owner, Offer grants no create, and a User record must have the user's own id.
  const refused = [
    'mutation { updateBooking(input: { id: "anns", venueId: "x" }) { id } }',
    'mutation { deleteBooking(input: { id: "anns" }) { id } }',
    'mutation { createBooking(input: { userId: "ann" }) { id } }',
    'mutation { createOffer(input: { type: "FREE" }) { id } }',
    'mutation { createUser(input: { id: "someone" }) { id } }',
  ];
  for (const mutation of refused)
    assert.match((await ask(mutation, {}, ben)).errors![0].message, /Not Authorized/, mutation);
  // Looks in the store itself, since an error in the response does not prove that nothing was
  // written.
  assert.equal(store.get('Booking', 'anns')?.venueId, 'na');
});

test('a create sets owner and times and never overwrites, and an update keeps all other fields', async () => {
  const create = 'mutation ($input: CreateVenueInput!) { createVenue(input: $input) { id updatedAt } }';
  const input = { id: 'mine', title: 'Mine', place: { lat: 1, lon: 2 } };
  const { data } = await ask(create, { input });
  assert.ok(Date.parse(data.createVenue.updatedAt), 'a text, as the model keeps its times');
  // The same id again must be refused, or a create could replace an existing record.
  assert.match((await ask(create, { input })).errors![0].message, /conditional request failed/);

  const update =
    'mutation ($input: UpdateVenueInput!, $condition: ModelVenueConditionInput) { updateVenue(input: $input, condition: $condition) { id } }';
  await ask(update, { input: { id: 'mine', place: { lat: 5 } } });
  const { title, place, owner } = store.get('Venue', 'mine')!;
  // Only the fields sent are changed, but each is replaced whole: `place` loses its `lon` instead
  // of being merged. `owner` was not in the input; the create set it from ann's account.
  assert.deepEqual({ title, place, owner }, { title: 'Mine', place: { lat: 5 }, owner: 'ann' });

  const condition = { title: { eq: 'Other' } };
  // The stored title is still "Mine", so the condition does not hold and the update is refused.
  assert.ok((await ask(update, { input: { id: 'mine', title: 'New' }, condition })).errors);
  // Updating an unknown id is an error and must not create the record.
  assert.ok((await ask(update, { input: { id: 'nobody' } })).errors);
});

test('users cannot give themselves a role or points', async () => {
  // `role` and `points` are valid input for the schema, so they pass validation and must be
  // dropped by the rights.
  const input = { id: 'ben', firstName: 'Ben', role: 'ADMIN', points: 900 };
  await ask('mutation ($input: CreateUserInput!) { createUser(input: $input) { id } }', { input }, ben);
  await ask(
    'mutation ($input: UpdateUserInput!) { updateUser(input: $input) { id } }',
    { input: { ...input, firstName: 'Benny' } },
    ben,
  );
  const { firstName, role, points } = store.get('User', 'ben')!;
  // The create takes both values from `start`, and the update ignores them since `change` lists
  // only `firstName`. The new name shows that the update did go through.
  assert.deepEqual({ firstName, role, points }, { firstName: 'Benny', role: 'USER', points: 0 });
});

test('custom operations add root fields and can extend the standard ones', async () => {
  const { data } = await ask('{ venueCount(input: { lat: 1 }) }');
  // Earlier tests leave venues behind, so the expected number is read from the store instead of
  // being fixed.
  assert.equal(data.venueCount, String(store.all('Venue').length));
  const created = await ask('mutation { createBooking(input: { userId: "ann" }) { userId dateTime } }');
  assert.deepEqual(created.data.createBooking, { userId: 'ann', dateTime: 'by the subject' });
});
