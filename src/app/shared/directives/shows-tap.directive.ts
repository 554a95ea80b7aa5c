import { Directive } from '@angular/core';

/** Fades its element briefly on a tap, as feedback: a slow phone takes a while to build the page that opens. */
@Directive({ selector: '[showsTap]', host: { '(click)': 'pale($event)' } })
export class ShowsTapDirective {
  // The browser plays an animation even while it builds the next page. An `:active` style would appear only
  // afterwards.
  protected pale({ currentTarget }: Event): void {
    (currentTarget as HTMLElement).animate({ opacity: [0.7, 1] }, { duration: 600, easing: 'ease-in' });
  }
}
