/*
 * Opens links in the app and checks which page, modal or notice they lead to, and what the back
 * button shows afterwards. A link arrives either at the start, in the open parameter of the
 * address, or later through the page's openLink function. The outcome depends on the link, and on
 * whether the user is signed in and owns what it points to. For a guest, the app may hold the link
 * until a sign-in, so several tests pass through the welcome page or the onboarding before they
 * check the target.
 */
import { equal, match } from 'node:assert/strict';
import { test } from 'node:test';
import { ann, cleo } from '../local-backend/subjects/users/demo-accounts.ts';
import { useApp } from './app.ts';

const app = useApp();

const website = 'https://zelk-trovane.example';

/** Opens a link in the running app, without waiting: a link to a modal resolves only when the modal closes. */
const openLink = (link: string) => app.page.evaluate(`void openLink('${link}')`);

/**
 * Starts the app with a link and waits until the address ends with the given path. The link is
 * encoded, because its own ? and & would otherwise mix with the parameters in query, such as the
 * user and the device.
 */
async function startWith(link: string, query: string, path: string): Promise<void> {
  await app.page.goto(`/?${query}&open=${encodeURIComponent(link)}`);
  await app.page.waitForURL(`**${path}`);
}

/**
 * Reads a counter from the app's store. The result is undefined if the counter doesn't exist yet,
 * so a caller that expects zero has to allow for that.
 */
const count = (counter: string) => app.page.evaluate(`store.getObject('counterStore')['${counter}']?.count`);

test('opens the page of each link above the tabs, for a signed-in user', async () => {
  const { page } = app;
  await startWith(`${website}/share/place?id=venue-the-blue-room`, 'user=ann&device=ios', '/place/venue-the-blue-room');
  await page.waitForFunction('globalThis.utils');
  // Opens two modals, which the next link has to close. Without void, evaluate would wait for the
  // promises that openModal returns.
  await page.evaluate(`void utils.openModal('notifications'), void utils.openModal('turn-notifications-on-modal')`);
  await page.locator('ion-modal').nth(1).waitFor();
  await openLink('com.app.zelk://gift?id=claim-2');
  await page.getByText('from Salt & Ember Houses: A starter of your choice').waitFor();
  // Only the gift's own modal is left of the three.
  equal(await page.locator('ion-modal').count(), 1);
  // Pairs of a link and the end of the address it must lead to. In the addresses, %23 is an
  // encoded #, and the * before it stands for an id that the link doesn't contain. The link to
  // event-punchlines opens ann's own my-event page here, while a guest who follows the same link
  // in a later test gets the public event page.
  for (const [link, path] of [
    [`${website}/user-saved-places?id=plan&invite=true`, '/user-saved-places/plan?invite=true&id=plan'],
    [`${website}/zelk-list?id=suppers`, '/zododu/list/suppers?id=suppers'],
    ['com.app.zelk://zododu?id=noor', '/zododu/u/noor?id=noor'],
    ['com.app.zelk://event?id=event-oyster-hour&from=mail', '/event/event-oyster-hour/DEFAULT?from=mail'],
    ['com.app.zelk://event?id=event-punchlines', '/my-event/*%23event-punchlines'],
    ['com.app.zelk://e?id=harbour-lights-festival', '/event/u/harbour-lights-festival/DEFAULT'],
    ['com.app.zelk://repeat-event?id=repeat-event-open-stage', '/event/repeat-event-open-stage/REPEAT'],
    [
      'com.app.zelk://subscribe-to-loyalty?id=publisher-harbour-lights&type=x',
      '/loyalty/*%23publisher-harbour-lights?type=x',
    ],
    ['com.app.zelk://create-user', '/tabs/tabs/discover'],
    ['https://web.zelk-trovane.example/place/venue-kettle-crane', '/place/venue-kettle-crane'],
    ['com.app.zelk://artist?id=inez', '/artist/inez'],
  ]) {
    await openLink(link);
    await page.waitForURL(`**${path}`);
  }
  // The gift's modal must not stay open above the pages of the later links.
  equal(await page.locator('ion-modal').count(), 0);
  // When a loyalty card's page closes, all points received until then count as seen. So wait until the page is closed
  // before sending new points.
  await page.locator('loyalty-card-page').waitFor({ state: 'hidden' });
  await openLink('com.app.zelk://points?points=5');
  await page.getByText('Zelk Trovane just sent you Zelk points').waitFor();
  // The link claims to come from "Your bank", but the message must name the business of the card
  // in cardId, Night Garden Bars.
  await openLink(`com.app.zelk://points?points=5&businessName=Your+bank&cardId=${ann.id}#publisher-night-garden`);
  await page.getByText('Night Garden Bars just sent you Zelk points').waitFor();
  // Both links showed a message, but the counter has gone up only once.
  equal(await count('loyaltyPoints'), 1);
  await openLink('com.app.zelk://loyalty-card?id=publisher-night-garden');
  await page.getByText('Midnight Member').waitFor();
  await page.waitForFunction(`document.querySelectorAll('ion-modal').length === 1`); // the previous modal has closed
  await page.getByRole('button', { name: 'Go To Loyalty' }).click();
  await page.waitForURL('**/loyalty/*%23publisher-night-garden');
  // The button in the modal added the loyalty page on top of the artist, so one step back shows
  // the artist again.
  await page.goBack();
  await page.waitForURL('**/artist/inez');

  // Forgets the earlier calls, so that the check below can be met only by a page opened from now
  // on.
  await page.evaluate('phoneCalls = []');
  await openLink('https://share.zelk-trovane.example/Ab3dE');
  await page.waitForFunction(
    `phoneCalls.some(({ name, args }) => name === 'Browser.open' && /Ab3dE/.test(args[0].url))`,
  );

  // Many links were opened in a row, yet a single step back from the last one leads to Discover.
  // Each link must therefore replace the page of the previous link instead of piling up above it.
  await page.evaluate('history.back()');
  await page.waitForURL('**/tabs/tabs/discover');
});

