import type { PushSubscription } from 'app/api/models/push-subscription';
import type { UserPushToken } from 'app/api/models/user';

const mostPushTokens = 3;

/**
 * The newest phone comes first; one too many pushes out the oldest. No phone stands there twice, or rings twice, and
 * what it has `givenUp` takes no other phone's place.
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

/** Whether the news of a card or an event go to the phones that their user has now, and to no other. */
export function goToPhones(subscriptions: PushSubscription[] | null | undefined, phones: UserPushToken[]): boolean {
  const subscribed = new Set(subscriptions?.map(({ deviceEndpointArn }) => deviceEndpointArn));
  return subscribed.size === phones.length && phones.every(({ endpointArn }) => subscribed.has(endpointArn));
}
