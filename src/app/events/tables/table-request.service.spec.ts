/*
 * Runs the real request service against a fake GraphQL client, whose responses each test sets by
 * root field. The tests follow a booking through its steps: confirmation, the look at earlier
 * requests, the check for a table that is left, and the sending. They compare what reached the
 * client, how many questions the user was asked and which toast appeared. The last tests cover
 * timeouts and retries, where the id of the request decides what happens.
 */
import { TestBed } from '@angular/core/testing';
import { GraphqlClient } from 'app/api/graphql-client';
import { waitFor } from 'app/api/retries';
import { LoggerService } from 'app/core/logging/logger.service';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { AttendanceService } from '../attendance/attendance.service';
import { TableRequestService } from './table-request.service';

const sofa = { id: 'sofa', eventId: 'disco', owner: 'club' };
const disco = { id: 'disco' };
/**
 * The sold-out booth comes first, so a check that looked at the wrong table would fail.
 */
const withSofas = (quantityAvailable: number, status = 'ACTIVE') => ({
  status,
  tables: {
    items: [
      { ...sofa, id: 'booth', quantityAvailable: 0 },
      { ...sofa, quantityAvailable },
    ],
  },
});

describe('TableRequestService', () => {
  const presentYesNoAlert = vi.fn<(header: string) => Promise<boolean>>();
  const showToast = vi.fn();
  const addUserToEvent = vi.fn();
  /** The backend's responses, by root field. A string is the message of a failure. */
  let answers: Record<string, unknown>;
  let created: { id: string }[];
  let requests: TableRequestService;

  beforeEach(() => {
    vi.resetAllMocks();
    vi.spyOn(console, 'error').mockReturnValue();
    // Must follow the reset above, which would clear it. The user agrees to every question unless
    // a test says otherwise.
    presentYesNoAlert.mockResolvedValue(true);
    created = [];
    answers = {
      tableRequestsByUserEvent: { items: [] },
      getEvent: withSofas(1),
      createTableBookingRequest: { id: 'new' },
    };
    const send = async (document: string, { input }: { input?: { id: string } }) => {
      // Takes the first word after the first brace, which is the root field: "getEvent" for a
      // query that starts with "{ getEvent(".
      const [, operation] = /{\s*(\w+)/.exec(document)!;
      // Recorded before the response is awaited, so a request counts as received even if its
      // response fails or never comes.
      if (input) created.push(input);
      // A test can set a promise that never settles here to imitate a lost response.
      const answer = await answers[operation];
      if (typeof answer === 'string') throw { errors: [{ message: answer }] };
      return { data: { [operation]: answer } };
    };
    TestBed.configureTestingModule({
      providers: [
        { provide: GraphqlClient, useValue: { send } },
        { provide: LoggerService, useValue: { error: () => undefined } },
        { provide: FeedbackService, useValue: { presentYesNoAlert, showToast } },
        { provide: AttendanceService, useValue: { addUserToEvent } },
      ],
    });
    TestBed.inject(StoreService).setObject('currentUser', { id: 'ann', firstName: 'Ann', cognitoUsername: 'annie' });
    // Each test gets a new service, so no drafts or sent ids carry over from the one before.
    requests = TestBed.inject(TableRequestService);
  });

  afterEach(() => vi.useRealTimers());

  // Its id differs from that of the request being made, so the service asks the second question.
  const earlier = { items: [{ id: 'earlier' }] };
  const failed = 'Something went wrong, please try again shortly';
  const unknown =
    "We lost the connection and can't tell whether your booking was made. Please check your bookings before you try again.";

  it.each([
    { name: 'sends the request after one question', isSent: true, questions: 1 },
    { name: 'sends nothing if the user declines', says: [false], isSent: false, questions: 1 },
    { name: 'asks twice before a second request', known: earlier, isSent: true, questions: 2 },
    {
      name: 'sends no unwanted second request',
      known: earlier,
      says: [true, false],
      isSent: false,
      questions: 2,
    },
    { name: 'sends without knowing earlier requests', known: 'Failed', isSent: true, questions: 1 },
  ])('$name', async ({ known, says = [], isSent, questions }) => {
    answers['tableRequestsByUserEvent'] = known ?? { items: [] };
    // These answers are used up in order before the default of true applies: with true and false,
    // the user agrees to the booking but not to a second request.
    says.forEach((answer) => presentYesNoAlert.mockResolvedValueOnce(answer));

    expect(await requests.createTableBooking(sofa, disco)).toEqual(isSent ? { id: 'new' } : null);
    const request = {
      id: expect.any(String),
      userId: 'ann',
      eventId: 'disco',
      tableId: 'sofa',
      tableBookingRequestTableId: 'sofa',
      status: 'PENDING',
      paid: false,
      amountPaid: 0,
      owners: ['club', 'annie'],
      createdAt: expect.any(Number),
      updatedAt: expect.any(Number),
    };
    // Compares whole objects, so this also shows that the table's other fields, such as the
    // quantity, aren't sent.
    expect(created).toEqual(isSent ? [request] : []);
    expect(presentYesNoAlert).toHaveBeenCalledTimes(questions);
    expect(showToast).toHaveBeenCalledTimes(isSent ? 1 : 0);
    expect(addUserToEvent.mock.calls).toEqual(isSent ? [[disco, { silent: true }]] : []);
  });

  it.each([
    ['another user has taken the table', withSofas(0), 'gone', 'Somebody else has just got this table'],
    ['the table was withdrawn', { tables: { items: [] } }, 'gone', 'This table is not available anymore'],
    ['the event was cancelled', withSofas(1, 'DELETED'), 'gone', 'This table is not available anymore'],
    ["the event's tables can't be loaded", 'Failed', null, 'Something went wrong, please try again shortly'],
  ])('sends nothing if %s', async (_, event, outcome, toast) => {
    answers['getEvent'] = event;
    expect(await requests.createTableBooking(sofa, disco)).toBe(outcome);
    // Only the text of each toast is compared, not its header or duration.
    expect([created, showToast.mock.calls.map(([message]) => message as string)]).toEqual([[], [toast]]);
  });

  it.each([
    { silent: 'tableRequestsByUserEvent', questions: 1, seconds: 15, toast: failed },
    { silent: 'getEvent', questions: 2, seconds: 15, toast: failed },
    { silent: 'createTableBookingRequest', questions: 2, seconds: 30, toast: unknown },
  ])(
    'times out and shows the right toast if $silent gets no response',
    async ({ silent, questions, seconds, toast }) => {
      vi.useFakeTimers();
      // The silent field comes last so that it also replaces the earlier requests when that is the
      // query without a response.
      answers = { ...answers, tableRequestsByUserEvent: earlier, [silent]: new Promise(() => undefined) };
      // The minute that the user takes to answer each alert doesn't count towards the timeout.
      presentYesNoAlert.mockImplementation(() => waitFor(60_000).then(() => true));
      const begun = Date.now();
      let toldAt = 0;
      showToast.mockImplementation(() => (toldAt = Date.now()));
      // Not awaited, because the promise can settle only while the fake clock advances below.
      void requests.createTableBooking(sofa, disco);
      await vi.runAllTimersAsync();
      // For a silent "getEvent", two alerts of 60 seconds and a timeout of 15 make 135 seconds.
      // Sending has twice the limit, hence 150 in the last case.
      expect(toldAt - begun).toBe((60 * questions + seconds) * 1000);

      // If the retry fails as well, the user sees the toast of the first failure again.
      answers = { ...answers, tableRequestsByUserEvent: earlier, getEvent: 'Failed' };
      // The retry now stops at the table check. If the first try got as far as sending, its id is
      // still marked as sent, so the outcome stays unknown even though this attempt sends nothing.
      void requests.createTableBooking(sofa, disco);
      await vi.runAllTimersAsync();
      expect(showToast.mock.calls.map(([message]) => message as string)).toEqual([toast, toast]);
    },
  );

  it('sends the same request on a retry, even if the first try has arrived', async () => {
    answers['createTableBookingRequest'] = 'Failed';
    expect(await requests.createTableBooking(sofa, disco)).toBeNull();
    expect(showToast.mock.lastCall![0]).toBe('Something went wrong, please try again shortly');
    expect(addUserToEvent).not.toHaveBeenCalled();

    // The backend now lists the first try and has no tables left. Since the listed id is the
    // request's own, the service neither asks the second question nor checks for tables.
    answers['tableRequestsByUserEvent'] = { items: [{ id: created[0].id }] };
    answers['getEvent'] = withSofas(0);
    answers['createTableBookingRequest'] = { id: 'new' };
    await requests.createTableBooking(sofa, disco);
    expect(created[1].id).toBe(created[0].id);
    // One confirmation for each of the two tries.
    expect(presentYesNoAlert).toHaveBeenCalledTimes(2);

    // After a success, the next booking gets a new id. That id isn't in the list, so the table
    // check runs again and needs a table that is left.
    answers['getEvent'] = withSofas(1);
    await requests.createTableBooking(sofa, disco);
    expect(created[2].id).not.toBe(created[0].id);
  });
});
