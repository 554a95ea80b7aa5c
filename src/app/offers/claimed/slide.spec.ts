import { slide } from './slide';

it.each([
  { movedBy: -40, offset: 0, isConfirmed: false },
  { movedBy: 150, offset: 150, isConfirmed: false },
  { movedBy: 151, offset: 151, isConfirmed: true },
  { movedBy: 380, offset: 300, isConfirmed: true },
])('a handle that is moved by $movedBy along 400 pixels', ({ movedBy, ...result }) => {
  expect(slide(movedBy, 400)).toEqual(result);
});
