/**
 * What users can do with the records of one model. If a model has no entry in `rights`, users can only read: their own
 * records if the model has the field `userId`, and all records otherwise.
 */
export interface Rights {
  /**
   * The fields that users can set when they create a record, but not change later. If this is missing, users can't
   * create records.
   */
  create?: string;
  /** The initial values of a new record. They replace those that the user sent. */
  start?: object;
  /** The fields that the record's owners can change at any time. */
  change?: string;
  /** Whether the record's owners can delete it. */
  remove?: true;
  /** The fields that other users can see and filter by; "*" for all. If missing, other users can't see any record. */
  others?: string;
  /** The fields by which other users can find a record if they know the exact value, such as a coupon's `code`. */
  foundBy?: string;
  /** A field that must be "true" for other users to find the record in lists and searches. */
  listedIf?: string;
  /**
   * A field that links to another record, such as a membership's link to its list. On a user's profile, other users see
   * the membership only if they can find the list.
   */
  listedWith?: string;
}

export const rights: Record<string, Rights> = {
  Bookings: {
    create: `userId userName userEmail userPhone entityId entityTitle publisher bookingType dateTime dateTimestamp
      dateString timeString people durationInMinutes tableId notes owners`,
    change: 'confirmed',
    remove: true,
    others: 'id dateTime dateTimestamp status confirmed createdAt',
  },
  ClaimedOffer: {
    create: 'userId offerId entityId publisherId',
    start: { type: 'PERK', status: 'ACTIVE', activated: null },
    change: 'status activated ttl',
  },
  ConvoLink: {
    create: 'userId publisherId entityId owners',
    change: 'status',
    remove: true,
  },
  Coupon: {
    others: '*',
    foundBy: 'code',
  },
  Feedback: {
    create: 'userId feedback',
  },
  LoyaltyCard: {
    change: 'status',
  },
  Message: {
    create: 'messageConversationId content author receiver entity status',
  },
  PlaceCollection: {
    create: 'userId owners securityCode city',
    start: { saved: 0, views: 0, shared: 0, likes: 0, score: 0 },
    change: 'title username description headerImg isPublic status',
    others: `id userId username title description headerImg city cities area areas location isPublic status
      dateTime saved views shared likes venueCount score lockCriteria createdAt updatedAt collectionLink users`,
    foundBy: 'id username',
    listedIf: 'isPublic',
  },
  PlaceCollectionEntity: {
    create: 'listId entityId owners',
    change: 'orderIndex usersVisited images',
    remove: true,
    others: 'id listId entityId orderIndex usersVisited images createdAt updatedAt entity list',
  },
  Review: {
    create: 'userId entityId publisherId review scores',
    start: { status: 'ACTIVE', verified: false },
    others: '*',
    foundBy: 'id',
  },
  StripePayment: {
    create: 'userId publisherId intentId type amount currency status metaData ttl',
  },
  TableBookingRequest: {
    create: 'userId eventId tableId tableBookingRequestTableId owners',
    start: { status: 'PENDING', paid: false, amountPaid: 0 },
    remove: true,
  },
  User: {
    create: 'cognitoUsername',
    start: { role: 'USER', blocked: false, points: 0, isInfluencer: 'false' },
    change: `username firstName lastName bio summary dob gender email phone city profilePicture social termsSigned
      inMailingList emailSettings pushTokens allowNotifications allowLocation allowPersonalisation allowCalendar
      appVersion lastLoggedIn`,
    others: `id username role status firstName lastName preferredTitle bio summary city profilePicture social
      isInfluencer placesAddedToListCount createdAt updatedAt lists reviews`,
    foundBy: 'id username',
  },
  UserEvent: {
    create: 'userId userName eventId repeatEventId type title subscriptionArns owners',
    change: 'status subscriptionActive eventDate repeatEventOccurenceId',
    remove: true,
  },
  UserReport: {
    create: 'userId message targetId targetType',
  },
  UserSavedItem: {
    create: 'userId type itemId title image authorId author',
    remove: true,
  },
  UserWishListLink: {
    create: 'userId listId remminderSet',
    remove: true,
    others: '*',
    listedWith: 'list',
  },
};
