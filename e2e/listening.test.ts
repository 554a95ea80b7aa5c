/*
 * Checks where the focus goes when pages, modals, steps and messages open or close, because screen
 * readers read what has the focus. The tests tap as a user would, then wait for the expected
 * element to match :focus. Several also check that no outline appears, and that moving the focus
 * doesn't scroll the page. Tests that imitate an iPhone add tapAsOnIphone before the first page
 * loads, so that it is in place before the app's own scripts run.
 */
import { equal } from 'node:assert/strict';
import { test } from 'node:test';
import { useApp } from './app.ts';
import { scrollTo } from './venue-page.ts';

const app = useApp();

const button = (name: string) => app.page.getByRole('button', { name, exact: true });
/**
 * Waits until an element with this text has the focus. Taking the last match keeps Playwright from
 * failing if several elements match :focus, as a shadow host does together with the focused
 * element inside it.
 */
const heard = (text: string) => app.page.locator(':focus', { hasText: text }).last().waitFor();
/** Acts like an iPhone: a tap focuses only text fields, and `:focus-visible` matches every focus set by a script. */
const tapAsOnIphone = `
  addEventListener('mousedown', (tap) => {
    if (tap.target.matches(':read-write')) return;
    tap.preventDefault();
    document.activeElement.blur();
  });
  const { focus } = HTMLElement.prototype;
  HTMLElement.prototype.focus = function (options) {
    focus.call(this, { ...options, focusVisible: true });
  };
`;
/**
 * Returns none if the focused element shows no focus ring. After a tap, the ring would only
 * distract, so the tests expect none.
 */
const outline = () => app.page.evaluate('getComputedStyle(document.activeElement).outlineStyle');

for (const { phone, focusesTapped } of [
  { phone: 'an Android phone', focusesTapped: true },
  { phone: 'an iPhone, where a tap focuses no button', focusesTapped: false },
]) {
  test(`focuses the heading of a new page, and the tapped button after going back, on ${phone}`, async () => {
    const { page } = app;
    if (!focusesTapped) await page.addInitScript(tapAsOnIphone);
    await page.goto('/tabs/tabs/places');
    // The fourth card can lie below the fold, in which case Playwright scrolls to it before the
    // tap, and going back has to restore that position.
    const name = page.locator('place-card').nth(3).getByRole('heading').getByRole('button');
    // Remembers how far from the top of the screen the tapped element was at the moment of the
    // click.
    await page.evaluate(
      `addEventListener('click', ({ target }) => (globalThis.tapped = target.getBoundingClientRect().top))`,
    );
    const title = (await name.textContent())!.trim();
    equal(await page.evaluate('document.activeElement.localName'), 'body');
    await name.tap();
    await page.locator('entity h1:focus').waitFor();
    equal(await outline(), 'none');
    await page.goBack();
    await page.locator('place-card button:focus', { hasText: title }).waitFor();
    equal(await outline(), 'none');
    // The same button must be exactly where it was: if it was tapped at 412 pixels, it has to be
    // at 412 again.
    equal(await page.evaluate('document.activeElement.getBoundingClientRect().top - tapped'), 0);
  });
}

test('keeps the scroll position when a message closes that opened automatically', async () => {
  const { page } = app;
  await page.goto('/tabs/tabs/places');
  await page.locator('place-card').first().getByRole('heading').tap();
  await page.locator('entity h1:focus').waitFor();
  // The heading moves as the page scrolls, so an unchanged top means an unchanged scroll position.
  const top = () => page.evaluate(`document.querySelector('entity h1').getBoundingClientRect().top`);
  // Opens a message and closes it with a tap, then checks that the focus is back on the given
  // element and that the page hasn't moved. The void keeps evaluate from waiting for the message
  // to close, which happens only later in this function.
  const closeMessage = async (focused: string) => {
    const before = await top();
    await page.evaluate(`void utils.showAlert('Hello', '')`);
    await page.locator('ion-alert button:focus').waitFor();
    equal(await outline(), 'none');
    await page.locator('ion-alert button').tap();
    await page.locator(focused).waitFor();
    equal(await top(), before);
  };
  // Scrolls the focused heading away first. A plain call of focus() would scroll it back into view
  // when the message closes.
  await scrollTo(page, 'entity-slider a');
  await closeMessage('entity h1:focus');

  // A guest who taps "Save" gets the sign-up modal. Closing it puts the focus back on the button,
  // which gives the second case: an element the user has tapped instead of a heading.
  const save = page.locator('entity').getByRole('button', { name: 'Save' }).first();
  await save.tap();
  await page.locator('app-signup').getByRole('button', { name: 'Close' }).tap();
  await page.locator('app-signup').waitFor({ state: 'detached' });
  await page.locator('entity-slider a').first().scrollIntoViewIfNeeded();
  await closeMessage('entity button:focus');
});

