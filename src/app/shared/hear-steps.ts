import { ElementRef, afterRenderEffect, inject } from '@angular/core';
import { focusLine } from './focus-line';

/** The kit draws what is in a new `ion-content` some frames later. */
const longestWaitInFrames = 20;

/**
 * Takes who listens to the first line of each step that a form shows in place of another one: the line with
 * `tabindex="-1"`, else the title. A step that is null tells of itself; there is none yet while it is undefined.
 * A part of a larger form names its `lines`, which would else be taken for that form's own.
 */
export function hearSteps(step: () => unknown, lines = `[tabindex='-1']:not(ion-title, h1)`): void {
  const form = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  const first = (selector: string) => form.querySelector<HTMLElement>(selector);
  const begin = (frames: number) => {
    // Who went on elsewhere while the step was on its way stays there.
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
