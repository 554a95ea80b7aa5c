/*
 * Checks the two helpers that keep search results from jumping: one holds a signal's value while a
 * condition is true, the other holds back results that come after a missing type.
 */
import { signal } from '@angular/core';
import { answeredSince, keptWhile } from './steady-results';

it('keeps the last value while the condition holds', () => {
  const [waiting, term] = [signal(false), signal('blue')];
  const shown = keptWhile(waiting, term);
  // This read matters: the signal is computed lazily, and without an earlier value to keep it
  // would show "sushi" below.
  expect(shown()).toBe('blue');
  waiting.set(true);
  term.set('sushi');
  expect(shown()).toBe('blue');
  waiting.set(false);
  expect(shown()).toBe('sushi');
});

it.each([
  [
    'all results if all have loaded',
    { venues: [2], events: [2], artists: [2] },
    ['venues', 'events', 'artists'],
    ['venues', 'events', 'artists'],
  ],
  ['only the venues if the events are missing', { venues: [2], artists: [2] }, ['venues'], ['venues', 'artists']],
  ['nothing if the venues are missing', { events: [2], artists: [2] }, [], ['events', 'artists']],
])('while the search is waiting, shows %s', (_, answers, first, all) => {
  // Types left out of `answers` keep these same arrays, and that identity marks them as missing.
  const before = { venues: [1], events: [1], artists: null };
  const shown = (isWaiting: boolean) =>
    Object.keys(answeredSince<object>(before, { ...before, ...answers }, isWaiting));
  expect([shown(true), shown(false)]).toEqual([first, all]);
});
