import { randomUUID } from 'node:crypto';
import type { RecordStore, StoredRecord } from '../../record-store.ts';

export interface Push {
  title: string;
  body: string;
  route?: string[];
  extra?: object;
  /** Whether the app receives the push as if the user had tapped it in the phone's notifications. */
  tapped?: boolean;
}

interface Phone {
  token: string;
  device: string;
  endpointArn: string;
}

/** The time after which a push is deleted if the phone hasn't fetched it, in milliseconds. */
const patience = 10 * 60 * 1000;

/** Sends a push to each of the user's phones, except those with pushes turned off. Returns the number of phones. */
export function sendPush(store: RecordStore, userId: unknown, push: Push): number {
  const now = Date.now();
  for (const { id, sentAt } of store.all('SentPush')) {
    if (Number(sentAt) < now - patience) store.remove('SentPush', id);
  }

  const all = (store.get('User', userId)?.pushTokens ?? []) as Phone[];
  const phones = all.filter(({ endpointArn }) => store.get('PushEndpoint', endpointArn)?.enabled !== false);
  for (const { token, device } of phones) {
    const data = device === 'ios' ? dataForIos(push) : dataForAndroid(push);
    store.put('SentPush', { id: randomUUID(), token, sentAt: now, tapped: Boolean(push.tapped), data });
  }
  return phones.length;
}

/** Returns the new pushes for a phone, and deletes them. */
export function takePushes(store: RecordStore, token: string | null): StoredRecord[] {
  const pushes = store.all('SentPush').filter((push) => push.token === token);
  pushes.forEach(({ id }) => store.remove('SentPush', id));
  return pushes;
}

function dataForIos({ title, body, route, extra }: Push): object {
  return { title, body, aps: { route, extra } };
}

function dataForAndroid({ title, body, route, extra }: Push): object {
  return { title, body, route: JSON.stringify(route), extra: JSON.stringify(extra) };
}
