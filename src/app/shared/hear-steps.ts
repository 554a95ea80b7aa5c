import { ElementRef, afterRenderEffect, inject } from '@angular/core';
import { focusLine } from './focus-line';

/** Frames to wait for the first line: Ionic draws the content of a new `ion-content` some frames later. */
const longestWaitInFrames = 20;

/**
 * For a form that shows one step at a time. When the step changes, moves the focus to the first element that matches
 * `lines`, or else to the title, so that screen readers read it out.
 */
export function hearSteps(
  /** Returns the current step: undefined until the first one is shown, null for a step that sets the focus itself. */
  step: () => unknown,
  /**
   * Selects the elements that can get the focus. A form inside another form needs its own selector: otherwise, the
   * outer form would focus elements of the inner one.
   */
  lines = `[tabindex='-1']:not(ion-title, h1)`,
): void {
  const form = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  const first = (selector: string) => form.querySelector<HTMLElement>(selector);
  const begin = (frames: number) => {
    // If the user has moved the focus elsewhere in the meantime, leave it there.
    const { activeElement } = document;
    if (!activeElement?.contains(form) && !form.contains(activeElement)) return;
    const line = first(lines) ?? first('ion-title') ?? first('h1');
    if (line && !focusLine(line) && frames) requestAnimationFrame(() => begin(frames - 1));
  };
  let last: unknown;
  afterRenderEffect(() => {
    const [before, now] = [last, (last = step())];
    if (before !== undefined && now !== null && now !== before) begin(longestWaitInFrames);
  });
}
