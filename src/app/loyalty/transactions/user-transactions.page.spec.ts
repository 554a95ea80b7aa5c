/*
 * Drives the transactions page with a fake service whose answers the tests give by hand. Each call
 * of the service adds an entry to `reads` with a text of what was asked, and its promise stays
 * open until `answer` settles it by index. So the tests can put a refresh or a failure between
 * request and response, and check both the visible rows and the order of the requests. `open` has
 * to run first in each test, because it creates the fixture that the helpers read.
 */
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import type { ErrorType } from 'app/api/error-type';
import type { CardTransactions } from 'app/api/models/card-transaction';
import type { PagedList } from 'app/api/models/paged-list';
import { SessionService } from 'app/auth/session.service';
import { setIcons } from 'app/core/icons';
import { StoreService } from 'app/core/store/store.service';
import { CardTransactionsService } from './card-transactions.service';
import { UserTransactionsPage } from './user-transactions.page';

setIcons();

type Answer = PagedList<CardTransactions> | ErrorType;

let reads: { what: string; answer: (page: Answer) => void }[];
let fixture: ComponentFixture<UserTransactionsPage>;

const read = (what: string) => new Promise<Answer>((answer) => reads.push({ what, answer }));
/**
 * Makes a row of each letter, titled by it: `page('ab')` gives two rows, and `shown` joins their
 * titles back to "ab".
 */
const page = (ids: string, nextToken: string | null = null): Answer => ({
  items: [...ids].map((id) => ({ id, amount: 5, cleared: true, entity: { title: id } })),
  nextToken,
});

async function open(inputs: { entityId?: string; publisherId?: string } = {}, isSignedIn = true): Promise<void> {
  TestBed.configureTestingModule({
    providers: [
      { provide: SessionService, useValue: { isRecordUnread: () => false } },
      {
        provide: CardTransactionsService,
        useValue: {
          // The default applies to undefined only, so the expected "all " also proves that the
          // first page is requested without a null token.
          listUserTransactions: (token = '') => read(`all ${token}`),
          listUserTransactionsByEntity: (id: string, token = '') => read(`venue ${id} ${token}`),
          listUserTransactionsByPublisher: (id: string, token = '') => read(`business ${id} ${token}`),
        },
      },
    ],
  });
  const store = TestBed.inject(StoreService);
  store.setKey('authenticated', isSignedIn);
  if (isSignedIn) store.setObject('currentUser', { id: 'ann' });
  fixture = TestBed.createComponent(UserTransactionsPage);
  for (const [name, value] of Object.entries(inputs)) fixture.componentRef.setInput(name, value);
  await fixture.whenStable();
}

async function answer(index: number, answered: Answer): Promise<void> {
  reads[index].answer(answered);
  // Lets the code that awaits the answer run on before the view is checked.
  await new Promise((resolve) => setTimeout(resolve));
  await fixture.whenStable();
}

const element = () => fixture.nativeElement as HTMLElement;
const shown = () => Array.from(element().querySelectorAll('h2'), ({ textContent }) => textContent).join('');
const hasFailed = () => !!element().querySelector('error-type');

beforeEach(() => {
  reads = [];
  vi.stubGlobal('CSS', { supports: () => true });
});

it.each([
  { inputs: {}, wanted: 'all' },
  { inputs: { entityId: '7' }, wanted: 'venue 7' },
  { inputs: { publisherId: '8' }, wanted: 'business 8' },
])('loads all pages of "$wanted", and keeps the rows if a page fails', async ({ inputs, wanted }) => {
  await open(inputs);
  await answer(0, page('ab', 'more'));
  void fixture.componentInstance['pages'].next();
  // While the second page is loading, another call mustn't send a request: `reads` has just one
  // "more" before the failure.
  void fixture.componentInstance['pages'].next();
  await answer(1, 'NETWORK');
  expect([shown(), hasFailed()]).toEqual(['ab', true]);
  void fixture.componentInstance['pages'].next();
  await answer(2, page('c'));
  expect([shown(), hasFailed()]).toEqual(['abc', false]);
  expect(reads.map(({ what }) => what)).toEqual([`${wanted} `, `${wanted} more`, `${wanted} more`]);
});

it('ignores a page that was requested before the list was refreshed', async () => {
  await open();
  await answer(0, page('ab', 'more'));
  void fixture.componentInstance['pages'].next();
  fixture.componentInstance['refresh']({ target: { complete: vi.fn() } } as never);
  // Answers the old request first. Its rows "cd" must not appear, and the later "xa" is the whole
  // list.
  await answer(1, page('cd'));
  await answer(2, page('xa', 'more'));
  expect(shown()).toBe('xa');
});

it.each([
  { name: 'shows new payments when the app reopens', further: false, after: 'xa' },
  { name: 'keeps further pages when the app reopens', further: true, after: 'abcd' },
])('$name', async ({ further, after }) => {
  await open();
  await answer(0, page('ab', further ? 'more' : null));
  if (further) await answer(1, page('cd'));
  document.dispatchEvent(new Event('visibilitychange'));
  await fixture.whenStable();
  if (!further) await answer(1, page('xa'));
  // Two reads are expected in both cases: the second is the reload in one, and the further page in
  // the other, where reopening adds none.
  expect([shown(), reads.length]).toEqual([after, 2]);
});

it('asks a guest to sign in', async () => {
  await open({}, false);
  expect(element().querySelector('ion-button')?.textContent).toBe('Sign up / Login');
});
