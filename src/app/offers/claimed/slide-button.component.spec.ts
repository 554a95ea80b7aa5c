import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { setIcons } from 'app/core/icons';
import { SlideButtonComponent } from './slide-button.component';

setIcons();

describe('the slide button', () => {
  let fixture: ComponentFixture<SlideButtonComponent>;
  let track: HTMLElement;
  const completed = vi.fn();

  beforeEach(async () => {
    completed.mockReset();
    fixture = TestBed.createComponent(SlideButtonComponent);
    fixture.componentInstance.slideCompleted.subscribe(completed);
    track = fixture.nativeElement as HTMLElement;
    Object.defineProperty(track, 'clientWidth', { value: 400 });
    await fixture.whenStable();
  });

  const handle = () => track.querySelector('.handle');

  function slide(byX: number, end: 'touchend' | 'touchcancel', from = handle()!): void {
    const touch = (type: string, clientX: number) =>
      from.dispatchEvent(Object.assign(new Event(type, { bubbles: true }), { changedTouches: [{ clientX }] }));
    touch('touchstart', 0);
    touch('touchmove', byX);
    touch(end, byX);
  }

  it('confirms once, and has no handle after that', async () => {
    slide(160, 'touchend');
    await fixture.whenStable();
    expect(completed.mock.calls).toEqual([[true]]);
    expect(handle()).toBeNull();
  });

  it.each<[string, () => void]>([
    ['is let go too early', () => slide(150, 'touchend')],
    ['loses the finger to a call that comes in', () => slide(300, 'touchcancel')],
    ['is only pointed at', () => slide(300, 'touchend', track)],
  ])('springs back when it %s', async (_, happens) => {
    happens();
    await fixture.whenStable();
    expect(completed).not.toHaveBeenCalled();
    expect(handle()).not.toBeNull();
  });

  it('confirms by a key or a screen reader, too', () => {
    track.querySelector('input')!.dispatchEvent(new Event('input'));
    expect(completed.mock.calls).toEqual([[true]]);
  });
});
