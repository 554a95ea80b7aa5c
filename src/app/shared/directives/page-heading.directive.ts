import { Directive } from '@angular/core';

/** A page's title is its first heading, unless the page has one of its own: `<ion-title role="none">`. */
@Directive({ selector: 'ion-title:not([role])', host: { role: 'heading', 'aria-level': '1' } })
export class PageHeadingDirective {}
