/*
 * Checks that plain text and addresses alternate, starting and ending with text, so a text that
 * ends with an address yields an empty last part.
 */
import { splitAtAddresses } from './web-addresses';

it.each([
  ['See you\n at 8!', ['See you\n at 8!']],
  ['Book at https://bar.example/a?b=c&d=1, please.', ['Book at ', 'https://bar.example/a?b=c&d=1', ', please.']],
  [
    '(https://bar.example/menu/)\nHTTP://bar.example',
    ['(', 'https://bar.example/menu/', ')\n', 'HTTP://bar.example', ''],
  ],
  ['https://… or javascript:alert(1)', ['https://… or javascript:alert(1)']],
])('splits %j at its web addresses', (text, parts) => expect(splitAtAddresses(text)).toEqual(parts));
