import { randomUUID } from 'node:crypto';
import type { RecordStore, StoredRecord } from '../../record-store.ts';

export interface Push {
  title: string;
  body: string;
  route?: string[];
  extra?: object;
  /** Arrives as if the user had tapped it in the phone's list already. */
  tapped?: boolean;
}

interface Phone {
  token: string;
  device: string;
  endpointArn: string;
}

/** How long a push waits for a phone that doesn't ask. */
const patience = 10 * 60 * 1000;

/** Tells to how many phones the push goes: to all of the user's on which pushes aren't switched off. */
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

/** What has come for a phone since it last asked. */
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
