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
