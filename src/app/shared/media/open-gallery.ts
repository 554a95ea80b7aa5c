import type { FeedbackService } from 'app/core/utils/feedback.service';

/** Shows pictures on the whole screen, the tapped one first. `type` is the folder where they are stored. */
export function openGallery(feedback: FeedbackService, images: string[], tapped: number, type: string): void {
  const others = images.filter((_, index) => index !== tapped);
  void feedback.openModal('image-gallery', { images: [images[tapped], ...others], type }, 'image-modal');
}
