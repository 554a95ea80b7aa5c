/*
 * Each case puts an address into the browser's history, calls `takeProviderAnswer`, and compares
 * the returned query and what is left of the address.
 */
import { takeProviderAnswer } from './provider-answer';

describe('takeProviderAnswer', () => {
  // The tests share one address, so a case must not leave its own to the next.
  afterEach(() => history.replaceState(null, '', '/'));

  it.each([
    { name: 'a code', address: '/welcome/?code=1&state=2', answer: 'code=1&state=2', left: '/welcome/' },
    {
      name: 'an error',
      address: '/welcome/?error=server_error&state=2',
      answer: 'error=server_error&state=2',
      left: '/welcome/',
    },
    {
      name: 'a cancellation',
      address: '/welcome/?error=access_denied&state=2',
      answer: 'error=access_denied&state=2',
      left: '/welcome/',
    },
    { name: 'nothing', address: '/welcome?user=ann', answer: undefined, left: '/welcome?user=ann' },
    { name: 'nothing', address: '/list/7?code=1', answer: undefined, left: '/list/7?code=1' },
  ])('takes $name out of $address, and leaves $left', ({ address, answer, left }) => {
    history.replaceState(null, '', address);
    // `?.` turns null into undefined, so the cases without an answer expect undefined.
    expect(takeProviderAnswer()?.toString()).toBe(answer);
    expect(location.pathname + location.search).toBe(left);
  });
});
