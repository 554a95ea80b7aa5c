/**
 * All modals by selector. Code opens a modal by its selector, without importing its class. So the download of one
 * feature doesn't contain the code of other features, and there are no circular imports.
 */
export const modals = {
  'app-signup': () => import('app/auth/sign-up/sign-up.page').then((m) => m.SignUpPage),
  'app-feedback-form': () =>
    import('app/account/feedback/app-feedback-form.modal').then((m) => m.AppFeedbackFormComponent),
  'edit-profile': () => import('app/account/edit-profile/edit-profile.modal').then((m) => m.EditProfileComponent),
  'help-article-modal': () => import('app/account/help/help-article.modal').then((m) => m.HelpArticleModalComponent),
  'profile-completion-modal': () =>
    import('app/account/completion/profile-completion.modal').then((m) => m.ProfileCompletionModalComponent),
  'share-signup-modal': () => import('app/account/invite/share-signup.modal').then((m) => m.ShareSignupModalComponent),
  'user-city-selector': () =>
    import('app/account/home-city/user-city-selector.modal').then((m) => m.UserCitySelectorComponent),
  'zelk-venue-criteria': () =>
    import('app/account/venue-criteria/zelk-venue-criteria.modal').then((m) => m.ZelkVenueCriteriaComponent),
  'calendar-modal': () => import('app/shared/modals/calendar.modal').then((m) => m.CalendarModal),
  'image-gallery': () => import('app/shared/media/image-gallery.modal').then((m) => m.ImageGalleryComponent),
  'zelk-explainer-modal': () =>
    import('app/shared/carousel/explainer.modal').then((m) => m.ZelkExplainerModalComponent),
  'zelk-update-notification-modal': () =>
    import('app/shared/modals/app-update.modal').then((m) => m.ZelkUpdateNotificationModal),
  'country-code-modal': () =>
    import('app/auth/country-codes/country-code.modal').then((m) => m.CountryCodeModalComponent),
  // The value is a function, so the import starts only when a caller invokes it. With a bare
  // `import(...)` as the value, loading this map would start the download of every modal at once.
  // The key needs no quotes because it is a valid identifier, whereas names with a hyphen, such as
  // `booking-summary`, must be quoted. Callers use the exact same string in both cases.
  booking: () => import('app/bookings/request/booking.modal').then((m) => m.BookingComponent),
  'booking-system-modal': () =>
    import('app/bookings/tables/booking-system.modal').then((m) => m.BookingSystemModalComponent),
  'booking-summary': () =>
    import('app/bookings/my-bookings/booking-summary.modal').then((m) => m.BookingSummaryComponent),
  // `import()` resolves to the module with all its exports, and `then` picks the one class from
  // it. So `modals.offer()` gives a promise of `OfferModalComponent` itself, and a caller can
  // treat all entries alike without knowing the names of their exports. If the class is renamed in
  // its module, the compiler reports the property access here.
  offer: () => import('app/offers/details/offer.modal').then((m) => m.OfferModalComponent),
  'offers-list-modal': () => import('app/offers/list/offers-list.modal').then((m) => m.OffersListModalComponent),
  'user-offer-page': () => import('app/offers/claimed/user-offer.page').then((m) => m.UserOfferPage),
  'card-link-tut-modal': () =>
    import('app/loyalty/link-card/card-link-tut.modal').then((m) => m.CardLinkTutModalComponent),
  'loyalty-tiers-modal': () =>
    import('app/loyalty/card-page/tiers/loyalty-tiers.modal').then((m) => m.LoyaltyTiersModalComponent),
  'reward-guide-modal': () =>
    import('app/loyalty/card-page/guide/reward-guide.modal').then((m) => m.RewardGuideModalComponent),
  'transaction-details-modal': () =>
    import('app/loyalty/transactions/details/transaction-details.modal').then(
      (m) => m.TransactionDetailsModalComponent,
    ),
  'virtual-loyalty-card-modal': () =>
    import('app/loyalty/announcements/member-card/virtual-loyalty-card.modal').then(
      (m) => m.VirtualLoyaltyCardModalComponent,
    ),
  'reward-gift-modal': () =>
    import('app/loyalty/announcements/gift/reward-gift.modal').then((m) => m.RewardGiftModalComponent),
  'reward-points-modal': () =>
    import('app/loyalty/announcements/points/reward-points.modal').then((m) => m.RewardPointsModalComponent),
  'buy-tickets': () => import('app/tickets/buy/buy-tickets.modal').then((m) => m.BuyTicketsComponent),
  'zelk-additional-options-select': () =>
    import('app/tickets/buy-choices/additional-options.modal').then((m) => m.AdditionalOptionsSelectComponent),
  'day-plan-list-modal': () => import('app/lists/day-plan/day-plan-list.modal').then((m) => m.DayPlanListModal),
  'influencer-saved-places': () =>
    import('app/lists/public-list/influencer-saved-places.page').then((m) => m.InfluencerSavedPlacesPage),
  'user-list-modal': () => import('app/lists/picker/user-list.modal').then((m) => m.UserListModalComponent),
  'venue-search-modal': () =>
    import('app/lists/saved-places/search/venue-search.modal').then((m) => m.VenueSearchModalComponent),
  'zelkfluencer-search': () =>
    import('app/lists/influencers/search/zelkfluencer-search.modal').then((m) => m.ZelkfluencerSearchComponent),
  'open-hours-modal': () => import('app/shared/hours/open-hours.modal').then((m) => m.OpenHoursModalComponent),
  // The path has to stay a literal string in each entry. The bundler reads it at build time to
  // find the module and split it off, so a path put together at run time from the selector
  // couldn't replace this list. The taxi modal below comes from the same folder, but has its own
  // module and therefore its own import.
  directions: () => import('app/location/directions/directions.modal').then((m) => m.DirectionsComponent),
  'taxi-modal': () => import('app/location/directions/taxi.modal').then((m) => m.TaxiModalComponent),
  'contact-modal': () => import('app/shared/contact/contact.modal').then((m) => m.ContactModalComponent),
  // A repeated call is cheap: the browser evaluates a module once, so a second call gives a new
  // promise of the same class without running the module again. No entry catches errors. If the
  // download fails, for example because the phone is offline, the promise rejects, and the code
  // that called the loader has to deal with it.
  notifications: () => import('app/notifications/list/notifications.modal').then((m) => m.NotificationsComponent),
  'broadcast-modal': () =>
    import('app/notifications/push-modals/broadcast.modal').then((m) => m.BroadcastModalComponent),
  'push-transaction-modal': () =>
    import('app/notifications/push-modals/push-transaction.modal').then((m) => m.PushTransactionModalComponent),
  'turn-notifications-on-modal': () =>
    import('app/notifications/push-modals/turn-notifications-on.modal').then(
      (m) => m.TurnNotificationsOnModalComponent,
    ),
  'update-modal': () => import('app/events/updates/update.modal').then((m) => m.UpdateModalComponent),
  // The two entries after this one resolve to the same class, `FeatureModalComponent`, under
  // different selectors. So a selector leads to one class, but a class doesn't always lead back to
  // one selector: code that has to tell such modals apart must compare the keys. A new key must
  // differ from all the others, since TypeScript rejects an object literal that has the same key
  // twice.
  message: () => import('app/notifications/chat/first-message/message.modal').then((m) => m.MessageModalComponent),
  'entity-feature-modal': () => import('app/shared/features/feature.modal').then((m) => m.FeatureModalComponent),
  'event-feature-modal': () => import('app/shared/features/feature.modal').then((m) => m.FeatureModalComponent),
  'event-invite-modal': () =>
    import('app/my-events/invite/event-invite.modal').then((m) => m.EventInviteModalComponent),
  'highlight-modal': () =>
    import('app/organisers/artist/highlights/highlight.modal').then((m) => m.HighlightModalComponent),
  'channels-modal': () => import('app/organisers/artist/channels/channels.modal').then((m) => m.ChannelsModalComponent),
  'event-list': () => import('app/organisers/programme/event-list.modal').then((m) => m.EventListComponent),
  'repeat-events-list': () =>
    import('app/organisers/programme/repeat-events-list.modal').then((m) => m.RepeatEventsListComponent),
  'sponsor-modal': () => import('app/events/sponsors/sponsor.modal').then((m) => m.SponsorModalComponent),
  'tables-modal': () => import('app/events/tables/tables.modal').then((m) => m.TablesModalComponent),
  'timeline-modal': () => import('app/events/line-up/timeline.modal').then((m) => m.TimelineModalComponent),
  'timeline-item-modal': () =>
    import('app/events/line-up/timeline-item.modal').then((m) => m.TimelineItemModalComponent),
  'zelk-verified-review-modal': () =>
    import('app/venue/verified-review/verified-review.modal').then((m) => m.ZelkVerifiedReviewModalComponent),
  'zelk-customer-safety-modal': () =>
    import('app/venue/safety/customer-safety.modal').then((m) => m.CustomerSafetyModalComponent),
  'faq-modal': () => import('app/shared/modals/faq.modal').then((m) => m.FaqModalComponent),
  'features-modal': () => import('app/shared/modals/features.modal').then((m) => m.FeaturesModalComponent),
  'list-modal': () => import('app/shared/modals/list.modal').then((m) => m.ListModalComponent),
  'options-modal': () => import('app/shared/modals/options.modal').then((m) => m.OptionsModalComponent),
  'report-modal': () => import('app/notifications/reports/report.modal').then((m) => m.ReportModalComponent),
  'report-a-bug-modal': () =>
    import('app/notifications/reports/report-a-bug.modal').then((m) => m.ReportABugModalComponent),
  'add-review': () => import('app/venue/reviews/add-review.modal').then((m) => m.AddReviewComponent),
  'review-modal': () => import('app/venue/reviews/review.modal').then((m) => m.ReviewModalComponent),
  'between-friends-search-modal': () =>
    import('app/discover/modals/between-friends-search.modal').then((m) => m.BetweenFriendsSearchModalComponent),
  'plan-your-day-guide': () =>
    import('app/discover/modals/plan-your-day-guide.modal').then((m) => m.PlanYourDayGuideComponent),
  'zelk-mailing-list-modal': () =>
    import('app/discover/modals/mailing-list.modal').then((m) => m.ZelkMailingListModalComponent),
  'search-filter-modal': () =>
    import('app/search/search-filter-modal/search-filter.modal').then((m) => m.SearchFilterModalComponent),
  'category-search': () =>
    import('app/search/category-search/category-search.modal').then((m) => m.CategorySearchComponent),
  'locations-list': () =>
    import('app/location/locations-list/locations-list.modal').then((m) => m.LocationsListComponent),
  'event-summary': () => import('app/places/map/event-summary.modal').then((m) => m.EventSummaryComponent),
  'menu-page': () => import('app/venue/menus/menu.page').then((m) => m.MenuPage),
  'menu-modal': () => import('app/venue/menus/menu-item.modal').then((m) => m.MenuItemModal),
  // The map has no type annotation, so TypeScript infers the exact keys, and `keyof typeof modals`
  // is the union of all selectors. An annotation such as `Record<string, ...>` would accept any
  // misspelt selector. Classes from `.page` files, like this one, are loaded in the same way as
  // those from `.modal` files: an entry only needs a module that exports the class. A static
  // import of one of these modules at the top would put its code into the same download as this
  // map.
  search: () => import('app/search/search-page/search.page').then((m) => m.SearchPage),
};
