/*
 * Each test opens a page, changes a stored record with `changeRecord` without the app's knowledge,
 * and has `comeBack` signal that the user has returned. The record has to change before that
 * signal, because the signal is what makes the page read again. The tests then wait for the page
 * to catch up, and check what must survive it: an open modal, expanded sections or the scroll
 * position. The two layout tests call `playSafari` before their first navigation, because its
 * script has no effect on a page that is already loaded.
 */
import { deepEqual, equal, ok } from 'node:assert/strict';
import { test } from 'node:test';
import { ann } from '../local-backend/subjects/users/demo-accounts.ts';
import { changeRecord, storedRecords } from '../local-backend/test-support.ts';
import { useApp } from './app.ts';
import { scrollTo } from './venue-page.ts';

const app = useApp();

/**
 * Dispatches the event without hiding the page first. `evaluate` resolves when the listeners have
 * returned, not when the requests they start are answered, so callers must wait for a visible
 * result.
 */
const comeBack = () => app.page.evaluate(`document.dispatchEvent(new Event('visibilitychange'))`);

test('leaves an event that was called off meanwhile, once the user has closed the modal above it', async () => {
  const { page } = app;
  const id = 'event-private-view-at-dekkers-studio';
  await page.goto(`/tabs?user=ann&open=com.app.zelk://event?id=${id}`);
  await page.locator('event-content').waitFor();
  await page.locator('event .top-row').getByRole('button', { name: 'Options' }).click();
  await page.locator('options-modal').waitFor();

  // The count is taken before the change. While the modal covers the event, coming back must not
  // lead to another `getEvent`. Closing the modal is what brings up the toast and the move to the
  // discover tab.
  const reads = await app.callsOf('getEvent');
  await changeRecord(app.backend, 'Event', id, { status: 'DELETED' });
  await comeBack();
  equal(await app.callsOf('getEvent'), reads);
  await page.goBack();
  await page.locator('ion-toast').getByText("We couldn't find this event on Zelk!").waitFor();
  await page.waitForURL('**/tabs/tabs/discover');
});

/** Acts like Safari, which has no scroll anchoring: when content above changes, the visible part moves. */
async function playSafari(): Promise<void> {
  // Init scripts run on later navigations, before the page's own scripts, so the app already gets
  // the altered answer when it starts. The outer braces keep the constants out of the page's
  // global scope. The override looks at the first argument, so it catches
  // `CSS.supports('overflow-anchor', value)` but not a whole condition passed as one string.
  await app.page.addInitScript(`{
    const supports = CSS.supports.bind(CSS);
    CSS.supports = (...rule) => rule[0] !== 'overflow-anchor' && supports(...rule);
    const style = new CSSStyleSheet();
    style.replaceSync('ion-content::part(scroll) { overflow-anchor: none }');
    document.adoptedStyleSheets.push(style);
  }`);
}

