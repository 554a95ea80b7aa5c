/*
 * Runs the app's GraphQL documents against the demo data in two ways. Most tests send one query
 * each to a running backend and expect an answer without errors or empty lists. The last test
 * executes documents directly, on a schema with widened rights, and searches the answers for
 * contact details. Both ways look up the variables by the name of the root field and use `isOwn`
 * to tell Ann's requests from a guest's.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { execute, Kind, parse, type FieldNode, type OperationDefinitionNode } from 'graphql';
import { documents } from './app-documents.ts';
import { createResolver } from './graphql/resolver.ts';
import { rights } from './graphql/rights.ts';
import { expandSchema } from './graphql/schema.ts';
import { RecordStore } from './record-store.ts';
import { Accounts } from './sign-in/accounts.ts';
import { Tokens } from './sign-in/tokens.ts';
import { loadOperations, readSchemaSource, seed } from './subjects.ts';
import { accessToken, ask, startForTest } from './test-support.ts';

const backend = await startForTest();
const token = await accessToken(backend, 'ann');
const ann = '0a11ce00-0000-4000-8000-000000000001';
/**
 * `setHours` returns a timestamp in milliseconds, here of the last midnight in local time.
 */
const today = new Date().setHours(0, 0, 0, 0);

/** The variables for each root field. Requests with Ann's id are sent as Ann, all others as a guest. */
const variables: Record<string, object> = {
  getArtist: { id: 'artist-inez-marlow' },
  getBookableTable: { id: 'table-the-paper-lantern-1' },
  getBookings: { id: 'booking-81', of: ann },
  getCardTransactions: { id: 'transaction-night-garden-1', of: ann },
  getClaimedOffer: { id: 'claim-1', of: ann },
  getConvoLink: { id: `${ann}-venue-the-blue-room` },
  getEntity: { id: 'venue-the-blue-room', dateTime: { ge: today }, type: 'OFFER' },
  getEvent: { id: 'event-harbour-lights-festival' },
  getLoyaltyCard: { id: `${ann}#publisher-night-garden` },
  getPlaceCollection: { id: 'list-all-the-coffee' },
  getPlaceCollectionEntity: { id: 'list-mum-and-dad-0', of: ann },
  getPublisher: { id: 'publisher-night-garden' },
  getRepeatEvent: { id: 'repeat-event-open-stage' },
  getReview: { id: 'thandi-mokoena-a-artist-inez-marlow' },
  getSpecialOffer: { id: 'offer-two-cocktails-one-bill-venue-the-blue-room' },
  getSubscriber: { id: `${ann}Evenue-the-blue-room` },
  getTableBookingRequest: { id: 'table-request-1', of: ann },
  getTicket: { id: 'ticket-1', of: ann },
  getUpdate: { id: 'update-entity-venue-the-blue-room-25' },
  getUser: { id: ann },
  getUserEvent: { id: `${ann}#event-piano-after-dark` },
  getZelkConfigs: { id: 'currentAppVersion' },
  findCityByName: { title: 'Cape Town' },
  eventShortUrlQuery: { username: 'harbour-lights-festival' },
  repeatEventShortUrlQuery: { username: 'open-stage' },
  getUserByUsername: { username: 'ann-maree' },
  userPlaceListByUsername: { username: 'all-the-coffee' },
  listCouponsByCode: { code: 'PIER10' },
  listEntityBookingTablesByMaxPeople: { entityId: 'venue-the-blue-room', maxPeople: { ge: 2 } },
  listPodcastsByStatus: { status: 'ACTIVE' },
  listUpdatesByDate: { parentId: 'entity-venue-the-blue-room' },
  listUserListsByIsPublic: { isPublic: 'true' },
  listcardTransactionsByUserAndEntity: { userEntityId: `${ann}#venue-the-blue-room` },
  listcardTransactionsByUserAndPublisher: { userPublisherId: `${ann}#publisher-night-garden` },
  specialOffersByType: { type: 'SHARE' },
  searchElasticInstagrams: { input: { query: '@Ann.Maree', limit: 1 }, of: ann },
};

/**
 * Finds the id anywhere in the variables, also within a longer id such as that of a loyalty card.
 * Entries that wouldn't contain it otherwise have `of: ann`, which makes them count as Ann's.
 */
