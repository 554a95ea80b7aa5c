/*
 * Registers phones for pushes and switches the notifications of events and loyalty cards. The two
 * toggles take JSON text, load the record, check whose it is, work out the new list of
 * subscriptions, and store it with the record's other fields. They answer with the list as JSON
 * text inside the reply's body, so a client has to parse twice.
 */
import { signedIn } from '../../graphql/access.ts';
import type { Context } from '../../graphql/resolver.ts';
import { actingUser, checkEnvironment, readInput, reply } from '../server-functions.ts';
import { resourceName, subscribe } from './subscriptions.ts';

interface NewEndpoint {
  deviceType: string;
  deviceToken: string;
  env: string;
}

interface EndpointSwitch {
  endpointArn: string;
  enabled: boolean;
  env?: string;
}

interface EventSwitch {
  userEventId: string;
  type: 'subscribe' | 'unsubscribe';
  tokens: { endpointArn: string }[] | null;
}

interface CardSwitch {
  id: string;
  userId: string;
  active: boolean;
  pushTokens: { endpointArn: string }[];
  /**
   * If true, updates only the list of phones. Ignores `active` (notifications on or off), since the user may have
   * changed this on another phone in the meantime.
   */
  updateCheck?: boolean;
}

export const operations = {
  // Stores nothing. The id is derived from the device's type and token, so registering the same
  // phone again gives the same endpoint.
  createNewSNSApplicationEndpoint({ deviceType, deviceToken, env }: NewEndpoint, { user }: Context): string {
    signedIn(user);
    checkEnvironment(env, 'lowerCase');
    return resourceName(`${deviceType} ${deviceToken}`);
  },

  updatePushToken({ endpointArn, enabled, env }: EndpointSwitch, { store, user }: Context): string {
    signedIn(user);
    if (env) checkEnvironment(env, 'lowerCase');
    // sendPush skips a phone only if this record says enabled is false; a phone without a record
    // still receives pushes.
    store.put('PushEndpoint', { id: endpointArn, enabled });
    return endpointArn;
  },

  toggleUserEventSubscription({ input }: { input: string }, { store, user }: Context): string {
    const { userEventId, type, tokens } = readInput<EventSwitch>(input, 'lowerCase');
    const userEvent = store.get('UserEvent', userEventId);
    if (!userEvent) return reply(404, 'You are not going to this event.');
    // The input names no user, so the owner can be checked only after the record has been loaded.
    actingUser(user, { id: userEvent.userId });

    const subscriptionActive = type === 'subscribe';
    const pushSubscriptions = subscriptionActive ? subscribe(userEventId, tokens ?? []) : [];
    store.put('UserEvent', { ...userEvent, subscriptionActive, pushSubscriptions });
    return reply(200, JSON.stringify(pushSubscriptions));
  },

  toggleLoyaltyCardSNS({ input }: { input: string }, { store, user }: Context): string {
    const { id, userId, active, pushTokens, updateCheck } = readInput<CardSwitch>(input, 'lowerCase');
    const card = store.get('LoyaltyCard', id);
    if (!card) return reply(404, 'You have no loyalty card of this business.');
    // The card's id and the user's id arrive separately and needn't belong together, so both the
    // named user and the card's owner are compared with the signed-in user.
    actingUser(user, { id: userId });
    actingUser(user, { id: card.userId });

    // With updateCheck, the stored setting wins: if the card is switched off and active is true,
    // it stays off and the list becomes empty.
    const notificationsEnabled = updateCheck ? card.notificationsEnabled : active;
    const pushSubscriptions = notificationsEnabled ? subscribe(id, pushTokens) : [];
    store.put('LoyaltyCard', { ...card, notificationsEnabled, pushSubscriptions });
    return reply(200, JSON.stringify(pushSubscriptions));
  },
};
