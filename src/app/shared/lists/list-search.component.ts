/*
 * Shows a search bar and keeps what the user types in `term`, which the parent can bind both ways.
 */
import { Component, model } from '@angular/core';
import { SharedModule } from '../shared.module';

/** A search field for the list below it: `<list-search [(term)]="term" />`. */
@Component({
  selector: 'list-search',
  imports: [SharedModule],
  template: `
    <ion-searchbar
      [placeholder]="('COMMON.search' | translate | titleCase) + '...'"
      showCancelButton="focus"
      [cancelButtonText]="'COMMON.cancel' | translate"
      [value]="term()"
      (ionInput)="term.set($event.detail.value ?? '')"
    />
  `,
  styles: `
    ion-searchbar {
      padding-inline: var(--zelk-margin);
      padding-bottom: 0;
    }
  `,
})
export class ListSearch {
  /**
   * Set on each input event. A missing value becomes an empty string, so the parent need not
   * handle null.
   */
  readonly term = model('');
}
