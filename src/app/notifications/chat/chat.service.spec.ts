/*
 * Runs the chat services against a small backend in memory, which takes the place of
 * `GraphqlClient`. Requests pass through `send`, which adds the faults that a test has queued in
 * `troubles`. Time is faked, so waiting periods pass only when a test advances the clock.
 * `startApp` creates new services but leaves `localStorage` alone, which is how a test restarts
 * the app.
 */
import { TestBed } from '@angular/core/testing';
import { GraphqlClient } from 'app/api/graphql-client';
import type { Message } from 'app/api/models/conversation';
import { networkFailure } from 'app/api/reach';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { ChatService } from './chat.service';
import { MessageListService } from './conversation/message-list.service';
import { Outbox } from './outbox';

/** A fault of a request: it never arrives ("dropped"), its response is lost ("lost"), or the response is delayed. */
type Trouble = 'dropped' | 'lost' | Promise<void>;

interface Variables {
  id: string;
  input: Message;
  nextToken?: string;
}

describe('conversation', () => {
  const feedback = { showToast: vi.fn(), whileLoading: (_: null, work: () => unknown) => work() };
  // The newest message comes first, as in the backend's pages; `shown` and `stored` give the
  // oldest first.
  let messages: Message[];
  let exists: boolean;
  // The faults for the next requests of each operation, in order. Once they are used up, requests
  // succeed.
  let troubles: Record<string, Trouble[]>;
  let isOffline: boolean;
  let chat: ChatService;
  let outbox: Outbox;
  let list: MessageListService;

  const backend: Record<string, (variables: Variables) => unknown> = {
    // The token is the id of a page's last message, so new messages don't shift the following
    // page. Of 30 messages, the first page has 20 and the second, after the 20th, has 10 and a
    // null token. Without a token, `findIndex` returns -1, and the page starts at 0.
    getConvoLink({ nextToken }) {
      const start = messages.findIndex(({ id }) => id === nextToken) + 1;
      const items = messages.slice(start, start + 20);
      const hasMore = messages.length > start + 20;
      return exists && { id: 'talk', messages: { items, nextToken: hasMore ? items.at(-1)!.id : null } };
    },
    getMessage: ({ id }) => messages.find((message) => message.id === id),
    updateConvoLink: ({ input }) => input,
    // A second request with the same id is refused, so repeating a request whose response was lost
    // can't store the message twice.
    createMessage({ input }) {
      if (messages.some(({ id }) => id === input.id)) throw { errors: [{ message: 'The conditional request failed' }] };
      messages = [input, ...messages];
      return input;
    },
    deleteConvoLink({ input }) {
      if (!exists) throw { errors: [{ message: 'The conditional request failed' }] };
      exists = false;
      return input;
    },
  };

  // A dropped request fails before the backend runs, a lost response only afterwards, when the
  // change has been made. While offline, no queued fault is used up.
  async function send(document: string, variables: Variables) {
    if (isOffline) throw networkFailure;
    const [, operation] = /{\s*(\w+)/.exec(document)!;
    const trouble = troubles[operation]?.shift();
    if (trouble === 'dropped') throw networkFailure;
    const answer = backend[operation](variables) || null;
    if (trouble === 'lost') throw networkFailure;
    // The answer was put together before this wait, so a delayed response lacks whatever arrives
    // in the meantime.
    await trouble;
    return { data: { [operation]: answer } };
  }

  const talk = { id: 'talk', createdAt: 1 };
  const write = (content: string) =>
    outbox.send({ messageConversationId: 'talk', content, author: 'ann', owners: [] }, talk);
  const shown = () => list.rows().map(({ message, state }) => [message.content, state]);
  // The content also serves as the id, so a test must not use the same content twice.
  const answerWith = (content: string) =>
    (messages = [{ id: content, content, createdAt: Date.now(), author: 'bar' }, ...messages]);

  const stored = () => messages.map(({ content }) => content).reverse();

  /** Restarts the app; the data saved on the phone stays. */
  function startApp(user = 'ann'): void {
    TestBed.resetTestingModule().configureTestingModule({
      providers: [
        MessageListService,
        { provide: GraphqlClient, useValue: { send } },
        { provide: FeedbackService, useValue: feedback },
      ],
    });
    TestBed.inject(StoreService).setObject('currentUser', { id: user });
    chat = TestBed.inject(ChatService);
    outbox = TestBed.inject(Outbox);
    list = TestBed.inject(MessageListService);
    list.begin(talk);
  }

  beforeEach(() => {
    // This must come before `console.error` is silenced, since it would undo that as well.
    vi.resetAllMocks();
    vi.useFakeTimers({ now: 1000 });
    vi.spyOn(console, 'error').mockReturnValue();
    [messages, exists, troubles, isOffline] = [[], true, {}, false];
    // Without this, `startApp` would find the unsent messages of the previous test.
    localStorage.clear();
    startApp();
  });

  afterEach(() => vi.useRealTimers());

  it('shows a message once if it arrives but the response is lost', async () => {
    troubles['createMessage'] = ['lost', 'lost'];
    troubles['getMessage'] = ['dropped'];
    const sent = write('Hello');
    expect(shown()).toEqual([['Hello', 'sending']]);
    // The clock stands still until the timers run, so awaiting `sent` before this could hang.
    await vi.runAllTimersAsync();
    await sent;
    expect(shown()).toEqual([['Hello', 'sent']]);
    await list.readNewest();
    expect(shown()).toEqual([['Hello', undefined]]);
    // The list could hide a duplicate, so the backend's messages are counted too.
    expect(messages.length).toBe(1);
  });

  it('sends messages written offline once and in order, even if the app restarts before the response', async () => {
    isOffline = true;
    void write('We are late,');
    void write('please keep the table!');
    await vi.advanceTimersByTimeAsync(5000);
    expect(shown()).toEqual([
      ['We are late,', 'waiting'],
      ['please keep the table!', 'waiting'],
    ]);

    // Tapping a message that is already waiting must neither send it twice nor change the order.
    void outbox.sendAgain(list.rows()[0].message);
    await vi.advanceTimersByTimeAsync(5000);
    isOffline = false;
    troubles = { createMessage: ['lost', 'lost'], getMessage: ['dropped'] };
    await vi.advanceTimersByTimeAsync(12_000);
    // The second message is held back while the app can't tell whether the first has arrived. The
    // restart happens in exactly this state.
    expect(stored()).toEqual(['We are late,']);
    startApp();
    await vi.advanceTimersByTimeAsync(5000);
    expect(stored()).toEqual(['We are late,', 'please keep the table!']);
    await list.readNewest();
    expect(shown()).toEqual([
      ['We are late,', undefined],
      ['please keep the table!', undefined],
    ]);
  });

  it('after an hour offline, lets the user remove a message or send it, once even on a double tap', async () => {
    isOffline = true;
    void write('We are late');
    void write('Bring cake');
    await vi.advanceTimersByTimeAsync(60_000);
    // This moves the clock on by an hour without running any timers, as if the app had been
    // asleep.
    vi.setSystemTime(Date.now() + 3_600_000);
    isOffline = false;
    startApp();
    await vi.advanceTimersByTimeAsync(60_000);
    expect(shown()).toEqual([
      ['We are late', 'failed'],
      ['Bring cake', 'failed'],
    ]);

    const [late, cake] = list.rows();
    outbox.remove(late.message);
    // Both calls start before either has finished, like a double tap. The message keeps its id,
    // but its `createdAt` becomes the time of this sending.
    await Promise.all([outbox.sendAgain(cake.message), outbox.sendAgain(cake.message)]);
    expect(messages.map(({ id, createdAt }) => [id, createdAt])).toEqual([[cake.message.id, Date.now()]]);
    startApp();
    expect(outbox.unsent()).toEqual([]);
  });

  it('neither sends nor keeps unsent messages once another user is signed in', async () => {
    isOffline = true;
    void write('We are late');
    await vi.advanceTimersByTimeAsync(5000);
    isOffline = false;
    startApp('ben');
    await vi.advanceTimersByTimeAsync(60_000);
    expect([stored(), outbox.unsent()]).toEqual([[], []]);
    // Searching the whole storage as text finds a leftover under any key.
    expect(JSON.stringify(localStorage)).not.toContain('We are late');
  });

  it('shows every message after a delayed response that lacks the newest ones', async () => {
    let letGo!: () => void;
    answerWith('Good evening');
    troubles['getConvoLink'] = [new Promise((resolve) => (letGo = resolve))];
    const read = list.readNewest();
    // Gives the request time to reach the backend, so that its answer contains “Good evening”
    // alone. The steps of 10 ms also give the messages different times: 1000, 1010 and 1020.
    await vi.advanceTimersByTimeAsync(10);
    answerWith('Still there?');
    await vi.advanceTimersByTimeAsync(10);
    await write('Hello');
    const nextRead = list.readNewest();
    letGo();
    await read;
    // The late response lacks “Hello”, which must stay visible all the same. “Still there?” comes
    // with the next read.
    expect(shown().map(([content]) => content)).toEqual(['Good evening', 'Hello']);
    await nextRead;
    expect(shown().map(([content]) => content)).toEqual(['Good evening', 'Still there?', 'Hello']);
  });

  it('loads older messages without a gap, even if more than a page of new ones arrives meanwhile', async () => {
    const answerOften = (from: number) => {
      for (let index = from; index < from + 30; index++) answerWith(`${index}`);
    };
    answerOften(0);
    await list.readNewest();
    let letGo!: () => void;
    troubles['getConvoLink'] = [new Promise((resolve) => (letGo = resolve))];
    // This asks for the page after message 10, that is 9 to 0, with a null token. Meanwhile, 30 to
    // 59 arrive, and the newest page is 59 to 40. The next older page then has 39 to 20. When the
    // late page comes in last, its null token must not pass for the end of the list.
    const late = list.readOlder();
    answerOften(30);
    await list.readNewest();
    await list.readOlder();
    letGo();
    await late;
    await list.readOlder();
    expect(shown().map(([content]) => content)).toEqual(Array.from({ length: 60 }, (_, index) => `${index}`));
  });

  // To the app, a lost request and a lost response look the same; whether the conversation still
  // exists tells them apart. If that can't be found out either, the conversation counts as not
  // deleted.
  it.each<{ what: string; trouble: Record<string, Trouble[]>; isGone: boolean }>([
    { what: 'the request succeeds', trouble: {}, isGone: true },
    { what: 'the response is lost', trouble: { deleteConvoLink: ['lost'] }, isGone: true },
    { what: 'the request is lost', trouble: { deleteConvoLink: ['dropped'] }, isGone: false },
    {
      what: 'there is no connection',
      trouble: { deleteConvoLink: ['dropped'], getConvoLink: ['dropped'] },
      isGone: false,
    },
  ])('deleteConvo resolves to $isGone when $what', async ({ trouble, isGone }) => {
    const store = TestBed.inject(StoreService);
    store.setList('userChat', { items: [{ id: 'talk' }, { id: 'other' }], nextToken: null });
    troubles = trouble;
    expect(await chat.deleteConvo({ id: 'talk' })).toBe(isGone);
    expect(store.getList('userChat')!.items.length).toBe(isGone ? 1 : 2);
    expect(feedback.showToast).toHaveBeenCalledTimes(isGone ? 0 : 1);
  });
});
