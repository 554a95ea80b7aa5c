/*
 * Searches as a user would and checks which sections and rows appear, in which order, and where a
 * tap on them leads. The helpers find sections by their headings, and `openSearch` has to come
 * before `type`, which fills the field of the open search. Since a search combines the answers to
 * several requests, many tests delay, lose or spoil one of them by its operation name before they
 * type. The results depend on the chosen city, so tests about ranking choose one first.
 */
import { deepEqual, equal, ok } from 'node:assert/strict';
import { test } from 'node:test';
import { useApp } from './app.ts';
import { doubleTap } from './touch.ts';

const app = useApp();

const search = () => app.page.locator('search');
/**
 * `hasText` accepts a part of the text, in upper or lower case, and looks at the whole section, so
 * a word found in a row matches too. Hence the `first()` where one section is enough.
 */
const section = (heading: string) => search().locator('result-section', { hasText: heading });
const rows = (heading: string) => section(heading).locator('ion-label');
/**
 * The chooser is a `search` element as well, so its text has to tell it apart.
 */
const chooser = () => app.page.locator('ion-modal search', { hasText: 'Give Me It All' });
const tile = (name: string) => chooser().getByRole('button', { name });
/**
 * Keeps the query but drops the origin, so that a whole address such as
 * `/tabs/tabs/places?cuisine=Sushi&category=Restaurants` can be compared.
 */
const address = () => app.page.url().slice(new URL(app.page.url()).origin.length);

async function openSearch(): Promise<void> {
  // A search that is still closing would satisfy the wait for its places, so let it go first.
  await search().waitFor({ state: 'detached' });
  await app.page.getByRole('button', { name: 'Search' }).click();
  await section('Places').first().waitFor();
}

async function searchFromDiscover(): Promise<void> {
  await app.page.getByRole('tab', { name: 'Discover' }).click();
  // A tab's page can stay in the document while another tab is shown, so wait for it to be hidden,
  // not detached.
  await app.page.locator('places').waitFor({ state: 'hidden' });
  await openSearch();
}

async function type(term: string): Promise<void> {
  await search().getByRole('searchbox').fill(term);
}

test('opens a search result, and lists it first among the past searches', async () => {
  const { page } = app;
  await page.goto('/tabs');
  await openSearch();
  await type('arches ale fair');
  await rows('Events').getByText(' · London').waitFor();
  await type('blue ');
  await rows('Events').getByText('Blue Mondays').click();
  await page.waitForURL('**/event/repeat-event-blue-mondays/REPEAT');

  await page.goBack();
  await openSearch();
  await type('blue room');
  await rows('Places').getByText('The Blue Room').click();
  await page.waitForURL('**/place/venue-the-blue-room');

  await page.goBack();
  await openSearch();
  // The newest comes first: the venue was opened after the event.
  deepEqual(await rows('Past Searches').allInnerTexts(), ['The Blue Room', 'Blue Mondays']);
  await rows('Past Searches').getByText('Blue Mondays').click();
  await page.waitForURL('**/event/repeat-event-blue-mondays/REPEAT');

  await page.goBack();
  await openSearch();
  await section('Past Searches').getByRole('button', { name: 'Clear' }).click();
  await section('Past Searches').waitFor({ state: 'detached' });
  // A removed key reads as undefined, while a list that was merely emptied would still be there as
  // text.
  equal(await page.evaluate(`localStorage['CapacitorStorage.recent-searches']`), undefined);
});

