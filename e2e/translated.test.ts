/*
 * Checks that texts which change after a browser translation still show current values.
 * `openTranslated` loads a page, waits for the app's script for translated texts, and then injects
 * `translator`, which puts every text in angle quotes. The tests look for the quoted names, so a
 * locator such as `‹Book›` matches only after the translator has handled that text. The injection
 * lasts until the next page load, so each test moves on inside the app by clicks.
 */
import { deepEqual } from 'node:assert/strict';
import { test } from 'node:test';
import dayjs from 'dayjs';
import { storedRecords } from '../local-backend/test-support.ts';
import { useApp } from './app.ts';
import { scriptOf } from './script-of.ts';

const app = useApp();

const script = scriptOf('shell/translated-texts.ts');

/**
 * Translates the page as browsers do: a bit later, each new text is replaced by `<font>` elements. The translation is
 * the text in angle quotes.
 */
const translator = `{
  const translate = (added) => {
    for (const text of added.flatMap(textsIn)) {
      const { parentElement } = text;
      if (!text.data.trim() || !parentElement || parentElement.closest('font, noscript, script')) continue;
      const [outer, inner] = [document.createElement('font'), document.createElement('font')];
      inner.textContent = text.data.replace(/\\S.*\\S|\\S/s, '‹$&›');
      outer.append(inner);
      parentElement.replaceChild(outer, text);
    }
  };
  const textsIn = (node) => node instanceof Text ? [node] : [...node.childNodes].flatMap(textsIn);
  new MutationObserver((changes) => {
    setTimeout(translate, 20, changes.flatMap(({ addedNodes }) => [...addedNodes]));
  }).observe(document.body, { childList: true, subtree: true });
  translate([document.body]);
}`;

/** Opens a page, and lets the browser translate it once the app is ready for that. */
async function openTranslated(address: string): Promise<void> {
  const { page } = app;
  // Starts to listen before `goto`, because the request may be over by the time the navigation
  // resolves.
  const loaded = page.waitForRequest(`**/${script}`);
  await page.goto(address);
  await loaded;
  // The request alone does not prove that the script has run. Importing the same address again
  // gives the same module, so this resolves once it has been evaluated. The `undefined` keeps
  // Playwright from having to serialise the module.
  await page.evaluate(`import('/${script}').then(() => undefined)`);
  await page.evaluate(translator);
}

/**
 * `exact` also makes the match case-sensitive, which tells `‹Get Tickets›` from `‹Get tickets›`.
 */
const button = (name: string) => app.page.getByRole('button', { name, exact: true });

test('books for the number of people that the translated form shows', async () => {
  const { page } = app;
  const day = dayjs().add(3, 'day').format('YYYY-MM-DD');
  await openTranslated(`/place/venue-bar-nocturne?type=booking&date=${day}&user=ann`);
  const form = page.locator('request-form');
  await form.getByText('‹2 people›').waitFor();
  // Each click of the pair adds one person to the 2 shown before: 2 + 1 + 1 = 4.
  await button('One more').dblclick();
  await button('‹19:30›').click();
  await form.getByText('‹4 people›').waitFor();
  await button('‹Book›').click();
  await form.getByText('‹4 people›').waitFor();
  await button('‹Request Booking›').click();
  await button('‹Go To Bookings›').waitFor();
  // Looks at the stored record too, since the text on the page and the number that is sent could
  // differ. The new booking is the last record.
  const bookings = await storedRecords(app.backend, 'Bookings');
  deepEqual(bookings.at(-1)!.people, 4);
});

test('shows the current count, sum and button text of translated tickets', async () => {
  const { page } = app;
  await openTranslated('/event/event-smoke-fire-supper/DEFAULT?user=ann');
  await button('‹Get Tickets›').click();
  await button('One more A seat at the table').dblclick();
  const tickets = page.locator('buy-tickets');
  await tickets.getByText('‹R1,560.00›', { exact: true }).waitFor();
  deepEqual(await tickets.locator('output').allInnerTexts(), ['‹2›']);

  // Holds the answer back so that the loading state lasts until `answer()` is called. Otherwise
  // the spinner could be gone before the checks see it.
  const answer = await app.holdBack('GetEvent');
  await button('‹Get tickets›').click();
  await tickets.locator('ion-footer ion-spinner').waitFor();
  // The translated label must disappear with the original one, leaving just the spinner in the
  // button.
  deepEqual(await tickets.locator('ion-footer ion-button').innerText(), '');
  answer();
  await button('‹Back to details›').click();
  // The label was removed and set again, so this text must have been drawn and translated anew.
  await button('‹Get tickets›').waitFor();
});
