/*
 * Tests `pagesOf` with a fake `read` that records the token of each call and leaves its promise
 * open until the test answers it. Each test starts with "ab" loaded and token "2" pending, and can
 * then answer requests by index, also out of date ones.
 */
import type { ErrorType } from 'app/api/error-type';
import type { PagedList } from 'app/api/models/paged-list';
import { pagesOf } from './pages-of';

type Answer = PagedList<string> | ErrorType;

let reads: { token?: string | null; answer: (answer: Answer) => void }[];
let pages: ReturnType<typeof pagesOf<PagedList<string>>>;

const page = (letters: string, nextToken: string | null = null) => ({ items: [...letters], nextToken });
const shown = () => pages.list()?.items.join('');
const tokens = () => reads.map(({ token }) => token);

async function answer(index: number, answered: Answer): Promise<void> {
  reads[index].answer(answered);
  // A timer runs only after the pending promise callbacks, so by then `load()` has handled the
  // answer.
  await new Promise((resolve) => setTimeout(resolve));
}

beforeEach(async () => {
  reads = [];
  pages = pagesOf((token) => new Promise<Answer>((resolve) => reads.push({ token, answer: resolve })));
  void pages.first();
  await answer(0, page('ab', '2'));
});

it('loads one next page at a time; after a failure, keeps the list and loads the same page again', async () => {
  void pages.next();
  void pages.next();
  await answer(1, 'NETWORK');
  expect([shown(), pages.failure()]).toEqual(['ab', 'NETWORK']);
  void pages.next();
  expect(pages.failure()).toBeNull();
  await answer(2, page('cd'));
  expect(pages.list()).toEqual(page('abcd'));
  expect(tokens()).toEqual([undefined, '2', '2']);
});

it('ignores a pending next page after starting over, and loads no other before the new first page', async () => {
  void pages.next();
  void pages.first();
  await answer(1, page('cd', '3'));
  // The outdated answer hasn't cleared the running request, so this call sends nothing.
  void pages.next();
  expect(pages.list()).toEqual(page('ab'));
  await answer(2, page('xa', '2'));
  expect(pages.list()).toEqual(page('xa', '2'));
  // The first token is undefined because no list exists yet; the last is null because `first()`
  // clears the token of the visible list.
  expect(tokens()).toEqual([undefined, '2', null]);
});

it('loads the first page again if starting over has failed', async () => {
  void pages.first();
  await answer(1, 'ERROR');
  expect([shown(), pages.failure()]).toEqual(['ab', 'ERROR']);
  void pages.next();
  await answer(2, page('xa'));
  // The token is still null after the failure, so "xa" replaces "ab" instead of being appended.
  expect([shown(), pages.failure()]).toEqual(['xa', null]);
});
