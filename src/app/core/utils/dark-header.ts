import { ElementRef, effect, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { filter, fromEvent, map } from 'rxjs';
import { PhoneService } from './phone.service';

/**
 * Gives the status bar white text while the page is visible and `isDark` returns true, for example because of a dark
 * picture behind the status bar.
 */
export function injectDarkHeader(isDark: () => boolean): void {
  const page = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  const phone = inject(PhoneService);
  /**
   * The elements that are hidden now: the page itself, or the tabs that contain it. If the set is empty, the page is
   * visible.
   */
  const away = new Set([page]);
  const isOnView = signal(false);

  // If another page covers the tabs, Ionic sends "ionViewWillLeave" only to the tabs, not to the page inside them. So
  // listen to the events of both.
  const frames = (change: string) =>
    fromEvent(document, change, { capture: true }).pipe(
      map(({ target }) => target as HTMLElement),
      filter((frame) => frame.contains(page)),
      takeUntilDestroyed(),
    );
  frames('ionViewWillEnter').subscribe((frame) => {
    away.delete(frame);
    isOnView.set(!away.size);
  });
  frames('ionViewWillLeave').subscribe((frame) => {
    if (isOnView()) phone.setStatusBarStyle();
    away.add(frame);
    isOnView.set(false);
  });

  effect(() => {
    if (isOnView()) phone.setStatusBarStyle(isDark());
  });
}
