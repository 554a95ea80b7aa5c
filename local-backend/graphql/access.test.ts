/*
 * Checks who may read and write what through GraphQL, as Ann, as Cleo and as a guest. Most cases
 * are rows of tables, and a loop makes a test of each row: requests that are refused, answers that
 * hide private data, updates that are ignored, and records that a user may save. `send` makes the
 * requests with the rights of one user, while `stored` shows what is really in the store. The
 * tests share one backend and its demo data, so the records that they write stay for the tests
 * after them unless they are deleted.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { parseValue, valueFromASTUntyped, type GraphQLObjectType } from 'graphql';
import { readSchemaSource } from '../subjects.ts';
import { ann, cleo } from '../subjects/users/demo-accounts.ts';
import { accessToken, ask, startForTest, storedRecords } from '../test-support.ts';
import { rights } from './rights.ts';
import { expandSchema } from './schema.ts';

const backend = await startForTest();
/**
 * A guest is a request without a token. The keys of this object are also the allowed values of
 * `Who`.
 */
const tokens = { ann: await accessToken(backend, 'ann'), cleo: await accessToken(backend, 'cleo'), guest: undefined };

type Who = keyof typeof tokens;

const annsTable = 'table-the-blue-room-2';
const annsChat = `${ann.id}-zelkadmin`;
const annsPhone = `phone: { eq: "${ann.phone}" }`;

function send(who: Who, field: string) {
  // The name decides: `createFeedback` is sent as a mutation, `getBookings` as a query.
  const kind = /^(create|update|delete)/.test(field) ? 'mutation' : 'query';
  return ask(backend, `${kind} { ${field} }`, {}, tokens[who]);
}

/**
 * No user's token is involved, so private fields are included. Returns `undefined` if there is no
 * such record, which is how a test sees that a deletion worked.
 */
async function stored(model: string, id: string) {
  return (await storedRecords(backend, model)).find((record) => record.id === id);
}

test('access rights name only models and fields that exist', () => {
  const { schema } = expandSchema(readSchemaSource());
  for (const [model, { create, start = {}, change, others, foundBy, listedIf, listedWith }] of Object.entries(rights)) {
    const type = schema.getType(model) as GraphQLObjectType | undefined;
    // `join` turns absent rights into empty text and lists into words with commas, so one pattern
    // finds all field names. Of `start` only the keys are names; its values are data. `match`
    // returns null if a model names no fields.
    const named =
      [create, change, others, foundBy, listedIf, listedWith, ...Object.keys(start)].join(' ').match(/\w+/g) ?? [];
    // If the schema lacks the model itself, each field named for it counts as unknown.
    const unknown = named.filter((field) => !type?.getFields()[field]);
    assert.deepEqual(unknown, [], model);
  }
});

/**
 * Requests that must fail as a whole. The same field can be refused to one and answered to
 * another: a guest may not call `searchUsers` with Ann's phone number, while Cleo gets a total of
 * 0 in `answered`. Filters and conditions matter as much as the fields asked for, since even a
 * total or a failed condition can give away a private value.
 */
const refused: [who: Who, field: string][] = [
  ['guest', 'createFeedback(input: { feedback: "Hello" }) { id }'],
  ['ann', `createTicket(input: { userId: "${ann.id}", eventId: "event-harbour-lights-festival" }) { id }`],
  ['ann', `createLoyaltyCard(input: { userId: "${ann.id}", totalPoints: 1000000 }) { id }`],
  ['ann', `deleteLoyaltyCard(input: { id: "${ann.id}#publisher-night-garden" }) { id }`],
  ['ann', `createCardTransactions(input: { userId: "${ann.id}", amount: 1000000, cleared: true }) { id }`],
  ['ann', 'updateCardTransactions(input: { id: "transaction-night-garden-1", cleared: true }) { id }'],
  ['ann', 'deleteCardTransactions(input: { id: "transaction-night-garden-5" }) { id }'],
  ['ann', 'createCoupon(input: { code: "FREE", discountType: "PERCENT", discountAmount: 100 }) { id }'],
  ['ann', 'createEntity(input: { title: "The Ann" }) { id }'],
  ['ann', 'createSpecialOffer(input: { type: "OFFER", entityId: "venue-the-blue-room" }) { id }'],
  ['ann', 'updateTicket(input: { id: "ticket-1", status: "ACTIVE" }) { id }'],
  ['ann', `deleteUser(input: { id: "${ann.id}" }) { id }`],
  ['cleo', `createBookings(input: { userId: "${ann.id}" }) { id }`],
  ['cleo', `createConvoLink(input: { id: "${ann.id}-venue-foxglove", owners: ["ann", "cleo"] }) { id }`],
  ['cleo', 'createPlaceCollectionEntity(input: { listId: "list-someday", entityId: "venue-foxglove" }) { id }'],
  ['cleo', 'updatePlaceCollection(input: { id: "list-someday", title: "Never" }) { id }'],
  ['cleo', 'deletePlaceCollectionEntity(input: { id: "list-mum-and-dad-0" }) { id }'],
  ['cleo', `createUserWishListLink(input: { userId: "${cleo.id}", listId: "list-someday" }) { id }`],
  ['cleo', `updateUser(input: { id: "${ann.id}" }, condition: { dob: { beginsWith: "2" } }) { id }`],

  ['guest', 'getBookings(id: "booking-2") { dateTime }'],
  ['guest', 'listBookingss { total }'],
  ['guest', 'listCoupons { total }'],
  ['guest', 'searchCoupons { total }'],
  ['guest', `listUsers(filter: { ${annsPhone} }) { total }`],
  ['guest', `searchUsers(filter: { ${annsPhone} }) { total }`],
  ['cleo', `getConvoLink(id: "${annsChat}") { id }`],
];

