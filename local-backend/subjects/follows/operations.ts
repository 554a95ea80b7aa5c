/*
 * Follows or unfollows a venue or promoter for the acting user. The record's id combines user,
 * type letter and target, so following again updates the same record instead of adding one.
 */
import type { Context } from '../../graphql/resolver.ts';
import { subscribe } from '../push/subscriptions.ts';
import { actingUser, checkEnvironment } from '../server-functions.ts';

interface Follow {
  parentId: string;
  type: 'ENTITY' | 'PROMOTER';
  subscribe: boolean;
  onlySNS?: boolean;
  userId: string;
  cognitoUsername: string;
  tokens?: { endpointArn: string }[];
  env: string;
}

export const operations = {
  subscribeToFrom(follow: Follow, { store, user }: Context): string {
    const { id: userId } = actingUser(user, { id: follow.userId, username: follow.cognitoUsername });
    checkEnvironment(follow.env, 'upperCase');
    const isVenue = follow.type === 'ENTITY';
    const id = `${userId}${isVenue ? 'E' : 'P'}${follow.parentId}`;
    const existing = store.get('Subscriber', id);
    const now = Date.now();

    if (!follow.subscribe) {
      // Unfollowing what was never followed succeeds and stores nothing.
      if (!existing) return answer(200, { id, status: 'INACTIVE' });
      // With `onlySNS` the user keeps following and only notifications end.
      const status = follow.onlySNS ? existing.status : 'INACTIVE';
      // Unsubscribe only the devices in the request. All others keep their notifications.
      const ended = follow.tokens?.map(({ endpointArn }) => endpointArn) ?? [];
      const subscriptionArns = (existing.subscriptionArns as string[]).filter((arn) => !ended.includes(arn));
      const changed = { ...existing, status, notificationsEnabled: false, subscriptionArns, updatedAt: now };
      return answer(200, store.put('Subscriber', changed));
    }
    // Checked only when following, so that a follow can still be ended after its venue or promoter
    // is gone.
    if (!store.get(isVenue ? 'Entity' : 'Publisher', follow.parentId)) return answer(404);
    // `createdAt` stands before `...existing`, so a renewed follow keeps its first date. The
    // fields after it replace the old values.
    return answer(
      200,
      store.put('Subscriber', {
        createdAt: now,
        ...existing,
        id,
        userId,
        type: follow.type,
        entityId: isVenue ? follow.parentId : 'na',
        publisherId: isVenue ? 'na' : follow.parentId,
        status: 'ACTIVE',
        notificationsEnabled: true,
        subscriptionArns: subscribe(id, follow.tokens ?? []).map(({ endpointArn }) => endpointArn),
        updatedAt: now,
      }),
    );
  },
};

/**
 * JSON leaves out undefined `data`, so a 404 becomes `{"statusCode":404}`.
 */
function answer(statusCode: number, data?: object): string {
  return JSON.stringify({ statusCode, data });
}
