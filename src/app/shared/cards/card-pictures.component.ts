import { Component, ElementRef, inject, input, signal } from '@angular/core';
import { loadedOnDemand } from 'app/core/loaded-on-demand';
import type { Slide } from '../carousel/slide';
import { SlidesComponent } from '../carousel/slides.component';
import { ImgFadeComponent } from '../media/img-fade.component';
import { SleekLoaderComponent } from '../states/sleek-loader.component';

/** The width in pixels at which a card's pictures are stored. */
export const cardPictureSize = 800;

const hasSlides = loadedOnDemand(() =>
  Promise.all([import('../carousel/slides.component'), import('../states/sleek-loader.component')]),
);

/** The pictures at the top of a card in a long list. Content of `card-pictures` is drawn over them. */
@Component({
  selector: 'card-pictures',
  imports: [ImgFadeComponent, SlidesComponent, SleekLoaderComponent],
  template: `
    @if (first(); as address) {
      <img-fade [src]="address" [alt]="alt()" skipIO />
    }
    <!-- While the user scrolls past, only the first picture loads. -->
    @defer (on viewport) {
      @defer (on timer(400ms)) {
        @defer (when hasSlides()) {
          @if (!hasPicture()) {
            <sleek-loader />
          }
          @if (slides().length > 1) {
            <slides [images]="slides()" [type]="type()" [width]="size" noBlur ignoreClick />
          }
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
  /** The URL of the picture that loads first. */
  readonly first = input<string | null>();
  /** All pictures and videos, if there are several. */
  readonly slides = input<(string | Slide)[]>([]);
  /** The storage folder for slides that don't name their own folder. */
  readonly type = input('');
  readonly alt = input('');

  /** Whether a picture has loaded. The loading animation is then removed: it would continue behind the picture. */
  protected readonly hasPicture = signal(false);
  protected readonly size = cardPictureSize;
  protected readonly hasSlides = hasSlides;

  constructor() {
    const element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    element.addEventListener('load', () => this.hasPicture.set(true), { capture: true, once: true });
  }
}
