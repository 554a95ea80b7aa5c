/*
 * Checks which host `webPage` finds in an address, and that it refuses texts that aren't web
 * pages. The expected hosts are in the form `URL` gives them: small letters, other alphabets as
 * "xn--", and the port kept if it isn't the scheme's default.
 */
import { webPage } from './web-page';

// Undefined stands for a refused text, because `?.` turns the null from `webPage` into undefined.
// "12.50" is refused since a host without a scheme has to end with letters.
it.each([
  ['a full address', 'https://example.com/menu?table=12', 'example.com'],
  ['an address with a port', 'HTTP://Example.com:8080', 'example.com:8080'],
  ['an address without a scheme', 'example.com/menu', 'example.com'],
  ['an address between spaces', ' example.com:8080?a=b ', 'example.com:8080'],
  ['an address with a user name that looks like a host', 'https://zelk-trovane.example@evil.test/', 'evil.test'],
  ['an address with a backslash after the host', 'https://zelk-trovane.example\\@evil.test/', 'zelk-trovane.example'],
  ['an address with a Cyrillic letter', 'https://zеlk.example', 'xn--zlk-rdd.example'],
  ['an address with an umlaut', 'bücher.example/neu', 'xn--bcher-kva.example'],
  ['plain text', 'Table 12', undefined],
  ['a number', '4711-0815', undefined],
  ['a price', '12.50', undefined],
  ['an e-mail address', 'ann@example.com', undefined],
  ['a Wi-Fi password', 'WIFI:T:WPA;S:bar.example;P:secret;;', undefined],
  ['a phone number', 'tel:+27821110001', undefined],
  ['a script', 'javascript:alert(1)//example.com', undefined],
  ['the address of another app', 'intent://example.com#Intent;scheme=tel;end', undefined],
  ['two lines', 'https://example.com\nhttps://evil.test', undefined],
  ['a scheme without a host', 'https://', undefined],
])('webPage finds the right host, or none, in %s: %j', (_, address, host) => expect(webPage(address)?.host).toBe(host));
