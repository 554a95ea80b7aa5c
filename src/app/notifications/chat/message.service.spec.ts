/*
 * Tests `MessageService` with the real store and a fake `GraphqlClient`. The first tests answer by
 * operation name and look at what was sent and which toast appeared. Those for the list of
 * conversations hold back the responses instead, so that a test decides when and in which order
 * they arrive.
 */
import { TestBed } from '@angular/core/testing';
import { GraphqlClient } from 'app/api/graphql-client';
import type { Entity } from 'app/api/models/entity';
import { rollbar } from 'app/core/logging/rollbar';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { MessageService } from './message.service';
import type { CounterpartKind } from './new-conversation';

const venue = { id: 'bar', publisherId: 'house', publisher: { cognitoUsername: 'landlord' } };
/**
 * Has no `cognitoUsername`, so the conversation's second owner comes from `owner`.
 */
const promoter = { id: 'band', owner: 'drummer' };

describe('MessageService', () => {
  const toast = vi.fn();
  let answers: Record<string, unknown>;
  // The variables of the latest request for each operation, by the operation's name.
  let sent: Record<string, Record<string, unknown>>;
  let store: StoreService;
  let messages: MessageService;

  beforeEach(() => {
    // Must come before the spies below, since it would undo their `mockReturnValue`.
    vi.resetAllMocks();
    vi.spyOn(console, 'error').mockReturnValue();
    vi.spyOn(console, 'log').mockReturnValue();
    answers = { createConvoLink: { id: 'new' }, createMessage: { id: 'first' }, updateConvoLink: {} };
    sent = {};
    localStorage.clear();
    const send = async (document: string, variables: { input?: Record<string, unknown> }) => {
      // Takes the first word after the first opening brace, such as `createMessage`, as the
      // operation.
      const [, operation] = /{\s*(\w+)/.exec(document)!;
      sent[operation] = variables.input ?? variables;
      if (answers[operation] === 'fail') throw { errors: [{ message: 'Failed' }] };
      return { data: answers };
    };
    TestBed.configureTestingModule({
      providers: [
        { provide: GraphqlClient, useValue: { send } },
        { provide: rollbar, useValue: {} },
        { provide: FeedbackService, useValue: { showToast: toast } },
      ],
    });
    store = TestBed.inject(StoreService);
    store.setObject('currentUser', { id: 'ann', cognitoUsername: 'annie' });
    messages = TestBed.inject(MessageService);
  });

  it.each<{ kind?: CounterpartKind; to?: object; id: string; receiver: string; entity: string; owner: string }>([
    { kind: 'PUBLISHER', to: venue, id: 'ann-bar', receiver: 'house', entity: 'bar', owner: 'landlord' },
    { kind: 'PROMOTER', to: promoter, id: 'ann-p-band', receiver: 'band', entity: 'na', owner: 'drummer' },
    { id: 'ann-zelkadmin', receiver: 'publisher-zelk-trovane', entity: 'na', owner: 'zelk-trovane' },
  ])('creates the conversation $id for a first message', async ({ kind, to, id, receiver, entity, owner }) => {
    const message = await messages.onSendMessage(to as Entity, 'Hello', kind);
    // `onSendMessage` resolves before the message is sent. The toast marks the end, and only then
    // is `sent` complete.
    await vi.waitFor(() => expect(toast).toHaveBeenCalledWith('Message Sent!', expect.anything()));

    const owners = ['annie', owner];
    expect(sent['createConvoLink']).toMatchObject({
      id,
      userId: 'ann',
      publisherId: receiver,
      entityId: entity,
      owners,
    });
    // The id is made before the request, so the message returned to the caller and the one sent
    // must have the same id.
    expect(sent['createMessage']).toMatchObject({
      id: message!.id,
      messageConversationId: id,
      author: 'ann',
      receiver,
      entity,
      owners,
    });
  });

  it.each(['createMessage', 'createConvoLink'])('shows "Not sent yet" when %s fails', async (failing) => {
    answers[failing] = 'fail';
    await messages.onSendVediRezidMessage('Hello');
    // Compares the whole list of toasts, so an additional "Message Sent!" would fail the test.
    await vi.waitFor(() =>
      expect(toast.mock.calls.map(([text]) => text as string)).toEqual(['Not sent yet. We keep trying.']),
    );
  });

  it('sends nothing for a guest, and shows a toast', async () => {
    store.setObject('currentUser', null);

    expect(await messages.onSendVediRezidMessage('Hello')).toBeUndefined();
    expect(sent).toEqual({});
    expect(toast).toHaveBeenCalledWith('You must be logged in to send messages!');
  });

  describe('list of conversations', () => {
    /**
     * One function per request: `answer[0](page)` responds to the first request with this page, `answer[0]()` lets it
     * fail.
     */
    let answer: ((page?: { ids: string[]; nextToken?: string }) => Promise<void>)[];
    const shown = () => store.getList('userChat')?.items.map(({ id }) => id);
    const read = (nextToken?: string) => void messages.getUserConversations(nextToken);
    // A timeout runs after the pending promise callbacks, so the service has reached its next
    // request or finished by then.
    const settled = () => new Promise((resolve) => setTimeout(resolve));

    beforeEach(async () => {
      answer = [];
      // Replaces the `send` from the outer `beforeEach`, so `answers` and `sent` play no part in
      // these tests.
      vi.spyOn(TestBed.inject(GraphqlClient), 'send').mockImplementation(
        () =>
          new Promise((resolve, reject) => {
            answer.push((page) => {
              const conversations = { items: page?.ids.map((id) => ({ id })), nextToken: page?.nextToken ?? null };
              if (page) resolve({ data: { getUser: { conversations } } });
              else reject({ errors: [{ message: 'Failed' }] });
              // Lets a test await the service's handling of the response, not just the response.
              return settled() as Promise<void>;
            });
          }),
      );
      read();
      await settled();
    });

    it('stays visible while it reloads, and then starts again from the new first page', async () => {
      await answer[0]({ ids: ['a', 'b'], nextToken: 'more' });
      read('more');
      await settled();
      read();
      await settled();
      read('more');
      await settled();
      // The requests are the first page, "more" and the first page again. The last `read('more')`
      // sends nothing, because a request is still running.
      expect(answer.length).toBe(3);
      // Without a `nextToken`, the screen doesn't request more.
      expect(store.getList('userChat')).toEqual({ items: [{ id: 'a' }, { id: 'b' }], nextToken: null });
      await answer[2]({ ids: ['b', 'a'], nextToken: 'more' });
      // The answer to the older request for "more" comes last and is dropped. Otherwise "c" would
      // be appended to the new first page.
      await answer[1]({ ids: ['c'] });
      expect(shown()).toEqual(['b', 'a']);

      read('more');
      await settled();
      await answer[3]({ ids: ['c'] });
      expect(store.getList('userChat')).toEqual({ items: [{ id: 'b' }, { id: 'a' }, { id: 'c' }], nextToken: null });
    });

    it('keeps its items and sets an error on a failure, and clears the error on the next try', async () => {
      await answer[0]();
      expect(store.getList('userChat')).toEqual({ items: [], nextToken: null, error: 'ERROR' });
      read();
      await settled();
      // With no items to keep, the retry sets the list back to null, which removes the error.
      expect(store.getList('userChat')).toBeNull();
      await answer[1]({ ids: ['a'], nextToken: 'more' });

      read('more');
      await settled();
      await answer[2]();
      // The token "more" survives the failure, so the same page can be requested again.
      expect(store.getList('userChat')).toEqual({ items: [{ id: 'a' }], nextToken: 'more', error: 'ERROR' });
      read('more');
      await settled();
      await answer[3]({ ids: ['b'] });
      expect(store.getList('userChat')).toEqual({ items: [{ id: 'a' }, { id: 'b' }], nextToken: null });
    });

    it('ignores responses from before a deletion or before another user signed in', async () => {
      await answer[0]({ ids: ['a', 'b'] });
      read();
      await settled();
      store.removeFromList('userChat', { id: 'a' });
      // The list shrank from 2 items to 1 during the request, so the service drops this response,
      // which still contains "a", and sends a third request.
      await answer[1]({ ids: ['a', 'b'] });
      expect(shown()).toEqual(['b']);
      store.setList('userChat', null);
      store.setObject('currentUser', { id: 'ben' });
      // Answers that third request, which was made for "ann". The current user is now "ben", so
      // the list stays empty.
      await answer[2]({ ids: ['b'] });
      expect(shown()).toBeUndefined();
    });
  });
});
