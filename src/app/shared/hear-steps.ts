import { ElementRef, afterRenderEffect, inject } from '@angular/core';
import { focusLine } from './focus-line';

/** Frames to wait for the first line: Ionic draws the content of a new `ion-content` some frames later. */
const longestWaitInFrames = 20;

/**
 * For a form that shows one step at a time: moves the focus of screen readers to the first line of each new step.
 * That is the line with `tabindex="-1"`, or else the title. `step` returns undefined until the first step is shown,
 * and null for a step that sets the focus itself.
 *
 * A component inside a larger form, such as the coupon field, passes its own selector as `lines`. If its template had
 * lines with `tabindex="-1"`, the larger form would focus them, too.
 */
export function hearSteps(step: () => unknown, lines = `[tabindex='-1']:not(ion-title, h1)`): void {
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
