import type { EmailSettings, User } from 'app/api/models/user';

/** The switches for permissions. Each has the same name as its field in the user's record. */
export type AppSwitch = 'allowNotifications' | 'allowLocation' | 'allowCalendar';
export type EmailSwitch = 'transactions' | 'offers' | 'loyaltyCard';
export type Switch = AppSwitch | EmailSwitch;

/** The phone's permissions. Null if a permission is unknown. */
export interface PhoneAllows {
  location: boolean | null;
  notifications: boolean | null;
  /** Whether the app may use the calendar. The user allows this separately on each phone. */
  calendar: boolean;
}

/** The e-mail settings of a user who has never changed them. */
export const allEmails: EmailSettings = {
  transactions: true,
  offers: true,
  loyaltyCard: true,
  eventInvites: true,
  marketing: true,
};

export const isEmailSwitch = (name: Switch): name is EmailSwitch => name in allEmails;

export function standingOf(user: User | null, phone: PhoneAllows): Record<Switch, boolean> {
  const emails = user?.emailSettings ?? allEmails;
  return {
    allowNotifications: isOn(user?.allowNotifications, phone.notifications),
    allowLocation: isOn(user?.allowLocation, phone.location),
    allowCalendar: phone.calendar,
    transactions: !!emails.transactions,
    offers: !!emails.offers,
    loyaltyCard: !!emails.loyaltyCard,
  };
}

/**
 * Returns null for each setting that the user has turned on, but that the phone no longer permits. Saved in the user's
 * record, null means that the setting follows the phone's permission.
 */
export function overruledFlags(user: User | null, phone: PhoneAllows): Partial<User> {
  const { allowNotifications, allowLocation } = standingOf(user, phone);
  // If notifications and location are both off, this may be a new phone that hasn't asked for the permissions yet:
  // change nothing.
  if (!allowNotifications && !allowLocation) return {};
  return {
    ...(user?.allowNotifications && !allowNotifications && { allowNotifications: null }),
    ...(user?.allowLocation && !allowLocation && { allowLocation: null }),
  };
}

/** Whether a switch is on. Unless the user has turned it off, it follows the phone's permission. */
function isOn(flag: boolean | null | undefined, allowed: boolean | null): boolean {
  return allowed === null ? !!flag : allowed && flag !== false;
}
