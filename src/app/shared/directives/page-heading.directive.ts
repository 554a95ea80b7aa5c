import { Directive } from '@angular/core';

/**
 * Makes a page's title its main heading for screen readers. A page with another main heading opts out with
 * `<ion-title role="none">`.
 */
@Directive({ selector: 'ion-title:not([role])', host: { role: 'heading', 'aria-level': '1' } })
export class PageHeadingDirective {}
