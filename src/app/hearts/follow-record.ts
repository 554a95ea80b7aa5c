import { RecordStatus, SubscriptionType } from 'app/api/enums/app-enums';
import type { Entity } from 'app/api/models/entity';
import type { User } from 'app/api/models/user';
import { type VenueOrPromoter, isPromoter } from 'app/core/utils/helpers/venue-or-promoter';

export const followType = (followed: VenueOrPromoter): SubscriptionType =>
  isPromoter(followed) ? SubscriptionType.PROMOTER : SubscriptionType.PLACE;

/**
 * The id of a user's follow, made from the user's id and the type and id of the venue or promoter. It is unique, since
 * a user follows each venue or promoter only once.
 */
export function getSubscriberId(userId: string, type: SubscriptionType, followedId: string): string {
  return `${userId}${type[0]}${followedId}`;
}

/** The key under which the store saves the details of a follow, in memory and on the device. */
export const followSlot = (subscriberId: string) => `follow-${subscriberId}` as const;

/**
 * A temporary record for a venue or promoter that the user has just followed. The user's list shows it until the
 * backend has created the real record.
 */
export function newFollow(user: User, followed: VenueOrPromoter, type: SubscriptionType) {
  const now = Date.now();
  const { id, title, images, logo } = followed as Entity;
  const isVenue = type === SubscriptionType.PLACE;
  return {
    id: getSubscriberId(user.id!, type, id!),
    userId: user.id,
    entityId: isVenue ? id : 'na',
    publisherId: isVenue ? 'na' : id,
    subscriptionArn: null,
    subscriptionArns: [],
    type,
    status: RecordStatus.PENDING,
    createdAt: now,
    updatedAt: now,
    notificationsEnabled: true,
    publisher: null,
    entity: isVenue ? { id, title, images, logo } : null,
    user: { id: user.id },
    hasLoyaltyCard: false,
    hasReviewed: false,
    events: [],
    bookings: null,
    offers: null,
    userClaimedOffers: null,
    repeatEventListTitle: null,
    repeatEvents: null,
    fresh: null,
    updates: null,
  };
}
