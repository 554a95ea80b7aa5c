/*
 * Renders a button for each picture and opens the gallery at the index of the tapped one. Tracking
 * by index lets the same file name appear twice. Tiles and gallery take their pictures from the
 * same folder, `prefix`.
 */
import { Component, inject, input } from '@angular/core';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { SharedModule } from '../shared.module';
import { openGallery } from './open-gallery';

/** A row of pictures. A tap opens the gallery, the tapped picture first. */
@Component({
  selector: 'image-slider',
  imports: [SharedModule],
  template: `
    @for (image of images(); track $index) {
      <button
        class="shimmer"
        [attr.aria-label]="'IMAGE.numberOf' | translate: { number: $index + 1, total: images()!.length }"
        (click)="openImage($index)"
      >
        <img-fade [src]="image | s3Img: prefix() : 400" />
      </button>
    }
  `,
  host: { class: 'picture-row' },
})
export class ImageSliderComponent {
  private readonly feedback = inject(FeedbackService);

  readonly images = input<string[] | null>();
  /** The storage folder of the pictures. */
  readonly prefix = input('entities');

  /**
   * Called only from a rendered button, which needs an entry in `images()`; hence the `!`.
   */
  protected openImage(tapped: number): void {
    openGallery(this.feedback, this.images()!, tapped, this.prefix());
  }
}
