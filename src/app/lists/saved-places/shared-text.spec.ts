/*
 * Checks how a typed text is merged line by line with a text that friends may have changed. The
 * order of calls matters: `type` first records which text the user started from, then `joined`
 * compares the typed, the original and the stored lines. The later tests use one `SharedText` for
 * several calls, since it remembers what was typed and sent before.
 */
import { signal } from '@angular/core';
import { SharedText } from './shared-text';

/**
 * The user types the text `typed` into a field that shows `shown`. Meanwhile, the text at the backend has become
 * `stored`. Returns the merged text.
 */
function write(shown: string, typed: string, stored: string): string {
  const text = new SharedText(signal(null));
  text.type(typed, shown);
  return text.joined(typed, stored);
}

// In the case with 'Cold soup', the stored line isn't among the lines the user began with, so it
// isn't taken for the old version of 'Hot soup', and both stay.
it.each([
  {
    what: 'adds a line below a friend’s new line',
    shown: 'Soup',
    typed: 'Soup\nBread',
    stored: 'Soup\nWine',
    saved: 'Soup\nWine\nBread',
  },
  { what: 'adds a line below a friend’s first line', shown: '', typed: 'Bread', stored: 'Wine', saved: 'Wine\nBread' },
  {
    what: 'adds no line that is already there',
    shown: '',
    typed: 'Bread',
    stored: 'Bread\nWine',
    saved: 'Bread\nWine',
  },
  {
    what: 'leaves out lines that a friend deleted',
    shown: 'Soup',
    typed: 'Soup\nBread',
    stored: '',
    saved: 'Bread',
  },
  {
    what: 'replaces a text that no friend changed',
    shown: 'Soup\nWine',
    typed: 'Soup',
    stored: 'Soup\nWine',
    saved: 'Soup',
  },
  {
    what: 'replaces a changed line in its place',
    shown: 'Soup\n\nWine',
    typed: 'Hot soup\n\nWine',
    stored: 'Soup\n\nWine\n\nBread',
    saved: 'Hot soup\n\nWine\n\nBread',
  },
  {
    what: 'keeps both versions of a changed line',
    shown: 'Soup',
    typed: 'Hot soup',
    stored: 'Cold soup',
    saved: 'Cold soup\nHot soup',
  },
  {
    what: 'deletes nothing if a friend has written',
    shown: 'Soup',
    typed: '',
    stored: 'Soup\nWine',
    saved: 'Soup\nWine',
  },
])('$what', ({ shown, typed, stored, saved }) => {
  expect(write(shown, typed, stored)).toBe(saved);
});

it('keeps a friend’s line that the user has not seen while typing', () => {
  const text = new SharedText(signal(null));
  text.type('Bread', '');
  expect(text.joined('Bread', 'Wine')).toBe('Wine\nBread');
  text.noteSaved('Bread');
  // The text saved last, 'Bread', is now the starting point, whatever the second argument says:
  // only 'Butter' counts as added.
  text.type('Bread\nButter', '');
  expect(text.joined('Bread\nButter', 'Wine\nBread')).toBe('Wine\nBread\nButter');
});

it('replaces a line that was sent earlier, even if it is unknown whether it was saved', () => {
  const text = new SharedText(signal(null));
  text.type('We meet', '');
  expect(text.joined('We meet', 'Wine')).toBe('Wine\nWe meet');
  text.type('We meet at eight', '');
  // 'We meet' was noted as sent and is no longer in the field, so it is dropped from the stored
  // lines.
  expect(text.joined('We meet at eight', 'Wine\nWe meet')).toBe('Wine\nWe meet at eight');
});

it('keeps the text until it is saved, even if the user has typed more and undone that', () => {
  const text = new SharedText(signal(null));
  text.type('Bread', '');
  // The field already shows the text while it is being saved.
  for (const typed of ['Bread!', 'Bread']) text.type(typed, 'Bread');
  // The text equals the one shown, but not the one the user began with, so `type` doesn't forget
  // it.
  expect(text.typed()).toBe('Bread');
  expect(text.joined('Bread', 'Wine')).toBe('Wine\nBread');
});
