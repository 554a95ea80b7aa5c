import { Component, ElementRef, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { EMPTY, catchError, concat, defer, filter, interval, switchMap, take, tap, timer } from 'rxjs';
import { CelebrationService } from './celebration.service';
import { ConfettiCanvas } from './confetti-canvas';

/** Shows confetti over the whole screen when a celebration starts. */
@Component({ selector: 'celebrate', template: '' })
export class CelebrateComponent {
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly canvas = new ConfettiCanvas();

  constructor() {
    const bursts$ = interval(300).pipe(
      take(7),
      tap({ next: () => this.canvas.burst(), complete: () => this.canvas.fade() }),
    );
    const end$ = timer(1500).pipe(tap(() => this.canvas.remove()));

    inject(CelebrationService)
      .celebrate$.pipe(
        // Must come first in the pipe: closing the page then prevents new celebrations, but lets a running one finish.
        takeUntilDestroyed(),
        filter(() => !this.element.closest('.ion-page-hidden')),
        // Ignore a failure to load the confetti.
        switchMap(() => defer(() => this.canvas.show()).pipe(catchError(() => EMPTY))),
        switchMap(() => concat(bursts$, end$)),
      )
      .subscribe();
  }
}