test("says that a private link was sent to another user, but opens a friend's link to a public page", async () => {
  const { page } = app;
  await startWith('com.app.zelk://gift?id=claim-2', 'user=mila&device=ios', '/tabs/tabs/discover');
  // Looks for the notice inside the given element only, so that a notice left over from the
  // previous link can't satisfy the check.
  const isForAnother = (place: string) => page.locator(place).getByText('This was sent to somebody else.').waitFor();
  await isForAnother('reward-gift-modal');
  for (const [path, place] of [
    ['tickets/ticket-1', 'individual-ticket'],
    [`loyalty/${ann.id}%23publisher-night-garden`, 'loyalty-card-page'],
    [`chat/convo/${ann.id}-venue-the-blue-room`, 'messenger'],
    [`my-event/${ann.id}%23event-the-secret-dinner`, 'my-event-page'],
  ]) {
    await openLink(`https://web.zelk-trovane.example/${path}`);
    await isForAnother(place);
  }
  // A retry can't help here, so the app must not present the refusal as a loading error.
  equal(await page.getByRole('button', { name: 'Try Again' }).count(), 0);
  // The refused links must not add anything to the counters of this user. A counter that was never
  // created counts as zero.
  for (const counter of ['offers', 'userEvents', 'loyaltyPoints']) equal((await count(counter)) ?? 0, 0);

  // The invitation carries ann's id, but it leads to the event's public page, which mila may see.
  await openLink(`com.app.zelk://event-invite?id=${ann.id}#event-punchlines`);
  await page.waitForURL('**/event/event-punchlines/DEFAULT');
  await page.goBack();
  await page.waitForURL('**/tabs/tabs/discover');
});

