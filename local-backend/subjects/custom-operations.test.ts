/*
 * Sends the app's custom operations to a running backend and checks who may perform them. Each
 * request is sent up to three times with Ann's token: with Ben's details in place of hers, with
 * the environment name in the wrong case, and unchanged. The first two must fail and the last must
 * succeed. The tests share one backend and run in the order of `calls`, so what one operation
 * changes is still there for the next.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { documents } from '../app-documents.ts';
import { accessToken, ask, startForTest, storedRecords } from '../test-support.ts';
import { invitationCode } from './lists/demo.ts';
import { ann, ben } from './users/demo-accounts.ts';

const backend = await startForTest();
const annsToken = await accessToken(backend, 'ann');
// Make Ann a new user, since only new users count as invited friends.
const newAnn = { ...(await storedRecords(backend, 'User')).find(({ id }) => id === ann.id), createdAt: Date.now() };
// Sends the whole record, of which only `createdAt` differs.
await fetch(`${backend.address}/test/records/User`, { method: 'POST', body: JSON.stringify(newAnn) });

const json = (value: object) => JSON.stringify(value);
const device = { token: 'device-1', device: 'ios', endpointArn: 'arn:device-1', parentApp: 'Zelk' };
/**
 * A loyalty card's id consists of the user's id and the publisher's, joined by "#".
 */
const annsCard = `${ann.id}#publisher-night-garden`;
const piano = [{ id: 'event-piano-after-dark-sold-1', quantitySelected: 1, userNames: ['Ann Maree'] }];
const disco = [{ id: 'event-disco-for-beginners-sold-1', quantitySelected: 2 }];
const customer = { userId: ann.id, cognitoUsername: 'ann' };

/** The request of each custom operation, as the app sends it for Ann. */
const calls: [document: string, variables: object][] = [
  ['createNewSNSApplicationEndpointQuery', { deviceType: 'ios', deviceToken: 'device-1', env: 'dev' }],
  ['updatePushTokenQuery', { endpointArn: 'arn:device-1', deviceToken: 'device-1', enabled: true, env: 'dev' }],
  [
    'subscribeToFromQuery',
    { ...customer, parentId: 'venue-foxglove', type: 'ENTITY', subscribe: true, tokens: [device], env: 'DEV' },
  ],
  [
    'toggleUserEventSubscriptionQuery',
    { input: json({ userEventId: `${ann.id}#event-punchlines`, type: 'subscribe', tokens: [device], env: 'dev' }) },
  ],
  [
    'toggleLoyaltyCardSNSQuery',
    { input: json({ id: annsCard, userId: ann.id, pushTokens: [device], active: true, env: 'dev' }) },
  ],
  [
    'incrementCountQuery',
    { input: { id: 'venue-foxglove', field: 'views', type: 'entity', increment: 1, env: 'dev' } },
  ],
  [
    'addViewCountQuery',
    { input: json({ id: ann.id, field: 'placesAddedToListCount', count: 1, table: 'User', env: 'dev' }) },
  ],
  ['addUserToEntityListOwnersQuery', { ...customer, id: 'list-all-the-coffee', code: invitationCode, env: 'DEV' }],
  [
    'claimLoyaltyRewardQuery',
    {
      input: json({
        rewardId: 'reward-any-cocktail-on-the-list-publisher-night-garden',
        user: { id: ann.id, cognitoUsername: 'ann' },
        env: 'dev',
      }),
    },
  ],
  ['fidelRemoveUserCardQuery', { input: json({ cardId: 'card-visa-4242', userId: ann.id, env: 'dev' }) }],
  [
    'registerInvitedSignUpQuery',
    { arguments: json({ invitedUserId: ann.id, inviteeUserId: 'thandi-mokoena', env: 'dev' }) },
  ],
  ['createEventTicketQuery', { arguments: json({ ...customer, variations: piano, env: 'DEV' }) }],
  ['updateEventTicketCounterQuery', { eventId: 'event-punchlines', increment: 1, env: 'DEV' }],
  ['stripeCreateCustomerQuery', { arguments: json({ ...customer, type: 'USER', env: 'DEV' }) }],
  [
    'stripeCreatePaymentIntentQuery',
    { arguments: json({ ...customer, stripeCustomerId: 'cus_ann', variations: json(disco), env: 'DEV' }) },
  ],
  [
    'stripeListCustomerPaymentMethodsQuery',
    { input: json({ customerId: 'cus_ann', type: 'card', cognitoUsername: 'ann', env: 'DEV' }) },
  ],
  ['stripeRemovePaymentMethodQuery', { paymentMethodId: 'pm_visa_0069', env: 'DEV' }],
  ['stripeCreateCustomerSetupIntentQuery', { input: json({ stripeCustomerId: 'cus_ann', env: 'DEV' }) }],
  ['deleteUserAccountQuery', { arguments: json({ id: ann.id, cognitoUsername: 'ann', env: 'DEV' }) }],
];

// The order of the list counts: its last entry deletes Ann's account, so new entries belong before
// it.
for (const [document, variables] of calls) {
  test(`${document} succeeds for Ann, but not for another user or with a wrong environment name`, async () => {
    // As text, the request can be changed by simple replacement, even where an argument is itself
    // JSON inside a string.
    const sent = json(variables);
    // The id is replaced first, as the second step could otherwise change a part of it. `\b`
    // limits that step to the whole word: "cus_ann" stays, because an underscore counts as a
    // letter of the word.
    const asBen = sent.replaceAll(ann.id, ben.id).replaceAll(/\bann\b/g, 'ben');
    // Some requests name no user, such as the one that counts views of a venue. They would be sent
    // unchanged and rightly succeed, so this check is skipped.
    if (asBen !== sent) assert.equal(await succeeds(document, asBen), false, 'it is done for somebody else');
    // Swaps "dev" and "DEV", whichever the operation expects. `\b` keeps "device-1" and
    // "deviceToken" as they are.
    const otherLetters = sent.replace(/\bdev\b/i, (env) => (env === 'dev' ? 'DEV' : 'dev'));
    assert.equal(await succeeds(document, otherLetters), false, 'it takes the other letters');
    // Comes last because success changes the data: once a reward is claimed or an account deleted,
    // a later refusal could have that as its reason.
    assert.equal(await succeeds(document, sent), true);
  });
}

/**
 * Whether the operation succeeded. Operations report a failure in different fields: `errors`, `error`, `statusCode` or
 * `code`.
 */
async function succeeds(document: string, variables: string): Promise<boolean> {
  // The token remains Ann's even if the variables name Ben, which is what makes such a request one
  // for somebody else.
  const { data, errors } = await ask(backend, documents[document], JSON.parse(variables), annsToken);
  if (errors) return false;
  const text = String(Object.values(data)[0]);
  // Some operations answer with plain text, such as "Count Added". Any text that isn't empty
  // counts as success.
  if (!text.startsWith('{')) return Boolean(text);
  // An answer has one of these fields at most in common with the others, so a missing status is
  // taken as 200.
  const { error, statusCode = 200, code = 200 } = JSON.parse(text);
  return !error && statusCode === 200 && code === 200;
}
