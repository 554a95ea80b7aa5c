import { deepEqual, match } from 'node:assert/strict';
import { test } from 'node:test';
import { useApp } from './app.ts';

const app = useApp();

const modal = () => app.page.locator('search-filter-modal');
const tap = (name: string) => modal().getByRole('button', { name, exact: true }).click();

/** The titles of all buttons that are filled. */
const chosen = () => modal().locator('[aria-pressed=true]').allInnerTexts();

async function answer(): Promise<string> {
  await modal().waitFor({ state: 'detached' });
  return (await app.page.locator('filters-demo pre').textContent())!;
}

test('filters of venues are set, found again, left alone and cleared', async () => {
  const { page } = app;
  await page.goto('/widgets');
  await page.getByText('Filter venues').waitFor();
  await page.evaluate(`store.setObject('city', { title: 'around me', nearestCity: 'Cape Town' })`);

  await page.getByText('Filter venues').click();
  await tap('Restaurants');
  await page.getByRole('group', { name: 'Cusines' }).getByRole('button', { name: 'Show More' }).click();
  await tap('Greek');
  await tap('Splash the cash ($$$)');
  await tap('Closest To Me');
  await page.getByText('Only Show Places Open Now').click();
  const slider = page.getByRole('slider');
  await slider.press('ArrowRight');
  await tap('Filter');
  const first = JSON.parse(await answer());
  deepEqual(
    [first.filters.categories, first.filters.cuisine, first.filters.price, first.filters.km, first.sort.field],
    [['Restaurants'], 'Greek', '3', 6, 'location'],
  );

  await page.getByText('Filter venues').click();
  await page.getByText('6 Km').waitFor();
  deepEqual(await chosen(), ['Restaurants', 'Greek', 'Splash the cash ($$$)', 'All', 'Closest To Me']);
  await page.getByRole('switch', { name: 'Only Show Places Open Now', checked: true }).waitFor();
  await tap('Drinks');
  await tap('Cancel');
  deepEqual(JSON.parse(await answer()), first);

  await page.getByText('Filter venues').click();
  await tap('Clear All');
  const { filters } = JSON.parse(await answer());
  deepEqual([filters.categories, filters.cuisine, filters.price, filters.dayFilter], [[], null, null, null]);
});

test('events are looked for on a date that is picked', async () => {
  const { page } = app;
  await page.clock.install({ time: new Date('2026-05-15T20:40') });
  await page.goto('/widgets');

  await page.getByText('Filter events').click();
  await tap('Choose a date');
  await page.getByRole('button', { name: 'Thursday, May 21' }).click();
  await page.getByRole('button', { name: 'Done' }).click();
  await page.getByRole('button', { name: '21/05/2026', pressed: true }).waitFor();
  await tap('Filter');
  const { dateData } = JSON.parse(await answer());
  deepEqual(dateData, { when: 'Custom', start: '2026-05-21T00:00:00', days: 1 });

  await page.getByText('Filter events').click();
  await page.getByRole('button', { name: '21/05/2026', pressed: true }).waitFor();
  await tap('Clear All');
  match(await answer(), /"when": "All"/);
});
