/*
 * Plays through the life of a reward in the running app: finding it, claiming it, sliding to
 * activate it, and watching its countdown run out. Most steps act on the page, while changeRecord
 * alters the backend's data behind the app's back, and routes or held-back requests cut a use off
 * at a chosen moment. Claims that one test has used stay used for the tests after it, so the order
 * of the tests and the choice of claim ids matter.
 */
import { equal } from 'node:assert/strict';
import { type TestContext, test } from 'node:test';
import type { Page } from 'playwright-core';
import { changeRecord } from '../local-backend/test-support.ts';
import { useApp } from './app.ts';
import { touch } from './touch.ts';
import { scrollTo } from './venue-page.ts';

const app = useApp();

/**
 * Reads app.page at each call, not once when the file loads, so the helpers follow the page that
 * the app object holds at that time.
 */
const button = (name: string) => app.page.getByRole('button', { name, exact: true });
const card = (title: string) => app.page.locator('offers-slider').getByRole('button', { name: title });
const claims = (title: string) => app.page.locator('my-offers ion-item', { hasText: title });

/** Moves the clocks of the phone and the backend forward. For 21 minutes, pass both "21:00" and 21. */
async function wait(t: TestContext, time: string, minutes: number): Promise<void> {
  // Keeps the present Date.now, which is already a mock on a second call, so the shifts add up: 21
  // minutes and then 1440 put the backend 1461 minutes ahead. The shifted clock keeps running, and
  // the mock ends with the test that owns t.
  const { now } = Date;
  t.mock.method(Date, 'now', () => now() + minutes * 60_000);
  // Reads "21:00" as minutes and seconds, and "24:00:00" as hours, minutes and seconds. The page's
  // clock must have been installed before.
  await app.page.clock.fastForward(time);
}

async function slide(page: Page): Promise<void> {
  await page.getByRole('button', { name: 'Activate Now' }).click();
  const { x, y, height } = (await page.getByRole('slider').boundingBox())!;
  // Starts half the slider's height in from its left end, where the handle is. For a slider at x
  // 20 and y 500 that is 60 high, the touch starts at 50, 530.
  await touch(page, { x: x + height / 2, y: y + height / 2, byX: 300 });
}

test('shows a used offer as used when the phone’s clock is set back, even offline', async () => {
  const { page } = app;
  // Sets back the page's Date.now by two hours and leaves the backend's clock alone. The braces
  // keep "now" local, so that the script can run more than once in a page without declaring the
  // same constant twice.
  const setBack = `{ const { now } = Date; Date.now = () => now() - 2 * 3_600_000; }`;
  const coffee = 'Half price on the second cup';
  await page.goto('/tabs/tabs/account/offers?user=ann');
  await claims(coffee).waitFor();
  await page.evaluate(setBack);
  await claims(coffee).click();
  await page.getByText('Reward Void').waitFor();

  // The change made by evaluate is lost when a page loads, so the offline start needs it as an
  // init script.
  await page.addInitScript(setBack);
  await app.startOffline();
  await page.goto('/tabs/tabs/account/offers');
  await claims(coffee).click();
  await page.getByText('Reward Void').waitFor();
});