test('opens the places tab for a chosen cuisine, category or area', async () => {
  const { page } = app;
  await page.goto('/tabs');
  await openSearch();
  await search().getByRole('button', { name: 'See all' }).click();
  await tile('Drinks').click();
  await tile('Any Drinks').waitFor();
  await chooser().getByRole('button', { name: 'Back' }).click();
  // This tile belongs to the inside of the category, so its disappearance shows that Back led up a
  // level. The chooser itself must stay open for the next steps.
  await tile('Any Drinks').waitFor({ state: 'detached' });

  await chooser().getByRole('searchbox').fill('tastings');
  await tile('Drinks').waitFor({ state: 'detached' });
  await tile('Tastings').waitFor();
  // The filter has hidden the other tiles, and the next step needs the full choice again.
  await chooser().getByRole('button', { name: 'reset' }).click();

  await tile('Restaurants').click();
  await tile('Sushi').click();
  await page.waitForURL('**/places?subCategory=Sushi');
  equal(await page.locator('places search-bar .summary').textContent(), 'Sushi');

  await searchFromDiscover();
  // Upper case must find the same cuisine. A result row adds the category to the address, unlike
  // the tile above, which gives `subCategory` alone.
  await type('SUSHI');
  await rows('Restaurant Types').getByText('Sushi').click();
  await page.waitForURL('**/places?*');
  equal(address(), '/tabs/tabs/places?cuisine=Sushi&category=Restaurants');

  await searchFromDiscover();
  await search().locator('categories-bar').getByText('Drinks').click();
  await page.waitForURL('**/places?category=Drinks');

  await searchFromDiscover();
  await search().getByRole('button', { name: 'See all' }).click();
  await page.getByText('Give Me It All').click();
  await page.waitForURL('**/places');

  await searchFromDiscover();
  await type('paarl');
  await rows('Searchable Areas').click();
  await page.waitForURL('**/places');
  equal(await page.evaluate(`store.getObject('city').title`), 'Paarl, South Africa');
});

test('ignores taps on a sheet while it slides in', async () => {
  // The sheet has to move for this test, so the phone must not ask for reduced motion.
  const page = await app.newPhone({ reducedMotion: 'no-preference' });
  await page.goto('/tabs');
  await openSearch();
  // The speed of animations is set through Chromium's DevTools protocol. At a tenth of the speed,
  // the tap below has time to meet a moving sheet.
  const animations = await page.context().newCDPSession(page);
  await animations.send('Animation.enable');
  await animations.send('Animation.setPlaybackRate', { playbackRate: 0.1 });
  await search().getByRole('button', { name: 'See all' }).click();
  // `boundingBox` gives null while the tile isn't rendered. An infinite `y` then keeps the loop
  // below waiting.
  const places = async () => (await tile('Restaurants').boundingBox()) ?? { x: 0, y: Infinity };
  // Polls until the tile is at most 600 pixels from the top: within reach, but possibly still on
  // its way up.
  while ((await places()).y > 600);
  const { x, y } = await places();
  // A raw tap, since a locator's `click` would wait until the tile has stopped moving.
  await page.touchscreen.tap(x + 20, y + 20);
  await animations.send('Animation.setPlaybackRate', { playbackRate: 1 });
  // Had the early tap counted, the chooser would have gone on to the restaurant types instead.
  await tile('Drinks').click();
  await tile('Any Drinks').waitFor();
});

test('switches to a city, an area or the user’s surroundings, and stays in the events tab', async () => {
  const { page } = app;
  const pill = page.locator('search-bar');
  await page.goto('/tabs');
  await openSearch();
  await search().locator('cities-bar').getByText('Stellenbosch').click();
  await pill.getByText('Stellenbosch').waitFor();

  await openSearch();
  await type('sea point');
  await rows('Zelk Cities').getByText('Sea Point').click();
  await pill.getByText('Sea Point').waitFor();

  // A search in a district includes its areas.
  await openSearch();
  await type('atlantic');
  await rows('Zelk Cities').getByText('Atlantic Seaboard').click();
  await pill.getByText('Atlantic Seaboard').waitFor();
  ok(await page.evaluate(`store.getObject('city').areas.some(({ title }) => title === 'Sea Point')`));

  await openSearch();
  await search().getByText('Places Near Me').click();
  await pill.getByText('Around Me').waitFor();
  await search().waitFor({ state: 'detached' });

  // `void` drops the result, so `evaluate` doesn't wait for it or try to hand it over.
  await page.evaluate(`void utils.openModal('search', { type: 'EVENT' })`);
  await search().getByText('Event Categories').waitFor();
  await type('live music');
  await rows('Zelk Categories').first().click();
  await page.waitForURL('**/events?category=*');
});

