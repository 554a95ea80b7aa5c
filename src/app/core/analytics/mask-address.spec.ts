/*
 * Checks that the values of code, state and invite are masked up to the next "&" or "#", while
 * zipcode=8001 and type=code stay.
 */
import { maskAddress } from './mask-address';

it.each([
  ['/welcome/?code=abc-123&state=xyz', '/welcome/?code=…&state=…'],
  ['com.app.zelk://welcome/?state=x%26y&code=1#top', 'com.app.zelk://welcome/?state=…&code=…#top'],
  ['/user-saved-places?id=7&invite=abc-123', '/user-saved-places?id=7&invite=…'],
  ['/event?id=7&zipcode=8001&type=code', '/event?id=7&zipcode=8001&type=code'],
])('masks the secrets in %s', (address, masked) => {
  expect(maskAddress(address)).toBe(masked);
});
