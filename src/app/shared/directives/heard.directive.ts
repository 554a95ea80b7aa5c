import { Directive, ElementRef, afterNextRender, inject } from '@angular/core';
import { translate } from 'app/core/language/texts';

/** A page's title is its first heading, unless the page has one of its own: `<ion-title role="none">`. */
@Directive({ selector: 'ion-title:not([role])', host: { role: 'heading', 'aria-level': '1' } })
export class HeardTitle {}

/** Screen readers say "back" in the user's language. */
@Directive({ selector: 'ion-back-button', host: { '[attr.aria-label]': 'name()' } })
export class HeardBackButton {
  protected readonly name = () => translate('COMMON.back');
}

/** Screen readers say what the field shows, in place of the screen kit's English name for it. */
@Directive({ selector: 'ion-searchbar' })
export class HeardSearchbar {
  constructor() {
    const { nativeElement } = inject<ElementRef<HTMLIonSearchbarElement>>(ElementRef);
    afterNextRender(async () => (await nativeElement.getInputElement()).removeAttribute('aria-label'));
  }
}
