/*
 * Checks the order in which `openGallery` passes on the pictures: index 2 puts `c.jpg` first, and
 * the others keep their order.
 */
import type { FeedbackService } from 'app/core/utils/feedback.service';
import { openGallery } from './open-gallery';

it('opens the gallery with the tapped picture first', () => {
  const openModal = vi.fn();
  openGallery({ openModal } as unknown as FeedbackService, ['a.jpg', 'b.jpg', 'c.jpg'], 2, 'entities');
  const images = ['c.jpg', 'a.jpg', 'b.jpg'];
  expect(openModal).toHaveBeenCalledWith('image-gallery', { images, type: 'entities' }, 'image-modal');
});
