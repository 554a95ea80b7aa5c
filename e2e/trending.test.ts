/*
 * Tests the slider of venues: choosing topics, swiping, keyboard, rotation, change of city, and
 * the automatic move to the next venue. The locators at the top are looked up anew on every use,
 * so `inFront` follows the active slide as it changes. `nameInFront` reads the slide of the
 * moment, and the tests therefore wait for a certain slide or page before they call it. `follow`
 * enters the slider from within the running app, whereas `goto` starts the app afresh.
 */
import { equal } from 'node:assert/strict';
import { test } from 'node:test';
import { useApp } from './app.ts';
import { touch } from './touch.ts';

const app = useApp();

const inFront = () => app.page.locator('.swiper-slide-active > zelk-place-slider-card');
const nameInFront = () => inFront().getByRole('heading').textContent();
const title = (name: string) => app.page.locator('slider-titles').getByRole('button', { name });
/**
 * Matches only while the topic is pressed, so waiting for it means waiting for the choice to take
 * effect.
 */
const chosen = (name: string) => app.page.locator('slider-titles [aria-pressed=true]', { hasText: name });

/**
 * Leads to the slider through the "Go" button of a toast, without a page load. If `queryParams` is
 * missing, `JSON.stringify` returns undefined and the template writes the bare word `undefined`,
 * which the page reads as an absent argument.
 */
async function follow(queryParams?: object): Promise<void> {
  const route = `['tabs', 'tabs', 'slider'], '', 'bottom', '', ${JSON.stringify(queryParams)}`;
  // `void` drops the result of the call, so `evaluate` does not wait for the toast to end before
  // "Go" is clicked.
  await app.page.evaluate(`void utils.showToast('', 0, '', ${route})`);
  const go = app.page.getByRole('button', { name: 'Go', exact: true });
  await go.click();
  // A second call soon after must not find the button of this toast.
  await go.waitFor({ state: 'detached' });
}

test('shows the venues of a tapped topic, opens the one in front, and returns to it on the way back', async () => {
  const { page } = app;
  await page.goto('/tabs/tabs/slider');
  await chosen('Trending').waitFor();
  await inFront().waitFor();
  await title('Dogs welcome').tap();
  await chosen('Dogs welcome').waitFor();
  // Waits for a venue with the tag, because a card of the previous topic may still be in front
  // when the title is already pressed.
  const first = inFront().filter({ hasText: '#DogFriendly' });
  await first.waitFor();
  const nameOfFirst = await nameInFront();
  // The finger goes up from y = 450 to y = 150, in eight moves of 37.5 pixels.
  await touch(page, { x: 200, y: 450, byY: -300 });
  await inFront().filter({ hasNotText: nameOfFirst! }).waitFor();

  const name = (await nameInFront())!;
  await inFront().tap({ position: { x: 200, y: 250 } }); // waits until the slide has stopped moving
  await page.locator('entity').getByRole('heading', { name }).first().waitFor();
  await page.goBack();
  await page.locator('entity').waitFor({ state: 'detached' });
  equal(await nameInFront(), name);
});

test('keeps the chosen topic visible when the phone is rotated and back', async () => {
  const { page } = app;
  // True if the pressed title lies completely between the left and right edges of the window. It
  // is a string because it runs in the page, partly as a piece of a longer condition.
  const isInSight = `((title) => title.right <= innerWidth && title.left >= 0)(
    document.querySelector('slider-titles [aria-pressed=true]').getBoundingClientRect())`;
  await page.goto('/tabs/tabs/slider');
  await inFront().waitFor();
  await page.waitForFunction(isInSight);
  for (const [width, height] of [
    [844, 390],
    [390, 844],
  ]) {
    await page.setViewportSize({ width: width!, height: height! });
    // Checks the width as well, or the condition could pass on the old layout before the new size
    // has arrived.
    await page.waitForFunction(`innerWidth === ${width} && ${isInSight}`);
  }
});

