import type { PushSubscription } from 'app/api/models/push-subscription';
import type { UserPushToken } from 'app/api/models/user';

const mostPushTokens = 3;

/**
 * Puts this phone first in the user's tokens, and drops the oldest if there are too many. An earlier entry of this
 * phone and its `givenUp` tokens are removed, so that it gets no push twice and takes no other phone's place.
 */
export function withPushToken(
  tokens: UserPushToken[] | null | undefined,
  entry: UserPushToken,
  givenUp: string[],
): UserPushToken[] {
  const others = (tokens ?? []).filter(
    ({ token, device }) => (token !== entry.token || device !== entry.device) && !givenUp.includes(token!),
  );
  return [entry, ...others].slice(0, mostPushTokens);
}

/** Whether the pushes of a card or an event go to exactly the phones that the user has now. */
export function goToPhones(subscriptions: PushSubscription[] | null | undefined, phones: UserPushToken[]): boolean {
  const subscribed = new Set(subscriptions?.map(({ deviceEndpointArn }) => deviceEndpointArn));
  return subscribed.size === phones.length && phones.every(({ endpointArn }) => subscribed.has(endpointArn));
}
