import { Component, ElementRef, inject, input, signal } from '@angular/core';
import type { Slide } from '../carousel/slide';
import { SlidesComponent } from '../carousel/slides.component';
import { ImgFadeComponent } from '../media/img-fade.component';
import { SleekLoaderComponent } from '../states/sleek-loader.component';

/** The width that the pictures of a card are stored in. */
export const cardPictureSize = 800;

/** The upper part of a card in a long list; what stands inside lies over the pictures. */
@Component({
  selector: 'card-pictures',
  imports: [ImgFadeComponent, SlidesComponent, SleekLoaderComponent],
  template: `
    @if (first(); as address) {
      <img-fade [src]="address" [alt]="alt()" skipIO />
    }
    <!-- Who scrolls past needs the first picture only. -->
    @defer (on viewport) {
      @defer (on timer(400ms)) {
        @if (!hasPicture()) {
          <sleek-loader />
        }
        @if (slides().length > 1) {
          <slides [images]="slides()" [type]="type()" [width]="size" noBlur ignoreClick />
        }
      }
    } @placeholder {
      <div></div>
    }
    <ng-content />
  `,
  styleUrl: './card-pictures.component.scss',
})
export class CardPicturesComponent {
  /** The full address of the picture that is there at once. */
  readonly first = input<string | null>();
  /** All pictures and videos, if there are more. */
  readonly slides = input<(string | Slide)[]>([]);
  /** The folder of the slides that have none of their own. */
  readonly type = input('');
  readonly alt = input('');

  /** A picture has arrived: the loader below it would go on unseen. */
  protected readonly hasPicture = signal(false);
  protected readonly size = cardPictureSize;

  constructor() {
    const element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    element.addEventListener('load', () => this.hasPicture.set(true), { capture: true, once: true });
  }
}
