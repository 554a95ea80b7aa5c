import { Directive, ElementRef, inject } from '@angular/core';
import { translate } from 'app/core/language/texts';

/** The screen kit has no name for it. What a template gives it instead wins. */
@Directive({ selector: 'ion-spinner' })
export class SpinnerNameDirective {
  constructor() {
    inject<ElementRef<HTMLElement>>(ElementRef).nativeElement.ariaLabel = translate('COMMON.loading');
  }
}
