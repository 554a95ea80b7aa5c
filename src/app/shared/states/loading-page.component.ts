import { Component, booleanAttribute, input } from '@angular/core';

/** Stands for a page while its record loads: lines of text, or with `header` a whole page below a large picture. */
@Component({
  selector: 'loading-page',
  templateUrl: './loading-page.component.html',
  styleUrl: './loading-page.component.scss',
  host: { '[class.cover]': 'header()' },
})
export class LoadingPageComponent {
  readonly header = input(false, { transform: booleanAttribute });
}
