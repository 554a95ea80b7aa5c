import { Directive } from '@angular/core';

/** Pales for a moment at a tap: the page that it opens takes a slow phone a while to build. No finger that scrolls does that. */
@Directive({ selector: '[showsTap]', host: { '(click)': 'pale($event)' } })
export class ShowsTapDirective {
  // The browser plays it on while the page is being built, which a style for `:active` would have to wait for.
  protected pale({ currentTarget }: Event): void {
    (currentTarget as HTMLElement).animate({ opacity: [0.7, 1] }, { duration: 600, easing: 'ease-in' });
  }
}
