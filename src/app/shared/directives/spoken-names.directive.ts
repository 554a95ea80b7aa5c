import { Directive, ElementRef, effect, inject } from '@angular/core';
import { translate } from 'app/core/language/texts';

/** Ionic has English names for screen readers inside these two. */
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
        const [field, clear] = [translate('COMMON.search'), translate('COMMON.reset')];
        void this.element.getInputElement?.().then(() => {
          this.name('input', field);
          this.name('.searchbar-clear-button', clear);
        });
      });
    }
  }

  private name(part: string, name: string): void {
    (this.element.shadowRoot ?? this.element).querySelector(part)?.setAttribute('aria-label', name);
  }
}
