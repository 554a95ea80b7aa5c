import { setTimeout as wait } from 'node:timers/promises';
import { json, lostConnection, notFound, type Call, type Door, type Reply } from './http.ts';
import type { RecordStore } from './record-store.ts';
import { targetOf } from './sign-in/user-pool.ts';

/** A failure or delay for the next requests, set by `POST /test/next`. */
interface Trouble {
  /**
   * "error" responds with an error. "drop" closes the connection without processing the request. "lost" processes the
   * request, but sends no response. "late" processes the request and delays the response.
   */
  answer: 'error' | 'drop' | 'late' | 'lost';
  /** The requests that fail or wait, such as "getUser", "SignUp" or "confirmCardPayment". Default: all requests. */
  operation?: string;
  times?: number;
  /** The error's message. For sign-in requests, this is also the error's name, such as "LimitExceededException". */
  message?: string;
  milliseconds?: number;
}

/**
 * Adds `/test`, with which tests cause failures and access the stored data:
 * - `POST /test/next` makes the next requests fail or wait, as described in its body (a `Trouble`),
 * - `GET /test/calls` counts the requests of each operation,
 * - `GET /test/records/<model>` lists the records of a model,
 * - `POST /test/records/<model>` stores a record without checking access rights,
 * - `POST /test/reset` restores the demo data.
 */
export function withTestSwitches(doors: Record<string, Door>, store: RecordStore, reseed: () => Promise<void>) {
  let troubles: Required<Trouble>[] = [];
  let calls: Record<string, number> = {};

  const test: Door = async ({ method, path, body }) => {
    const [, , action, model] = path.split('/');
    switch (action) {
      case 'next':
        troubles.push({
          operation: '',
          times: 1,
          message: 'Failed for a test',
          milliseconds: 1000,
          ...JSON.parse(body.toString()),
        });
        return json({});
      case 'calls':
        return json(calls);
      case 'records':
        return json(method === 'POST' ? store.put(model, JSON.parse(body.toString())) : store.all(model));
      case 'reset':
        troubles = [];
        calls = {};
        await reseed();
        return json({});
      default:
        return notFound;
    }
  };

  return {
    ...doors,
    test,
    graphql: watched(doors.graphql),
    idp: watched(doors.idp),
    identity: watched(doors.identity),
    payments: watched(doors.payments),
    'card-linking': watched(doors['card-linking']),
  };

  function watched(door: Door): Door {
    return async (call) => {
      const operation = operationOf(call);
      calls[operation] = (calls[operation] ?? 0) + 1;
      const trouble = troubles.find((next) => next.times > 0 && ['', operation].includes(next.operation));
      if (!trouble) return door(call);

      trouble.times--;
      if (trouble.answer === 'drop') return lostConnection;
      if (trouble.answer === 'error') return failure(call, trouble.message);
      const reply = await door(call);
      if (trouble.answer === 'lost') return lostConnection;
      await wait(trouble.milliseconds);
      return reply;
    };
  }
}

/** Operation names for the requests to the payment and card-linking services, which have no names of their own. */
const providerCalls: Record<string, string> = {
  'GET /payments/client.js': 'Stripe',
  'GET /payments': 'retrievePaymentIntent',
  'POST /payments': 'confirmCardPayment',
  'GET /card-linking/form.js': 'Fidel',
  'POST /card-linking': 'linkCard',
};

function operationOf(call: Call): string {
  if (requestLine(call) in providerCalls) return providerCalls[requestLine(call)];
  if (!call.path.startsWith('/graphql')) return targetOf(call);
  const [, rootField = ''] = /{\s*(\w+)/.exec(JSON.parse(call.body.toString()).query) ?? [];
  return rootField;
}

const requestLine = ({ method, path }: Call) => `${method} ${path}`;

function failure(call: Call, message: string): Reply {
  if (call.path.startsWith('/graphql')) return json({ data: null, errors: [{ message }] });
  if (requestLine(call) in providerCalls) return json({ error: { message } }, 400);
  return json({ __type: message, message }, 400);
}
