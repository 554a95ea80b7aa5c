import { TestBed } from '@angular/core/testing';
import { ActionSheetController } from '@ionic/angular/action-sheet-controller';
import { type LocalNotification, localNotifications } from 'app/core/device/local-notifications';
import { LoggerService } from 'app/core/logging/logger.service';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { Subject } from 'rxjs';
import { PageOpenerService } from '../page/page-opener.service';
import { LocalPushService } from './local-push.service';
import type { LocalNotificationExtra, Reminder } from './reminder';

const lineUp = { route: ['event', 'jazz', 'DEFAULT'], params: { feature: 'timeline' } };

describe('LocalPushService', () => {
  const feedback = { showToast: vi.fn(), closeModals: vi.fn() };
  const pages = { open: vi.fn(), isOnView: vi.fn() };
  const sheet = vi.fn();
  let phone: { shown$: Subject<unknown>; tapped$: Subject<unknown> };
  let pending: LocalNotification[];
  let reminders: LocalPushService;

  beforeEach(() => {
    vi.resetAllMocks();
    pending = [];
    phone = { shown$: new Subject(), tapped$: new Subject() };
    Object.assign(localNotifications, phone, {
      schedule: async (notification: LocalNotification) => pending.push(notification) > 0,
      isPending: async (id: number) => pending.some((notification) => notification.id === id),
      cancel: async (id: number) => (pending = pending.filter((notification) => notification.id !== id)),
    });
    TestBed.configureTestingModule({
      providers: [
        { provide: FeedbackService, useValue: feedback },
        { provide: PageOpenerService, useValue: pages },
        { provide: LoggerService, useValue: { log: () => undefined, error: () => undefined } },
        { provide: ActionSheetController, useValue: { create: sheet } },
      ],
    });
    reminders = TestBed.inject(LocalPushService);
  });

  const reminder = (id: string): Reminder => ({ id, title: 'Jazz', body: 'Tomorrow', at: new Date(), extra: lineUp });

  it('schedules a reminder once, confirms it each time, and cancels only that reminder', async () => {
    expect(await reminders.scheduleNotification(reminder('event-1'), true)).toBe(true);
    expect(await reminders.scheduleNotification(reminder('event-1'), true)).toBe(true);
    expect(await reminders.scheduleNotification(reminder('event-2'))).toBe(true);
    expect(pending.map(({ extra }) => extra)).toEqual([lineUp, lineUp]);
    expect(feedback.showToast).toHaveBeenCalledTimes(2);

    await reminders.cancelNotification('event-1');
    expect(await reminders.isAlreadyPending('event-1')).toBe(false);
    expect(await reminders.isAlreadyPending('event-2')).toBe(true);
  });

  it.each([
    ['the phone refuses a reminder', () => Promise.reject(new Error('Refused'))],
    ['the user has not allowed reminders', () => Promise.resolve(false)],
  ])('shows no confirmation if %s', async (_, schedule) => {
    localNotifications.schedule = schedule;
    expect(await reminders.scheduleNotification(reminder('event-1'), true)).toBe(false);
    expect(feedback.showToast).not.toHaveBeenCalled();
  });

  it('schedules a reminder for the time that the user chooses, and none without a choice', async () => {
    const choices = [undefined, 1];
    sheet.mockImplementation(async ({ buttons }: { buttons: { data: unknown }[] }) => ({
      present: async () => undefined,
      onDidDismiss: async () => ({ data: buttons[choices.shift() ?? -1]?.data }),
    }));
    const ask = () =>
      reminders.scheduleNotificationAtSpecifiedTime('jazz', 'Jazz', new Date('2026-03-05T20:00'), ['event']);

    await ask();
    expect(pending).toEqual([]);
    await ask();
    expect(pending[0]).toMatchObject({ body: 'is happening in 1 hour', at: new Date('2026-03-05T19:00') });
  });

  it.each<{
    what: string;
    extra?: LocalNotificationExtra | null;
    opened?: unknown[];
    offers?: number;
    isOnView?: boolean;
  }>([
    { what: 'a line-up', extra: lineUp, opened: [lineUp.route, lineUp.params, 'reminder'] },
    { what: 'a booking', extra: { route: 'account' }, opened: [['account'], undefined, 'reminder'] },
    {
      what: 'an offer',
      extra: { route: ['subscriptions'], action: 'ADD_COUNTER:REWARD' },
      opened: [['subscriptions'], undefined, 'reminder'],
      offers: 1,
    },
    { what: 'a page that is already open', extra: lineUp, isOnView: true },
    { what: 'an event without a route', extra: { type: 'event', id: 'jazz' } },
    { what: 'no page', extra: null },
  ])('after a tap on a reminder, opens its page if necessary: $what', async ({ extra, opened, offers, isOnView }) => {
    pages.isOnView.mockReturnValue(isOnView);
    phone.tapped$.next({ title: 'Jazz', body: 'Tomorrow', extra });
    await vi.waitFor(() => expect(pages.open.mock.calls).toEqual(opened ? [opened] : []));
    expect(feedback.closeModals).toHaveBeenCalledTimes(opened ? 1 : 0);
    expect(TestBed.inject(StoreService).getObject('counterStore')?.['offers']?.count).toBe(offers);
  });

  it('shows a toast whose button opens the same page as a tap on the reminder', () => {
    phone.shown$.next({ title: 'Zelk Reminder', body: 'Jazz is starting', extra: lineUp });
    expect(feedback.showToast).toHaveBeenCalledWith('Jazz is starting', {
      header: 'Zelk Reminder',
      route: lineUp.route,
      queryParams: lineUp.params,
    });
  });
});
