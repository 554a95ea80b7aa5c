import { ElementRef, type Signal, effect, inject, linkedSignal } from '@angular/core';

/**
 * Calls `callback` once, as soon as any part of the element is in view; at once if the web view can't detect that.
 * Returns a function that stops waiting.
 */
export function whenVisible(element: Element, callback: () => void): () => void {
  if (!('IntersectionObserver' in globalThis)) {
    callback();
    return () => undefined;
  }
  const observer = new IntersectionObserver((entries) => {
    if (!entries.some((entry) => entry.isIntersecting)) return;
    observer.disconnect();
    callback();
  });
  observer.observe(element);
  return () => observer.disconnect();
}

/**
 * Whether a component has come into view at least once since `source` (such as a picture's address) last changed.
 * Always true with `skip`.
 */
export function seenSince(source: Signal<unknown>, skip: Signal<boolean>): Signal<boolean> {
  const element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  const seen = linkedSignal({ source, computation: () => skip() });
  effect((onCleanup) => {
    if (!seen()) onCleanup(whenVisible(element, () => seen.set(true)));
  });
  return seen;
}

/** Reports whether the element is in view: at the start and on each change. Returns a function that stops this. */
export function watchVisibility(element: Element, report: (inView: boolean) => void): () => void {
  if (!('IntersectionObserver' in globalThis)) {
    report(true);
    return () => undefined;
  }
  const observer = new IntersectionObserver((entries) => report(entries.at(-1)!.isIntersecting));
  observer.observe(element);
  return () => observer.disconnect();
}
