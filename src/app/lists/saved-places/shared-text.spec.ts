import { signal } from '@angular/core';
import { SharedText } from './shared-text';

/** Types a text where the first one is shown, while the second one is stored, and joins the two. */
function write(shown: string, typed: string, stored: string): string {
  const text = new SharedText(signal(null));
  text.type(typed, shown);
  return text.joined(typed, stored);
}

it.each([
  {
    what: 'below what a friend has added',
    shown: 'Soup',
    typed: 'Soup\nBread',
    stored: 'Soup\nWine',
    saved: 'Soup\nWine\nBread',
  },
  { what: 'below what a friend wrote first', shown: '', typed: 'Bread', stored: 'Wine', saved: 'Wine\nBread' },
  { what: 'once, though it was there already', shown: '', typed: 'Bread', stored: 'Bread\nWine', saved: 'Bread\nWine' },
  {
    what: 'alone, after a friend has emptied the text',
    shown: 'Soup',
    typed: 'Soup\nBread',
    stored: '',
    saved: 'Bread',
  },
  {
    what: 'in place of what the writer has changed',
    shown: 'Soup\nWine',
    typed: 'Soup',
    stored: 'Soup\nWine',
    saved: 'Soup',
  },
  {
    what: 'where the line stood that the writer has changed',
    shown: 'Soup\n\nWine',
    typed: 'Hot soup\n\nWine',
    stored: 'Soup\n\nWine\n\nBread',
    saved: 'Hot soup\n\nWine\n\nBread',
  },
  {
    what: 'beside the line that the writer has changed, when a friend has changed it, too',
    shown: 'Soup',
    typed: 'Hot soup',
    stored: 'Cold soup',
    saved: 'Cold soup\nHot soup',
  },
  {
    what: 'not at all, when the writer only took away',
    shown: 'Soup',
    typed: '',
    stored: 'Soup\nWine',
    saved: 'Soup\nWine',
  },
])('a text goes $what', ({ shown, typed, stored, saved }) => {
  expect(write(shown, typed, stored)).toBe(saved);
});

it("keeps a friend's line that the writer, typing on, hasn't seen yet", () => {
  const text = new SharedText(signal(null));
  text.type('Bread', '');
  expect(text.joined('Bread', 'Wine')).toBe('Wine\nBread');
  text.noteSaved('Bread');
  text.type('Bread\nButter', '');
  expect(text.joined('Bread\nButter', 'Wine\nBread')).toBe('Wine\nBread\nButter');
});

it('replaces the line that was sent before the writer typed on, also when nobody knows whether that was saved', () => {
  const text = new SharedText(signal(null));
  text.type('We meet', '');
  expect(text.joined('We meet', 'Wine')).toBe('Wine\nWe meet');
  text.type('We meet at eight', '');
  expect(text.joined('We meet at eight', 'Wine\nWe meet')).toBe('Wine\nWe meet at eight');
});

it('stays until it is saved, though the writer has typed on and taken that back', () => {
  const text = new SharedText(signal(null));
  text.type('Bread', '');
  // It is shown while it is being saved.
  for (const typed of ['Bread!', 'Bread']) text.type(typed, 'Bread');
  expect(text.typed()).toBe('Bread');
  expect(text.joined('Bread', 'Wine')).toBe('Wine\nBread');
});
