import type { EmailSettings, User } from 'app/api/models/user';

/** The switches that are named like flags of the user's record. */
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
 * Clears the flags whose permission the phone has revoked. A cleared flag follows the phone, so that the switch is on
 * again once the phone grants the permission again. If a phone grants neither pushes nor location, nothing changes:
 * it may be new, and not have asked yet.
 */
export function overruledFlags(user: User | null, phone: PhoneAllows): Partial<User> {
  const { allowNotifications, allowLocation } = standingOf(user, phone);
  if (!allowNotifications && !allowLocation) return {};
  return {
    ...(user?.allowNotifications && !allowNotifications && { allowNotifications: null }),
    ...(user?.allowLocation && !allowLocation && { allowLocation: null }),
  };
}

/** Whether a switch is on. A flag that was never set follows the phone. */
function isOn(flag: boolean | null | undefined, allowed: boolean | null): boolean {
  return allowed === null ? !!flag : allowed && flag !== false;
}
