/*
 * Tests what signed-in users can do with their own and other people's data: profiles, follows,
 * rewards, shared lists, invitations, counters, reviews, messages and deleting an account.
 * Requests go through the app's GraphQL documents with a user's token, and the result is then
 * compared with the stored records. The tests share one backend and run in order. The one that
 * deletes Ann's account has to be the last, since the others act as her.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { setTimeout } from 'node:timers/promises';
import { send } from '../app-documents.ts';
import { accessToken, signingClient, startForTest, storedRecords } from '../test-support.ts';
import { ann, ben, cleo, type DemoUser } from './users/demo-accounts.ts';

/**
 * Records that one test creates or changes are still there for the next ones.
 */
const backend = await startForTest();
/**
 * Two users, so that tests can try what one may do with the data of the other.
 */
const tokens = { ann: await accessToken(backend, 'ann'), cleo: await accessToken(backend, 'cleo') };

// eslint-disable-next-line @typescript-eslint/no-explicit-any -- the type depends on the document
const asAnn = (document: string, variables: object): Promise<any> => send(backend, document, variables, tokens.ann);
/**
 * Looks up the stored record, so a test sees what was really saved and not just what an operation
 * answered. Gives undefined if there is none.
 */
const record = async (model: string, id: string) => (await storedRecords(backend, model)).find((one) => one.id === id);
/**
 * Names a user the way several operations expect it. Combined with another user's token, it tests
 * acting in somebody else's name.
 */
const named = ({ id, cognitoUsername }: DemoUser) => ({ userId: id, cognitoUsername });

/**
 * The author and the token are separate arguments, because the backend has to decide by the token
 * who is writing.
 */
const write = (author: DemoUser, token: string, messageConversationId: string) => {
  const input = { messageConversationId, author: author.id, content: 'Hello', owners: ['ann'], createdAt: Date.now() };
  return send(backend, 'createMessageMutation', { input }, token);
};

test('a user name can be left out, but not be null or empty', async () => {
  // Null must fail just like the empty text below. Leaving the name out is covered by the
  // invitation test, which creates Cleo with nothing but an id.
  const input = { id: cleo.id, username: null };
  await assert.rejects(send(backend, 'createNewUserMutation', { input }, tokens.cleo), /Index Key username/);
  await assert.rejects(asAnn('updateUserMutation', { input: { id: ann.id, username: '' } }), /Index Key username/);
});

test('following twice creates one record, and turning off notifications keeps the follow', async () => {
  const target = { ...named(ann), parentId: 'venue-foxglove', type: 'ENTITY', env: 'DEV' };
  // Hides the access tokens of the same name within this test. These are the push addresses of two
  // devices, and asAnn still uses the access token.
  const tokens = ['arn:phone', 'arn:tablet'].map((endpointArn) => ({ endpointArn }));
  const follow = { ...target, subscribe: true, tokens };
  const first = await asAnn('subscribeToFromQuery', follow);
  const again = await asAnn('subscribeToFromQuery', follow);
  // The time of the update may differ between the two calls, so it is levelled before comparing.
  assert.deepEqual({ ...again.data, updatedAt: 0 }, { ...first.data, updatedAt: 0 });
  // The id is built from the user and the followed venue, so a second follow meets the same
  // record.
  assert.equal(first.data.id, `${ann.id}Evenue-foxglove`);

  const [phone, tablet] = first.data.subscriptionArns;
  const end = { ...target, subscribe: false, tokens: [{ endpointArn: phone }] };
  // With onlySNS the phone's notifications end but the follow stays active. The tablet's
  // subscription was not named, so it is kept.
  await asAnn('subscribeToFromQuery', { ...end, onlySNS: true });
  const { status, notificationsEnabled, subscriptionArns } = await record('Subscriber', first.data.id);
  assert.deepEqual([status, notificationsEnabled, subscriptionArns], ['ACTIVE', false, [tablet]]);

  // The same request without onlySNS ends the follow itself.
  assert.equal((await asAnn('subscribeToFromQuery', end)).data.status, 'INACTIVE');
  assert.equal((await asAnn('subscribeToFromQuery', { ...follow, parentId: 'nowhere' })).statusCode, 404);
  // Ann's token with Cleo's name: nobody can follow for another user.
  await assert.rejects(asAnn('subscribeToFromQuery', { ...follow, ...named(cleo) }), /Not Authorized/);
});

