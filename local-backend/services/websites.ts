/*
 * Makes up a menu page for any venue in the store. The user name in the path leads to the venue's
 * record, whose categories decide the type of menu. Title and page name together seed the choice
 * of dishes, and the result is put into a plain HTML page. Nothing is written back to the store.
 */
import { Chance } from '../chance.ts';
import { asText } from '../html.ts';
import { notFound, type Door } from '../http.ts';
import type { RecordStore } from '../record-store.ts';
import { menuFor } from '../subjects/venues/demo-menus.ts';

/** The websites of venues. Every page shows a menu, such as `/websites/marigold-kitchen/menu`. */
export function openDoor(store: RecordStore): Door {
  return ({ path }) => {
    // `/websites/marigold-kitchen/menu` gives `marigold-kitchen` and `menu`. If the path doesn't
    // match, both are undefined and the lookup below is skipped.
    const [, username, page] = /^\/websites\/([\w-]+)\/([\w-]+)$/.exec(path) ?? [];
    const venue = username && store.get('Entity', `venue-${username}`);
    if (!venue) return notFound;
    // `String` joins a list of categories into one text and also copes with a missing value, which
    // leads to `dishes`. The title is escaped here because `menuPage` inserts it as it is. `page`
    // can only hold word characters and hyphens, so a looser pattern above would require escaping
    // it too.
    const body = menuPage(asText(venue.title), page, String(venue.categories).includes('Vegan') ? 'garden' : 'dishes');
    return { headers: { 'content-type': 'text/html; charset=utf-8' }, body };
  };
}

function menuPage(venue: string, page: string, type: 'garden' | 'dishes'): string {
  // The seed has no part that depends on time or on the request, apart from the page name. Two
  // pages of one venue have different seeds.
  const { sections } = menuFor(type, venue, 2, 'ZAR', new Chance(venue + page));
  const content = sections.map(({ title, items }) => {
    // Prices are shown without decimals: 89.5 becomes 90.
    const dishes = items.map(
      (dish) => `<dt>${dish.title}<span>${dish.price.toFixed(0)}</span></dt><dd>${dish.description}</dd>`,
    );
    return `<h2>${title}</h2><dl>${dishes.join('')}</dl>`;
  });
  return `<!doctype html>
<html lang="en">
<meta name="viewport" content="width=device-width">
<title>${venue}</title>
<style>
  :root { color-scheme: light dark; font: 17px/1.5 Georgia, serif; }
  body { max-width: 30rem; margin: 3rem auto; padding: 0 1.5rem; }
  h1, h1 + p { text-align: center; margin: 0; }
  h1 + p { text-transform: capitalize; }
  h2 { margin: 2.5rem 0 0; font-style: italic; font-weight: 400; }
  dt { display: flex; justify-content: space-between; margin-top: 1rem; font-weight: 700; }
  dd { margin: 0; opacity: .7; }
</style>
<h1>${venue}</h1>
<p>${page}</p>
${content.join('')}
</html>`;
}