// A test for each row, so that one failure neither hides the others nor leaves its request
// unnamed.
for (const [who, field] of refused) {
  test(`${who} may not request ${field}`, async () => {
    // Without an error this compares the text "undefined", which does not match, so an answered
    // request fails the test.
    assert.match(String((await send(who, field)).errors?.[0].message), /^Not Authorized/);
  });
}

/**
 * Requests that succeed, with the complete value expected for their root field. Private fields are
 * null instead of an error, so the rest stays readable: a guest sees that a table's booking is
 * active and confirmed, but not whose it is. A filter by a private field finds nothing, as a match
 * would reveal the value.
 */
const answered: [who: Who, field: string, answer: object][] = [
  ['guest', 'listCouponsByCode(code: "PIER10") { items { discountAmount } }', { items: [{ discountAmount: 10 }] }],
  ['guest', 'userPlaceListByUsername(username: "someday") { items { id } }', { items: [{ id: 'list-someday' }] }],
  ['guest', 'getUserByUsername(username: "ann-maree") { items { id } }', { items: [{ id: ann.id }] }],
  [
    'guest',
    `getBookableTable(id: "${annsTable}") { bookings { items { status confirmed userId user { id } notes } } }`,
    { bookings: { items: [{ status: 'ACTIVE', confirmed: true, userId: null, user: null, notes: null }] } },
  ],
  [
    'guest',
    `getBookableTable(id: "${annsTable}") { bookings(filter: { userId: { eq: "${ann.id}" } }) { total } }`,
    { bookings: { total: 0 } },
  ],
  [
    'guest',
    `getUser(id: "${ann.id}") { firstName email dob tickets { total } }`,
    { firstName: 'Ann', email: null, dob: null, tickets: null },
  ],
  ['guest', `getUserByUsername(username: "ann-maree", filter: { ${annsPhone} }) { total }`, { total: 0 }],
  ['cleo', `searchUsers(filter: { ${annsPhone} }) { total }`, { total: 0 }],
  ['cleo', 'listCoupons { total }', { total: 0 }],
  ['guest', 'getPlaceCollection(id: "list-someday") { title securityCode }', { title: 'Someday', securityCode: null }],
  ['guest', 'searchPlaceCollections(filter: { securityCode: { exists: true } }) { total }', { total: 0 }],
  ['guest', 'listUserListsByIsPublic(isPublic: "false") { total }', { total: 0 }],
  // Thandi has one public list, and shares three others with Ann.
  ['guest', 'getUser(id: "thandi-mokoena") { lists { total } }', { lists: { total: 1 } }],
  ['ann', 'getUser(id: "thandi-mokoena") { lists { total } }', { lists: { total: 4 } }],
  [
    'cleo',
    'searchElasticInfluencers(input: { filter: { query: "thandi" } }) { items { cognitoUsername lists { total } } }',
    { items: [{ cognitoUsername: null, lists: { total: 1 } }] },
  ],
];

for (const [who, field, answer] of answered) {
  test(`${who} reads only permitted data with ${field}`, async () => {
    // The comparison is strict and covers the whole value, so one extra item or one private field
    // that is not null fails.
    assert.deepEqual(Object.values((await send(who, field)).data), [answer]);
  });
}

/**
 * Updates of Ann's own records with fields that she may not set. They are not refused: the backend
 * leaves these fields out. An offer can be activated, as `ownRecords` shows, but sending null for
 * `activated` does not undo that.
 */
