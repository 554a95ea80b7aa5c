/*
 * Walks through the category chooser, down to the sub-categories, back, through a search and to a
 * choice, then checks that the page behind it shows the result.
 */
import { equal } from 'node:assert/strict';
import { test } from 'node:test';
import { useApp } from './app.ts';

const app = useApp();

test('the category chooser leads to sub-categories and back, and the bar shows the choice', async () => {
  const { page } = app;
  await page.goto('/widgets');
  await page.getByRole('button', { name: 'Choose a category' }).tap();
  const chooser = page.locator('search');
  // Names match in part, so "Drinks" also finds "Any Drinks". That is why the tests watch "Any
  // Drinks" to tell the two levels apart.
  const tile = (name: string) => chooser.getByRole('button', { name });

  await tile('Drinks').tap();
  await tile('Any Drinks').waitFor();
  await chooser.getByRole('button', { name: 'Back' }).tap();
  await tile('Any Drinks').waitFor({ state: 'detached' });

  await chooser.getByRole('searchbox').fill('tastings');
  await tile('Drinks').waitFor({ state: 'detached' });
  await tile('Tastings').waitFor();
  await chooser.getByRole('button', { name: 'reset' }).tap();

  await tile('Restaurants').tap();
  await tile('Sushi').tap();
  await chooser.waitFor({ state: 'detached' });

  await page.locator('categories-bar').getByRole('button', { name: 'Restaurants', pressed: true }).waitFor();
  // The bar must have scrolled so that the chosen button isn't cut off at the left edge.
  await page.waitForFunction(`document.querySelector('[aria-pressed=true]').getBoundingClientRect().left >= 0`);
  equal(await page.locator('search-bar .summary').first().textContent(), 'Restaurants');
});
