import { Component, input } from '@angular/core';

/** Pictures in a row; a tap shows them on the whole screen. */
@Component({ selector: 'image-slider', template: '' })
export class ImageSliderComponent {
  readonly images = input<string[] | null>();
  /** Where they are stored. */
  readonly prefix = input('entities');
}
