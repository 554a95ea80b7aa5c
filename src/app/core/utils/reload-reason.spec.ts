/*
 * Checks which reason for a reload `reloadReason` derives from a loading error and the start page
 * that the server returns. A stubbed `fetch` supplies the page, and a script element in the head
 * stands for the main script that is running.
 */
import { reloadReason } from './reload-reason';

const page = (script: string) => `<app-root></app-root><script src="${script}" type="module"></script>`;
const inFirefox = new TypeError('error loading dynamically imported module: http://localhost/chunk-A.js');
const inChrome = new TypeError('Failed to fetch dynamically imported module: http://localhost/chunk-A.js');

describe('reloadReason', () => {
  beforeEach(() => {
    const running = document.head.appendChild(document.createElement('script'));
    // With this type, the browser neither loads nor runs the file; only the `src` attribute
    // matters here.
    running.type = 'text/plain';
    running.setAttribute('src', 'main-1.js');
    return () => running.remove();
  });
  afterEach(() => vi.unstubAllGlobals());

  // The page counts before the error: without `<app-root`, even Firefox's error gives null.
  it.each([
    { name: 'a script is lost in Firefox', error: inFirefox, answer: page('main-1.js'), reason: 'LOST_PART' },
    { name: 'a script is lost in another browser', error: inChrome, answer: page('main-1.js'), reason: null },
    { name: 'the server has a new version', error: inChrome, answer: page('main-2.js'), reason: 'NEW_VERSION' },
    { name: 'a public Wi-Fi shows its login page', error: inFirefox, answer: '<form></form>', reason: null },
    { name: 'the server does not answer', error: inFirefox, answer: null, reason: null },
  ])('is $reason if $name', async ({ error, answer, reason }) => {
    vi.stubGlobal('fetch', () =>
      answer === null ? Promise.reject(new TypeError()) : Promise.resolve(new Response(answer)),
    );

    expect(await reloadReason(error)).toBe(reason);
  });
});
