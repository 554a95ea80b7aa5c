import { DestroyRef, InjectionToken, type WritableSignal, inject, signal, untracked } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { readIdentity, sessionChange$ } from 'app/api/session';
import { readUnsent, removeUnsent, saveUnsent } from './unsent-entries';

/**
 * Saves what the user enters in a form, and restores it when the form opens again:
 * `text = injectUnsent().of('feedback', '')`. After sending the input, set the signal back to the empty value.
 * The input is saved as JSON, so it has to be plain data. Don't use this for passwords or other secrets.
 */
export function injectUnsent() {
  const contents = inject(allContents);
  const ofForm = new Set<Content>();
  openForms.add(ofForm);
  inject(DestroyRef).onDestroy(() => openForms.delete(ofForm));
  // If a guest signs in while the form is open, the input is saved for that user. If the form is closed by then, no
  // user gets the guest's input.
  sessionChange$.pipe(takeUntilDestroyed()).subscribe(() => {
    for (const content of ofForm) content.handOver();
  });
  return {
    /** `subject` identifies the input. The saved input expires after `days`, by default after a week. */
    of<T>(subject: string, empty: T, days?: number): WritableSignal<T> {
      const known = contents.get(subject);
      const content = known?.isCurrent() ? known : contentOf(subject, empty, days);
      contents.set(subject, content);
      ofForm.add(content);
      return content.value as WritableSignal<T>;
    },
  };
}

/**
 * Returns a guest's input in all open forms, by subject. The caller saves it before a sign-in that reloads the app.
 */
export function unsentByGuest(): Record<string, unknown> {
  const contents = [...openForms].flatMap((form) => [...form]);
  return Object.fromEntries(contents.flatMap((content) => content.ofGuest()));
}

type Content = ReturnType<typeof contentOf>;

const openForms = new Set<Set<Content>>();

const allContents = new InjectionToken('contents of forms', { factory: () => new Map<string, Content>() });

const userId = () => readIdentity()?.attributes.sub;

function contentOf(subject: string, empty: unknown, days?: number) {
  let owner = userId();
  const read = () => (owner && readUnsent(owner, subject, days)) ?? empty;
  const isEmpty = (content: unknown) => isSame(content, empty);

  const value = signal(read());
  const { set } = value;
  value.set = (content) => {
    set(content);
    // A guest's input is only held in memory.
    if (!owner) return;
    if (isEmpty(content)) removeUnsent(owner, subject);
    else saveUnsent(owner, subject, content);
  };
  value.update = (change) => value.set(change(untracked(value)));

  return {
    value,
    /**
     * Whether a form may still use this value. The saved input may have been sent in another window, or have expired.
     */
    isCurrent: () => owner === userId() && (!owner || isSame(untracked(value), read())),
    ofGuest: () => (owner || isEmpty(untracked(value)) ? [] : [[subject, untracked(value)]]),
    /**
     * After a guest has signed in, saves the form's input for this user. If the form is empty, restores the input
     * that this user had saved earlier.
     */
    handOver(): void {
      if (owner) return;
      owner = userId();
      value.set(isEmpty(value()) ? read() : value());
    },
  };
}

const isSame = (content: unknown, other: unknown) => JSON.stringify(content) === JSON.stringify(other);
