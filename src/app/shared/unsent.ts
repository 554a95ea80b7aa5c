import { DestroyRef, InjectionToken, type WritableSignal, inject, signal, untracked } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { readIdentity, sessionChange$ } from 'app/api/session';
import { readUnsent, removeUnsent, saveUnsent } from './unsent-entries';

/**
 * What the user has typed or chosen in a form, by what it is about: `text = injectUnsent().of('feedback', '')`. It is
 * there again when the form opens anew, also after the phone has ended the app, for a week, or for so many `days`.
 * Whoever has sent it empties it, in whichever window. It has to be plain data, and no secret.
 *
 * What a guest types lasts as long as the page. It becomes the user's who signs in while the form is open, and nobody
 * else's.
 */
export function injectUnsent() {
  const contents = inject(allContents);
  const ofForm = new Set<Content>();
  openForms.add(ofForm);
  inject(DestroyRef).onDestroy(() => openForms.delete(ofForm));
  sessionChange$.pipe(takeUntilDestroyed()).subscribe(() => {
    for (const content of ofForm) content.handOver();
  });
  return {
    of<T>(subject: string, empty: T, days?: number): WritableSignal<T> {
      const known = contents.get(subject);
      const content = known?.isCurrent() ? known : contentOf(subject, empty, days);
      contents.set(subject, content);
      ofForm.add(content);
      return content.value as WritableSignal<T>;
    },
  };
}

/** What stands in the forms that a guest has open, by what it is about: some ways to sign in load the app anew. */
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
    if (!owner) return;
    if (isEmpty(content)) removeUnsent(owner, subject);
    else saveUnsent(owner, subject, content);
  };
  value.update = (change) => value.set(change(untracked(value)));

  return {
    value,
    /** What a user has typed may have been sent in another window since, or be too old by now. */
    isCurrent: () => owner === userId() && (!owner || isSame(untracked(value), read())),
    ofGuest: () => (owner || isEmpty(untracked(value)) ? [] : [[subject, untracked(value)]]),
    /** Who was a guest goes on with what stands in the form, or else with what they had begun before. */
    handOver(): void {
      if (owner) return;
      owner = userId();
      value.set(isEmpty(value()) ? read() : value());
    },
  };
}

const isSame = (content: unknown, other: unknown) => JSON.stringify(content) === JSON.stringify(other);