test('a reward costs points, and a refused claim changes nothing', async () => {
  // The request claims a price of 0 points. The backend has to take the price from the reward, as
  // the 250 points at the end show.
  const claim = (rewardId: string) =>
    asAnn('claimLoyaltyRewardQuery', {
      input: JSON.stringify({ rewardId, points: 0, user: { id: ann.id, cognitoUsername: 'ann' }, env: 'dev' }),
    });
  const cards = () => storedRecords(backend, 'LoyaltyCard');
  const before = await cards();
  // One reward for each reason to refuse: too few points, too low a tier, an offer that has ended
  // and one that has not started.
  const refused: [reward: string, reason: RegExp][] = [
    ['reward-a-poster-signed-by-the-band-publisher-harbour-lights', /need 100 more points/],
    ['reward-an-evening-at-the-chefs-counter-publisher-salt-and-ember', /higher tier/],
    ['offer-two-cocktails-one-bill-venue-the-blue-room', /no longer available/],
    ['reward-first-pour-of-the-summer-menu-publisher-night-garden', /not available yet/],
  ];
  for (const [reward, reason] of refused) assert.match((await claim(reward)).body, reason);
  const input = { userId: ann.id, offerId: 'reward-guest-list-for-two-publisher-night-garden' };
  // Writing the claim directly would get round the payment in points. The same reward can be
  // claimed through the proper operation below.
  await assert.rejects(asAnn('createClaimedOfferMutation', { input }), /cannot be claimed/);
  // Compares all cards, so neither the refused claims nor the direct one may have taken points.
  assert.deepEqual(await cards(), before);

  const { statusCode, body } = await claim('reward-guest-list-for-two-publisher-night-garden');
  assert.equal(statusCode, 200);
  assert.deepEqual(await record('ClaimedOffer', JSON.parse(body).id), JSON.parse(body));
  const id = `${ann.id}#publisher-night-garden`;
  const points = ({ totalPoints, totalSpendablePoints }: Record<string, number>) => [totalPoints, totalSpendablePoints];
  const [total, spendable] = points(before.find((card) => card.id === id));
  // A claim lowers the points that can be spent, but not the total. With 1000 of each, 1000 and
  // 750 would remain.
  assert.deepEqual(points(await record('LoyaltyCard', id)), [total, spendable - 250]);
});

test('friends join a list only with its code, and can tick its places until they leave', async () => {
  const id = 'list-mum-and-dad';
  // Joins as Cleo, by default the list that has a code.
  const join = (code?: string, list = id) =>
    send(backend, 'addUserToEntityListOwnersQuery', { ...named(cleo), id: list, code, env: 'DEV' }, tokens.cleo);
  // Marks the list's first place as visited by Ann and Cleo. This works only for members, so it
  // serves as the test of membership.
  const tick = () => {
    const input = { id: `${id}-0`, usersVisited: [ann.id, cleo.id] };
    return send(backend, 'updatePlaceCollectionEntityMutation', { input }, tokens.cleo);
  };
  // A missing or empty code must not pass on a list that has one.
  for (const code of [undefined, '', 'true', 'guessed']) assert.equal((await join(code)).statusCode, 403);
  assert.equal((await join(undefined, 'list-sunday-plan')).statusCode, 200, 'it has no code');
  // Joining the other list gives no rights on this one.
  await assert.rejects(tick(), /Not Authorized/);
  // The right code is read from the store, as if a friend had passed it on.
  assert.equal((await join((await record('PlaceCollection', id)).securityCode)).statusCode, 200);
  await tick();

  const membership = { id: `${cleo.id}#${id}`, userId: cleo.id, listId: id };
  // The link has to exist before it can be deleted. Deleting it is how a user leaves a list, and
  // it must end the right to change the places.
  await send(backend, 'createUserWishListLinkMutation', { input: membership }, tokens.cleo);
  await send(backend, 'deleteUserWishListLinkMutation', { input: { id: membership.id } }, tokens.cleo);
  await assert.rejects(tick(), /Not Authorized/);
});