const isOwn = (given: object) => JSON.stringify(given).includes(ann);

for (const [name, document] of Object.entries(documents)) {
  // Only the first root field of a document's first definition is looked at.
  const { operation, selectionSet } = parse(document).definitions[0] as OperationDefinitionNode;
  const root = selectionSet.selections[0] as FieldNode;
  // Root fields without a selection return plain values. `emptyLists` relies on them being skipped
  // here, since it reads the selections without a check.
  if (operation !== 'query' || !root.selectionSet) continue;
  // This query finds the tickets of a payment, but the tickets in the demo data have no payment.
  if (name === 'listTicketsByPaymentIntentQuery') continue;

  test(`demo data has results for ${name}`, async () => {
    // A root field without an entry in `variables` is asked for with Ann's id, and therefore sent
    // as Ann.
    const given = variables[root.name.value] ?? { userId: ann };
    const answer = await ask(backend, document, given, isOwn(given) ? token : undefined);
    assert.equal(answer.errors, undefined);
    assert.ok(answer.data[root.name.value], 'no answer');
    // Comparing with an empty array, rather than checking a length, makes a failure show the names
    // of the empty lists.
    assert.deepEqual(emptyLists(root, answer.data[root.name.value]), []);
  });
}

test('no document requests the phone number or e-mail address of another user', async () => {
  const store = new RecordStore(':memory:');
  const accounts = new Accounts(store, new Tokens('key'));
  await seed(store, accounts);
  // Keeps the rights of each model except for `others`, which becomes `*`. The outcome then
  // depends on what the documents request, not on what the rights would hold back.
  const everything = Object.entries(rights).map(([model, some]) => [model, { ...some, others: '*' }]);
  const { schema, models, plans } = expandSchema(readSchemaSource(), Object.fromEntries(everything));
  const fieldResolver = createResolver(models, plans, await loadOperations());
  // The context names no user, so nothing here is executed as Ann.
  const contextValue = { store, accounts, address: backend.address };

  const users = store.all('User').flatMap(({ phone, email, cognitoUsername }) => [phone, email, cognitoUsername]);
  // Keeps the values with a "+" or "@", as in phone numbers and e-mail addresses. Ordinary user
  // names would also turn up in harmless answers. A missing value becomes the text "undefined" and
  // is dropped too.
  const secrets = users.filter((text) => /[+@]/.test(String(text)));
  const told: string[] = [];
  for (const [name, text] of Object.entries(documents)) {
    const document = parse(text);
    const [{ selectionSet }] = document.definitions as OperationDefinitionNode[];
    const [root] = selectionSet.selections as FieldNode[];
    const variableValues = { ...(variables[root.name.value] ?? { userId: ann }) };
    // Ann may see her own details, so her requests would prove nothing. Documents without an entry
    // in `variables` fall back to her id and are skipped as well: a new query for other people's
    // data is checked here only once it has an entry without her id.
    if (isOwn(variableValues)) continue;
    // Searching the whole answer as text also finds details in nested records and in error
    // messages.
    const answer = JSON.stringify(await execute({ schema, document, variableValues, contextValue, fieldResolver }));
    if (secrets.some((secret) => answer.includes(String(secret)))) told.push(name);
  }
  // This query reads the user names of a list's members, which can be phone numbers. That is allowed: the backend
  // shows them only to members of the list. (This test has switched off that check.)
  assert.deepEqual(told, ['getListForNewPlaceQuery']);
});

/** Returns the names of the empty lists in a response. Doesn't look inside nested records. */
function emptyLists(field: FieldNode, value: Record<string, unknown>): string[] {
  // If the root field is itself a list, only its own length counts.
  if (value.items) return (value.items as unknown[]).length ? [] : [field.name.value];
  return field.selectionSet!.selections.flatMap((selection) => {
    // Passes over fragments and fields without a value. A single record has no `items`, so it
    // isn't reported: `{ events: { items: [] }, owner: { id: 'x' } }` gives `['events']`.
    const inner = selection.kind === Kind.FIELD && value[selection.name.value];
    return inner && (inner as { items?: unknown[] }).items?.length === 0 ? [(selection as FieldNode).name.value] : [];
  });
}
