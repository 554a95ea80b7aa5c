import { Directive, input, signal } from '@angular/core';
import { takeUntilDestroyed, toObservable } from '@angular/core/rxjs-interop';
import type { IonContent } from '@ionic/angular/ion-content';
import { fromEvent, map, switchMap } from 'rxjs';

/**
 * A header over the page's picture that appears once the page has been scrolled by 50 pixels:
 * `<ion-header [headerScrollShow]="content">` beside `<ion-content #content>`. The page itself has to set the style
 * of the status bar.
 */
@Directive({
  selector: '[headerScrollShow]',
  host: {
    class: 'floating',
    style: 'position: absolute; top: 0; transition: 0.2s linear',
    '[style.transform]': 'shown() ? "translateY(0)" : "translateY(-100%)"',
    '[style.opacity]': 'shown() ? 1 : 0',
    '[inert]': '!shown()',
  },
})
export class HeaderScrollShowDirective {
  readonly scrollArea = input.required<IonContent>({ alias: 'headerScrollShow' });

  readonly shown = signal(false);

  constructor() {
    toObservable(this.scrollArea)
      .pipe(
        switchMap((area) => area.getScrollElement()),
        switchMap((area) => fromEvent(area, 'scroll').pipe(map(() => area.scrollTop >= 50))),
        takeUntilDestroyed(),
      )
      .subscribe((shown) => this.shown.set(shown));
  }
}