test('an invited friend counts once, and so does the perk for the invitation', async () => {
  // The field names are easily confused: invitedUserId is the new user, and inviteeUserId is the
  // one who sent the invitation.
  const register = ({ id }: DemoUser, token: string) => {
    const input = JSON.stringify({ invitedUserId: id, inviteeUserId: 'aisha-parker', env: 'dev' });
    return send(backend, 'registerInvitedSignUpQuery', { arguments: input }, token);
  };
  // Cleo's user record is created just before she registers, so she counts as new, unlike Ann
  // further down.
  await send(backend, 'createNewUserMutation', { input: { id: cleo.id } }, tokens.cleo);
  await register(cleo, tokens.cleo);
  // The repeated call must change nothing: the friend is listed once below, and there is one
  // claimed perk.
  await register(cleo, tokens.cleo);
  assert.notEqual((await register(ann, tokens.ann)).statusCode, 200, 'she has been there for long');
  assert.deepEqual((await record('User', 'aisha-parker')).invitedUsers, [cleo.id]);
  const claims = await storedRecords(backend, 'ClaimedOffer');
  assert.deepEqual(
    claims.filter(({ userId }) => userId === 'aisha-parker').map(({ offerId }) => offerId),
    ['share-coffee-for-two-publisher-zelk-trovane'],
  );
});

test('users can change only counters, and only by one', async () => {
  // In turn: a field that is not a counter, the counter of another user, a step of 1000 and a
  // table that is out of reach.
  const refused = [
    { table: 'User', id: ann.id, field: 'points', count: 1 },
    { table: 'User', id: ben.id, field: 'placesAddedToListCount', count: 1 },
    { table: 'PlaceCollection', id: 'list-someday', field: 'saved', count: 1000 },
    { table: 'Account', id: ann.id, field: 'passwordHash', count: 1 },
  ];
  for (const count of refused) {
    const input = JSON.stringify({ ...count, env: 'dev' });
    // A refusal can be an error or an answer with another status. The catch turns the first into
    // the second, so that one check covers both.
    const answer = asAnn('addViewCountQuery', { input }).catch(() => ({ statusCode: 403 }));
    assert.notEqual((await answer).statusCode, 200, count.field);
  }
});

test('a review is visible immediately, counts in the rating and cannot be written twice', async () => {
  const venue = await record('Entity', 'venue-marigold-kitchen');
  // The overall score differs from the average of all five, which is 2.2. The rating below can
  // therefore only be right if it uses the overall score.
  const scores = { food: 1, vibe: 2, service: 3, value: 4, overall: 1 };
  const input = {
    id: `${ann.id}-${venue.id}`,
    userId: ann.id,
    entityId: venue.id,
    publisherId: venue.publisherId,
    review: 'The soup was cold.',
    scores,
  };
  // An id that names Ben does not fit a review by Ann. Because the id is made of user and venue, a
  // second review of the same venue meets the existing record and fails.
  await assert.rejects(asAnn('createReviewMutation', { input: { ...input, id: `${ben.id}-${venue.id}` } }));
  await asAnn('createReviewMutation', { input });
  await assert.rejects(asAnn('createReviewMutation', { input }), /conditional request failed/);

  const { reviewCount, reviewRating } = await record('Entity', venue.id);
  // The venue had three reviews, so the new mean weighs the old one by three: a rating of 5 would
  // become (15 + 1) / 4 = 4.
  assert.deepEqual([reviewCount, reviewRating], [4, (3 * venue.reviewRating + 1) / 4]);
  // Sent without a token, so the review is visible to visitors who have not signed in.
  const { reviews } = await send(backend, 'venueReviewsQuery', { id: venue.id });
  assert.deepEqual([reviews.items[0].status, reviews.items[0].review], ['ACTIVE', 'The soup was cold.']);
});