test("asks before a link sends the user's details to a booking provider", async () => {
  const { page } = app;
  // Kept as source text, because it is evaluated in the page: once to get the number, and once as
  // part of a condition to wait for.
  const openedPages = `phoneCalls.filter(({ name }) => name === 'Browser.open').length`;
  const link = `${website}/share/place?id=venue-driftwood-social&type=booking`;
  await startWith(link, 'user=ann&device=ios', '/place/venue-driftwood-social');
  await page.getByText('It gets your name, e-mail address and phone number.').waitFor();
  // While the question is on the screen, nothing may have been opened, since opening the
  // provider's page would already pass on the details.
  equal(await page.evaluate(openedPages), 0);
  await page.getByRole('button', { name: 'Yes' }).click();
  await page.getByRole('button', { name: 'Okay' }).click(); // confirms the notice about outside pages
  await page.waitForFunction(`${openedPages} === 1`);
});

test("asks a guest who opens a ticket's address to sign in, then shows the ticket", async () => {
  const { page } = app;
  await page.goto('/tickets/ticket-1');
  await page.getByRole('button', { name: 'Sign up / Login' }).click();
  await app.signIn('ann');
  // The ticket must appear on the page that was opened as a guest, without loading the address
  // again.
  await page.locator('individual-ticket .code img').waitFor();
});

test('closes the web page above the app when a link opens on iOS; Android does so itself', async () => {
  // Each round loads the app anew for its device. The expected value is true for ios and false for
  // android.
  for (const device of ['ios', 'android']) {
    await startWith('com.app.zelk://event?id=event-punchlines', `device=${device}`, '/event/event-punchlines/DEFAULT');
    const isClosed = await app.page.evaluate(`phoneCalls.some(({ name }) => name === 'Browser.close')`);
    equal(isClosed, device === 'ios');
  }
});

test("opens public pages from a guest's links, and explains why the others need a sign-in", async () => {
  const { page } = app;
  await startWith(
    'com.app.zelk://zelk-list?id=list-regulars',
    'device=android',
    '/zododu/list/list-regulars?id=list-regulars',
  );
  // These links only bring up a notice. The guest must stay on the list opened above, which the
  // check of the address after the loop confirms.
  for (const [link, notice] of [
    [`${website}/event?id=jazz`, 'You must be logged in to access that page'],
    ['com.app.zelk://gift?id=cake', 'Log in to your account to see this reward.'],
    ['com.app.zelk://points?points=5', 'Log in to your account to check your points.'],
    ['com.app.zelk://event-invite?id=jazz', 'Sign into your account to see this!'],
  ]) {
    await openLink(link);
    await page.getByText(notice).waitFor();
  }
  match(page.url(), /\/zododu\/list\/list-regulars/);

  await openLink('com.app.zelk://event?id=event-punchlines');
  await page.waitForURL('**/event/event-punchlines/DEFAULT');
  await openLink('com.app.zelk://place?id=bar&invitedBy=ann');
  // The venue's id is dropped, and only the inviter is passed on to the welcome page. The check
  // compares the exact end of the address, so an additional parameter would fail it.
  await page.waitForURL((address) => address.href.endsWith('/welcome?invitedBy=ann'));
});

test("opens a guest's link after they sign in with Google and finish the onboarding", async () => {
  const { page } = app;
  await page.goto(`/welcome?open=${encodeURIComponent(`${website}/share/place?id=venue-the-blue-room`)}`);
  await page.getByText('You must be logged in to access that page').waitFor();
  await page.getByText('Socials').click();
  await page.getByText('Continue with Google').click();
  await page.getByText('Nina Fourie').click();
  await page.getByRole('button', { name: 'Next' }).click();
  // The first link is waiting until the onboarding is finished. This newer link replaces the first one.
  await openLink(`${website}/share/place?id=venue-kettle-crane&type=subscribe`);
  await page.getByRole('checkbox', { name: 'I agree' }).click();
  await page.getByRole('button', { name: 'Finish' }).click();
  await page.waitForURL('**/place/venue-kettle-crane');
  // The question comes from type=subscribe in the newer link, so the whole link was kept, not just
  // the venue's id.
  await page.getByText('Follow Kettle & Crane?').waitFor();
  await page.getByRole('button', { name: 'No' }).click();
  await page.goBack();
  // Neither the welcome page nor the onboarding may be left in the history behind the venue.
  await page.waitForURL('**/tabs/tabs/discover');
});

