/*
 * Turns Ionic's gesture callbacks into four outputs, of which at most one fires per gesture. When
 * a touch begins, the directive stores its position, its time and the scroll positions of
 * everything under it. When it ends, the directive compares these with the current values and
 * drops the gesture if something scrolled or the movement was too slow. The stored values are
 * overwritten by the next touch.
 */
import { DestroyRef, Directive, ElementRef, inject, output } from '@angular/core';
import type { GestureDetail } from '@ionic/angular';
import { GestureController } from '@ionic/angular/gesture-controller';

const minPixelsPerMs = 0.3;

/**
 * Reports quick swipes on an element: `<div (swipeDown)="close()">`. A movement that scrolls something doesn't count.
 */
@Directive({ selector: '[swipeUp], [swipeDown], [swipeLeft], [swipeRight]' })
export class SwipeDirective {
  readonly swipeUp = output();
  readonly swipeDown = output();
  readonly swipeLeft = output();
  readonly swipeRight = output();

  private start = { x: 0, y: 0, time: 0 };
  private touched: Element[] = [];
  private scrolledAtStart = '';

  constructor() {
    const gesture = inject(GestureController).create({
      el: inject<ElementRef<HTMLElement>>(ElementRef).nativeElement,
      gestureName: 'swipe',
      maxAngle: 180, // allows swipes in any direction
      canStart: (detail) => this.begin(detail),
      onEnd: (detail) => this.end(detail),
    });
    gesture.enable();
    inject(DestroyRef).onDestroy(() => gesture.destroy());
  }

  private begin({ currentX, currentY, currentTime, event }: GestureDetail): boolean {
    this.start = { x: currentX, y: currentY, time: currentTime };
    // The path reaches beyond the directive's element to its ancestors, so scrolling the page
    // counts too. The document and window are in it as well, but have no scroll offsets of their
    // own to read.
    this.touched = event.composedPath().filter((target) => target instanceof Element);
    this.scrolledAtStart = scrolled(this.touched);
    return true;
  }

  private end({ currentX, currentY, currentTime, event }: GestureDetail): void {
    if (event.type === 'touchcancel' || scrolled(this.touched) !== this.scrolledAtStart) return;
    const [x, y] = [currentX - this.start.x, currentY - this.start.y];
    // The distance that the slowest accepted swipe covers in this time. After 200 ms that is 60
    // pixels, so a movement of 80 counts; after 300 ms it is 90, so the same movement doesn't.
    const slowest = minPixelsPerMs * (currentTime - this.start.time);
    if (Math.max(Math.abs(x), Math.abs(y)) < slowest) return;
    // The longer axis decides, and a tie counts as vertical. Since y grows downwards, a negative y
    // is a swipe up.
    if (Math.abs(x) > Math.abs(y)) (x < 0 ? this.swipeLeft : this.swipeRight).emit();
    else (y < 0 ? this.swipeUp : this.swipeDown).emit();
  }
}

/** Returns the scroll positions of the elements. The bounce at either end on iOS doesn't count. */
function scrolled(elements: Element[]): string {
  return elements
    .flatMap((element) => [
      clamp(element.scrollLeft, element.scrollWidth - element.clientWidth),
      clamp(element.scrollTop, element.scrollHeight - element.clientHeight),
    ])
    .join();
}

/**
 * With an end of 400, a bounce to -30 gives 0 and one to 430 gives 400.
 */
const clamp = (offset: number, end: number) => Math.max(0, Math.min(offset, end));
