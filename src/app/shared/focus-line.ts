/**
 * Matches headings that screen readers can reach. The toolbar's title is hidden while the page shows its large title.
 */
const headings = ':is(h1, ion-title:not([role=none], [aria-hidden])):not(:empty)';

/** Moves the focus of screen readers to the page's first visible heading, and returns that heading. */
export function focusHeading(page: Element): HTMLElement | undefined {
  return [...page.querySelectorAll<HTMLElement>(headings)].find(focusLine);
}

/**
 * Moves the focus of screen readers to a line of text, without scrolling. Returns false if the line isn't visible.
 */
export function focusLine(line: HTMLElement): boolean {
  line.tabIndex = -1;
  line.focus({ preventScroll: true });
  return line === document.activeElement;
}

/** Focuses a control. In Ionic's buttons, the element that can be focused is in the shadow root. */
export function focusControl(control: Element): void {
  (control.shadowRoot?.querySelector<HTMLElement>('button, a') ?? (control as HTMLElement)).focus();
}
