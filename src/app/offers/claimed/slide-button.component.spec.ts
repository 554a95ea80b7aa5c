/*
 * Drives the real component with synthetic touch events and checks when it emits `slideCompleted`.
 * Each test starts with a new fixture and a cleared `completed` mock, and the gesture listens on
 * the host element, which the tests use as the track.
 */
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { setIcons } from 'app/core/icons';
import { SlideButtonComponent } from './slide-button.component';

setIcons();

describe('SlideButtonComponent', () => {
  let fixture: ComponentFixture<SlideButtonComponent>;
  let track: HTMLElement;
  const completed = vi.fn();

  beforeEach(async () => {
    completed.mockReset();
    fixture = TestBed.createComponent(SlideButtonComponent);
    fixture.componentInstance.slideCompleted.subscribe(completed);
    track = fixture.nativeElement as HTMLElement;
    // An own property hides the read-only `clientWidth`. With 400 px the handle can travel 300, so
    // a slide must exceed 150 to confirm.
    Object.defineProperty(track, 'clientWidth', { value: 400 });
    await fixture.whenStable();
  });

  const handle = () => track.querySelector('.handle');

  function slide(byX: number, end: 'touchend' | 'touchcancel', from = handle()!): void {
    // The events must bubble, because they are dispatched on the handle but handled on the track
    // around it.
    const touch = (type: string, clientX: number) =>
      from.dispatchEvent(Object.assign(new Event(type, { bubbles: true }), { changedTouches: [{ clientX }] }));
    touch('touchstart', 0);
    touch('touchmove', byX);
    touch(end, byX);
  }

  it('confirms once the handle is slid far enough, then removes the handle', async () => {
    slide(160, 'touchend');
    await fixture.whenStable();
    expect(completed.mock.calls).toEqual([[true]]);
    expect(handle()).toBeNull();
  });

  // 150 px is exactly half of the travel, which isn't enough yet.
  it.each<[string, () => void]>([
    ['the handle is released too early', () => slide(150, 'touchend')],
    ['an incoming call interrupts the touch', () => slide(300, 'touchcancel')],
    ['the touch starts outside the handle', () => slide(300, 'touchend', track)],
  ])('does not confirm if %s', async (_, happens) => {
    happens();
    await fixture.whenStable();
    expect(completed).not.toHaveBeenCalled();
    expect(handle()).not.toBeNull();
  });

  it('confirms by keyboard or screen reader', () => {
    track.querySelector('input')!.dispatchEvent(new Event('input'));
    expect(completed.mock.calls).toEqual([[true]]);
  });
});