const withoutEffect: [model: string, id: string, changes: string][] = [
  ['User', ann.id, 'stripeCustomerId: "cus_ben", points: 1000000, role: "ADMIN", linkedCards: []'],
  ['LoyaltyCard', `${ann.id}#publisher-night-garden`, 'totalPoints: 1000000, totalSpendablePoints: 1000000'],
  ['ConvoLink', annsChat, `userId: "${cleo.id}", owners: ["ann", "cleo"]`],
  ['ClaimedOffer', 'claim-5', 'activated: null'],
];

for (const [model, id, changes] of withoutEffect) {
  test(`an update of ${model} by its user ignores ${changes}`, async () => {
    // Read this before the update, as it is the only measure of what the record held.
    const before = await stored(model, id);
    const { data } = await send('ann', `update${model}(input: { id: "${id}", ${changes} }) { id }`);
    // The mutation answers as if all went well, so only the stored record shows that nothing
    // changed.
    assert.deepEqual(Object.values(data), [{ id }]);
    // The time of the update may differ, so it is set to 0 on both sides.
    assert.deepEqual({ ...(await stored(model, id)), updatedAt: 0 }, { ...before, updatedAt: 0 });
  });
}

/** The fields that the app sends for Ann's own records: first to create the record, then to update it. */
const ownRecords: [model: string, created: string, changed?: string][] = [
  [
    'Bookings',
    `userId: "${ann.id}", userName: "Ann Maree", entityId: "venue-the-blue-room", entityTitle: "The Blue Room",
     publisher: "publisher-night-garden", bookingType: null, dateTime: "2030-05-01T20:00:00+02:00", notes: "Window",
     dateTimestamp: 1903888800000, dateString: "Wednesday 1st May 2030", timeString: "8:00 pm", people: 2,
     durationInMinutes: 90, tableId: "table-the-blue-room-1", status: "ACTIVE", confirmed: false, owners: ["ann", "night-garden"]`,
    'confirmed: true',
  ],
  [
    'TableBookingRequest',
    `userId: "${ann.id}", eventId: "event-disco-for-beginners", tableId: "table-1", tableBookingRequestTableId: "table-1",
     status: "PENDING", paid: false, amountPaid: 0, owners: ["night-garden", "ann"]`,
  ],
  [
    'ClaimedOffer',
    `userId: "${ann.id}", offerId: "offer-two-cocktails-one-bill-venue-the-blue-room", entityId: "venue-the-blue-room",
     publisherId: "publisher-night-garden", type: "PERK", status: "ACTIVE", activated: null`,
    'activated: "2030-05-01T20:00:00Z", ttl: 1904752800000, status: "INACTIVE"',
  ],
  [
    'ConvoLink',
    `id: "${ann.id}-venue-foxglove", userId: "${ann.id}", publisherId: "publisher-foxglove",
     entityId: "venue-foxglove", status: "ACTIVE", owners: ["ann", "foxglove"]`,
    'status: "INACTIVE"',
  ],
  [
    'Message',
    `messageConversationId: "${annsChat}", content: "Hello", author: "${ann.id}", receiver: "publisher-zelk-trovane",
     entity: "na", status: "ACTIVE", owners: ["ann", "zelk-trovane"]`,
  ],
  ['Feedback', `userId: "${ann.id}", feedback: "More soup"`],
  ['UserReport', `userId: "${ann.id}", targetId: "venue-foxglove", targetType: "ENTITY", message: "It has moved"`],
  [
    'PlaceCollection',
    `userId: "${ann.id}", title: "Soup", username: "soup", city: "Cape Town", owners: ["ann"], securityCode: "a-b-c",
     saved: 0, views: 0, shared: 0, score: 0`,
    'title: "Soups", username: "soups", description: "Hot", headerImg: "a.jpg", isPublic: "true", status: "DELETED"',
  ],
  [
    'PlaceCollectionEntity',
    'listId: "list-someday", entityId: "venue-foxglove", usersVisited: [], owners: ["ann"], orderIndex: 0',
    `usersVisited: ["${ann.id}"], images: ["a.jpg"], orderIndex: 1`,
  ],
  ['UserWishListLink', `id: "${ann.id}#new", userId: "${ann.id}", listId: "list-someday", remminderSet: null`],
  [
    'UserSavedItem',
    `id: "${ann.id}#list-1", userId: "${ann.id}", type: "list", itemId: "list-1", title: "Tea", authorId: "b", author: "B"`,
  ],
  [
    'Review',
    `id: "${ann.id}-venue-marigold-kitchen", userId: "${ann.id}", entityId: "venue-marigold-kitchen",
     publisherId: "publisher-marigold", review: "Good", verified: false,
     scores: { food: 5, vibe: 4, service: 4, value: 4, overall: 4 }`,
  ],
  [
    'UserEvent',
    `id: "${ann.id}#event-oyster-hour", userId: "${ann.id}", userName: "Ann Maree", eventId: "event-oyster-hour",
     repeatEventId: "na", repeatEventOccurenceId: "na", title: "Oyster Hour", type: "DEFAULT", status: "ACTIVE",
     eventDate: 1903888800000, subscriptionArns: null, subscriptionActive: true, owners: ["ann", null]`,
    'status: "INACTIVE", eventDate: 1903975200000, repeatEventOccurenceId: "moved"',
  ],
];

