import { overruledFlags, standingOf } from './switches';

const granted = { location: true, notifications: true, calendar: false };
const unknown = { location: null, notifications: null, calendar: false };
const refused = { location: false, notifications: false, calendar: false };

describe('the switches of the settings', () => {
  it.each([
    { flag: true, phone: granted, isOn: true },
    { flag: false, phone: granted, isOn: false },
    { flag: null, phone: granted, isOn: true },
    { flag: undefined, phone: refused, isOn: false },
    { flag: true, phone: refused, isOn: false },
    { flag: true, phone: unknown, isOn: true },
    { flag: null, phone: unknown, isOn: false },
  ])('are on: $isOn, if the record says $flag and the phone says $phone.location', ({ flag, phone, isOn }) => {
    const { allowLocation, allowNotifications } = standingOf({ allowLocation: flag, allowNotifications: flag }, phone);
    expect([allowLocation, allowNotifications]).toEqual([isOn, isOn]);
  });

  it('are on for all e-mails until the user makes a choice; then missing ones are off', () => {
    expect(standingOf({}, granted)).toMatchObject({ transactions: true, offers: true, loyaltyCard: true });
    const chosen = standingOf({ emailSettings: { offers: true, loyaltyCard: null } }, granted);
    expect(chosen).toMatchObject({ transactions: false, offers: true, loyaltyCard: false });
  });

  const allowed = { allowLocation: true, allowNotifications: true };
  it.each([
    {
      why: 'the phone has revoked a permission',
      phone: { ...granted, location: false },
      changes: { allowLocation: null },
    },
    { why: 'the phone’s permission is unknown', phone: { ...granted, location: null }, changes: {} },
    { why: 'the phone allows nothing, so may be new', phone: refused, changes: {} },
    {
      why: 'the user has turned it off',
      user: { ...allowed, allowLocation: false },
      phone: { ...granted, location: false },
      changes: {},
    },
  ])('change the record by $changes if $why', ({ user = allowed, phone, changes }) => {
    expect(overruledFlags(user, phone)).toEqual(changes);
  });
});