// This test moves the clock forward by a day, and then the app removes used offers from the user's list. So tests that
// need a used offer have to run before this one.
test('lets a guest sign in, claim an offer and show it to the staff, and removes the claim the next day', async (t) => {
  const { page } = app;
  const drink = 'Whoever drives drinks for free';
  // Has to come before the first page load, so that the app's timers run on the clock that is
  // moved forward later.
  await page.clock.install();
  await page.goto('/place/venue-the-blue-room');
  await scrollTo(page, 'offers-slider button');
  await card(drink).click();
  await button('Claim Reward').click();
  await app.signIn('ann');
  await page.locator('app-signup').waitFor({ state: 'detached' });

  // Tempts the app to claim twice in two ways: the answer to the first request gets lost, and the
  // button is tapped twice. The count below must still be one.
  await app.troubleNext('createClaimedOffer', { answer: 'lost' });
  await button('Claim Reward').dblclick();
  await page.waitForURL('**/account/offers');
  await claims(drink).click();
  equal(await claims(drink).count(), 1);

  await slide(page);
  await button('Yes').click();
  // Matches 19:50 to 19:59, so the countdown must have started from 20 minutes less than about ten
  // seconds ago. The 21 minutes below take it past its end.
  await page.getByRole('timer').getByText('19:5').waitFor();
  await page.getByRole('alert').getByText('Show this to a member of staff').waitFor();
  await wait(t, '21:00', 21);
  await page.getByRole('timer').getByText('00:00').waitFor();
  await button('Close').click();
  await claims(drink).click();
  await page.getByText('Reward Void').waitFor();

  await wait(t, '24:00:00', 24 * 60);
  await page.reload();
  // Waits for another claim first. The count doesn't wait, so it would also be 0 while the list is
  // still loading.
  await claims('Cloakroom on us').waitFor();
  equal(await claims(drink).count(), 0);
});

test('names the venues that accept a reward before the user buys it and before they use it', async () => {
  const { page } = app;
  // %23 is an encoded "#". A plain one would end the path and start the fragment.
  await page.goto('/loyalty/0a11ce00-0000-4000-8000-000000000001%23publisher-salt-and-ember?user=ann');
  await card('A starter of your choice').click();
  await page.locator('offer').getByRole('listitem').getByText('Otter & Thistle').waitFor();

  await page.goto('/tabs/tabs/account/offers?id=claim-2');
  await slide(page);
  const question = page.getByRole('alertdialog', { name: 'Are you at one of these venues?' });
  await question.getByText('Otter & Thistle').waitFor();
  // Answering "No" leaves claim-2 unused, which the next test needs in order to activate it.
  await button('No').click();
  await button('Activate Now').waitFor();
  await page.locator('user-offer-page h1:focus').waitFor();
});

test('links to a reward’s countdown in a toast if its page was closed while the outcome was unknown', async () => {
  const { page } = app;
  await page.goto('/tabs/tabs/account/offers?user=ann&id=claim-2');
  await slide(page);
  let isBroken = false;
  // Lets the request that uses the reward reach the backend, and then drops its answer and every
  // later request. So the use is stored, but the app can't find out. Fetching has to come before
  // aborting, or the reward would stay unused. Requests before that one pass as usual.
  await page.route('**/graphql', async (route) => {
    const isUse = !!route.request().postData()?.includes('"activated":');
    if (isUse) await route.fetch();
    isBroken ||= isUse;
    await (isBroken ? route.abort() : route.fallback());
  });
  await button('Yes').click();
  await page.getByText("we don't know whether this reward is active").waitFor();
  await button('Close').click();
  await page.locator('user-offer-page').waitFor({ state: 'detached' });
  // Reconnects the app, so that the toast's button can lead to the countdown that the backend
  // already knows.
  await page.unrouteAll();
  await button('Go').click();
  await page.getByRole('timer').getByText('19:').waitFor();
});

test('leads to a reward’s countdown after a restart, if the app ended before the response arrived', async () => {
  const { page } = app;
  await page.goto('/tabs/tabs/account/offers?user=ann&id=claim-11');
  await slide(page);
  // Resolves when the backend has answered the use. The route then leaves the app's request open
  // without passing the answer on, so the page is left while the app is still waiting. Leaving
  // earlier could cancel the use itself.
  const isUsed = Promise.withResolvers<void>();
  await page.route('**/graphql', async (route) => {
    if (!route.request().postData()?.includes('"activated":')) return route.fallback();
    await route.fetch();
    isUsed.resolve();
  });
  await button('Yes').click();
  await isUsed.promise;
  await page.goto('/tabs/tabs/places');
  await button('Go').click();
  await page.getByRole('timer').getByText('19:').waitFor();
});

