/** Takes who listens to a line that is no control; who looks sees nothing of it. Tells whether the line is on view. */
export function focusLine(line: HTMLElement): boolean {
  line.tabIndex = -1;
  line.focus({ preventScroll: true });
  return line === document.activeElement;
}
