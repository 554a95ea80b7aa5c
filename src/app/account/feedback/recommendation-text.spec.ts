/*
 * Compares the whole text of a recommendation, once with all details and once with a null first
 * name and no last name, e-mail address, location or details.
 */
import { recommendationText } from './recommendation-text';

it.each([
  [
    'all details',
    { id: '7', firstName: 'Ann', lastName: 'Maree', email: 'ann@example.com', phone: '+27215550101' },
    { title: 'The Attic', location: 'Chelsea', details: 'Up the stairs' },
    [
      'Zelk Trovane User ID: 7',
      'User Name: Ann Maree',
      'User Email/Phone: ann@example.com/+27215550101',
      'Place Recommendation: The Attic in Chelsea. ',
      'Feedback Details: Up the stairs',
    ],
  ],
  [
    'missing details',
    { id: '8', firstName: null, phone: '+27215550102' },
    { title: 'The Attic', location: '', details: '' },
    [
      'Zelk Trovane User ID: 8',
      'User Name:  ',
      'User Email/Phone: /+27215550102',
      'Place Recommendation: The Attic in NO LOCATION PROVIDED. ',
      'Feedback Details: ',
    ],
  ],
])('names the user and the recommended venue, with %s', (_, user, recommendation, pieces) => {
  // The match is exact, including trailing spaces: two missing names still leave the space between
  // them, so that line ends in two spaces.
  expect(recommendationText(user, recommendation)).toBe(pieces.join('\n\n'));
});