test('shows the same countdown on both phones if an offer is used on two phones at the same time', async () => {
  const [first, second] = [app.page, await app.secondPhone()];
  for (const phone of [first, second]) {
    await phone.goto('/tabs/tabs/account/offers?user=ann');
    await phone.locator('my-offers ion-item', { hasText: 'Cloakroom on us' }).click();
    await slide(phone);
  }
  const letWrite = await app.holdBack('updateClaimedOffer');
  // Starts listening before the tap, as a request sent earlier would be missed. The second phone
  // may only tap once the first one's request is on its way and held back.
  const isWriting = first.waitForRequest((request) => !!request.postData()?.includes('updateClaimedOffer('));
  await first.getByRole('button', { name: 'Yes' }).click();
  await isWriting;
  await second.getByRole('button', { name: 'Yes' }).click();
  await second.getByRole('timer').getByText('19:5').waitFor();

  // Moves the stored start five minutes back, so about 15 minutes are left and the timer shows 14
  // and some seconds. If the first phone counted from its own tap, it would show 19.
  const activated = new Date(Date.now() - 5 * 60_000).toISOString();
  await changeRecord(app.backend, 'ClaimedOffer', 'claim-4', { activated });
  letWrite();
  await first.getByRole('timer').getByText('14:').waitFor();
});

test('opens an offer from a link, even over its venue’s page, and another one from the offer list', async () => {
  const { page } = app;
  const offer = page.locator('offer');
  const song = 'type=offer&offerId=perk-a-song-of-your-choice-venue-the-blue-room';
  await page.goto(`/place/venue-the-blue-room?user=ann&${song}`);
  // The first round checks the offer opened by the page's address, and then opens the app link
  // over the same venue. The second round checks the result, and null ends the loop. In both, the
  // offer's parameters must be gone from the address.
  for (const link of [`com.app.zelk://place?id=venue-the-blue-room&${song}`, null]) {
    await offer.getByRole('heading', { name: 'A Song Of Your Choice' }).first().waitFor();
    await page.waitForURL('**/place/venue-the-blue-room?user=ann');
    await offer.getByRole('button', { name: 'Close' }).click();
    await offer.waitFor({ state: 'detached' });
    if (link) await page.evaluate(`void openLink('${link}')`);
  }

  await scrollTo(page, 'offers-slider button');
  await page
    .locator('zelk-section', { hasText: 'Offers' })
    .getByRole('button', { name: /^See All: .*Offers$/ })
    .click();
  await page.getByRole('dialog', { name: 'Offers', exact: true }).waitFor();
  await page.locator('offers-list-modal').getByRole('button', { name: 'Cloakroom on us' }).click();
  await offer.getByRole('heading', { name: 'Cloakroom On Us' }).first().waitFor();
});

test('hides an offer after its last day, but keeps it for users who have claimed it', async () => {
  const { page } = app;
  const cocktails = 'Two cocktails, one bill';
  const id = 'offer-two-cocktails-one-bill-venue-the-blue-room';
  // Exactly 24 hours ago is yesterday at whatever hour the test runs.
  const endDate = new Date(Date.now() - 24 * 60 * 60_000).toISOString();
  await changeRecord(app.backend, 'SpecialOffer', id, { endDate });
  await page.goto(`/place/venue-the-blue-room?user=ann&type=offer&offerId=${id}`);
  await page.getByText('This offer is no longer available!').waitFor();
  await scrollTo(page, 'offers-slider button');
  // Another offer of the same venue has to show up before each count of 0, as an empty, unloaded
  // list would pass too.
  await card('Whoever drives drinks for free').waitFor();
  equal(await card(cocktails).count(), 0);
  await app.openModal('offers-list-modal', { entityId: 'venue-the-blue-room' });
  await page.locator('offers-list-modal').getByText('Whoever drives drinks for free').waitFor();
  equal(await page.locator('offers-list-modal').getByText(cocktails).count(), 0);

  await page.goto('/subscriptions');
  await page.locator('subscriptions').getByText('The Blue Room').click();
  await scrollTo(page, 'subscription-dashboard-page offers-slider button');
  await card('Whoever drives drinks for free').waitFor();
  equal(await card(cocktails).count(), 0);

  await page.goto('/tabs/tabs/account/offers');
  await claims(cocktails).click();
  await button('Activate Now').waitFor();
});

