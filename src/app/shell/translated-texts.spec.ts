/*
 * Imitates the ways in which browsers swap texts for translations, and checks that the page still
 * shows the app's current values. One observer, started before the first test, serves all tests.
 * The main test alternates between changing signals and translating whatever is new, then compares
 * the text of the whole page. The other tests cover the end of a translation and a form outside
 * `ion-app`.
 */
import { Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { followTranslations } from './translated-texts';

/**
 * Puts texts next to the cases that can upset a translation: an element that comes and goes, a
 * text that gives way to an element, and a list of adjacent texts that is reordered and emptied.
 */
@Component({
  template: `
    <p>
      <b>{{ venue() }}</b>
      for {{ count() }}
      @if (time(); as time) {
        <i>from {{ time }}</i>
      }
      tonight
    </p>
    <button>
      @if (isBusy()) {
        <i></i>
      } @else {
        Book
      }
    </button>
    <div>
      @for (row of rows(); track row) {
        {{ row }}
      }
    </div>
  `,
})
class TablePage {
  readonly count = signal(1);
  readonly venue = signal('Zododu');
  readonly time = signal('');
  readonly isBusy = signal(false);
  readonly rows = signal(['one', 'two', 'three']);
}

/**
 * The element has to be a `font`, since `followTranslations` recognises a translation by an added
 * node of that name.
 */
const font = (text: string) => Object.assign(document.createElement('font'), { textContent: text.toUpperCase() });

/** The ways in which browsers replace texts of one element by their translation, which is upper case here. */
const ways: Record<string, (element: Element, texts: Text[]) => void> = {
  'one by one': (element, texts) => {
    for (const text of texts) element.replaceChild(font(text.data), text);
  },
  'in two steps': (element, texts) => {
    for (const text of texts) {
      // This order yields two separate changes: one that only adds the `font`, and one that only
      // removes the text.
      element.insertBefore(font(text.data), text);
      element.removeChild(text);
    }
  },
  'adjacent texts together': (element, texts) => {
    let last: Element | undefined;
    for (const text of texts) {
      const { previousSibling } = text;
      // For the adjacent rows `one`, `two` and `three`, the first text becomes a `font`, and the
      // other two are appended to it and removed. One node then stands for three texts.
      if (last && previousSibling === last) {
        last.textContent += text.data.toUpperCase();
        element.removeChild(text);
      } else element.replaceChild((last = font(text.data)), text);
    }
  },
  'like Safari': (element, texts) => {
    const nodes = [...element.childNodes];
    const part = nodes.slice(nodes.indexOf(texts[0]!), nodes.indexOf(texts.at(-1)!) + 1);
    // Note the next sibling before removing anything, since removed nodes have none. Comments in
    // this range aren't inserted again, and elements return as the same nodes.
    const next = part.at(-1)!.nextSibling;
    for (const node of part) element.removeChild(node);
    for (const node of part) {
      if (node instanceof Text) element.insertBefore(document.createTextNode(node.data.toUpperCase()), next);
      else if (node instanceof Element) element.insertBefore(node, next);
    }
  },
};

const app = document.createElement('ion-app');

beforeAll(() => {
  // The element must be in the document first: `followTranslations` looks it up once and observes
  // what it finds.
  document.body.append(app);
  followTranslations();
});

it.each(Object.keys(ways))('shows the current texts if the browser translates them %s', async (way) => {
  let added: Node[] = [];
  const observer = new MutationObserver((changes) => {
    for (const { addedNodes } of changes) added.push(...addedNodes);
  });
  observer.observe(document.body, { childList: true, subtree: true });
  const fixture = TestBed.createComponent(TablePage);
  const page = fixture.nativeElement as HTMLElement;
  app.append(page);
  const { count, venue, time, isBusy, rows } = fixture.componentInstance;

  /** Lets the browser translate the texts that are new, and returns all texts. */
  const translated = async () => {
    await fixture.whenStable();
    for (const element of [page, ...page.querySelectorAll('*')]) {
      // `trim` skips the emptied texts that `followTranslations` puts back in front of their
      // translation.
      const texts = [...element.childNodes].filter((node) => node instanceof Text && node.data.trim()) as Text[];
      // An added node may be the whole page or a row's text, so a text also counts as new if it is
      // inside an added node.
      const fresh = texts.filter((text) => added.some((node) => node.contains(text)));
      if (fresh.length) ways[way]!(element, fresh);
    }
    // Observers report in a microtask, so their callbacks run before this continues. Clearing
    // `added` only afterwards keeps the translations themselves from counting as new texts in the
    // next round.
    await Promise.resolve();
    added = [];
    return [...page.children].map(({ textContent }) => textContent.replace(/\s+/g, ' ').trim());
  };

  expect(await translated()).toEqual(['ZODODU FOR 1 TONIGHT', 'BOOK', 'ONE TWO THREE']);
  // The venue doesn't change in this round, so its first translation has to survive while its
  // neighbours are translated again.
  count.set(4);
  isBusy.set(true);
  rows.set(['three', 'one', 'four', 'two']);
  expect(await translated()).toEqual(['ZODODU FOR 4 TONIGHT', '', 'THREE ONE FOUR TWO']);
  venue.set('The Blue Room');
  time.set('7pm');
  isBusy.set(false);
  rows.set(['two']);
  expect(await translated()).toEqual(['THE BLUE ROOM FOR 4 FROM 7PM TONIGHT', 'BOOK', 'TWO']);
  time.set('');
  count.set(5);
  rows.set([]);
  expect(await translated()).toEqual(['THE BLUE ROOM FOR 5 TONIGHT', 'BOOK', '']);
});

it.each([
  ['the texts themselves', (text: Text) => text],
  ['copies of the texts', (text: Text) => document.createTextNode(text.data)],
])('shows the current text once the translation has ended and the browser has put back %s', async (_, original) => {
  const text = document.createTextNode('1 person');
  const copy = original(text);
  app.replaceChildren(text);
  await Promise.resolve();
  app.replaceChild(font('1 person'), text);
  await Promise.resolve();
  // Putting back the text itself moves the emptied node, which counts as a removal, so its content
  // is restored. A copy takes the place of the `font` beside the empty text, and disappears once
  // the app changes that text.
  app.replaceChild(copy, app.querySelector('font')!);
  await Promise.resolve();
  expect(app.textContent).toBe('1 person');
  text.data = '4 people';
  await Promise.resolve();
  expect(app.textContent).toBe('4 people');
});

it('leaves the texts of a form outside the app alone', async () => {
  // The form is a child of the body, next to `ion-app`, so the observer gets no report of its
  // changes.
  const form = document.body.appendChild(document.createElement('form'));
  form.append('Link card');
  await Promise.resolve();
  form.removeChild(form.firstChild!);
  form.append('Linking');
  await Promise.resolve();
  form.append('...');
  await Promise.resolve();
  expect(form.textContent).toBe('Linking...');
});
