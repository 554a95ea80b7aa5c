/*
 * Checks the drag limits on a 400 px track: the handle stays between 0 and 300, and exactly half
 * doesn't confirm.
 */
import { slide } from './slide';

it.each([
  { movedBy: -40, offset: 0, isConfirmed: false },
  { movedBy: 150, offset: 150, isConfirmed: false },
  { movedBy: 151, offset: 151, isConfirmed: true },
  { movedBy: 380, offset: 300, isConfirmed: true },
])(
  'a drag of $movedBy px on a 400 px track moves the handle by $offset px and confirms: $isConfirmed',
  ({ movedBy, ...result }) => {
    expect(slide(movedBy, 400)).toEqual(result);
  },
);
