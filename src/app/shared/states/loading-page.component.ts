import { Component, booleanAttribute, input } from '@angular/core';

/** A placeholder for a page whose record is loading: lines of text or, with `header`, a page with a large picture. */
@Component({
  selector: 'loading-page',
  templateUrl: './loading-page.component.html',
  styleUrl: './loading-page.component.scss',
  host: { '[class.cover]': 'header()' },
})
export class LoadingPageComponent {
  readonly header = input(false, { transform: booleanAttribute });
}
