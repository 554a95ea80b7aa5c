import { ElementRef, afterRenderEffect, inject } from '@angular/core';
import { focusLine } from './focus-line';

/** Frames to wait for the first line: Ionic draws the content of a new `ion-content` some frames later. */
const longestWaitInFrames = 20;

/**
 * For a form that shows one step at a time: moves the focus to the first line of each new step, so that screen readers
 * read it out. That is the first element that matches `lines`, or else the title.
 */
export function hearSteps(
  /** Returns the current step: undefined until the first one is shown, null for a step that sets the focus itself. */
  step: () => unknown,
  /** Selects the lines. A form inside a larger one needs its own selector, or the larger one would focus its lines. */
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
