import { Component, computed, inject, input } from '@angular/core';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { SharedModule } from '../shared.module';
import { openGallery } from './open-gallery';

/**
 * Shows a record's first two or four pictures as tiles. A tap opens the gallery with all pictures, the tapped one
 * first.
 */
@Component({
  selector: 'image-grid',
  imports: [SharedModule],
  templateUrl: './image-grid.component.html',
  styleUrl: './image-grid.component.scss',
})
export class ImageGridComponent {
  private readonly feedback = inject(FeedbackService);

  readonly images = input.required<string[] | null | undefined>();
  /** The storage folder of the pictures. */
  readonly prefix = input('entities');
  /** The storage folder of the full-screen pictures, if it isn't the same as `prefix`. */
  readonly type = input<string | null>();

  protected readonly tiles = computed(() => {
    const images = this.images() ?? [];
    if (images.length < 2) return [];
    return images.slice(0, images.length < 4 ? 2 : 4);
  });

  protected openGallery(tapped: number): void {
    openGallery(this.feedback, this.images()!, tapped, this.type() ?? this.prefix());
  }
}
