import { DestroyRef, Directive, ElementRef, inject } from '@angular/core';
import { watchGestures } from '../gestures/touch-gestures';
import { type Position, panZoom } from './pan-zoom';

/** A picture that two fingers or a double tap enlarge, and one finger moves then. */
@Directive({
  selector: 'img[pan-zoom]',
  host: { '(touchmove)': 'stopCarousel($event)', '(pointermove)': 'stopCarousel($event)' },
})
export class PanZoomDirective {
  private readonly picture = inject<ElementRef<HTMLImageElement>>(ElementRef).nativeElement;

  constructor() {
    const { picture } = this;
    let start: Position = { x: 0, y: 0, scale: 1 };
    const stop = watchGestures(picture, (gesture) => {
      const { x, y, scale } = panZoom(start, gesture, picture.offsetWidth, picture.offsetHeight);
      picture.style.transition = gesture.kind === 'doubletap' ? 'transform 200ms' : '';
      picture.style.transform = scale === 1 ? '' : `translate(${x}px, ${y}px) scale(${scale})`;
      picture.setAttribute('zoomed', String(scale > 1));
      if (gesture.kind !== 'pan' && gesture.kind !== 'pinch') start = { x, y, scale };
    });
    inject(DestroyRef).onDestroy(stop);
  }

  /** Only a finger on a picture of its own size turns the page. */
  protected stopCarousel(event: TouchEvent | PointerEvent): void {
    const isPinch = 'touches' in event && event.touches.length > 1;
    if (isPinch || this.picture.getAttribute('zoomed') === 'true') event.stopPropagation();
  }
}
