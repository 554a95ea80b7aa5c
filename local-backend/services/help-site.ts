/*
 * Builds the pages of the help site as complete HTML documents. The help center comes from the
 * `HelpTopic` records in the store, the other pages from the constant `pages`. Both end in `html`,
 * which adds the styles, header and footer. Titles and texts are passed through `asText` when they
 * are put into the markup, but `html` inserts its `content` unchanged, so that has to be finished
 * HTML.
 */
import { asText } from '../html.ts';
import { notFound, type Door } from '../http.ts';
import type { RecordStore } from '../record-store.ts';
import type { records } from '../subjects/help/demo.ts';
import { pages, type SitePage } from '../subjects/help/demo-pages.ts';

/**
 * Derived from the demo records, so the type follows their shape. The records from the store are
 * only cast to it, which checks nothing at run time.
 */
type Topic = (typeof records.HelpTopic)[number];

/** The web pages that the app links to. `/help-site/app` is the help center, `/help-site/blog` the blog. */
export function openDoor(store: RecordStore): Door {
  return ({ path }) => {
    // Cuts off a fixed length without checking the prefix, so paths have to begin with
    // `/help-site/`. The rest may contain slashes: `/help-site/docs/cookie-policy` gives
    // `docs/cookie-policy`.
    const name = path.slice('/help-site/'.length);
    // The topics are read anew for each request, so changes in the store show up at once. An entry
    // named `app` in `pages` would have no effect, since that name is handled first.
    const page = name === 'app' ? helpCenter(store.all('HelpTopic') as unknown[] as Topic[]) : textPage(name);
    return page ? { headers: { 'content-type': 'text/html; charset=utf-8' }, body: page } : notFound;
  };
}

function helpCenter(topics: Topic[]): string {
  const content = topics.map(({ title, subtitle, sections }) => {
    const articles = sections.map(
      (article) => `<details><summary>${asText(article.title)}</summary>${paragraphs([article.content])}</details>`,
    );
    return `<section><h2>${asText(title)}</h2><p>${asText(subtitle)}</p>${articles.join('')}</section>`;
  });
  return html({ title: 'Help center', intro: 'How can we help?' }, content.join(''));
}

function textPage(name: string): string | undefined {
  // Looking only at the object's own keys keeps inherited names such as `constructor` from being
  // taken for pages.
  if (!Object.hasOwn(pages, name)) return undefined;
  const page = pages[name];
  // Sections are optional. Without them a page consists of its title, intro and picture.
  const sections = page.sections?.map(
    ({ title, text, picture }) => `<section>${image(picture)}<h2>${asText(title)}</h2>${paragraphs(text)}</section>`,
  );
  return html(page, sections?.join('') ?? '');
}

/**
 * Line breaks within a text remain visible, because the styles set `white-space: pre-line` for
 * paragraphs.
 */
const paragraphs = (texts: string[]) => texts.map((text) => `<p>${asText(text)}</p>`).join('');

/**
 * Returns an empty string without a key, so callers needn't check for a picture. The encoding
 * includes slashes, which keeps the key a single part of the path.
 */
const image = (key?: string) => (key ? `<img src="/public/site/1200/${encodeURIComponent(key)}.jpg" alt="">` : '');

function html({ title, intro, picture }: SitePage, content: string): string {
  return `<!doctype html>
<html lang="en">
<meta name="viewport" content="width=device-width">
<title>${asText(title)} - Zelk Trovane</title>
<style>
  :root { color-scheme: light dark; font: 17px/1.6 system-ui, sans-serif; --muted: light-dark(#5f626b, #a3a6b0); --line: light-dark(#e6e6ea, #2b2d33); }
  body { max-width: 38rem; margin: 0 auto; padding: 1.5rem; color: light-dark(#17181c, #f4f4f6); background: light-dark(#fff, #0b0b0e); }
  a { color: inherit; }
  header a { font-weight: 700; text-decoration: none; }
  h1 { margin: 3rem 0 .5rem; font-size: clamp(2rem, 9vw, 2.75rem); line-height: 1.1; letter-spacing: -.03em; text-wrap: balance; }
  h1 + p { margin: 0 0 2rem; color: var(--muted); font-size: 1.2rem; }
  h2 { margin: 0; font-size: 1.35rem; letter-spacing: -.01em; }
  section { margin: 2.5rem 0; }
  p { margin: .5rem 0; white-space: pre-line; }
  img { width: 100%; aspect-ratio: 16 / 9; object-fit: cover; border-radius: 1rem; }
  section img { margin-bottom: 1rem; }
  h2 + p:has(+ details) { margin-bottom: 1rem; color: var(--muted); }
  details { padding-left: 1.25rem; border-top: 1px solid var(--line); }
  summary { list-style-position: outside; padding: .9rem 0; font-weight: 600; cursor: pointer; }
  details p { margin: 0 0 1.25rem; }
  footer { display: flex; flex-wrap: wrap; gap: .5rem 1.25rem; margin-top: 4rem; padding: 1.5rem 0; border-top: 1px solid var(--line); color: var(--muted); font-size: .9rem; }
</style>
<header><a href="/help-site/website">Zelk Trovane</a></header>
<main>
  <h1>${asText(title)}</h1>
  <p>${asText(intro)}</p>
  ${image(picture)}
  ${content}
</main>
<footer>
  <a href="/help-site/app">Help center</a>
  <a href="/help-site/blog">Blog</a>
  <a href="/help-site/docs/terms-of-service">Terms</a>
  <a href="/help-site/docs/privacy-policy">Privacy</a>
  <a href="/help-site/docs/cookie-policy">Cookies</a>
</footer>
</html>`;
}