test('asks before claiming an offer whose terms got worse since the user last saw them', async () => {
  const { page } = app;
  const cheese = 'offer-a-board-of-cheese-with-your-bottle-venue-the-blue-room';
  const question = page.getByRole('alertdialog', { name: 'Olives with your bottle' });
  await page.goto(`/place/venue-the-blue-room?user=ann&type=offer&offerId=${cheese}`);
  await button('Claim Reward').waitFor();
  await changeRecord(app.backend, 'SpecialOffer', cheese, { title: 'Olives with your bottle' });
  // Makes the app fetch the offer again, so the user has seen the new title. The change of days
  // that follows is not shown to them, so the question must name the days and not the title.
  await page.evaluate(`document.dispatchEvent(new Event('visibilitychange'))`);
  await page.locator('offer').getByRole('heading', { name: 'Olives With Your Bottle' }).first().waitFor();
  await changeRecord(app.backend, 'SpecialOffer', cheese, { daysAvailable: [1] });
  await button('Claim Reward').click();
  await question.getByText('Its days are now: Monday. Claim it?', { exact: true }).waitFor();
  await question.getByRole('button', { name: 'Claim Reward' }).click();
  await page.waitForURL('**/account/offers');
  await claims('Olives with your bottle').waitFor();
});

test('returns to the offer after a guest has signed up to claim it, and shows no alert on the way', async () => {
  const page = await app.newPhone({ permissions: undefined });
  await page.goto('/place/venue-the-blue-room?type=offer&id=perk-a-song-of-your-choice-venue-the-blue-room');
  await button('Claim Reward').click();
  await app.signIn('dora');
  await button('Next').click();
  await page.getByRole('checkbox', { name: 'I agree' }).click();
  await button('Finish').click();
  await page.waitForURL('**/discover');
  // Signing up brings the user back to the offer but doesn't claim it, so the button is needed a
  // second time.
  await button('Claim Reward').click();
  await page.waitForURL('**/account/offers');
  await claims('A song of your choice').waitFor();
  equal(await page.locator('ion-alert').count(), 0);
});

test('leads from the "Favourited" chip of a venue to the page where the user can unfollow it', async () => {
  const { page } = app;
  const follows = page.locator('subscriptions');
  await page.goto('/place/venue-kettle-crane?user=ann&device=android');
  await page.locator('.top-row').getByRole('button', { name: 'Follow' }).click();
  await page.getByRole('link', { name: 'Favourited' }).click();
  await page.locator('follow-settings').scrollIntoViewIfNeeded();
  await page.getByText('Unfollow').click();
  await button('OK').click();
  await page.waitForURL('**/subscriptions');
  // Waits for the venue that stays, because "detached" would already hold for a list that hasn't
  // loaded.
  await follows.getByText('The Blue Room').waitFor();
  await follows.getByText('Kettle & Crane').waitFor({ state: 'detached' });
  await page.locator('ion-loading').waitFor({ state: 'detached' });
  await page.goBack();
  await page.locator('.top-row').getByRole('button', { name: 'Follow' }).waitFor();
  // The venue's page has no previous page now, so the back button leads to the places tab.
  await page.evaluate(`document.dispatchEvent(new Event('backbutton'))`);
  await page.waitForURL('**/tabs/tabs/places');
});