test("shows a venue's changes when the user returns, and keeps the scroll position and open sections", async () => {
  const { page } = app;
  const venue = page.locator('entity');
  const facilities = venue.locator('ion-accordion', { hasText: 'Facilities' });
  await playSafari();
  await page.goto('/place/venue-the-blue-room?user=ann');
  await scrollTo(page, 'entity-slider a');
  await facilities.getByRole('button').first().click();
  await venue.locator('.accordion-expanded').waitFor();
  // Measured after the section has expanded, since expanding it changes its height.
  const before = await facilities.boundingBox();
  const asked: string[] = [];
  // Listening starts after the first load, so its requests don't count. The pattern takes the
  // first word before a parenthesis: `query GetEntity($id: ID!)` gives `GetEntity`. A request
  // without a query is recorded by its URL, so an unexpected download would also fail the
  // comparison below.
  page.on('request', (request) =>
    asked.push(/(\w+)\(/.exec(request.postDataJSON()?.query ?? '')?.[1] ?? request.url()),
  );

  const closed = Object.fromEntries(['monday', 'wednesday', 'sunday'].map((day) => [day, { closed: true }]));
  const changes = { openHours: closed, description: 'Gone fishing.' };
  await changeRecord(app.backend, 'Entity', 'venue-the-blue-room', changes);
  await comeBack();
  // `attached` is satisfied once the text is in the DOM, even if it isn't rendered visibly.
  await venue.getByText('Closed Today').waitFor({ state: 'attached' });
  await venue.getByText('Gone fishing.').waitFor({ state: 'attached' });
  deepEqual(await facilities.boundingBox(), before);
  equal(await venue.locator('.accordion-expanded').count(), 1);
  // Sorted because the two requests may go out in either order. A repeated request would add a
  // third entry and fail the test.
  deepEqual(asked.toSorted(), ['GetEntity', 'GetUser']);
});

test("keeps the visible part of the user's event in place when sections above it load or change", async () => {
  const { page } = app;
  const disco = 'event-disco-for-beginners';
  const section = (selector: string) => page.locator(`my-event-page ${selector}`);
  await playSafari();
  // Both answers are held back before the navigation, so that the sections for tables and tickets
  // are still missing when the user starts to scroll.
  const answerTables = await app.holdBack('tableRequestsByUserEvent');
  const answerTickets = await app.holdBack('listUserTickets');
  // The record's id contains a `#`, written as `%23` here. A bare `#` would start the URL's
  // fragment and cut the id short.
  await page.goto(`/my-event/${ann.id}%23${disco}?user=ann`);
  await scrollTo(page, 'notifications-switch ion-item');
  const title = section('event-contact h2');
  // Allows for rounding of less than a pixel: from 250 to 250.4 passes, from 250 to 251 fails.
  const isAt = async (y: number) => {
    const moved = (await title.boundingBox())!.y - y;
    ok(Math.abs(moved) < 1, `The text has moved by ${moved} px`);
  };
  // Scroll until the sections for tickets and tables are above the visible part.
  await title.evaluate((heading) => {
    // A heading at 900 px scrolls the content by 650 px and ends up at 250 px. The duration of 0
    // makes the scroll immediate.
    const { y } = heading.getBoundingClientRect();
    return heading.closest('ion-content')!.scrollByPoint(0, y - 250, 0);
  });
  const { y } = (await title.boundingBox())!;

  // The answers are released one at a time with a check after each, so a failure shows which
  // section moved the text.
  answerTickets();
  await section('event-tickets ion-item').first().waitFor({ state: 'attached' });
  await isAt(y);
  answerTables();
  await section('event-tables h2').waitFor({ state: 'attached' });
  await isAt(y);

  await changeRecord(app.backend, 'Event', disco, { buyTicketUrl: 'https://tickets.example' });
  await comeBack();
  await section('buy-tickets-section h2').waitFor({ state: 'attached' });
  await isAt(y);

  // The new sections are drawn when the user scrolls up to them, which changes their height.
  const scrolledTo = await section('event-tables').evaluate(async (tables) => {
    // Brings the bottom edge of the tables section to 150 px below the top of the viewport. If
    // that edge is at -200, the content scrolls by -350. The heading's new position is read in the
    // same call, to serve as the reference for the check after the items are drawn.
    const content = tables.closest('ion-content')!;
    await content.scrollByPoint(0, tables.getBoundingClientRect().bottom - 150, 0);
    return content.querySelector('event-contact h2')!.getBoundingClientRect().y;
  });
  await section('event-tables ion-item').waitFor({ state: 'attached' });
  await section('buy-tickets-section ion-item').waitFor({ state: 'attached' });
  await isAt(scrolledTo);
});

test('enables an open reward once the user has enough points, and closes an offer that was withdrawn', async () => {
  const { page } = app;
  const offer = page.locator('offer');
  const claim = () => offer.getByRole('button', { name: /^Claim Reward/ });
  const card = '0a11ce00-0000-4000-8000-000000000001#publisher-night-garden';
  // Changes the stored card only. The page learns of it when it loads or when the user comes back.
  const earn = (totalSpendablePoints: number) =>
    changeRecord(app.backend, 'LoyaltyCard', card, { totalSpendablePoints });
  // With 100 points the offer says 800 to go, so it costs 900, and the 1000 points set later are
  // enough.
  await earn(100);
  // The card's id contains a `#`, which must be encoded to stay part of the path.
  await page.goto(`/loyalty/${encodeURIComponent(card)}?user=ann`);
  await page.locator('offers-slider').getByRole('button', { name: 'The corner sofa, all night' }).click();
  await offer.getByText('800 points to go').waitFor();
  equal(await claim().isDisabled(), true);
  await earn(1000);
  await comeBack();
  // `isDisabled` doesn't wait for the new state, so the disappearance of this text serves as the
  // sign that the new points have been drawn.
  await offer.getByText('800 points to go').waitFor({ state: 'detached' });
  equal(await claim().isDisabled(), false);

  const song = 'perk-a-song-of-your-choice-venue-the-blue-room';
  await page.goto(`/place/venue-the-blue-room?user=ann&type=offer&offerId=${song}`);
  await claim().waitFor();
  await changeRecord(app.backend, 'SpecialOffer', song, { status: 'INACTIVE' });
  await comeBack();
  await page.locator('ion-toast').getByText('This offer is no longer available!').waitFor();
  await offer.waitFor({ state: 'detached' });
});

test('removes a payment card that was unlinked on another phone', async () => {
  const { page } = app;
  const cards = page.locator('user-linked-card li');
  await page.goto('/user-linked-cards?user=ann');
  await cards.first().waitFor();
  // The expected number comes from the stored record, not from a constant. With three linked
  // cards, `slice(1)` drops the first and the page must end up with two rows.
  const { linkedCards } = (await storedRecords(app.backend, 'User')).find(({ id }) => id === ann.id);
  await changeRecord(app.backend, 'User', ann.id, { linkedCards: linkedCards.slice(1) });
  await comeBack();
  await page.waitForFunction(`document.querySelectorAll('user-linked-card li').length === ${linkedCards.length - 1}`);
});
