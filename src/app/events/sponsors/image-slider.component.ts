/*
 * Turns picture keys into addresses and renders one button for each. The index of the tapped
 * button leads back to the same position in the addresses, from which the gallery's order is
 * built.
 */
import { Component, computed, inject, input } from '@angular/core';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { pictureAddress } from 'app/shared/media/media-address';
import { SharedModule } from 'app/shared/shared.module';

/** Pictures in a row; a tap shows them on the whole screen, the tapped one first. */
@Component({
  selector: 'image-slider',
  imports: [SharedModule],
  template: `
    @for (address of addresses(); track $index) {
      <button
        class="shimmer"
        [attr.aria-label]="'Image ' + ($index + 1) + ' of ' + addresses().length"
        (click)="openImage($index)"
      >
        <img-fade [src]="address" />
      </button>
    }
  `,
  host: { class: 'picture-row' },
})
export class ImageSliderComponent {
  private readonly feedback = inject(FeedbackService);

  /**
   * Null or undefined renders no buttons.
   */
  readonly images = input<string[] | null>();
  /** Where they are stored. */
  readonly prefix = input('entities');

  protected readonly addresses = computed(() => this.images()?.map((key) => pictureAddress(key, this.prefix())!) ?? []);

  protected openImage(tapped: number): void {
    const addresses = this.addresses();
    // Leaves out the tapped picture by index, not by address, so a picture that occurs twice isn't
    // lost. Tapping index 2 of a, b, c gives c, a, b.
    const images = [addresses[tapped], ...addresses.filter((_, index) => index !== tapped)];
    void this.feedback.openModal('image-gallery', { images, type: this.prefix(), skipMap: true }, 'image-modal');
  }
}
