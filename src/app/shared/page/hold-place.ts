import { ElementRef, EnvironmentInjector, afterNextRender, effect, inject } from '@angular/core';

/** The pages whose position has been measured, until their changes are rendered. */
const held = new WeakSet<Element>();

/**
 * Returns a function that keeps the visible content in place. Call it right before a change that may be above that
 * content. Safari would let the page jump; other browsers adjust the scroll position automatically.
 */
export function injectHoldPlace(): () => void {
  const element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  const injector = inject(EnvironmentInjector); // the change may remove the component
  return () => {
    const content = element.closest('ion-content') ?? element.querySelector('ion-content');
    if (!content || CSS.supports('overflow-anchor', 'auto')) return;
    // A component that begins on view grows downwards.
    const isOnView = content.contains(element) && topOf(element) >= topOf(content);
    // If several changes are rendered together, the first call adjusts the position for all of them.
    if (isOnView || held.has(content)) return;
    held.add(content);
    const onView = smallestOnView(content);
    const before = topOf(onView);
    const follow = async () => {
      const area = await content.getScrollElement();
      held.delete(content);
      const moved = onView.isConnected ? topOf(onView) - before : 0;
      // Set the position only if it changes, since that may stop a scroll in progress.
      if (area.scrollTop && moved) area.scrollTop += moved;
    };
    afterNextRender(() => void follow(), { injector });
  };
}

/**
 * Keeps the visible content in place whenever the result of `shown` changes. `shown` reads the signals that decide
 * about the height of this component.
 */
export function holdPlaceOf(shown: () => unknown): void {
  const holdPlace = injectHoldPlace();
  let isDrawn = false;
  // Effects run before the component's template is updated.
  effect(() => {
    shown();
    if (isDrawn) holdPlace();
    isDrawn = true;
  });
}

const topOf = (element: Element) => element.getBoundingClientRect().top;

/**
 * Returns the smallest of a few visible elements, to measure how far the content moves. A large element may not show
 * that: if something is inserted inside it, its top stays in place.
 */
function smallestOnView(content: Element): Element {
  const { left, top, width, height } = content.getBoundingClientRect();
  const found = [0.3, 0.4, 0.5, 0.6].flatMap(
    (part) => document.elementFromPoint(left + width / 2, top + height * part) ?? [],
  );
  return found.toSorted((one, other) => one.clientHeight - other.clientHeight)[0] ?? content;
}
