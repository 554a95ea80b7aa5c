import { Component, computed, inject, input } from '@angular/core';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { SharedModule } from '../shared.module';
import { openGallery } from './open-gallery';

/** A record's first pictures as tiles, two or four of them; a tap opens all in the gallery, the tapped one first. */
@Component({
  selector: 'image-grid',
  imports: [SharedModule],
  templateUrl: './image-grid.component.html',
  styleUrl: './image-grid.component.scss',
})
export class ImageGridComponent {
  private readonly feedback = inject(FeedbackService);

  readonly images = input.required<string[] | null | undefined>();
  /** The folder of the pictures. */
  readonly prefix = input('entities');
  /** The pictures' folder for the gallery, when it is another one. */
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
