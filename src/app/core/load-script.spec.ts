/*
 * Checks that a rejected load leaves neither a remembered promise nor a script element behind, so
 * that the next call starts afresh.
 */
import { loadScript } from './load-script';

it('loadScript loads a script again after it was unusable', async () => {
  let isUsable = false;
  const load = () => {
    const loaded = loadScript('https://scripts.example/form.js', { id: 'form' }, () => isUsable);
    document.querySelector('#form')!.dispatchEvent(new Event('load'));
    return loaded;
  };
  await expect(load()).rejects.toThrow();
  isUsable = true;
  await load();
  expect(document.querySelectorAll('#form').length).toBe(1);
});
