/*
 * Tests `injectReading` with loads that stay open until the test answers them, so that calls can
 * overlap.
 */
import { TestBed } from '@angular/core/testing';
import { injectReading } from './reading';

it('joins a running load, but loads again after it if the data has changed', async () => {
  const answers: (() => void)[] = [];
  const load = () => new Promise<void>((resolve) => answers.push(resolve));
  const read = TestBed.runInInjectionContext(() => injectReading(load));
  const first = Promise.all([read(), read()]);
  const changed = Promise.all([read(true), read(true)]);
  expect(answers.length).toBe(1);
  answers[0]();
  await first;
  // Both `read(true)` calls waited for the first load and now share one second load.
  await vi.waitFor(() => expect(answers.length).toBe(2));
  answers[1]();
  await changed;
  // No load is running any more, so this one starts at once.
  void read(true);
  expect(answers.length).toBe(3);
});
