/** A toolbar's title is hidden while the page shows it in large. */
const headings = ':is(h1, ion-title:not([role=none], [aria-hidden])):not(:empty)';

/** Takes who listens to a page's first heading on view, and tells which one that is. */
export function focusHeading(page: Element): HTMLElement | undefined {
  return [...page.querySelectorAll<HTMLElement>(headings)].find(focusLine);
}

/** Has screen readers go on at a line that is no control, without a sign on the screen. Tells whether it is on view. */
export function focusLine(line: HTMLElement): boolean {
  line.tabIndex = -1;
  line.focus({ preventScroll: true });
  return line === document.activeElement;
}

/** The kit's own buttons have the focus inside them. */
export function focusControl(control: Element): void {
  (control.shadowRoot?.querySelector<HTMLElement>('button, a') ?? (control as HTMLElement)).focus();
}
