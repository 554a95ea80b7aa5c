import { Directive, input } from '@angular/core';

/**
 * Paints a toolbar in a venue's colour: `<ion-toolbar [toolbarColor]="colour()">`. Without a colour, it has no effect.
 */
@Directive({ selector: '[toolbarColor]', host: { '[style.--background]': 'toolbarColor() || null' } })
export class ToolbarColorDirective {
  readonly toolbarColor = input<string | null>();
}
