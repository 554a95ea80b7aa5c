import type { Context } from '../../graphql/resolver.ts';
import { removeUpload } from '../../media/uploads.ts';
import type { RecordStore } from '../../record-store.ts';
import type { Account } from '../../sign-in/accounts.ts';
import { leaveList, ownersOf } from '../lists/operations.ts';
import { claimOf } from '../offers/claim-of.ts';
import { actingUser, readInput, reply } from '../server-functions.ts';

interface Invitation {
  /** The user who has just signed up. */
  invitedUserId: string;
  /** The user who sent the invitation, despite the field's name. */
  inviteeUserId: string;
}

const day = 24 * 3600 * 1000;

/**
 * The models whose records are deleted together with the user's account. Lists aren't among them, since other members
 * may use them.
 */
const personalRecords = [
  'Bookings',
  'CardTransactions',
  'ClaimedOffer',
  'ConvoLink',
  'Feedback',
  'LoyaltyCard',
  'Review',
  'StripePayment',
  'Subscriber',
  'TableBookingRequest',
  'Ticket',
  'UserEvent',
  'UserReport',
  'UserSavedItem',
  'UserWishListLink',
];

export const operations = {
  registerInvitedSignUp({ arguments: text }: { arguments: string }, { store, user }: Context): string {
    const { invitedUserId, inviteeUserId: inviterId } = readInput<Invitation>(text, 'lowerCase');
    actingUser(user, { id: invitedUserId });
    const inviter = store.get('User', inviterId);
    if (!inviter || inviterId === invitedUserId) return reply(404, 'Nobody has sent this invitation.');
    const joined = Number(store.get('User', invitedUserId)?.createdAt ?? 0);
    if (joined < Date.now() - day) return reply(409, 'This account was there before the invitation.');

    const invitedUsers = (inviter.invitedUsers ?? []) as string[];
    if (!invitedUsers.includes(invitedUserId)) {
      store.put('User', { ...inviter, invitedUsers: [...invitedUsers, invitedUserId] });
      for (const perk of store.all('SpecialOffer')) {
        const isReached = perk.type === 'SHARE' && perk.sharePointsRequiredForAccess === invitedUsers.length + 1;
        if (isReached) store.put('ClaimedOffer', claimOf(perk, inviter, Date.now()));
      }
    }
    return reply(200, 'Invitation counted');
  },

  deleteUserAccount({ arguments: text }: { arguments: string }, { store, accounts, user }: Context): string {
    const { id, cognitoUsername } = readInput<{ id: string; cognitoUsername: string }>(text, 'upperCase');
    const account = actingUser(user, { id, username: cognitoUsername });
    store.transaction(() => {
      for (const model of personalRecords) {
        const own = store.all(model).filter(({ userId }) => userId === id);
        own.forEach((record) => store.remove(model, record.id));
      }
      const messages = store.all('Message').filter(({ author, receiver }) => author === id || receiver === id);
      messages.forEach((message) => store.remove('Message', message.id));
      leaveLists(store, account);
      removeUpload(store, `profile-pictures/${store.get('User', id)?.profilePicture}`);
      store.put('User', { id, status: 'DELETED', updatedAt: Date.now() });
      accounts.delete(account);
    });
    return reply(200, 'Account deleted');
  },
};

/**
 * Removes the user from all lists. A list that the user created is deleted if it has no other members. Otherwise, it
 * becomes private, since the app lets only a list's creator make it private later.
 */
function leaveLists(store: RecordStore, { id, username }: Account): void {
  const lists = store.all('PlaceCollection').filter((list) => ownersOf(list).includes(username));
  lists.forEach((list) => leaveList(store, list.id, username));
  for (const list of store.all('PlaceCollection').filter(({ userId }) => userId === id)) {
    store.put('PlaceCollection', {
      ...list,
      ...(ownersOf(list).length ? { isPublic: 'false' } : { status: 'DELETED' }),
    });
  }
}
