import { ElementRef, Injector, afterNextRender, inject } from '@angular/core';

/**
 * Holds what is on view in its place: `holdPlace()` comes right before a change that may lie above it. Safari would let
 * the page jump; other browsers hold it by themselves.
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

/** What is small moves with what changes above it; a large part may hold the change. */
function smallestOnView(content: Element): Element {
  const { left, top, width, height } = content.getBoundingClientRect();
  const found = [0.3, 0.4, 0.5, 0.6].flatMap(
    (part) => document.elementFromPoint(left + width / 2, top + height * part) ?? [],
  );
  return found.toSorted((one, other) => one.clientHeight - other.clientHeight)[0] ?? content;
}
