/**
 * What users may do, by model. A field that isn't here is the backend's own, and so is a model: the operator and the
 * subjects' operations write it, everybody reads it or, when its records have a `userId`, only that user.
 */
export interface Rights {
  /** The fields that users fill in when they create a record, beside those of `change`. Without it, they create none. */
  create?: string;
  /** What a new record starts with, whatever was sent. */
  start?: object;
  /** The fields that its user may write at any time. */
  change?: string;
  /** Its user may delete it. */
  remove?: true;
  /** The fields that others see, and find it by; "*" for all. Without them, the record is its user's alone. */
  others?: string;
  /** Others find the record when they know one of these fields. */
  foundBy?: string;
  /** Others find the record in lists and searches as well when this field says "true". */
  listedIf?: string;
  /** Others who look at its user see it only if they find the record that this field leads to. */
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
