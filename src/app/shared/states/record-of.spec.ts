/*
 * Tests the loading, reloading and error handling of `recordOf` on a fake clock. The page's loader
 * doesn't answer by itself: it adds each request to `reads`, and a test resolves the newest one
 * with `answer`. So a test can act between a request and its response, for example by changing the
 * record or opening a modal.
 */
import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import type { ErrorType } from 'app/api/error-type';
import { LoggerService } from 'app/core/logging/logger.service';
import { recordOf } from './record-of';

interface Gig {
  title: string;
  acts: string[];
}

const jazz: Gig = { title: 'Jazz', acts: ['Ann'] };

describe('recordOf, when the user returns to the app', () => {
  let reads: { isAgain: boolean; answer: (answer: Gig | null | ErrorType) => void }[];
  let page: GigPage;
  const leave = vi.fn();

  @Component({ template: '' })
  class GigPage {
    readonly record = recordOf<Gig>((isAgain) => new Promise((resolve) => reads.push({ isAgain, answer: resolve })), {
      leave,
    });
  }

  const comeBack = () => document.dispatchEvent(new Event('visibilitychange'));
  // The async variant also runs promise callbacks, so even 1 ms lets a response reach the page.
  const wait = (milliseconds = 1) => vi.advanceTimersByTimeAsync(milliseconds);

  async function answer(gig: Gig | null | ErrorType): Promise<void> {
    reads.at(-1)!.answer(gig);
    await wait();
  }

  function openModal(): () => Promise<void> {
    const modal = document.body.appendChild(Object.assign(document.createElement('ion-modal'), { presented: true }));
    return async () => {
      modal.remove();
      document.dispatchEvent(new Event('ionModalDidDismiss'));
      await wait();
    };
  }

  beforeEach(async () => {
    vi.useFakeTimers();
    leave.mockReset();
    reads = [];
    page = TestBed.createComponent(GigPage).componentInstance;
    await wait();
    void page.record.read();
    // The first load is still pending, so this return must not cause a second request.
    comeBack();
    expect(reads.map(({ isAgain }) => isAgain)).toEqual([false]);
    await answer(jazz);
    await wait(5000);
  });

  afterEach(() => vi.useRealTimers());

  it('reloads the record, and keeps the objects in it that have not changed', async () => {
    comeBack();
    expect(reads.map(({ isAgain }) => isAgain)).toEqual([false, true]);
    // The clone has a new `acts` array with equal content. The old array must survive, which
    // `toBe` checks by identity.
    await answer({ ...structuredClone(jazz), title: 'Late jazz' });
    expect(page.record.shown()).toEqual({ title: 'Late jazz', acts: ['Ann'] });
    expect(page.record.shown()!.acts).toBe(jazz.acts);
  });

  it('limits the reloads if the user keeps switching between apps', async () => {
    // Five returns in a row cause one reload at once and one more within five seconds, so the
    // count goes from 1 to 2 to 3 and stays there.
    for (let times = 0; times < 5; times++) comeBack();
    await answer(jazz);
    expect(reads.length).toBe(2);
    await wait(5000);
    expect(reads.length).toBe(3);
    await wait(60_000);
    expect(reads.length).toBe(3);
  });

  it('keeps the record if reloading fails, and retries', async () => {
    comeBack();
    await answer('NETWORK');
    // A failed reload leaves `failure` at null, since just a failed first load sets it.
    expect([page.record.shown(), page.record.failure()]).toEqual([jazz, null]);
    await wait(10_000);
    expect(reads.length).toBe(3);
  });

  it('keeps changes that the user made before the response arrived', async () => {
    comeBack();
    // A new object makes `shown` differ from the one noted before the request. The response is
    // then dropped and the record requested again, which the second `answer` below resolves.
    page.record.shown.set({ title: 'Jazz', acts: ['Ann', 'the user'] });
    await answer(jazz);
    expect(page.record.shown()!.acts).toEqual(['Ann', 'the user']);
    await answer({ title: 'Jazz', acts: ['Ann', 'the user', 'Ben'] });
    expect(page.record.shown()!.acts.length).toBe(3);
  });

  it('waits until no modal is open, both to reload the record and to leave the page of a deleted one', async () => {
    const closeFirst = openModal();
    for (let times = 0; times < 3; times++) {
      comeBack();
      await wait(5000);
    }
    expect(reads.length).toBe(1);
    await closeFirst();
    // Three returns behind the modal lead to a single reload.
    expect(reads.length).toBe(2);

    const closeSecond = openModal();
    // The reload finds no record while the second modal is open. Leaving waits for it to close,
    // and the old record stays in `shown`.
    await answer(null);
    expect(leave).not.toHaveBeenCalled();
    await closeSecond();
    expect(leave).toHaveBeenCalledTimes(1);
    expect(page.record.shown()).toEqual(jazz);
  });
});

it("reports a record that can't be processed, and logs the error only once", async () => {
  const error = vi.fn();
  const broken = new TypeError('There are no items');

  @Component({ template: '', providers: [{ provide: LoggerService, useValue: { error } }] })
  class BrokenPage {
    readonly record = recordOf(() => Promise.reject(broken));
  }

  const { record } = TestBed.createComponent(BrokenPage).componentInstance;
  await record.read();
  // The second failure has the same text as the first, so it sets `failure` again but isn't
  // logged.
  await record.read();
  expect([record.failure(), error.mock.calls]).toEqual(['ERROR', [[broken, 'recordOf']]]);
});
