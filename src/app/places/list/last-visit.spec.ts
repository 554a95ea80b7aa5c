/*
 * Checks that a saved visit keeps card fields and drops the user's own plans.
 */
import { visitOf } from './last-visit';

it('leaves behind what one user has planned', () => {
  const { places } = visitOf({ title: 'Durban' }, [], [{ id: 'bar', title: 'Bar', addedToDayPlan: true }]);
  // The round trip through JSON removes the fields that visitOf has set to undefined.
  expect(JSON.parse(JSON.stringify(places))).toEqual([{ id: 'bar', title: 'Bar' }]);
});