test('shows cities while the user types and other results together, and adds slow ones below', async () => {
  const { page } = app;
  await page.goto('/tabs');
  await openSearch();
  // Two delays split the answers into stages: places come after half a second, and areas when
  // `answerForAreas` is called. Cities must show before either.
  const answerForAreas = await app.holdBack('googlePlacesSearch');
  await app.troubleNext('searchEntitys', { answer: 'late', milliseconds: 500 });
  await type('lo');
  await rows('Zelk Cities').getByText('London').first().waitFor();
  // The previous results stay, marked as outdated, until the new ones replace them. Waiting for
  // the mark to appear first keeps the second wait from passing too early.
  await search().locator('.outdated').waitFor();
  await search().locator('.outdated').waitFor({ state: 'detached' });
  const headings = () => search().locator('h2').allInnerTexts();
  deepEqual(await headings(), ['Zelk Cities', 'Places', 'Events']);
  answerForAreas();
  await section('Artists').waitFor();
  // The sections shown before keep their places at the top, and the late ones follow.
  deepEqual(await headings(), ['Zelk Cities', 'Places', 'Events', 'Searchable Areas', 'Lists', 'Zodavur', 'Artists']);

  await section('Places').getByText('Show More...').click();
  // Positions count from 0, so this waits for a tenth row.
  await rows('Places').nth(9).waitFor();
});

test('lists results in the chosen city first, and ignores the second tap of a double tap on "Show More"', async () => {
  const { page } = app;
  await page.goto('/tabs');
  await app.chooseCity('Johannesburg');
  await openSearch();
  await type('coffee');
  await search().getByRole('searchbox').press('Enter');
  await section('Places').getByText('Juniper & Oak').waitFor();
  const more = section('Places').getByText('Show More...');
  await doubleTap(more, rows('Places').nth(9));
  // Results come in pages of ten: the last rows of the second, third and fourth page are at 19, 29
  // and 39.
  for (const position of [19, 29, 39]) {
    await more.click();
    await rows('Places').nth(position).waitFor();
  }
  const places = await rows('Places').allInnerTexts();
  const near = places.map((place) => place.includes('Johannesburg'));
  // Rows 0 to 5 are in the city and the others follow, so the first row elsewhere is 6, and the
  // last one in the city is 5. The set drops duplicates, so a page added twice would make it
  // smaller than the list.
  deepEqual([near.indexOf(false), near.lastIndexOf(true), new Set(places).size], [6, 5, places.length]);

  // A late page of results for the previous term must not be added to the new results.
  const answer = await app.holdBack('searchEntitys');
  // This asks for a further page of the old term. Its answer is released after the new term was
  // submitted, which makes it late.
  await more.click();
  await type('wine');
  await search().getByRole('searchbox').press('Enter');
  answer();
  await rows('Places').getByText('Wine').first().waitFor();
  // Ten rows are one page of the new term. The late answer would have made it more.
  equal(await rows('Places').count(), 10);
});

test('finds places nearby and upcoming events by everyday words', async () => {
  const { page } = app;
  await page.goto('/tabs');
  await app.chooseCity('Cape Town');
  await openSearch();
  const firstIs = async (term: string, heading: string, first: string | RegExp) => {
    await type(term);
    await search().getByRole('searchbox').press('Enter');
    // Waits until the first row has the text instead of reading it once, since rows of the
    // previous term may still be shown.
    await rows(heading).first().getByText(first).waitFor();
  };
  for (const [term, heading, first] of [
    ['gin', 'Places', 'Gin Bar'],
    ['sea point', 'Places', 'Cape Town - Sea Point'],
    ['restaurants sea point', 'Places', 'Cape Town - Sea Point'],
    ['cocktails', 'Places', 'Cocktail Room'],
    ['clubs', 'Places', 'Violet Club'],
    ['best sushi', 'Places', 'The Paper Lantern'],
    ['italian food', 'Places', 'Ash & Olive'],
    ['italian food', 'Restaurant Types', 'Italian'],
    ['sushi near me', 'Places', 'The Paper Lantern'],
    ['tasting', 'Places', 'Hare & Vine'],
    ['friday night', 'Places', 'Marble'],
    ['friday night', 'Events', 'All Night Long'],
    ['quiz nights', 'Events', 'Quiz Night'],
    // Late in the evening, "Piano After Dark" is over, and "Honey & Nettle" is the first result.
    ['jazz night', 'Events', /Piano After Dark|Honey & Nettle/],
    ['music festival', 'Events', 'Harbour Lights Festival'],
    ['wine tasting', 'Events', 'Oyster Hour'],
    ['sunday market', 'Events', 'Harbour Market'],
    ['hike', 'Events', 'Sunrise on the Ridge'],
    ['garden', 'Zelk Cities', 'Gardens'],
    ['@mpho.dances', 'Zodavur', 'Mpho Lekota'],
  ] as const)
    await firstIs(term, heading, first);

  await firstIs('bakery', 'Places', 'Plum Tree Bakery');
  await section('Places').getByText('Show More...').click();
  await rows('Places').nth(9).waitFor();

  await search().getByRole('button', { name: 'Cancel' }).click();
  // The ranking must follow the city: the first gallery now has to be one in Johannesburg.
  await app.chooseCity('Johannesburg');
  await openSearch();
  await firstIs('gallery', 'Places', 'Johannesburg - ');
});

