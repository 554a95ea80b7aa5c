import { names } from './names';

export const DevicePlatform = { ANDROID: 'android', IOS: 'ios', PWA: 'pwa' } as const;
export type DevicePlatform = (typeof DevicePlatform)[keyof typeof DevicePlatform];

export const RecordStatus = names('ACTIVE', 'INACTIVE', 'PENDING', 'PRIVATE', 'DELETED');
export type RecordStatus = keyof typeof RecordStatus;

/** The kind of record that a user follows. */
export const SubscriptionType = { PLACE: 'ENTITY', PROMOTER: 'PROMOTER', EVENT: 'EVENT' } as const;
export type SubscriptionType = (typeof SubscriptionType)[keyof typeof SubscriptionType];

/** Whether an event takes place on one date ("DEFAULT") or repeats ("REPEAT"). */
export const EventType = names('DEFAULT', 'REPEAT');
export type EventType = keyof typeof EventType;

/** The type of an item, such as a venue ("ENTITY"), a business ("PUBLISHER") or a repeating event ("REPEAT"). */
export const ItemType = names('ENTITY', 'PUBLISHER', 'PROMOTER', 'EVENT', 'ZODODU_LIST', 'REPEAT', 'ARTIST');
export type ItemType = keyof typeof ItemType;

export const AppUserRole = names('USER', 'ADMIN', 'BUSINESS', 'PROMOTER', 'BLOGGER', 'GUEST');
export type AppUserRole = keyof typeof AppUserRole;

export const OfferType = names('OFFER', 'REWARD', 'INTRO_REWARD', 'NEW_CUSTOMER_REWARD');
export type OfferType = keyof typeof OfferType;

export const AwardType = { WINNER: 'WINNER', RUNNER_UP: 'RUNNER UP', SHORT_LIST: 'SHORT LIST' } as const;
export type AwardType = (typeof AwardType)[keyof typeof AwardType];

export const RepeatFrequency = names('DAILY', 'WEEKLY', 'MONTHLY', 'CUSTOM');
export type RepeatFrequency = keyof typeof RepeatFrequency;
