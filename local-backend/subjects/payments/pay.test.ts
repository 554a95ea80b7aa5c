/*
 * Follows one payment through a running backend, from the order through a refused and then a
 * granted confirmation by the card's owner. Orders and saved cards go through the GraphQL
 * operations with Ann's token, while payments go to the plain /payments address. The steps build
 * on each other, since they share one client secret.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { send } from '../../app-documents.ts';
import { accessToken, startForTest } from '../../test-support.ts';
import { ann } from '../users/demo-accounts.ts';

const backend = await startForTest();
const token = await accessToken(backend, 'ann');

/**
 * The year is always the next one, so the card can't expire.
 */
const card = { brand: 'visa', last4: '3220', exp_month: 12, exp_year: new Date().getFullYear() + 1 };

test("a card that needs its owner's confirmation is charged and saved only after it", async () => {
  const clientSecret = await order();
  assert.equal(await pay({ clientSecret, card }), 'requires_action');
  // The refusal also drops the card, which is why a later yes finds nothing to confirm.
  assert.match(await pay({ clientSecret, isOwner: false }), /not confirmed/);
  assert.match(await pay({ clientSecret, isOwner: true }), /not known/, 'a refused card has to be given again');
  assert.equal(await stateOf(clientSecret), 'requires_payment_method');
  assert.ok(!(await savedCards()).includes('3220'));

  // The same client secret works again: only the card was lost, not the payment.
  await pay({ clientSecret, card });
  assert.equal(await pay({ clientSecret, isOwner: true }), 'succeeded');
  assert.equal(await stateOf(clientSecret), 'succeeded');
  assert.ok((await savedCards()).includes('3220'));
});

const user = { userId: ann.id, cognitoUsername: 'ann', env: 'DEV' };

async function order(): Promise<string> {
  const variations = JSON.stringify([{ id: 'event-harbour-lights-festival-sold-4', quantitySelected: 1 }]);
  const text = JSON.stringify({ ...user, stripeCustomerId: 'cus_ann', variations });
  return (await send(backend, 'stripeCreatePaymentIntentQuery', { arguments: text }, token)).client_secret;
}

/**
 * Sends no access token; the client secret alone identifies the payment.
 */
const pay = (payment: object) => ask('', { method: 'POST', body: JSON.stringify(payment) });
const stateOf = (clientSecret: string) => ask(`?${new URLSearchParams({ clientSecret })}`);

interface Answer {
  paymentIntent: { status: string };
  error?: { message: string };
}

/** Returns the status of the payment, or the message of the error. */
async function ask(query: string, request?: RequestInit): Promise<string> {
  const response = await fetch(`${backend.address}/payments${query}`, request);
  const { paymentIntent, error } = (await response.json()) as Answer;
  // The error comes first, since an answer with an error may lack a payment intent. Tests can thus
  // compare one string in either case.
  return error?.message ?? paymentIntent.status;
}

async function savedCards(): Promise<string[]> {
  const input = JSON.stringify({ ...user, customerId: 'cus_ann' });
  const { body } = await send(backend, 'stripeListCustomerPaymentMethodsQuery', { input }, token);
  return JSON.parse(body).map((method: { card: { last4: string } }) => method.card.last4);
}
