/*
 * Checks when checkPushEndpoints subscribes the user's phones to a card again. The account has the
 * phones `here` and `tablet`, and each row varies the phones subscribed to the card, the card's
 * switch or the permission. Phones are subscribed again only if notifications are on, permission
 * is granted and the two sets of phones differ.
 */
import { TestBed } from '@angular/core/testing';
import { PermissionsService } from 'app/core/permissions/permissions.service';
import { StoreService } from 'app/core/store/store.service';
import { LoyaltyService } from '../loyalty.service';
import { CardNotificationsService } from './card-notifications.service';

/**
 * `sold` is a phone that the card still knows but the account no longer has. With `tablet` it
 * makes two entries, as many as the account has, so comparing the counts alone would miss the
 * change.
 */
const [here, tablet, sold] = ['here', 'tablet', 'sold'].map((deviceEndpointArn) => ({ deviceEndpointArn }));

it.each([
  { has: 'has added a phone', subscribed: [here], asks: true },
  { has: 'has replaced a phone', subscribed: [sold, tablet], asks: true },
  { has: 'has no subscribed phone yet', subscribed: null, asks: true },
  { has: 'still has the same phones', subscribed: [here, tablet], asks: false },
  { has: 'has turned the notifications off', subscribed: [here], isOn: false, asks: false },
  { has: 'has denied notifications on this phone', subscribed: [here], permission: 'denied', asks: false },
  { has: 'opens the card in a browser', subscribed: [here], permission: null, asks: false },
])(
  'if the user $has, subscribes the phones again: $asks',
  async ({ subscribed, isOn = true, permission = 'granted', asks }) => {
    const changes = { pushSubscriptions: [here, tablet] };
    const toggleNotifications = vi.fn(async () => changes);
    TestBed.configureTestingModule({
      providers: [
        { provide: LoyaltyService, useValue: { toggleNotifications } },
        { provide: PermissionsService, useValue: { checkPermissions: async () => permission } },
      ],
    });
    // The account names the field `endpointArn`, the card's subscriptions `deviceEndpointArn`; the
    // values are what has to match.
    TestBed.inject(StoreService).setObject('currentUser', {
      pushTokens: [{ endpointArn: 'here' }, { endpointArn: 'tablet' }],
    });

    const card = { id: 'ann#bar', notificationsEnabled: isOn, pushSubscriptions: subscribed };
    const answer = await TestBed.inject(CardNotificationsService).checkPushEndpoints(card);
    expect(answer).toBe(asks ? changes : null);
    // Compares the whole list of calls, so a second call would fail the test as well as a wrong
    // argument.
    expect(toggleNotifications.mock.calls).toEqual(asks ? [[true, card, true]] : []);
  },
);
