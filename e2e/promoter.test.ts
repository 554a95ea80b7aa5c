/*
 * Checks the promoter page: following and unfollowing, the list of dates, the reviews, and what
 * appears while loading or after a failure. The locators at the top look up the current page when
 * they are called and are limited to the visible profile. The tests combine what the page shows
 * with records stored in the backend, and they delay, split or fail answers to getPublisher to
 * reach states that a quick, complete answer would hide.
 */
import { deepEqual, equal } from 'node:assert/strict';
import { test } from 'node:test';
import { storedRecords } from '../local-backend/test-support.ts';
import { useApp } from './app.ts';
import { scrollTo } from './venue-page.ts';

const app = useApp();

/**
 * Ionic keeps earlier pages in the DOM and marks them as hidden. Without the exclusion, the
 * locators below could match the profile of a promoter visited before.
 */
const profile = () => app.page.locator('promoter-profile:not(.ion-page-hidden)');
const name = (text: string) => profile().getByRole('heading', { name: text, level: 1 });
const button = (text: string) => profile().getByRole('button', { name: text, exact: true });
const section = (title: string) => profile().locator('zelk-section', { hasText: title });
const isFollowed = (followed: boolean) => profile().locator(`[aria-label=Follow][aria-pressed=${followed}]`).waitFor();
const share = (id: string, type: string) =>
  `https://zelk-trovane.example/share/promoter?id=publisher-${id}&type=${type}`;

test('asks before following a promoter from a link, and unfollows with the heart', async () => {
  const { page } = app;
  // Returns one status for each matching record, so comparing the whole array also reveals a
  // duplicate subscription. Unfollowing is expected to turn ['ACTIVE'] into ['INACTIVE'], not to
  // remove the record.
  const follows = async () => {
    const records = await storedRecords(app.backend, 'Subscriber');
    return records.filter(({ publisherId }) => publisherId === 'publisher-quiet-nights').map(({ status }) => status);
  };
  await page.goto(`/?user=ann&open=${encodeURIComponent(share('quiet-nights', 'subscribe'))}`);
  await page.getByText('Follow Quiet Nights?').waitFor();
  deepEqual(await follows(), []);
  // Starts to listen before the click, since the answer could otherwise arrive unnoticed. The
  // records are read after this answer, because the page may show the change earlier than the
  // backend has stored it.
  const followed = app.answerTo('subscribeToFrom');
  await page.getByRole('button', { name: 'Yes' }).click();
  await page.getByText('Now following!').waitFor();
  await isFollowed(true);
  // The query must be gone before the reload further down. Otherwise, the reload would open the
  // link again and ask the question a second time.
  await page.waitForURL((address) => !address.search);
  await followed;
  deepEqual(await follows(), ['ACTIVE']);

  await button('Follow').click();
  const ended = app.answerTo('subscribeToFrom');
  await page.getByRole('button', { name: 'Unsubscribe me' }).click();
  await page.getByText('Removed from your Subscriptions').waitFor();
  await isFollowed(false);
  await ended;
  await page.reload();
  await name('Quiet Nights').waitFor();
  await isFollowed(false);
  deepEqual(await follows(), ['INACTIVE']);
});

test('lists all dates of a promoter in order, page by page, and opens the tapped event', async () => {
  const { page } = app;
  // The first page of results contains four events, the second page all others.
  let others: object[];
  await page.route('**/graphql', async (route) => {
    const request = route.request().postDataJSON();
    if (!/getPublisher\(/.test(request.query)) return route.fallback();
    // A request with a token is answered here without the backend, from the events cut off below.
    // The null token then ends the paging.
    if (request.variables.nextToken) {
      return route.fulfill({ json: { data: { getPublisher: { events: { items: others, nextToken: null } } } } });
    }
    const response = await route.fetch();
    const json = await response.json();
    const { events } = json.data.getPublisher;
    // Cuts the events from index 4 onwards out of the response and keeps them for the next
    // request. With seven events, for example, the first page gets four and the second three. The
    // made-up token tells the app that there is more to load.
    others = events.items.splice(4);
    events.nextToken = 'others';
    return route.fulfill({ response, json });
  });
  await page.goto('/promoter/publisher-harbour-lights');
  await section('Upcoming Events').getByRole('button', { name: 'See All' }).click();
  const rows = page.locator('event-list ion-item');
  await rows.getByText('Harbour Lights Festival').waitFor();
  const dates = (await page.evaluate(
    `store.getList('promoterEvents').items.map(({ dateTime }) => dateTime)`,
  )) as number[];
  deepEqual(dates, dates.toSorted());
  // Compares distinct dates with rows, so an event that is listed twice or not shown makes the
  // test fail.
  equal(new Set(dates).size, await rows.count());
  await rows.first().click();
  await page.locator('event').getByRole('button', { name: 'Who presents it' }).waitFor();
  await page.goBack();
  await name('Harbour Lights').waitFor();
  // Going back from the event leads straight to the promoter: the list must have been closed, not
  // left open above the profile.
  equal(await page.locator('event-list').count(), 0);
});

test('opens the reviews of a promoter, and shows a saved profile before the response arrives', async () => {
  const { page } = app;
  await page.goto('/promoter/publisher-harbour-lights?user=ann');
  await scrollTo(page, 'review-slider');
  await section('Reviews').getByText('The choir at sunset').click();
  await page.locator('review-modal').getByRole('button', { name: 'Close' }).click();
  await button('See All 4 Reviews').click();
  await page.locator('reviews review').nth(3).waitFor();
  await page.goBack();
  await name('Harbour Lights').waitFor();

  // `void` turns the result into undefined, so evaluate doesn't wait for whatever openLink
  // returns.
  await page.evaluate(`void openLink('${share('quiet-nights', 'review')}')`);
  await page.locator('add-review').getByRole('button', { name: 'Close' }).click();
  await name('Quiet Nights').waitFor();
  // While the answer is held back, the name can come from nowhere but the store. The invented name
  // 'As It Was' therefore proves that the saved profile is shown first, and its replacement after
  // the release proves that the response still wins.
  const answer = await app.holdBack('getPublisher');
  await page.evaluate(
    `store.setObject('currentPromoter', { id: 'publisher-harbour-lights', businessName: 'As It Was' })`,
  );
  await page.evaluate(`void openLink('${share('harbour-lights', '')}')`);
  await name('As It Was').waitFor();
  answer();
  await name('Harbour Lights').waitFor();
});

test('offers a retry if a promoter fails to load, but not if the promoter doesn’t exist', async () => {
  const { page } = app;
  await app.troubleNext('getPublisher', { answer: 'error' });
  await page.goto('/promoter/publisher-quiet-nights');
  await button('Try Again').click();
  await name('Quiet Nights').waitFor();
  await page.goto('/promoter/nobody');
  await page.getByText("We couldn't find this Zelk Account!").waitFor();
  // Retrying can't help if the promoter doesn't exist, so the message must come without the
  // button. The count doesn't wait, which is why the message is awaited first.
  equal(await button('Try Again').count(), 0);
  await page.goto('/promoter/publisher-the-last-waltz-company?type=subscribe');
  await name('The Last Waltz Company').waitFor();
  equal(await button('Follow').count(), 0);
});
