import { Directive, ElementRef, inject } from '@angular/core';
import { translate } from 'app/core/language/texts';

/**
 * Names spinners for screen readers, which Ionic doesn't do. An `[attr.aria-label]` in the template takes precedence.
 */
@Directive({ selector: 'ion-spinner' })
export class SpinnerNameDirective {
  constructor() {
    inject<ElementRef<HTMLElement>>(ElementRef).nativeElement.ariaLabel = translate('COMMON.loading');
  }
}
