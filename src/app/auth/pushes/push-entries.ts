import type { PushSubscription } from 'app/api/models/push-subscription';
import type { UserPushToken } from 'app/api/models/user';

const mostPushTokens = 3;

/**
 * Puts this phone first in the user's list of push tokens. Removes its earlier entries, also those with its former
 * tokens (`givenUp`), to leave room for the user's other phones. If the list is too long, drops the oldest entries.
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

/** Whether the pushes of a loyalty card or an event are sent to exactly those phones that the user has now. */
export function goToPhones(subscriptions: PushSubscription[] | null | undefined, phones: UserPushToken[]): boolean {
  const subscribed = new Set(subscriptions?.map(({ deviceEndpointArn }) => deviceEndpointArn));
  return subscribed.size === phones.length && phones.every(({ endpointArn }) => subscribed.has(endpointArn));
}
