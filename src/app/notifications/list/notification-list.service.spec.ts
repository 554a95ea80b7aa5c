/*
 * Checks that the saved list and the badge numbers stay in step while pushes arrive, are read and
 * are removed. The service's changes run in a queue, and the saved preferences outlive the
 * injected services: one test uses that to imitate a restart, and it is why the preferences are
 * cleared before each test.
 */
import { TestBed } from '@angular/core/testing';
import { preferences } from 'app/core/device/preferences';
import { StoreService } from 'app/core/store/store.service';
import { firstValueFrom } from 'rxjs';
import { NotificationListService } from './notification-list.service';

const push = (body: string) => ({ title: 'News', body, received: '2026-03-01T10:00:00Z', read: false });
const badges = () => TestBed.inject(StoreService).getObject('counterStore');

beforeEach(() => preferences.clear());

it('keeps all pushes that arrive at the same moment, also after a restart', async () => {
  await preferences.setJson('zelk-notifications-list', [{ ...push('Old'), read: true }]);
  const notifications = TestBed.inject(NotificationListService);
  // The queue handles the calls as One, Two, One. The second One replaces the first and moves to
  // the front, so three additions count up to 3, and the cap lowers that to the 2 unread entries;
  // Old is read already.
  await Promise.all(['One', 'Two', 'One'].map((body) => notifications.addNotificationToStore(push(body))));
  expect(badges()).toEqual({ notifications: { count: 2 }, profile: { count: 2 } });

  TestBed.resetTestingModule();
  const list = await firstValueFrom(TestBed.inject(NotificationListService).notificationsList$);
  expect(list.map(({ body }) => body)).toEqual(['One', 'Two', 'Old']);
});

it('doesn’t count the messages of a conversation that was opened', async () => {
  const notifications = TestBed.inject(NotificationListService);
  await notifications.addNotificationToStore({ ...push('Hello'), route: ['chat', 'convo', 'blue'] });
  await notifications.addNotificationToStore(push('News'));
  await notifications.markPageRead(['chat', 'convo', 'blue']);
  const list = await firstValueFrom(notifications.notificationsList$);
  expect(list.filter(({ read }) => !read).map(({ body }) => body)).toEqual(['News']);
  expect(badges()).toEqual({ notifications: { count: 1 }, profile: { count: 1 } });
});

it('lowers the badge when a notification is removed, and clears it with the list', async () => {
  const notifications = TestBed.inject(NotificationListService);
  for (const body of ['One', 'Two', 'Three']) await notifications.addNotificationToStore(push(body));
  await notifications.removeFromStore(push('Two'));
  // The second removal finds nothing, so the list's length and the badge stay as they are.
  await notifications.removeFromStore(push('Two'));
  expect(badges()?.['notifications'].count).toBe(2);

  // Not awaited: the addition is queued ahead of the clearing, which therefore removes Four as
  // well.
  void notifications.addNotificationToStore(push('Four'));
  await notifications.clearStore();
  expect(badges()).toBeNull();
  expect(await preferences.getJson('zelk-notifications-list')).toEqual([]);
});
