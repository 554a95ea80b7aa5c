import { ElementRef, Injector, afterNextRender, inject } from '@angular/core';

/**
 * Returns a function that keeps the visible content in place. Call it right before a change that may be above that
 * content. Safari would let the page jump; other browsers adjust the scroll position automatically.
 */
export function injectHoldPlace(): () => void {
  const page = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  const injector = inject(Injector);
  return () => {
    const content = page.querySelector('ion-content');
    if (!content || CSS.supports('overflow-anchor', 'auto')) return;
    const onView = smallestOnView(content);
    const before = topOf(onView);
    const follow = async () => {
      const area = await content.getScrollElement();
      if (area.scrollTop && onView.isConnected) area.scrollTop += topOf(onView) - before;
    };
    afterNextRender(() => void follow(), { injector });
  };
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
