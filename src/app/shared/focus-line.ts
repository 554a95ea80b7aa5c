/** A toolbar's title is hidden while the page shows it in large. */
const headings = ':is(h1, ion-title:not([role=none], [aria-hidden])):not(:empty)';

/** Takes who listens to a page's first heading on view, and tells which one that is. */
export function focusHeading(page: Element): HTMLElement | undefined {
  return [...page.querySelectorAll<HTMLElement>(headings)].find(focusLine);
}

/** Takes who listens to a line that is no control; who looks sees nothing of it. Tells whether the line is on view. */
export function focusLine(line: HTMLElement): boolean {
  line.tabIndex = -1;
  focusInPlace(line);
  return line === document.activeElement;
}

/** Who looks may have scrolled on by the time an overlay closes, when the kit gives the focus back by `element.focus()`. */
export function focusInPlace(element: HTMLElement, options?: FocusOptions): void {
  element.focus = (given) => HTMLElement.prototype.focus.call(element, { ...given, preventScroll: true });
  element.focus(options);
}

/** The kit's own buttons have the focus inside them. */
export function focusControl(control: Element, options?: FocusOptions): void {
  (control.shadowRoot?.querySelector<HTMLElement>('button, a') ?? (control as HTMLElement)).focus(options);
}
