/*
 * Maps HTTP requests to the payment functions. The script's path is matched first, whatever the
 * method; after that the method alone decides, and anything but POST or GET gets notFound.
 */
import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { json, notFound, type Door } from '../../http.ts';
import type { RecordStore } from '../../record-store.ts';
import type { Accounts } from '../../sign-in/accounts.ts';
import { pay, readPayment, type Payment } from './pay.ts';

/** Simulates the payment provider: serves its script, pays on `POST` and returns a payment's status on `GET`. */
export function paymentDoor(store: RecordStore, accounts: Accounts): Door {
  return ({ method, path, query, body }) => {
    if (path === '/payments/client.js') return { headers: { 'content-type': 'text/javascript' }, body: client() };
    if (method === 'POST') return json(pay(store, accounts, JSON.parse(body.toString()) as Payment));
    // Without a clientSecret in the query, the lookup matches no payment's string secret and the
    // answer is an error object.
    return method === 'GET' ? json(readPayment(store, query.get('clientSecret'))) : notFound;
  };
}

/**
 * Reads the script again for each request, so edits show without a restart.
 */
const client = () => readFileSync(join(import.meta.dirname, 'client.js'), 'utf8');
