import { takeProviderAnswer } from './provider-answer';

describe('takeProviderAnswer', () => {
  afterEach(() => history.replaceState(null, '', '/'));

  it.each([
    { address: '/welcome/?code=1&state=2', answer: 'code=1&state=2', left: '/welcome/' },
    { address: '/welcome/?error=server_error&state=2', answer: 'error=server_error&state=2', left: '/welcome/' },
    { address: '/welcome/?error=access_denied&state=2', answer: 'error=access_denied&state=2', left: '/welcome/' },
    { address: '/welcome?user=ann', answer: undefined, left: '/welcome?user=ann' },
    { address: '/list/7?code=1', answer: undefined, left: '/list/7?code=1' },
  ])('takes $answer out of $address, and leaves $left', ({ address, answer, left }) => {
    history.replaceState(null, '', address);
    expect(takeProviderAnswer()?.toString()).toBe(answer);
    expect(location.pathname + location.search).toBe(left);
  });
});
