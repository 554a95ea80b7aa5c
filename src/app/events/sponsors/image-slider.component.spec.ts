/*
 * Renders the slider with three pictures, taps one and looks at what is handed to the feedback
 * service, which is replaced by a mock so that no real modal opens.
 */
import { TestBed } from '@angular/core/testing';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { ImageSliderComponent } from './image-slider.component';

it('the gallery begins with the picture that was tapped', async () => {
  vi.stubGlobal(
    'IntersectionObserver',
    class {
      observe() {}
      disconnect() {}
    },
  );
  const openModal = vi.fn();
  TestBed.configureTestingModule({ providers: [{ provide: FeedbackService, useValue: { openModal } }] });
  const fixture = TestBed.createComponent(ImageSliderComponent);
  fixture.componentRef.setInput('images', ['a.jpg', 'b.jpg', 'c.jpg']);
  // The buttons exist only once the inputs have been rendered, so this must come before the query
  // below.
  await fixture.whenStable();

  (fixture.nativeElement as HTMLElement).querySelectorAll('button')[2].click();
  const images = ['c.jpg', 'a.jpg', 'b.jpg'];
  expect(openModal).toHaveBeenCalledWith('image-gallery', { images, type: 'entities' }, 'image-modal');
  // Puts the real global back, so that the stub doesn't leak into later tests.
  vi.unstubAllGlobals();
});
