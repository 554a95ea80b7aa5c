/*
 * Checks that a page of older messages is dropped if the newest page has replaced the list during
 * its request. Before each test, a list of messages 12 and 11 requests the page before 11, then 32
 * and 31 arrive with no overlap and replace it. The tests answer that first request afterwards.
 */
import { TestBed } from '@angular/core/testing';
import type { Message } from 'app/api/models/conversation';
import type { PagedList } from 'app/api/models/paged-list';
import { ChatService } from '../chat.service';
import { Outbox } from '../outbox';
import { MessageListService } from './message-list.service';

type Page = PagedList<Message>;

const page = (times: number[], nextToken: string): Page => ({
  items: times.map((createdAt) => ({ id: `m${createdAt}`, createdAt })),
  nextToken,
});

describe('MessageListService, restarted while an older page loads', () => {
  const getMessages = vi.fn<(id: string, token?: string) => Promise<Page>>();
  let answers: Record<string, (page: Page) => void>;
  let list: MessageListService;
  let overtaken: Promise<void>;

  const shown = () => list.rows().map(({ message }) => message.createdAt);

  beforeEach(async () => {
    answers = {};
    getMessages.mockReset();
    // Each request stays open until a test calls the function stored under its token. The newest
    // page is requested without a token, hence the default key.
    getMessages.mockImplementation((_id, token = 'newest') => new Promise((answer) => (answers[token] = answer)));
    const outbox = { of: () => [], compare: () => undefined };
    TestBed.configureTestingModule({
      providers: [
        MessageListService,
        { provide: ChatService, useValue: { getMessages } },
        { provide: Outbox, useValue: outbox },
      ],
    });
    list = TestBed.inject(MessageListService);
    list.begin({ id: 'ann-bar', messages: page([12, 11], 'before 11') });
    overtaken = list.readOlder();
    const newest = list.readNewest();
    // Until the request has started, `answers['newest']` is undefined, so the call throws and
    // `waitFor` tries again.
    await vi.waitFor(() => answers['newest'](page([32, 31], 'before 31')));
    await newest;
  });

  it('ignores that page, since the messages after it are missing', async () => {
    answers['before 11'](page([10, 9], 'before 9'));
    await overtaken;
    expect(shown()).toEqual([31, 32]);
  });

  it('requests the next older page only once', async () => {
    const awaited = list.readOlder();
    answers['before 11'](page([10, 9], 'before 9'));
    await overtaken;
    // The late answer must leave `awaited` at 'before 31'. If it cleared it, this call would send
    // a fourth request.
    void list.readOlder();
    expect(getMessages.mock.calls.map(([, token]) => token)).toEqual(['before 11', undefined, 'before 31']);
    answers['before 31'](page([30, 29], 'before 29'));
    await awaited;
    expect(shown()).toEqual([29, 30, 31, 32]);
  });
});