test('focuses the first line of each new step, and a chosen date, so that screen readers read them', async () => {
  const { page } = app;
  await page.addInitScript(tapAsOnIphone);
  // Takes pairs of a button and a line, in the order in which the steps follow one another. For
  // each pair, it taps the button in the modal and waits until the line has the focus.
  const steps = async (...lines: [name: string, line: string][]) => {
    for (const [name, line] of lines) {
      await page.locator('ion-modal').getByRole('button', { name, exact: true }).tap();
      await heard(line);
    }
  };
  await page.goto('/tabs/tabs/discover');
  await app.openModal('app-signup');
  await steps(['Sign up', 'Sign up to Zelk'], ['Sign up with Email', 'by joining our community'], ['Login', 'Login']);
  await page.getByLabel('Email', { exact: true }).fill('ann@example.com');
  await steps(['Forgot your password?', 'We just sent a code'], ['Back', 'Login']);

  await page.goto('/event/repeat-event-the-borrowed-umbrella/REPEAT?user=ann');
  await button('Get Tickets').tap();
  const row = page.locator('date-row > button');
  // Open the date picker. It is already open if the event's next date is sold out.
  if ((await row.getAttribute('aria-expanded')) === 'false') await row.tap();
  // A digit in the name leaves out buttons that aren't days, and disabled: false leaves out days
  // that can't be chosen.
  await page.locator('zelk-calendar-picker').getByRole('button', { name: /\d/, disabled: false }).last().tap();
  await page.locator('date-row > button:focus').waitFor();
  equal(await outline(), 'none');
  await button('One more A seat').tap();
  await steps(['Get tickets', 'Pay by card'], ['Back to details', 'Buy Tickets With Zelk']);

  await page.goto('/place/venue-bar-nocturne?type=booking&guests=4');
  await page.locator('time-row button').last().tap();
  await steps(['Book', 'Please check your booking details'], ['Back', 'Make a booking']);
});

test('tells screen readers when a search for a place or an influencer finds nothing', async () => {
  const { page } = app;
  await page.goto('/tabs/tabs/discover');
  for (const [modal, inputs, message] of [
    ['venue-search-modal', { cities: [] }, 'Nothing to see here...'],
    ['zelkfluencer-search', {}, "We couldn't find any Zodavur from your search"],
  ] as const) {
    await app.openModal(modal, inputs);
    const status = page.locator(modal).getByRole('status');
    // Screen readers announce a status when its text changes, so the element must exist, still
    // empty, before the search. It is awaited as attached, because Playwright doesn't regard an
    // empty element without a size as visible.
    await status.waitFor({ state: 'attached' });
    equal(await status.innerText(), '');
    await page.locator(modal).getByRole('searchbox').fill('nobody is called this');
    await status.getByText(message).waitFor();
    await page.locator(modal).getByRole('button', { name: 'Cancel' }).tap();
    await page.locator(modal).waitFor({ state: 'detached' });
  }
});

test('focuses a discount code after it is applied or removed, unless the user is typing elsewhere', async () => {
  const { page } = app;
  await page.goto('/event/event-harbour-lights-festival/DEFAULT?user=ann');
  await button('Get Tickets').tap();
  await button('One more Saturday').tap();
  const code = page.getByRole('textbox', { name: 'Have a discount code?' });
  const friend = page.getByPlaceholder('Attendee name 1');
  await code.fill('PIER10');
  // Holds back the reply to the code's lookup until answer is called, which leaves time to move to
  // another field while the app is waiting.
  const answer = await app.holdBack('listCouponsByCode');
  await button('Apply').tap();
  await friend.tap();
  answer();
  await button('Remove the code PIER10').waitFor();
  // Types without choosing a field. The field already contained "Ann Maree", so the addition must
  // end up there, which shows that applying the code didn't take the focus away.
  await page.keyboard.type(' Junior');
  equal(await friend.inputValue(), 'Ann Maree Junior');

  await button('Remove the code PIER10').tap();
  // The button that was tapped is gone together with the code, so the focus moves to the form,
  // where a new code can be entered.
  await page.locator('coupon-row form:focus').waitFor();
  await code.fill('PIER10');
  // This time the user stays in the code's form, so the applied code itself gets the focus.
  await code.press('Enter');
  await heard('PIER10');
  await button('Get tickets').tap();
  await heard('Pay by card');
  await button('Back to details').tap();
  await heard('Buy Tickets With Zelk');
});
