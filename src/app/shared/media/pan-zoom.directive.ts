import { DestroyRef, Directive, ElementRef, inject } from '@angular/core';
import { watchGestures } from '../gestures/touch-gestures';
import { type Position, panZoom } from './pan-zoom';

/** Lets the user zoom a picture by a pinch or a double tap, and move the zoomed picture with one finger. */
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

  /** Keeps the carousel from moving while the picture is zoomed or pinched. */
  protected stopCarousel(event: TouchEvent | PointerEvent): void {
    const isPinch = 'touches' in event && event.touches.length > 1;
    if (isPinch || this.picture.getAttribute('zoomed') === 'true') event.stopPropagation();
  }
}
