import { Directive, ElementRef, effect, inject } from '@angular/core';
import { translate } from 'app/core/language/texts';

/** The screen kit has English names for screen readers inside these two. */
@Directive({ selector: 'ion-back-button, ion-searchbar' })
export class SpokenNamesDirective {
  private readonly element =
    inject<ElementRef<HTMLElement & Pick<Partial<HTMLIonSearchbarElement>, 'getInputElement'>>>(ElementRef)
      .nativeElement;

  constructor() {
    if (this.element.localName === 'ion-back-button') {
      // It takes the name over when it is drawn first, and never looks again.
      this.element.ariaLabel = translate('COMMON.back');
      effect(() => this.name('button', translate('COMMON.back')));
    } else {
      effect(() => {
        const clear = translate('COMMON.reset');
        void this.element.getInputElement?.().then((input) => {
          // Without a name of its own, the field is called by its placeholder.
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
