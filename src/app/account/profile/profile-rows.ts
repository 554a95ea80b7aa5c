/** A row of the profile that leads to what a user has. */
export interface ProfileRow {
  /** The key of its text, or the text itself. */
  title: string;
  subtitle?: string;
  icon: string;
  /** The badge. What the row leads to resets it, and may look at it first. */
  counter?: string;
  /** Without one it opens the list of notifications. */
  route?: string[];
}

export const profileRows: ProfileRow[] = [
  {
    title: 'PROFILE.MY-BOOKINGS.pageTitle',
    icon: 'calendar-outline',
    counter: 'bookings',
    route: ['/tabs/tabs/account/bookings'],
  },
  {
    title: 'PROFILE.events',
    icon: 'sparkles-outline',
    counter: 'userEvents',
    route: ['/tabs/tabs/account/events'],
  },
  {
    title: 'My Zelk Tickets',
    icon: 'ticket-outline',
    route: ['/tickets'],
  },
  {
    title: 'PROFILE.yourRewards',
    subtitle: 'PROFILE.yourRewardsSub',
    icon: 'gift-outline',
    counter: 'offers',
    route: ['/tabs/tabs/account/offers'],
  },
  {
    title: 'PROFILE.loyalty',
    icon: 'card-outline',
    counter: 'loyaltyPoints',
    route: ['/loyalty'],
  },
  {
    title: 'Saved',
    subtitle: 'Your saved lists',
    icon: 'bookmark-outline',
    route: ['/tabs/tabs/account/saved-items'],
  },
  {
    title: 'Following',
    icon: 'heart-outline',
    counter: 'subscriptions',
    route: ['/subscriptions'],
  },
  {
    title: 'COMMON.chats',
    subtitle: 'PROFILE.chatsSub',
    icon: 'chatbubbles-outline',
    counter: 'messages',
    route: ['/chat'],
  },
  {
    title: 'COMMON.notifications',
    subtitle: 'PROFILE.notificationsSub',
    icon: 'notifications-outline',
    counter: 'notifications',
  },
];
