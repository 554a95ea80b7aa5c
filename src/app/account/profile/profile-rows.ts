/*
 * Holds the profile's links as plain data: sections of rows, each with its texts, an icon and an
 * action. Nothing here acts until the user taps a row; the list then calls the row's function with
 * the service that does the work. The service is imported as a type only, so the table doesn't
 * load it at runtime.
 */
import type { ProfileActionsService } from './profile-actions.service';

/** A row of the profile. Title and subtitle are translation keys. */
export interface ProfileRow {
  /**
   * Also the key by which the list tracks its rows, so it must be unique within a section.
   */
  title: string;
  subtitle: string;
  /**
   * The name of an Ionic icon, passed to ion-icon as it is.
   */
  icon: string;
  /**
   * The name of the store counter that the row's badge shows. A tap on the row doesn't reset the counter: the page that
   * opens may still need the number, and resets it later.
   */
  counter?: string;
  /** Whether the badge shows the number of friends who have joined, even if it is 0. */
  showsInvited?: true;
  /**
   * Runs on a tap. The service comes in as an argument because the table is built when the module
   * loads, outside an injection context, where inject() would throw.
   */
  open: (actions: ProfileActionsService) => void;
}

/**
 * A heading with its rows. The list tracks sections by title, so two sections must not share one.
 * A row may repeat its section's title, as the notifications row does, because rows are tracked
 * separately.
 */
export interface ProfileSection {
  title: string;
  /** Whether guests see the section, too. */
  forGuests?: true;
  rows: ProfileRow[];
}

/**
 * The order here is the order on the screen. Without a user, the first two sections are hidden,
 * and the ones for sharing and help remain.
 */
export const profileSections: ProfileSection[] = [
  {
    title: 'PROFILE.yourAccount',
    rows: [
      {
        title: 'DISCOVER.COMPONENTS.SEARCH_CARD.share',
        subtitle: 'INVITE.subtitle',
        icon: 'qr-code-outline',
        showsInvited: true,
        // Opens a modal for inviting friends, unlike the row for guests further down, which shares
        // a link directly.
        open: (actions) => actions.openShareModal(),
      },
      {
        title: 'PROFILE.yourRewards',
        subtitle: 'PROFILE.yourRewardsSub',
        icon: 'gift-outline',
        counter: 'offers',
        open: (actions) => actions.goToPage('tabs/tabs/account/offers'),
      },
      {
        title: 'PROFILE.loyalty',
        subtitle: 'PROFILE.loyaltySub',
        icon: 'card-outline',
        counter: 'loyaltyPoints',
        open: (actions) => actions.goToPage('loyalty'),
      },
      {
        title: 'PROFILE.events',
        subtitle: 'PROFILE.eventsSub',
        icon: 'calendar-outline',
        counter: 'userEvents',
        open: (actions) => actions.goToPage('tabs/tabs/account/events'),
      },
      {
        title: 'PROFILE.tickets',
        subtitle: 'PROFILE.ticketsSub',
        icon: 'ticket-outline',
        open: (actions) => actions.goToPage('tickets'),
      },
      {
        title: 'PROFILE.MY-BOOKINGS.pageTitle',
        subtitle: 'PROFILE.bookingsSub',
        icon: 'restaurant-outline',
        counter: 'bookings',
        open: (actions) => actions.goToPage('tabs/tabs/account/bookings'),
      },
      {
        title: 'PROFILE.following',
        subtitle: 'PROFILE.followingSub',
        icon: 'heart-outline',
        counter: 'subscriptions',
        open: (actions) => actions.goToPage('subscriptions'),
      },
      {
        title: 'PROFILE.saved',
        subtitle: 'PROFILE.savedSub',
        icon: 'bookmark-outline',
        open: (actions) => actions.goToPage('tabs/tabs/account/saved-items'),
      },
    ],
  },
  {
    title: 'COMMON.notifications',
    rows: [
      {
        title: 'COMMON.notifications',
        subtitle: 'PROFILE.notificationsSub',
        icon: 'notifications-outline',
        counter: 'notifications',
        // This row opens a modal instead of a page, so goToNotifications resets the counters
        // itself. The `void` drops its promise, since a tap has nothing to wait for.
        open: (actions) => void actions.goToNotifications(),
      },
      {
        title: 'COMMON.chats',
        subtitle: 'PROFILE.chatsSub',
        icon: 'chatbubbles-outline',
        counter: 'messages',
        open: (actions) => actions.goToPage('chat'),
      },
    ],
  },
  {
    title: 'PROFILE.shareLove',
    forGuests: true,
    rows: [
      {
        title: 'PROFILE.share',
        subtitle: 'PROFILE.shareSub',
        icon: 'send-outline',
        // Needs no user record, as the text and the link are the same for everyone, so guests can
        // use it too.
        open: (actions) => actions.share(),
      },
    ],
  },
  {
    title: 'PROFILE.help',
    forGuests: true,
    rows: [
      {
        title: 'PROFILE.feedback',
        subtitle: 'PROFILE.feedbackSub',
        icon: 'chatbox-ellipses-outline',
        open: (actions) => actions.onFeedback(),
      },
      {
        title: 'PROFILE.helpCenter',
        subtitle: 'PROFILE.helpCenterSub',
        icon: 'chatbubble-ellipses-outline',
        open: (actions) => actions.goToPage('help'),
      },
      {
        title: 'DISCOVER.COMPONENTS.SEARCH_CARD.zelkVenueTitle',
        subtitle: 'DISCOVER.COMPONENTS.SEARCH_CARD.zelkVenueMessage',
        icon: 'checkmark-circle-outline',
        open: (actions) => actions.openVenueCriteriaModal(),
      },
    ],
  },
];
