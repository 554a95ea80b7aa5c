/*
 * Plays mouse gestures on a paragraph inside an element that carries the directive, and checks
 * which outputs fire. The host component sends all four outputs to one mock, so a test sees the
 * direction and also any extra report.
 */
import { Component } from '@angular/core';
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { SwipeDirective } from './swipe.directive';

@Component({
  imports: [SwipeDirective],
  template: `
    <div (swipeUp)="swipe('up')" (swipeDown)="swipe('down')" (swipeLeft)="swipe('left')" (swipeRight)="swipe('right')">
      <p>A long list</p>
    </div>
  `,
})
class Sheet {
  readonly swipe = vi.fn();
}

describe('SwipeDirective', () => {
  let fixture: ComponentFixture<Sheet>;
  let list: HTMLElement;

  beforeEach(() => {
    fixture = TestBed.createComponent(Sheet);
    list = (fixture.nativeElement as HTMLElement).querySelector('p')!;
  });

  // Moves from 0, 0 to x, y by way of the midpoint: for 0, -80 the pointer passes -40. The events
  // must bubble, because the directive listens on the parent. `meanwhile` runs before the release,
  // so that the directive can notice what it changes.
  function move(x: number, y: number, meanwhile?: () => void): void {
    const mouse = (type: string, part: number) =>
      list.dispatchEvent(new MouseEvent(type, { clientX: x * part, clientY: y * part, bubbles: true }));
    mouse('mousedown', 0);
    mouse('mousemove', 0.5);
    meanwhile?.();
    mouse('mouseup', 1);
  }

  it.each([
    [0, -80, 'up'],
    [10, 80, 'down'],
    [-80, 10, 'left'],
    [80, 0, 'right'],
  ])('reports a movement by %i, %i as a swipe %s', (x, y, direction) => {
    move(x, y);
    expect(fixture.componentInstance.swipe.mock.calls).toEqual([[direction]]);
  });

  it('does not report scrolling as a swipe', () => {
    // The directive limits scrollTop to scrollHeight minus clientHeight. Without this height,
    // there might be no room to scroll, and the 80 pixels wouldn't count.
    Object.defineProperty(list, 'scrollHeight', { value: 500 });
    move(0, -80, () => (list.scrollTop = 80));
    expect(fixture.componentInstance.swipe).not.toHaveBeenCalled();
  });
});
