/*
 * Checks how a user's saved flags and the phone's permissions combine into switches, and which
 * saved flags are cleared when the phone overrules them. The tables run one test per row against
 * pure functions, so no setup is needed and the order of the tests doesn't matter. The phone
 * states below are shared constants; rows that need a variant spread them into a new object
 * instead of changing them.
 */
import { overruledFlags, standingOf } from './switches';

const granted = { location: true, notifications: true, calendar: false };
const unknown = { location: null, notifications: null, calendar: false };
const refused = { location: false, notifications: false, calendar: false };

describe('the switches of the settings', () => {
  it.each([
    { name: 'on if the user and the phone allow it', flag: true, phone: granted, isOn: true },
    { name: 'off if the user has turned them off', flag: false, phone: granted, isOn: false },
    { name: 'on by default if the phone allows it', flag: null, phone: granted, isOn: true },
    { name: 'off by default if the phone refuses', flag: undefined, phone: refused, isOn: false },
    { name: 'off if only the user allows it', flag: true, phone: refused, isOn: false },
    { name: 'on as saved if the phone can’t tell', flag: true, phone: unknown, isOn: true },
    { name: 'off by default if the phone can’t tell', flag: null, phone: unknown, isOn: false },
  ])('are $name', ({ flag, phone, isOn }) => {
    // Both flags get the same value, and each of the three phone states treats location and
    // notifications alike, so one row covers both switches.
    const { allowLocation, allowNotifications } = standingOf({ allowLocation: flag, allowNotifications: flag }, phone);
    expect([allowLocation, allowNotifications]).toEqual([isOn, isOn]);
  });

  it('are on for all e-mails until the user makes a choice; then missing ones are off', () => {
    expect(standingOf({}, granted)).toMatchObject({ transactions: true, offers: true, loyaltyCard: true });
    // Saved e-mail settings replace the defaults as a whole and aren't merged with them. So
    // `transactions`, which is missing here, is off like the null `loyaltyCard`, although both are
    // on by default.
    const chosen = standingOf({ emailSettings: { offers: true, loyaltyCard: null } }, granted);
    expect(chosen).toMatchObject({ transactions: false, offers: true, loyaltyCard: false });
  });

  const allowed = { allowLocation: true, allowNotifications: true };
  it.each([
    {
      effect: 'are reset in the record',
      why: 'the phone has revoked a permission',
      phone: { ...granted, location: false },
      changes: { allowLocation: null },
    },
    {
      effect: 'stay as they are',
      why: 'the phone’s permission is unknown',
      phone: { ...granted, location: null },
      changes: {},
    },
    { effect: 'stay as they are', why: 'the phone allows nothing, so may be new', phone: refused, changes: {} },
    {
      effect: 'stay as they are',
      why: 'the user has turned it off',
      user: { ...allowed, allowLocation: false },
      phone: { ...granted, location: false },
      changes: {},
    },
  ])('$effect if $why', ({ user = allowed, phone, changes }) => {
    // With only location revoked, notifications stay on, so the phone isn't taken for a new one
    // and the location flag becomes null. An unknown permission keeps the saved true, so nothing
    // is overruled.
    expect(overruledFlags(user, phone)).toEqual(changes);
  });
});
