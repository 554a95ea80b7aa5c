/*
 * Checks the debounced click on a button inside a clickable element, with a fake clock.
 */
import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { IonClickDirective } from './ion-click.directive';

@Component({
  imports: [IonClickDirective],
  template: '<div (click)="around()"><button ionClick (debounceClick)="send()">Send</button></div>',
})
class Page {
  readonly around = vi.fn();
  readonly send = vi.fn();
}

it('emits once after several quick taps, which do not reach the surrounding elements', () => {
  // The fake clock has to be in place before the first tap, since each tap starts a timer.
  vi.useFakeTimers();
  const fixture = TestBed.createComponent(Page);
  const { around, send } = fixture.componentInstance;
  const button = (fixture.nativeElement as HTMLElement).querySelector('button')!;
  for (let tap = 0; tap < 3; tap++) {
    vi.advanceTimersByTime(100);
    button.click();
  }
  // The taps come at 100, 200 and 300 ms, and each restarts the wait of 350 ms. The output is
  // therefore due at 650 ms, and still silent at 649.
  vi.advanceTimersByTime(349);
  expect(send).not.toHaveBeenCalled();
  vi.advanceTimersByTime(1);
  expect([send.mock.calls.length, around.mock.calls.length]).toEqual([1, 0]);
  vi.useRealTimers();
});