test('a message moves its conversation to the top, and users cannot write in conversations of others', async () => {
  // Cleo writes under her own name and with her own token, but the conversation is Ann's.
  await assert.rejects(write(cleo, tokens.cleo, `${ann.id}-zelkadmin`), /Not Authorized/);
  await write(ann, tokens.ann, `${ann.id}-zelkadmin`);
  // Read after the message, since the order of the list depends on it.
  const { conversations } = await asAnn('getUserConversationsQuery', { id: ann.id });
  assert.equal(conversations.items[0].id, `${ann.id}-zelkadmin`);
});

test('a venue sends its automatic answer only once', async () => {
  const id = `${ann.id}-venue-the-blue-room`;
  await write(ann, tokens.ann, id);
  await setTimeout(5); // so that the next message has a later time than the automatic answer
  await write(ann, tokens.ann, id);
  // Messages come newest first: Ann's second, the automatic answer, Ann's first, and an older one
  // that is not hers. With a second automatic answer, the newest message would not be Ann's.
  const { messages } = await asAnn('getConversationMessagesQuery', { id, limit: 4 });
  assert.deepEqual(
    messages.items.map(({ author }: { author: string }) => author === ann.id),
    [true, false, true, false],
  );
});

// Has to stay at the end of the file, because Ann cannot sign in afterwards.
test("deletes a user's records with the account, but keeps lists that others use", async () => {
  // Makes the list public first, so that the 'false' at the end shows a change. The value is text,
  // not a boolean.
  const shared = { ...(await record('PlaceCollection', 'list-mum-and-dad')), isPublic: 'true' };
  await fetch(`${backend.address}/test/records/PlaceCollection`, { method: 'POST', body: JSON.stringify(shared) });
  const picture = 'profile-pictures/ann.png';
  const files = await signingClient(backend, 's3', 'ann');
  // Uploads a real file and links it to the profile, to check that deleting the account removes
  // the file too.
  await files.fetch(`${backend.address}/uploads/public/${picture}`, { method: 'PUT', body: 'photo' });
  await asAnn('updateUserMutation', { input: { id: ann.id, profilePicture: 'ann.png' } });
  // Feedback can hold personal data in its text, so it has to go as well.
  await asAnn('createFeedbackMutation', { input: { userId: ann.id, feedback: `${ann.fullName}, ${ann.phone}` } });

  const request = { arguments: JSON.stringify({ id: ann.id, cognitoUsername: 'ann', env: 'DEV' }) };
  await asAnn('deleteUserAccountQuery', request);
  // The token was issued before the deletion, yet it must no longer open the profile. The next
  // line checks that signing in again fails too.
  await assert.rejects(asAnn('getUserProfileQuery', { id: ann.id }), /not authorized/);
  await assert.rejects(accessToken(backend, 'ann'));

  // The user record itself remains, marked as deleted and without the email address.
  const { status, email } = await record('User', ann.id);
  assert.deepEqual([status, email], ['DELETED', undefined]);
  for (const model of ['Bookings', 'Ticket', 'LoyaltyCard', 'Message', 'ConvoLink', 'Feedback']) {
    // Searching the JSON text finds the id in whichever field it occurs, such as the owner, the
    // author or part of another id.
    const left = JSON.stringify(await storedRecords(backend, model));
    assert.equal(left.includes(ann.id), false, model);
  }
  assert.equal((await fetch(`${backend.address}/public/${picture}`)).status, 404);
  // The shared list stays active for its other members, but it is no longer public and Ann is not
  // among its owners.
  const { status: statusOfList, isPublic, owners } = await record('PlaceCollection', 'list-mum-and-dad');
  assert.deepEqual([statusOfList, isPublic, owners.includes('ann')], ['ACTIVE', 'false', false]);
  // A list that nobody else uses is deleted with the account. Its record stays with that status.
  assert.equal((await record('PlaceCollection', 'list-someday')).status, 'DELETED');
});
