/*
 * Tests the notifications switch of one event against a fake backend that keeps a single user
 * event. A test chooses how the backend answers a switch request, then compares the position of
 * the switch with the requests sent and the toasts shown. The GraphQL client, the route and the
 * feedback service are replaced, while the store and the event services are the real ones. The
 * switch can be used only after open has run, which creates the service and waits until the event
 * has been read.
 */
import { TestBed } from '@angular/core/testing';
import { ActivatedRoute, convertToParamMap } from '@angular/router';
import { GraphqlClient } from 'app/api/graphql-client';
import type { UserEvent } from 'app/api/models/user-event';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { MyEventsService } from '../my-events.service';
import { EventNotifications } from './event-notifications.service';
import { ShownEvent } from './shown-event.service';

const id = 'ann#jazz';
const phones = [{ endpointArn: 'news', deviceEndpointArn: 'phone' }];

describe('EventNotifications', () => {
  const showToast = vi.fn<(message: string) => void>();
  /** The user's event as the backend has it. */
  let record: UserEvent;
  // How the backend answers a switch request: given saves the change and confirms it, lost saves
  // it but throws instead of answering, refused saves nothing and answers with status 500.
  let answerToSwitch: 'given' | 'lost' | 'refused';
  let asked: string[];
  let notifications: EventNotifications;

  const send = async (document: string, { input }: { input?: string }) => {
    // Takes the first word after an opening brace, which is the name of the requested field, and
    // chooses the answer by it.
    const [, field] = /{\s*(\w+)/.exec(document)!;
    if (field === 'getUserEvent') return { data: { [field]: { ...record } } };
    if (field !== 'toggleUserEventSubscription') return { data: { [field]: null } };
    const { type } = JSON.parse(input!) as { type: string };
    asked.push(type);
    // Returns before the record changes, so that a later read still finds the old position. The
    // refusal is a normal response with the status inside a JSON string, not an exception.
    if (answerToSwitch === 'refused') return { data: { [field]: '{"statusCode":500,"body":"Not now"}' } };
    const isOn = type === 'subscribe';
    record = { ...record, subscriptionActive: isOn, pushSubscriptions: isOn ? phones : [] };
    // Throws only after the record has changed: the request fails, yet the next getUserEvent finds
    // the new position.
    if (answerToSwitch === 'lost') throw new Error('Network Error');
    const body = JSON.stringify(record.pushSubscriptions);
    return { data: { [field]: JSON.stringify({ statusCode: 200, body }) } };
  };

  async function open(userEvent: UserEvent): Promise<void> {
    record = { id, event: { id: 'jazz', title: 'Jazz' }, ...userEvent };
    notifications = TestBed.inject(EventNotifications);
    await vi.waitFor(() => expect(TestBed.inject(ShownEvent).isRead()).toBe(true));
    // Runs pending effects, so that the observable made from signals in the service's constructor
    // can emit before the test goes on.
    TestBed.tick();
  }

  beforeEach(() => {
    vi.clearAllMocks();
    vi.spyOn(console, 'error').mockReturnValue();
    [asked, answerToSwitch] = [[], 'given'];
    TestBed.configureTestingModule({
      providers: [
        EventNotifications,
        ShownEvent,
        { provide: ActivatedRoute, useValue: { snapshot: { paramMap: convertToParamMap({ id }) } } },
        { provide: FeedbackService, useValue: { showToast } },
        { provide: GraphqlClient, useValue: { send } },
      ],
    });
    TestBed.inject(StoreService).setKey('authenticated', true);
    TestBed.inject(StoreService).setObject('currentUser', { id: 'ann' });
  });

  it.each([
    { which: 'are on, on another phone', subscriptionActive: true, pushSubscriptions: phones, asks: 'unsubscribe' },
    { which: 'are on, but reach no phone', subscriptionActive: true, pushSubscriptions: [], asks: 'unsubscribe' },
    { which: 'are off', subscriptionActive: false, pushSubscriptions: [], asks: 'subscribe' },
  ])('sends only "$asks" on a double tap if notifications $which', async ({ which, asks, ...userEvent }) => {
    await open(userEvent);
    const wanted = !userEvent.subscriptionActive;
    // Not awaited, so that the next line sees the switch while its request is still running.
    const first = notifications.switch(wanted);
    expect([notifications.areOn(), notifications.isSwitching()]).toEqual([wanted, true]);
    // The second tap wants the opposite, but returns early because the first is still running. If
    // notifications were on, wanted is false, so asked holds just "unsubscribe" and the switch
    // ends up off.
    await Promise.all([first, notifications.switch(!wanted)]);
    expect(asked, which).toEqual([asks]);
    expect([notifications.areOn(), notifications.isSwitching()]).toEqual([wanted, false]);
    expect(showToast).not.toHaveBeenCalled();
  });

  it('turns the switch back with a toast if the backend refuses, but not if only the response was lost', async () => {
    await open({ subscriptionActive: true });
    answerToSwitch = 'refused';
    await notifications.switch(false);
    // The event loaded after the refusal is still on, which differs from the wanted position, so
    // the toast appears.
    expect(notifications.areOn()).toBe(true);
    expect(showToast).toHaveBeenCalledExactlyOnceWith(
      "We couldn't change your notifications. Try again shortly.",
      expect.anything(),
    );

    answerToSwitch = 'lost';
    await notifications.switch(false);
    expect(notifications.areOn()).toBe(false);
    // The mock isn't cleared since the refusal, so a count of one means that the lost response
    // added no toast.
    expect(showToast).toHaveBeenCalledOnce();
  });

  it('turns notifications on for new phones once, and only after the user has accepted the invitation', async () => {
    const events = TestBed.inject(MyEventsService);
    // Replaced before open creates the service, whose constructor subscribes and may call this
    // method as soon as the event is read.
    const renew = vi.spyOn(events, 'activeNotificationsForNewUser').mockResolvedValue();
    await open({ status: 'PENDING' });
    expect(renew).not.toHaveBeenCalled();
    await events.updateUserEvent(TestBed.inject(ShownEvent).ownEvent()!, { status: 'ACTIVE' });
    TestBed.tick();
    // A further read of the event must not lead to a second call, since the service reacts only to
    // the first time that the event is active.
    await events.getUserEvent(id);
    TestBed.tick();
    expect(renew).toHaveBeenCalledOnce();
  });
});
