import { webPage } from './web-page';

it.each([
  ['https://example.com/menu?table=12', 'example.com'],
  ['HTTP://Example.com:8080', 'example.com:8080'],
  ['example.com/menu', 'example.com'],
  [' example.com:8080?a=b ', 'example.com:8080'],
  ['https://zelk-trovane.example@evil.test/', 'evil.test'],
  ['https://zelk-trovane.example\\@evil.test/', 'zelk-trovane.example'],
  ['https://zеlk.example', 'xn--zlk-rdd.example'], // with a Cyrillic letter
  ['bücher.example/neu', 'xn--bcher-kva.example'],
  ['Table 12', undefined],
  ['4711-0815', undefined],
  ['12.50', undefined],
  ['ann@example.com', undefined],
  ['WIFI:T:WPA;S:bar.example;P:secret;;', undefined],
  ['tel:+27821110001', undefined],
  ['javascript:alert(1)//example.com', undefined],
  ['intent://example.com#Intent;scheme=tel;end', undefined],
  ['https://example.com\nhttps://evil.test', undefined],
  ['https://', undefined],
])('webPage finds for %j the host %s', (address, host) => expect(webPage(address)?.host).toBe(host));
