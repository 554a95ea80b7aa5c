import type { FeedbackService } from 'app/core/utils/feedback.service';

/** Opens the gallery with the tapped picture first. `type` is the storage folder of the pictures. */
export function openGallery(feedback: FeedbackService, images: string[], tapped: number, type: string): void {
  const others = images.filter((_, index) => index !== tapped);
  void feedback.openModal('image-gallery', { images: [images[tapped], ...others], type }, 'image-modal');
}