test('moves from venue to venue with the keyboard', async () => {
  const { page } = app;
  await page.goto('/tabs/tabs/slider');
  await inFront().waitFor();
  // The order in the store is the order of the slides: the arrow key leads from `names[0]` to
  // `names[1]`, and Tab then to `names[2]`.
  const names = (await page.evaluate(`store.getList('sliderPlaces').items.map(({ title }) => title)`)) as string[];
  await page.keyboard.press('ArrowDown');
  await inFront().filter({ hasText: names[1] }).waitFor();
  // The Tab key leads from the last control of a venue to the next venue.
  await inFront().getByRole('button').last().focus();
  await page.keyboard.press('Tab');
  await inFront().filter({ hasText: names[2] }).waitFor();
});

test("keeps the phone's clock readable on the pictures and in the other tabs", async () => {
  const { page } = app;
  await page.goto('/tabs/tabs/slider?device=ios');
  await inFront().waitFor();
  await app.clockIs('white');
  await page.touchscreen.tap(200, 250);
  await page.locator('entity').waitFor();
  await page.goBack();
  await page.locator('entity').waitFor({ state: 'detached' });
  await app.clockIs('white');
  await page.getByRole('tab', { name: 'Events' }).tap();
  await app.clockIs('black');
});

test('shows trending venues if the address has no topic, and other venues in another city', async () => {
  const { page } = app;
  await page.goto('/tabs/tabs/slider?tag=Late%20Night');
  await chosen('Late').waitFor();
  await inFront().waitFor();
  await follow();
  await chosen('Trending').waitFor();

  // Enters with a topic, then leaves it by a tap on a title. Following the same link again must
  // still select the topic, although its parameters equal those of the last visit.
  await follow({ tag: 'Late Night' });
  await chosen('Late').waitFor();
  await title('Trending').tap();
  await chosen('Trending').waitFor();
  // The user chooses the same topic once more.
  await follow({ tag: 'Late Night' });
  await chosen('Late').waitFor();

  await page.evaluate(`store.setObject('city', store.getList('cities').items.find(({ title }) => title === 'London'))`);
  // The optional chaining yields undefined while there is no list or no London venue in it.
  // `waitForFunction` takes that as "not yet" and goes on polling.
  const londoners = `store.getList('sliderPlaces')?.items.filter(({ city }) => city === 'London')`;
  const name = await page.waitForFunction(`${londoners}?.[0]?.title`);
  await inFront()
    .getByRole('heading', { name: String(await name.jsonValue()) })
    .waitFor();
});

test('moves on to the next venue automatically, but not while the user looks at one', async () => {
  const page = await app.newPhone({ reducedMotion: 'no-preference' });
  // Installed before the page loads, so that the timers the app sets from the start obey the
  // test's clock.
  await page.clock.install();
  await page.goto('/tabs/tabs/slider');
  await inFront().waitFor();
  const first = (await nameInFront())!;
  await page.clock.runFor(16_000);
  await inFront().filter({ hasNotText: first }).waitFor();

  const second = await nameInFront();
  await inFront().locator('.hours').tap();
  const hours = page.locator('ion-modal');
  await hours.locator('open-hours-modal').waitFor();
  // 16 seconds were enough for a move, so 40 seconds would show it if the slides went on behind
  // the open modal.
  await page.clock.runFor(40_000);
  await page.keyboard.press('Escape');
  await page.clock.runFor(1000);
  await hours.waitFor({ state: 'detached' });
  equal(await nameInFront(), second);

  await page.touchscreen.tap(200, 250);
  // A hidden page never becomes visible, which is what `waitFor` expects by default, so this waits
  // for its presence in the DOM.
  await page.locator('app-tabs.ion-page-hidden').waitFor({ state: 'attached' });
  // A new `IntersectionObserver` reports once after a rendering step. Waiting for it lets the
  // browser work out what is in view before the clock moves on.
  await page.evaluate('new Promise((seen) => new IntersectionObserver(seen).observe(document.body))');
  await page.clock.runFor(40_000);
  await page.goBack();
  await page.locator('entity').waitFor({ state: 'detached' });
  equal(await nameInFront(), second);
});
