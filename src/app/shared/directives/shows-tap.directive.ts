import { Directive } from '@angular/core';

/** Pales for a moment when it is tapped: a slow phone takes a while to build the page that it opens. */
@Directive({ selector: '[showsTap]', host: { '(click)': 'pale($event)' } })
export class ShowsTapDirective {
  // The browser plays it on while the page is being built, which a style for `:active` would have to wait for.
  protected pale({ currentTarget }: Event): void {
    (currentTarget as HTMLElement).animate({ opacity: [0.7, 1] }, { duration: 600, easing: 'ease-in' });
  }
}
