import { signal } from '@angular/core';
import { answeredSince, keptWhile } from './steady-results';

it('keeps the last value while the condition holds', () => {
  const [waiting, term] = [signal(false), signal('blue')];
  const shown = keptWhile(waiting, term);
  expect(shown()).toBe('blue');
  waiting.set(true);
  term.set('sushi');
  expect(shown()).toBe('blue');
  waiting.set(false);
  expect(shown()).toBe('sushi');
});

it.each([
  [{ venues: [2], events: [2], artists: [2] }, ['venues', 'events', 'artists'], ['venues', 'events', 'artists']],
  [{ venues: [2], artists: [2] }, ['venues'], ['venues', 'artists']],
  [{ events: [2], artists: [2] }, [], ['events', 'artists']],
])('of the responses %j, shows %j while the search is waiting, and %j in the end', (answers, first, all) => {
  const before = { venues: [1], events: [1], artists: null };
  const shown = (isWaiting: boolean) =>
    Object.keys(answeredSince<object>(before, { ...before, ...answers }, isWaiting));
  expect([shown(true), shown(false)]).toEqual([first, all]);
});
