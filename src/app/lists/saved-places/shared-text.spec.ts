import { SharedText } from './shared-text';

/** Types a text where the first one is shown, while the second one is stored, and saves it. */
function write(text: SharedText, shown: string, typed: string, stored = shown): string {
  text.type(typed, shown);
  const saved = text.joined(typed, stored);
  text.noteSaved(typed, saved);
  text.typed.set(null);
  return saved;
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
    what: 'not at all, when the writer only took away',
    shown: 'Soup',
    typed: '',
    stored: 'Soup\nWine',
    saved: 'Soup\nWine',
  },
])('a text goes $what', ({ shown, typed, stored, saved }) => {
  expect(write(new SharedText(), shown, typed, stored)).toBe(saved);
});

it('adds nothing twice and loses nothing when a read is older than the last write', () => {
  const text = new SharedText();
  expect(write(text, '', 'Bread')).toBe('Bread');
  expect(write(text, 'Bread', 'Bread\nButter', '')).toBe('Bread\nButter');
  expect(write(text, 'Bread\nButter', 'Butter', 'Bread')).toBe('Butter');
  // A friend's text that was joined with the writer's is old, too.
  expect(write(text, 'Butter', 'Butter\nSalt', 'Wine')).toBe('Wine\nSalt');
  expect(write(text, 'Wine\nSalt', 'Wine\nSalt\nOil', 'Wine')).toBe('Wine\nSalt\nOil');
});

it("keeps a friend's line that the writer, typing on, hasn't seen yet", () => {
  const text = new SharedText();
  text.type('Bread', '');
  text.noteSaved('Bread', text.joined('Bread', 'Wine'));
  text.type('Bread\nButter', '');
  for (const stored of ['Wine\nBread', 'Wine']) {
    expect(text.joined('Bread\nButter', stored)).toBe('Wine\nBread\nButter');
  }
});

it('stays until it is saved, though the writer has typed on and taken that back', () => {
  const text = new SharedText();
  text.type('Bread', '');
  // It is shown while it is being saved.
  for (const typed of ['Bread!', 'Bread']) text.type(typed, 'Bread');
  expect(text.typed()).toBe('Bread');
  expect(text.joined('Bread', 'Wine')).toBe('Wine\nBread');
});