test('shows a connection error in the search while offline, and the results after reconnecting', async () => {
  const { page } = app;
  const connect = await app.startOffline();
  await page.goto('/tabs');
  // `openSearch` can't be used here: it waits for a section of places, which doesn't come without
  // a connection.
  await page.getByRole('button', { name: 'Search' }).click();
  await type('paper lantern');
  await search().getByText('No internet has been detected!').waitFor();
  await connect();
  // The term isn't typed again: the search must repeat it by itself once the connection is back.
  await rows('Places').getByText('The Paper Lantern').waitFor();
  await type('nobody calls a place this');
  await search().locator('empty-state').getByText('Nothing to see here...').waitFor();
  // The status element announces the message to screen readers, and has to be empty again when the
  // term is cleared.
  await search().getByRole('status').getByText('Nothing to see here...').waitFor();
  await type('');
  await search().getByText('Venue Categories').waitFor();
  equal(await search().getByRole('status').innerText(), '');
});

test('offers a retry after a failed search, and shows what was found if only a part of it fails', async () => {
  const { page } = app;
  await page.goto('/tabs');
  // These searches run twice: in the city, and everywhere. Each time, `searchEvents` is sent for current and for
  // upcoming events.
  const severalTimes = ['searchEvents', 'searchEvents', 'searchRepeatEvents', 'searchEntitys'];
  const once = ['searchArtists', 'searchPlaceCollections', 'searchElasticInfluencers'];
  // One call spoils one request: two times four and three more make eleven, four of them for
  // `searchEvents`. With one fewer, a part of the search would succeed.
  for (const operation of [...severalTimes, ...severalTimes, ...once])
    await app.troubleNext(operation, { answer: 'error' });
  // The requests are sent as soon as the search opens, so the error appears before a term is
  // typed.
  await page.getByRole('button', { name: 'Search' }).click();
  await search().getByText('Oooops! Something went wrong.').waitFor();
  await app.tryAgain(section('Places'));
  await search().getByText('Something went wrong').waitFor({ state: 'detached' });

  // If only the request for artists fails, the search shows no error below the other results.
  await app.troubleNext('searchArtists', { answer: 'error' });
  await type('jazz');
  await rows('Zodavur').getByText('Vusi Mahlangu').waitFor();
  equal(await search().getByText('Something went wrong').count(), 0);

  // If only the request for places fails, the search shows the events found, and no places of the previous search.
  await app.loseAll('searchEntitys');
  await type('blue');
  await search().getByText('Something went wrong').waitFor();
  await rows('Events').getByText('Blue Mondays').waitFor();
  // `count` doesn't wait, so the error and the events must be on screen first.
  equal(await section('Places').count(), 0);
  // Unlike `troubleNext`, `loseAll` isn't limited to one request, so the block has to be lifted
  // before the retry.
  await page.unrouteAll();
  await app.tryAgain(rows('Places').getByText('The Blue Room'));
});