/**
 * The models whose records users may delete. `PlaceCollection` is not among them: its update in
 * `ownRecords` sets the status `DELETED` instead.
 */
const removable = [
  'Bookings',
  'TableBookingRequest',
  'ConvoLink',
  'PlaceCollectionEntity',
  'UserWishListLink',
  'UserSavedItem',
  'UserEvent',
];

for (const [model, created, changed] of ownRecords) {
  test(`saves all fields of ${model} that the app sends`, async () => {
    const { data } = await send('ann', `create${model}(input: { ${created} }) { id }`);
    // Take the id from the answer, since some rows, such as `Bookings`, send none and the backend
    // chooses it.
    const { id } = data[`create${model}`];
    // Check this before the update, which may replace fields such as the title of a
    // `PlaceCollection`.
    assertHolds(await stored(model, id), created);
    // Rows without a third entry are only created, as with `Feedback`.
    if (changed) {
      await send('ann', `update${model}(input: { id: "${id}", ${changed} }) { id }`);
      assertHolds(await stored(model, id), changed);
    }
    if (removable.includes(model)) {
      await send('ann', `delete${model}(input: { id: "${id}" }) { id }`);
      assert.equal(await stored(model, id), undefined);
    }
  });
}

test("saves a new user's profile, and keeps the points of a user who repeats the onboarding", async () => {
  const settings = '{ transactions: true, offers: true, eventInvites: true, loyaltyCard: true, marketing: true }';
  const profile = `cognitoUsername: "cleo", firstName: "Cleo", lastName: "Arends", email: "cleo@example.com",
    phone: "+27821110003", emailSettings: ${settings}, dob: "1999-01-02", city: "Durban", gender: "f",
    allowPersonalisation: true, pushTokens: [{ token: "t", device: "ios", endpointArn: "arn:t", parentApp: "Zelk" }],
    inMailingList: null, termsSigned: true, profilePicture: "a.jpg", username: "cleo-arends"`;
  const edited = `social: { instagram: "cleo" }, summary: "Tea", bio: "More tea", username: "cleo", city: "Cape Town",
    allowNotifications: true, allowLocation: true, allowCalendar: true, appVersion: "9", lastLoggedIn: "2030-05-01"`;
  await send('cleo', `createUser(input: { id: "${cleo.id}", role: "USER", points: 0, ${profile} }) { id }`);
  // This has to come before the update, which changes the username from `cleo-arends` to `cleo`
  // and the city from Durban to Cape Town.
  assertHolds(await stored('User', cleo.id), `role: "USER", points: 0, ${profile}`);
  await send('cleo', `updateUser(input: { id: "${cleo.id}", ${edited} }) { id }`);
  assertHolds(await stored('User', cleo.id), edited);

  // Ann already has a profile with points. Repeating the onboarding sends `points: 0`, which must
  // not overwrite them.
  const { points } = await stored('User', ann.id);
  await send('ann', `updateUser(input: { id: "${ann.id}", role: "USER", points: 0, termsSigned: true }) { id }`);
  // If she had 0 points from the start, the check below would pass even if the update had reset
  // them.
  assert.notEqual(points, 0);
  assertHolds(await stored('User', ann.id), `points: ${points}`);
});

/**
 * Checks that a record holds all the given fields, written as in a GraphQL input, and ignores what
 * else it holds.
 */
function assertHolds(record: object, fields: string): void {
  // The values are read without a schema, so a time such as 1903888800000 is not held to the 32
  // bits of GraphQL's `Int`. The parser makes objects without a prototype, which a strict
  // comparison tells apart from plain ones; the way through JSON makes them plain.
  const sent = JSON.parse(JSON.stringify(valueFromASTUntyped(parseValue(`{ ${fields} }`)))) as object;
  // Laying the sent fields over the record must change nothing. With `{ id: 1, points: 5 }` stored
  // and `points: 0` sent, the right side has 0 and the check fails. A nested object such as
  // `scores` has to match as a whole, and a field sent as null must be stored as null, not left
  // out.
  assert.deepEqual(record, { ...record, ...sent });
}
