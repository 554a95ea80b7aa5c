/*
 * Follows one order through both steps before a payment: `paidOrderContent` turns it into the
 * backend's data, and `paymentRecord` combines that data with the prepared payment. The second
 * half uses the content built in the first, so a change there can break both.
 */
import type { AnyEvent } from 'app/api/models/any-event';
import { noChoice } from '../ticket-choice';
import { type PaidOrder, paidOrderContent, paymentRecord } from './paid-order';

it('paidOrderContent contains the tickets and the buyer, but no amount', () => {
  const date = { id: 'friday', startDate: '2026-05-15T18:00:00.000Z' };
  // The two publisher ids differ on purpose: the content has to take 'harbour' from `publisher`,
  // not 'old'.
  const event = {
    id: 'open-stage',
    type: 'REPEAT',
    publisherId: 'old',
    publisher: { id: 'harbour', currency: { code: 'ZAR' } },
  } as AnyEvent;
  const choice = { ...noChoice, quantitySelected: 1, userNames: ['Ann'] };
  const starter = [{ title: 'Starter', selectedChoice: { title: 'Soup' } }];
  const seat = { ...choice, id: 'seat', description: 'Long', images: ['a'], userAdditionalOptions: [starter] };
  const order = {
    event,
    variations: [seat],
    stripeCustomerId: 'cus',
    connectAccountId: 'acct_harbour',
    applyCoupon: { id: 'pier10' },
    ticketData: { selectedOccurence: date, amountTotalPreFees: 900 },
  } as never as PaidOrder;

  const content = paidOrderContent(order, { id: 'ann', cognitoUsername: 'ann-1' });
  expect(content).toMatchObject({
    type: 'TICKET',
    publisherId: 'harbour',
    currency: '{"code":"ZAR"}',
    repeatEventId: 'open-stage',
    repeatEventOccurenceId: date,
    eventId: 'na',
    tier: null,
    stripeCustomerId: 'cus',
    connectAccountId: 'acct_harbour',
    applyCoupon: { id: 'pier10' },
  });
  // `JSON.stringify` drops properties that are undefined, so the description and the images are
  // gone after parsing.
  expect(JSON.parse(content.variations)).toEqual([
    { ...choice, id: 'seat', userAdditionalOptions: [[{ title: 'Starter', chosenOption: 'Soup' }]] },
  ]);
  // 900 occurs only as `amountTotalPreFees`, so it would reveal an amount that slipped into the
  // content.
  expect(JSON.stringify(content)).not.toContain('900');

  const intent = {
    id: 'pi',
    amount: 1002,
    currency: 'zar',
    status: 'requires_payment_method',
    client_secret: 'secret',
  };
  const record = paymentRecord(intent, content);
  expect(record).toMatchObject({ id: 'pi', intentId: 'pi', amount: 1002, owner: 'ann-1', publisherId: 'na' });
  // `variations` is first because `paymentRecord` puts it before the other details, and
  // `JSON.stringify` keeps that order.
  expect(Object.keys(JSON.parse(record.metaData))[0]).toBe('variations');
  expect(JSON.stringify(record)).not.toContain('secret');
});
