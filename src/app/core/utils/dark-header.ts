import { ElementRef, effect, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { filter, fromEvent, map } from 'rxjs';
import { PhoneService } from './phone.service';

/**
 * For a page whose picture lies behind the status bar while `isDark` holds. It follows the tabs around the page, too: the
 * page itself isn't told when another one covers them, or goes.
 */
export function injectDarkHeader(isDark: () => boolean): void {
  const page = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  const phone = inject(PhoneService);
  /** The page and the tabs around it, as far as they are not on view. */
  const away = new Set([page]);
  const isOnView = signal(false);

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
