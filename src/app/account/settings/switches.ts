import type { EmailSettings, User } from 'app/api/models/user';

/** Named as the flags of the user's record. */
export type AppSwitch = 'allowNotifications' | 'allowLocation' | 'allowCalendar';
export type EmailSwitch = 'transactions' | 'offers' | 'loyaltyCard';
export type Switch = AppSwitch | EmailSwitch;

/** What the app may do on this phone; null where the phone can't tell. */
export interface PhoneAllows {
  location: boolean | null;
  notifications: boolean | null;
  /** The user allows the calendar for each phone by itself. */
  calendar: boolean;
}

/** Who has never chosen gets all e-mails. */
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
 * Clears the flags of what the phone has stopped allowing. An empty flag follows the phone, so that the switch is on
 * again when the phone allows it again. A phone that allows neither pushes nor location may be new, and not asked yet.
 */
export function overruledFlags(user: User | null, phone: PhoneAllows): Partial<User> {
  const { allowNotifications, allowLocation } = standingOf(user, phone);
  if (!allowNotifications && !allowLocation) return {};
  return {
    ...(user?.allowNotifications && !allowNotifications && { allowNotifications: null }),
    ...(user?.allowLocation && !allowLocation && { allowLocation: null }),
  };
}

/** A flag that was never set follows the phone. */
function isOn(flag: boolean | null | undefined, allowed: boolean | null): boolean {
  return allowed === null ? !!flag : allowed && flag !== false;
}
