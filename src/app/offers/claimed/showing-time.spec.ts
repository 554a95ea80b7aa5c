/*
 * Follows an offer activated at 20:00 past the end of its countdown, checking state and remaining
 * time at the same instants.
 */
import { claimState, timeLeft } from './showing-time';

const activated = '2015-06-19T20:00:00.000Z';

// At 20:00:00.700, 1199.3 seconds remain: rounded up to 1200, minus one, that shows 19:59, the
// same as at 20:00:00.000.
it.each([
  { at: '19:59:10.000', state: 'showing', left: '19:59' },
  { at: '20:00:00.000', state: 'showing', left: '19:59' },
  { at: '20:00:00.700', state: 'showing', left: '19:59' },
  { at: '20:10:00.000', state: 'showing', left: '09:59' },
  { at: '20:19:59.000', state: 'showing', left: '00:00' },
  { at: '20:20:30.000', state: 'showing', left: '00:00' },
  { at: '20:21:00.000', state: 'void', left: '00:00' },
])('at $at, an offer activated at 20:00 is $state with $left left', ({ at, state, left }) => {
  const time = Date.parse(`2015-06-19T${at}Z`);
  expect([claimState({ activated }, time), timeLeft(activated, time)]).toEqual([state, left]);
});

it('an offer that was not activated is unused', () => {
  expect(claimState({ activated: null })).toBe('unused');
});