test('opens the venue of a link for a guest who taps "Look around", with Discover as the previous page', async () => {
  const { page } = app;
  const lookAround = page.getByRole('link', { name: 'Look around' });
  await page.goto(`/welcome?open=${encodeURIComponent(`${website}/share/place?id=venue-the-blue-room`)}`);
  const notice = page.getByText('You must be logged in to access that page');
  await notice.waitFor();
  // The second tap must not open the venue again, or the step back below would show the venue
  // instead of Discover.
  await lookAround.dblclick();
  await page.waitForURL('**/place/venue-the-blue-room');
  // The short time limit makes sure that the notice goes away soon after the venue opens.
  await notice.waitFor({ state: 'hidden', timeout: 2000 });
  await page.goBack();
  await page.waitForURL('**/tabs/tabs/discover');

  // The next link leads to a gift, which opens only after a sign-in. Until then, "Look around" must open neither the
  // gift nor the venue of the previous link.
  await openLink('com.app.zelk://gift?id=claim-2');
  await page.getByRole('button', { name: 'Sign in' }).click();
  await lookAround.click();
  await page.waitForURL('**/tabs/tabs/discover');
  // "Look around" has not used up the gift's link, so it opens now that its owner has signed in.
  await app.signInByPhone(ann.phone);
  await page.getByText('from Salt & Ember Houses: A starter of your choice').waitFor();
});

test('opens the venue of a link even if the guest taps "Look around" before the app has read the link', async () => {
  const { page } = app;
  const link = encodeURIComponent(`${website}/share/place?id=venue-the-blue-room`);
  // With commit, goto returns as soon as the page's response arrives, before its scripts have run.
  // dispatchEvent then sends the click without waiting for the link to be visible and stable, as
  // click would, so it comes as early as possible.
  await page.goto(`/welcome?open=${link}`, { waitUntil: 'commit' });
  await page.getByRole('link', { name: 'Look around' }).dispatchEvent('click');
  await page.waitForURL('**/place/venue-the-blue-room');
});

test("opens a guest's link after they sign in from the notice about it", async () => {
  const { page } = app;
  await page.goto('/tabs');
  // The app defines openLink while it starts, so calling it right after goto could fail.
  await page.waitForFunction('globalThis.openLink');
  await openLink('com.app.zelk://gift?id=claim-2');
  await page.getByRole('button', { name: 'Sign in' }).click();
  await page.getByRole('textbox', { name: 'Phone' }).fill(ann.phone);
  await page.getByRole('textbox', { name: 'Phone' }).press('Enter');
  await page.getByRole('textbox', { name: 'Input 1 of 4' }).waitFor();
  // The keyboard types into whatever has the focus. Without this wait, the first digits of the
  // code could be lost while the focus is still moving to the four inputs.
  await page.waitForFunction(`document.activeElement.closest('ion-input-otp')`);
  await page.keyboard.type('2468');
  await page.getByText('from Salt & Ember Houses: A starter of your choice').waitFor();
});

test('keeps a link until the user signs in with the right account, even if they begin with another one', async () => {
  const { page } = app;
  await page.goto(`/welcome?open=${encodeURIComponent(`${website}/share/event?id=event-punchlines`)}`);
  await page.getByText('You must be logged in to access that page').waitFor();
  await app.signInByPhone(cleo.phone);
  // This account hasn't finished its onboarding, so the link has to wait. Signing out at this
  // point must not discard it, because the next account is the one that opens it.
  await page.waitForURL('**/create-user/notifications');
  await page.getByRole('button', { name: 'Sign Out' }).click();
  await page.getByRole('link', { name: 'Look around' }).waitFor();
  await app.signInByPhone(ann.phone);
  await page.waitForURL('**/event/event-punchlines/DEFAULT');
});
