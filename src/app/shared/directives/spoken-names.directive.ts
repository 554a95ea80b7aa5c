import { Directive, ElementRef, effect, inject } from '@angular/core';
import { translate } from 'app/core/language/texts';

/**
 * Translates the names for screen readers inside Ionic's back button and search bar. Ionic has these names only in
 * English.
 */
@Directive({ selector: 'ion-back-button, ion-searchbar' })
export class SpokenNamesDirective {
  private readonly element =
    inject<ElementRef<HTMLElement & Pick<Partial<HTMLIonSearchbarElement>, 'getInputElement'>>>(ElementRef)
      .nativeElement;

  constructor() {
    if (this.element.localName === 'ion-back-button') {
      // Ionic copies this name when it first draws the button and ignores later changes, so update the inner button,
      // too.
      this.element.ariaLabel = translate('COMMON.back');
      effect(() => this.name('button', translate('COMMON.back')));
    } else {
      effect(() => {
        const clear = translate('COMMON.reset');
        void this.element.getInputElement?.().then((input) => {
          // Without an `aria-label`, screen readers read out the field's placeholder.
          input.removeAttribute('aria-label');
          this.name('.searchbar-clear-button', clear);
        });
      });
    }
  }

  private name(part: string, name: string): void {
    (this.element.shadowRoot ?? this.element).querySelector(part)?.setAttribute('aria-label', name);
  }
}
